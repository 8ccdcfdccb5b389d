// Titles and their decorations.
#pragma once
#include "data/records/PlayerTitleInstance.h"
#include "data/tables/PlayerTitleItemInfo.h"
#include "net/Packet.h"

namespace vyr {

struct RequestPlayerTitleChange : Request<PacketType::PlayerTitleChange> {
    // The slot says where the title goes, so the same ClassId means something else in another
    // slot.
    uint8_t SlotId = 0;
    int32_t ClassId = 0;
    FIELDS(SlotId, ClassId)
};
struct ResponsePlayerTitleChange : Response<PacketType::PlayerTitleChange> {
    std::shared_ptr<PlayerTitleInstance> PlayerTitle;
    FIELDS(PlayerTitle)
};

struct RequestPlayerTitleItemChange : Request<PacketType::PlayerTitleItemChange> {
    // The type is fully qualified because the member is also called ItemType. It goes with
    // ClassId, much as the slot does above.
    As<uint8_t, vyr::PlayerTitleItemInfo::ItemType> ItemType{};
    int32_t ClassId = 0;
    FIELDS(ItemType, ClassId)
};
struct ResponsePlayerTitleItemChange : Response<PacketType::PlayerTitleItemChange> {
    // The whole title record comes back for both kinds of change, so one handler can store either.
    std::shared_ptr<PlayerTitleInstance> PlayerTitle;
    FIELDS(PlayerTitle)
};

}  // namespace vyr
