// By what a list of characters is sorted, and which way: two buttons, and the menu that the first one opens.
//
//   Child<ListOrder> NAMED(order);
//   order->Init([] { return std::vector{CharacterOrderType::Level, CharacterOrderType::Name}; },
//               Bound(this, &List::ResetScroll));
//   order->Begin(CharacterOrderType::Level);
//   GetOrderAndFilterUnitList(units, order->Type(), order->IsDescending(), *_filters);
//
// Lists of furniture have other orders: order->Type<MyRoomObjectOrderType>().
#pragma once
#include <functional>
#include <string>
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
    void Init(std::vector<MyRoomObjectOrderType> offered, std::function<void()> changed);
    template <NamedEnum E>
    void Begin(E type, bool isDescending = true) {  // tells nobody
        _type = static_cast<int32_t>(type);
        _isDescending = isDescending;
        Refresh();
    }
    template <NamedEnum E = CharacterOrderType>
    E Type() const {
        return static_cast<E>(_type);
    }
    bool IsDescending() const { return _isDescending; }

    void OnReady() override;

  private:
    void Refresh();
    void ChooseType(int index);
    void ClickType();
    void ClickDescending();

    std::function<std::vector<int32_t>()> _offered;
    std::string (*_nameOf)(int32_t type) = nullptr;
    int32_t _fixedType = -1;  // the album's own order has one direction
    int32_t _nameType = -1;   // begins with A, all others with the most
    std::function<void()> _changed;
    std::vector<int32_t> _types;  // in the menu
    int32_t _type = 0;
    bool _isDescending = true;

    Click NAMED(orderTypeButton, &ListOrder::ClickType);
    Child<Label> NAMED(orderTypeLabel, Inside(orderTypeButton));
    Click NAMED(orderDescendingButton, &ListOrder::ClickDescending);
    Child<Sprite> NAMED(orderDescendingSprite, Inside(orderDescendingButton));
    Child<Label> NAMED(orderDescendingLabel, Inside(orderDescendingButton));
    Child<LobbyCharacterInvenOrderType> NAMED(orderType, StartsOff);
};

}  // namespace vyr
