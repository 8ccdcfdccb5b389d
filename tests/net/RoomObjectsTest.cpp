// Where the local server lets things stand in a room, and what it lets go into storage.
#include "ServerFixture.h"
#include "data/records/CoachInstance.h"
#include "data/records/RoomPlaces.h"
#include "data/records/UnitInstance.h"
#include "data/tables/MyRoomInfo.h"
#include "net/packets/MyRoomPackets.h"
#include "server/account/TestAccount.h"

using namespace vyr;

namespace {

constexpr int32_t Ball = 320, Clock = 211, Scoreboard = 203, Treadmill = 401, BallCart = 303, Carpet = 511;

class RoomObjects : public ServerFixture {
  protected:
    // The account has to exist before anybody can log in with its key. Ten of each class go into
    // storage, so a refused install cannot be for want of stock. No treadmill is stored here: the
    // tests use the one that already stands in the new account's rooms.
    RoomObjects() {
        AccountStore::NewAccount created = MakeTestAccount(server->Accounts(), now);
        guest = LogIn({created.Id, created.IdKey});
        account = server->Accounts().Get(created.Id, now);
        rooms().Spaces.At(2)->SetOpen(now);
        for (int32_t classId : {Ball, Clock, Scoreboard, BallCart, Carpet}) rooms().Store(classId, 10);
    }
    Rooms& rooms() { return *account->Home; }
    // RemoveExSeq keeps its default, so nothing is replaced. What was installed stays, and the
    // next call in the same test finds that place taken.
    ResultCode Install(int32_t classId, uint8_t roomId, int16_t x, int16_t y, int16_t height = 0,
                       bool isFlip = false) {
        RequestMyRoomObjectInstall order;
        order.ObjectClassId = classId;
        order.RoomId = roomId;
        order.PosX = x, order.PosY = y, order.Height = height, order.IsFlip = isFlip;
        return guest->Ask(order).Code;
    }
    std::shared_ptr<MyRoomObjectInstance> Find(int32_t classId) {
        for (const auto& [seq, object] : rooms().Objects) {
            if (object->ClassId == classId) return object;
        }
        return nullptr;
    }

    std::unique_ptr<ServerGuest> guest;
    std::shared_ptr<PlayerAccount> account;
};

TEST_F(RoomObjects, StandOnlyWhereThereIsRoom) {
    constexpr ResultCode Fits = ResultCode::Success, No = ResultCode::MyRoomObjectSeqError;
    // The rows run in order against the same rooms, so each one that fits narrows the space for
    // those after it. The first clock goes in with height 0, yet 5 counts as below it, so 0 cannot
    // be meant as a literal height.
    const struct {
        int32_t ClassId;
        uint8_t RoomId;
        int16_t X, Y, Height;
        bool IsFlip;
        ResultCode Expected;
    } cases[] = {
        {BallCart, 2, 21, 3, 0, false, No},  // it reaches into the next room
        {BallCart, 2, 22, 3, 0, false, Fits},
        {Ball, 2, 22, 3, 0, false, No},      // in the cart
        {Carpet, 2, 24, 3, 0, false, Fits},  // carpets lie below it
        {Ball, 2, 37, 19, 0, false, No},
        {Ball, 2, -3, 0, 0, false, No},
        {Clock, 2, 20, -1, 0, true, Fits},
        {Clock, 2, 21, -1, 9, true, No},       // on the same wall, half over the first
        {Clock, 2, 21, -1, 5, true, Fits},     // below it
        {Clock, 2, 30, -1, 10, true, No},      // through the ceiling
        {Clock, 2, 30, -1, 0, false, No},      // as if on the other wall
        {Clock, 2, -1, 5, 0, false, No},       // that room has no right wall
        {Scoreboard, 2, 23, -1, 0, true, No},  // it would hang over the corner
    };
    for (const auto& c : cases) {
        // The trace leaves out height and flip, so the two clocks at 21, -1 read alike. After a
        // failed row, later ones may fail only because of it.
        SCOPED_TRACE(std::to_string(c.ClassId) + " at " + std::to_string(c.X) + ", " + std::to_string(c.Y));
        EXPECT_EQ(Install(c.ClassId, c.RoomId, c.X, c.Y, c.Height, c.IsFlip), c.Expected);
    }
}

TEST_F(RoomObjects, OnlyFloorsAndWallsReplaceEachOther) {
    RequestMyRoomObjectInstall order;
    order.ObjectClassId = 102;
    order.RoomId = 1;
    order.RemoveExSeq = Find(Treadmill)->Seq;
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::MyRoomObjectSeqError);
    // Zero replaces nothing, so the floor needs a free place: 102 finds one, and 131 after it does
    // not.
    order.RemoveExSeq = 0;
    uint64_t floor = guest->Get<ResponseMyRoomObjectInstall>(order)->NewObject->Seq;
    order.ObjectClassId = 131;
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::MyRoomCanNotInstallMore);  // one floor is enough
    order.RemoveExSeq = floor;
    // Read after 102 was laid and before it is swapped out. If 4 were left in storage, the answer
    // must show 5.
    uint16_t stored = rooms().Inventory.At(102)->StackCount;
    EXPECT_EQ(guest->Get<ResponseMyRoomObjectInstall>(order)->ExInventory->StackCount, stored + 1);
}

