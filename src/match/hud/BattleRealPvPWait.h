// Tells what the other player is choosing, and how long that may take.
#pragma once
#include <string>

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
    // The time of that player runs.
    void Wait(WaitType type, uint32_t playerId, int32_t skillClassId = 0);
    void Play();             // and shows, unless the player is to choose too
    void WaitForNextPlay();  // all has been seen: it shows if nothing comes for long
    void Hide();
    bool IsWaiting() const { return _isWaiting; }
    void SetLock(bool isLock);  // it never shows

  private:
    std::string NameOf(uint32_t playerId) const;
    Routine CoWait(std::string name);
    Routine CoWaitForNextPlay();
    Routine CoPlay();
    Routine CoPlayIcon();

    Child<Widget> NAMED(obj, StartsOff);
    Child<Sprite> NAMED(iconSprite, Inside(obj));
    Child<Label> NAMED(textLabel, Inside(obj));
    Child<ProgressBar> NAMED(progressBar, Inside(obj));
    Ref<BattleManager> _manager;
    bool _isLock = false, _isWaiting = false;
    RoutineHandle _coWait, _coPlay, _coPlayIcon, _coNextPlay;
};

}  // namespace vyr
