// Skills that fill the whole screen with pictures while the match stands still.
#pragma once
#include <functional>
#include <vector>

#include "data/tables/SkillSpriteInfo.h"
#include "engine/Component.h"

namespace engine {
class Picture;
}

namespace vyr {
using namespace engine;

class ScreenFill;
struct ShowDataSound;

class BattleScreenManager : public Component {
  public:
    void Init(std::function<float()> getBattleTimeScale);
    // With a flash at the end, which is brightest at the hit.
    Routine PlaySkillSprites(const SkillSpriteInfo* info, float hitTime, bool endFlash,
                             const std::vector<ShowDataSound>* sounds);
    bool IsPlaying() const { return _isPlaying; }
    void SetPause(bool isPause) { _isPause = isPause; }

  private:
    void PlayFrameEffect(const SkillSpriteInfo::EffectData& effect);
    float GetStep() const;  // seconds of the show in this frame
    Routine CoFinish(float hitTime);

    Child<Picture> NAMED(skillTexture, StartsOff);
    Child<ScreenFill> NAMED(flashImg, StartsOff);
    std::function<float()> _getBattleTimeScale;
    bool _isPlaying = false, _isPause = false;
};

}  // namespace vyr
