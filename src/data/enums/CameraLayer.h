// The layers that cameras show. Their values are the engine's layer numbers.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(CameraLayer, int32_t, Default, UI, FrontEffect, FrontUi, BattleNet, BattleSkill, Effect, BlurFront,
     Dialog, TouchEffect, BattleMap, BattleUnit, BattleBall, TutoChat, BattleAfterUi, GachaUnitAnimator,
     GachaShow)

// Sets of them, in tables and in the masks of cameras, have a bit for each.
constexpr uint32_t LayerBit(CameraLayer layer) { return 1u << static_cast<int32_t>(layer); }

// What the match camera shows as long as no skill changes it.
inline constexpr uint32_t MatchCameraLayers =
    LayerBit(CameraLayer::Default) | LayerBit(CameraLayer::BattleNet) | LayerBit(CameraLayer::Effect) |
    LayerBit(CameraLayer::BattleMap) | LayerBit(CameraLayer::BattleBall) | LayerBit(CameraLayer::BattleUnit);

}  // namespace vyr
