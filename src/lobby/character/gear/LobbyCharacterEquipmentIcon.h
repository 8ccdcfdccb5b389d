// A place for gear on a player's screen: the piece that belongs there, and whether it is worn, can be put on,
// or can be got.
#pragma once
#include <functional>

#include "data/enums/GameEnums.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;
class CommonItemIcon;
class UnitInstance;

class LobbyCharacterEquipmentIcon : public Component {
  public:
    void Init(EquipType type, std::function<void(EquipType)> clickAction);  // of an empty place
    EquipType Type() const { return _equipType; }
    void Set(const UnitInstance& unit);
    void PlayEquipEffect();

    void OnWake() override;

  private:
    void ClickSelf();

    EquipType _equipType{};
    bool _isEquipped = false;
    std::function<void(EquipType)> _clickAction;
    Ref<CommonItemIcon> _icon;
    Ref<CommonEffect> _equipEffect;

    Beside<Sprite> NAMED(_ground);
    Beside<TouchBox> NAMED(_touches);
    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(equippedSprite);
    Child<Sprite> NAMED(plusSprite);
    Child<Object> NAMED(getAbleObj);
    Child<Label> NAMED(equipTypeLabel);
};

}  // namespace vyr
