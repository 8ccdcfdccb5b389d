// A value that grows evenly with a level: BaseValue at level 1, LevelFactor more at each further one.
#pragma once
#include "core/common/Collections.h"
#include "core/common/XElement.h"

namespace vyr {
using namespace engine;

struct GrowableStat {
    float BaseValue = 0;
    float LevelFactor = 0;

    GrowableStat() = default;
    GrowableStat(float baseValue, float levelFactor) : BaseValue(baseValue), LevelFactor(levelFactor) {}

    // From the attributes name + "Base" and name + "Factor".
    static GrowableStat Parse(const XElement& e, const std::string& name);
    // From two lists; once the factors run out the last one serves all others.
    static Array<GrowableStat> ParseArray(const XElement& e, const std::string& name);
    void SetXElement(const XElement& e, const std::string& name) const;

    float GetValue(int32_t level) const {  // 0 below level 1
        return level < 1 ? 0 : BaseValue + LevelFactor * static_cast<float>(level - 1);
    }
    float GetValue(int32_t level, float finalFactor) const {  // only what grows is multiplied
        return LevelFactor > 0 ? GetValue(level) * finalFactor : GetValue(level);
    }
};

}  // namespace vyr
