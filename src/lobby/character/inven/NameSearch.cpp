/*
 * Matches names against the typed text and runs the owner's action when that text changes. Init
 * has to come first, as Refresh calls the action without a check.
 */
#include "lobby/character/inven/NameSearch.h"

#include "client/rules/TextChecks.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/TextInput.h"

COMPONENT(vyr::NameSearch)

namespace vyr {

void NameSearch::Init(std::function<void()> changed) {
    _changed = std::move(changed);
    nameInput->SetDefaultText(LanguageManager::GetText(LanguageKey::SearchName));
    nameInput->Changed.Add(this, &NameSearch::Refresh);
}

bool NameSearch::Finds(const std::string& name) const {
    // Both sides are lowered, so capitals make no difference: "ANN" and "ann" find the same names.
    return TextChecks::ContainsTarget(ToLower(name), ToLower(nameInput->Value()));
}

void NameSearch::Refresh() {
    searchResetButton->SetActive(!nameInput->Value().empty());
    _changed();
}

void NameSearch::ClickReset() { nameInput->SetValue(""); }

}  // namespace vyr
