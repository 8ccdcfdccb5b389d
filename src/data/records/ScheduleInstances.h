// The timed offers that the server announces. Dates are on its clock, both ends included.
#pragma once
#include "data/records/ScheduleBasic.h"

namespace vyr {

struct RewardGoodFixed;
class StoreInfo;

#define SCHEDULE(Kind, PacketSize)                                                      \
    vyr::ScheduleType ScheduleType() const override { return vyr::ScheduleType::Kind; } \
    int32_t GetPacketSize() const override { return PacketSize; }

struct ActEventScheduleInstance : IScheduleInstance {
    uint32_t Id = 0;
    int32_t ActEventClassId = 0;
    DateTime StartDate;
    DateTime EndDate;
    SCHEDULE(ActEvent, 24)
    FIELDS(Id, ActEventClassId, StartDate, EndDate)
};

struct AttendanceEventScheduleInstance : IScheduleInstance {
    uint32_t ScheduleId = 0;
    DateTime StartDate;
    DateTime EndDate;
    int32_t AttendanceIndex = 0;
    As<uint8_t, AttendanceEventType> EventType{};
    int32_t EventValue = 0;  // the days that events for returned and new players ask for
    SCHEDULE(AttendanceEvent, 30)
    FIELDS(ScheduleId, StartDate, EndDate, AttendanceIndex, EventType, EventValue)
};

struct AttendanceTimeRewardScheduleInstance : SerializeData {
    uint32_t ScheduleId = 0;
    DateTime StartDate;
    DateTime EndDate;
    int32_t Scale = 0;
    FIELDS(ScheduleId, StartDate, EndDate, Scale)
};

struct BundlePackageScheduleInstance : IScheduleInstance {
    uint32_t ScheduleId = 0;
    int32_t BundlePackageClassId = 0;
    DateTime StartDate;
    DateTime EndDate;
    SCHEDULE(BundlePackage, 24)
    FIELDS(ScheduleId, BundlePackageClassId, StartDate, EndDate)
};

// More drops in one mode of the game.
struct DropEventScheduleInstance : ScheduleBasic {
    CLASS_ENUM(ModeType, int32_t, None, Stage, ActEvent, DailyStage, Tournament, DayDungeon, EventStage)

    struct DropBonus : SerializeData {
        As<uint8_t, GoodType> RewardType{};
        int32_t RewardValue = 0;
        int32_t RewardValue2 = 0;
        int16_t BonusPercent = 0;
        std::string ToString() const;
        FIELDS(RewardType, RewardValue, RewardValue2, BonusPercent)
    };

    As<uint8_t, ModeType> Mode{};
    List<std::shared_ptr<DropBonus>> DropBonusList;
    std::string ToString() const;
    FIELDS_AFTER(ScheduleBasic, Mode, DropBonusList)
};

struct EventStageScheduleInstance : IScheduleInstance {
    uint32_t Id = 0;
    int32_t EventStageClassId = 0;
    DateTime StartDate;
    DateTime EndDate;
    SCHEDULE(EventStage, 24)
    FIELDS(Id, EventStageClassId, StartDate, EndDate)
};

struct GachaScheduleInstance : ISerializeData {
    uint32_t Id = 0;
    int32_t ClassId = 0;
    int32_t Priority = 0;
    DateTime StartDate;
    DateTime EndDate;
    bool OneDayFree = false;
    bool UseTicket = false;
    int32_t BillingId = 0;       // the product of a draw for real money
    int32_t FirstBillingId = 0;  // and that of the first one in a period; the same where it costs no less
    As<uint8_t, vyr::ResetType> ResetType{};
    int32_t MaxBuyCount = 0;    // of these, in a reset period; below 1: no limit
    int32_t PointResetDay = 0;  // days of a point period; 0: points last as long as the schedule

    bool CheckTicketPossible(GachaBuyType buyType, int32_t ticketCount) const;
    FIELDS(Id, ClassId, Priority, StartDate, EndDate, OneDayFree, UseTicket, BillingId, FirstBillingId,
           ResetType, MaxBuyCount, PointResetDay)
};

struct GoodsMakeScheduleInstance : SerializeData {
    uint32_t Id = 0;
    int32_t GoodsMakeClassId = 0;
    int32_t MakeMaxCount = 0;  // 0: no limit
    DateTime StartDate;
    DateTime EndDate;
    FIELDS(Id, GoodsMakeClassId, MakeMaxCount, StartDate, EndDate)
};

struct MiniGachaGameScheduleInstance : SerializeData {
    uint32_t Id = 0;
    DateTime StartDate;
    DateTime EndDate;
    FIELDS(Id, StartDate, EndDate)
};

struct PackageScheduleInstance : IScheduleInstance {
    int32_t PackageId = 0;
    int32_t PackageClassId = 0;
    uint8_t MaxBuyCount = 0;  // in a reset period
    int32_t PlayerLevel = 0;  // the lowest that sees it
    int32_t Priority = 0;
    As<uint8_t, vyr::ResetType> ResetType{};
    DateTime StartDate;
    DateTime EndDate;
    uint8_t PreviewDay = 0;  // so many days before its start it is shown
    int32_t BuyVer = 0;      // a new one starts the player's count again

    bool IsInSchedule(DateTime now) const { return StartDate <= now && now <= EndDate; }
    SCHEDULE(Package, 40)
    FIELDS(PackageId, PackageClassId, MaxBuyCount, PlayerLevel, Priority, ResetType, StartDate, EndDate,
           PreviewDay, BuyVer)
};

struct QuestMissionEventScheduleInstance : IScheduleInstance {
    uint32_t ScheduleId = 0;
    DateTime StartDate;
    DateTime EndDate;
    DateTime LimitDate;  // until then the event and its rewards can be seen
    int32_t EventIndex = 0;
    SCHEDULE(QuestMissionEvent, 32)
    FIELDS(ScheduleId, StartDate, EndDate, LimitDate, EventIndex)
};

struct RealPvpHotTimeScheduleInstance : IScheduleInstance {
    uint8_t HotTimeId = 0;
    TimeSpan StartTime;  // of each day
    TimeSpan EndTime;
    DateTime StartDate;
    DateTime EndDate;
    SCHEDULE(RealPvpHotTime, 40)
    FIELDS(HotTimeId, StartTime, EndTime, StartDate, EndDate)
};

struct StoreEventScheduleInstance : SerializeData {
    uint32_t Id = 0;
    As<int32_t, StoreTabType> StoreType{};
    As<int32_t, GoodType> TargetType{};  // the good of which there is more
    As<int32_t, GoodType> PriceType{};   // the currency of the goods concerned
    As<int32_t, StoreEventType> EventType{};
    int32_t EventValue1 = 0;  // the bonus in percent
    int32_t EventValue2 = 0;
    DateTime StartDate;
    DateTime EndDate;

    bool IsUseStoreEvent(const StoreInfo& storeInfo) const;
    int32_t GetCountByUsingStoreEvent(const RewardGoodFixed& reward) const;
    FIELDS(Id, StoreType, TargetType, PriceType, EventType, EventValue1, EventValue2, StartDate, EndDate)
};

struct TitleImageScheduleInstance : SerializeData {
    uint32_t Id = 0;
    int32_t TitleImageId = 0;
    DateTime StartDate;
    DateTime EndDate;
    FIELDS(Id, TitleImageId, StartDate, EndDate)
};

#undef SCHEDULE

}  // namespace vyr
