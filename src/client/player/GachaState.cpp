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

void GachaState::UpdatePlayerGacha(const std::shared_ptr<PlayerGachaInstance>& playerGacha) {
    const auto* known = PlayerGachaList.Find(playerGacha->GachaScheduleId);
    if (!known) return AddPlayerGachaList(playerGacha);
    PlayerGachaInstance& record = **known;
    record.LastFreeDate = playerGacha->LastFreeDate;
    record.Point = playerGacha->Point;
    record.RewardStep = playerGacha->RewardStep;
    record.SetCustomPickUp(playerGacha->CustomPickUpIndex, playerGacha->CustomPickUpDate);
    record.SetRewardCycle(playerGacha->RewardCycle);
    if (const auto* schedule = GachaScheduleList.Find(record.GachaScheduleId))
        record.SetBuyDate(**schedule, playerGacha->LastBuyDate);
    PlayerNews::Note(PlayerPart::Store);
}

void GachaState::UpdatePlayerGachaBilling(std::shared_ptr<PlayerGachaBillingInstance> billing) {
    PlayerGachaBillingList.Set(billing->GachaScheduleId, billing);
    PlayerNews::Note(PlayerPart::Store);
}

}  // namespace vyr
