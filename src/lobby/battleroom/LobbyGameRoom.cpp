/*
 * Shows a battle room and turns clicks into orders. The screen never changes the room itself: an
 * order goes out, and the room's next call to Refresh draws all seats again. Entering sets the
 * index of each seat and then listens, which draws at once. The screen closes through LeaveRoom
 * when the player no longer has a player's seat, or hands over to the battle through BattleStart;
 * both stop listening first.
 */
#include "lobby/battleroom/LobbyGameRoom.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientBattleRoomInstance.h"
#include "client/rules/TextChecks.h"
#include "data/enums/LanguageKey.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/battleroom/BattleRoomOrders.h"
#include "lobby/battleroom/LeaderFigure.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/ButtonLook.h"

COMPONENT(vyr::LobbyGameRoom)
COMPONENT(vyr::LobbyGameRoomPlayerObj)

namespace vyr {

// The connection was lost, and the room with it.
constexpr const char* LostRoom = "재접속 시에는 진행이 불가능하여 게임 씬으로 이동합니다. (기능 테스트 중)";

// ---- a seat ----

void LobbyGameRoomPlayerObj::Refresh() {
    auto seat = BattleRoomOrders::SeatAt(RoomPlayerType::Player, _index);
    const PlayerSimpleInstance* player = seat ? seat->Player.get() : nullptr;
    // An empty seat passes 0, at which the figure gives way to the empty sign.
    leader->Set(player ? player->LeaderUnitClassId : 0, TeamColors::ShirtOfLeader(player ? player->Id : 0));
    nameLabel->SetText(player ? TextChecks::GetPlainName(player->Name.OrEmpty()) : "Waiting...");
    masterSprite->SetActive(player && BattleRoomOrders::Room().IsMaster(player->Id));
    readyButton->SetActive(player);
    if (player)
        SetButtonLook(*readyButton, *readyLabel, seat->IsReady ? "mint button" : "steel button",
                      LanguageKey::Ready);
}

// The master is always ready.
void LobbyGameRoomPlayerObj::ClickReadyBtn() {
    auto seat = BattleRoomOrders::SeatAt(RoomPlayerType::Player, _index);
    // Both seats agree only if the click was on the player's own, so the button of the other seat
    // does nothing.
    if (seat && seat == BattleRoomOrders::MySeat() && !BattleRoomOrders::IsMaster())
        BattleRoomOrders::SetReady(!seat->IsReady);
}

// ---- the room ----

void LobbyGameRoom::InitDetail() {
    roomCodeLabel->SetText("ROOM CODE : " + BattleRoomOrders::Room().RoomCode);
    // Must come before CurrentRefresh, which may draw the seats at once: without their index, both
    // would show seat 0.
    for (int i = 0; i < playerObjs.Count(); i++) playerObjs[i].Init(i);
    CurrentRefresh();
}

// Listen answers at once, so this also draws the room, or goes straight to the battle if it has
// started.
void LobbyGameRoom::CurrentRefresh() {
    BattleRoomOrders::Listen(Bound(this, &LobbyGameRoom::Refresh), Bound(this, &LobbyGameRoom::BattleStart));
}

void LobbyGameRoom::Refresh() {
    for (int i = 0; i < playerObjs.Count(); i++) playerObjs[i].Refresh();
    bool isMaster = BattleRoomOrders::IsMaster();
    startButton->SetActive(isMaster);
    SetButtonLook(*startButton, *startLabel,
                  BattleRoomOrders::IsEverybodyReady() ? "mint big button" : "grey big button",
                  LanguageKey::Start);
    // Stands last because LeaveRoom may take the screen away. It catches each way of losing the
    // seat: having left, being kicked or having moved to the watchers.
    if (BattleRoomOrders::Room().GetPlayerType(MyPlayer()->Id) != RoomPlayerType::Player) LeaveRoom();
}

void LobbyGameRoom::ClickStart() {
    if (BattleRoomOrders::Room().RoomCode.empty())
        return FrontUiManager::ShowCommonPopup("", LostRoom, Bound(this, &LobbyGameRoom::LeaveRoom));
    // The grey look does not block the click, so readiness is asked again here.
    if (BattleRoomOrders::IsEverybodyReady()) BattleRoomOrders::Start();
}

void LobbyGameRoom::BattleStart() {
    BattleRoomOrders::StopListening();
    BattleRoomOrders::GotoBattle();
}

// The room tells that the player has gone: then the screen goes, too.
void LobbyGameRoom::BackDetail() {
    auto seat = BattleRoomOrders::MySeat();
    if (!seat) return LeaveRoom();
    // A player who is ready must first take that back. The master is let through, since
    // ClickReadyBtn gives the master no way to do so.
    if (seat->IsReady && !BattleRoomOrders::IsMaster()) return FrontUiManager::ShowToast("Ready Error");
    // Only asks to go. The screen stays until Refresh finds the player gone and calls LeaveRoom.
    BattleRoomOrders::Leave();
}

void LobbyGameRoom::LeaveRoom() {
    BattleRoomOrders::StopListening();
    LobbyManager* lobby = LobbyManager::GetInstance();
    // If this screen was added over another, taking it off is enough; otherwise there is nothing
    // to fall back on, and the lobby's game screen is opened.
    lobby->AddSceneDict.Contains(Type()) ? lobby->RemoveLobbyScene(Type()) : lobby->GoToLobbyGame();
}

}  // namespace vyr
