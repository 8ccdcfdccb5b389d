/*
 * Takes a new name from the input field, checks it, and writes it into the shared deck. The change
 * button and submitting the field both lead to ClickChangeBtn, so neither gets round
 * ValidChangeDeckName. A refused name leaves the popup open and the deck untouched.
 */
#include "lobby/squad/PopupDeckNameChange.h"

#include "client/rules/StatLimits.h"
#include "client/rules/TextChecks.h"
#include "core/common/Utf8.h"
#include "data/enums/LanguageKey.h"
#include "data/records/DeckInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/TextInput.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupDeckNameChange)

namespace vyr {

void PopupDeckNameChange::InitDetail() {
    changeNameInput->Submitted.Add(this, &PopupDeckNameChange::ClickChangeBtn);
}

void PopupDeckNameChange::ShowDetail() {
    const Text& name = _values.deck->Name;
    changeNameInput->SetDefaultText(
        name.IsNullOrEmpty() ? LanguageManager::GetText(LanguageKey::DefaultDeckName) : name.OrEmpty());
    changeNameInput->SetValue("");
}

void PopupDeckNameChange::ClickChangeBtn() {
    if (!ValidChangeDeckName()) return;
    // The deck gets its name before the callback runs, so the listener already finds it there.
    _values.deck->Name = changeNameInput->Value();
    if (_values.changed) _values.changed(changeNameInput->Value());
    Close();
}

bool PopupDeckNameChange::ValidChangeDeckName() const {
    constexpr int32_t least = 1, most = StatLimits::Game::MaxNameLength;
    const std::string& name = changeNameInput->Value();
    // Counted in UTF-16 units, not bytes: a Hangul syllable takes three bytes in UTF-8 but counts
    // as 1, and an emoji outside the basic plane counts as 2. Both limits are allowed lengths
    // themselves.
    auto length = static_cast<int32_t>(ToUtf16(name).size());
    if (length < least || length > most) {
        FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::NewAccountLengthError, least, most));
        return false;
    }
    if (TextChecks::IsBlank(name)) {
        FrontUiManager::ShowToast(LanguageKey::WrongChangeDeckName);
        return false;
    }
    return TextChecks::CheckProhibits(name, true, true);
}

}  // namespace vyr
