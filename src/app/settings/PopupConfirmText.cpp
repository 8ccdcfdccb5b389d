/*
 * Runs an action only when a given word has been typed. ClickOk merely sets a flag and closes;
 * AfterCloseDetail reads the flag and runs the action.
 */
#include "app/settings/PopupConfirmText.h"

#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupConfirmText)

namespace vyr {

void PopupConfirmText::InitDetail() { wordInput->Submitted.Add(this, &PopupConfirmText::ClickOk); }

void PopupConfirmText::ShowDetail() {
    _isConfirmed = false;
    titleLabel->SetText(_values.title);
    textLabel->SetText(_values.text);
    wordLabel->SetText(_values.word);
    wordInput->SetValue("");
}

void PopupConfirmText::ClickOk() {
    // Spaces around the input are forgiven, but upper and lower case count: "delete" does not
    // match "DELETE".
    if (Trim(wordInput->Value()) != _values.word) {
        return FrontUiManager::ShowToast(
            LanguageManager::GetText(LanguageKey::AccountNoticeRemoveNotEqualConfirm));
    }
    _isConfirmed = true;
    Close();
}

void PopupConfirmText::AfterCloseDetail() {
    // Taken out on cancel too, so that the popup does not hold on to what the action has captured.
    auto confirmed = std::exchange(_values.confirmed, nullptr);
    if (_isConfirmed) confirmed();
}

}  // namespace vyr
