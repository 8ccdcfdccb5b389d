/*
 * Keeps a player's rooms: opens those without a price, counts what is stored, places objects and
 * adds up their beauty. Open has to run first, because RefreshBeauty writes to Property without a
 * test for null. Store and Install keep apart: neither changes the other's records, so Count adds
 * up both.
 */
#include "server/room/Rooms.h"

#include <algorithm>

#include "data/load/InfoManager.h"
#include "data/tables/MyRoomInfo.h"
#include "data/tables/MyRoomObjectInfo.h"

namespace vyr {

void Rooms::Open(DateTime now) {
    if (Property) return;
    Property = std::make_shared<MyRoomProperty>();
    Property->LatestRewardTimeId = MyRoomProperty::GetTimeId(now);
    // The test above lets this loop run once for an account; later calls leave rooms and property
    // as they are.
    for (const auto& [roomId, room] : InfoManager::MyRoomInfo().RoomDatas) {
        if (room.OpenPriceType == PropertyType::None) AddSpace(roomId)->SetOpen(now);
    }
}

std::shared_ptr<MyRoomInstance> Rooms::AddSpace(uint8_t roomId) {
    auto space = std::make_shared<MyRoomInstance>();
    space->RoomId = roomId;
    // Both lists get the same length, so that one index means the same slot in each.
    for (int32_t i = 0; i < InfoManager::MyRoomInfo().MaxUnitInOneRoom; i++) {
        space->SetOperatorIds.push_back(0);
        space->SetOperatorTypes.push_back(RewardInstanceType::None);
    }
    return Spaces.Add(roomId, space);
}

std::shared_ptr<MyRoomInvenInstance> Rooms::Store(int32_t objectClassId, int32_t count) {
    auto& item = Inventory.GetOrAdd(objectClassId);
    if (!item) {
        item = std::make_shared<MyRoomInvenInstance>();
        item->ObjectClassId = objectClassId;
        item->Level = 1;
    }
    // A negative count takes away. Going below 0 or above the maximum is cut off silently: 3 in
    // stock and a count of -5 leave 0.
    item->StackCount =
        static_cast<uint16_t>(std::clamp(item->StackCount + count, 0, MyRoomObjectInfo::MaxStackCount));
    return item;
}

std::shared_ptr<MyRoomObjectInstance> Rooms::Install(int32_t objectClassId, uint8_t roomId, int16_t x,
                                                     int16_t y) {
    auto object = std::make_shared<MyRoomObjectInstance>();
    // Raised before use, so the first object gets 1, and the same number is its key in Objects.
    object->Seq = static_cast<uint64_t>(++LastSeq);
    object->ClassId = objectClassId;
    object->RoomId = roomId;
    object->PosX = x;
    object->PosY = y;
    return Objects.Add(LastSeq, object);
}

int32_t Rooms::Count(int32_t objectClassId) const {
    auto placed = std::ranges::count_if(
        Objects, [=](const auto& entry) { return entry.second->ClassId == objectClassId; });
    const auto* item = Inventory.Find(objectClassId);
    // The background counts as one more piece. Testing for 0 keeps class 0 from matching when no
    // background is set.
    bool isBackground = Property && Property->BackGround != 0 && Property->BackGround == objectClassId;
    return static_cast<int32_t>(placed) + (item ? (*item)->StackCount : 0) + isBackground;
}

int32_t Rooms::GetBeautyPoint(uint8_t roomId) const {
    int32_t sum = 0;
    for (const auto& [seq, object] : Objects) {
        if (object->RoomId == roomId)
            sum += InfoManager::MyRoomObjectInfos().At(object->ClassId)->BeautyPoint;
    }
    // The room caps what its objects bring, and it must exist in Spaces.
    return std::min(sum, Spaces.At(roomId)->MaxBeautyPoint());
}

void Rooms::RefreshBeauty() {
    int32_t sum = 0;
    for (const auto& [roomId, room] : Spaces) {
        if (room->State == MyRoomInstance::OpenState::Open) sum += GetBeautyPoint(roomId);
    }
    // The best only rises: taking objects away later does not lower it.
    Property->BestBeautyPoint = std::max(Property->BestBeautyPoint, sum);
}

}  // namespace vyr
