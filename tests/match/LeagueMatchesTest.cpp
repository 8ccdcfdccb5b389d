// The balance of the league that comes with the game, in broad bounds.
#include <gtest/gtest.h>

#include "LoadedLeague.h"
#include "core/common/QzRandom.h"
#include "data/load/InfoManager.h"
#include "data/records/StageInstances.h"
#include "data/records/TournamentInstance.h"
#include "data/tables/ClanBuffInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/DailyStageInfo.h"
#include "data/tables/MyRoomObjectInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/TournamentInfo.h"
#include "data/tables/VyrLeagueInfo.h"
#include "match/TestPlayer.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr {
namespace {

// Plays whole automatic matches with the loaded tables and checks them against broad limits
// instead of exact results. Each battle reports through notices, from which Keep takes the points
// of a set when it ends and appends them to Sets; the tests then look at Sets or at the winning
// team. A new fixture is made for each test, so Sets starts empty and the free random numbers
// start from the same seed, but within a test the sets of its matches pile up. One test plays
// nothing and only compares the buffs named in the tables.
struct Set {
    int32_t Winner, Loser;  // points
};

class LeagueMatches : public LoadedLeague {
  protected:
    // From which the conditions of the units are drawn.
    LeagueMatches() { QzRandom::Return(std::make_unique<SeededRandom>(1)); }

    // Answers whether the first school wins.
    bool Play(const VyrLeagueInfo::SchoolData& first, const VyrLeagueInfo::SchoolData& second, int32_t seed) {
        // The callback writes into the fixture, which outlives the battle, a local of this method.
        VyrBattlePlay battle(seed, [this](const VyrBattleNotice& notice, uint32_t) { Keep(notice); });
        // A constant answer, so that free choices bring no chance into the match.
        battle.SetFreeChoice([](int32_t) { return 0; });
        // All are in their usual condition: by itself the match rolls for it, each time anew.
        std::array<std::vector<uint8_t>, 2> conditions{std::vector<uint8_t>(first.Units.size(), 2),
                                                       std::vector<uint8_t>(second.Units.size(), 2)};
        // Only the address of the conditions is handed over, so the array is kept until the match
        // has been played. The first school is team 1, which the return value depends on.
        battle.SetRandomMatch(first, second, DateTime(2024, 5, 1, 12), &conditions);
        battle.PlayAutoMatch();
        return battle.WinTeam() == 1;
    }

    // In the order of play and never cleared, so back() is the set that ended last, whichever
    // match it belongs to.
    std::vector<Set> Sets;

    // Goes through the results in order and remembers the latest score until a set result turns it
    // into an entry. The score has to come before its set result, or the set would be entered with
    // older points.
    void Keep(const VyrBattleNotice& notice) {
        for (const IBattleActionResult& result : notice) {
            if (const auto* score = result.To<VyrBattleActionResultScore>()) _score = *score;
            const auto* set = result.To<VyrBattleActionResultSetResult>();
            // A set result of 0:0 says that nobody has won a set yet, so it ends none.
            bool isOver = set && set->SetScoreA + set->SetScoreB > 0;
            // Whose points they are is dropped: 23:25 and 25:23 both become a winner of 25 and a
            // loser of 23.
            if (isOver)
                Sets.push_back(
                    {std::max(_score.ScoreA, _score.ScoreB), std::min(_score.ScoreA, _score.ScoreB)});
        }
    }

