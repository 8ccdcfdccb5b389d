// One of the player's own players or coaches, and what the next piece of him costs.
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
struct PieceOwner;

class LobbyStorePieceObj : public Component {
  public:
    void Init(std::function<void(uint64_t id)> clickAction);
    void Set(const PieceOwner& owner);

  private:
    void ClickBuyBtn() { _clickAction(_id); }

    uint64_t _id = 0;
    std::function<void(uint64_t)> _clickAction;
    Ref<CommonItemIcon> _itemIcon;

    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Price> NAMED(price);
    Click NAMED(buyButton, &LobbyStorePieceObj::ClickBuyBtn);
    Child<Object> NAMED(lockObj);  // there are enough
};

}  // namespace vyr
