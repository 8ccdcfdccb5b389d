// By what a list of characters is sorted, and which way: two buttons, and the menu that the first one opens.
//
//   Child<ListOrder> NAMED(order);
//   order->Init([] { return std::vector{CharacterOrderType::Level, CharacterOrderType::Name}; },
//               Bound(this, &List::ResetScroll));
//   order->Begin(CharacterOrderType::Level);
//   GetOrderAndFilterUnitList(units, order->Type(), order->IsDescending(), *_filters);
#pragma once
#include <functional>
#include <vector>

#include "data/enums/ListOrderTypes.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyCharacterInvenOrderType;

class ListOrder : public Component {
  public:
    using Types = std::vector<CharacterOrderType>;

    // `offered` is asked each time the menu opens; `changed` runs when another order is chosen.
    void Init(std::function<Types()> offered, std::function<void()> changed);
    void Begin(CharacterOrderType type);  // descending; tells nobody
    CharacterOrderType Type() const { return _type; }
    bool IsDescending() const { return _isDescending; }

  private:
    void Refresh();
    void ChooseType(CharacterOrderType type);
    void ClickType();
    void ClickDescending();

    std::function<Types()> _offered;
    std::function<void()> _changed;
    CharacterOrderType _type{};
    bool _isDescending = true;

    Click NAMED(orderTypeButton, &ListOrder::ClickType);
    Child<Label> NAMED(orderTypeLabel, Inside(orderTypeButton));
    Click NAMED(orderDescendingButton, &ListOrder::ClickDescending);
    Child<Sprite> NAMED(orderDescendingSprite, Inside(orderDescendingButton));
    Child<Label> NAMED(orderDescendingLabel, Inside(orderDescendingButton));
    Child<LobbyCharacterInvenOrderType> NAMED(orderType, StartsOff);
};

}  // namespace vyr
