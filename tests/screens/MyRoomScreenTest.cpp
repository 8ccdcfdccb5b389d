// The screen of the player's room, by its buttons and by touches on the room, and visits to others.
#include "RoomGame.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/PlayerDailyInstance.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/RoomCamera.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/screen/LobbyMyRoomUi.h"
#include "lobby/myroom/visit/RoomVisits.h"
#include "lobby/shell/LobbyManager.h"
#include "tools/Explorer.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// Works on the room through its screen. TapAction presses a button by its place in the row, and
// what that place does depends on the panel that is open. Results are checked twice where it
// matters: in the objects of the room and in the records that Kept returns.
class MyRoomScreenTest : public RoomGame {
  protected:
    using View = LobbyMyRoomUi::ShowType;
    static constexpr int32_t Stool = 311, Sofa = 341;
};

TEST_F(MyRoomScreenTest, ATappedObjectIsMovedAndPutAway) {
    GoToRoom();
    // The operators would otherwise stand in the room and could catch the touch meant for the
    // sofa.
    Room().ShowOperator(false);
    uint64_t sofa = Find(Sofa)->Seq();
    Touch(PointOn(*Find(Sofa)), 0.1f);
    ASSERT_EQ(Ui().CurrentShowType(), View::Install);
    TapAction(1);  // move
    // Sets the place directly instead of dragging. The panel must then be told that the finger has
    // let go, or it would still take the object for one being held.
    Ghost().SetPosition({18, 18}, 1);
    Frames(2);
    Ui().install->MoveObject(false);
    TapAction(2);  // place
    EXPECT_EQ(Ui().CurrentShowType(), View::Deco);
    // Looked up by the number the sofa had before, so this also shows that it was moved and not
    // replaced by a new one.
    EXPECT_EQ(Kept().Objects.At(int64_t(sofa))->PosX, 18);
    EXPECT_EQ(Room().GetObject(sofa)->Pos(), Vec2(18, 18));

    Ui().ShowInstall(sofa, Sofa, LobbyMyRoomUiInstall::ShowType::Info);
    TapAction(3);  // put away: it has no levels
    EXPECT_FALSE(Room().GetObject(sofa));
    EXPECT_FALSE(Kept().Objects.Contains(int64_t(sofa)));
    EXPECT_GE(MyPlayer()->MyRoomInventoryList.At(Sofa)->StackCount, 1);
}

// In few frames as far as in many. The wheel leads back.
TEST_F(MyRoomScreenTest, FingersAndTheWheelZoom) {
    GoToRoom();
    Input& input = Engine::Get<Input>();
    RoomCamera& camera = *Room().roomCamera;
    // The fingers go from 20 to 80 apart in 0.4 seconds, however many frames that is split into.
    // With 12 frames each lasts about 33 milliseconds, with 48 about 8, and both have to end at
    // the same size.
    auto sizeAfterPinch = [&](int frames) {
        camera.SetCameraSize(5);
        input.Press(0, {140, 75}), input.Press(1, {160, 75});
        Frames(1);
        for (int i = 1; i <= frames; i++) {
            input.Move(1, {160 + 60.0f * float(i) / float(frames), 75});
            Engine::GetInstance()->Frame(0.4f / float(frames));
        }
        input.Release(0), input.Release(1);
        Frames(3);
        return camera.CameraSize();
    };
    float size = sizeAfterPinch(12);
    // A smaller camera size shows less of the room, so spreading the fingers zooms in from the 5
    // set at the start.
    EXPECT_LT(size, 4.5f);
    EXPECT_NEAR(sizeAfterPinch(48), size, 0.01f);
    input.MoveMouse({160, 75});
    input.TurnWheel(-2);
    Frames(2);
    EXPECT_GT(camera.CameraSize(), size + 0.5f);
}

TEST_F(MyRoomScreenTest, WhatIsInHandCantBePlacedOnOtherThings) {
    GoToRoom();
    Ui().ShowDeco(1);
    Ui().ShowInstall(0, Stool, LobbyMyRoomUiInstall::ShowType::Install);
    size_t before = Kept().Objects.Count();
    // As long as the object is held, the action has no effect on the view: the install panel stays
    // open.
    Ui().install->MoveObject(true);  // a finger holds it
    TapAction(0);
    EXPECT_EQ(Ui().CurrentShowType(), View::Install);
    // The sofa's own place is certainly taken. Placing there has to leave the number of records
    // alone, while the free place further down adds exactly one.
    Ghost().SetPosition(Find(Sofa)->Pos(), 1);
    Ui().install->MoveObject(false);
    TapAction(2);
    EXPECT_EQ(Kept().Objects.Count(), before);
    Ghost().SetPosition({11, 13}, 1);
    Ui().install->MoveObject(false);
    TapAction(2);
    EXPECT_EQ(Kept().Objects.Count(), before + 1);
}

