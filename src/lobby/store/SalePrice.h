// What a purchase costs, and below it how much of that the player has.
#pragma once
#include <string>

#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class Price;
struct RewardGoodFixed;

class SalePrice : public Component {
  public:
    void Set(const RewardGoodFixed& price);  // of one purchase
    void Set(const RewardGoodFixed& price, const std::string& priceCaption, const std::string& ownCaption);

  private:
    Child<Label> NAMED(priceCaptionLabel);
    Child<Price> NAMED(price);
    Child<Label> NAMED(ownCaptionLabel);
    Child<Sprite> NAMED(ownSprite);
    Child<Label> NAMED(ownLabel);
};

}  // namespace vyr
