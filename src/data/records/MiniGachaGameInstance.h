// A player's tries at the serve game.
#pragma once
#include "core/common/SerializeData.h"

namespace vyr {

struct PlayerMiniGachaGameInstance : SerializeData {
    uint32_t ScheduleId = 0;
    uint16_t TryPoint = 0;
    uint8_t TryCount = 0;  // on the day below
    DateTime TryDate;

    void Clear();
    int32_t GetPossibleTryCount() const;
    bool PossibleTryCount(DateTime now);
    bool CheckTryDate(DateTime now, bool isReset);  // whether a new day has begun
    void ResetTryCount(DateTime now);
    FIELDS(ScheduleId, TryPoint, TryCount, TryDate)
};

}  // namespace vyr
