// The broadcast league on its screen: a day of it, what its popups tell, and that it goes on by itself.
#include "Game.h"
#include "app/Account.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientVyrTvUnitStatInstance.h"
#include "client/rules/OnAirTimes.h"
#include "client/scenes/SceneArgs.h"
#include "data/load/InfoManager.h"
#include "data/records/OnAirInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/VyrTvUnitInfo.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "lobby/home/LobbyHomeEntry.h"
#include "lobby/onair/LobbyOnAirManager.h"
#include "lobby/onair/OnAirLiveScore.h"
#include "lobby/onair/records/OnAirStandings.h"
#include "lobby/onair/records/OnAirUnitRanking.h"
#include "lobby/shell/LobbyManager.h"
#include "match/play/BattleReplayManager.h"
#include "net/packets/OnAirPackets.h"
#include "net/web/OnAirMessages.h"
#include "program/GameProgram.h"
#include "server/league/OnAirLeague.h"
#include "server/league/TvUnitGrowth.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

namespace vyr {
namespace {

// Plays days of the league by moving the clock and letting the screens find out by themselves.
// Tests go in with Enter, which clears away what pops up, or change the scene directly when one of
// those popups is what they look for.
class OnAirTest : public GameTest {
  protected:
    static std::string At(const std::string& path) { return "LobbyOnAirManager/rootObj/" + path; }
    // Counts from midnight of one fixed day, and hours may go past 24: 24 + 1 is one o'clock the
    // next morning. The time is meant as local time and converted, so the tests do the same in any
    // time zone.
    void SetTime(int hour, int minute) {
        Clock::SetUtcNow(DateTime(2026, 3, 4).AddHours(hour).AddMinutes(minute).ToUniversalTime());
        Frames(2);  // all know it
    }
    static int32_t Held(PropertyType type) {
        return MyPlayer()->GetGoodCount(GoodType::Property, int32_t(type), 0);
    }
    // Asked for anew each time, because the current info belongs to a day and changes when the
    // clock is moved past midnight.
    static const OnAirBettingInstance& Bet() { return *OnAirTimes::CurrentOnAirInfo()->Betting; }

    // With all that it shows by itself: the new season, who has risen, the reward of the last cheers.
    void Enter() {
        LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyOnAir, SceneLobbyOnAir{});
        // A message instead of the screen also ends the wait, so that a refusal fails at once with
        // its own text and not after a long time without a reason.
        Until([] { return (IsCurrent(SceneType::LobbyOnAir) && IsShown(At("showUnit"))) || IsShown("PopupMessage"); });
        ASSERT_FALSE(IsShown("PopupMessage")) << TextOf("PopupMessage/textLabel");
        // The popups come one after another with gaps between them, so a single moment without one
        // proves nothing. Only more than sixty quiet checks in a row count, and any popup, request
        // or lock starts the count again.
        int quiet = 0;
        Until([&] {
            for (const char* button : {"PopupVyrTvUnitLevelUp/okButton", "PopupReward/okButton",
                                       "PopupOnAirBettingReward/okButton", "PopupMessage/okButton"}) {
                if (CanTap(button)) Tap(button);
            }
            bool isBusy = PopupManager::IsShowPopup() || IsWaitingForServer() || FrontUiManager::IsScreenLocked();
            quiet = isBusy ? 0 : quiet + 1;
            return quiet > 60;
        });
    }
    // Keeps alive the records that the search for a risen unit points into. They are replaced by
    // each new search, so a pointer from an earlier one is no longer good.
    std::vector<std::shared_ptr<VyrTvUnitStatInstance>> _stats;

