#include "net/Packet.h"

#include "core/common/Log.h"

namespace vyr {

// One function a family, in its .cpp below net/packets.
void AddServerPackets(Packet::Table& table);

const Packet::Table& Packet::All() {
    static const Table table = [] {
        Table all;
        for (auto add : {AddServerPackets}) add(all);
        return all;
    }();
    return table;
}

PacketPtr Packet::MakeRequestPacket(PacketType type) {
    if (const Table::Maker* maker = All()._requests.Find(type)) return (*maker)();
    Log::Warning("MakeRequestPacket Error : " + std::to_string(static_cast<int32_t>(type)));
    return nullptr;
}

PacketPtr Packet::MakeResponsePacket(PacketType type) {
    if (const Table::Maker* maker = All()._responses.Find(type)) return (*maker)();
    Log::Warning("MakeResponsePacket Error : " + std::to_string(static_cast<int32_t>(type)));
    return nullptr;
}

}  // namespace vyr
