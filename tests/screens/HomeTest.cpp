/*
 * Drives the home screen through a running client and server: its buttons, the match on the court
 * behind it, the popups that greet a player on a new day, the offers and the room. Tests enter
 * through GoToLobby() or GoHome(), move the clock where time matters, and wait with Until() for
 * what the player would see. Popups open one after another and lie above the buttons, so a test
 * that goes on to tap something has to close them first. The last test needs no screen and checks
 * how the room's map finds its ways.
 */
#include "Game.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/InterfaceMarks.h"
#include "data/load/InfoManager.h"
#include "data/records/GachaInstances.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StageInstances.h"
#include "data/records/StoreInstances.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/media/Media.h"
#include "engine/world/Camera.h"
#include "lobby/home/HomeCourt.h"
#include "lobby/home/LobbyHomeBattle.h"
#include "lobby/home/LobbyHomeEntry.h"
#include "lobby/home/offers/HomeSlide.h"
#include "lobby/home/offers/LobbyHomeSlideBanner.h"
#include "lobby/home/room/MyHomeCamera.h"
#include "lobby/home/room/MyHomeManager.h"
#include "lobby/home/room/MyHomeMap.h"
#include "lobby/home/room/MyHomeUnit.h"
#include "lobby/shell/LobbyManager.h"
#include "program/GameProgram.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSceneChange.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

class HomeTest : public GameTest {
  protected:
    static std::string At(const std::string& path) { return "LobbyHomeManager/rootObj/" + path; }
    // Two things can hold back touches during a change of screens: the lock of the front layer and
    // the cover that slides over the screen. A tap made while either is active might be lost.
    static bool IsFree() {
        return !FrontUiManager::IsScreenLocked() && !FrontUiManager::GetInstance()->sceneChange->IsShow();
    }
    void GoHome() {
        GoToLobby();
        Frames(200);  // the cover slides away
    }

    // What opens by itself on a new day, in this order.
    static constexpr std::array<std::pair<const char*, const char*>, 4> Greeting{
        {{"PopupReward", "/okButton"},
         {"PopupLobbyHomeAttendance", "/closeButton"},
         {"PopupNoticeBanner", "/closeButton"},
         {"PopupNotice", "/closeButton"}}};
    // Taps what can be tapped among the first count popups of Greeting, in their order, and leaves
    // the later ones open. With 2 it closes the reward and the attendance but not the banner. The
    // count must not exceed the size of Greeting.
    static void CloseUpTo(size_t count) {
        for (size_t i = 0; i < count; i++) {
            std::string button = std::string(Greeting[i].first) + Greeting[i].second;
            if (CanTap(button)) Tap(button);
        }
    }
    // One round isn't enough, as the entry opens the next popup after the last one has closed. So
    // it repeats until the entry has ended and nothing is open.
    void CloseAll() {
        const auto* entry = Scenes::FindObject("LobbyHomeManager")->GetComponent<LobbyHomeEntry>();
        Until([&] {
            CloseUpTo(Greeting.size());
            return !entry->IsPlaying() && !PopupManager::IsShowPopup();
        });
    }
};

TEST_F(HomeTest, EveryButtonLeadsToItsScreen) {
    GoHome();
    // Paths below rootObj with the screens they lead to. Two paths may share a screen, as the
    // inventory of characters and the squad do here.
    constexpr std::pair<const char*, SceneType> buttons[] = {
        {"bottomMenu/btnGrid/btns1/touchButton", SceneType::LobbyMyRoom},
        {"bottomMenu/btnGrid/btns2/touchButton", SceneType::LobbyCharacterInven},
        {"bottomMenu/btnGrid/btns3/touchButton", SceneType::LobbySquad},
        {"bottomMenu/btnGrid/btns5/touchButton", SceneType::LobbyGacha},
        {"bottomMenu/btnGrid/btns6/touchButton", SceneType::LobbyStore},
        {"bottomMenu/btnGrid/btns7/touchButton", SceneType::LobbyGame},
        {"btns/scrollView/friendBtn", SceneType::LobbyFriend},
        {"btns/scrollView/characterBookBtn", SceneType::LobbyCharacterInven},
        {"btns/scrollView/teamMakeBtn", SceneType::LobbySquadBook},
        {"vyrPassBtn/vyrPassButton", SceneType::LobbyVyrPass},
        {"training/boardButton", SceneType::LobbySquad}};  // there is no reward yet
    for (auto [path, scene] : buttons) {
        SCOPED_TRACE(path);
        Tap(At(path));
        // The scene is captured with an initialiser, because a structured binding can't be
        // captured by its plain name before C++20.
        Until([scene = scene] { return IsCurrent(scene) && IsFree(); });
        Frames(100);
        if (IsShown("PopupHelp/closeButton")) Tap("PopupHelp/closeButton");  // it explains itself once
        Frames(100);
        Until([] {
            CloseGreeting();  // the first visit to the room is rewarded
            return !IsShown("PopupReward");
        });
        LobbyManager::GetInstance()->GoToLobbyHome();
        // Each round must start from a free home screen, otherwise the next button's tap would
        // land on the cover or a lock.
        Until([] { return IsCurrent(SceneType::LobbyHome) && IsFree(); });
        Frames(200);
    }
}