    // After the login the home screen shows greetings and notices in a sequence. It isn't enough
    // that no popup is open, since the next may still follow; the sequence itself has to have
    // ended.
    void CloseNewsOfDay() {
        Until([] { return IsCurrent(SceneType::LobbyHome); });
        auto* entry = Scenes::FindObject("LobbyHomeManager")->GetComponent<LobbyHomeEntry>();
        Until([entry] {
            CloseGreeting();
            for (const char* button : {"PopupNoticeBanner/closeButton", "PopupNotice/closeButton"}) {
                if (CanTap(button)) Tap(button);
            }
            return !entry->IsPlaying() && !PopupManager::IsShowPopup();
        });
    }
    void TapWhenShown(const std::string& path) {
        Until([&] { return CanTap(path); });
        Frames(60);  // it has grown, and may show something first
        Until([&] { return CanTap(path); });
        Tap(path);
    }
};

TEST_F(OnAirTest, ADayFromTheFirstCheerToItsPayment) {
    GoToLobby();
    ASSERT_GT(MyPlayer()->VyrTvUnitStat->VyrTvUnitStatList.size(), 0u) << "levels are known from the login on";
    SetTime(19, 40);
    int32_t coins = Held(PropertyType::LiveCoin);
    Enter();
    EXPECT_GT(Held(PropertyType::LiveCoin), coins) << "the tester had cheered the day before";
    EXPECT_EQ(Bet().BettingCount, 0);

    int32_t gold = Held(PropertyType::BettingGold);
    // The buttons count from 0 and the teams from 1, so this one is for team 2, as the record
    // shows once the cheer has arrived.
    Tap(At("bettingGame/bettingButtons1"));
    TapWhenShown("PopupOnAirBetting/bettingButton");
    TapWhenShown("PopupBettingConfirm/okButton");
    Until([] { return Bet().BettingCount == 1; });
    EXPECT_EQ(Bet().SelectTeam, 2);
    // A cheer costs 150, and with four left after the first there are five in a day.
    EXPECT_EQ(Held(PropertyType::BettingGold), gold - 150);
    EXPECT_EQ(TextOf("PopupOnAirBetting/bettingCountLabel"), "4 left today");
    TapWhenShown("PopupOnAirBetting/closeButton");
    Until([] { return !PopupManager::IsShowPopup(); });
    EXPECT_TRUE(IsShown(At("bettingGame/myTeamObjs1")));
    // The button of the other team. Once a cheer has been given it must not open the popup any
    // more.
    Tap(At("bettingGame/bettingButtons0"));
    Frames(30);
    EXPECT_FALSE(PopupManager::IsShowPopup()) << "all cheers of a day go to one school";

    // It is still before the matches, so watching leads to the preview.
    Tap(At("bettingGame/watchButton"));
    Until([] { return IsCurrent(SceneType::LobbyOnAirPreview); });
    Frames(30);
    Tap("LobbyManager/rootPanel/topLeftContainer/backBtnObj/backButton");
    Until([] { return IsCurrent(SceneType::LobbyOnAir); });

    // The screen finds out by itself that the matches run, and how they stand.
    SetTime(20, 6);
    uint32_t main = OnAirTimes::CurrentOnAirInfo()->Games[0]->GameId;
    // Both have to be there, as the checks below follow the replay and compare it with the result.
    Until([=] {
        return BattleReplayManager::Now().GetOnAirGameData(main) && LobbyOnAirManager::GetGameResult(main);
    });
    OnAirLiveScore live;
    // Six minutes into the match, in keeping with the clock at six past eight, some point must
    // have been made.
    live.Follow(*BattleReplayManager::Now().GetOnAirGameData(main), 6 * 60);
    EXPECT_GT(live.Points[0] + live.Points[1] + live.Sets[0] + live.Sets[1], 0);
    // Far more seconds than a match can last, so the score runs to its end and has to agree with
    // the result that the league gives.
    live.Follow(*BattleReplayManager::Now().GetOnAirGameData(main), 1e6);
    const OnAirGameResult* result = LobbyOnAirManager::GetGameResult(main);
    EXPECT_EQ(live.Sets, (std::array{result->SetScore_1, result->SetScore_2}));
    EXPECT_EQ(live.Points, (std::array{result->FinalSetScore_1, result->FinalSetScore_2}));
    // The cheer went to team 2, so it has won when the second score is higher. This and the points
    // are copied now, because the result belongs to the program that is about to end.
    bool isWon = result->SetScore_2 > result->SetScore_1;
    int32_t points = result->FinalSetScore_1;

    // The program ends. After midnight the league is a day further, and pays.
    StartProgram();
    SetTime(24 + 1, 0);
    SignInTester(*server);
    GoToTitle();
    Tap("StartManager/startButton");
    CloseNewsOfDay();
    // Read again after the login, just before the screen that pays, so that gifts of the new day
    // don't count as winnings.
    gold = Held(PropertyType::BettingGold);
    coins = Held(PropertyType::LiveCoin);
    Enter();
    EXPECT_EQ(Bet().BettingCount, 0);
    // Cheering pays live coins either way, 10 for a win and 3 for a defeat. The gold tells the two
    // apart as well: only a win may bring more than the stake of 150.
    EXPECT_EQ(Held(PropertyType::LiveCoin) - coins, isWon ? 10 : 3);
    EXPECT_EQ(Held(PropertyType::BettingGold) - gold > 150, isWon);
    EXPECT_EQ(TextOf(At("bettingGame/teams0/scoreLabel")), std::to_string(points))
        << "until the next bets it shows the match of the day before";
}

TEST_F(OnAirTest, ItsRecordsOpenAndLeadBack) {
    GoToLobby();
    SetTime(19, 40);
    Enter();
    // The records open on top of the betting popup, so closing them leads back to it, and it has
    // to be closed by itself before the season records can be reached.
    Tap(At("bettingGame/bettingButtons0"));
    TapWhenShown("PopupOnAirBetting/recordButton");
    TapWhenShown("PopupOnAirMatchRecord/tabs/tabPattern1");
    EXPECT_EQ(TextOf("PopupOnAirMatchRecord/titleLabel"), "Season Totals");
    Tap("PopupOnAirMatchRecord/closeButton");
    TapWhenShown("PopupOnAirBetting/closeButton");
    Until([] { return !PopupManager::IsShowPopup(); });
    TapWhenShown(At("bettingGame/seasonRecordButton"));
    TapWhenShown("PopupOnAirSeasonRecord/seasonButton");
    Frames(60);
    EXPECT_EQ(TextOf("PopupOnAirSeasonRecord/seasonButton/seasonBtnLabel"), "This Season");
}

TEST_F(OnAirTest, WhoHasRisenIsShownOnce) {
    GoToLobby();
    int day = 0;
    uint32_t season = 0;
    // Looks through the levels at noon of the day being tried for a unit that has risen and played
    // in both this season and the one before. It also sets the season for the checks below, and
    // gives null if the day has nobody.
    auto riser = [&]() -> const VyrTvUnitStatInstance* {  // who was there in the season before, too
        DateTime noon = DateTime(2026, 3, 4, 12).AddDays(day);
        season = server->League().GetToday(noon).SeasonId;
        _stats = GetTvUnitStats(server->League(), noon);
        for (const auto& stat : _stats) {
            const VyrTvUnitInfo& info = *InfoManager::VyrTvUnitInfos().At(stat->UnitClassId);
            bool isOfBoth = info.IsContainSeason(season) && info.IsContainSeason(season - 1);
            if (isOfBoth && stat->StatLevel > 0) return stat.get();
        }
        return nullptr;
    };
    while (!riser()) day++;
    // Copied as text, because the search hands out a pointer into records that the next search
    // replaces.
    std::string level = std::to_string(riser()->StatLevel);
    StartProgram();
    SetTime(24 * day + 12, 0);
    SignInTester(*server);
    GoToTitle();
    Tap("StartManager/startButton");
    CloseNewsOfDay();

    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyOnAir, SceneLobbyOnAir{});
    Until([] { return IsShown("PopupVyrTvUnitLevelUp"); });
    EXPECT_EQ(TextOf("PopupVyrTvUnitLevelUp/levelLabel"), level);
    TapWhenShown("PopupVyrTvUnitLevelUp/okButton");
    // The popup has been seen, so two more visits must stay without it: one within the same
    // season, and one where the stored season is the one before, as if a new season had just
    // begun.
    for (uint32_t lastSeason : {season, season - 1}) {
        SCOPED_TRACE(lastSeason);
        LobbyManager::GetInstance()->GoToLobbyHome();
        Until([] { return IsCurrent(SceneType::LobbyHome); });
        PlayerPrefs::SetLocalValue(PlayerPrefKey::VyrTvLastEnterSeasonId, lastSeason);
        LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyOnAir, SceneLobbyOnAir{});
        Until([] { return IsCurrent(SceneType::LobbyOnAir) && IsShown(At("showUnit")); });
        // Time enough for a popup to appear, since its absence can only be believed after a wait.
        engine->Frames(100, LongFrame);
        EXPECT_FALSE(IsShown("PopupVyrTvUnitLevelUp"));
    }
}

