// The daily stage and the daily match, from the choice of a school to what they bring.
#include "MatchGame.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientDailyStageInstance.h"
#include "client/records/ClientRankContents.h"
#include "data/records/DeckInstance.h"
#include "data/records/SeasonInstances.h"
#include "data/records/StageInstances.h"
#include "lobby/shell/LobbyManager.h"
#include "match/play/BattleClearReport.h"
#include "net/web/RankMessages.h"
#include "tools/Explorer.h"

namespace vyr {
namespace {

// The tests go through whole rounds: a screen is opened, a school chosen, a match begun and ended
// early, and the lobby waited for. Each step relies on the one before having come to rest, so the
// helpers add fixed numbers of frames to their waits. What the rounds bring is read from the
// client's player, whose records are looked up again after each match.
class DailyMatchesTest : public MatchGame {
  protected:
    void TapWhenReady(const std::string& button) {
        Until([&] { return CanTap(button); });
        Frames(60);
        Tap(button);
    }
    // Popups may open by themselves on arrival, so some frames pass first. The help is closed
    // before the reward, with time between them for the second to come up; one that is not there
    // is passed over.
    void Open(SceneType screen) {
        LobbyManager::GetInstance()->ChangeLobbyScene(screen);
        Until([=] { return IsCurrent(screen); });
        Frames(200);
        for (const char* button : {"PopupHelp/closeButton", "PopupReward/okButton"}) {
            if (CanTap(button)) Tap(button);
            Frames(150);
        }
    }
    void CloseSeasonReward() {
        // Without this first wait the second would be met at once, before the popup has opened.
        Until([] { return IsShown("PopupSeasonReward"); });
        // The condition itself taps, so it goes through as many pages as there are until the popup
        // is gone.
        Until([] {
            if (CanTap("PopupSeasonReward/nextButton")) Tap("PopupSeasonReward/nextButton");
            return !IsShown("PopupSeasonReward");
        });
    }
    void WinMatch(SceneType screen) {
        // There is no manager before the match is loaded, so it is tested for null first. The win
        // is reported only when play has begun.
        PlayUntil([] { return BattleManager::GetInstance() && BattleManager::GetInstance()->Match.IsPlaying; });
        BattleManager::GetInstance()->clearReport->ReportForcedWin();
        PlayToLobby(screen);
        Frames(200);
    }
};

TEST_F(DailyMatchesTest, TheDailyStageIsPlayedWithOneOfTwoSchoolsAndThenWithATicket) {
    const std::string root = "LobbyGameDailyStageManager/rootObj/";
    // Takes the second of the two schools and stops at the ready popup, where each caller picks
    // its own way on: play, ticket or rubies.
    auto choose = [&] {
        TapWhenReady(root + "selectTeam/teams1/selectButton");
        TapWhenReady("PopupMessage/okButton");
        TapWhenReady(root + "rewardList/startButton");
        Until([] { return CanTap("PopupDailyStageReady/startButton"); });
        Frames(60);
    };
    const DailyStageInstance* record = nullptr;
    // Fetches the record again and keeps it in the variable above, since a match may replace it.
    // Checks through record must therefore follow a call of look.
    auto look = [&] { return record = MyPlayer()->DailyStage->Instance.get(); };
    Open(SceneType::LobbyGameDailyStage);
    choose();
    // Before the first win the ticket is not offered; in the second round it is.
    EXPECT_FALSE(IsShown("PopupDailyStageReady/skipTicketButton"));
    Tap("PopupDailyStageReady/startButton");
    WinMatch(SceneType::LobbyGameDailyStage);
    EXPECT_EQ(look()->WinStep, 1);
    EXPECT_EQ(record->TryCount, 1);

    choose();
    Tap("PopupDailyStageReady/skipTicketButton");
    TapWhenReady("PopupDailyStageSkipTicket/okButton");
    // The result must be up and the old lobby gone; otherwise the lobby from before could be taken
    // for the return.
    PlayUntil([] { return BattleResultManager::GetInstance() && !LobbyManager::GetInstance(); });
    PlayToLobby(SceneType::LobbyGameDailyStage);
    EXPECT_EQ(look()->WinStep, 2);

    choose();  // now a try costs rubies
    // Read before the start, since the price is taken on the way into the match.
    int32_t rubies = MyPlayer()->Ruby();
    Tap("PopupDailyStageReady/startButton");
    TapWhenReady("PopupMessage/okButton");
    PlayUntil([] { return BattleManager::GetInstance() && BattleManager::GetInstance()->Match.IsPlaying; });
    EXPECT_EQ(MyPlayer()->Ruby(), rubies - 10);
    BattleManager::GetInstance()->GiveUpGame();
    PlayToLobby(SceneType::LobbyGameDailyStage);
    // A match given up counts as a try but not as a win: one win, one ticket and this one make 3
    // tries and step 2.
    EXPECT_EQ(look()->WinStep, 2);
    EXPECT_EQ(record->TryCount, 3);
}

// It may begin just before midnight.
TEST_F(DailyMatchesTest, TheDailyStageKeepsTheSchoolsOfItsDay) {
    TravelTo(DateTime(2026, 12, 20, 23, 59));
    // Looked up before midnight, so that the pair to compare with is the old day's.
    const auto& today = DailyStageInstance::GetCurrentMatchSchoolData(GameManager::ServerTime(), MyPlayer()->Level());
    ClientDailyStageInstance::SetBattleSchoolId(today.School_1);
    ClientDailyStageInstance::SetBattleDate(GameManager::ServerTime());
    Open(SceneType::LobbyGameDailyStage);
    // Two minutes on, the date has changed, while the chosen school and the battle's date are
    // still those set above. Schools looked up by the present time would be the new day's.
    Clock::SetUtcNow(DateTime(2026, 12, 21, 0, 1).ToUniversalTime());
    Begin({.BattleType = BattleType::DailyStage});
    EXPECT_EQ(BattleManager::GetInstance()->Players()[0].SchoolId, today.School_1);
    EXPECT_EQ(BattleManager::GetInstance()->Players()[1].SchoolId, today.School_2);
}

TEST_F(DailyMatchesTest, TheDailyMatchLeadsFromTheSchoolToARankAndRewards) {
    const std::string root = "LobbyGameDailyManager/rootObj/";
    // Read before the screen is opened, because opening it already pays out the reward of the last
    // season.
    int32_t coins = MyPlayer()->GetGoodCount(GoodType::Property, int32_t(PropertyType::PvpCoin), 0);
    Open(SceneType::LobbyGameDaily);
    EXPECT_EQ(MyPlayer()->DailyMatch->RewardSeasonId, 0u);
    EXPECT_GT(MyPlayer()->GetGoodCount(GoodType::Property, int32_t(PropertyType::PvpCoin), 0), coins)
        << "the last season's reward waited";

    CloseSeasonReward();
    int32_t division = MyPlayer()->DailyMatch->SeasonIndex();
    const std::string card = "selectDivision/divisionRow/divisionPattern";
    // Divisions count from 1 and cards from 0, so the own card is division - 1, and division % 3
    // is the one after it: for 1, 2 and 3 the cards 1, 2 and 0.
    Tap(root + card + std::to_string(division % 3) + "/cardButton");  // that of others
    EXPECT_TRUE(IsShown(root + "selectDivision"));
    Tap(root + card + std::to_string(division - 1) + "/cardButton");
    Until([&] { return IsShown(root + "selectTeam"); });
    Frames(200);
    EXPECT_FALSE(CanTap(root + "selectTeam/schools1/figures0"));  // they stand before the card
    TapWhenReady(root + "selectTeam/schools1/cardButton");
    TapWhenReady("PopupMessage/okButton");
    Until([&] { return IsShown(root + "ranking"); });
    // The second card was tapped, so the deck must have taken the second school.
    EXPECT_EQ(MyPlayer()->DeckList.At(DeckType::DailyMatch)->School, MyPlayer()->DailyMatch->SchoolId2);

    // Kept because the rank may already have points; the match must add exactly 20 to them.
    int32_t points = MyPlayer()->DailyMatch->MyRank->Player->Point;
    TapWhenReady(root + "nextButton");
    Until([] { return IsCurrent(SceneType::LobbySquad); });
    TapWhenReady("PopupHelp/closeButton");
    TapWhenReady("LobbySquadManager/rootObj/squadObj/start/startButton");
    WinMatch(SceneType::LobbyGameDaily);
    // Both pointers are read right below, so the test ends here if the rank has not come back with
    // the player in it.
    ASSERT_TRUE(MyPlayer()->DailyMatch->MyRank && MyPlayer()->DailyMatch->MyRank->Player);
    EXPECT_EQ(MyPlayer()->DailyProperty->DailyMatchPoint, 20);
    EXPECT_EQ(MyPlayer()->DailyMatch->MyRank->Player->Point, points + 20);

    TapWhenReady(root + card + std::to_string(MyPlayer()->DailyMatch->SeasonIndex() - 1) + "/cardButton");
    Until([&] { return IsShown(root + "ranking"); });  // the school holds for the day
    Frames(200);
    Tap(root + "ranking/dailyReward/rewardBar/bar/rewardPattern0/iconObj/CommonItemIcon0");
    Until([] { return IsShown("PopupReward"); });
    EXPECT_EQ(MyPlayer()->DailyProperty->DailyMatchReward, 1);

    // The clock goes one day at a time, with long frames after each step, so the game meets every
    // change of day. A message that comes up is closed before the next one.
    for (int day = 0; day < 7; day++) {  // the season ends while the game runs
        Clock::SetUtcNow(Clock::UtcNow().AddDays(1));
        engine->Frames(20, LongFrame);
        Explorer::Settle();
        if (CanTap("PopupMessage/okButton")) Tap("PopupMessage/okButton");
    }
    ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyHome));
    Open(SceneType::LobbyGameDaily);
    // Waits for the popup to appear, so it also shows that a season has ended and its reward is
    // given.
    CloseSeasonReward();
    EXPECT_EQ(MyPlayer()->DailyMatch->SelectSchoolId, 0) << "each day has a choice of its own";
}

}  // namespace
}  // namespace vyr
