// The layers that cameras show. The engine knows them by name: the values are not its layer numbers.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(CameraLayer, int32_t,
     Default, UI, FrontEffect, FrontUi, BattleNet, BattleSkill, Effect, BlurFront, Dialog, TouchEffect,
     BattleMap, BattleUnit, BattleBall, TutoChat, BattleAfterUi, GachaUnitAnimator, GachaShow)

}  // namespace vyr
