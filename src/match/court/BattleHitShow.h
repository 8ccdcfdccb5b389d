// What one sees of hard touches: a star at the hand and the ball's trail, dust where it lands, and paper that
// falls on who has scored. And before a serve, whose it will be.
#pragma once
#include <vector>

#include "engine/world/Renderer.h"

namespace vyr {
using namespace engine;

class BattleHitShow : public Renderer {
  public:
    void Strike(glm::vec3 place, Object& ball);  // its trail begins here
    void EndTrail();                             // somebody else has touched it: it fades
    void Land(glm::vec3 place, Color dust = {});
    void RainPaper(glm::vec3 place);

    // A bow leads from the ball to the one who gets it, until it is served.
    void AwaitServe(Object& ball) { _served = &ball; }
    void AimAt(Object& person);  // nothing if no serve is awaited
    void EndAim() { _served = _aimed = nullptr; }

    void OnLateStep() override;
    void Draw(Painter& painter, const View& view) override;
    uint32_t Layers() const override;

  private:
    struct Brush;
    void DrawTrail(const Brush& brush) const;
    void DrawStar(const Brush& brush) const;
    void DrawLanding(const Brush& brush) const;
    void DrawPaper(const Brush& brush) const;
    void DrawAim(const Brush& brush) const;

    // Seconds since they began
    float _sinceStrike = 10, _sinceEnd = 10, _sinceLanding = 10, _sincePaper = 10;
    glm::vec3 _hand{0.0f}, _landing{0.0f}, _paper{0.0f};
    Color _dust;
    Ref<Object> _ball;              // none when its trail has ended
    glm::vec3 _ballBefore{0.0f};
    std::vector<glm::vec3> _trail;  // from the hand on
    Ref<Object> _served;            // the ball of a serve that is to come
    Ref<Object> _aimed;
    float _sinceAim = 0;
};

}  // namespace vyr