TEST_F(RoomObjects, KeepTheirGoodsAndUpgrades) {
    RequestMyRoomObjectRemove remove;
    remove.ObjectSeqs = {Find(Treadmill)->Seq};
    EXPECT_EQ(guest->Ask(remove).Code, ResultCode::MyRoomObjectNotBeOperated);  // drinks wait in it
    Find(Treadmill)->SetOperator(0, RewardInstanceType::None, now);
    rooms().Inventory.At(Treadmill)->LevelUpStart = now;
    EXPECT_EQ(guest->Ask(remove).Code, ResultCode::MyRoomInvenAlreadyPlayingLevelUp);
    rooms().Inventory.At(Treadmill)->LevelUpStart = DateTime();
    EXPECT_EQ(guest->Ask(remove).Code, ResultCode::Success);
}

TEST_F(RoomObjects, TellHowTiredTheirWorkersAre) {
    auto treadmill = Find(Treadmill);
    treadmill->OperateDate = now.AddHours(-5);
    auto answer = guest->Get<ResponseMyRoomUpdateObjects>(RequestMyRoomUpdateObjects());
    EXPECT_EQ(treadmill->SaveCount, 2);
    // Stays 0 if the worker's record is not in the answer, so a missing record fails the check as
    // well.
    int health = 0;
    for (const auto& record : answer->Rewards->GoodList) {
        auto unit = std::dynamic_pointer_cast<UnitInstance>(record);
        if (unit && unit->Id() == treadmill->OperatorId) health = unit->MyRoomHealth();
    }
    EXPECT_EQ(health, 90);
}

TEST_F(RoomObjects, MakeNothingWhileTheyAreFull) {
    auto treadmill = Find(Treadmill);
    treadmill->SaveCount = 6;
    // Had the take left this date alone, the update after it would turn the idle day into new
    // goods, and SaveCount would not be 0.
    treadmill->OperateDate = now.AddDays(-1);
    RequestMyRoomTakeObjectReward take;
    take.ObjectSeq = treadmill->Seq;
    EXPECT_EQ(guest->Ask(take).Code, ResultCode::Success);
    guest->Get<ResponseMyRoomUpdateObjects>(RequestMyRoomUpdateObjects());
    EXPECT_EQ(treadmill->SaveCount, 0);
}

TEST_F(RoomObjects, WorkUntilTheirLeaseEndsAndFromTheNextOneOn) {
    constexpr uint8_t Rented = 4;
    // The server's own lease must have this length, because the dates below are worked out from
    // it: opened 169 hours back, it ended an hour ago.
    constexpr int LeaseHours = 168;
    auto treadmill = Find(Treadmill);
    MyRoomInstance& space = *rooms().Spaces.At(Rented);
    treadmill->RoomId = Rented;
    // It ended an hour ago, and the two hours before have not been counted yet.
    for (uint8_t roomId : {1, 2}) rooms().Spaces.At(roomId)->State = MyRoomInstance::OpenState::Close;
    space.OpenDate = now.AddHours(-LeaseHours - 1);
    rooms().Property->SaveCoin = 0;
    rooms().Property->LatestRewardTimeId = MyRoomProperty::GetTimeId(now) - 3;
    // The coins of the last leased hours have to be counted before the room is closed. Rooms 1 and
    // 2 were shut above so that they cannot supply the 50.
    guest->Get<ResponseMyRoomGetMyRooms>(RequestMyRoomGetMyRooms());
    EXPECT_GE(rooms().Property->SaveCoin, 50);
    EXPECT_EQ(space.State, MyRoomInstance::OpenState::Close);

    space.OpenDate = now.AddHours(-LeaseHours - 72);
    // Only ten minutes of work lie within the old lease, and the new one starts now. The 72 hours
    // between them must add nothing, hence the 0 below.
    treadmill->OperateDate = space.GetExpireDate().AddMinutes(-10);
    RequestMyRoomBuyOpen rent;
    rent.RoomId = Rented;
    EXPECT_EQ(guest->Ask(rent).Code, ResultCode::Success);
    guest->Get<ResponseMyRoomUpdateObjects>(RequestMyRoomUpdateObjects());
    EXPECT_EQ(treadmill->SaveCount, 0);
}

TEST_F(RoomObjects, BackgroundsComeOutOfStorage) {
    RequestMyRoomSetBackground order;
    auto stored = [&](int32_t classId) { return int(rooms().Inventory.At(classId)->StackCount); };
    int beaches = stored(122), cities = stored(123);
    order.ObjectClassId = 122;
    guest->Get<ResponseMyRoomSetBackground>(order);
    EXPECT_EQ(stored(122), beaches - 1);
    order.ObjectClassId = 123;
    guest->Get<ResponseMyRoomSetBackground>(order);
    EXPECT_EQ(stored(122), beaches);
    order.ObjectClassId = 0;
    guest->Get<ResponseMyRoomSetBackground>(order);
    EXPECT_EQ(stored(123), cities);
    // The entry remains with a count of 0, and that must be treated like having none.
    rooms().Inventory.At(122)->StackCount = 0;
    order.ObjectClassId = 122;
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::MyRoomInvenCanNotFound);
}

}  // namespace