TEST_F(HomeTest, TheMatchGoesOnBehindTheLobbysScreens) {
    GoToLobby();
    // The reference is kept over the visit to another screen, to show that the same match is
    // paused and resumed and not replaced by a new one.
    Ref<LobbyHomeBattle> battle = Engine::Get<HomeCourt>().CurrentLobbyHomeBattle;
    ASSERT_TRUE(battle);
    EXPECT_FALSE(battle->IsPause);
    // A reference to the running log, so the counts below grow while the match plays.
    const StartLog& started = Engine::Get<Media>().GetStartLog();
    Until([&] { return started.Count(StartKind::Effect, "hit_receive") > 0; }, QuietFrame);
    // The wait above proves that a ball was received on the court. The same moment would have
    // started this sound, had the court been allowed to make any.
    EXPECT_EQ(started.Count(StartKind::Sound, "hit_receive"), 0) << "it is only seen";
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyFriend);
    Until([] { return IsCurrent(SceneType::LobbyFriend); });
    // The match must outlive the change of screen; otherwise the pause below would be read from
    // nothing.
    ASSERT_TRUE(battle);
    EXPECT_TRUE(battle->IsPause);
    EXPECT_FALSE(IsShown("LobbyHomeManager/myHomeManager"));
    LobbyManager::GetInstance()->LeaveLobbyScene(SceneType::LobbyFriend);
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    EXPECT_FALSE(battle->IsPause);
    EXPECT_TRUE(IsShown("LobbyHomeManager/myHomeManager"));
}

TEST_F(HomeTest, WhatWaitsIsTakenWithOneTapAndThenCounts) {
    GoHome();
    const std::string icon = At("worldPanel/coolTimeReward/LobbyHomeCoolTimeRewardObj0/infoButton");
    EXPECT_EQ(TextOf(icon + "/scaleObj/countLabel"), "x300");
    int32_t gold = MyPlayer()->Gold();
    Tap(icon);
    Until([] { return IsShown("PopupReward/okButton"); });
    // The gold is there as soon as the popup opens. Closing the popup adds nothing to it.
    EXPECT_EQ(MyPlayer()->Gold(), gold + 300);
    // The popup needs more than one tap. The frames before a tap let it settle, and those after it
    // let it close before the condition is read again.
    while (IsShown("PopupReward")) {  // the first tap shows all at once
        Frames(300);
        Tap("PopupReward/okButton");
        Frames(300);
    }
    EXPECT_FALSE(IsShown(icon + "/scaleObj/countLabel"));
    Tap(icon);  // now it tells about itself
    Until([] { return IsShown("PopupLobbyHomeCoolTimeRewardInfo/okButton"); });
    Frames(100);
    Tap("PopupLobbyHomeCoolTimeRewardInfo/okButton");

    Clock::SetUtcNow(Clock::UtcNow().AddHours(60));
    Until([&] { return IsShown(icon + "/scaleObj/countLabel"); });
    // 3,600 is twelve times the 300 from the start, and the sprite below marks it as the most that
    // can wait. Without that limit, a long absence would go on adding to it.
    EXPECT_EQ(TextOf(icon + "/scaleObj/countLabel"), "x3,600");
    EXPECT_TRUE(IsShown(icon + "/scaleObj/maxSprite"));
}

TEST_F(HomeTest, ARefusedTrainingDoesNotStopTheEntry) {
    SignInTester(*server);
    // The mark is cleared here and awaited at the end. The entry sets it in a later step, so
    // finding it set shows that the entry went on past the refused training.
    GameManager::SetLocalValue(PlayerPrefKey::UnlockClan, false);
    server->RefuseNext(PacketType::TrainingStart, ResultCode::TrainingNoDeck);
    GoToTitle();
    Tap("StartManager/startButton");
    Until([] { return IsShown("PopupMessage/okButton"); });
    EXPECT_FALSE(MyPlayer()->Training->IsPlayingTraining());
    Until([] {
        // The message about the refusal stands in the way of the entry, so it is closed along with
        // whatever greeting comes after it.
        if (CanTap("PopupMessage/okButton")) Tap("PopupMessage/okButton");
        CloseGreeting();
        return GameManager::GetLocalBool(PlayerPrefKey::UnlockClan, false);
    });
}

