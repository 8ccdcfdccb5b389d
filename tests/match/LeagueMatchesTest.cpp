// The balance of the league that comes with the game, in broad bounds.
#include <gtest/gtest.h>

#include "core/common/Log.h"
#include "data/records/Records.h"
#include "data/tables/InfoManager.h"
#include "data/tables/VyrLeagueInfo.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr {
namespace {

struct Set {
    int32_t Winner, Loser;  // points
};

class LeagueMatches : public testing::Test {
  protected:
    static void SetUpTestSuite() {
        Log::SetQuiet(true);
        InitRecords();
        InfoManager::Clear();
        InfoManager::Init(InfoManager::InitType::Normal);
    }
    static void TearDownTestSuite() { InfoManager::Clear(); }

    // Answers whether the first school wins.
    bool Play(const VyrLeagueInfo::SchoolData& first, const VyrLeagueInfo::SchoolData& second, int32_t seed) {
        VyrBattlePlay battle(seed, [this](const VyrBattleNotice& notice, uint32_t) { Keep(notice); });
        battle.SetFreeChoice([](int32_t) { return 0; });
        battle.SetRandomMatch(first, second, DateTime(2024, 5, 1, 12));
        battle.PlayAutoMatch();
        return battle.WinTeam() == 1;
    }

    std::vector<Set> Sets;

  private:
    void Keep(const VyrBattleNotice& notice) {
        for (const IBattleActionResult& result : notice) {
            if (const auto* score = result.To<VyrBattleActionResultScore>()) _score = *score;
            const auto* set = result.To<VyrBattleActionResultSetResult>();
            bool isOver = set && set->SetScoreA + set->SetScoreB > 0;
            if (isOver)
                Sets.push_back(
                    {std::max(_score.ScoreA, _score.ScoreB), std::min(_score.ScoreA, _score.ScoreB)});
        }
    }

    VyrBattleActionResultScore _score;
};

TEST_F(LeagueMatches, HaveTheScoresOfVolleyball) {
    const auto& schools = InfoManager::VyrLeagueInfos().At(VyrLeagueInfo::LeagueClassId)->SchoolDatas;
    ASSERT_EQ(schools.size(), 8U);
    for (const auto& first : schools) {
        for (const auto& second : schools) {
            if (first.SchoolId != second.SchoolId) Play(first, second, first.SchoolId * 10 + second.SchoolId);
        }
    }
    double winners = 0, losers = 0;
    for (const Set& set : Sets) {
        EXPECT_TRUE(set.Winner == 25 ? set.Loser < 24 : set.Winner > 25 && set.Winner - set.Loser == 2)
            << set.Winner << ":" << set.Loser;
        winners += set.Winner, losers += set.Loser;
    }
    auto count = static_cast<double>(Sets.size());
    EXPECT_LT(winners / count, 26.5);
    EXPECT_GT(losers / count, 16);
    EXPECT_LT(losers / count, 23);
}

TEST_F(LeagueMatches, AreWonByTheStrongerSchoolMoreOftenButNotAlways) {
    constexpr int32_t matches = 40, best = 7, worst = 2;
    const VyrLeagueInfo& league = *InfoManager::VyrLeagueInfos().At(VyrLeagueInfo::LeagueClassId);
    int32_t wins = 0;
    for (int32_t i = 0; i < matches; i++)
        wins += Play(league.GetSchoolData(best), league.GetSchoolData(worst), i);
    EXPECT_GT(wins, matches * 6 / 10);
    EXPECT_LT(wins, matches);
}

}  // namespace
}  // namespace vyr
