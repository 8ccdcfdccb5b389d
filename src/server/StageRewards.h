// What matches against the computer bring: stars, experience, goods and fans.
#pragma once
#include "server/Grant.h"

namespace vyr {

class StageInfo;

// Those that there are; a game may report anything.
StageClearInstance::Star StarsOf(StageClearInstance::Star reported);
// What each clear brings, also without playing.
void GiveClearRewards(Grant& grant, const StageInfo& stage);
// And keeps the stars, with those of earlier matches.
std::shared_ptr<StageClearInstance> GiveStageRewards(Grant& grant, PlayerAccount& account,
                                                     const StageInfo& stage, StageClearInstance::Star stars);
// To the units of that squad.
void GiveUnitGains(Grant& grant, PlayerAccount& account, DeckType deckType, int32_t exp,
                   const Dict<uint64_t, int32_t>& fanCoins);

}  // namespace vyr
