/*
 * Checks that packets are made from their type number and direction, and that their log text hides
 * secrets.
 */
#include "net/Packet.h"

#include <gtest/gtest.h>

#include "data/enums/ResultCode.h"
#include "net/packets/ServerPackets.h"

using namespace vyr;

namespace {

struct RequestLinkProbe : Request<PacketType::AccountSetSocialLink> {
    uint32_t PlayerId = 0;
    Text IdKey;
    FIELDS(PlayerId, IdKey)
};

}  // namespace

TEST(Packet, IsMadeFromTheTypeOnTheWire) {
    PacketPtr packet = Packet::MakeResponsePacket(PacketType::ServerQuit);
    ASSERT_NE(dynamic_cast<ResponseServerQuit*>(packet.get()), nullptr);
    EXPECT_EQ(packet->Name(), "ServerQuit");
    EXPECT_NE(dynamic_cast<RequestServerTimeGet*>(Packet::MakeRequestPacket(PacketType::ServerTimeGet).get()),
              nullptr);
    // This type exists as a response only. A missing direction and an unknown number both give
    // null instead of an exception.
    EXPECT_EQ(Packet::MakeRequestPacket(PacketType::ServerQuit), nullptr);
    EXPECT_EQ(Packet::MakeResponsePacket(static_cast<PacketType>(77)), nullptr);
}

TEST(Packet, ShowsItsFieldsInTheLogWithoutItsSecrets) {
    RequestLinkProbe packet;
    packet.PlayerId = 7;
    packet.IdKey = "open sesame";
    const IPacketData& plain = packet;
    // The number stays readable while the key is replaced whole, so not even its length shows.
    EXPECT_EQ(plain.ToString(), "{PlayerId: 7, IdKey: ***}");
}
