// A row of a store as a card: what comes, what it costs, and whether it can still be bought.
#pragma once
#include <functional>

#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class CommonItemIcon;
class Price;
class StoreInfo;

class LobbyStoreProductObj : public Component {
  public:
    void Init(std::function<void(const StoreInfo&)> clickAction);
    void Set(const StoreInfo& store);
    void RefreshBuyCount();  // limits end with the time

  protected:
    Child<Object> NAMED(neededObj);

  private:
    bool ShowOwned();
    bool ShowLimit();
    void ShowGood();
    void ClickBuyBtn();

    const StoreInfo* _store = nullptr;
    std::function<void(const StoreInfo&)> _clickAction;
    Ref<CommonItemIcon> _itemIcon;
    bool _isNeeded = false;  // it is gear that somebody lacks

    Child<Label> NAMED(nameLabel);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(limitLabel);
    Child<Price> NAMED(price);
    Click NAMED(buyButton, &LobbyStoreProductObj::ClickBuyBtn);
    Child<Object> NAMED(soldOutObj);
    Child<Label> NAMED(soldOutLabel, Inside(soldOutObj));  // why, or until when
};

}  // namespace vyr
