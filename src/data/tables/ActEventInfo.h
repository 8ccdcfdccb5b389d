// Act events: stories that are open for some time, with stages, bonuses for some units and goods of their
// own.
#pragma once
#include "data/tables/ActInfo.h"

namespace vyr {

class ActEventInfo : public CommonInfo {
  public:
    struct UnitMake {  // a unit that can be made of pieces while the event lasts
        int32_t UnitClassId;
        int32_t NeedPieceCount;
    };

    struct UnitBonus {
        int32_t UnitClassId;
        Array<int32_t> BonusPercents;  // more gold, by the unit's rank
    };

    struct ActGroup {
        Array<ActInfo::ActStage> Stages;
        int32_t RewardIconId;
        int32_t ThumbNailIconId;

        explicit ActGroup(const XElement& e);
    };

    struct DifficultyGroup {
        Array<ActGroup> ActGroups;  // entry n - 1 is act n

        explicit DifficultyGroup(const XElement& e);
        static Array<DifficultyGroup> ParseArray(const XElement& e);
        static Array<ActInfo::ActStage> AllStages(const Array<DifficultyGroup>& groups);  // as they stand
    };

    struct EventCategory {
        int32_t CategoryId;
        Dict<int32_t, UnitBonus> UnitBonuses;     // by unit
        Array<DifficultyGroup> DifficultyGroups;  // entry d - 1 is difficulty d
        Array<ActInfo::ActStage> Stages;          // all of them
        int32_t NameId;

        explicit EventCategory(const XElement& e);
        // In percent; 0 for a unit without a bonus.
        int32_t GetActEventGoldBonusByUnit(int32_t unitClassId, uint8_t rank) const;
    };

    bool UseButtonTranslation = false;
    int32_t LobbyBannerId = 0;  // 0: none
    int32_t TextImgId = 0;
    Array<int32_t> PackageIds;
    Array<int32_t> StoreGoods;  // StoreInfo
    Dict<int32_t, UnitMake> UnitMakes;
    Dict<int32_t, EventCategory> EventCategories;

    // None when the event lacks the stage.
    const EventCategory* GetEventCategoryFromStageClassId(int32_t stageClassId) const;

  protected:
    void SetData(const XElement& e) override;

  private:
    Dict<int32_t, int32_t> _eventCategoryStages;  // the category of each stage
};

}  // namespace vyr
