// A place for a box that was won: closed, empty, or with a box that waits, opens, or is ready.
#pragma once
#include <functional>

#include "data/tables/RealPvpInfo.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonEffect;
class Countdown;
class TimeBoxSlotInstance;

class LobbyRealtimePvpMainTimeBoxObj : public Component {
  public:
    const RealPvpInfo::TimeBoxSlot* TimeBoxSlot = nullptr;

    void Init(std::function<void(LobbyRealtimePvpMainTimeBoxObj&)> clickAction);
    void Set(const RealPvpInfo::TimeBoxSlot& slot);
    void Refresh();
    std::shared_ptr<TimeBoxSlotInstance> Box() const;  // none: the place is closed

  private:
    void ShowLock();
    void ShowBox();
    void ShowReady();
    void ShowEffect(int32_t effectId);

    std::function<void(LobbyRealtimePvpMainTimeBoxObj&)> _clickAction;
    Ref<CommonEffect> _effect;
    int32_t _effectId = 0;

    Beside<TouchBox> NAMED(_touches);
    Child<Sprite> NAMED(bgSprite);
    Child<Sprite> NAMED(boxSprite);
    Child<Sprite> NAMED(readySprite);
    Child<Object> NAMED(remainTimeObj);
    Child<Countdown> NAMED(remainTime, Inside(remainTimeObj));
    Child<Object> NAMED(lockObj);
    Child<Label> NAMED(lockLabel, Inside(lockObj));
    Child<Object> NAMED(priceObj, Inside(lockObj));
    Child<Label> NAMED(priceLabel, Inside(priceObj));
};

}  // namespace vyr
