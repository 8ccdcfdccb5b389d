// Figures that don't play: referees, and those who watch.
//
//   ExtraUnitAnimator* fan = ExtraUnitAnimator::MakeNew(extraClassId, schoolId, false);
#pragma once
#include <functional>

#include "data/enums/VyrClientEnums.h"
#include "engine/Component.h"

namespace engine {
class Animator;
}

namespace vyr {
using namespace engine;

class ExtraUnitAnimator : public Component {
  public:
    // In the colours of the school that it is for, on an object "ExtraUnit". Without an outline, which is for
    // those near the camera, a crowd is drawn faster.
    static ExtraUnitAnimator* MakeNew(int32_t extraClassId, int32_t schoolId, bool useOutline);
    // Its states are named as in VyrClientEnums::RefereeAniNames(). The main referee waits in another way
    // than those beside the teams.
    static engine::Animator* MakeRefereeUnitAnimator(int32_t extraClassId, bool isMainReferee,
                                                     int32_t person = 0);

    void PlayAni(ExtraUnitAniType type);  // then it waits again
    void EnterWait();                     // an action has ended
    bool IsWaiting() const { return _isWaiting; }
    void SetWaitAction(std::function<void()> action) { _waitAction = std::move(action); }
    const Ref<engine::Animator>& Animator() const { return _animator; }

  private:
    Ref<engine::Animator> _animator;
    std::function<void()> _waitAction;
    bool _isWaiting = true;
};

}  // namespace vyr
