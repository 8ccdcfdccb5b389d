/*
 * Finds the skill groups that a skill does well or badly against and shows each list as a row of
 * cards. SkillMatchUps looks up the groups, and SkillRow turns each into the card of its best
 * skill. The rows keep their counts, from which IsEmpty tells whether there is anything to show.
 */
#include "ui/icon/SkillMatchUps.h"

#include "client/rules/SkillRules.h"
#include "client/rules/UnitOrder.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SkillGoodTargetInfo.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "ui/icon/CommonSkillIcon.h"

COMPONENT(vyr::SkillRow)
COMPONENT(vyr::SkillMatchUps)

namespace vyr {

void SkillRow::Set(const HashSet<int32_t>& groupIds) {
    constexpr int Depth = 20;
    size_t count = 0;
    for (int32_t groupId : groupIds) {
        int32_t skillClassId = UnitOrder::GetBestRaritySkillByGroupId(groupId);
        // A group without a best skill takes no card, so the row may hold fewer cards than there
        // are groups.
        if (skillClassId == 0) continue;
        // Cards are kept and used again; one is made only when the row is longer than ever before.
        // After 5 skills, a set of 3 switches the last two off.
        if (count == _icons.size())
            _icons.push_back(MakeIcon<CommonSkillIcon>(GetObject(), Depth, _cardScale, nullptr, true));
        _icons[count]->On();
        _icons[count++]->Set(skillClassId, 1);
    }
    // Stored before the next loop, which moves count on to the end of the cards.
    _count = static_cast<int>(count);
    for (; count < _icons.size(); count++) _icons[count]->Off();
    _grid->Reposition();
    _view->Stop();
    _view->ResetPosition();
}

std::string SkillMatchUps::KindOf(const SkillInfo& skill) {
    return skill.SkillGoodTarget > 0
               ? LanguageManager::GetTypeText(LanguageType::SkillGoodTargetDesc, skill.SkillGoodTarget)
               : "";
}

void SkillMatchUps::Set(const SkillInfo& skill) {
    favorableLabel->SetText(LanguageManager::GetText(LanguageKey::Favorable));
    unfavorableLabel->SetText(LanguageManager::GetText(LanguageKey::UnFavorable));
    const auto* good =
        skill.SkillGoodTarget > 0 ? InfoManager::SkillGoodTargetInfos().Find(skill.SkillGoodTarget) : nullptr;
    favorableRow->Set(good ? good->GetGoodTargetSkillGroupIds() : HashSet<int32_t>(Present));
    unfavorableRow->Set(SkillRules::GetUnfavorableSkillGroupIds(skill));
}

}  // namespace vyr
