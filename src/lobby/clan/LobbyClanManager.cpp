/*
 * Runs the clan screen and keeps one of two pages on it, by whether the player has a clan.
 * RefreshClan() hides both, fetches the clan and then its members, and ShowClan() opens the page
 * that fits the answer. News about the clan leads back to RefreshClan() only if the wrong page is
 * up. The page for members calls back here when its view changes, so that menu and help follow.
 */
#include "lobby/clan/LobbyClanManager.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/ClanRules.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "lobby/clan/LobbyClanWithClan.h"
#include "lobby/clan/search/LobbyClanWithoutClan.h"
#include "lobby/shell/LobbyMainMenu.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyClanManager)

namespace vyr {

static bool HasClan() { return MyPlayer() && MyPlayer()->PlayerClan; }

std::string LobbyClanManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::LobbyClanBackMain);
}
std::string LobbyClanManager::BackSubText() const {
    return LanguageManager::GetText(LanguageKey::LobbyClanBackSub);
}

ShowLobbyContainerType LobbyClanManager::ShowLobbyMenuType() const {
    using enum ShowLobbyContainerType;
    if (!HasClan()) return Property | Menu | Bottom;
    return withClanObj->IsTabShown() ? Menu : Menu | Bottom;
}

HelpType LobbyClanManager::GetHelpType() const {
    return HasClan() && withClanObj->IsContentsShown() ? HelpType::ClanContents : HelpType::Clan;
}

void LobbyClanManager::InitDetail() {
    withoutClanObj->Init(*this);
    withClanObj->Init(*this);
    PlayerNews::Listen(this, {PlayerPart::Clan}, &LobbyClanManager::RefreshView);
    RefreshClan();
}

void LobbyClanManager::SetBaseDetail() {
    LobbyMainMenu& menu = *LobbyManager::GetInstance()->mainMenu;
    menu.StopDelayMenuOnOff();
    menu.SetMenuOn(false, false);
}

void LobbyClanManager::BackDetail() {
    // With a tab open, the first step back leads to the main view, and the next one leaves the
    // screen.
    if (HasClan() && withClanObj->IsTabShown()) return withClanObj->MainShow();
    LobbyManager::GetInstance()->LeaveLobbyScene(Type());
}

void LobbyClanManager::CurrentRefresh() {
    if (withClanObj->IsActive() && HasClan()) withClanObj->CurrentRefresh();
}

// ---- with a clan or without ----

// The player has joined a clan, founded or left one, here or elsewhere.
void LobbyClanManager::RefreshView() {
    // This is the page that should not be up. While RefreshClan() waits, both pages are off, so
    // news arriving then starts no second fetch.
    const Component& other = HasClan() ? static_cast<const Component&>(*withoutClanObj)
                                       : static_cast<const Component&>(*withClanObj);
    if (other.GetObject()->IsActiveSelf()) RefreshClan();
}

void LobbyClanManager::RefreshClan() {
    withClanObj->Hide();
    withoutClanObj->Hide();
    auto show = Bound(this, &LobbyClanManager::ShowClan);
    MyPlayer()->RefreshPlayerClan(
        [show](bool isKnown) {
            // The members are asked for only once the clan is known. The player is checked again
            // because he may be gone by the time the answer comes.
            isKnown&& MyPlayer() ? MyPlayer()->RefreshPlayerClanMemberList(show, true) : show(false);
        },
        false, false);
}

// What could not be fetched has told so, and leads away from here.
void LobbyClanManager::ShowClan(bool isKnown) {
    if (!isKnown || !MyPlayer()) return;
    HasClan() ? withClanObj->Show() : withoutClanObj->Show();
    RefreshMenuAndHelp();
}

void LobbyClanManager::RefreshMenuAndHelp() {
    LobbyManager* lobby = LobbyManager::GetInstance();
    // Answers may arrive when another screen is the current one, and its menu and help must stay
    // as they are.
    if (!lobby || lobby->GetCurrentLobbyScene() != this) return;
    lobby->ShowContainer(ShowLobbyMenuType());
    lobby->SetHelpType(GetHelpTypeWithListCheck(), GetHelpIdWithListCheck());
}

// ---- errors ----

void LobbyClanManager::TellError(ResultCode code) {
    if (!ClanRules::IsForceClanErrorProcessing(code))
        ShowCommonPopupBackDetail(ClanRules::GetClanErrorText(code));
}

void LobbyClanManager::TellError(int32_t webError) {
    // Negative numbers are turned away first, so ClanRules sees only errors from 0 up.
    if (webError < 0) return ShowRefusal(webError);  // there was no answer
    if (!ClanRules::IsForceClanWebErrorProcessing(webError))
        ShowCommonPopupBackDetail(ClanRules::GetClanWebErrorText(webError));
}

void LobbyClanManager::ShowCommonPopupBackDetail(const std::string& text) {
    // The popup is given BackDetail(), so with a tab open it leads to the main view and not out of
    // the screen.
    if (!text.empty()) FrontUiManager::ShowCommonPopup("", text, Bound(this, &LobbyClanManager::BackDetail));
}

}  // namespace vyr
