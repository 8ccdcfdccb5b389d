/*
 * Shows one skill at a level that the player can change freely; nothing is sent or spent.
 * SetDetail fills in what does not depend on the level and sets the chooser, and Refresh then
 * reads the level back from the chooser for the icon, the text and the stats. Each change of the
 * chooser runs Refresh again.
 */
#include "lobby/character/skill/PopupCustomSkill.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SkillLevelUpInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/skill/SkillStatList.h"
#include "ui/icon/CommonSkillIcon.h"
#include "ui/icon/SkillMatchUps.h"
#include "ui/pieces/CountChooser.h"

COMPONENT(vyr::PopupCustomSkill)

namespace vyr {

void PopupCustomSkill::InitDetail() {
    _skillIcon = MakeIcon<CommonSkillIcon>(iconObj, 20, 1.0f, nullptr, false);
    levelChooser->Changed.Add(this, &PopupCustomSkill::Refresh);
}

void PopupCustomSkill::SetDetail(const Values& values) {
    _values = values;
    if (!_values.unit || !_values.skill) return;
    const SkillInfo& skill = *_values.skill->Info;
    // Looked up by class, since the popup is given only the unit's table entry. If the player has
    // no such unit, or their own level was not asked for, the skill starts at level 1 with a plain
    // Uniform.
    auto unit = _values.isOwnLevel ? MyPlayer()->GetUnitByClassId(_values.unit->ClassId) : nullptr;
    _skillIcon->Shirt = unit ? TeamColors::ShirtOf(*unit) : Uniform();
    int32_t level = unit ? unit->GetSkillLevel(skill.ClassId) : 1;
    // Must come before Refresh, which takes the level from the chooser.
    levelChooser->Set(level, InfoManager::SkillLevelUpInfo().GetSkillMaxLevel(skill.Rarity));
    levelUpBtnObj->SetActive(skill.UseLevelUp);
    levelUpLockObj->SetActive(!skill.UseLevelUp);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::SkillName, _values.skill->SkillClassId));
    kindLabel->SetText(SkillMatchUps::KindOf(skill));
    matchUps->Set(skill);
    ShowSize();
    Refresh();
    statList->ResetPosition();
}

void PopupCustomSkill::ShowSize() {
    // A skill without match-ups gives 972 - 330 = 642. matchUps has to be set before this, as its
    // emptiness decides the height.
    constexpr float Height = 972, MatchUps = 330;
    matchUps->SetActive(!matchUps->IsEmpty());
    _frame->SetHeight(matchUps->IsEmpty() ? Height - MatchUps : Height);
    LayOutAgain(*GetObject());
}

void PopupCustomSkill::Refresh() {
    int32_t level = levelChooser->Count();
    _skillIcon->Set(_values.unit, _values.skill, level);
    detailLabel->SetText(GameTexts::GetSkillText(_values.unit, *_values.skill->Info, level));
    statList->Show(*_values.skill, level);
}

void PopupCustomSkill::CloseDetail() { statList->ResetValues(); }

}  // namespace vyr