TEST_F(MyRoomScreenTest, SomethingFromTheStorageIsPlacedAfterATouchOnAnotherObject) {
    GoToRoom();
    Ui().ShowDeco(1);
    // The sofa is chosen first and then replaced by something with the number 0, which stands for
    // a thing not yet in the room. If the first choice stuck, placing would move the sofa and add
    // no record.
    Ui().ShowInstall(Find(Sofa)->Seq(), Sofa, LobbyMyRoomUiInstall::ShowType::Info);
    Ui().ShowInstall(0, Stool, LobbyMyRoomUiInstall::ShowType::Install);
    size_t before = Kept().Objects.Count();
    Ghost().SetPosition({11, 13}, 1);
    Ui().install->MoveObject(false);
    TapAction(2);
    EXPECT_EQ(Kept().Objects.Count(), before + 1);
}

// What would change nothing, or can't be done, is told before it is paid.
TEST_F(MyRoomScreenTest, TellsWhyItSellsNothing) {
    GoToRoom();
    int32_t background = InfoManager::MyRoomInfo().BaseBackgroundClassId;
    // A property of 0 means that the room still has its base background. Either way this is the
    // one already in use, so buying it would change nothing: a toast says so and no popup asks for
    // payment.
    if (MyPlayer()->MyRoomProperty->BackGround != 0) background = MyPlayer()->MyRoomProperty->BackGround;
    Ui().ShowInstall(0, background, LobbyMyRoomUiInstall::ShowType::Buy);
    const std::string toast = "FrontUiManager/toast/ground";
    TapAction(2);  // buy and place
    Frames(2);
    EXPECT_TRUE(IsShown(toast));
    EXPECT_FALSE(PopupManager::IsShowPopup());

    // The first toast has to be gone, or the next check would be satisfied by it instead of by a
    // new one.
    Until([&] { return !IsShown(toast); });
    constexpr uint8_t rented = 4;
    MyPlayer()->MyRoomObjectList.Clear();  // one of them is a condition
    int32_t rubies = MyPlayer()->Ruby();
    Room().RoomOpen(rented, nullptr);
    Frames(2);
    EXPECT_TRUE(IsShown(toast));
    EXPECT_EQ(MyPlayer()->Ruby(), rubies);
}

TEST_F(MyRoomScreenTest, WithoutButtonsATapBringsThemBackAndADragDoesNot) {
    GoToRoom();
    Tap("normal/showModeBtn");
    EXPECT_FALSE(IsShown("myRoomUi/normal"));
    glm::vec2 middle(float(options.Width) / 2, float(options.Height) / 2);
    // The touch lasts as long as the one after it. Only the 30 pixels of movement make it a drag,
    // which must leave the buttons hidden.
    Touch(middle, 0.1f, {30, 0});
    EXPECT_EQ(Ui().CurrentShowType(), View::OnlyShow);
    Touch(middle, 0.1f);
    EXPECT_EQ(Ui().CurrentShowType(), View::Normal);
}

TEST_F(MyRoomScreenTest, ARoomInPreparationOpensAtOnceForRubies) {
    GoToRoom();
    int32_t rubies = MyPlayer()->Ruby();
    // The HUD object with the number 1 belongs to room 2, as the check below shows: the objects
    // count from 0 and the rooms from 1.
    Tap("hudPanel1/LobbyMyRoomUiHudRoomObj1/prepareStateObj");
    Frames(100);
    Tap("PopupMyRoomImmediateOpenFinish/okBtn");
    Explorer::Settle();
    EXPECT_TRUE(MyPlayer()->IsOpenMyRoom(2));
    EXPECT_LT(MyPlayer()->Ruby(), rubies);
    EXPECT_FALSE(IsShown("LobbyMyRoomUiHudRoomObj1/prepareStateObj"));
}

TEST_F(MyRoomScreenTest, AFriendsRoomIsLikedOnceADay) {
    GoToRoom();
    RoomVisits::VisitRandom();
    Until([] { return IsCurrent(SceneType::LobbyFriendRoom); });
    Frames(60);
    const char* likes = "profileBtn/totalLikeCountLabel";
    std::string before = TextOf(likes);
    // A like can leave a reward popup open that covers the button, so any such popup is closed
    // before the next try.
    auto like = [] {
        if (CanTap("PopupReward/okButton")) Tap("PopupReward/okButton");
        Explorer::Settle();
        Tap("friendRoomUi/normalObj/likeBtn");
        Explorer::Settle();
    };
    like();
    EXPECT_NE(TextOf(likes), before);
    EXPECT_EQ(MyPlayer()->DailyProperty->LikeTryCnt, 1);
    // The second like on the same day must not count: the number of tries stays at 1.
    like();
    EXPECT_EQ(MyPlayer()->DailyProperty->LikeTryCnt, 1);
    // From a friend's room the back button leads to the player's own room.
    LobbyManager::GetInstance()->ClickBackBtn();
    Until([] { return IsCurrent(SceneType::LobbyMyRoom); });
}

}  // namespace
}  // namespace vyr
