// A way to get an item: a stage, a store, a gacha. The item popups make buttons of them.
#pragma once
#include "core/common/Enum.h"
#include "data/enums/GameEnums.h"

namespace vyr {

struct ItemGetData {
    CLASS_ENUM(ItemGetType, int32_t, Story, ActEvent, DayDungeon, Store, Gacha)

    virtual ~ItemGetData() = default;
    virtual ItemGetType Type() const = 0;
};

struct ItemGetStageData : ItemGetData {
    int32_t ActClassId = 0;
    int32_t StageNum = 0;  // within its act; 0 for the hidden one
    int32_t StageClassId = 0;
    bool IsHidden = false;

    ItemGetStageData(int32_t actClassId, int32_t stageNum, int32_t stageClassId, bool isHidden)
        : ActClassId(actClassId), StageNum(stageNum), StageClassId(stageClassId), IsHidden(isHidden) {}
    ItemGetType Type() const override { return ItemGetType::Story; }
};

struct ItemGetActEventData : ItemGetData {
    uint32_t ActEventId = 0;  // the schedule
    int32_t ClassId = 0;      // the act event
    vyr::Difficulty Difficulty{};
    int32_t ActNum = 0;
    int32_t StageNum = 0;
    int32_t StageClassId = 0;

    ItemGetActEventData(uint32_t actEventId, int32_t classId, vyr::Difficulty difficulty, int32_t actNum,
                        int32_t stageNum, int32_t stageClassId)
        : ActEventId(actEventId),
          ClassId(classId),
          Difficulty(difficulty),
          ActNum(actNum),
          StageNum(stageNum),
          StageClassId(stageClassId) {}
    ItemGetType Type() const override { return ItemGetType::ActEvent; }
};

struct ItemGetDayDungeonData : ItemGetData {
    int32_t DayDungeonClassId = 0;
    int32_t StageClassId = 0;

    ItemGetDayDungeonData(int32_t dayDungeonClassId, int32_t stageClassId)
        : DayDungeonClassId(dayDungeonClassId), StageClassId(stageClassId) {}
    ItemGetType Type() const override { return ItemGetType::DayDungeon; }
};

struct ItemGetStoreData : ItemGetData {
    vyr::StoreTabType StoreTabType{};
    int32_t TargetStoreClassId = 0;  // the row, package, unit or coach to show
    int32_t SubTabIndex = 0;         // for pieces the kind of unit or coach

    ItemGetStoreData(vyr::StoreTabType storeTabType, int32_t targetStoreClassId, int32_t subTabIndex = 0)
        : StoreTabType(storeTabType), TargetStoreClassId(targetStoreClassId), SubTabIndex(subTabIndex) {}
    void SetSubTabIndex(int32_t subTabIndex) { SubTabIndex = subTabIndex; }
    ItemGetType Type() const override { return ItemGetType::Store; }
};

struct ItemGetGachaData : ItemGetData {
    uint32_t ScheduleId = 0;

    explicit ItemGetGachaData(uint32_t scheduleId) : ScheduleId(scheduleId) {}
    ItemGetType Type() const override { return ItemGetType::Gacha; }
};

}  // namespace vyr
