#include "lobby/store/goodsmake/target/LobbyGoodMakeDetailTypeSkill.h"

#include "client/rules/SkillRules.h"
#include "client/rules/UnitOrder.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SkillGoodTargetInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/inventory/LobbyMyInvenInfo.h"

COMPONENT(vyr::LobbyGoodMakeDetailTypeSkill)

namespace vyr {

static std::string SkillNames(const HashSet<int32_t>& groupIds) {
    std::string names;
    for (int32_t groupId : groupIds) {
        const SkillInfo* best =
            InfoManager::SkillInfos().Find(UnitOrder::GetBestRaritySkillByGroupId(groupId));
        if (best) names += GameTexts::GetSkillName(*best) + "\n";
    }
    return names;
}

// The pieces are those of a group of players; any of them who has the skill will do.
static const UnitSkillInfo::SkillData* FindSkillData(int32_t skillClassId, int32_t unitGroupId) {
    const auto* group = UnitInfo::UsableUnitGroupList().Find(unitGroupId);
    if (!group) return nullptr;
    for (const UnitInfo* unit : *group) {
        if (const auto* skill = InfoManager::UnitSkillInfo().GetSkill(unit->ClassId, skillClassId))
            return skill;
    }
    return nullptr;
}

void LobbyGoodMakeDetailTypeSkill::SetDetail(const RewardGoodFixed& good) {
    const SkillInfo& skill = *InfoManager::SkillInfos().At(good.TypeValue);
    ShowIcon(good);
    textLabel->SetText(GameTexts::GetGoodText(good));
    auto title = [](LanguageKey side) {
        return LanguageManager::GetText(side) + " " + LanguageManager::GetText(LanguageKey::Skill);
    };
    favorableTitleLabel->SetText(title(LanguageKey::Favorable));
    favorableLabel->SetText(skill.GoodTarget ? SkillNames(skill.GoodTarget->GetGoodTargetSkillGroupIds())
                                             : "");
    unfavorableTitleLabel->SetText(title(LanguageKey::UnFavorable));
    unfavorableLabel->SetText(SkillNames(SkillRules::GetUnfavorableSkillGroupIds(skill)));
    ShowStats(good);
}

void LobbyGoodMakeDetailTypeSkill::ShowStats(const RewardGoodFixed& good) {
    std::vector<std::pair<StatType, float>> stats;
    const auto* skill = FindSkillData(good.TypeValue, good.TypeValue2);
    for (StatType type : UnitInfo::StatTypes) {
        float value = skill ? skill->GetStat(type, 1) : 0;
        if (value > 0) stats.emplace_back(type, value);
    }
    _stats.Show(*statPattern, int(stats.size()), [&](int i, LobbyMyInvenInfoEquipmentStatObj& row) {
        const auto& [type, value] = stats[size_t(i)];
        row.nameLabel->SetText(GameTexts::GetStatName(type));
        row.valueLabel->SetText(FormatText("{0:#,0.#}", value));
    });
    LayOutAgain(*statColumn);
}

}  // namespace vyr
