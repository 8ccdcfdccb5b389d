/*
 * Sends packets between two UDP sessions on the loopback address and checks that they arrive
 * whole, that bytes which are no packet do no harm, and that a session can be started again on its
 * old port. The receiver's callback stores packets under a mutex and wakes the test, which waits
 * for the number it expects.
 */
#include "net/UdpClientSession.h"

#include <gtest/gtest.h>

#include "LoopbackPeer.h"
#include "net/packets/ServerPackets.h"

using namespace vyr;

TEST(UdpClientSession, SendsPacketsToPeersAndOutlivesDamagedOnes) {
    Waiter waiter;
    std::mutex mutex;
    std::vector<ClientUdpPacket> received;
    auto take = [&](const NetAddress&, const ClientUdpPacket& packet) {
        std::lock_guard lock(mutex);
        received.push_back(packet);
        waiter.Wake();
    };
    auto count = [&] {
        std::lock_guard lock(mutex);
        return received.size();
    };
    UdpClientSession sender([](auto&, auto&) {}, 512);
    UdpClientSession receiver(take, 512);
    // Port 0 lets the system choose a free one; Port() then tells which it was.
    sender.Start(0);
    receiver.Start(0);

    NetAddress to = NetAddress::Loopback(static_cast<uint16_t>(receiver.Port()));
    auto quit = std::make_shared<ResponseServerQuit>();
    quit->QuitDate = DateTime(2024, 3, 5);
    // These three bytes are no packet. They go first, so the receiver must get past them, and they
    // must not appear in the count of two.
    sender.SendPacketToOtherClient(std::vector<uint8_t>{1, 2, 3}, to);
    sender.SendResponseToOtherClient({42, false, quit}, to);
    sender.SendResponseToOtherClient({43, true, std::make_shared<RequestServerTimeGet>()}, to);
    for (double limit = TestLimit(waiter); count() < 2 && waiter.Now() < limit;) waiter.Wait(limit);

    ASSERT_EQ(count(), 2u);
    EXPECT_EQ(received[0].SenderId, 42u);
    EXPECT_EQ(std::dynamic_pointer_cast<ResponseServerQuit>(received[0].Data)->QuitDate, quit->QuitDate);
    // The flag sent along tells a request from a response, so the data comes back as the right
    // type.
    EXPECT_NE(std::dynamic_pointer_cast<RequestServerTimeGet>(received[1].Data), nullptr);
    receiver.Disconnect();
    EXPECT_TRUE(receiver.IsDisconnected());

    receiver.Start(to.Port());  // the port is free again
    EXPECT_EQ(receiver.Port(), to.Port());
    // Goes to the same address as before. The two earlier packets are still in the list, so this
    // one makes three.
    sender.SendResponseToOtherClient({44, false, quit}, to);
    for (double limit = TestLimit(waiter); count() < 3 && waiter.Now() < limit;) waiter.Wait(limit);
    EXPECT_EQ(count(), 3u);
}
