/*
 * Registers the component; whoever shows it fills the two teams.
 */
#include "match/result/BattleResultScore.h"

#include "match/result/BattleResultTeam.h"

COMPONENT(vyr::BattleResultScore)
