/*
 * Counts tries per calendar day and turns collected points into possible plays. Asking
 * PossibleTryCount on a new day also resets the count and the date.
 */
#include "data/records/MiniGachaGameInstance.h"

#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/MiniGachaGameInfo.h"

namespace vyr {

void PlayerMiniGachaGameInstance::Clear() {
    ScheduleId = 0;
    TryPoint = 0;
    ResetTryCount(DateTime::UtcNow().ToLocalTime());
}

int32_t PlayerMiniGachaGameInstance::GetPossibleTryCount() const {
    int32_t needPoint = InfoManager::MiniGachaGameInfo().GaugePointForPlay;
    // With 100 points needed, 250 give 2 plays. A need of 0 gives none, which avoids a division by
    // zero.
    return needPoint == 0 ? 0 : TryPoint / needPoint;
}

bool PlayerMiniGachaGameInstance::PossibleTryCount(DateTime now) {
    return CheckTryDate(now, true) || TryCount < ConstantInfo::Player.MiniGameMaxTryCount;
}

bool PlayerMiniGachaGameInstance::CheckTryDate(DateTime now, bool isReset) {
    bool isNewDay = now.Date() > TryDate.Date();
    if (isNewDay && isReset) ResetTryCount(now);
    return isNewDay;
}

void PlayerMiniGachaGameInstance::ResetTryCount(DateTime now) {
    TryCount = 0;
    TryDate = now.Date();
}

}  // namespace vyr
