// The players on the title, each of another school: one hits the ball high above the name of the game, one
// tries to block, the others wait for it. They need no tables: none are there yet.
#pragma once
#include <glm/vec2.hpp>
#include <vector>

#include "engine/Component.h"

namespace engine {
class Animator;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class StartTeam : public Component {
  public:
    void OnWake() override;
    void OnLateStep() override;

  private:
    Animator* MakePlayer(int index);
    glm::vec2 HittingHand() const;  // just above it, where the ball is hit
    void ShowBall(float second, glm::vec2 hand);
    void ShowHit(float second, glm::vec2 hand);

    Children<Widget> NAMED(places, 6);
    Child<Sprite> NAMED(ballGlow);
    Child<Sprite> NAMED(trail);
    Child<Sprite> NAMED(ball);
    Child<Sprite> NAMED(star);
    Ref<Animator> _hitter;
    glm::vec2 _ballPlace{}, _trailPlace{}, _starPlace{};  // as they are painted
};

}  // namespace vyr
