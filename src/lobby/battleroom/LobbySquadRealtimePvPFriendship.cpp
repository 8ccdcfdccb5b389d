/*
 * Runs the friends' room from entry to match or exit. Begin tries the chat first, and each outcome
 * handled in FindChannel leads to RoomInit, which fills the fixed parts and starts listening. From
 * then on Refresh redraws seats, watchers and buttons from the state held by BattleRoomOrders,
 * while the click handlers mostly send orders and leave the drawing to it. The way out passes
 * through LeaveChat and LeaveRoom, and a started match through BattleStart. The squad view and
 * this panel take turns on the same screen.
 */
#include "lobby/battleroom/LobbySquadRealtimePvPFriendship.h"

#include <algorithm>

#include "app/SignManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientBattleRoomInstance.h"
#include "core/common/FormatText.h"
#include "core/common/Utf8.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/battleroom/BattleRoomOrders.h"
#include "lobby/battleroom/LobbySquadRealtimePvPFriendshipObj.h"
#include "lobby/battleroom/PopupWatchingList.h"
#include "lobby/chat/ChatManager.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/squad/LobbySquadManager.h"
#include "net/NetworkManager.h"
#include "net/web/ChatMessages.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/ButtonLook.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbySquadRealtimePvPFriendship)

namespace vyr {

// ---- the way in: first the room's chat, but the room needs it not ----

void LobbySquadRealtimePvPFriendship::Begin() {
    manager->HideSquad();
    Off();
    ChatManager::GetInstance()->LoginCheck(Bound(this, &LobbySquadRealtimePvPFriendship::FindChannel));
}

void LobbySquadRealtimePvPFriendship::FindChannel(bool isLoggedIn) {
    // No login, a failed request and a failed join each lead to RoomInit, so the room opens
    // without its chat; ClickChatBtn then answers with a toast.
    if (!isLoggedIn) return RoomInit();
    WebRequestChatGetFriendRoomChannelId order;
    order.RoomCode = BattleRoomOrders::Room().RoomCode;
    auto join = [this](const WebResponseChatGetFriendRoomChannelId& answer) {
        ChatManager::GetInstance()->JoinChannel(ChatChannelType::FriendshipRoom, answer.ChannelId.OrEmpty(),
                                                Bound(this, [this](bool) { RoomInit(); }));
    };
    Ask(this, order, join, [this](int32_t) { RoomInit(); });
}

void LobbySquadRealtimePvPFriendship::RoomInit() {
    manager->ShowGround(false);
    On();
    std::string_view code = BattleRoomOrders::Room().RoomCode;
    for (int i = 0; i < roomCodeLabels.Count(); i++) {
        std::string_view character = FirstCharacters(code, 1);
        roomCodeLabels[i].SetText(character);
        // The view moves on by the bytes of the character, not by one, so a character of three
        // bytes is skipped whole.
        code.remove_prefix(character.size());
    }
    for (int i = 0; i < friendObj.Count(); i++) {
        friendObj[i].Init(i, Bound(this, &LobbySquadRealtimePvPFriendship::ClickKick),
                          Bound(this, &LobbySquadRealtimePvPFriendship::ClickPlayerJoinBtn));
    }
    // On the squad screen this button leads back to the room instead of into a match.
    manager->SetStart(LanguageKey::Next, Bound(this, &LobbySquadRealtimePvPFriendship::ShowFriendship));
    _errors = NetworkManager::GetInstance()->SetErrorListener([this](ResultCode code) { RoomError(code); });
    Listen();
}

void LobbySquadRealtimePvPFriendship::Listen() {
    BattleRoomOrders::Listen(Bound(this, &LobbySquadRealtimePvPFriendship::Refresh),
                             Bound(this, &LobbySquadRealtimePvPFriendship::BattleStart));
}

void LobbySquadRealtimePvPFriendship::Return() {
    // _errors is set in RoomInit. Before that there is nothing to take up again, and RoomInit will
    // call Listen itself.
    if (_errors) Listen();
}

// ---- how the room stands ----

void LobbySquadRealtimePvPFriendship::Refresh() {
    RoomPlayerType mine = BattleRoomOrders::Room().GetPlayerType(MyPlayer()->Id);
    // Having no place any more means that the player has left or was sent away. The return also
    // keeps RefreshButtons from reading a seat that is not there.
    if (mine == RoomPlayerType::None) return LeaveChat();
    for (int i = 0; i < friendObj.Count(); i++) friendObj[i].Refresh();
    RefreshWatchers(mine);
    RefreshButtons(mine);
    auto* list = PopupManager::GetPopup<PopupWatchingList>();
    if (list && list->IsShow()) list->Refresh();
}

void LobbySquadRealtimePvPFriendship::RefreshWatchers(RoomPlayerType mine) {
    // The limit is the fixed 8 less the closed seats: with 3 watchers and 2 closed seats the label
    // ends in (3/6).
    constexpr int64_t most = 8;
    const auto& seats = BattleRoomOrders::Room().WatcherPlayers;
    int64_t taken = std::ranges::count_if(seats, [](const auto& seat) { return seat->Player != nullptr; });
    int64_t closed = std::ranges::count_if(seats, [](const auto& seat) { return !seat->IsOpenedSlot; });
    watcherLabel->SetText(
        FormatText("{0} ({1}/{2})", LanguageManager::GetText(LanguageKey::Watcher), taken, most - closed));
    watcherObj->SetName(mine == RoomPlayerType::Watcher ? "kit/row:on" : "kit/panel");
    watcherJoinButton->SetActive(mine == RoomPlayerType::Player);
    LayOutAgain(*watcherObj->GetObject());
}

// The master starts the match, the other one says that he is ready.
void LobbySquadRealtimePvPFriendship::RefreshButtons(RoomPlayerType mine) {
    bool isMaster = BattleRoomOrders::IsMaster(), isPlaying = mine == RoomPlayerType::Player;
    startButton->SetActive(isMaster);
    readyButton->SetActive(isPlaying && !isMaster);
    teamSettingButton->SetActive(isPlaying);
    // Only the look depends on readiness here; ClickStartBtn checks it again at the click.
    SetButtonLook(*startButton, *startLabel,
                  BattleRoomOrders::IsEverybodyReady() ? "sun big button" : "grey big button",
                  LanguageKey::Start);
    bool isReady = BattleRoomOrders::MySeat()->IsReady;
    SetButtonLook(*readyButton, *readyLabel, isReady ? "steel big button" : "sun big button",
                  isReady ? LanguageKey::Cancel : LanguageKey::Ready);
    LayOutAgain(*buttonObj);
}

// An order was refused, and nothing else follows it.
void LobbySquadRealtimePvPFriendship::RoomError(ResultCode code) {
    FrontUiManager::CloseLoading();
    if (_isSelfLeave) return LeaveChat();  // there is no such room any more
    ShowRefusal(code);
    // A refused SetReady from ClickTeamSettingBtn leaves ReadyCancelShowUnitInven as the refresh
    // action; listening anew puts Refresh back.
    Listen();
}

// ---- before the match ----

void LobbySquadRealtimePvPFriendship::ClickReadyBtn() {
    if (auto seat = BattleRoomOrders::MySeat()) BattleRoomOrders::SetReady(!seat->IsReady);
}

void LobbySquadRealtimePvPFriendship::ClickStartBtn() {
    if (!BattleRoomOrders::IsEverybodyReady()) return FrontUiManager::ShowToast(LanguageKey::FriendNotReady);
    FrontUiManager::ShowLoading();
    BattleRoomOrders::Start();
}

// Who is ready takes that back first.
void LobbySquadRealtimePvPFriendship::ClickTeamSettingBtn() {
    auto seat = BattleRoomOrders::MySeat();
    if (!seat) return;
    if (BattleRoomOrders::IsMaster() || !seat->IsReady) return ShowUnitInven();
    FrontUiManager::ShowLoading();
    // Swapped before the order is sent, so that the change it causes reaches
    // ReadyCancelShowUnitInven and not Refresh.
    BattleRoomOrders::Room().SetRefreshAction(
        Bound(this, &LobbySquadRealtimePvPFriendship::ReadyCancelShowUnitInven));
    BattleRoomOrders::SetReady(false);
}

// Stands in for Refresh while the player's ready mark is being taken back. As long as the seat is
// still ready it only redraws and goes on waiting; once it is not, Listen restores Refresh and the
// squad opens.
void LobbySquadRealtimePvPFriendship::ReadyCancelShowUnitInven() {
    auto seat = BattleRoomOrders::MySeat();
    if (seat && seat->IsReady) return Refresh();  // somebody else has done something
    FrontUiManager::CloseLoading();
    Listen();
    if (seat) ShowUnitInven();
}

void LobbySquadRealtimePvPFriendship::ShowUnitInven() {
    Off();
    manager->ShowGround(true);
    manager->ShowSquad(Bound(this, &LobbySquadRealtimePvPFriendship::ClickInvenBackBtn));
}

void LobbySquadRealtimePvPFriendship::ClickInvenBackBtn() {
    auto show = Bound(this, &LobbySquadRealtimePvPFriendship::ShowFriendship);
    manager->DeckChangeCheck(show);
}

void LobbySquadRealtimePvPFriendship::ShowFriendship() {
    manager->HideSquad();
    manager->ShowGround(false);
    On();
}

// ---- those who watch ----

void LobbySquadRealtimePvPFriendship::ClickWatcherJoinBtn() {
    const auto& seats = BattleRoomOrders::Room().WatcherPlayers;
    for (int32_t i = 0; i < seats.Count(); i++) {
        // Takes the first seat that is both open and empty: with seat 0 taken and seat 1 closed,
        // the order names seat 2 if that one is free.
        if (seats[i]->IsOpenedSlot && !seats[i]->Player)
            return BattleRoomOrders::Sit(RoomPlayerType::Watcher, i);
    }
    FrontUiManager::ShowToast(LanguageKey::JoinFullSlot);
}

void LobbySquadRealtimePvPFriendship::ClickPlayerJoinBtn(int32_t index) {
    auto seat = BattleRoomOrders::SeatAt(RoomPlayerType::Player, index);
    if (!seat || seat->Player) return FrontUiManager::ShowToast(LanguageKey::JoinFullSlot);
    BattleRoomOrders::Sit(RoomPlayerType::Player, index);
}

void LobbySquadRealtimePvPFriendship::ClickKick(RoomPlayerType type, int32_t index) {
    // The id is read once when the popup opens and again on confirming. If player 41 sat there and
    // 52 does now, nothing is sent; 0 stands for an empty seat and stops the order too.
    auto playerAt = [type, index] {
        auto seat = BattleRoomOrders::SeatAt(type, index);
        return seat && seat->Player ? seat->Player->Id : 0;
    };
    // Another one may have taken the seat meanwhile.
    auto kick = [playerAt, type, index, playerId = playerAt()] {
        if (playerId && playerAt() == playerId) BattleRoomOrders::Kick(type, index);
    };
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::RoomKickConfirm),
                                    Bound(this, kick), nullptr);
}