TEST_F(OnAirTest, WhoSleepsOnItsScreenLearnsTheNextDayWhetherHisTeamHasWon) {
    GoToLobby();
    SetTime(19, 40);
    Enter();
    Tap(At("bettingGame/bettingButtons0"));
    TapWhenShown("PopupOnAirBetting/bettingButton");
    TapWhenShown("PopupBettingConfirm/okButton");
    Until([] { return Bet().BettingCount == 1; });
    TapWhenShown("PopupOnAirBetting/closeButton");
    Until([] { return !PopupManager::IsShowPopup(); });
    // Nine o'clock the next morning, with the screen still open. The day changes under the player,
    // who is told by a message and sent through the home screen again.
    SetTime(24 + 9, 0);
    Until([] { return CanTap("PopupMessage/okButton"); });
    engine->Frames(100, LongFrame);  // he looks at it later
    Tap("PopupMessage/okButton");    // a new day
    CloseNewsOfDay();
    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyOnAir, SceneLobbyOnAir{});
    // The cheer of the day before isn't lost by this: its outcome is shown on the next visit to
    // the league.
    Until([] { return IsShown("PopupOnAirBettingReward"); });
}

TEST_F(OnAirTest, WhoRisesWhileTheStoreIsOpenIsSoldForTheNewPrice) {
    GoToLobby();
    int day = 0, classId = 0;
    // Looks for a unit whose level at eleven at night is higher than at noon of the same day. The
    // class stays 0 as long as a day has none, and the search goes on with the next day.
    auto findRiser = [&] {
        DateTime noon = DateTime(2026, 3, 4, 12).AddDays(day), night = noon.AddHours(11);
        for (const auto& [id, info] : InfoManager::VyrTvUnitInfos()) {
            if (GetTvUnitLevel(server->League(), id, night) > GetTvUnitLevel(server->League(), id, noon))
                classId = id;
        }
        return classId != 0;
    };
    while (!findRiser()) day++;
    StartProgram();
    SetTime(24 * day + 20, 5);  // while they play
    SignInTester(*server);
    // Fetched from the server at each use, so the last check sees the state after the sale and not
    // an older one.
    auto units = [this] { return server->Accounts().Get(Account::Stored().Id, InfoManager::Now())->Units; };
    uint64_t riser =
        server->Accounts().Get(Account::Stored().Id, InfoManager::Now())->GetOrAddUnit(classId).Id();
    // Of the units of this type only the riser remains in the player's possession. That makes it
    // the first card of the store's list, which is the one the path below names.
    for (const auto& [id, other] : units()) {
        if (other->Info->Type == UnitType::VyrTV) other->SetBorned(other->Id() == riser);
    }
    GoToTitle();
    Tap("StartManager/startButton");
    CloseNewsOfDay();

    LobbyManager::GetInstance()->ChangeLobbyScene(
        SceneType::LobbyStoreSpecial,
        SceneLobbyStoreSpecialArg{ModeStoreType::OnAir, StoreTabType::BettingVyrTvUnitSell});
    std::string card =
        "LobbyStoreSpecialManager/rootObj/contentObj/vyrTvUnitList/unitList/dragPanel/LobbyStoreSpecialVyrTvUnitObj0/";
    Until([&] { return CanTap(card + "sellButton"); });
    std::string price = TextOf(card + "priceLabel");
    // The level has risen by now, but the open store still shows the price of the evening.
    SetTime(24 * day + 23, 0);
    auto sell = [&] {
        TapWhenShown(card + "sellButton");
        TapWhenShown("PopupMessage/okButton");
        // Waits until the confirmation is gone. Otherwise the next tap on the same button could
        // hit this message instead of the one that follows it.
        Until([] { return !CanTap("PopupMessage/okButton"); });
    };
    // The first try is answered with the news of another price and sells nothing. Only after the
    // card shows the new price does the second one go through.
    sell();
    TapWhenShown("PopupMessage/okButton");  // the price has changed
    Until([&] { return TextOf(card + "priceLabel") != price; });
    sell();
    Until([&] { return !units().At(riser)->IsBorned(); });
}

