// A place for a bonus that works now: free, taken, or closed up to a management level.
#pragma once
#include <functional>

#include "engine/Component.h"
#include "lobby/clan/research/ClanBuffKind.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class Countdown;

// Keeps the place and the kind but not the slot record, which Refresh finds again by id.
class LobbyClanWithClanShowTypeBuffSlotObj : public Component {
  public:
    using Action = std::function<void(uint8_t slotId)>;
    void Set(ClanBuffKind kind, const ClanInfo::BuffSlot& place, Action clicked);

  private:
    void Refresh();
    void ShowBuff(const ClanBuffSlotInstance& slot);
    void SetBuffLevel();
    void ErrorGetBuff(ResultCode code);
    // Set has to come first, since calling an empty std::function throws. The button is active
    // only while the slot is taken.
    void ClickSelf() { _clicked(_place.SlotId); }

    ClanBuffKind _kind;
    // A copy, because Set receives a reference that need not outlive the call, while the countdown
    // can bring Refresh back much later.
    ClanInfo::BuffSlot _place;
    Action _clicked;

    Child<Object> NAMED(emptyObj);
    Child<Object> NAMED(lockObj);
    Child<Label> NAMED(lockLabel, Inside(lockObj));
    Click NAMED(buffButton, &LobbyClanWithClanShowTypeBuffSlotObj::ClickSelf);
    Child<Picture> NAMED(imgTexture, Inside(buffButton));
    Child<Label> NAMED(levelLabel, Inside(buffButton));
    Child<Sprite> NAMED(remainTimeSprite, Inside(buffButton));
    Child<Countdown> NAMED(remainTime, Inside(remainTimeSprite));
};

}  // namespace vyr
