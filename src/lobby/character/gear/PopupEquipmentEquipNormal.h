// The piece of gear that belongs into one place: its name, the rank that it needs, and how many there are.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class CommonItemIcon;

class PopupEquipmentEquipNormal : public Component {
  public:
    void Show(const UnitInstance& unit, EquipType place);

  private:
    Ref<CommonItemIcon> _itemIcon;

    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(needRankLabel);
    Child<Label> NAMED(countLabel);
    Child<Label> NAMED(pieceCountLabel);
};

}  // namespace vyr
