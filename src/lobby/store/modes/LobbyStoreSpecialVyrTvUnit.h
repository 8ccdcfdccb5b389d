// Players of the broadcast league can be released here, for its money.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "client/Gains.h"
#include "data/enums/ResultCode.h"
#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonUnitIcon;
class RowList;

// One card of the list. It asks the player for consent but sells nothing itself: the unit goes to
// the function from Init.
class LobbyStoreSpecialVyrTvUnitObj : public Component {
  public:
    using Unit = std::shared_ptr<UnitInstance>;
    void Init(std::function<void(const Unit&)> sellAction);
    void Set(const Unit& unit);

  private:
    void ClickSellBtn();

    // Shared, so the unit stays alive for the card when the list is cleared and filled anew.
    Unit _unit;
    std::function<void(const Unit&)> _sellAction;
    Ref<CommonUnitIcon> _icon;

    Child<Label> NAMED(nameLabel);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(seasonLabel);
    Child<Sprite> NAMED(priceSprite);
    Child<Label> NAMED(priceLabel);
    Click NAMED(sellButton, &LobbyStoreSpecialVyrTvUnitObj::ClickSellBtn);
};

// Owns the units on show and the order to the server. Init has to come before Show, as it gives
// the row list its cards.
class LobbyStoreSpecialVyrTvUnit : public Component {
  public:
    void Init(std::function<void(const Gains&)> rewarded);  // runs when the player has seen what came
    void Show();
    void Hide() { Off(); }

  private:
    void Refresh();
    void ClickSellBtn(const std::shared_ptr<UnitInstance>& unit);
    void ResultSell(const Gains& gains);
    void ErrorSell(ResultCode code);

    // Called after each sale without a test, so it must not be empty.
    std::function<void(const Gains&)> _rewarded;
    // The position here is the index of the card.
    std::vector<std::shared_ptr<UnitInstance>> _unitList;

    Child<RowList> NAMED(unitList);
};

}  // namespace vyr
