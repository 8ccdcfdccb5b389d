// What the home screen offers and asks: bundles, the broadcast, the guide's reward, the reward of training.
#include "Game.h"
#include "app/Account.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/OnAirTimes.h"
#include "data/load/InfoManager.h"
#include "data/records/QuestInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StoreInstances.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "lobby/home/LobbyHomeEntry.h"
#include "lobby/home/offers/LobbyHomeOnAir.h"
#include "lobby/shell/LobbyManager.h"
#include "net/packets/OnAirPackets.h"
#include "program/GameProgram.h"
#include "server/account/PlayerAccount.h"
#include "tools/ScreenEntries.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/BattlePort.h"

namespace vyr {
namespace {

class HomeOffersTest : public GameTest {
  protected:
    static std::string At(const std::string& path) { return "LobbyHomeManager/rootObj/" + path; }
    template <class T>
    static T& Get(const std::string& path) {
        return *Scenes::FindObject(At(path))->GetComponent<T>();
    }
    // The server's record, not the client's copy. It is looked up by the stored account, so
    // somebody must have signed in before this is called.
    GuideQuestInstance& Guide() {
        return *server->Accounts().Get(Account::Stored().Id, InfoManager::Now())->GuideQuest;
    }
    void GoHome() {
        GoToLobby();
        Frames(200);
    }
    // Waiting for CanTap isn't enough for a popup that is still growing, hence the extra frames
    // before the tap.
    void TapWhenShown(const std::string& path) {
        Until([&] { return CanTap(path); });
        Frames(100);  // it has grown
        Tap(path);
    }
    // Closes whatever the entry opens until it is through. Both conditions are needed: between two
    // popups none is shown although the entry still runs, and a popup may stay open after the
    // entry has ended.
    void CloseAll() {
        const auto* entry = Scenes::FindObject("LobbyHomeManager")->GetComponent<LobbyHomeEntry>();
        Until([entry] {
            CloseGreeting();
            for (const char* button : {"PopupNoticeBanner/closeButton", "PopupNotice/closeButton"}) {
                if (CanTap(button)) Tap(button);
            }
            return !entry->IsPlaying() && !PopupManager::IsShowPopup();
        });
    }
    // The first wait matters: before the popup has opened, the second one would find it "not
    // shown" and end at once. The button is tapped again as long as the popup stays, because one
    // tap may not close it.
    void CloseReward() {
        Until([] { return IsShown("PopupReward/okButton"); });
        Until([] {
            if (CanTap("PopupReward/okButton")) Tap("PopupReward/okButton");
            return !IsShown("PopupReward");
        });
        Frames(60);  // what lies below takes touches again
    }
};

// It is looked for each second. A picture that was loaded anew would be drawn anew.
TEST_F(HomeOffersTest, AnOfferThatGoesOnKeepsItsPicture) {
    GoHome();
    const Picture& picture = Get<Picture>("questGrid/missionEventQuestIcon/iconButton/imgTexture");
    // Holding the pointer keeps the first texture alive. A texture loaded anew therefore can't get
    // the same address and pass for the old one in the comparison below.
    std::shared_ptr<const Texture> shown = picture.GetTexture();
    ASSERT_TRUE(shown);
    engine->Frames(30, LongFrame);
    EXPECT_EQ(picture.GetTexture(), shown);
}

// ---- bundles ----

TEST_F(HomeOffersTest, EachPackageOfABundleIsTakenOnceADay) {
    GoHome();
    const std::string icon =
        At("slideBundlePackageIcon/slide/slideView/LobbyHomeBundlePackageObj0/bundleButton");
    const std::string package = "PopupBundlePackage/packageRow/objPref0";
    int32_t ruby = MyPlayer()->Ruby();
    Tap(icon);
    TapWhenShown(package + "/buyButton");
    CloseReward();
    int32_t after = MyPlayer()->Ruby();
    EXPECT_GT(after, ruby);
    EXPECT_TRUE(IsShown(package + "/lockObj"));
    EXPECT_EQ(TextOf(package + "/buyButton/buyLabel"), "Claimed");
    Tap(package + "/buyButton");
    Frames(100);
    // The second tap on a claimed package must leave the rubies exactly where the first one put
    // them.
    EXPECT_EQ(MyPlayer()->Ruby(), after);

    const std::string badge =
        At("slideBundlePackageIcon/slide/slideView/LobbyHomeBundlePackageObj0/newBadge");
    // 0xFF sets the lowest eight bits of the record, so the packages they stand for count as taken
    // and the badge has no reason to stay.
    MyPlayer()->BundlePackageList.Values()[0]->BuyRecord = 0xFF;  // the others, too
    Tap("PopupBundlePackage/closeButton");
    Until([&] { return !IsShown(badge); });
    Clock::SetUtcNow(Clock::UtcNow().AddDays(1));
    // The attendance popup shows that the new day has reached the client. Its greeting has to be
    // closed before the icon below can be tapped again.
    Until([] { return IsShown("PopupLobbyHomeAttendance"); });
    CloseAll();
    EXPECT_TRUE(IsShown(badge));
    ruby = MyPlayer()->Ruby();
    Tap(icon);
    TapWhenShown(package + "/buyButton");
    CloseReward();
    EXPECT_GT(MyPlayer()->Ruby(), ruby);
}

// One after the other: the last one is asked for, too, although the server knows nothing of the first ones.
TEST_F(HomeOffersTest, TheRecordsOfAllBundlesAreFetched) {
    GoHome();
    auto& schedules = MyPlayer()->BundlePackageScheduleList;
    // A shared pointer of its own, since Clear() on the next line drops the one in the list. It is
    // copied from twice and then put back.
    std::shared_ptr<BundlePackageScheduleInstance> last = schedules.begin()->second;
    schedules.Clear();
    for (uint32_t id : {9001u, 9002u}) {
        // Copies of a real schedule that differ in nothing but the id, so their dates and packages
        // are as valid as those of the original.
        auto other = std::make_shared<BundlePackageScheduleInstance>(*last);
        other->ScheduleId = id;
        schedules.Add(id, other);
    }
    schedules.Add(last->ScheduleId, last);
    // With the client's records gone, the wait at the end can only be met by a record that was
    // fetched after the return to the home screen.
    MyPlayer()->BundlePackageList.Clear();
    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyFriend);
    Until([] { return IsCurrent(SceneType::LobbyFriend); });
    Frames(100);
    LobbyManager::GetInstance()->GoToLobbyHome();
    Until([&] { return MyPlayer()->BundlePackageList.Contains(last->ScheduleId); });
}

// ---- the broadcast ----

struct CountingLeague : BattleReplayPort {
    // Counts how often the game asks whether a match is on air. The answer is always yes and is
    // given within the call, so no question is still open when the next one falls due.
    int Questions = 0;
    CountingLeague() { Open(); }
    void CurrentOnAirCheck(std::function<void(bool)> end) override {
        Questions++;
        end(true);
    }
};

TEST_F(HomeOffersTest, ADayOfTheLeagueThatIsOverIsAskedForOnceAMinute) {
    GoHome();
    CountingLeague league;
    OnAirTimes::SetCurrentOnAirInfo(std::make_shared<ResponseOnAirGetInfo>());  // of long ago
    Get<LobbyHomeOnAir>("onAir").RefreshOnAirTimeCheck(nullptr);
    DateTime start = GameManager::ServerTime();
    while ((GameManager::ServerTime() - start).TotalSeconds() < 150) engine->Frame(0.25f);
    // One question at the start, one after about 60 seconds and one after about 120 make three
    // within 150 seconds. The fourth would come at 180.
    EXPECT_EQ(league.Questions, 3);
}

// ---- what a new player is asked ----

TEST_F(HomeOffersTest, SomebodyNewIsGreetedBeforeHisFirstMatch) {
    SignInTester(*server);
    // -1 means that no reward has been chosen; the next test sees it become 0. This has to follow
    // the sign-in, because Guide() needs the stored account.
    Guide().SelectIndex = -1;
    // The tester has cleared stages already. Without them the server's record looks like that of
    // somebody who has yet to play a first match.
    server->Accounts().Get(Account::Stored().Id, InfoManager::Now())->StageClears.Clear();
    GoToTitle();
    Tap("StartManager/startButton");
    Until([] {
        CloseGreeting();
        return IsShown("PopupGuideQuestRewardSelect");
    });
}

TEST_F(HomeOffersTest, TheRewardOfTheGuideIsChosenOnceAsTheScreenOpens) {
    SignInTester(*server);
    Guide().SelectIndex = -1;
    GoToTitle();
    Tap("StartManager/startButton");
    Until([] {
        CloseGreeting();
        return IsShown("PopupGuideQuestRewardSelect");
    });
    // Closing the popup counts as a choice, too: the server then holds index 0, the first reward,
    // in place of -1.
    TapWhenShown("PopupGuideQuestRewardSelect/closeButton");
    Until([] { return IsCurrent(SceneType::LobbyGuideQuest); });  // the missions for it
    EXPECT_EQ(Guide().SelectIndex, 0);
    Frames(100);
    LobbyManager::GetInstance()->LeaveLobbyScene(SceneType::LobbyGuideQuest);
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    CloseAll();
}

// ---- training ----

TEST_F(HomeOffersTest, TrainingIsRewardedAndBeginsAnew) {
    GoHome();
    Clock::SetUtcNow(Clock::UtcNow().AddHours(2));
    Until([] { return IsShown(At("training/boardButton/rewardSprite")); });
    // Noted before the board is tapped, since the reward may be booked before its popup is seen.
    int32_t gold = MyPlayer()->Gold();
    Tap(At("training/boardButton"));
    TapWhenShown("PopupTrainingRewardSimple/okButton");
    Until([] { return IsShown("PopupTrainingReward"); });
    EXPECT_GT(MyPlayer()->Gold(), gold);
    // Taking the reward starts the next training at once: the start date, two hours old a moment
    // ago, now lies less than a minute back.
    EXPECT_LT((GameManager::ServerTime() - MyPlayer()->Training->StartDate).TotalMinutes(), 1);
    TapWhenShown("PopupTrainingReward/nextButton");
    Until([] {
        // The popup with the finds may or may not be up in a given frame, so it is tapped in
        // passing while the wait is for the squad screen.
        if (CanTap("PopupReward/okButton")) Tap("PopupReward/okButton");  // what was found
        return IsCurrent(SceneType::LobbySquad);
    });
}

// Rewards lie above all screens, and a match may begin below them.
TEST_F(HomeOffersTest, WhoHasLeftTheLobbyIsNotLedToTheSquadAfterHisReward) {
    GoHome();
    Clock::SetUtcNow(Clock::UtcNow().AddHours(11));
    Until([] { return IsShown(At("training/boardButton/rewardSprite")); });
    TapWhenShown(At("training/boardButton"));
    TapWhenShown("PopupTrainingRewardSimple/okButton");
    TapWhenShown("PopupTrainingReward/nextButton");
    Until([] { return CanTap("PopupReward/okButton"); });
    // Enters the battle directly while the reward popup is still open. The lobby's manager is gone
    // after that, and the popup's button has no lobby to lead anybody through.
    EntriesOf(SceneType::Battle).front().Enter();
    ASSERT_EQ(LobbyManager::GetInstance(), nullptr);
    Tap("PopupReward/okButton");
    // Time enough for a wrong change of scene to begin and show itself in the check below.
    Frames(200);
    EXPECT_EQ(GameManager::CurrentScene(), SceneType::Battle);
}

}  // namespace
}  // namespace vyr