// One thing after the other, and the last one comes, too.
TEST_F(HomeTest, ANewDayGreetsThePlayerAgain) {
    GoHome();
    Clock::SetUtcNow(Clock::UtcNow().AddDays(1));
    Until([] { return IsShown("PopupReward/okButton"); });  // of the day, which is taken by itself
    // Both popups are open together: the reward lies on top and the attendance below it, which is
    // why they are closed in that order.
    EXPECT_TRUE(IsShown("PopupLobbyHomeAttendance"));
    // The room is hidden while the attendance popup covers it and is back once the banner shows,
    // as checked further down.
    EXPECT_FALSE(IsShown("LobbyHomeManager/myHomeManager"));
    auto closeAll = [this](std::string_view popup, const char* button) {
        while (IsShown(popup)) {
            Frames(300);
            // Asked a second time because the popup may have closed during the 300 frames, and a
            // tap on a missing button would fail.
            if (IsShown(popup)) Tap(std::string(popup) + button);
            Frames(300);
        }
    };
    closeAll("PopupReward", "/okButton");
    closeAll("PopupLobbyHomeAttendance", "/closeButton");
    Until([] { return IsShown("PopupNoticeBanner"); });
    EXPECT_TRUE(IsShown("LobbyHomeManager/myHomeManager"));
    closeAll("PopupNoticeBanner", "/closeButton");
    Until([] { return IsShown("PopupNotice"); });
    closeAll("PopupNotice", "/closeButton");
    const auto* entry = Scenes::FindObject("LobbyHomeManager")->GetComponent<LobbyHomeEntry>();
    Until([entry] { return !entry->IsPlaying(); });
}

TEST_F(HomeTest, ANewDayGreetsNobodyWhoIsBusy) {
    GoHome();
    LobbyManager& lobby = *LobbyManager::GetInstance();
    // Two ways of being busy, each with its start and its end: a popup above the home screen, and
    // another screen laid over it.
    const std::pair<std::function<void()>, std::function<void()>> ways[] = {
        {[&] { lobby.ClickChatBtn(); }, [] { PopupManager::CloseTop(); }},
        {[&] { lobby.AddLobbyScene(SceneType::LobbyMyInven); },
         [&] { lobby.RemoveLobbyScene(SceneType::LobbyMyInven); }}};
    for (const auto& [begin, end] : ways) {
        begin();
        Until([] { return IsShown("PopupChat") || IsCurrent(SceneType::LobbyMyInven); });
        Clock::SetUtcNow(Clock::UtcNow().AddDays(1));
        // The client's reset date has reached today, so the new day is known. Only from here on
        // does a missing greeting mean that it was held back.
        Until([] { return MyPlayer()->ResetDate.Date() == InfoManager::Now().Date(); });
        // A greeting that wrongly opened would be seen within these frames.
        Frames(300);
        EXPECT_TRUE(IsShown("PopupChat") || IsCurrent(SceneType::LobbyMyInven));
        EXPECT_FALSE(IsShown("PopupLobbyHomeAttendance"));
        end();
        // The greeting was put off, not dropped: it comes as soon as the player is back on the
        // home screen.
        Until([] { return IsShown("PopupReward/okButton"); });
        CloseAll();
    }
}

// Each time while another of its popups is open. It is closed first.
TEST_F(HomeTest, ADayThatBeginsWithinTheGreetingEndsWell) {
    GoHome();
    // Every round ends with popup i open, so the next day begins while it is up. The first day
    // meets no popup, the second the reward, the third the attendance and the fourth the banner.
    for (size_t i = 0; i < Greeting.size(); i++) {
        SCOPED_TRACE(Greeting[i].first);
        Clock::SetUtcNow(Clock::UtcNow().AddDays(1));
        Until([] { return MyPlayer()->ResetDate.Date() == InfoManager::Now().Date(); });
        Frames(10);
        for (auto [popup, button] : Greeting) {
            // Popups left over from the day before are closed by hand; those that aren't open are
            // passed over.
            if (!IsShown(popup)) continue;
            Frames(300);
            Tap(std::string(popup) + button);
        }
        bool hasGreeted = false;  // the reward comes before all others can be closed
        Until([&] {
            hasGreeted |= IsShown("PopupReward");
            // In round 2 this closes the reward and the attendance, until the banner is seen. In
            // round 0 the count is 0 and nothing is tapped, so the reward stays open for the next
            // day.
            if (hasGreeted) CloseUpTo(i);
            return hasGreeted && IsShown(Greeting[i].first);
        });
    }
    CloseAll();
    EXPECT_TRUE(IsFree());
    EXPECT_TRUE(IsShown("LobbyHomeManager/myHomeManager"));
}

