/*
 * Asks for a confirmation with a text and an action given by the caller. OK runs the action and
 * closes; the other two buttons just close.
 */
#include "story/tutorial/TutoChatCommonPopup.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "story/tutorial/TutoButton.h"

COMPONENT(vyr::TutoChatCommonPopup)

namespace vyr {

void TutoChatCommonPopup::InitDetail() {
    titleLabel->SetText(LanguageManager::GetText(LanguageKey::CommonPopupDefaultTitle));
    TutoButton::InitTutoButton(okButton->GetObject(), TutoButton::Type::MailGachaConfirm);
}

void TutoChatCommonPopup::SetDetail(const Values& values) {
    _values = values;
    textLabel->SetText(values.text);
}

void TutoChatCommonPopup::ClickOkBtn() {
    // The action is taken out before it runs, so a second click finds none.
    if (auto ok = std::exchange(_values.ok, nullptr)) ok();
    Close();
}

}  // namespace vyr
