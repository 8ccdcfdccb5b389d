/*
 * Makes one tab for each room in the room table, in tab order, and passes the selected room on to
 * them all. Init has to run once before Refresh and Press, which walk the tabs it made.
 */
#include "lobby/myroom/screen/LobbyMyRoomUiRoomTabs.h"

#include <algorithm>

#include "data/load/InfoManager.h"
#include "data/tables/MyRoomInfo.h"
#include "engine/Scene.h"
#include "engine/widgets/Placement.h"
#include "lobby/myroom/screen/LobbyMyRoomUiDecoRoomTabObj.h"

COMPONENT(vyr::LobbyMyRoomUiRoomTabs)

namespace vyr {

void LobbyMyRoomUiRoomTabs::Init(const std::function<void(uint8_t)>& clickAction) {
    std::vector<const MyRoomInfo::RoomData*> rooms;
    for (const auto& [roomId, room] : InfoManager::MyRoomInfo().RoomDatas) rooms.push_back(&room);
    // Rooms with the same TabOrder stay in the order of the table, because the sort is stable.
    std::ranges::stable_sort(rooms, {}, &MyRoomInfo::RoomData::TabOrder);
    for (const MyRoomInfo::RoomData* room : rooms) {
        _tabs.push_back(MakeInstance(tabPattern.Get(), GetObject()));
        _tabs.back()->Init(room->RoomId, clickAction);
    }
    LayOutAgain(*GetObject());
}

void LobbyMyRoomUiRoomTabs::Refresh(uint8_t selectRoomId) {
    for (const auto& tab : _tabs) tab->RefreshTab(selectRoomId);
}

void LobbyMyRoomUiRoomTabs::Press(uint8_t roomId) {
    // An id without a tab falls through the loop and nothing happens.
    for (const auto& tab : _tabs) {
        if (tab->RoomId() == roomId) return tab->ClickSelf();
    }
}

}  // namespace vyr
