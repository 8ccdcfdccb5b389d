// What the server tells of the rooms. What can be asked of them stands in RoomState.cpp.
#include "client/PlayerNews.h"
#include "client/player/RoomState.h"
#include "data/records/MyRoomInstances.h"

namespace vyr {

// The record replaces an earlier one of the same room as a whole.
void RoomState::UpdateMyRoom(std::shared_ptr<MyRoomInstance> room) {
    MyRoomList.Set(room->RoomId, room);
    PlayerNews::Note(PlayerPart::Room);
}

void RoomState::UpdateMyRoomObject(std::shared_ptr<MyRoomObjectInstance> object) {
    MyRoomObjectList.Set(object->Seq, object);
    PlayerNews::Note(PlayerPart::Room);
}

void RoomState::UpdateMyRoomInventory(std::shared_ptr<MyRoomInvenInstance> item) {
    MyRoomInventoryList.Set(item->ObjectClassId, item);
    PlayerNews::Note(PlayerPart::Room);
}

void RoomState::SetMyRoomProperty(std::shared_ptr<vyr::MyRoomProperty> property) {
    PlayerNews::Note(PlayerPart::Room);
    // A property with an older reward time must not set back the newer one. If 7 is held and 6
    // arrives, only the three fields below are taken and 7 stays; an equal time replaces the whole
    // record.
    if (!MyRoomProperty || !property || MyRoomProperty->LatestRewardTimeId <= property->LatestRewardTimeId) {
        MyRoomProperty = std::move(property);
        return;
    }
    MyRoomProperty->BeautyRewardStep = property->BeautyRewardStep;
    MyRoomProperty->BestBeautyPoint = property->BestBeautyPoint;
    MyRoomProperty->BackGround = property->BackGround;
}

bool RoomState::IsActivatedObject(uint64_t objectSeq) const {
    // An unknown object or room counts as not activated. The state is read as last refreshed, so a
    // room that has expired since then may still count as open.
    const auto* object = MyRoomObjectList.Find(objectSeq);
    const auto* room = object ? MyRoomList.Find((*object)->RoomId) : nullptr;
    return room && (*room)->State == MyRoomInstance::OpenState::Open;
}

}  // namespace vyr
