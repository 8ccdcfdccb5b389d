// What holds in every match, whatever is drawn.
#include <gmock/gmock.h>

#include "match/League.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr {
namespace {

using ::testing::UnorderedElementsAreArray;

// Plays broadcast matches of the two schools and keeps what they told.
class Broadcast {
  public:
    // The callback captures this, so a Broadcast has to stay where it was built. The battle is
    // declared as the last member, which means that the lists and the scratch buffer exist before
    // it can tell anything.
    explicit Broadcast(int32_t seed)
        : _battle(seed, [this](const VyrBattleNotice& notice, uint32_t) { Keep(notice); }) {
        // Free choices are answered with 0 whatever the argument, so two broadcasts can differ by
        // their seed but not by this answer.
        _battle.SetFreeChoice([](int32_t) { return 0; });
    }

    // Both lists are emptied first, so they hold one match at a time. The battle itself is kept,
    // and the returned reference lives as long as this object.
    VyrBattlePlay& Play(const League& league) {
        Notices.clear();
        Bytes.clear();
        _battle.SetRandomMatch(league.School(1), league.School(2), League::Date(), &League::Conditions());
        _battle.PlayAutoMatch();
        return _battle;
    }
    void Recycle() { _battle.Recycle(); }

    std::vector<VyrBattleNotice> Notices;
    std::vector<uint8_t> Bytes;

  private:
    // Bytes strings the written notices together in the order they were told, without separators.
    // Comparing two Bytes therefore compares two whole matches, their order included.
    void Keep(const VyrBattleNotice& notice) {
        Notices.push_back(notice.Copy(_scratch));
        std::vector<uint8_t> written = ToBytes(notice);
        Bytes.insert(Bytes.end(), written.begin(), written.end());
    }

    std::array<uint8_t, 8192> _scratch;
    VyrBattlePlay _battle;
};

// Follows the notices of one match as a referee would.
class Referee {
  public:
    // The teams, the liberos and the scores carry over from one notice to the next. One Referee
    // therefore serves one match and must be given its notices from the first on.
    void Follow(const VyrBattleNotice& notice) {
        EXPECT_TRUE(notice.NoticeCount >= 1 && notice.NoticeCount <= VyrBattlePlay::MaxNotice);
        for (const IBattleActionResult& result : notice) {
            if (const auto* units = result.To<VyrBattleActionResultInitUnit>()) Meet(*units);
            if (const auto* rotate = result.To<VyrBattleActionResultRotate>()) Check(*rotate);
            // A libero may not serve. Meet has to have seen the units before this check can catch
            // one.
            if (const auto* ready = result.To<VyrBattleActionResultReadyServe>())
                EXPECT_FALSE(_liberos.contains(ready->ServerId));
            const auto* attack = result.To<VyrBattleActionResultAttack>();
            if (attack && attack->Result == GameResultAttack::ToPerfectReceive)
                EXPECT_NE(attack->BlockSkillClassId, 0) << "without a block it would be a fourth touch";
            if (const auto* score = result.To<VyrBattleActionResultScore>()) Check(*score);
            if (const auto* set = result.To<VyrBattleActionResultSetResult>()) Check(*set);
        }
    }
    const std::array<int, 2>& Totals() const { return _totals; }
    int Sets() const { return _sets; }

  private:
    // Team is 1 or 2 and becomes the index 0 or 1. The position comes from the unit table by
    // ClassId, while the checks later know a unit by its Id.
    void Meet(const VyrBattleActionResultInitUnit& units) {
        for (const VyrBattleUnitArg& unit : units.Units) {
            _teams[unit.Team - 1u].push_back(unit.Id);
            if (InfoManager::UnitInfos().At(unit.ClassId)->Position == Position::Li) _liberos.insert(unit.Id);
        }
    }
    // A rotation may change the places but not the people, so the order is ignored while a lost,
    // foreign or doubled id fails.
    void Check(const VyrBattleActionResultRotate& rotate) {
        EXPECT_THAT(rotate.UnitsTeamA.Items(), UnorderedElementsAreArray(_teams[0]));
        EXPECT_THAT(rotate.UnitsTeamB.Items(), UnorderedElementsAreArray(_teams[1]));
    }
    void Check(const VyrBattleActionResultScore& score) {
        std::array<int, 2> now = {score.ScoreA, score.ScoreB};
        if (now == std::array{0, 0}) return;  // the match begins
        // After 12 : 10, a result of 12 : 11 gives 23 - 22 = 1 point.
        int points = now[0] + now[1] - _scores[0] - _scores[1];
        EXPECT_EQ(points, 1);
        // The sum alone is not enough: from 12 : 10 to 14 : 9 it also grows by one, but a team
        // would have lost a point.
        EXPECT_TRUE(now[0] >= _scores[0] && now[1] >= _scores[1]);
        // Exactly one side has grown by now, so looking at the first team tells who scored.
        _totals[now[0] > _scores[0] ? 0 : 1]++;
        _scores = now;
    }
    void Check(const VyrBattleActionResultSetResult& set) {
        // At 0 : 0 no set has been finished, so there is no final score to judge.
        if (set.SetScoreA + set.SetScoreB == 0) return;
        int best = std::max(_scores[0], _scores[1]), lead = std::abs(_scores[0] - _scores[1]);
        // 25 : 23 passes by the first half and 27 : 25 by the second. 25 : 24 fails for its lead,
        // and 28 : 25 fails because the set was already decided at 27 : 25.
        EXPECT_TRUE((best == 25 && lead >= 2) || (best > 25 && lead == 2))
            << _scores[0] << " : " << _scores[1];
        // Each finished set adds one to the sum, as in 1 : 0, 1 : 1, 2 : 1, so a set told twice or
        // left out shows here.
        EXPECT_EQ(set.SetScoreA + set.SetScoreB, ++_sets);
        EXPECT_EQ(set.IsEndGame, std::max(set.SetScoreA, set.SetScoreB) == 2);
        // The next set is counted from 0 : 0. The totals are left alone, since they cover the
        // whole match.
        _scores = {};
    }

