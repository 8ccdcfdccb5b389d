// The broadcast league of the local server: who plays when, and what is told of it.
#include "TesterFixture.h"
#include "data/tables/VyrTvUnitInfo.h"
#include "match/rules/VyrBattleNotice.h"
#include "net/packets/OnAirPackets.h"
#include "net/web/OnAirMessages.h"
#include "server/league/OnAirLeague.h"
#include "server/league/TvUnitGrowth.h"

namespace vyr {
namespace {

using Day = OnAirLeague::Day;

using OnAirLeagueTest = TesterFixture;

TEST_F(OnAirLeagueTest, EveryTwoSchoolsMeetTwiceASeason) {
    OnAirLeague league;
    // The pair is ordered, so a meeting at home and its return match are two entries with a count
    // of 1.
    std::map<std::pair<int32_t, int32_t>, int> meetings;  // at home, as a guest
    std::set<int32_t> inMainGame;
    for (int32_t day = 1; day <= league.GetSeasonDays(); day++) {
        std::set<int32_t> schools;
        for (const auto& game : league.GetGames({3, day})) {
            meetings[{game.Info.School_1, game.Info.School_2}]++;
            // insert tells whether the school is new in this day's set, so a school that plays
            // twice on one day is caught here.
            EXPECT_TRUE(schools.insert(game.Info.School_1).second &&
                        schools.insert(game.Info.School_2).second);
        }
        EXPECT_EQ(schools.size(), 8u);
        const OnAirGameLeagueInstance& main = league.GetGames({3, day}).front().Info;
        inMainGame.insert({main.School_1, main.School_2});
    }
    // 8 schools with 7 opponents each, at home: 8 * 7 = 56. With 4 games a day that fills 14 days.
    EXPECT_EQ(meetings.size(), 56u);
    for (const auto& [schools, count] : meetings) EXPECT_EQ(count, 1);
    // The first game of a day is the main one, and over a season no school may be left out of it.
    EXPECT_EQ(inMainGame.size(), 8u);
    // A day beyond the season has no games and is no error.
    EXPECT_TRUE(league.GetGames({3, league.GetSeasonDays() + 1}).empty());
}

TEST_F(OnAirLeagueTest, ADayLastsUntilItsLongestGameEnds) {
    OnAirLeague league;
    OnAirGameSeasonInstance season = league.GetSeason(4);
    // The games of a day start together, so the day ends with the longest of them and not with the
    // last in the list.
    auto endOf = [&](int32_t day) {
        int32_t longest = 0;
        for (const auto& game : league.GetGames({4, day})) longest = std::max(longest, game.Info.PlayTime);
        return season.GetGameStartDateTime(day).AddSeconds(longest);
    };
    int32_t last = league.GetSeasonDays();
    // The second in which the longest game ends still belongs to its day, the next one to the day
    // after. After the last day the next season's first day counts at once, although that season
    // has not started yet.
    const std::pair<DateTime, Day> cases[] = {
        {DateTime(2020, 1, 1), {1, 1}},  // before the first game of all
        {season.StartDate, {4, 1}},
        {endOf(1), {4, 1}},
        {endOf(1).AddSeconds(1), {4, 2}},
        {endOf(last), {4, last}},
        {endOf(last).AddSeconds(1), {5, 1}},
        {season.EndDate.AddHours(1), {5, 1}},
        {league.GetSeason(5).StartDate, {5, 1}},
    };
    for (const auto& [time, day] : cases) EXPECT_EQ(league.GetToday(time), day) << time.ToString();
}

// Also when its seasons are over, and whenever somebody asks.
TEST_F(OnAirLeagueTest, LivePlayersKeepWhatTheyHaveReached) {
    const auto& [classId, info] = *InfoManager::VyrTvUnitInfos().begin();
    OnAirLeague league;
    int32_t level = 0;
    // Goes two seasons past the end, where a level worked out only from running seasons would fall
    // back to 0.
    for (uint32_t season = info->StartSeasonId; season <= info->EndSeasonId + 2; season++) {
        int32_t now = GetTvUnitLevel(league, classId, league.GetSeason(season).StartDate);
        EXPECT_GE(now, level) << season;
        EXPECT_LE(now, info->MaxLevel);
        level = now;
    }
    EXPECT_EQ(level, info->MaxLevel);
    // Asked last although it lies first in time. What was counted for later seasons must not leak
    // into an earlier answer.
    EXPECT_EQ(GetTvUnitLevel(league, classId, league.GetSeason(info->StartSeasonId).StartDate), 0);
}

using TvUnitGrowthTest = ServerFixture;

TEST_F(TvUnitGrowthTest, IsKeptWithTheAccountsAndCountedAnewForOtherTables) {
    while (server->Accounts().Growth().empty()) Step();
    // Counting takes the server several steps, hence the wait before. The bytes are copied because
    // they belong to a server that is replaced in the loop below.
    const ConstBytes counted = server->Accounts().Growth();
    const std::vector<uint8_t> kept(counted.begin(), counted.end());
    const int32_t classId = InfoManager::VyrTvUnitInfos().begin()->first;
    const int8_t level = static_cast<int8_t>(GetTvUnitLevel(server->League(), classId, now));
    constexpr size_t fingerprintAt = 0, levelAt = 25;  // of the first one
    // Guards the offset. If the layout changes, the test stops here and does not go on to alter
    // some other byte.
    ASSERT_EQ(static_cast<int8_t>(kept[levelAt]), level);

    std::vector<uint8_t> higher = kept;
    // A level that counting would never give, so the result tells whether the kept bytes were used
    // or counted again.
    higher[levelAt] += 2;
    std::vector<uint8_t> ofOtherTables = higher, cut(higher.begin(), higher.end() - 1);
    ofOtherTables[fingerprintAt]++;
    // Only the whole growth with the right fingerprint is believed and gives level + 2. With
    // another fingerprint, one byte short or empty, it is thrown away and counted anew, which
    // gives level.
    const std::pair<std::vector<uint8_t>, int8_t> cases[] = {
        {higher, level + 2}, {ofOtherTables, level}, {cut, level}, {{}, level}};
    for (const auto& [growth, expected] : cases) {
        server->Accounts().KeepGrowth(growth);
        InfoManager::DropReplaced();  // and with it what was counted
        Start();
        Step();
        EXPECT_EQ(GetTvUnitLevel(server->League(), classId, now), expected) << growth.size();
    }
}

TEST_F(OnAirLeagueTest, GamesGoTheSameWayAtEveryStart) {
    std::map<int32_t, bool> wins;  // when nobody looks on
    for (const auto& school : InfoManager::VyrLeagueInfos().At(VyrLeagueInfo::LeagueClassId)->SchoolDatas)
        wins[school.SchoolId] = OnAirLeague().HasWon(school.SchoolId, {2, 5}).value();
    OnAirLeague::Games games = OnAirLeague().GetGames({2, 5});
    for (const auto& game : games) {
        bool isWonByFirst = game.Result.SetScore_1 > game.Result.SetScore_2;
        // A game that is looked at must end the way it was already told for both of its schools.
        EXPECT_EQ(wins[game.Info.School_1], isWonByFirst);
        EXPECT_EQ(wins[game.Info.School_2], !isWonByFirst);
    }
    InfoManager::DropReplaced();  // and with it what was played
    // Moves the shared random numbers on. A game that drew from them, and not from its own season
    // and day, would now go differently.
    QzRandom::Next(100);
    OnAirLeague::Games again = OnAirLeague().GetGames({2, 5});
    ASSERT_EQ(games.size(), again.size());
    for (size_t i = 0; i < games.size(); i++) EXPECT_TRUE(games[i].Notices == again[i].Notices) << i;
    // Keeps the comparison above honest: it would also hold if one and the same game were played
    // everywhere.
    EXPECT_NE(games[0].Notices, games[1].Notices);
}

TEST_F(OnAirLeagueTest, WhatIsToldFollowsTheDay) {
    auto askInfo = [&] { return AskGame<ResponseOnAirGetInfo>(RequestOnAirGetInfo()); };
    ResponseOnAirGetInfo info = askInfo();  // at noon
    uint32_t season = info.Season->SeasonId;
    uint8_t today = static_cast<uint8_t>(info.CurrentDayId);
    // The checks below need a day that has already been played in this season.
    ASSERT_GT(today, 1);
    uint32_t gameId = info.Games[0]->GameId;
    DateTime start = info.Season->GetGameStartDateTime(today);
    EXPECT_EQ(start, DateTime(2024, 3, 5, 20));
    EXPECT_EQ(info.ExSeason->SeasonId, season - 1);

    auto lineUps = Ask<WebResponseOnAirGetDayMatchUnits>(WebRequestOnAirGetDayMatchUnits{season, gameId});
    // Two schools with 11 players each, and one coach for each school.
    EXPECT_EQ(lineUps.UnitList.size(), 22u);
    EXPECT_EQ(lineUps.CoachList.size(), 2u);
    // It is noon and the game starts at 20:00. The line-ups are told beforehand, the course and
    // the result are not.
    Ask<WebResponseOnAirGetPlayData>(WebRequestOnAirGetPlayData{season, gameId, false},
                                     WebPacketResult::OnAirGameIsNotStartedYet);
    Ask<WebResponseOnAirGetDayResult>(WebRequestOnAirGetDayResult{season, today},
                                      WebPacketResult::OnAirGameIsNotStartedYet);
    Ask<WebResponseOnAirGetDayMatchUnits>(WebRequestOnAirGetDayMatchUnits{season + 1, gameId},
                                          WebPacketResult::OnAirSeasonNotSame);

    // The clock leaps by hours, so the key must be dropped with it for the next question to get a
    // fresh one.
    auto goTo = [&](DateTime time) {
        now = time;
        http.SetTempKey({});  // the old one has expired
    };
    goTo(start.AddMinutes(5));
    auto data = Ask<WebResponseOnAirGetPlayData>(WebRequestOnAirGetPlayData{season, gameId, false});
    double seconds = 0;
    // Overwritten by each set result on the way, so that the last one remains, with the final
    // score.
    VyrBattleActionResultSetResult end{};
    for (const auto& notice : data.GetNoticeList()) {
        seconds += notice->GetPlayTimeSeconds();
        for (const IBattleActionResult& action : *notice) {
            if (const auto* set = action.To<VyrBattleActionResultSetResult>()) end = *set;
        }
    }
    // The notices together last as long as the game is announced to, give or take the rounding.
    EXPECT_NEAR(seconds, info.Games[0]->PlayTime, 1.5);
    auto results = Ask<WebResponseOnAirGetDayResult>(WebRequestOnAirGetDayResult{season, today}).GameResults;
    ASSERT_EQ(results.size(), info.Games.size());
    // The result page and the course of the game are two answers about one game and must agree.
    EXPECT_EQ(results[0]->SetScore_1, end.SetScoreA);
    EXPECT_EQ(results[0]->SetScore_2, end.SetScoreB);
    EXPECT_GE(std::max(results[0]->FinalSetScore_1, results[0]->FinalSetScore_2), 15);

    // Today's game counts for the season from tomorrow on.
    auto schools = Ask<WebResponseOnAirGetSeasonSchoolRecords>(WebRequestOnAirGetSeasonSchoolRecords{season});
    EXPECT_EQ(schools.CheckDayId, today - 1);
    // A school plays once a day, so on day 5, for example, wins and losses add up to 4.
    for (const auto& school : schools.SchoolDataList) EXPECT_EQ(school->Win + school->Lose, today - 1);
    auto units = Ask<WebResponseOnAirGetSeasonUnitRecords>(WebRequestOnAirGetSeasonUnitRecords{season});
    EXPECT_EQ(units.UnitRecords.size(), 8u * 11);
    auto before =
        Ask<WebResponseOnAirGetSeasonSchoolRecords>(WebRequestOnAirGetSeasonSchoolRecords{season - 1});
    // The season before is over, so its records take in all of its 14 days.
    EXPECT_EQ(before.CheckDayId, 14);
    // The day before a season's first one is the last one of the season before.
    EXPECT_EQ(
        Ask<WebResponseOnAirGetDayResult>(WebRequestOnAirGetDayResult{season - 1, 0}).GameResults.size(), 4u);

    // By now the longest game has ended and the league has moved on to the next day, so the game
    // is no longer found.
    goTo(start.AddHours(2));
    EXPECT_EQ(askInfo().CurrentDayId, today + 1);
    Ask<WebResponseOnAirGetPlayData>(WebRequestOnAirGetPlayData{season, gameId, false},
                                     WebPacketResult::OnAirGameNotFound);
}

}  // namespace
}  // namespace vyr
