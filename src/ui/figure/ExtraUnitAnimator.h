// Figures that don't play: referees and those who watch.
#pragma once
#include <cstdint>

namespace engine {
class Animator;
}

namespace vyr {

namespace ExtraUnitAnimator {

// Its states are named as in VyrClientEnums::RefereeAniNames(). The main referee waits in another way than
// those beside the teams.
engine::Animator* MakeRefereeUnitAnimator(int32_t extraClassId, bool isMainReferee);

}  // namespace ExtraUnitAnimator
}  // namespace vyr
