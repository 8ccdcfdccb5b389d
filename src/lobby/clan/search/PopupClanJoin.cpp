/*
 * Takes a greeting for an application to a clan and hands it to the caller's callback, which does
 * the sending. SetDetail empties the input, so no greeting is carried over from an earlier clan.
 */
#include "lobby/clan/search/PopupClanJoin.h"

#include "client/rules/TextChecks.h"
#include "data/enums/LanguageKey.h"
#include "data/records/ClanInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"

COMPONENT(vyr::PopupClanJoin)

namespace vyr {

void PopupClanJoin::InitDetail() {
    requestTextInput->SetDefaultText(LanguageManager::GetText(LanguageKey::InputClanRequestText));
    requestTextInput->SetLimit(ClanRequestInstance::MaxRequestTextLength);
}

void PopupClanJoin::SetDetail(const Values& values) {
    _values = values;
    clanNameLabel->SetText(TextChecks::GetPlainName(values.clanName));
    requestTextInput->SetValue("");
}

void PopupClanJoin::ClickOkBtn() {
    std::string greeting = requestTextInput->Value();
    // An empty greeting skips the check and is sent as it is; one that fails leaves the popup open
    // with its text.
    if (!greeting.empty() && !TextChecks::CheckClanDescription(greeting)) return;
    Close();
    _values.send(greeting);
}

}  // namespace vyr
