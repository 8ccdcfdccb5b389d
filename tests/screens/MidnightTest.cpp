// The game runs on while a new year begins: every screen stays usable or leads home, and knows of the player
// what the server does.
#include "MatchGame.h"
#include "PlayerState.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/records/EventInstances.h"
#include "data/records/ScheduleInstances.h"
#include "engine/Clock.h"
#include "engine/draw/Display.h"
#include "lobby/battleroom/BattleRoomOrders.h"
#include "lobby/shell/LobbyManager.h"
#include "match/play/BattleClearReport.h"
#include "net/packets/BattleRoomPackets.h"
#include "net/packets/DayDungeonPackets.h"
#include "server/Schedules.h"
#include "server/match/MatchHall.h"
#include "tools/Explorer.h"

namespace vyr {
namespace {

// By the calendar of this device, wherever it stands.
void SetLocalTime(DateTime time) { Clock::SetUtcNow(time.ToUniversalTime()); }

// Lets midnight pass while the player is on some screen, in a match or waiting for one, and checks
// that the game stays usable. Tests set the clock, end the day with EndDay and find the way back
// to the lobby. ExpectSamePlayer then compares what the client knows with what the server holds.
// Several tests move on by a day in each round, so that one run also crosses the ends of weeks,
// months or the year.
class MidnightTest : public MatchGame {
  protected:
    // Two seconds before the day ends, and on into the next one.
    static void EndDay(DateTime day) {
        // This is 23:59:58 of the given day. The frames after it carry the clock over midnight, so
        // the change happens while the game runs and not by a jump.
        SetLocalTime(day.AddDays(1).AddSeconds(-2));
        Engine::GetInstance()->Frames(60, LongFrame);
    }
    // Whoever is ahead now.
    static void Win() {
        BattleManager::GetInstance()->SetPause(true);  // it is over
        BattleManager::GetInstance()->clearReport->ReportForcedWin();
    }
    // Asks the server what is open now and looks for it at the player. Recipes are counted instead
    // of just looked up, since a list that was added to again at midnight would hold the same one
    // twice.
    void ExpectOffersOfToday() const {
        const ClientPlayerInstance& player = *MyPlayer();
        DateTime now = InfoManager::Now();
        for (const auto& draw : server->Schedules().GetOpen<GachaScheduleInstance>(now))
            EXPECT_TRUE(player.GachaScheduleList.Contains(draw->Id)) << "draw " << draw->ClassId;
        for (const auto& recipe : server->Schedules().GetOpen<GoodsMakeScheduleInstance>(now))
            EXPECT_EQ(std::ranges::count(player.GoodMakeScheduleList, recipe->Id,
                                         [](const auto& known) { return known->Id; }),
                      1)
                << "recipe " << recipe->GoodsMakeClassId;
        if (auto event = player.GetQuestMissionEventSchedule(now)) {
            EXPECT_EQ(player.PlayerQuestMissionEvent->EventId, event->ScheduleId);
            EXPECT_FALSE(player.QuestMissionEventClearList.empty());
        }
    }
    void ExpectSamePlayer() const {
        EXPECT_EQ(MyPlayer()->ResetDate.Date(), GameManager::ServerTime().Date());
        EXPECT_EQ(FindDifferences(*server), "");
        ExpectOffersOfToday();
        for (const Log::Line& line : Log::Lines()) EXPECT_NE(line.Level, LogLevel::Error) << line.Text;
        // Emptied so that the next round of a loop answers only for its own errors.
        Log::Clear();
    }
};

// A week, a month and the year end on the way.
TEST_F(MidnightTest, EveryScreenGoesOnOrLeadsHome) {
    DateTime day(2026, 12, 20);
    TravelTo(day.AddHours(12));
    // One day passes for each screen that is visited. A screen that cannot be reached is skipped
    // before the day moves on, so the next one is tried with the same date.
    for (SceneType screen : EnumMembers<SceneType>()) {
        if (screen <= SceneType::Lobby || !SceneFlow::IsLobbyScene(screen)) continue;
        SCOPED_TRACE(EnumName(screen) + " " + day.Format("MM/dd"));
        if (!Explorer::GoTo(screen)) continue;  // an event that is not on today
        EndDay(day);
        ASSERT_TRUE(Explorer::Settle()) << "something stays locked";
        // Not every screen brings the message of the new day, so it is confirmed only where it is
        // there.
        if (CanTap("PopupMessage/okButton")) Tap("PopupMessage/okButton");
        ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyHome)) << "there is no way home";
        ExpectSamePlayer();
        day = day.AddDays(1);
    }
}