    std::array<std::vector<uint32_t>, 2> _teams;
    std::set<uint32_t> _liberos;
    std::array<int, 2> _scores{};
    std::array<int, 2> _totals{};
    int _sets = 0;
};

// The 25 points and 2 sets given here are the same numbers the Referee expects, so both have to be
// changed together.
const League::Documents twoSets = {
    {"battlerule",
     R"(<BattleRule><Rule BattleType="OnAir" FinalScore="25" FinalSetScore="2" UseDeuce="True"/></BattleRule>)"}};

// Sixty seeds are played with the same league. What the Referee adds up from the notices must
// agree with what the battle says of itself, so neither side is taken at its word.
TEST(WholeMatch, KeepsTheRulesOfTheGame) {
    League league(twoSets);
    std::set<int> sets;
    std::array<int, 2> wins{};
    for (int32_t seed = 1; seed <= 60; seed++) {
        SCOPED_TRACE(seed);
        Broadcast broadcast(seed);
        const VyrBattlePlay& battle = broadcast.Play(league);
        Referee referee;
        for (const VyrBattleNotice& notice : broadcast.Notices) referee.Follow(notice);
        EXPECT_EQ(referee.Totals()[0], battle.TotalScores()[0]);
        EXPECT_EQ(referee.Totals()[1], battle.TotalScores()[1]);
        // The end of the game has to be the very last result of the last notice. The pointer is
        // null for another kind of result, hence the ASSERT before it is used.
        const auto* end = (broadcast.Notices.back().end() - 1)->To<VyrBattleActionResultEndGame>();
        ASSERT_TRUE(end);
        EXPECT_EQ(end->WinTeam, battle.WinTeam());
        EXPECT_EQ(end->UnitRecords.size(), 16u);
        sets.insert(referee.Sets());
        wins[battle.WinTeam() - 1u]++;
    }
    EXPECT_EQ(sets, (std::set{2, 3}));  // both kinds of matches came up
    // If one team won with each seed, the checks above would have seen only half of the cases.
    EXPECT_TRUE(wins[0] > 0 && wins[1] > 0);
}

// Three separate battles share one league, so nothing but the seed tells them apart. The third one
// shows that the seed matters at all.
TEST(WholeMatch, IsTheSameForTheSameSeed) {
    League league;
    Broadcast first(7), again(7), other(8);
    first.Play(league);
    again.Play(league);
    other.Play(league);
    EXPECT_EQ(first.Bytes, again.Bytes);
    EXPECT_NE(first.Bytes, other.Bytes);
}

// Client and server play the same match only if both draw the same numbers in the same order. When this
// number changes without a change of tests/match/League.h, they no longer do.
TEST(WholeMatch, IsAsItHasAlwaysBeen) {
    League league;
    Broadcast broadcast(7);
    broadcast.Play(league);
    // This is the 32-bit FNV-1a hash: each byte is mixed in by xor before the multiplication, and
    // the product wraps around in uint32_t. A change in the order of the bytes changes the sum as
    // well.
    uint32_t sum = 2166136261;
    for (uint8_t byte : broadcast.Bytes) sum = (sum ^ byte) * 16777619;
    EXPECT_EQ(sum, 1002112246u);
}

// Nobody chooses cards there: each contact takes one as it is played.
TEST(WholeMatch, CanBeSimulatedRightAfterItsSetUp) {
    League league;
    for (int32_t seed = 1; seed <= 40; seed++) {
        SCOPED_TRACE(seed);
        VyrBattlePlay battle(seed);
        // This takes the last choice where Broadcast takes the first, so the other end of the
        // range is tried too.
        battle.SetFreeChoice([](int32_t count) { return count - 1; });
        battle.SetRandomMatch(league.School(1), league.School(2), League::Date(), &League::Conditions());
        battle.SimulateImmediately();
        EXPECT_NE(battle.WinTeam(), 0);
    }
}

TEST(WholeMatch, StartsAnewAfterRecycling) {
    League league;
    Broadcast broadcast(7);
    broadcast.Play(league);
    // The bytes are copied because the next Play empties both lists.
    std::vector<uint8_t> firstBytes = broadcast.Bytes;
    std::vector<uint8_t> firstUnits = ToBytes(broadcast.Notices[1]);
    // The seed is not set again, so the second match differs although the units get the ids they
    // had before.
    broadcast.Recycle();
    broadcast.Play(league);
    EXPECT_EQ(ToBytes(broadcast.Notices[1]), firstUnits);  // with the same ids
    EXPECT_NE(broadcast.Bytes, firstBytes);                // the generator went on
}

}  // namespace
}  // namespace vyr
