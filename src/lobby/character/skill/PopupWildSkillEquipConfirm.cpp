/*
 * Asks before a unit takes a free skill into play. SetDetail shows the card and the question, a
 * click sends the order with the ids of the unit and the skill, and Equipped tells the caller and
 * closes.
 */
#include "lobby/character/skill/PopupWildSkillEquipConfirm.h"

#include "client/Ask.h"
#include "data/enums/LanguageKey.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "net/packets/UnitPackets.h"
#include "ui/icon/CommonSkillIcon.h"

COMPONENT(vyr::PopupWildSkillEquipConfirm)

namespace vyr {

void PopupWildSkillEquipConfirm::InitDetail() {
    _skillIcon = MakeIcon<CommonSkillIcon>(iconObj, 10, 0.69f, nullptr, false, true);
}

void PopupWildSkillEquipConfirm::SetDetail(const Values& values) {
    _values = values;
    // With either of them missing, the card and the text stay as they are.
    if (!_values.unit || !_values.skill) return;
    _skillIcon->Set(_values.unit, _values.skill);
    _skillIcon->SetShowExpProgressBar(false);
    textLabel->SetText(LanguageManager::GetText(
        LanguageKey::SkillEquipConfirmText,
        LanguageManager::GetTypeText(LanguageType::SkillName, _values.skill->SkillClassId)));
}

void PopupWildSkillEquipConfirm::ClickEquipBtn() {
    RequestUnitSelectWildSkill order;
    order.UnitId = _values.unit->Id();
    order.SkillClassId = _values.skill->SkillClassId;
    Ask(this, order, &PopupWildSkillEquipConfirm::Equipped);
}

void PopupWildSkillEquipConfirm::Equipped() {
    // The caller may leave the callback out; cancelling does not call it.
    if (_values.equipped) _values.equipped();
    Close();
}

}  // namespace vyr
