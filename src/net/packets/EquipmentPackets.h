// Putting on and making equipment.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/records/UnitInstance.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

// Names the unit and an equipment type but no single item.
struct RequestEquipmentEquip : Request<PacketType::EquipmentEquip> {
    uint64_t UnitId = 0;
    // The vyr:: prefix is needed as the member shares the enum's name.
    As<int32_t, vyr::EquipType> EquipType{};
    FIELDS(UnitId, EquipType)
};
struct ResponseEquipmentEquip : Response<PacketType::EquipmentEquip> {
    std::shared_ptr<UnitInstance> Unit;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Unit, Rewards)
};

// Chooses by class id, as the piece doesn't exist yet.
struct RequestEquipmentMake : Request<PacketType::EquipmentMake> {
    int32_t EquipmentClassId = 0;
    // A byte here, while the daily match packets hold schools as int32_t.
    uint8_t School = 0;
    FIELDS(EquipmentClassId, School)
};
struct ResponseEquipmentMake : Response<PacketType::EquipmentMake> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

}  // namespace vyr
