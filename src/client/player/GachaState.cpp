/*
 * Stores the running gachas and the player's draws and billing for them, and notes each change as
 * news of the store. All three dictionaries use the schedule's id as key, so what belongs to one
 * gacha is found under the same number in each.
 */
#include "client/player/GachaState.h"

#include "client/PlayerNews.h"
#include "data/records/GachaInstances.h"
#include "data/records/ScheduleInstances.h"

namespace vyr {

void GachaState::AddGachaSchedule(std::shared_ptr<GachaScheduleInstance> schedule) {
    GachaScheduleList.Set(schedule->Id, schedule);
    PlayerNews::Note(PlayerPart::Store);
}

void GachaState::AddPlayerGachaList(std::shared_ptr<PlayerGachaInstance> playerGacha) {
    PlayerGachaList.Set(playerGacha->GachaScheduleId, playerGacha);
    PlayerNews::Note(PlayerPart::Store);
}

// The server's record has all dates, those of a new period of points too.
void GachaState::UpdatePlayerGacha(const std::shared_ptr<PlayerGachaInstance>& playerGacha) {
    AddPlayerGachaList(playerGacha);
}

void GachaState::UpdatePlayerGachaBilling(std::shared_ptr<PlayerGachaBillingInstance> billing) {
    PlayerGachaBillingList.Set(billing->GachaScheduleId, billing);
    PlayerNews::Note(PlayerPart::Store);
}

}  // namespace vyr
