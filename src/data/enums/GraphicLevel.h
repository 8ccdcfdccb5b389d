// How much the device is asked to draw, and how the settings popup calls it.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(GraphicLevel, int32_t, Poor, Normal, Best)
ENUM(GraphicContentType, int32_t, BattleBloom, OptionalEffect)

// In the order of the settings popup, which names the best first.
ENUM(SettingQualityType, int32_t, High, Middle, Low)
constexpr SettingQualityType ToSettingQuality(GraphicLevel level) {
    return static_cast<SettingQualityType>(2 - static_cast<int32_t>(level));
}
constexpr GraphicLevel ToGraphicLevel(SettingQualityType quality) {
    return static_cast<GraphicLevel>(2 - static_cast<int32_t>(quality));
}

}  // namespace vyr
