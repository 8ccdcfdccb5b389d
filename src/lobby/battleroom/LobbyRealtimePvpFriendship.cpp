/*
 * Fills three figures from the player's leader and deck, and brings the player into a friends'
 * room, either by opening one or by joining with a code. Both ways go through Send, which shows
 * the loading screen, sets the two listeners and only then sends the order. RoomPacket or
 * RoomError ends the wait. A room on another server first takes a change of server and a new
 * login, after which the join order is sent once more; the listeners and the loading screen stay
 * up during that detour.
 */
#include "lobby/battleroom/LobbyRealtimePvpFriendship.h"

#include "app/GameManager.h"
#include "app/SignManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/records/DeckInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "lobby/battleroom/LeaderFigure.h"
#include "lobby/battleroom/PopupRoomJoin.h"
#include "lobby/shell/LobbyManager.h"
#include "net/NetworkManager.h"
#include "net/packets/BattleRoomPackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyRealtimePvpFriendship)

namespace vyr {

// The player's own people stand there.
void LobbyRealtimePvpFriendship::OnReady() {
    const ClientPlayerInstance& player = *MyPlayer();
    // The leader comes first, and the deck's units follow unless they are of the leader's class.
    // With leader 7 and units 7, 9 and 4 the list is 7, 9, 4.
    std::vector<int32_t> people{player.LeaderUnitClassId};
    if (const auto* deck = player.DeckList.Find(GameManager::GetLastDeckType(BattleType::FriendPvp))) {
        for (uint64_t id : (*deck)->UnitIds) {
            std::shared_ptr<UnitInstance> unit = player.GetUnit(id);
            if (unit && unit->ClassId() != people[0]) people.push_back(unit->ClassId());
        }
    }
    // Cuts a longer list and fills a shorter one with 0, so that the three indexes below exist
    // even without a deck: a lone leader 7 gives 7, 0, 0.
    people.resize(3);
    hostFigure->Set(people[0], TeamColors::MyShirt(people[0]));
    friendFigure->Set(people[1], TeamColors::MyShirt(people[1]));
    guestFigure->Set(people[2], TeamColors::MyShirt(people[2]));
}

// ---- into a room ----

void LobbyRealtimePvpFriendship::ClickRoomCreateBtn() { Send(RequestBattleRoomOrderCreate()); }

void LobbyRealtimePvpFriendship::ClickRoomJoinBtn() {
    auto join = [this](const std::string& roomCode) {
        // Kept in a member because the order is built from it again after a change of server.
        _roomCode = roomCode;
        RoomJoin();
    };
    PopupManager::Show<PopupRoomJoin>({.join = Bound(this, join)});
}

void LobbyRealtimePvpFriendship::RoomJoin() {
    RequestBattleRoomOrderJoin order;
    order.RoomCode = _roomCode;
    Send(order);
}

// The server does not answer: it tells that the player is in a room, or what is wrong.
template <class Order>
void LobbyRealtimePvpFriendship::Send(Order order) {
    FrontUiManager::ShowLoading();
    NetworkManager* net = NetworkManager::GetInstance();
    // Set before the order goes out, so that an answer finds someone to take it.
    _packets = net->SetListener([this](const PacketPtr& packet) { RoomPacket(packet); });
    _errors = net->SetErrorListener([this](ResultCode code) { RoomError(code); });
    order.UseDeckType = GameManager::GetLastDeckType(BattleType::FriendPvp);
    Tell(order);
}

void LobbyRealtimePvpFriendship::StopListening() {
    FrontUiManager::CloseLoading();
    _packets = {};
    _errors = {};
}

void LobbyRealtimePvpFriendship::RoomPacket(const PacketPtr& packet) {
    if (auto* join = dynamic_cast<const ResponseBattleRoomOrderJoin*>(packet.get())) {
        // There is no other server to go to, so the wait goes on until BattleRoomInfoJoin arrives.
        if (join->MoveToServerId <= 0) return;
        NetworkManager::GetInstance()->MoveServerLogin(
            join->MoveToServerId, Bound(this, &LobbyRealtimePvpFriendship::MoveServerSuccess),
            Bound(this, &LobbyRealtimePvpFriendship::MoveServerFail));
    } else if (packet->DataType() == PacketType::BattleRoomInfoJoin) {
        StopListening();
        LobbyManager::GetInstance()->ChangeLobbyScene(
            SceneType::LobbySquad, SceneLobbySquadArg{.InitBattleType = BattleType::FriendPvp});
    }
}

void LobbyRealtimePvpFriendship::RoomError(ResultCode code) {
    StopListening();
    ShowRefusal(code);
}

// ---- the room is on another server ----

void LobbyRealtimePvpFriendship::MoveServerSuccess() {
    SignManager::Login(LoginType::MoveServer, Bound(this, [this] { RoomJoin(); }),
                       Bound(this, [this](ResultCode) { MoveServerFail(); }));
}

void LobbyRealtimePvpFriendship::MoveServerFail() {
    StopListening();
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::CheckNetwork),
                                    GameManager::RestartGame);
}

}  // namespace vyr
