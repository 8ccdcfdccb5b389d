/*
 * Finds a player by a typed name and opens a popup for them, or fetches a token and hands it on
 * for sharing. The search button and the input's Submitted event both lead to ClickSearchBtn,
 * which stops names that need no request before it asks the web service. The answers come back
 * later through Ask, to ResultFriendSearch or ResultFriendGetToken.
 */
#include "lobby/friends/LobbyFriendInviteContainer.h"

#include "app/FirebaseManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StatLimits.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/WebPacketResult.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/TextInput.h"
#include "lobby/friends/FriendActions.h"
#include "lobby/friends/PopupAddFriend.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyFriendInviteContainer)

namespace vyr {

constexpr int ShortestName = 2, LongestName = StatLimits::Game::MaxNameLength;

void LobbyFriendInviteContainer::Init() {
    friendNameInput->SetDefaultText(LanguageManager::GetText(LanguageKey::FriendSearchInputNicknameText));
    friendNameInput->SetLimit(LongestName);
    friendNameInput->Submitted.Add(this, &LobbyFriendInviteContainer::ClickSearchBtn);
}

void LobbyFriendInviteContainer::Show() { friendNameInput->SetValue(""); }

void LobbyFriendInviteContainer::ClickSearchBtn() {
    // Trimming comes first, so that a name of nothing but spaces counts as empty and gets the
    // message about length.
    std::string name(Trim(friendNameInput->Value()));
    if (name.empty())
        return FrontUiManager::ShowToast(
            LanguageManager::GetText(LanguageKey::NewAccountLengthError, ShortestName, LongestName));
    // Case is ignored: a player named Ana who types "ana" has typed their own name, and the search
    // ends without a request or a message.
    if (ToLower(name) == ToLower(MyPlayer()->Name.OrEmpty())) return;
    WebRequestFriendSearch order;
    order.Name = name;
    Ask(this, order, &LobbyFriendInviteContainer::ResultFriendSearch, [](int32_t error) {
        // A name that nobody has is an ordinary outcome and gets its own toast; other errors go to
        // the common handler.
        bool isNobody = error == static_cast<int32_t>(WebPacketResult::FriendNotFound);
        isNobody ? FrontUiManager::ShowToast(LanguageKey::FriendNicknameSearchError)
                 : FriendActions::TellError(error);
    });
}

void LobbyFriendInviteContainer::ResultFriendSearch(const WebResponseFriendSearch& answer) {
    // An answer may arrive without an error and still hold no friend. It must stop here, because
    // PopupAddFriend dereferences Friend without a test.
    if (!answer.Friend) return FrontUiManager::ShowToast(LanguageKey::FriendNicknameSearchError);
    PopupManager::Show<PopupAddFriend>(answer);
}

void LobbyFriendInviteContainer::ClickSendInviteCodeBtn() {
    Ask(this, WebRequestFriendGetToken(), &LobbyFriendInviteContainer::ResultFriendGetToken);
}

void LobbyFriendInviteContainer::ResultFriendGetToken(const WebResponseFriendGetToken& answer) {
    FirebaseManager::SharedToken(answer.Token.OrEmpty());
    FrontUiManager::ShowNews(LanguageKey::CopyCodeClipboard);
}

}  // namespace vyr
