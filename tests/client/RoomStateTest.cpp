/*
 * Checks what the player's rooms yield and when the objects in them stop working. The tables
 * define two rooms and two objects; the tests place objects, move the clock and ask the player and
 * RoomRules for points, coins and rewards. Rooms and objects are shared with the player, so a
 * change made through a test's pointer counts at once. The last test sends requests for a random
 * room to visit and feeds in the answers by hand.
 */
#include "client/AskFixture.h"
#include "client/rules/RoomRules.h"
#include "data/records/MyRoomInstances.h"
#include "net/packets/MyRoomPackets.h"

using namespace vyr;
using ::testing::ElementsAre;

namespace {

// Room 2 is open for 24 hours at a time, while room 1 has no such limit. Object 1 gives a reward
// after 60 minutes and can save up 3 of them.
const std::map<std::string, std::string> roomTables = {{"myroom", R"(
        <MyRoom BeautyPointCoinFactor="0.5" MaxSaveCoins="100" UseHealthForOneHour="5">
          <ObjectBonusSchool/>
          <UnitRoomCoinFactor UnitType="Normal" LevelFactor="2"/>
          <UnitObjectOperateFactor UnitType="Normal" LevelFactor="5" GoodFactor="25"/>
          <RoomData RoomId="1" MakeCoinPerHour="10" MaxBeautyPoint="100"/>
          <RoomData RoomId="2" MakeCoinPerHour="10" MaxBeautyPoint="100" OpenHours="24">
            <OpenCondition Type="OverObjectCount" TypeValue1="1" TypeValue2="1"/>
          </RoomData>
        </MyRoom>)"},
                                                       {"myroomobject", R"(
        <MyRoomObject ClassId="1" Type="FurnitureS" BeautyPoint="5" Width="2" Length="3">
          <CoolTimeReward CoolTimeMinutes="60" UseHealthForOneReward="10" UseMyRoomCoinForOneReward="1"
                          MaxSaveCount="3" LevelBonusCountPercent="5" GoodUnitClassIds="101">
            <Reward RewardType="Property" RewardValue="1" RewardCount="10"/>
            <OperatorSetData/>
          </CoolTimeReward>
          <LevelUp NextLevel="4"/>
        </MyRoomObject>
        <MyRoomObject ClassId="2" Type="Background" BeautyPoint="500"/>)"}};

class RoomStateTest : public AskFixture {
  protected:
    RoomStateTest() : AskFixture(roomTables) {
        for (uint8_t id : {1, 2}) {
            player->UpdateMyRoom(Make<MyRoomInstance>([&](auto& room) {
                room.RoomId = id;
                // Both rooms were opened two days ago. For room 2 that is longer than its 24
                // hours; room 1 stays open.
                room.SetOpen(Now.AddDays(-2));
            }));
        }
    }
    // The player keeps the returned object itself, so tests can set its operator or its saved
    // count afterwards.
    std::shared_ptr<MyRoomObjectInstance> Put(uint64_t seq, int32_t classId, uint8_t roomId) {
        auto object = Make<MyRoomObjectInstance>(
            [=](auto& one) { one.Seq = seq, one.ClassId = classId, one.RoomId = roomId; });
        player->UpdateMyRoomObject(object);
        return object;
    }
};

}  // namespace

TEST_F(RoomStateTest, CountsBeautyAndCoinsOfOpenRooms) {
    EXPECT_TRUE(player->IsExistOpenRoom());
    // The order of these three checks matters. Asking IsOpenMyRoom is what closes the room, and
    // only after that does its maximum fall from 100 to 0.
    EXPECT_EQ(player->GetRoomBeautyPointMax(2), 100);  // its day is over, but nobody has looked yet
    EXPECT_FALSE(player->IsOpenMyRoom(2));
    EXPECT_EQ(player->GetRoomBeautyPointMax(2), 0);

    Put(1, 1, 1);
    EXPECT_EQ(player->GetRoomBeautyPoint(1), 5);
    // The 5 beauty points times the factor 0.5 give 2.5, rounded to 2, and the room's own 10 make
    // it 12. Room 2 is closed and adds nothing.
    EXPECT_EQ(player->GetMyRoomCoinPerHour(), 12);  // 2.5 rounds to the even 2
    Put(2, 2, 1);
    // The objects have 5 + 500 = 505 points, but the room counts no more than its maximum of 100.
    EXPECT_EQ(player->GetMyRoomTotalBeautyPoint(), 100);

    player->MyRoomProperty = Make<MyRoomProperty>([](auto& property) { property.BackGround = 2; });
    // One background of class 2 was placed as an object, and the other is the one named in
    // MyRoomProperty. Both count.
    EXPECT_EQ(player->GetRoomObjectCount(2), 2);
    EXPECT_EQ(player->GetRoomObjectTypeCount(1, MyRoomObjectInfo::ObjectType::FurnitureS), 1);
}

TEST_F(RoomStateTest, KnowsWhatAnObjectMakesAndWhyItStops) {
    auto object = Put(1, 1, 1);
    player->UpdateMyRoomInventory(
        Make<MyRoomInvenInstance>([](auto& item) { item.ObjectClassId = 1, item.Level = 3; }));
    // The second argument picks the reward by its index. The base count is 10, and level 3 with a
    // bonus of 5 percent lifts it to 11.
    EXPECT_EQ(RoomRules::GetCoolTimeRewardCount(*object, 0), 11);
    EXPECT_EQ(RoomRules::GetCoolTimeRewardCount(*object, 1), 0);  // there is no second one
    EXPECT_TRUE(RoomRules::NeedShowAlarmMyRoomObject(*object));
    // Nobody operates the object yet, so it stands still and raises the alarm.
    EXPECT_TRUE(RoomRules::IsCoolTimeRewardStop(*object));

    auto unit = MakeUnit(7, 101);
    // A reward costs 10 health and 1 coin. With 50 health and 5 coins neither is a reason to stop.
    unit->SetMyRoomHealth(50);
    player->UpdateUnit(unit);
    player->Property->SetProperty(PropertyType::MyRoomCoin, 5);
    // After 59 of the 60 minutes there is nothing to refresh. One minute later the first reward is
    // due.
    object->SetOperator(7, RewardInstanceType::Unit, Now.AddMinutes(-59));
    EXPECT_EQ(player->GetSetUnitMyRoomObjectSeq(7, RewardInstanceType::Unit), 1u);
    EXPECT_FALSE(RoomRules::IsCoolTimeRewardStop(*object));
    EXPECT_FALSE(player->IsRefreshMyRoomObjectSaveCount());
    InfoManager::SetNow(Now.AddMinutes(1));
    EXPECT_TRUE(player->IsRefreshMyRoomObjectSaveCount());
    // Three is the most that can be saved, so the object stops and no refresh is needed, although
    // the time is up.
    object->SaveCount = 3;
    EXPECT_FALSE(player->IsRefreshMyRoomObjectSaveCount());
    EXPECT_TRUE(RoomRules::IsCoolTimeRewardStop(*object));
}

TEST_F(RoomStateTest, VisitsWhomItDidNotVisitYet) {
    std::vector<uint32_t> visits;
    // Asks first and answers afterwards. The number of visits is noted before stepping, so the
    // wait ends as soon as the callback has added one.
    auto visit = [&](Array<uint32_t> ids) {
        player->GetRandomRoomPlayerId([&](uint32_t id) { visits.push_back(id); });
        auto answer = std::make_shared<ResponseMyRoomGetRandomIds>();
        answer->PlayerIds = std::move(ids);
        Answer(answer);
        size_t count = visits.size();
        StepUntil([&] { return visits.size() > count; });
    };
    // Id 0 is passed over while there is another. 4 is taken first, then 5 because 4 was visited.
    // When only 4 is offered it is visited again, and an answer with nobody, or with a null list,
    // gives 0.
    visit({0, 4});
    visit({4, 0, 5});
    visit({4});
    visit({0});
    visit(nullptr);
    EXPECT_THAT(visits, ElementsAre(4u, 5u, 4u, 0u, 0u));
}
