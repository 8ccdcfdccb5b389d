// What is kept of a room: its spaces and objects, and who lives there. It belongs to the player, and a new
// login brings new ones: ask for it again each time.
#pragma once
#include "client/rules/RoomRules.h"

namespace vyr {

struct RoomRecords {
    const MyRoomProperty* Property;  // may be none
    const RoomRules::Rooms& Rooms;
    const Dict<uint64_t, std::shared_ptr<MyRoomObjectInstance>>& Objects;  // by Seq
    const Dict<int32_t, std::shared_ptr<MyRoomInvenInstance>>* Inventory;  // none for a friend's room
    const RoomRules::Units& Units;
    const RoomRules::Coaches& Coaches;
};

}  // namespace vyr
