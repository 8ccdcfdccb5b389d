// Skills that fill the whole screen with pictures while the match stands still.
#pragma once
#include <functional>
#include <vector>

#include "engine/Component.h"

namespace vyr {
using namespace engine;

class SkillSpriteInfo;
struct ShowDataSound;

class BattleScreenManager : public Component {
  public:
    void Init(std::function<float()> getBattleTimeScale) {}
    Routine PlaySkillSprites(const SkillSpriteInfo* info, float hitTime, bool endFlash,
                             const std::vector<ShowDataSound>* sounds) {
        return {};
    }
    bool IsPlaying() const { return false; }
    void SetPause(bool isPause) {}
};

}  // namespace vyr
