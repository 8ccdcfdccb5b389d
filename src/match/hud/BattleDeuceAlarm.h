// Start of the match, deuce, set point and match point: across the screen, then beside the team's points.
#pragma once
#include "data/enums/UIEffect.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleManager;

class BattleDeuceAlarm : public Component {
  public:
    void Init(BattleManager& manager) {}
    void SetSchool(int32_t schoolA, int32_t schoolB) {}
    void Show(UIEffect effect, bool isShowA, bool isShowB, bool isKeepPrevAlarm) {}
    void SetAlarm(UIEffect effect, bool isShowA, bool isShowB, bool isKeepPrevAlarm) {}  // without the effect
    void Hide() {}
};

}  // namespace vyr
