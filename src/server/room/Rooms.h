// A player's rooms, and what stands in them.
#pragma once
#include "data/records/MyRoomInstances.h"
#include "server/KeptFields.h"

namespace vyr {

struct Rooms : SerializeData {
    std::shared_ptr<MyRoomProperty> Property;  // none before the first look at them
    Dict<uint8_t, std::shared_ptr<MyRoomInstance>> Spaces{Present};
    Dict<int32_t, std::shared_ptr<MyRoomInvenInstance>> Inventory{Present};  // by class
    Dict<int64_t, std::shared_ptr<MyRoomObjectInstance>> Objects{Present};   // by their Seq
    int64_t LastSeq = 0;

    void Open(DateTime now);  // those that need no price
    std::shared_ptr<MyRoomInstance> AddSpace(uint8_t roomId);
    std::shared_ptr<MyRoomInvenInstance> Store(int32_t objectClassId, int32_t count);
    std::shared_ptr<MyRoomObjectInstance> Install(int32_t objectClassId, uint8_t roomId, int16_t x,
                                                  int16_t y);
    int32_t Count(int32_t objectClassId) const;  // placed, stored, and as background
    int32_t GetBeautyPoint(uint8_t roomId) const;
    void RefreshBeauty();

    KEPT_FIELDS(5, Property, Spaces, Inventory, Objects, LastSeq)
};

}  // namespace vyr
