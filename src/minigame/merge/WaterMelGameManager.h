// The merge game: balls are dropped into a box, and two of a kind that touch become the next bigger one.
// There is no end and no score. ./play --scene "merge balls": arrows and space, or a finger.
#pragma once
#include <memory>

#include "data/tables/WaterMelGameInfo.h"
#include "engine/Component.h"

namespace engine {
class Camera;
class Sprite;
class Texture;
class Wall;
}  // namespace engine

namespace vyr {

class InterfaceCamera;
class WaterMelBall;

class WaterMelGameManager : public Component {
  public:
    CLASS_ENUM(GameState, int32_t, None, ReadyToStart, ReadyBall, PlayingBall, Result)

    // The width of the box, and the height at which a new ball waits.
    static constexpr glm::vec2 RectSize{20, 15};

    GameState State() const { return _state; }
    bool IsPlaying() const { return _state == GameState::ReadyBall || _state == GameState::PlayingBall; }
    const WaterMelGameInfo& Info() const { return *_info; }

    void StartNewGame();
    WaterMelBall& GetNewBall(int32_t ballClassId);
    void ReturnToPool(WaterMelBall& ball);
    void CombineBalls(WaterMelBall& b1, WaterMelBall& b2);
    std::shared_ptr<const Texture> GetBallPicture(const WaterMelGameInfo::BallData& info);

    void OnReady() override;
    void OnDestroy() override;

  private:
    Routine CoPlayReadyBall();
    Routine CoPlayCombineBalls(Ref<WaterMelBall> b1, Ref<WaterMelBall> b2, int32_t nextBallClassId);
    bool IsReleased() const;
    float Aim(float x, float radius) const;

    GameState _state{};
    const WaterMelGameInfo* _info = nullptr;
    uint32_t _tempId = 0;  // the last one given
    std::vector<Ref<WaterMelBall>> _ballPools;
    Dict<int32_t, std::shared_ptr<const Texture>> _pictures{Present};

    Child<InterfaceCamera> NAMED(camera);
    Child<Sprite> NAMED(hallSprite);
    Child<Sprite> NAMED(boxSprite);
    Child<Camera> NAMED(ballCamera);
    Child<Object> NAMED(obj);
    Children<Wall> NAMED(walls, 3, Inside(obj));
    Template<WaterMelBall> NAMED(ballPref, Inside(obj));
};

}  // namespace vyr