void LobbySquadRealtimePvPFriendship::ClickWatcherListBtn() {
    PopupManager::Show<PopupWatchingList>({.kick = Bound(this, &LobbySquadRealtimePvPFriendship::ClickKick)});
}

void LobbySquadRealtimePvPFriendship::ClickChatBtn() {
    if (!ChatManager::GetInstance()->Channels.Contains(ChatChannelType::FriendshipRoom))
        return FrontUiManager::ShowToast(LanguageKey::ChatConnectError);
    LobbyManager::GetInstance()->ShowChatPopup(ChatChannelType::FriendshipRoom, false);
}

// ---- the ways out ----

// The screen was left without a word to the others.
void LobbySquadRealtimePvPFriendship::OnDestroy() {
    // A started match also takes the player off this screen, and the room is not to be left then;
    // without a login or a seat no order is sent either.
    bool isInRoom =
        SignManager::IsLoginComplete() && BattleRoomOrders::MySeat() && !BattleRoomOrders::Room().IsStarted;
    if (isInRoom && !_isSelfLeave) BattleRoomOrders::Leave();
}

bool LobbySquadRealtimePvPFriendship::Leave() {
    // Set before anything else, as LeaveChat reads it to drop the popup about being sent away, and
    // OnDestroy to keep from leaving twice.
    _isSelfLeave = true;
    // With a seat, the exit goes on when Refresh finds no place for the player, or when RoomError
    // comes; without one there is no order to wait for.
    BattleRoomOrders::MySeat() ? BattleRoomOrders::Leave() : LeaveChat();
    return true;
}

void LobbySquadRealtimePvPFriendship::LeaveChat() {
    // Comes first, so that further news of the room does not lead through Refresh into LeaveChat
    // again.
    BattleRoomOrders::StopListening();
    FrontUiManager::CloseLoading();
    if (!_isSelfLeave)
        FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::RoomKickText));
    ChatManager::GetInstance()->LeaveChannel(ChatChannelType::FriendshipRoom,
                                             Bound(this, &LobbySquadRealtimePvPFriendship::LeaveRoom));
}

void LobbySquadRealtimePvPFriendship::LeaveRoom() {
    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyRealtimePvp);
}

// Who watches goes on talking with the others.
void LobbySquadRealtimePvPFriendship::BattleStart() {
    FrontUiManager::CloseLoading();
    BattleRoomOrders::StopListening();
    if (BattleRoomOrders::Room().GetPlayerType(MyPlayer()->Id) == RoomPlayerType::Watcher)
        return BattleRoomOrders::GotoBattle();
    // Those who play go to the match from the callback, so leaving the chat channel comes first.
    ChatManager::GetInstance()->LeaveChannel(ChatChannelType::FriendshipRoom, BattleRoomOrders::GotoBattle);
}

}  // namespace vyr
