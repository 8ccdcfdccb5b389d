/*
 * Shows a skill whose pieces a recipe makes: its text, its match-ups and, where a unit with the
 * skill can be found, its stats. The good carries the skill in TypeValue and the unit group in
 * TypeValue2, and FindSkillData needs both because the stats are stored by unit and skill.
 */
#include "lobby/store/goodsmake/target/LobbyGoodMakeDetailTypeSkill.h"

#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "engine/widgets/Label.h"
#include "lobby/character/skill/SkillStatList.h"
#include "ui/icon/SkillMatchUps.h"

COMPONENT(vyr::LobbyGoodMakeDetailTypeSkill)

namespace vyr {

// The pieces are those of a group of players; any of them who has the skill will do.
static const UnitSkillInfo::SkillData* FindSkillData(int32_t skillClassId, int32_t unitGroupId) {
    const auto* group = UnitInfo::UsableUnitGroupList().Find(unitGroupId);
    if (!group) return nullptr;
    for (const UnitInfo* unit : *group) {
        // The first unit in the group's order that has the skill decides the stats shown.
        if (const auto* skill = InfoManager::UnitSkillInfo().GetSkill(unit->ClassId, skillClassId))
            return skill;
    }
    return nullptr;
}

void LobbyGoodMakeDetailTypeSkill::SetDetail(const RewardGoodFixed& good) {
    ShowIcon(good);
    textLabel->SetText(GameTexts::GetGoodText(good));
    matchUps->Set(*InfoManager::SkillInfos().At(good.TypeValue));
    const auto* skill = FindSkillData(good.TypeValue, good.TypeValue2);
    // With an unknown group, or no unit in it that has the skill, the list is hidden so that stats
    // of an earlier skill don't stay.
    statList->SetActive(skill != nullptr);
    if (skill) statList->Show(*skill, 1);
}

}  // namespace vyr
