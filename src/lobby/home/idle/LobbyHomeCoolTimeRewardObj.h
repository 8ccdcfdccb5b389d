// The icon above one who earns: yellow with what waits, or grey with the time until there is more. A grey one
// tells about the reward when it is tapped.
#pragma once
#include <functional>
#include <memory>

#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;
class CoolTimeRewardInfo;
class LobbyHomeCoolTimeRewardModel;

class LobbyHomeCoolTimeRewardObj : public Component {
  public:
    void Init(const CoolTimeRewardInfo& info, LobbyHomeCoolTimeRewardModel& model,
              std::function<void(int32_t)> clickAction);
    void Refresh();  // the player's record has changed
    void TimeCheck();
    void FollowModel();

  private:
    int32_t WaitingCount() const;
    void ShowWaiting(int32_t count);
    void ShowRemainTime();
    void Glow();
    void Pulse();
    Routine CoScaleShow();
    void ClickInfo();

    const CoolTimeRewardInfo* _info = nullptr;
    std::shared_ptr<const CoolTimeRewardInstance> _instance;  // none: it was never taken
    Ref<LobbyHomeCoolTimeRewardModel> _model;
    std::function<void(int32_t)> _clickAction;
    Ref<CommonEffect> _rewardEffect;
    RoutineHandle _coScaleShow;
    bool _hasShown = false, _hasPulsed = false;  // each only once

    Click NAMED(infoButton, &LobbyHomeCoolTimeRewardObj::ClickInfo);
    Child<Widget> NAMED(scaleObj, Inside(infoButton));
    Child<Sprite> NAMED(bgSprite, Inside(scaleObj));
    Child<Sprite> NAMED(imgSprite, Inside(scaleObj));
    Child<Widget> NAMED(maxSprite, Inside(scaleObj));
    Child<Label> NAMED(countLabel, Inside(scaleObj));
    Child<Label> NAMED(remainTimeLabel, Inside(scaleObj));
};

}  // namespace vyr
