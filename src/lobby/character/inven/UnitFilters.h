// The filters of a list of players: a button that opens all of them, and each chosen value as a chip, which a
// tap takes away. It stands beside the list whose buttons these are, or by itself.
//
//   Beside<UnitFilters> NAMED(filters);
//   filters->Init(Bound(this, &List::ResetScroll));
//   UnitOrder::GetOrderAndFilterUnitList(units, order->Type(), order->IsDescending(), filters->Values());
#pragma once
#include <functional>

#include "client/rules/UnitOrder.h"
#include "engine/Component.h"
#include "ui/Rows.h"

namespace engine {
class ScrollView;
}

namespace vyr {

class PickButton;

class UnitFilters : public Component {
  public:
    void Init(std::function<void()> changed);
    const UnitOrder::Filters& Values();  // which are now shown as chips

  private:
    void ClickFilterBtn();
    void ClickChip(int index);
    void ShowChips();

    std::function<void()> _changed;
    std::shared_ptr<UnitOrder::Filters> _values;                   // the popup changes them
    std::vector<std::pair<CharacterFilterType, int32_t>> _chosen;  // by their chips
    Rows<PickButton> _chips;

    Click NAMED(filterButton, &UnitFilters::ClickFilterBtn);
    Child<ScrollView> NAMED(chipView);
    Child<Object> NAMED(chipRow, Inside(chipView));
    Template<PickButton> NAMED(chipPattern, Inside(chipRow));
};

}  // namespace vyr
