// One level of the season pass with the rewards of both tracks.
#pragma once
#include "data/tables/RewardGood.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;
class CommonItemIcon;
class VyrPassInstance;

class PassStep : public Component {
  public:
    enum Track { Free, Paid, TrackCount };

    // Taking the reward of that level: true when the tap was dealt with, otherwise the good shows its
    // details.
    void Init(int32_t index, std::function<bool(int32_t index, Track track)> take);
    void Set(const VyrPassInstance& pass, const RewardGoodFixed& free, const RewardGoodFixed& paid);

    void PlayUnlock(bool isReached);  // the paid track was bought just now
    void Sweep();                     // a light over what the paid track still has to give

  private:
    void SetTrack(Track track, const RewardGoodFixed& reward, int32_t taken, bool isReached);
    void PointAt(Track track);

    int32_t _index = 0;
    Ref<CommonItemIcon> _icons[TrackCount];
    Ref<CommonEffect> _boughtEffect, _unlockEffect, _fingers[TrackCount];

    Child<Sprite> NAMED(currentSprite, StartsOff);  // the level that was reached
    Child<Label> NAMED(levelLabel);
    Child<Label> NAMED(pointLabel);
    Children<Object> NAMED(iconObjs, TrackCount);
    Children<Sprite> NAMED(nextSprites, TrackCount, StartsOff);  // it can be taken now
    Children<Sprite> NAMED(lockSprites, TrackCount, StartsOff);
    Children<Sprite> NAMED(checkSprites, TrackCount, StartsOff);
    Child<Sprite> NAMED(wiperSprite);
};

}  // namespace vyr
