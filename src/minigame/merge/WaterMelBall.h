// One ball of the merge game. While it is not alive it neither moves nor touches anything.
#pragma once
#include "data/tables/WaterMelGameInfo.h"
#include "engine/Component.h"

namespace engine {
class CircleBody;
class PictureRenderer;
}  // namespace engine

namespace vyr {

class WaterMelGameManager;

class WaterMelBall : public Component {
  public:
    void Init(WaterMelGameManager* manager) { _manager = manager; }
    void SetBall(uint32_t ballId, int32_t ballClassId);
    void Stop();
    void Play();
    void SetAlpha(float alpha);

    uint32_t BallId() const { return _ballId; }
    int32_t BallClassId() const { return _ballClassId; }
    const WaterMelGameInfo::BallData& Info() const { return *_info; }
    bool IsAlive() const { return _isAlive; }

    void OnWake() override;

  private:
    void Touch(CircleBody& other);

    Ref<WaterMelGameManager> _manager;
    uint32_t _ballId = 0;
    int32_t _ballClassId = 0;
    const WaterMelGameInfo::BallData* _info = nullptr;
    bool _isAlive = false;

    Beside<CircleBody> NAMED(rigidbody);
    Child<PictureRenderer> NAMED(sprite);
};

}  // namespace vyr
