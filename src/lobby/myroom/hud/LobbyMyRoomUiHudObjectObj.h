// The bubble over an object: the goods that wait there, a level-up that runs, or one that is done. Without
// any of these it is not seen.
#pragma once
#include <functional>

#include "data/records/RecordNames.h"
#include "engine/Component.h"
#include "engine/Tween.h"

namespace engine {
class Label;
class Picture;
class ProgressBar;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class RoomObjectNormal;

class LobbyMyRoomUiHudObjectObj : public Component {
  public:
    void Init(RoomObjectNormal& object, std::function<void(RoomObjectNormal&)> clickAction);
    RoomObjectNormal* Target() const { return _object; }
    void SetShown(bool isShown);
    void Refresh();

  private:
    void ShowLevelUp(const MyRoomInvenInstance& item, int32_t secondsLeft);
    void ShowReward(const MyRoomObjectInstance& record, bool isBelowLevelUp);
    void Pulse();
    void Swell();
    void StopPulse();
    void SetScale(float scale);
    void ClickSelf();

    Ref<RoomObjectNormal> _object;
    std::function<void(RoomObjectNormal&)> _clickAction;
    bool _isShown = false;
    Tween _pulse;

    Click NAMED(button, &LobbyMyRoomUiHudObjectObj::ClickSelf);
    Child<Object> NAMED(levelUpObj, Inside(button));
    Child<Label> NAMED(levelUpRemainTimeLabel, Inside(levelUpObj));
    Child<ProgressBar> NAMED(levelUpProgress, Inside(levelUpObj));
    Child<Object> NAMED(levelUpFinishObj, Inside(button));
    Child<Object> NAMED(rewardObj, Inside(button));
    Child<Picture> NAMED(rewardTexture, Inside(rewardObj));
    Child<Label> NAMED(rewardCountLabel, Inside(rewardObj));
    Child<Widget> NAMED(maxObj, Inside(rewardObj));
};

}  // namespace vyr
