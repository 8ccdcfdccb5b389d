// Points, sets, names and the clock, at the top of the match.
#pragma once
#include <string>

#include "engine/Component.h"
#include "match/hud/BattleScoreData.h"

namespace vyr {

class BattleManager;

class BattleScoreBoard : public Component {
  public:
    void Init(BattleManager& manager, int32_t school1, int32_t school2, const std::string& playerName1,
              const std::string& playerName2, int32_t finalScore) {}
    void SetTime(int32_t seconds) {}
    void SetServeTeam(uint8_t team) {}
    void SetScore(int32_t score1, int32_t score2) {}  // at once
    void SetSet(int32_t set1, int32_t set2) {}
    void RefreshReverse() {}  // each side's box stands where its team plays
    // A point for that team, with how it came about.
    RoutineHandle AddScore(uint8_t team, bool isSetWin, BattleScoreType scoreType, int32_t unitClassId) {
        return {};
    }
    bool IsPlaying() const { return false; }
};

}  // namespace vyr
