/*
 * Shows how long a room's preparation still takes and what ending it now costs, and renews both
 * each second. The time and the price are worked out from the present moment each time, not
 * counted down. SetDetail has to come before ShowDetail, since the routine reads the room's id
 * from _values. When the time runs out, the popup closes itself and calls refresh.
 */
#include "lobby/myroom/hud/PopupMyRoomImmediateOpenFinish.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "engine/Ref.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/MyRoomWorld.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::PopupMyRoomImmediateOpenFinish)

namespace vyr {

void PopupMyRoomImmediateOpenFinish::SetDetail(const Values& values) {
    _values = values;
    SetRemainTime();
}

void PopupMyRoomImmediateOpenFinish::ShowDetail() { StartRoutine(_coSetRemainTime, CoSetRemainTime()); }

const MyRoomInstance* PopupMyRoomImmediateOpenFinish::Room() const {
    const auto* room = MyPlayer()->MyRoomList.Find(_values.roomId);
    return room ? room->get() : nullptr;
}

int32_t PopupMyRoomImmediateOpenFinish::SecondsLeft() const {
    // A room that is not in the list counts as finished, so the routine ends the popup.
    return Room() ? Room()->GetLeftSecondsToFinishPrepare(InfoManager::Now()) : 0;
}

void PopupMyRoomImmediateOpenFinish::SetRemainTime() {
    // Past this line Room() gives a room, since a missing one counts as 0 seconds.
    if (SecondsLeft() < 1) return;
    remainTimeLabel->SetText(TimeTexts::GetTimeString(TimeSpan::FromSeconds(SecondsLeft())));
    price->Set(PropertyType::Ruby, Room()->GetImmediateFinishPrepareRubyPrice(InfoManager::Now()));
    LayOutAgain(*okBtn->GetObject());
}

Routine PopupMyRoomImmediateOpenFinish::CoSetRemainTime() {
    for (; SecondsLeft() > 0; co_await Seconds(1)) SetRemainTime();
    End();
}

void PopupMyRoomImmediateOpenFinish::End() {
    Close();
    // The callback is taken out of _values as it is called, so a second End does not call it
    // again.
    if (auto refresh = std::exchange(_values.refresh, nullptr)) refresh();
}

void PopupMyRoomImmediateOpenFinish::ClickOkBtn() {
    // The time may have run out since the last tick; then there is nothing left to pay for.
    if (SecondsLeft() < 1) return End();
    if (!price->IsPayable()) return FrontUiManager::ShowToast(LanguageKey::LackRuby);
    // Here refresh goes along to RoomOpenFinish and is not called by the popup, which is why Close
    // is used and not End.
    if (LobbyMyRoom* room = MyRoomWorld::Room()) room->RoomOpenFinish(_values.roomId, _values.refresh);
    Close();
}

}  // namespace vyr
