/*
 * Looks a player up by the name typed in and opens the invite popup for the one found. The search
 * button and submitting the input both lead to ClickSearchBtn, and the answer goes on to
 * ResultFriendSearch. Init has to run first, since the popup reports its failures through the
 * manager stored there.
 */
#include "lobby/clan/members/LobbyClanWithClanShowTypeMemberInvite.h"

#include "client/Ask.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/TextInput.h"
#include "lobby/clan/LobbyClanManager.h"
#include "lobby/clan/members/PopupClanInviteFriend.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyClanWithClanShowTypeMemberInvite)

namespace vyr {

static void TellNobodyFound() { FrontUiManager::ShowToast(LanguageKey::FriendNicknameSearchError); }

void LobbyClanWithClanShowTypeMemberInvite::Init(LobbyClanManager& manager) {
    _manager = &manager;
    nickNameInput->SetDefaultText(LanguageManager::GetText(LanguageKey::FriendSearchInputNicknameText));
    nickNameInput->Submitted.Add(this, &LobbyClanWithClanShowTypeMemberInvite::ClickSearchBtn);
}

void LobbyClanWithClanShowTypeMemberInvite::ClickSearchBtn() {
    WebRequestFriendSearch order;
    order.Name = std::string(Trim(nickNameInput->Value()));
    // The name is trimmed before this test, so an input of nothing but spaces sends no request.
    if (order.Name.IsNullOrEmpty()) return;
    // The sign of the error picks the message: -3 is shown as a refusal, 7 as nobody found.
    Ask(this, order, &LobbyClanWithClanShowTypeMemberInvite::ResultFriendSearch,
        [](int32_t error) { error < 0 ? ShowRefusal(error) : TellNobodyFound(); });
}

void LobbyClanWithClanShowTypeMemberInvite::ResultFriendSearch(const WebResponseFriendSearch& answer) {
    // A search can succeed and still bring no friend.
    if (!answer.Friend) return TellNobodyFound();
    // The failure callback is bound to the manager and holds its own reference to it, so it does
    // not reach through this panel.
    PopupManager::Show<PopupClanInviteFriend>(
        {.found = answer, .failed = Bound(_manager.Get(), [manager = _manager](int32_t error) {
                              manager->TellError(error);
                          })});
}

}  // namespace vyr
