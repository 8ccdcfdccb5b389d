// The gachas that run, and what the player drew from them. What can be asked about them stands in
// StoreQuestions.cpp.
#pragma once
#include <functional>
#include <vector>

#include "client/player/Kept.h"
#include "core/common/Collections.h"
#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

class GachaState {
  public:
    Dict<uint32_t, std::shared_ptr<GachaScheduleInstance>> GachaScheduleList{Present};
    Dict<uint32_t, std::shared_ptr<PlayerGachaInstance>> PlayerGachaList{Present};  // by schedule
    Dict<uint32_t, std::shared_ptr<PlayerGachaBillingInstance>> PlayerGachaBillingList{Present};
    std::vector<std::shared_ptr<LogGachaRewardInstance>> GachaLogList;
    bool GachaLogRefreshLock = false;  // the log is up to date

    void AddGachaSchedule(std::shared_ptr<GachaScheduleInstance> schedule);
    void AddPlayerGachaList(std::shared_ptr<PlayerGachaInstance> playerGacha);
    void UpdatePlayerGacha(const std::shared_ptr<PlayerGachaInstance>& playerGacha);
    void UpdatePlayerGachaBilling(std::shared_ptr<PlayerGachaBillingInstance> billing);
    bool IsUseGachaTicket(const GachaScheduleInstance& schedule, GachaBuyType buyType) const;

    void RefreshGachaLogList(std::function<void(bool)> end);  // false: it could not be had
    void SetGachaLogRefreshLock(bool isLocked) { GachaLogRefreshLock = isLocked; }

    KEPT(GachaLogList, GachaLogRefreshLock)
};

}  // namespace vyr
