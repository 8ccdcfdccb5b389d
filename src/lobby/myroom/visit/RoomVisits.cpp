/*
 * Leads to other players' rooms and to the record of likes, each by asking the service first and
 * opening a scene or popup with the answer. Visit is Find followed by Enter, and VisitRandom joins
 * the same path once it has an id. Nothing is kept between calls, so what a later step needs
 * travels in the callbacks.
 */
#include "lobby/myroom/visit/RoomVisits.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "lobby/myroom/popups/PopupVisitFriendRecord.h"
#include "lobby/myroom/visit/PopupFriendRoomVisit.h"
#include "lobby/shell/LobbyManager.h"
#include "net/web/MyRoomMessages.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

void RoomVisits::Visit(uint32_t playerId) { Find(playerId, Enter); }

void RoomVisits::Find(uint32_t playerId, std::function<void(Room)> found) {
    WebRequestMyRoomGetFriendInfo order;
    order.TargetId = playerId;
    Ask(order, [found](const WebResponseMyRoomGetFriendInfo& answer) {
        // The answer is copied into shared ownership, so that the scene can hold it after this
        // callback has ended.
        found(std::make_shared<WebResponseMyRoomGetFriendInfo>(answer));
    });
}

void RoomVisits::Enter(Room room) {
    // An answer that comes when there is no lobby is dropped.
    if (LobbyManager* lobby = LobbyManager::GetInstance())
        lobby->AddLobbyScene(SceneType::LobbyFriendRoom, SceneLobbyFriendRoomArg{room});
}

void RoomVisits::VisitRandom() {
    MyPlayer()->GetRandomRoomPlayerId([](uint32_t playerId) {
        // An id of 0 means that no room was found to visit.
        playerId != 0 ? Visit(playerId) : FrontUiManager::ShowToast(LanguageKey::FriendRoomRandomVisitEmpty);
    });
}

void RoomVisits::ShowFriends(uint32_t currentPlayerId) {
    // The list comes first, then the states, which the popup needs to sort friends by their last
    // logout. If either fails, no popup opens.
    MyPlayer()->RequestFriendGetList([currentPlayerId](bool hasList) {
        if (!hasList) return;
        MyPlayer()->RequestFriendGetState([currentPlayerId](bool hasStates) {
            if (hasStates) PopupManager::Show<PopupFriendRoomVisit>({.playerId = currentPlayerId});
        });
    });
}

void RoomVisits::ShowRecord(uint32_t currentPlayerId) {
    Ask(WebRequestMyRoomGetLike(), [currentPlayerId](const WebResponseMyRoomGetLike& answer) {
        auto record = std::make_shared<WebResponseMyRoomGetLike>(answer);
        PopupManager::Show<PopupVisitFriendRecord>({.answer = record, .playerId = currentPlayerId});
    });
}

}  // namespace vyr