// ---- what is on offer ----

TEST_F(HomeTest, EventsMoveOnByThemselvesAndByTheirArrows) {
    GoHome();
    const std::string slide = At("slideEventIcon/slide/");
    // The arrows tell the place: on the first page there is no left arrow but a right one. On the
    // last page it is the other way round.
    auto isFirst = [&] { return !IsShown(slide + "marks/leftArrow") && IsShown(slide + "marks/rightArrow"); };
    Until(isFirst);
    Tap(slide + "marks/rightArrow");
    Until([&] { return IsShown(slide + "marks/leftArrow"); });
    EXPECT_FALSE(IsShown(slide + "marks/rightArrow"));
    int frames = 0;
    for (; !isFirst(); frames++) engine->Frame(0.1f);
    // At 0.1 seconds a frame, 45 frames are 4.5 seconds. The row must not move back by itself
    // sooner than that after the arrow was used.
    EXPECT_GE(frames, 45);

    Frames(300);
    Tap(slide + "slideView/LobbyHomeEventStageIcon0/iconButton");
    Until([] { return IsCurrent(SceneType::LobbyGameEventStage); });
}

TEST_F(HomeTest, WhatIsLeftInASlideIsInView) {
    GoHome();
    const std::string slide = At("slideEventIcon/slide"), first = slide + "/slideView/LobbyHomeEventStageIcon0";
    HomeSlide& row = *Scenes::FindObject(slide)->GetComponent<HomeSlide>();
    row.MoveTo(1);
    Until([&] { return !IsShown(first); });
    // The row stands on its second place when it is told to show a single entry. It has to move
    // back at once, as no frame passes before the check below.
    row.Show({Scenes::FindObject(first)});
    EXPECT_TRUE(CanTap(first + "/iconButton"));
}

TEST_F(HomeTest, BannersStandByPriorityAndEndedOffersSaySo) {
    GoHome();
    std::vector<LobbyHomeBanner> banners = LobbyHomeSlideBanner::FindBanners();
    ASSERT_GT(banners.size(), 2u);
    // From the highest priority down; equal ones may stand next to each other in either order.
    EXPECT_TRUE(std::ranges::is_sorted(banners, std::greater(), &LobbyHomeBanner::Priority));

    const std::string banner = At("slideBanner/slide/slideView/LobbyHomeSlideBannerObj0/bannerButton");
    // The first banner must belong to a package, since the loop below ends the packages' schedules
    // and no others.
    ASSERT_EQ(banners[0].Type, LobbyHomeSlideBannerType::Package);
    for (const auto& [id, schedule] : MyPlayer()->PackageScheduleList)
        schedule->EndDate = DateTime(2026, 1, 1);
    // The banner of an ended offer is still in its row, and tapping it brings a toast in place of
    // another screen.
    Until([&] { return IsShown(banner); });
    Tap(banner);
    EXPECT_TRUE(IsShown("FrontUiManager/toast/ground"));
    Frames(300);
    EXPECT_TRUE(IsCurrent(SceneType::LobbyHome));
}

TEST_F(HomeTest, ANewOfferOpensOnceAndStaysInItsRowUntilItEnds) {
    constexpr int32_t Package = 4;
    GoHome();
    MyPlayer()->PackagePopupList.Clear();  // the tester has others
    auto offer = std::make_shared<PackagePopupInstance>();
    offer->PackageClassId = Package;
    // Two hours to live. The clock moves three hours at the end of the test, which is past this
    // date.
    offer->ExpireDate = GameManager::ServerTime().AddHours(2);
    MyPlayer()->UpdatePackagePopup(offer);
    // The mark lets the offer open by itself on the next run of the entry. That run uses it up, so
    // the second run passes without the popup.
    InterfaceMarks::AddAutoShowPackagePopup(Package);
    Frames(5);
    auto* entry = Scenes::FindObject("LobbyHomeManager")->GetComponent<LobbyHomeEntry>();
    entry->Start();
    Until([] { return IsShown("PopupPackagePopup"); });
    Frames(300);
    Tap("PopupPackagePopup/closeButton");
    Until([entry] { return !entry->IsPlaying(); });
    entry->Start();
    // Nothing is tapped during this wait: the second run has to end without a popup that needs
    // closing.
    Until([entry] { return !entry->IsPlaying(); });
    Frames(300);

    const std::string icon =
        At("slidePackagePopupIcon/slide/slideView/LobbyHomePackagePopupObj0/offerButton");
    Tap(icon);
    Until([] { return IsShown("PopupPackagePopup"); });
    Frames(300);
    Tap("PopupPackagePopup/closeButton");
    Clock::SetUtcNow(Clock::UtcNow().AddHours(3));
    Until([&] { return !IsShown(icon); });
}

