// Gear or a piece of it: its name, how many the player has, and what it raises.
#pragma once
#include "data/tables/RewardGood.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonItemIcon;
class GearStats;

class PopupEquipmentGetStat : public Component {
  public:
    void Set(const RewardGoodFixed& item);

  private:
    Ref<CommonItemIcon> _itemIcon;

    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Sprite> NAMED(countIconSprite);
    Child<Label> NAMED(countLabel);
    Child<GearStats> NAMED(gearStats);
};

}  // namespace vyr
