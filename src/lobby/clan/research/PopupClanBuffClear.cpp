/*
 * Shows the bonus held in a slot and frees the slot after a second question. Control runs from the
 * OK button to a common popup, from there to ClanBuffClear, and then to the caller's clear
 * callback. The kept values feed both later steps, so SetDetail comes first.
 */
#include "lobby/clan/research/PopupClanBuffClear.h"

#include "client/rules/ClanRules.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "lobby/clan/research/ClanBuffFacts.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupClanBuffClear)

namespace vyr {

void PopupClanBuffClear::SetDetail(const Values& values) {
    _values = values;
    facts->Set(values.classId, values.kind.LevelOf(values.classId));
}

void PopupClanBuffClear::ClickOkBtn() {
    // This popup stays open beneath the question.
    FrontUiManager::ShowCommonPopup("",
                                    LanguageManager::GetText(LanguageKey::ClanBuffSlotClearConfirm,
                                                             ClanBuffFacts::NameOf(_values.classId),
                                                             _values.kind.LevelOf(_values.classId)),
                                    Bound(this, &PopupClanBuffClear::ClanBuffClear), nullptr);
}

void PopupClanBuffClear::ClanBuffClear() {
    Close();
    // Membership is tested after the confirmation, right before the callback, as it may have
    // changed while the question was open.
    if (ClanRules::CheckClanMember()) _values.clear();
}

}  // namespace vyr
