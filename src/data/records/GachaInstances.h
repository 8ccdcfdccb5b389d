// A player's draws, and rewards that come with waiting: boxes and cool-time rewards.
#pragma once
#include "data/tables/RewardInstance.h"

namespace vyr {

struct GachaScheduleInstance;

class PlayerGachaInstance : public SerializeData {
  public:
    uint32_t GachaScheduleId = 0;
    uint16_t Point = 0;       // of the current period
    uint8_t RewardCycle = 0;  // times that all mileage rewards were taken
    uint8_t RewardStep = 0;   // those taken in this one
    DateTime LastFreeDate;
    int32_t CustomPickUpIndex = -1;  // chosen by hand; -1: none
    DateTime CustomPickUpDate = DateTime(2001, 1, 1);
    DateTime LastBuyDate;
    DateTime PointBuyDate;  // the first one of the period

    void SetRewardCycle(uint8_t rewardCycle) { RewardCycle = std::min<uint8_t>(rewardCycle, 99); }
    void SetCustomPickUp(int32_t customPickUpIndex, DateTime customPickUpDate);
    void ResetCustomPickUp() { SetCustomPickUp(-1, DateTime(2001, 1, 1)); }
    void SetBuyDate(const GachaScheduleInstance& schedule, DateTime buyDate);
    void Reset();
    DateTime GetNextPointResetDate(const GachaScheduleInstance& schedule) const;
    void RefreshPoint(const GachaScheduleInstance* schedule, DateTime now);
    // A choice holds until the next change.
    int32_t GetPickUpIndex(const GachaScheduleInstance& schedule, DateTime now) const;

    static int32_t GetAddBonusPointForBuy(GachaBuyType buyType);
    static int32_t GetGachaCount(GachaBuyType buyType);  // results of one draw

    FIELDS(GachaScheduleId, Point, RewardCycle, RewardStep, LastFreeDate, CustomPickUpIndex, CustomPickUpDate,
           LastBuyDate, PointBuyDate)
};

// How often a draw that costs real money was bought in the schedule's period.
class PlayerGachaBillingInstance : public RewardInstance {
  public:
    uint32_t GachaScheduleId = 0;
    DateTime LastBuyDate;
    int32_t BuyCount = 0;
    bool IsPaid = false;

    RewardInstanceType Type() const override { return RewardInstanceType::GachaBilling; }
    void RefreshBuyCount(ResetType resetType, DateTime now);
    FIELDS(GachaScheduleId, LastBuyDate, BuyCount, IsPaid)
};

// One line of the history of draws, as the web service tells it.
struct LogGachaRewardInstance {
    struct GachaResult {
        GoodType Type{};
        int32_t TypeValue = 0;
        int32_t TypeValue2 = 0;
        NAMED_FIELDS(Type, TypeValue, TypeValue2)
    };

    uint32_t GachaScheduleId = 0;
    int32_t GachaClassId = 0;
    GachaBuyType BuyType{};
    DateTime LogDate;
    List<GachaResult> ResultList;
    NAMED_FIELDS(GachaScheduleId, GachaClassId, BuyType, LogDate, ResultList)
};

class TimeBoxSlotInstance : public SerializeData {
  public:
    uint8_t SlotId = 0;
    DateTime OpenStartDate;  // before 2001: not begun
    int32_t BoxClassId = 0;  // 0: empty; below: the slot is not open yet

    bool IsOpenedSlot() const { return BoxClassId >= 0; }
    bool IsStartedOpening() const { return BoxClassId >= 1 && OpenStartDate > DateTime(2001, 1, 1); }
    void SetNewEmptySlot(uint8_t slotId);
    void SetEmptyBox() { BoxClassId = 0; }
    void SetNewBox(int32_t boxClassId);
    int32_t GetLeftOpenSeconds(DateTime now) const;
    int32_t GetRubyPriceForBuyNow(DateTime now) const;
    FIELDS(SlotId, OpenStartDate, BoxClassId)
};

struct CoolTimeRewardInstance : SerializeData {
    int32_t CoolTimeClassId = 0;  // 0: none
    DateTime RewardDate;          // last collected

    int32_t GetTotalRewardCount(DateTime now) const;
    FIELDS(CoolTimeClassId, RewardDate)
};

}  // namespace vyr
