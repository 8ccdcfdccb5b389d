// The broadcast of the league: how long until it begins, or how long it has been on.
#pragma once
#include <functional>

#include "core/common/DateTime.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;

class LobbyHomeOnAir : public Component {
  public:
    using Action = std::function<void()>;

    void Init();
    void RefreshOnAirTimeCheck(Action end);  // it ends in any case
    void IsShowUnlockEffectCheck();
    bool IsShowUnlockEffectPlaying() const { return _coUnlock.IsRunning(); }

    void OnEnable() override;

  private:
    void StartOnAirTimeCheck(bool isSuccess);
    Routine CoOnAirCheck();
    void ShowLocked(bool isLocked);
    void ClickSelf();

    bool _isOpen = false, _hasAnswer = false, _isErrorLock = false;
    DateTime _lastRequest;
    RoutineHandle _coOnAirTimeCheck, _coUnlock;
    Ref<CommonEffect> _liveEffect, _rewardEffect;

    Click NAMED(onAirButton, &LobbyHomeOnAir::ClickSelf);
    Child<Sprite> NAMED(bgSprite, Inside(onAirButton));
    Child<Widget> NAMED(liveSprite, Inside(onAirButton), StartsOff);
    Child<Label> NAMED(timeLabel, Inside(onAirButton));
    Child<Widget> NAMED(lockObj, Inside(onAirButton));
    Child<Label> NAMED(openConditionLabel, Inside(lockObj));
};

}  // namespace vyr
