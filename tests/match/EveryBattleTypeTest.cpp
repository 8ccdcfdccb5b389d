// Each kind of match can be set up with the league that comes with the game, and played to its end.
#include <gtest/gtest.h>

#include "LoadedLeague.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/records/PlayerInstance.h"
#include "data/records/TournamentInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/TournamentInfo.h"
#include "data/tables/UnitInfo.h"
#include "match/TestPlayer.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr {
namespace {

// Holds two players and one match that is used again and again: a test sets up a kind of match,
// lets Play run it, and calls Recycle before the next set-up.
class EveryBattleType : public LoadedLeague {
  protected:
    // A player with the usual units and a coach of a school.
    struct Owner : TestPlayer {
        Owner(uint32_t id, int32_t school) : TestPlayer(id, school) {
            for (const auto& [unitId, unit] : Units) {
                unit->SetBorned(true);
                unit->SetTotalExp(100000);
            }
            auto coach = std::make_shared<CoachInstance>();
            coach->SetNewCoach(InfoManager::CoachInfos().begin()->first, true);
            // Made from the player's id, 150 for the first and 250 for the second, so that their
            // coaches differ. It must be set before the deck and the list of coaches take it over.
            coach->SetId(id * 100 + 50);
            Deck.CoachId = coach->Id();
            Coaches.Add(coach->Id(), coach);
        }
    };

    // Belongs between a set-up and Recycle. The match runs without input and must have a winner. A
    // side must have attack strength exactly when it has a DbId; one with DbId 0 must have none.
    void Play(BattleType type) {
        EXPECT_EQ(Battle.BattleType(), type);
        Battle.PlayAutoMatch();
        EXPECT_NE(Battle.WinTeam(), 0);
        for (const VyrBattlePlayerArg& player : Battle.PlayerArgs())
            EXPECT_EQ(player.DeckAtk > 0, player.DbId != 0);
    }

    // A fixed moment instead of the clock, so that whatever depends on the date is the same in
    // each run.
    const DateTime now{2024, 5, 1, 12};
    Owner one{1, 1}, two{2, 2};
    VyrBattlePlay Battle{11};
};

TEST_F(EveryBattleType, OfStages) {
    for (const auto& [id, stage] : InfoManager::StageInfos()) {
        SCOPED_TRACE(id);
        BattleType type = stage->IsTutoStage ? BattleType::Tutorial : BattleType::Story;
        Battle.SetStage(one.Squad(), *stage, nullptr, now, type);
        Play(type);
        // Called to see that the stars can be worked out for each stage; the number isn't
        // compared. It comes before Recycle, while the played match is still there.
        Battle.GetStageClearStar();
        Battle.Recycle();
    }
}

// He never serves, whoever is left to do it.
TEST_F(EveryBattleType, OfSixWithALiberoAndNobodyOnTheBench) {
    // An index into the deck, counted from 0; the check below ends the test if another position
    // stands there.
    constexpr int libero = 6;
    Array<uint64_t> all = one.Deck.UnitIds;
    ASSERT_EQ(one.Units.At(all[libero])->Info->Position, Position::Li);
    for (int place : {0, 1, 2}) {
        SCOPED_TRACE(place);
        one.Deck.UnitIds = all;
        one.Deck.SetUnit(place, all[libero]);
        // Empties places 6 to 11, among them the one the libero came from, so he is in the team
        // once and nobody can come in for him.
        for (int bench = 6; bench < 12; bench++) one.Deck.SetUnit(bench, 0);
        Battle.SetPvp(one.Squad(), nullptr, two.Squad(), now);
        Play(BattleType::Pvp);
        Battle.Recycle();
    }
}

TEST_F(EveryBattleType, OfPlayers) {
    // Static and so shared by all matches, which is why it is set back at the end.
    VyrBattlePlay::UseSchoolCollection = true;
    Battle.SetPvp(one.Squad(), nullptr, two.Squad(), now);
    Play(BattleType::Pvp);
    Battle.Recycle();
    Battle.SetDailyMatch(one.Squad(), nullptr, two.Squad(), now);
    Play(BattleType::DailyMatch);
    Battle.Recycle();
    Battle.SetRealPvp(one.Squad(), nullptr, two.Squad(), nullptr, now, BattleType::FriendPvp);
    Play(BattleType::FriendPvp);
    Battle.Recycle();
    Battle.SetTrainingMatch(one.Squad(), now);
    Play(BattleType::Training);
    VyrBattlePlay::UseSchoolCollection = false;
}

TEST_F(EveryBattleType, OfTournaments) {
    TournamentInstance tournament;
    tournament.Seed = 5;
    tournament.MatchDate = now;
    for (const auto& [level, info] : InfoManager::TournamentInfos()) {
        tournament.TournamentLevel = static_cast<uint8_t>(level);
        // The loop counts in the record itself, because the set-up gets the round from there.
        // Rounds run from 0 to TotalRound - 1.
        for (tournament.Round = 0; tournament.Round < info->TotalRound; tournament.Round++) {
            SCOPED_TRACE(std::to_string(level) + ", round " + std::to_string(tournament.Round));
            Battle.SetTournament(one.Squad(), nullptr, tournament, now);
            Play(BattleType::Tournament);
            Battle.Recycle();
        }
    }
}

TEST_F(EveryBattleType, OfDailyStages) {
    DailyStageInstance::UnitsByClass units(Present);
    DailyStageInstance::CoachesByClass coaches(Present);
    // The daily stage takes units and coaches by class, while the player keeps them by id.
    for (const auto& [id, unit] : one.Units) units.Add(unit->ClassId(), unit);
    for (const auto& [id, coach] : one.Coaches) coaches.Add(coach->ClassId(), coach);
    DailyStageInstance stage;
    stage.DivisionIndex = 1;
    // The moment and the player's level decide on two schools, and each has to turn up as the
    // school of the first side.
    auto schools = DailyStageInstance::GetCurrentMatchSchoolData(now, one.Player.Level());
    for (int32_t school : {schools.School_1, schools.School_2}) {
        Battle.SetDailyStage(one.Player, units, coaches, stage, school, now);
        EXPECT_EQ(Battle.PlayerArgs()[0].SchoolId, school);
        Play(BattleType::DailyStage);
        Battle.Recycle();
    }
    // An index without a division has to fail during the set-up, before anything is played.
    stage.DivisionIndex = 99;
    EXPECT_THROW(Battle.SetDailyStage(one.Player, units, coaches, stage, schools.School_1, now), DataError);
}

}  // namespace
}  // namespace vyr
