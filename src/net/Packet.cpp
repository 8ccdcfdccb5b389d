/*
 * Gathers the packets of all families in one table and looks them up there by type, to make empty
 * packets and to reach the functions that work on an answer. PACKET_FAMILIES is expanded twice, to
 * declare each family's function and to call it, so a name added to the list needs a matching
 * function or the program does not link.
 */
#include "net/Packet.h"

#include "core/common/Log.h"

namespace vyr {

// Each family adds its packets by one function in its .cpp below net/packets.
#define PACKET_FAMILIES                                                                                     \
    FAMILY(Server)                                                                                          \
    FAMILY(Account)                                                                                         \
    FAMILY(Battle)                                                                                          \
    FAMILY(BattleRoom) FAMILY(ActEvent) FAMILY(Attendance) FAMILY(BundlePackage) FAMILY(Cheat) FAMILY(Clan) \
        FAMILY(DailyMatch) FAMILY(DailyStage) FAMILY(DayDungeon) FAMILY(Deck) FAMILY(DropEvent)             \
            FAMILY(Equipment) FAMILY(EventStage) FAMILY(Gacha) FAMILY(GoodsMake) FAMILY(GuideQuest)         \
                FAMILY(VyrPass) FAMILY(InfoOverride) FAMILY(Mail) FAMILY(MiniGachaGame) FAMILY(MiniGame)    \
                    FAMILY(MyRoom) FAMILY(OnAir) FAMILY(Player) FAMILY(PlayerTitle) FAMILY(Package)         \
                        FAMILY(PieceRecycle) FAMILY(Pvp) FAMILY(Quest) FAMILY(QuestMission) FAMILY(Reward)  \
                            FAMILY(RealPvp) FAMILY(Squad) FAMILY(Stage) FAMILY(StepPackage) FAMILY(Store)   \
                                FAMILY(Tournament) FAMILY(Training) FAMILY(Unit)

// FAMILY(Mail) becomes the declaration of AddMailPackets here, and the call AddMailPackets(all)
// inside All.
#define FAMILY(name) void Add##name##Packets(Packet::Table& table);
PACKET_FAMILIES
#undef FAMILY

const Packet::Table& Packet::All() {
    // Built at the first call and kept from then on; a second thread that comes meanwhile waits
    // until it is complete.
    static const Table table = [] {
        Table all;
#define FAMILY(name) Add##name##Packets(all);
        PACKET_FAMILIES
#undef FAMILY
        return all;
    }();
    return table;
}

// A type that no family registered gives null and a warning with its number, so the result must be
// tested.
PacketPtr Packet::MakeRequestPacket(PacketType type) {
    if (const Table::Maker* maker = All()._requests.Find(type)) return (*maker)();
    Log::Warning("MakeRequestPacket Error : " + std::to_string(static_cast<int32_t>(type)));
    return nullptr;
}

PacketPtr Packet::MakeResponsePacket(PacketType type) {
    if (const Table::Answer* answer = All()._responses.Find(type)) return answer->Make();
    Log::Warning("MakeResponsePacket Error : " + std::to_string(static_cast<int32_t>(type)));
    return nullptr;
}

// Null both for an unregistered type and for an answer whose struct has no Rewards field. The
// struct is chosen by DataType and reached by static_cast, so the object must really be the one
// registered for that type.
std::shared_ptr<Rewards> Packet::RewardsOf(const IPacketData& answer) {
    const Table::Answer* known = All()._responses.Find(answer.DataType());
    return known ? known->GetRewards(answer) : nullptr;
}

void Packet::DropAbsentRecords(IPacketData& answer) {
    if (const Table::Answer* known = All()._responses.Find(answer.DataType()))
        known->DropAbsentRecords(answer);
}

}  // namespace vyr
