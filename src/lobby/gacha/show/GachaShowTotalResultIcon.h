// One drawn good in the list of all: rare ones shine, and a player or coach whom one has already turns to and
// fro between himself and the common pieces that he became.
#pragma once
#include <vector>

#include "data/tables/RewardGood.h"
#include "engine/widgets/Widget.h"

namespace engine {
class Sprite;
}

namespace vyr {
using namespace engine;

class CommonEffect;
class CommonItemIcon;

class GachaShowTotalResultIcon : public Widget {
  public:
    void Set(const RewardGoodFixed& good, bool isChangeReward, bool isNew);
    void PlayShow(bool isPlaySound);
    void PlayFirstRotate();
    void PlayRotate();  // without end, where there is something to turn to
    void StopPlayingCoroutine() { _playingCoroutine.Stop(); }
    void ResetEffect() { _shines = false; }
    bool IsPlayShow() const { return _isPlayShow; }

    // How rare a good is, as players are: 1 to 7; 0 for the most common pieces.
    static int32_t GetRewardRarity(const RewardGoodFixed& good);

    void Draw(const Brush& brush) const override;

    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(newSprite, StartsOff);

  private:
    void Init();
    Routine CoPlayShow(bool isPlaySound);
    Routine CoPlayFirstRotate();
    Routine CoPlayRotate();
    void ShowNext(bool isFirst);

    Ref<CommonItemIcon> _icon;
    Ref<CommonEffect> _itemEffect;  // when the common pieces show first
    std::vector<RewardGoodFixed> _changeRewardList;
    size_t _rewardIndex = 0;
    bool _isChangeReward = false, _isNew = false, _isPlayShow = false, _shines = false;
    double _shinesSince = 0;
    RoutineHandle _playingCoroutine;
};

}  // namespace vyr