  private:
    // A field and not a local, so that a set result still finds its score if the two come in
    // different notices.
    VyrBattleActionResultScore _score;
};

TEST_F(LeagueMatches, HaveTheScoresOfVolleyball) {
    const auto& schools = InfoManager::VyrLeagueInfos().At(VyrLeagueInfo::LeagueClassId)->SchoolDatas;
    ASSERT_EQ(schools.size(), 8U);
    for (const auto& first : schools) {
        for (const auto& second : schools) {
            // Each pair meets twice with the sides exchanged, which makes 8 * 7 = 56 matches. The
            // seed differs between the two: 35 for 3 against 5, and 53 for the return match.
            if (first.SchoolId != second.SchoolId) Play(first, second, first.SchoolId * 10 + second.SchoolId);
        }
    }
    double winners = 0, losers = 0;
    for (const Set& set : Sets) {
        // 25:23 passes and 25:24 does not; past 25 the lead must be exactly two, so 27:25 passes
        // and 28:25 does not. A winner below 25 fails in the second branch.
        EXPECT_TRUE(set.Winner == 25 ? set.Loser < 24 : set.Winner > 25 && set.Winner - set.Loser == 2)
            << set.Winner << ":" << set.Loser;
        winners += set.Winner, losers += set.Loser;
    }
    // Without any set the averages would be 0 / 0, which is NaN, and each comparison below would
    // fail instead of passing unnoticed.
    auto count = static_cast<double>(Sets.size());
    EXPECT_LT(winners / count, 26.5);
    EXPECT_GT(losers / count, 16);
    EXPECT_LT(losers / count, 23);
}

TEST_F(LeagueMatches, AreWonByTheStrongerSchoolMoreOftenButNotAlways) {
    // best and worst are the ids of schools, not places in a ranking.
    constexpr int32_t matches = 40, best = 7, worst = 2;
    const VyrLeagueInfo& league = *InfoManager::VyrLeagueInfos().At(VyrLeagueInfo::LeagueClassId);
    int32_t wins = 0;
    for (int32_t i = 0; i < matches; i++)
        wins += Play(league.GetSchoolData(best), league.GetSchoolData(worst), i);
    // 40 * 6 / 10 is 24, so 25 to 39 wins pass.
    EXPECT_GT(wins, matches * 6 / 10);
    EXPECT_LT(wins, matches);
}

// A unit has one buff of a group: what a coach, a clan or a trophy gives for the whole match would end with the
// next special, or with each other.
TEST_F(LeagueMatches, LetNoBuffTakeThePlaceOfAnothersOne) {
    std::map<int32_t, std::string> givers;  // of each group
    auto note = [&](int32_t buffClassId, const std::string& giver) {
        int32_t groupId = InfoManager::BuffInfos().At(buffClassId)->GroupId;
        // emplace leaves an existing entry alone and returns it, so the name compared is that of
        // the first giver. Once a coach has a group, a second coach may use it too, but a clan
        // buff of that group fails.
        EXPECT_EQ(givers.emplace(groupId, giver).first->second, giver) << "buff " << buffClassId;
    };
    for (const auto& [id, coach] : InfoManager::CoachInfos()) note(coach->BuffClassId, "coach");
    for (const auto& [id, buff] : InfoManager::ClanBuffInfos()) {
        // Relies on the order of the enum: from this type on, BuffTypeValue is taken as the id of
        // a buff.
        if (buff->PlayerBuffType >= PlayerBuffType::BattleBuffNormalBuffFan) note(buff->BuffTypeValue, "clan");
    }
    for (const auto& [id, object] : InfoManager::MyRoomObjectInfos()) {
        if (object->BattleBuff) note(object->BattleBuff->BuffClassId, "room");
    }
    for (const auto& [id, skill] : InfoManager::SkillInfos()) {
        for (const SkillInfo::BuffData& buff : skill->BuffDatas) note(buff.BuffClassId, "skill");
        bool givesBuffs = skill->Type <= SkillInfo::SkillType::Toss;  // attacks, blocks and specials never do
        EXPECT_TRUE(givesBuffs || skill->BuffDatas.empty()) << "skill " << id;
        // Specials name their buffs among their effects, so those are looked through separately.
        // They count as "skill" too, which means that buffs from different skills may share a
        // group.
        if (skill->Type != SkillInfo::SkillType::Special) continue;
        for (const auto& effect : skill->GetData<SkillInfo::DataSpecial>()->Datas) {
            if (const auto* buff = effect->To<SkillInfo::SpecialAddBuff>()) note(buff->BuffClassId, "skill");
        }
    }
}

TEST_F(LeagueMatches, CanBePlayedOnEveryStage) {
    TestPlayer player(7, 1);
    for (const auto& [id, stage] : InfoManager::StageInfos()) {
        SCOPED_TRACE(id);
        VyrBattlePlay battle(id, [this](const VyrBattleNotice& notice, uint32_t) { Keep(notice); });
        battle.SetFreeChoice([](int32_t) { return 0; });
        battle.SetStage(player.Squad(), *stage, nullptr, DateTime(2024, 5, 1), BattleType::Story);
        battle.PlayAutoMatch();
        // The winner may have more points than WinScore, but not fewer. Sets still holds the
        // earlier stages, so this counts on the match just played having ended a set.
        EXPECT_GE(Sets.back().Winner, stage->WinScore);
        EXPECT_LT(Sets.back().Loser, Sets.back().Winner);
        // The player's team has to win the tutorial stages; on the others either side may.
        if (stage->IsTutoStage) EXPECT_EQ(battle.WinTeam(), 1);
    }
}

TEST_F(LeagueMatches, CanBePlayedInEveryCompetition) {
    TestPlayer player(7, 1), other(8, 5);
    DateTime date(2024, 5, 1);
    // The competitions differ only in how the battle is set up, so that step is passed in, and
    // each call gets a fresh battle with the seed 5. Which team wins is left open, but one of them
    // must.
    auto play = [&](auto setUp) {
        VyrBattlePlay battle(5, [this](const VyrBattleNotice& notice, uint32_t) { Keep(notice); });
        battle.SetFreeChoice([](int32_t) { return 0; });
        setUp(battle);
        battle.PlayAutoMatch();
        EXPECT_TRUE(battle.WinTeam() == 1 || battle.WinTeam() == 2);
    };
    play([&](VyrBattlePlay& battle) { battle.SetTrainingMatch(player.Squad(), date); });
    play([&](VyrBattlePlay& battle) { battle.SetDailyMatch(player.Squad(), nullptr, other.Squad(), date); });
    play([&](VyrBattlePlay& battle) { battle.SetPvp(player.Squad(), nullptr, other.Squad(), date); });
    play([&](VyrBattlePlay& battle) {
        battle.SetRealPvp(player.Squad(), nullptr, other.Squad(), nullptr, date, BattleType::RealPvp);
    });

    for (const auto& [id, cup] : InfoManager::TournamentInfos()) {
        TournamentInstance tournament;
        // The id of the cup serves as its level and has to fit into a byte.
        tournament.TournamentLevel = static_cast<uint8_t>(id);
        // The round goes up whoever wins, so a defeat does not cut the cup short. Nothing else is
        // advanced here, so the loop ends only because IsAllClear follows from Round.
        for (; !tournament.IsAllClear(); tournament.Round++) {
            SCOPED_TRACE("cup " + std::to_string(id) + ", round " + std::to_string(tournament.Round));
            play([&](VyrBattlePlay& battle) {
                battle.SetTournament(player.Squad(), nullptr, tournament, date);
            });
        }
    }

    const auto& schools = DailyStageInstance::GetCurrentMatchSchoolData(date, 1);
    for (const auto& division : InfoManager::DailyStageInfo().Divisions) {
        DailyStageInstance daily;
        daily.DivisionIndex = static_cast<int8_t>(division.DivisionIndex);
        // WinStep moves on after a defeat as well, so every stage of the division is reached, once
        // against each of the two schools of the day.
        for (daily.WinStep = 0; daily.WinStep < std::ssize(division.StageDatas); daily.WinStep++) {
            SCOPED_TRACE("division " + std::to_string(division.DivisionIndex) + ", step " +
                         std::to_string(daily.WinStep));
            for (int32_t school : {schools.School_1, schools.School_2}) {
                play([&](VyrBattlePlay& battle) {
                    battle.SetDailyStage(player.Player, {}, {}, daily, school, date);
                });
            }
        }
    }
}

}  // namespace
}  // namespace vyr
