// One thing that can be done with the object in hand. A covered button says why it can't be done now.
#pragma once
#include <functional>
#include <string_view>

#include "core/common/Enum.h"
#include "engine/Component.h"
#include "engine/draw/Color.h"

namespace engine {
class Label;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyMyRoomUiInstallBtn : public Component {
  public:
    CLASS_ENUM(BtnType, int32_t, Cancel, Flip, Install, BuyInventory, BuyInstall, Move, Info, LevelUp,
               Inventory)
    CLASS_ENUM(BtnLockType, int32_t, None, Count, Area, Move, LevelUp, MaxLevel, CannotStoreWhileLevelUp,
               NotOpenRoom)

    void Init(BtnType btnType, std::function<void(BtnType)> clickAction);
    BtnType Type() const { return _btnType; }
    void SetText(std::string_view text, bool isFull);  // full: the room takes no more of these
    void SetLock(BtnLockType lock);

  private:
    void ClickSelf();

    BtnType _btnType{};
    BtnLockType _btnLockType{};
    std::function<void(BtnType)> _clickAction;

    Click NAMED(button, &LobbyMyRoomUiInstallBtn::ClickSelf);
    Child<Sprite> NAMED(imgSprite, Inside(button));
    Child<Label> NAMED(nameLabel, Inside(button));
    Child<Widget> NAMED(coverSprite, Inside(button));
};

}  // namespace vyr