// The squad's form, and what drops more often: both change each day.
TEST_F(MidnightTest, AScreenThatGoesOnShowsWhatCountsToday) {
    auto look = [] {
        // A multiset, since several units can show the same text and a change in their number
        // counts as well. The piece "ropEvent" is found in both "dropEvent" and "DropEvent".
        std::multiset<std::string> shown;
        for (const DrawnPart& part : Engine::Get<Display>().ListDrawn()) {
            for (const char* name : {"conditionSprite", "ropEvent"}) {
                if (!part.Text.empty() && part.Subject.find(name) != std::string::npos) shown.insert(part.Text);
            }
        }
        return shown;
    };
    for (SceneType screen : {SceneType::LobbySquad, SceneType::LobbyGame, SceneType::LobbyGameWorld}) {
        SCOPED_TRACE(EnumName(screen));
        ASSERT_TRUE(Explorer::GoTo(screen));
        auto yesterday = look();
        EndDay(GameManager::ServerTime().Date());
        ASSERT_TRUE(Explorer::Settle());
        auto today = look();
        // The screen must have changed by itself. Going home and coming back then builds it anew,
        // and the same texts have to appear: what was refreshed in place equals what is freshly
        // opened.
        EXPECT_NE(today, yesterday);
        ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyHome));
        ASSERT_TRUE(Explorer::GoTo(screen));
        EXPECT_EQ(today, look());
    }
}

TEST_F(MidnightTest, TheFirstLoginOfADayBringsWhatEveryLoginDoes) {
    DateTime day(2026, 12, 30);
    TravelTo(day.AddHours(12));
    ASSERT_FALSE(MyPlayer()->MailList.empty());
    // The clock jumps while the old session still stands; the restart then makes the login the
    // first one of the new day.
    SetLocalTime(day.AddDays(1).AddHours(12));
    GameManager::RestartGame();
    Frames(2);
    GoToTitle();
    Tap("StartManager/startButton");
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    ExpectSamePlayer();
    const auto& forms = MyPlayer()->EventBuffConditionList.At(BuffConditionType::Normal)->UnitConditions;
    // Every unit needs a form for today, and there must be none for a unit the player does not
    // have.
    EXPECT_EQ(forms.Keys(), MyPlayer()->UnitList.Keys());
}

// What is open is reckoned from a time that never was.
TEST_F(MidnightTest, AClockThatIsPutRightBeginsAnew) {
    for (DateTime time : {DateTime(2020, 1, 1, 12), DateTime(2026, 12, 20, 12)}) {
        TravelTo(time);
        ExpectSamePlayer();
    }
}

TEST_F(MidnightTest, AMatchThatBeganLastYearCounts) {
    DateTime day(2026, 12, 31);
    TravelTo(day.AddHours(12));
    Explorer::Settle();
    EnterStage(ShortStage);
    Begin({.BattleType = BattleType::Story, .StageClassId = ShortStage});
    // The match goes on into the first of January and is won there.
    EndDay(day);
    Win();
    PlayToLobby(SceneType::LobbyGameStory);
    Explorer::Settle();
    ExpectSamePlayer();
    constexpr int32_t clearStagesToday = 102;
    // The stage counts for the day on which it ends: the quests of the new day stand at 1, though
    // the match began the day before.
    EXPECT_EQ(MyPlayer()->DailyQuestList.At(clearStagesToday)->Progress, 1);
}

TEST_F(MidnightTest, WhatWasWonInADungeonThatHasClosedIsShown) {
    DateTime wednesday = GameManager::ServerTime().Date();
    RequestDayDungeonStageEnter enter;
    enter.DungeonId = 3;
    enter.StageClassId = 500301;
    Get<ResponseDayDungeonStageEnter>(enter);
    Begin({.BattleType = BattleType::DayDungeon, .StageClassId = 500301, .DayDungeonId = 3});
    EndDay(wednesday);
    Win();
    // The order matters: first the message is confirmed, then the reward. Each is given 300 frames
    // before it is tapped, and tapped for as long as its button can be.
    for (const char* button : {"PopupMessage/okButton", "PopupReward/okButton"}) {
        PlayUntil([&] { return CanTap(button); });
        Frames(300);
        while (CanTap(button)) Tap(button);
    }
    PlayUntil([] { return IsCurrent(SceneType::LobbyHome); });
}

