/*
 * Plays a number of matches between two drawn schools and hands one result line for each to the
 * caller's print function. The battle reports through a callback, which gathers set scores and
 * playing time in a summary that the matches share. That summary is cleared before each match and
 * read once the match has been played. One seed feeds the draw of the schools, the battle and the
 * free draws, and the pairing stays the same for the whole run.
 */
#include "match/rules/Simulation.h"

#include "core/common/Numbers.h"
#include "core/common/QzRandom.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr {

namespace {

// What a line tells of a match, gathered from its notices.
struct MatchSummary {
    std::string Sets;
    float Seconds = 0;

    void Add(const VyrBattleNotice& notice) {
        Seconds += notice.GetPlayTimeSeconds();
        for (const IBattleActionResult& result : notice) {
            // The score is taken before the set result is looked at, and it outlives the notice,
            // so a set is written down with the last score reported.
            if (const auto* score = result.To<VyrBattleActionResultScore>()) _score = *score;
            const auto* set = result.To<VyrBattleActionResultSetResult>();
            if (!set || set->SetScoreA + set->SetScoreB == 0) continue;  // it has only begun
            Sets += (Sets.empty() ? "" : ", ") + std::to_string(_score.ScoreA) + ":" +
                    std::to_string(_score.ScoreB);
        }
    }

  private:
    VyrBattleActionResultScore _score;
};

std::string NameOf(const VyrLeagueInfo::SchoolData& school) {
    return LanguageManager::GetTypeText(LanguageManager::LanguageType::SchoolName, school.SchoolId);
}

}  // namespace

void SimulateMatches(int32_t count, int32_t seed, const std::function<void(const std::string& line)>& print) {
    const auto& schools = InfoManager::VyrLeagueInfos().At(VyrLeagueInfo::LeagueClassId)->SchoolDatas;
    if (schools.size() < 2) throw DataError("the league has fewer than two schools");
    SeededRandom random(seed);
    // What matches draw freely comes from the last one returned
    QzRandom::Return(std::make_unique<SeededRandom>(seed));
    int32_t schoolCount = static_cast<int32_t>(schools.size());
    int32_t first = random.Next(schoolCount);
    // The second school is drawn as a distance from the first, so the two differ. With 5 schools
    // and first 3, draws of 0 to 3 give 4, 0, 1 and 2.
    int32_t second = (first + 1 + random.Next(schoolCount - 1)) % schoolCount;
    const VyrLeagueInfo::SchoolData* teams[] = {&schools[static_cast<size_t>(first)],
                                                &schools[static_cast<size_t>(second)]};
    print(NameOf(*teams[0]) + " - " + NameOf(*teams[1]));

    MatchSummary summary;
    VyrBattlePlay battle(seed, [&](const VyrBattleNotice& notice, uint32_t) { summary.Add(notice); });
    for (int32_t i = 1; i <= count; i++) {
        summary = {};
        battle.SetRandomMatch(*teams[0], *teams[1], DateTime(2024, 1, 1));
        battle.PlayAutoMatch();
        std::string time = TimeSpan::FromSeconds(Truncate(summary.Seconds)).ToString();
        // WinTeam counts from 1, so team 2 is teams[1].
        print(std::to_string(i) + ". " + NameOf(*teams[battle.WinTeam() - 1]) + " " +
              std::to_string(battle.SetScores()[0]) + ":" + std::to_string(battle.SetScores()[1]) + " (" +
              summary.Sets + ") " + time);
        battle.Recycle();
    }
}

}  // namespace vyr