// ---- who stands where ----

std::shared_ptr<OnAirGameSeasonSchoolRecord> School(int32_t id, int32_t point, int32_t sets, int32_t lostSets) {
    auto record = std::make_shared<OnAirGameSeasonSchoolRecord>();
    *record = {.School = id, .Point = point, .WinSet = sets, .LoseSet = lostSets};
    return record;
}

// School 4 leads with 6 points although it lost more sets than it won. The other three have 3
// points each, so their sets decide: 2:0 stands before 2:1, and that before 0:0.
TEST(OnAirStandings, PointsCountBeforeSets) {
    WebResponseOnAirGetSeasonSchoolRecords records;
    records.SchoolDataList.Make();
    for (const auto& school : {School(1, 3, 0, 0), School(2, 3, 2, 1), School(3, 3, 2, 0), School(4, 6, 2, 4)})
        records.SchoolDataList.push_back(school);
    std::vector<int32_t> order;
    for (const auto& school : OnAirStandings::Sort(&records)) order.push_back(school->School);
    EXPECT_EQ(order, (std::vector{4, 3, 2, 1}));
    // Without an answer from the server the list is empty.
    EXPECT_TRUE(OnAirStandings::Sort(nullptr).empty());
}

TEST(OnAirUnitRanking, WhoHasTriedTooRarelyStandsBehind) {
    WebResponseOnAirGetSeasonSchoolRecords schools;
    schools.SchoolDataList.Make().push_back(School(1, 3, 4, 6));  // ten sets: five attempts at least
    // Set here so that the limit follows from the numbers of the test: ten sets times 0.5 make
    // five attempts.
    ClientConstantInfo::Game.OnAirRecordSetFactor = 0.5f;
    WebResponseOnAirGetSeasonUnitRecords units;
    units.UnitRecords.Make();
    auto add = [&](int32_t id, uint16_t tried, uint16_t scored) {
        auto unit = std::make_shared<OnAirGameSeasonUnitRecord>();
        unit->SetNew(1, id);
        unit->Record->SetCount(BattleRecordDataType::TryAttack, tried);
        unit->Record->SetCount(BattleRecordDataType::ScoreAttack, scored);
        units.UnitRecords.push_back(unit);
    };
    // Four out of four would be the best rate, but four attempts are too few, so it gets a dash
    // and stands behind. Unit 103 has exactly five, which is enough, and leads with 4 / 5 = 0.800
    // before 5 / 10 = 0.500.
    add(101, 4, 4);
    add(102, 10, 5);
    add(103, 5, 4);
    add(104, 0, 0);
    OnAirUnitRanking ranking(&units, &schools);
    std::vector<std::pair<int32_t, std::string>> order;
    for (const auto& unit : ranking.Sort(OnAirUnitCategory::ScoreRate))
        order.emplace_back(unit->UnitClassId, ranking.GetText(*unit, OnAirUnitCategory::ScoreRate));
    using Entry = std::pair<int32_t, std::string>;
    EXPECT_EQ(order, (std::vector<Entry>{{103, "0.800"}, {102, "0.500"}, {101, "-"}, {104, "-"}}));
    // By plain points the rate doesn't matter: 102 has five, more than the four of 101 and 103.
    EXPECT_EQ(ranking.Sort(OnAirUnitCategory::Score).front()->UnitClassId, 102);
}

}  // namespace
}  // namespace vyr
