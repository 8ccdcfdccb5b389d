// What something costs: the sign of the good and the amount, red while the player has less than that.
//
//   Child<Price> NAMED(price, Inside(buyButton));       // in the layout: <price style="tag"/>
//   price->Set({GoodType::Property, int32_t(PropertyType::Gold), 0, 6000});
//
// It follows the purse by itself. Whoever sells asks Supply::HasGood (ui/Supply.h) when the button is tapped.
#pragma once
#include "data/tables/RewardGood.h"
#include "engine/Component.h"
#include "engine/draw/Color.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class Price : public Component {
  public:
    void Set(const RewardGoodFixed& price);  // an amount of 0 is free of charge
    void Set(PropertyType type, int32_t count) { Set({GoodType::Property, int32_t(type), 0, count}); }
    const RewardGoodFixed& Good() const { return _price; }
    bool IsPayable() const;

    Child<Sprite> NAMED(signSprite);
    Child<Label> NAMED(countLabel);

    void OnWake() override;

  private:
    void ShowWhetherPayable();

    RewardGoodFixed _price;
    Color _ink;  // of the letters, as the layout says
};

}  // namespace vyr
