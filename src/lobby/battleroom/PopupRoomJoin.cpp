/*
 * Takes a room code from the input, by button or by submitting the text, and hands it to the
 * caller's join callback without closing the popup.
 */
#include "lobby/battleroom/PopupRoomJoin.h"

#include "client/rules/TextChecks.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/TextInput.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupRoomJoin)

namespace vyr {

void PopupRoomJoin::InitDetail() {
    constexpr int longest = 12;
    roomCodeInput->SetLimit(longest);
    roomCodeInput->SetDefaultText(LanguageManager::GetText(LanguageKey::TouchToInput));
    roomCodeInput->Submitted.Add(this, &PopupRoomJoin::ClickJoinBtn);
}

void PopupRoomJoin::SetDetail(const Values& values) {
    _values = values;
    // Clears what was typed the last time.
    roomCodeInput->SetValue("");
}

void PopupRoomJoin::ClickJoinBtn() {
    std::string code = TextChecks::GetCode(roomCodeInput->Value());
    // Only a code that is not empty after TextChecks::GetCode reaches the callback.
    if (code.empty()) return FrontUiManager::ShowToast(LanguageKey::RoomCodeJoinText);
    _values.join(code);
}

}  // namespace vyr
