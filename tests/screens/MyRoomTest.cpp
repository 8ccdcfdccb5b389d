// The player's own room: what hides what, what fingers do, and what the server keeps of it.
#include "RoomGame.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/records/MyRoomInstances.h"
#include "engine/Scene.h"
#include "engine/input/Input.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/MyRoomWorld.h"
#include "lobby/myroom/RoomDepth.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/RoomOperator.h"
#include "lobby/myroom/RoomSpace.h"

namespace vyr {
namespace {

// ---- what hides what ----

struct RoomDepthTest : testing::Test {
    // The pieces are engine objects, so an engine has to exist before they are made. Nothing else
    // of the game runs in these tests.
    Engine engine;

    // The depths of pieces that cover these cells, in this order.
    std::vector<int> DepthsOf(std::vector<QzRect> rects) {
        // Two lists of the same pieces: one is handed over to be sorted, the other keeps the order
        // of the rectangles. The depths are read through the second, so each answer stands where
        // its rectangle stood.
        std::vector<Ref<RoomObjectBase>> pieces, order;
        for (const QzRect& rect : rects) {
            pieces.push_back(MakeInstance(GetTemplate<RoomObjectBase>(), nullptr));
            pieces.back()->SetObjectRect(rect);
        }
        order = pieces;
        OrderByDepth(order);
        std::vector<int> depths;
        for (const Ref<RoomObjectBase>& piece : pieces) depths.push_back(int(piece->DepthPoint()));
        return depths;
    }
};

TEST_F(RoomDepthTest, WhatStandsNearerLiesInFront) {
    using Depths = std::vector<int>;
    // A greater depth lies further in front. The same two pieces are given in both orders, so the
    // result can't come from the order in which they were passed.
    EXPECT_EQ(DepthsOf({{0, 0, 2, 2}, {2, 0, 2, 2}}), Depths({0, 1}));
    EXPECT_EQ(DepthsOf({{2, 0, 2, 2}, {0, 0, 2, 2}}), Depths({1, 0}));
    EXPECT_EQ(DepthsOf({{4, 4, 1, 1}, {2, 2, 1, 1}, {0, 0, 1, 1}}), Depths({2, 1, 0}));
    // A long one, one behind its end, and one before that
    Depths depths = DepthsOf({{0, 3, 8, 1}, {6, 0, 2, 2}, {7, 5, 1, 1}});
    // The long piece begins at x = 0 but reaches to the others' columns. Comparing only where
    // pieces begin would put it behind both, yet it has to be in front of the one at y = 0 and
    // behind the one at y = 5.
    EXPECT_LT(depths[1], depths[0]);
    EXPECT_LT(depths[0], depths[2]);
}

TEST_F(RoomDepthTest, ThoseThatOverlapComeToAnEnd) {
    // Pieces that overlap, two of them even equal, have no right order among themselves. Only the
    // end of the sorting and one depth for each piece are asked for.
    EXPECT_EQ(DepthsOf({{0, 0, 4, 4}, {1, 1, 4, 4}, {2, 0, 4, 4}, {0, 0, 4, 4}}).size(), 4U);
}

// ---- the room of the tester ----

class MyRoomTest : public RoomGame {
  protected:
    // The camera goes to room 1 first, then the object in hand appears, then the room changes to
    // placing. Two frames let all of this take effect before a finger comes down.
    void StartPlacing(int32_t classId) {
        Room().SetCameraFocusByRoom(1, 0);
        Room().ShowInstallTempObject(classId);
        Room().SetStateType(RoomManager::ShowStateType::Install);
        Frames(2);
    }
};

constexpr int32_t Stool = 311, Clock = 211, Sofa = 341;

TEST_F(MyRoomTest, WhatIsPlacedFollowsTheFingerAndStaysThere) {
    GoToRoom();
    std::vector<bool> drags;
    // Collects the beginning and the end of a drag. After all the moves below the list must hold
    // just one of each, whether the object could be placed on the way or not.
    Room().SetObjectMoveAction([&](bool isDragged) { drags.push_back(isDragged); });
    StartPlacing(Stool);
    Input& input = Engine::Get<Input>();
    input.Press(0, PointOn(Ghost()));
    Frames(1);
    input.Move(0, PointOn(11, 12));
    Frames(1);
    Vec2 there = Ghost().Pos();
    // The object is held somewhere on its picture and sits on whole cells, so it may be up to two
    // cells away from the finger.
    EXPECT_NEAR(there.x, 11, 2);
    EXPECT_NEAR(there.y, 12, 2);
    EXPECT_TRUE(Room().IsMyRoomObjectMakeAble());

    // Over the sofa the object follows but may not be placed there.
    input.Move(0, PointOn(*Find(Sofa)));
    Frames(2);
    EXPECT_FALSE(Room().IsMyRoomObjectMakeArea());
    input.Move(0, {5, 5});  // far outside: it stays in the room
    Frames(2);
    EXPECT_TRUE(Room().GetSpace(1)->SpaceRect().IsInRect(Ghost().Pos()));

    // A second finger ends the drag, and whoever waits for that hears of it.
    input.Press(1, PointOn(6, 6));
    Frames(2);
    EXPECT_EQ(drags, std::vector<bool>({true, false}));
    input.Release(0), input.Release(1);
    Frames(2);

    Ghost().SetPosition({11, 13}, 1);
    Frames(2);
    size_t before = Kept().Objects.Count();
    bool hasEnded = false;
    // Placing is finished only when the server has answered, so the test waits for the callback
    // before it hides the object in hand and compares the two sides.
    Room().MyRoomObjectInstall([&] { hasEnded = true; });
    Until([&] { return hasEnded; });
    Room().HideInstallTempObject();
    Room().SetStateType(RoomManager::ShowStateType::Normal);
    EXPECT_EQ(Kept().Objects.Count(), before + 1);
    EXPECT_EQ(Room().ObjectList().size(), before + 1);

    // All of it stands as before when the program starts again.
    StartProgram();
    GoToRoom();
    EXPECT_EQ(Room().ObjectList().size(), before + 1);
    uint64_t seq = 0;
    // The number of the new stool was given during placing and isn't known here, so it is found by
    // its class after the restart.
    for (const Ref<RoomObjectNormal>& object : Room().ObjectList()) {
        if (object->Info().ClassId == Stool) seq = object->Seq();
    }
    ASSERT_TRUE(Room().GetObject(seq));
    EXPECT_EQ(Room().GetObject(seq)->Pos(), Vec2(11, 13));
}

TEST_F(MyRoomTest, ThingsOnWallsStayOnTheWallsThatThereAre) {
    GoToRoom();
    Room().SetCameraFocusByRoom(2, 0);  // it has a left wall only
    Room().ShowInstallTempObject(Clock);
    Room().SetStateType(RoomManager::ShowStateType::Install);
    Frames(2);
    // Things on the left wall have y = -1, one row outside the floor, and are mirrored.
    EXPECT_EQ(Ghost().Pos().y, -1);
    EXPECT_TRUE(Ghost().IsFlip());
    Vec2 before = Ghost().Pos();
    Input& input = Engine::Get<Input>();
    input.Press(0, PointOn(Ghost()));
    Frames(1);
    // Beyond the corner there would have to be a right wall. As this room has none, the clock
    // stays where it was instead of following the finger.
    input.Move(0, PointOn(0, 30));  // right of the corner
    Frames(2);
    EXPECT_EQ(Ghost().Pos(), before);
    input.Release(0);
    Frames(1);
    Room().SetCameraFocusByRoom(4, 0);  // and this one none
    // In a room without walls there is no place to begin with, so nothing is shown in hand.
    Room().ShowInitInstallTempObject();
    EXPECT_FALSE(Ghost().IsActive());
}

TEST_F(MyRoomTest, TapsAndLongTouchesAreTold) {
    GoToRoom();
    std::vector<std::string> told;
    Room().SetObjectClickAction([&](RoomObjectNormal&) { told.push_back("click"); });
    Room().SetObjectPressAction([&](RoomObjectNormal&, int) { told.push_back("press"); });
    Room().SetSpaceClickAction(
        [&](RoomSpace& space) { told.push_back("room " + std::to_string(space.RoomId())); });
    Room().ShowOperator(false);  // nobody stands in the way
    glm::vec2 sofa = PointOn(*Find(Sofa));
    // Five touches, three answers. A short one is a click and 0.7 seconds a press, which must not
    // count as a click as well; the middle length and the drag tell nothing. The last touch meets
    // the floor of room 2 and so tells of the room.
    Touch(sofa, 0.1f);
    Touch(sofa, 0.35f);          // neither short nor long
    Touch(sofa, 0.1f, {40, 0});  // a drag
    Touch(sofa, 0.7f);
    Touch(PointOn(34, 4), 0.1f);
    EXPECT_EQ(told, std::vector<std::string>({"click", "press", "room 2"}));
}

TEST_F(MyRoomTest, NewRecordsTakeTheirPlaces) {
    GoToRoom();
    auto& records = MyPlayer()->MyRoomObjectList;
    uint64_t sofa = Find(Sofa)->Seq();
    records.Remove(sofa);
    // Puts a record into the client's list as if the server had sent it. The number grows with the
    // size of the list, so the three calls below get different ones.
    auto add = [&](int32_t classId, int16_t x, int16_t y) {
        auto record = std::make_shared<MyRoomObjectInstance>();
        record->Seq = 1000 + records.Count();
        record->ClassId = classId, record->RoomId = 1, record->PosX = x, record->PosY = y;
        records.Add(record->Seq, record);
        return record->Seq;
    };
    // One that fits, one of a class that doesn't exist, and one outside the room at x = -4. Only
    // the first may become an object.
    uint64_t stool = add(Stool, 10, 12), unknown = add(99999, 3, 3), outside = add(Stool, -4, 2);
    // Clears the operators from all rooms, so that the count at the end isn't disturbed by those
    // the tester began with. Their places are numbered from 1.
    for (const auto& [roomId, room] : MyPlayer()->MyRoomList) {
        for (int i = 1; i <= room->SetOperatorIds.Count(); i++)
            room->SetOperator(i, 0, RewardInstanceType::None);
    }
    MyPlayer()->MyRoomList.At(1)->SetOperator(1, 987654, RewardInstanceType::Unit);  // nobody knows him
    // Builds the room anew from the changed records. Until then the sofa would still be standing,
    // although its record is gone.
    MyRoomWorld::Room()->SetPlayer();
    Frames(2);
    EXPECT_FALSE(Room().GetObject(sofa));
    EXPECT_TRUE(Room().GetObject(stool));
    EXPECT_FALSE(Room().GetObject(unknown));
    EXPECT_FALSE(Room().GetObject(outside));
    EXPECT_EQ(Room().OperatorList().size(), 1U);  // who works at the treadmill
}

}  // namespace
}  // namespace vyr
