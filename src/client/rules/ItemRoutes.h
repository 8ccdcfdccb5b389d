// Where an item can be got: stages, events, dungeons, stores, gachas. The stores stand in StoreRoutes.cpp.
#pragma once
#include <vector>

#include "client/records/ItemGetData.h"

namespace vyr {

struct RewardGoodFixed;

class ItemRoutes {
  public:
    // Of the stages that are open, only the last three.
    static std::vector<ItemGetStageData> ItemGetWayStageList(GoodType type, int32_t typeValue1,
                                                             int32_t typeValue2);
    static std::vector<ItemGetActEventData> ItemGetWayActEventList(GoodType type, int32_t typeValue1,
                                                                   int32_t typeValue2);
    static std::vector<ItemGetDayDungeonData> ItemGetWayDayDungeonList(GoodType type, int32_t typeValue1,
                                                                       int32_t typeValue2);
    static std::vector<ItemGetStoreData> ItemGetWayStoreList(GoodType type, int32_t typeValue1,
                                                             int32_t typeValue2);
    static std::vector<ItemGetGachaData> ItemGetWayGachaList(GoodType type, int32_t typeValue1,
                                                             int32_t typeValue2);

    static bool IsOpenItemGetData(const ItemGetData& data);
    static int32_t ItemGetDataSort(const ItemGetData& data);  // the key of their order

    // Groups that hold the good, and whether a stage gives one of them or the good itself.
    static std::vector<int32_t> GetRewardGroupList(GoodType type, int32_t typeValue1, int32_t typeValue2);
    static bool IsStageExistReward(const std::vector<int32_t>& rewardGroupIds, int32_t stageClassId,
                                   GoodType type, int32_t typeValue1, int32_t typeValue2);
    static bool GetSkillPieceGettableFromRandomSkillPiece(GoodType type, int32_t typeValue,
                                                          int32_t typeValue2,
                                                          const RewardGoodFixed& randomSkillPiece);
};

}  // namespace vyr
