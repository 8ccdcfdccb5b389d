// Tells what the other player is choosing, and how long that may take.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleManager;

class BattleRealPvPWait : public Component {
  public:
    CLASS_ENUM(WaitType, int32_t, None, SetSkill, UseSpecialSkill, UseTarget)

    void Init(BattleManager& manager, bool isOnlineMode);  // offline it never shows
    void Wait(int32_t skillClassId, WaitType type);        // the time runs
    void Play();                                           // and shows, unless the player is to choose too
    void Hide();
    bool IsWaiting() const { return _isWaiting; }
    void SetLock(bool isLock) { _isLock = isLock; }  // it never shows

  private:
    Routine CoWait();
    Routine CoPlay();
    Routine CoPlayIcon();

    Child<Widget> NAMED(obj, StartsOff);
    Child<Sprite> NAMED(iconSprite, Inside(obj));
    Child<Label> NAMED(textLabel, Inside(obj));
    Child<ProgressBar> NAMED(progressBar, Inside(obj));
    Ref<BattleManager> _manager;
    bool _isLock = false, _isWaiting = false;
    RoutineHandle _coWait, _coPlay, _coPlayIcon;
};

}  // namespace vyr
