/*
 * Enters the packets for equipping and making equipment in the table.
 */
#include "net/packets/EquipmentPackets.h"

namespace vyr {

void AddEquipmentPackets(Packet::Table& table) {
    table.Add<RequestEquipmentEquip, ResponseEquipmentEquip, RequestEquipmentMake, ResponseEquipmentMake>();
}

}  // namespace vyr
