/*
 * Fits one pooled ball to its kind and reports when it touches another of that kind. SetBall
 * leaves it stopped and opaque, Play lets physics move it, and Touch hands a matching pair to the
 * manager. Init must come before SetBall, which reads the manager's table.
 */
#include "minigame/merge/WaterMelBall.h"

#include "engine/world/Physics2D.h"
#include "engine/world/Renderer.h"
#include "minigame/merge/WaterMelGameManager.h"

COMPONENT(vyr::WaterMelBall)

namespace vyr {

void WaterMelBall::OnWake() { rigidbody->Touched.Add(this, &WaterMelBall::Touch); }

void WaterMelBall::SetBall(uint32_t ballId, int32_t ballClassId) {
    _ballId = ballId;
    _ballClassId = ballClassId;
    _info = &_manager->Info().BallDatas.At(ballClassId);
    sprite->Picture = _manager->GetBallPicture(*_info);
    sprite->Size = glm::vec2(2 * _info->Radius);
    rigidbody->Radius = _info->Radius;
    rigidbody->Mass = _info->Weight;
    rigidbody->Friction = _info->Friction;
    rigidbody->Bounce = _info->Elasticity;
    // A ball from the pool may still be turned from its last fall.
    GetObject()->SetLocalAngles({0, 0, 0});
    Stop();
    SetAlpha(1);
}

void WaterMelBall::Stop() { _isAlive = rigidbody->IsSimulated = false; }
void WaterMelBall::Play() { _isAlive = rigidbody->IsSimulated = true; }
void WaterMelBall::SetAlpha(float alpha) { sprite->Tint = Color::Grey(1, alpha); }

// Both hear of it; the first one stops both.
void WaterMelBall::Touch(CircleBody& other) {
    auto* ball = other.GetComponent<WaterMelBall>();
    // Both must be alive, so a ball that is already merging is not taken again.
    if (_isAlive && ball && ball->_isAlive && ball->_ballClassId == _ballClassId)
        _manager->CombineBalls(*this, *ball);
}

}  // namespace vyr
