/*
 * Draws the mark of one room from its entry in the player's room list. A closed room gets a sign,
 * one in preparation gets its remaining time and a button, and any other state shows neither.
 * Clicks only pass the room's id on to the manager, so Init has to come before them.
 */
#include "lobby/myroom/hud/LobbyMyRoomUiHudRoomObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/myroom/hud/LobbyMyRoomUiHudManager.h"

COMPONENT(vyr::LobbyMyRoomUiHudRoomObj)

namespace vyr {

void LobbyMyRoomUiHudRoomObj::Init(LobbyMyRoomUiHudManager& manager, uint8_t roomId) {
    _manager = &manager;
    _roomId = roomId;
}

// Unmet conditions come first: such a room shows the lock whatever its hours are. Otherwise the
// sign depends on whether OpenHours is above 0.
static const char* SignOfClosedRoom(uint8_t roomId) {
    if (!MyPlayer()->IsMyRoomOpenAble(roomId)) return "btn_lock";
    return InfoManager::MyRoomInfo().RoomDatas.At(roomId).OpenHours > 0 ? "btn_time" : "btn_plus";
}

void LobbyMyRoomUiHudRoomObj::Refresh() {
    using State = MyRoomInstance::OpenState;
    const auto* room = MyPlayer()->MyRoomList.Find(_roomId);
    // A room that is not in the list counts as closed.
    State state = room ? (*room)->State.Get() : State::Close;
    stateIconObj->SetActive(state == State::Close);
    prepareStateObj->SetActive(state == State::Prepare);
    if (state == State::Close) stateIconSprite->SetName(SignOfClosedRoom(_roomId));
    // The room can be dereferenced here, since Prepare can only have come from an entry that was
    // found.
    if (state == State::Prepare) ShowPrepare(**room);
}

void LobbyMyRoomUiHudRoomObj::ShowPrepare(const MyRoomInstance& room) {
    int32_t seconds = room.GetLeftSecondsToFinishPrepare(InfoManager::Now());
    // The time can run out while the state is still Prepare. From 0 seconds on the label says it
    // is completed and the button changes its picture; at 1 second the time is still shown.
    bool isReady = seconds < 1;
    prepareStateLabel->SetText(isReady ? LanguageManager::GetText(LanguageKey::Completed)
                                       : TimeTexts::GetRemainTimeString(TimeSpan::FromSeconds(seconds)));
    prepareStateBtnSprite->SetName(isReady ? "btn_expand" : "btn_skip");
}

void LobbyMyRoomUiHudRoomObj::ClickStateIcon() { _manager->ShowRoomBubble(_roomId); }
void LobbyMyRoomUiHudRoomObj::ClickPrepareStateBtn() { _manager->ClickPrepareStateBtn(_roomId); }

}  // namespace vyr