// The message of the new day goes with the lobby, and its OK leaves nobody waiting on the server.
TEST_F(MidnightTest, WhoWaitsForAnOpponentPlaysOrGoesHome) {
    const std::string start = "LobbySquadManager/rootObj/squadObj/start/startButton",
                      ok = "PopupMessage/okButton";
    DateTime day(2026, 12, 20);
    TravelTo(day);
    // Starts at noon, brings the player into the wait for an opponent and then sets the clock to
    // the next midnight. It returns with the message of the new day still unanswered, so each case
    // below decides what follows. A friend's match needs a room and a seat in it first; a ranked
    // one begins to wait with the start button. The day is moved on for the next call.
    auto waitOverMidnight = [&](BattleType type) {
        SetLocalTime(day.AddHours(12));
        engine->Frames(30, LongFrame);
        ASSERT_TRUE(Explorer::Settle());
        ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyRealtimePvp));
        if (type == BattleType::FriendPvp) {
            RequestBattleRoomOrderCreate create;
            create.UseDeckType = DeckType::Normal_1;
            Tell(create);
            Until([] { return BattleRoomOrders::MySeat() != nullptr; });
        }
        LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbySquad,
                                                   SceneLobbySquadArg{.InitBattleType = type});
        Until([] { return IsCurrent(SceneType::LobbySquad); });
        if (type == BattleType::RealPvp) {
            Until([&] { return CanTap(start); });
            Tap(start);
        }
        day = day.AddDays(1);
        SetLocalTime(day);
        Until([&] { return CanTap(ok); });
    };
    waitOverMidnight(BattleType::RealPvp);
    // Still in the queue at this point, so the zero below is the effect of the OK and not of
    // midnight.
    ASSERT_EQ(server->Matches().WaitingCount(), 1u);
    Tap(ok);
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    Until([&] { return server->Matches().WaitingCount() == 0; });

    waitOverMidnight(BattleType::RealPvp);  // an opponent is found in the same moment
    Until([] { return IsShown("popups/PopupRealtimePvPLoading/matchedObj"); }, LongFrame);
    Tap(ok);
    Until([] { return IsCurrent(SceneType::LobbyHome); });
    // The server has already put the two together. Going home has to dissolve that match as well,
    // or the player would still count as being in it.
    Until([&] { return server->Matches().FindMatch(GameManager::MyPlayerId()) == 0; });

    waitOverMidnight(BattleType::FriendPvp);
    Tap(ok);
    Until([] { return IsCurrent(SceneType::LobbyHome) && !BattleRoomOrders::MySeat(); });

    waitOverMidnight(BattleType::RealPvp);
    // This time nobody taps OK. The match begins all the same, and the message must not lie over
    // it.
    PlayUntil([] { return BattleManager::GetInstance() != nullptr; });
    EXPECT_FALSE(IsShown(ok));
}

// Some no longer count then; their end is told.
TEST_F(MidnightTest, EveryKindOfMatchLeadsBackToTheLobby) {
    DateTime day(2026, 12, 26);
    TravelTo(day.AddHours(12));
    for (const Kind& kind : Kinds()) {
        SCOPED_TRACE(EnumName(kind.Type) + " " + day.Format("MM/dd"));
        ASSERT_TRUE(Explorer::GoTo(SceneType::LobbyHome));
        Begin(kind.Enter());
        EndDay(day);
        // Given up only after midnight, so that the end of the match is reckoned on the day after
        // its beginning.
        BattleManager::GetInstance()->GiveUpGame();
        // The condition also acts: at each look it confirms a message and presses Escape to get
        // through the results. A frame runs between press and release so that the key is noticed.
        PlayUntil([] {
            if (CanTap("PopupMessage/okButton")) Tap("PopupMessage/okButton");
            for (Key key : {Key::Escape}) {
                Engine::Get<Input>().PressKey(key);
                Engine::GetInstance()->Frame(0.02f);
                Engine::Get<Input>().ReleaseKey(key);
            }
            // A lobby scene alone is not enough: match and results must both be gone, or the next
            // round would begin on top of them.
            return !BattleManager::GetInstance() && !BattleResultManager::GetInstance() &&
                   SceneFlow::IsLobbyScene(GameManager::CurrentScene());
        });
        ASSERT_TRUE(Explorer::Settle()) << "something stays locked";
        ExpectSamePlayer();
        day = day.AddDays(1);
    }
}

}  // namespace
}  // namespace vyr
