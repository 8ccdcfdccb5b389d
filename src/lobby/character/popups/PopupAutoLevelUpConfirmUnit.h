// What a unit gains by a plan: each value that rises, before and after.
#pragma once
#include <memory>

#include "engine/Component.h"

namespace vyr {
using namespace engine;

class CommonUnitIcon;
class UnitChanges;
class UnitInstance;

class PopupAutoLevelUpConfirmUnit : public Component {
  public:
    void Show(const std::shared_ptr<const UnitInstance>& unit, int32_t finalExp);

  private:
    Ref<CommonUnitIcon> _icon;

    Child<Object> NAMED(iconObj);
    Child<UnitChanges> NAMED(changes);
};

}  // namespace vyr
