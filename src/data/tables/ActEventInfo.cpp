/*
 * Builds an act event from its XML element, nested as categories, difficulties, acts and stages.
 * Each level's constructor parses the level below, so SetData only has to walk the EventCategory
 * children. A category also keeps a flat copy of its stages, from which SetData fills a private
 * index of stage id to category id. GetEventCategoryFromStageClassId depends on that index.
 */
#include "data/tables/ActEventInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

ActEventInfo::ActGroup::ActGroup(const XElement& e)
    : Stages(ActInfo::ActStage::ParseArray(e)),
      RewardIconId(GetInt(e, "RewardIconId")),
      ThumbNailIconId(GetInt(e, "ThumbNailIconId")) {}

ActEventInfo::DifficultyGroup::DifficultyGroup(const XElement& e) : ActGroups(Present) {
    for (XElement group : e.Elements("ActGroup")) ActGroups.emplace_back(group);
}

Array<ActEventInfo::DifficultyGroup> ActEventInfo::DifficultyGroup::ParseArray(const XElement& e) {
    Array<DifficultyGroup> groups(Present);
    for (XElement group : e.Elements("DifficultyGroup")) groups.emplace_back(group);
    return groups;
}

// Copies the stages out, difficulty by difficulty and act by act, so the result stays in document
// order and doesn't point into the groups.
Array<ActInfo::ActStage> ActEventInfo::DifficultyGroup::AllStages(const Array<DifficultyGroup>& groups) {
    Array<ActInfo::ActStage> stages(Present);
    for (const DifficultyGroup& difficulty : groups) {
        for (const ActGroup& act : difficulty.ActGroups) {
            stages.insert(stages.end(), act.Stages.begin(), act.Stages.end());
        }
    }
    return stages;
}

// Stages is computed from DifficultyGroups, and members initialise in the order of their
// declaration, so DifficultyGroups must stay declared ahead of Stages.
ActEventInfo::EventCategory::EventCategory(const XElement& e)
    : CategoryId(GetInt(e, "CategoryId")),
      DifficultyGroups(DifficultyGroup::ParseArray(e)),
      Stages(DifficultyGroup::AllStages(DifficultyGroups)),
      NameId(GetInt(e, "NameId")) {
    for (XElement bonus : e.Elements("UnitBonus")) {
        int32_t unit = GetInt(bonus, "UnitClassId");
        UnitBonuses.Add(unit, {unit, GetIntArray(bonus, "BonusPercents")});
    }
}

int32_t ActEventInfo::EventCategory::GetActEventGoldBonusByUnit(int32_t unitClassId, uint8_t rank) const {
    const UnitBonus* bonus = UnitBonuses.Find(unitClassId);
    // Ranks count from 1, and a rank beyond the list uses the last entry: with three percentages,
    // rank 2 reads entry 1 and rank 5 is cut to 3 and reads entry 2.
    return bonus ? bonus->BonusPercents[std::min<int32_t>(rank, bonus->BonusPercents.Count()) - 1] : 0;
}

void ActEventInfo::SetData(const XElement& e) {
    UseButtonTranslation = GetBool(e, "UseButtonTranslation");
    LobbyBannerId = GetInt(e, "LobbyBannerId");
    TextImgId = GetInt(e, "TextImgId");
    PackageIds = GetIntArray(e, "PackageIds");
    StoreGoods = GetIntArray(e, "StoreGoods");
    for (XElement make : e.Elements("UnitMake")) {
        int32_t unit = GetInt(make, "UnitClassId");
        UnitMakes.Add(unit, {unit, GetInt(make, "NeedPieceCount")});
    }
    for (XElement child : e.Elements("EventCategory")) {
        EventCategory category(child);
        // The stages have to be indexed before the category is moved into EventCategories, since
        // the move may leave its Stages empty.
        for (const ActInfo::ActStage& stage : category.Stages)
            _eventCategoryStages.Add(stage.StageClassId, category.CategoryId);
        EventCategories.Add(category.CategoryId, std::move(category));
    }
}

// Looks up twice, from stage to category id and from that id to the category. The pointer refers
// to the entry held in EventCategories, so the caller doesn't own it.
const ActEventInfo::EventCategory* ActEventInfo::GetEventCategoryFromStageClassId(
    int32_t stageClassId) const {
    const int32_t* category = _eventCategoryStages.Find(stageClassId);
    return category ? EventCategories.Find(*category) : nullptr;
}

}  // namespace vyr
