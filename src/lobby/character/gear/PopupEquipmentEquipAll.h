// Who gets all the gear that is there.
#pragma once
#include <memory>

#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class CommonUnitIcon;
class TierStars;

class PopupEquipmentEquipAll : public Component {
  public:
    void Show(const std::shared_ptr<const UnitInstance>& unit);

  private:
    Ref<CommonUnitIcon> _unitIcon;

    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<TierStars> NAMED(tierStars);
};

}  // namespace vyr
