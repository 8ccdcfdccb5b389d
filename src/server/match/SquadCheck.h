// What a squad must be: to be kept, and to play a match with it.
#pragma once
#include "data/enums/GameEnums.h"

namespace vyr {

class DeckInstance;
class StageInfo;
struct PlayerAccount;

namespace SquadCheck {

// Refusal: the player may not have such a squad.
void ToKeep(const PlayerAccount& account, const DeckInstance& squad);
// The player's squad of that kind. Refusal: there is none, it lacks somebody on the court, or the
// stage excludes one of them.
const DeckInstance& ToPlay(const PlayerAccount& account, DeckType type, const StageInfo* stage = nullptr);

}  // namespace SquadCheck
}  // namespace vyr
