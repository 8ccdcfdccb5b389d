// Two skill cards that crash into each other when an attack meets a block or a receive.
#pragma once
#include "engine/Component.h"
#include "match/hud/SkillCardArg.h"

namespace vyr {
using namespace engine;

class BattleSkillCardShow : public Component {
  public:
    void Init() {}
    void SetTimeScale(float timeScale) {}  // the speed of the match
    // 1: the left card's side wins the rally, 2: the right one's, 0: it goes on.
    void PlayShow(const SkillCardArg& left, const SkillCardArg& right, int winCardNumber) {}
    void ReleaseSkillTimeLine() {}
    void Hide() {}
};

}  // namespace vyr
