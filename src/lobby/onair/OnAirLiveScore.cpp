/*
 * Replays a match's notices against the broadcast clock: Follow walks on from a saved index and
 * hands each notice whose play time has passed to Take, which overwrites the scores with the
 * notice's totals.
 */
#include "lobby/onair/OnAirLiveScore.h"

#include <algorithm>

#include "match/rules/VyrBattleNotice.h"

namespace vyr {

constexpr int32_t SetsToWin = 2;

void OnAirLiveScore::Follow(const BattleEntry::Notices& notices, double seconds) {
    for (; _next < notices.size(); _next++) {
        // A notice counts only when it has played to its end: with lengths 3 and 4, seconds = 5
        // takes the first, and the second waits for 7.
        double end = _seconds + notices[_next]->GetPlayTimeSeconds();
        if (seconds < end) return;
        _seconds = end;
        Take(*notices[_next]);
    }
}

// The next set begins at 0; after the last one its points stay.
void OnAirLiveScore::Take(const VyrBattleNotice& notice) {
    for (const IBattleActionResult& action : notice) {
        if (const auto* score = action.To<VyrBattleActionResultScore>()) Points = {score->ScoreA, score->ScoreB};
        if (const auto* set = action.To<VyrBattleActionResultSetResult>()) {
            Sets = {set->SetScoreA, set->SetScoreB};
            if (std::ranges::max(Sets) < SetsToWin) Points = {};
        }
    }
}

}  // namespace vyr
