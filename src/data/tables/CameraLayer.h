// The layers that cameras show. The engine knows them by name: the values are not its layer numbers.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(CameraLayer, int32_t,
     Default, UI, FrontEffect, FrontUi, BattleNet, BattleSkill, Effect, BlurFront, Dialog, TouchEffect,
     BattleMap, BattleUnit, BattleBall, TutoChat, BattleAfterUi, GachaUnitAnimator, GachaShow)

// Sets of them in tables: a bit for each member, not for each layer of the engine.
constexpr uint32_t LayerBit(CameraLayer layer) { return 1u << static_cast<int32_t>(layer); }

// What the match camera shows as long as no skill changes it.
inline constexpr uint32_t MatchCameraLayers =
    LayerBit(CameraLayer::Default) | LayerBit(CameraLayer::BattleNet) | LayerBit(CameraLayer::Effect) |
    LayerBit(CameraLayer::BattleMap) | LayerBit(CameraLayer::BattleBall) | LayerBit(CameraLayer::BattleUnit);

}  // namespace vyr
