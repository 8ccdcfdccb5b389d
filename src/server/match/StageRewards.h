// What matches against the computer bring: stars, experience, goods and fans.
#pragma once
#include "server/match/StageGround.h"

namespace vyr {

class Peer;

// Those that there are; a game may report anything.
StageClearInstance::Star StarsOf(StageClearInstance::Star reported);
// What each clear brings, also without playing.
void GiveClearRewards(Grant& grant, const StageGround& ground, const StageInfo& stage);
// And keeps the stars, with those of earlier matches.
std::shared_ptr<StageClearInstance> GiveStageRewards(Grant& grant, const StageGround& ground,
                                                     const StageInfo& stage, StageClearInstance::Star stars);
// Clears a stage that was mastered again so many times, without playing it: takes the tickets, and the
// stamina of each time, and pushes what each has brought.
void SkipMatches(Peer& peer, Grant& grant, const StageGround& ground, const StageInfo& stage, int32_t count,
                 int32_t stamina);
// Experience for that squad, and more for the best player of the match, if he is one of it.
void GiveUnitGains(Grant& grant, PlayerAccount& account, DeckType deckType, int32_t exp, uint64_t bestUnitId);

}  // namespace vyr
