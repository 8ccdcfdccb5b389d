// A level with its fraction, and the experience behind it.
#pragma once
#include "core/common/Numbers.h"
#include "core/common/SerializeData.h"

namespace vyr {

// Carries a level and three experience counts as the caller gives them; none is derived from
// another or checked against it.
struct LevelData : SerializeData {
    float Level = 0;
    int32_t TotalExp = 0, CurrentLevelExp = 0, CurrentLevelMaxExp = 0;

    LevelData() = default;
    LevelData(float level, int32_t totalExp, int32_t currentLevelExp, int32_t currentLevelMaxExp)
        : Level(level),
          TotalExp(totalExp),
          CurrentLevelExp(currentLevelExp),
          CurrentLevelMaxExp(currentLevelMaxExp) {}

    // Drops the fraction, so a Level of 12.75 gives 12.
    int32_t LevelInt() const { return Truncate(Level); }
    std::string ToString() const {
        // The last two labels, CurrentExp and CurrentMaxExp, differ from the field names, which
        // matters to whoever searches or splits this text.
        return "Level=" + ToText(Level) + "&TotalExp=" + std::to_string(TotalExp) +
               "&CurrentExp=" + std::to_string(CurrentLevelExp) +
               "&CurrentMaxExp=" + std::to_string(CurrentLevelMaxExp);
    }

    FIELDS(Level, TotalExp, CurrentLevelExp, CurrentLevelMaxExp)
};

}  // namespace vyr
