#include "match/hud/PopupBattleSkillDetail.h"

#include "client/rules/SkillRules.h"
#include "client/rules/UnitOrder.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SkillGoodTargetInfo.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "ui/icon/CommonSkillIcon.h"

COMPONENT(vyr::SkillRow)
COMPONENT(vyr::PopupBattleSkillDetail)

namespace vyr {

constexpr int detailIconDepth = 20;

void SkillRow::Set(const HashSet<int32_t>& groupIds) {
    size_t count = 0;
    for (int32_t groupId : groupIds) {
        int32_t skillClassId = UnitOrder::GetBestRaritySkillByGroupId(groupId);
        if (skillClassId == 0) continue;
        if (count == _icons.size())
            _icons.push_back(MakeIcon<CommonSkillIcon>(GetObject(), detailIconDepth, 0.74f, nullptr, true));
        _icons[count]->On();
        _icons[count++]->Set(skillClassId, 1);
    }
    for (; count < _icons.size(); count++) _icons[count]->Off();
    _grid->Reposition();
    _view->Stop();
    _view->ResetPosition();
}

void PopupBattleSkillDetail::InitDetail() {
    std::string skill = " " + LanguageManager::GetText(LanguageKey::Skill);
    titleLabel->SetText(LanguageManager::GetText(LanguageKey::DetailView));
    favorableLabel->SetText(LanguageManager::GetText(LanguageKey::Favorable) + skill);
    unfavorableLabel->SetText(LanguageManager::GetText(LanguageKey::UnFavorable) + skill);
    _icon = MakeIcon<CommonSkillIcon>(iconObj, detailIconDepth, 0.825f, nullptr, false, true);
    _icon->SetShowExpProgressBar(false);
}

void PopupBattleSkillDetail::SetDetail(const Values& values) {
    const SkillInfo& skill = *values.skill->Info;
    _close = values.close;
    _icon->Set(values.unit, values.skill, values.level);
    nameLabel->SetText(GameTexts::GetSkillName(skill));
    detailLabel->SetText(GameTexts::GetSkillText(values.unit, skill, values.level));
    const auto* good =
        skill.SkillGoodTarget > 0 ? InfoManager::SkillGoodTargetInfos().Find(skill.SkillGoodTarget) : nullptr;
    favorableRow->Set(good ? good->GetGoodTargetSkillGroupIds() : HashSet<int32_t>(Present));
    unfavorableRow->Set(SkillRules::GetUnfavorableSkillGroupIds(skill));
}

}  // namespace vyr