// ---- the room ----

TEST_F(HomeTest, AFingerMovesTheRoomButNeverOutOfSight) {
    GoHome();
    MyHomeCamera& camera =
        *Scenes::FindObject("LobbyHomeManager/myHomeManager/homeCamera")->GetComponent<MyHomeCamera>();
    engine->Frames(90);  // it has glided in
    glm::vec3 before = camera.camera->GetObject()->LocalPosition();
    Drag(At("worldPanel/backTouch"), {-100, 0});
    // The finger goes left by 100 and the camera goes right, so the room seems to follow the
    // finger.
    EXPECT_GT(camera.camera->GetObject()->LocalPosition().x, before.x);
    // Ten drags of 300 add up to 3,000 to the left, meant to push the camera against its border.
    for (int i = 0; i < 10; i++) Drag(At("worldPanel/backTouch"), {-300, 100});
    engine->Frames(60);
    glm::vec3 place = camera.camera->GetObject()->LocalPosition();
    // Clamping a place that already lies within the borders changes nothing, so equality shows
    // that the camera came to rest inside them.
    EXPECT_EQ(place, camera.ClampPosition(place));
}

TEST_F(HomeTest, AUnitWalksAboutAndHasEnoughOfTapsAfterFive) {
    GoHome();
    auto* home = Scenes::FindObject("LobbyHomeManager/myHomeManager")->GetComponent<MyHomeManager>();
    MyHomeUnit* unit = home->AddUnit(101);
    PosStruct start = unit->CurrentPos();
    // At most 2,000 frames of 0.05 seconds, which is 100 seconds of the room's time. The bound
    // keeps a unit that never walks from hanging the test.
    for (int i = 0; i < 2000 && unit->CurrentPos() == start; i++) engine->Frame(0.05f);
    EXPECT_NE(unit->CurrentPos(), start);

    auto isTapped = [unit] { return unit->CurrentState() == MyHomeUnit::State::Click; };
    // Seven taps go past the five after which the unit has had enough. It must still be in the
    // Click state after the last one.
    for (int tap = 0; tap < 7; tap++) {
        unit->ClickUnit();
        engine->Frame(0.01f);
        EXPECT_TRUE(isTapped());
    }
    // The unit has ten seconds, 200 frames of 0.05, to leave the state by itself.
    for (int i = 0; i < 200 && isTapped(); i++) engine->Frame(0.05f);
    EXPECT_FALSE(isTapped());
}

TEST(MyHomeMapTest, FindsWaysAroundWhatStandsThere) {
    MyHomeMap map;
    // Half sizes around the middle: x runs from -2 to 2 and y from -1 to 1, which makes 5 by 3
    // places. (3, 0) is the first one outside.
    map.Init(2, 1);
    for (PosStruct pos : {PosStruct(-2, -1), PosStruct(2, 1)}) EXPECT_TRUE(map.IsEmptyPos(pos));
    EXPECT_FALSE(map.IsEmptyPos({3, 0}));
    // A way is listed backwards, from the goal to the start, and contains both ends.
    EXPECT_EQ(map.GetWay({0, 0}, {1, 0}), (std::vector<PosStruct>{{1, 0}, {0, 0}}));

    // One place wide and two deep from (0, -1), it takes (0, -1) and (0, 0). Of the middle column,
    // (0, 1) stays open.
    map.SetObject(0, -1, 1, 2);
    // No way leads to a place that is taken, not even from the place beside it.
    EXPECT_TRUE(map.GetWay({-1, 0}, {0, 0}).empty());
    // The way goes (-1, 0), (-1, 1), (0, 1), (1, 1), (1, 0). Cutting the corners would need just
    // three places, so five show that it doesn't.
    EXPECT_EQ(map.GetWay({-1, 0}, {1, 0}).size(), 5u);
    // Takes (0, 1), the last gap in the middle column. The two halves are now apart and the way is
    // empty.
    map.SetObject(0, 1, 1, 1);
    EXPECT_TRUE(map.GetWay({-1, 0}, {1, 0}).empty());
}

}  // namespace
}  // namespace vyr
