// Where the player goes from the result of a match.
#pragma once
#include "client/scenes/ISceneArg.h"

namespace vyr {

struct BattleOutcome;

class StageExits {
  public:
    static void GoTo(SceneType screen, ISceneArg arg = {});  // of the lobby
    static void GoHome() { GoTo(SceneType::LobbyHome); }

    static void GoOn(const BattleOutcome& won);     // to the stages, at the one to play next
    static void GoBack(const BattleOutcome& lost);  // to the stages, at the same one
    // False when the day has changed meanwhile: then the player hears so, and is led away.
    static bool IsDayDungeonOpen(int32_t dayDungeonId);
};

}  // namespace vyr
