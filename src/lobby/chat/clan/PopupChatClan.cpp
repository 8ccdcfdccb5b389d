/*
 * Switches the clan tab between the board and the invitations, depending on whether PlayerClan is
 * set. Init comes first, since Refresh and ShowError use _manager. Show asks for fresh data and
 * Refresh then picks the child; later news goes through RefreshView, which acts when the child on
 * show no longer fits. Both children send their web errors to ShowError.
 */
#include "lobby/chat/clan/PopupChatClan.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/ClanRules.h"
#include "lobby/chat/PopupChat.h"
#include "lobby/chat/clan/PopupChatClanInvite.h"
#include "lobby/chat/clan/PopupChatClanMemo.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupChatClan)

namespace vyr {

void PopupChatClan::Init(PopupChat& manager) {
    _manager = &manager;
    clanInvite->Init(*this);
    clanMemo->Init(*this);
    PlayerNews::Listen(this, {PlayerPart::Clan}, &PopupChatClan::RefreshView);
}

void PopupChatClan::Show() {
    On();
    clanInvite->Hide();
    clanMemo->Hide();
    // Neither child is on until this has run. The flag is not looked at, so either value ends in a
    // choice between the two.
    auto refresh = Bound(this, [this](bool) { Refresh(); });
    ClientPlayerInstance& player = *MyPlayer();
    player.PlayerClan ? player.RefreshPlayerClanMemberList(refresh, false)
                      : player.RefreshPlayerClan(refresh, true, false);
}

void PopupChatClan::Hide() {
    clanInvite->Hide();
    clanMemo->Hide();
    Off();
}

void PopupChatClan::Refresh() {
    if (!IsActive() || !MyPlayer()) return;
    bool hasClan = MyPlayer()->PlayerClan != nullptr;
    _manager->ShowInput(hasClan);
    if (hasClan) {
        clanInvite->Hide();
        clanMemo->Show();
    } else {
        clanMemo->Hide();
        clanInvite->Show();
    }
}

// The player has joined a clan or left it.
void PopupChatClan::RefreshView() {
    bool isShown = clanMemo->IsActive() || clanInvite->IsActive();
    // While the request from Show is still running neither child is active, and news that arrives
    // then does not open one early.
    if (isShown && clanMemo->IsActive() != (MyPlayer()->PlayerClan != nullptr)) Refresh();
}

void PopupChatClan::Write(const std::string& text, std::function<void()> sent) {
    clanMemo->RequestClanMemoWrite(text, std::move(sent));
}

// Without a text for it the next look at the board may bring an answer.
void PopupChatClan::ShowError(int32_t error) {
    std::string text = ClanRules::GetClanWebErrorText(error);
    if (ClanRules::IsForceClanWebError(error)) {
        MyPlayer()->SetPlayerClan(nullptr);
        _manager->Close();
    } else if (text.empty()) {
        return;
    }
    FrontUiManager::ShowCommonPopup("", text, Bound(_manager.Get(), &PopupChat::CloseRefreshClan));
}

}  // namespace vyr
