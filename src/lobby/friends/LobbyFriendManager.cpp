/*
 * Runs a scene of three tabs over two containers: the friend container serves both the Friend and
 * the Add tab, the invite container the one between them. InitDetail sets up the tabs and both
 * containers, which has to happen before SetBaseDetail picks the first tab. That choice and later
 * taps go through the same UpdateTab. The badge on the Add tab follows the Friends news.
 */
#include "lobby/friends/LobbyFriendManager.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/friends/LobbyFriendFriendContainer.h"
#include "lobby/friends/LobbyFriendInviteContainer.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::LobbyFriendManager)

namespace vyr {

ShowLobbyContainerType LobbyFriendManager::ShowLobbyMenuType() const {
    return ShowLobbyContainerType::Property | ShowLobbyContainerType::Menu;
}
std::string LobbyFriendManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::LobbyHomeFriendBtn);
}

void LobbyFriendManager::InitDetail() {
    auto text = [](LanguageKey key) { return LanguageManager::GetText(key); };
    // Texts and icons are matched to TabType by position, so the three orders must change
    // together.
    tabs->SetTabs({text(LanguageKey::FriendList), text(LanguageKey::FriendInvite), text(LanguageKey::FriendAdd)},
                  {"kit/glyph account-multiple/F00E", "kit/glyph account-plus/F014", "kit/glyph email/F1EE"});
    tabs->Chosen.Add(this, &LobbyFriendManager::UpdateTab);
    friendContainer->Init();
    inviteContainer->Init();
    PlayerNews::Listen(this, {PlayerPart::Friends}, &LobbyFriendManager::RefreshRequestCount);
}

void LobbyFriendManager::SetBaseDetail() {
    tabs->Select(static_cast<int>(TabType::Friend));
    // Called outright, so that the first tab's content is filled without waiting for a tap.
    UpdateTab(tabs->Selected());
    RefreshRequestCount();
    // PopupAddFriend locks its invite button for players found in this list, so clearing it
    // unlocks them.
    MyPlayer()->FriendRequestList.clear();  // whoever has not answered, or refused, can be asked again
    MyPlayer()->RequestFriendGetRequest([](bool) {});  // for the mark on its tab
}

void LobbyFriendManager::UpdateTab(int tab) {
    TabType type = static_cast<TabType>(tab);
    // Two tabs share this container, so Invite alone turns it off; the flag given to Show below
    // then picks friends or requests.
    friendContainer->SetActive(type != TabType::Invite);
    inviteContainer->SetActive(type == TabType::Invite);
    if (type == TabType::Invite) return inviteContainer->Show();
    friendContainer->Show(type == TabType::Add);
    if (type == TabType::Add) NewAlarmManager::GetInstance().SetFriendCheckTrue();
}

void LobbyFriendManager::RefreshRequestCount() {
    // News can arrive when there is no player, and then the badge stays as it is.
    if (MyPlayer())
        tabs->SetBadge(static_cast<int>(TabType::Add), static_cast<int>(MyPlayer()->FriendGetRequestList.size()));
}

}  // namespace vyr
