// The banner that slides in from one side: who scored, and how; or the player's coach.
#pragma once
#include "engine/Component.h"
#include "match/hud/BattleScoreData.h"

namespace vyr {

class VyrBattleCoachArg;

class BattleScoreShow : public Component {
  public:
    void Init(int side, bool isSameSchool) {}  // 0: left, 1: right
    void Show(bool getScore, uint8_t team, int32_t schoolId, BattleScoreType scoreType, int32_t unitClassId) {
    }
    void ShowCoach(const VyrBattleCoachArg& coach) {}
};

}  // namespace vyr
