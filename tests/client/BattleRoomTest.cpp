/*
 * Feeds a client's battle room the packets of a server, straight into its listener and without a
 * connection, and checks what it makes of them. The fixture opens a room with two seats for
 * players and two for watchers, where player 1 is the owner and 3 watches. Two counters note how
 * often the room asks for a refresh or a battle start. The tests then move a player about, start
 * the battle, and send seat numbers that do not exist.
 */
#include "client/records/ClientBattleRoomInstance.h"

#include <gmock/gmock.h>

#include "core/common/Log.h"
#include "net/packets/BattleRoomPackets.h"
#include "net/packets/ServerPackets.h"

using namespace vyr;

namespace {

class BattleRoomTest : public ::testing::Test {
  protected:
    BattleRoomTest() {
        engine::Log::SetQuiet(true);
        room.SetRefreshAction([this] { refreshes++; });
        room.SetBattleStartAction([this] { starts++; });
        ResponseBattleRoomInfo info;
        info.RoomCode = "QX7";
        info.RoomOwnerId = 1;
        info.RoomPlayers = {Seat(1), Seat(0)};
        info.WatchPlayers = {Seat(3), Seat(0)};
        // Goes through both actions set above, so refreshes already stands at 1 when a test
        // begins.
        Push(info);
    }

    static std::shared_ptr<RoomPlayerInstance> Seat(uint32_t playerId) {
        auto seat = std::make_shared<RoomPlayerInstance>();
        // An id of 0 makes a free seat, with no player in it and not ready.
        if (playerId == 0) return seat;
        seat->Player = std::make_shared<PlayerSimpleInstance>();
        seat->Player->Id = playerId;
        seat->IsReady = true;
        return seat;
    }
    template <class P>
    void Push(P push) {
        room.PacketListener(std::make_shared<P>(std::move(push)));
    }

    ClientBattleRoomInstance room;
    int refreshes = 0, starts = 0;
};

}  // namespace

TEST_F(BattleRoomTest, FollowsWhoSitsWhere) {
    EXPECT_TRUE(room.IsMaster(1));
    ResponseBattleRoomInfoJoin join;
    join.PlayerType = RoomPlayerType::Player;
    join.PlayerIndex = 1;
    join.Player = Seat(2);
    Push(join);
    EXPECT_EQ(room.GetPlayerType(2), RoomPlayerType::Player);

    // Player 2 goes from the second player seat to the second watcher seat; the seat left behind
    // must be free again and no longer ready.
    ResponseBattleRoomInfoChangePlayer change;
    change.ExPlayerIndex = 1;
    change.NextPlayerIndex = 1;
    change.NextPlayerType = RoomPlayerType::Watcher;
    change.NextPlayer = Seat(2);
    Push(change);
    EXPECT_EQ(room.GetPlayerType(2), RoomPlayerType::Watcher);
    EXPECT_FALSE(room.RoomPlayers[1]->IsReady);
    // One each for the room info of the fixture, the join and the change.
    EXPECT_EQ(refreshes, 3);

    Push(ResponseBattleRoomInfoStart());
    // A packet that does not concern the room changes neither counter.
    Push(ResponseHeartbeat());
    EXPECT_EQ(starts, 1);
    EXPECT_EQ(refreshes, 3);
    EXPECT_TRUE(room.IsStarted);  // also for who looked at something else meanwhile
    // Fresh room info that does not say otherwise puts the room back to not started.
    Push(ResponseBattleRoomInfo());
    EXPECT_FALSE(room.IsStarted);
}

TEST_F(BattleRoomTest, IgnoresSeatsThatAreNotThere) {
    // Below the first seat, just past the last of two, and far outside.
    for (int32_t index : {-1, 2, 1 << 30}) {
        ResponseBattleRoomInfoJoin join;
        join.PlayerType = RoomPlayerType::Player;
        join.PlayerIndex = index;
        join.Player = Seat(2);
        Push(join);
        ResponseBattleRoomInfoReady ready;
        ready.PlayerIndex = index;
        Push(ready);
        ResponseBattleRoomInfoWatchLock lock;
        lock.SlotIndex = index;
        Push(lock);
        ResponseBattleRoomInfoChangePlayer change;
        change.NextPlayerIndex = index;
        change.NextPlayerType = RoomPlayerType::Watcher;
        // Player 1 has a seat already. If the move cleared it before checking the new one, the
        // player would be in neither.
        change.NextPlayer = Seat(1);
        Push(change);
    }
    EXPECT_EQ(room.GetPlayerType(2), RoomPlayerType::None);
    EXPECT_EQ(room.GetPlayerType(1), RoomPlayerType::Player);  // nobody is lost on the way
}
