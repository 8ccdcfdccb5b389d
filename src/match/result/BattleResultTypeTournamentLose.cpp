/*
 * Fills in a lost tournament match: the tournament's name, and the two sides of the score, with
 * player 0 of the outcome as one's own team and player 1 as the enemy.
 */
#include "match/result/BattleResultTypeTournamentLose.h"

#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "match/result/BattleResultScore.h"
#include "match/result/BattleResultTeam.h"
#include "match/result/ResultTexts.h"

COMPONENT(vyr::BattleResultTypeTournamentLose)

namespace vyr {

void BattleResultTypeTournamentLose::ShowDetail() {
    tournamentNameLabel->SetText(ResultTexts::TournamentName());
    score->myTeam->SetPlayer(Outcome(), 0);
    score->enemyTeam->SetPlayer(Outcome(), 1);
}

}  // namespace vyr
