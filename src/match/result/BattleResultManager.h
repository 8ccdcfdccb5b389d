// The result of a match. It loads itself on top of the match, which then goes.
#pragma once
#include "engine/Component.h"
#include "match/result/BattleOutcome.h"

namespace vyr {
using namespace engine;

class BattleResultManager : public Component {
  public:
    static void DefineScenes() {}
    static void ShowResult(BattleOutcome outcome);
    // Comes before the result of a match that counts for a season.
    static void SetSeasonResult(int32_t prevPoint, int32_t currentPoint, int32_t prevRank,
                                int32_t currentRank) {}
};

}  // namespace vyr
