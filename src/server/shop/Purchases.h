// What a player has drawn, bought and made: the limits and points that come from it.
#pragma once
#include "data/records/GachaInstances.h"
#include "data/records/StoreInstances.h"
#include "server/KeptFields.h"

namespace vyr {

// One entry of the history of draws. ScheduleId stays 0 for draws that belong to no schedule, such
// as those a package from the store brings at once.
struct DrawnLog : SerializeData {
    uint32_t ScheduleId = 0;
    int32_t GachaClassId = 0;
    As<uint8_t, GachaBuyType> BuyType{};
    DateTime Date;
    List<RewardGoodFixed> Results{Present};
    KEPT_FIELDS(5, ScheduleId, GachaClassId, BuyType, Date, Results)
};

struct Purchases : SerializeData {
    Dict<int64_t, std::shared_ptr<PlayerGachaInstance>> Draws{Present};           // by schedule
    Dict<int64_t, std::shared_ptr<PlayerGoodsMakeInstance>> GoodsMakes{Present};  // likewise
    Dict<int32_t, std::shared_ptr<StoreBuyLimitInstance>> Limits{Present};        // by row of the store
    // A row of the store that belongs to a group is on offer only while it has an entry here.
    Dict<int32_t, std::shared_ptr<StoreRandomGoodsInstance>> RandomGoods{Present};
    // When the random goods were last drawn; a different day makes the store draw them anew.
    DateTime RandomGoodsDate;
    // Made with the account's purchases, so the store uses it without testing for null.
    std::shared_ptr<PlayerShopInstance> Shop = std::make_shared<PlayerShopInstance>();
    Dict<int32_t, std::shared_ptr<PieceRecycleInstance>> Recycles{Present};
    List<DrawnLog> DrawnLogs{Present};  // the last ones, newest first
    KEPT_FIELDS(8, Draws, GoodsMakes, Limits, RandomGoods, RandomGoodsDate, Shop, Recycles, DrawnLogs)

    void AddDrawnLog(GachaBuyType type, int32_t gachaClassId, DateTime now,
                     const std::vector<RewardGoodFixed>& results, uint32_t scheduleId = 0) {
        // Each call adds one entry at the front, so removing one at the back is enough: 100
        // entries become 101 and then 100 again, without the oldest.
        constexpr size_t most = 100;
        DrawnLog log;
        log.ScheduleId = scheduleId;
        log.GachaClassId = gachaClassId;
        log.BuyType = type;
        log.Date = now;
        log.Results.insert(log.Results.end(), results.begin(), results.end());
        DrawnLogs.insert(DrawnLogs.begin(), log);
        if (DrawnLogs.size() > most) DrawnLogs.pop_back();
    }
};

}  // namespace vyr
