// What a unit gains by a plan: each value that rises, before and after.
#pragma once
#include <memory>

#include "ui/Rows.h"

namespace engine {
class Grid;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonStatObj3;
class CommonUnitIcon;
class UnitInstance;

class PopupAutoLevelUpConfirmUnit : public Component {
  public:
    void Show(const std::shared_ptr<const UnitInstance>& unit, int32_t finalExp);

  private:
    Ref<CommonUnitIcon> _icon;
    Rows<CommonStatObj3> _rows;

    Child<Object> NAMED(iconObj);
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(statGrid, Inside(scrollView));
    Template<CommonStatObj3> NAMED(statPattern, Inside(statGrid));
};

}  // namespace vyr
