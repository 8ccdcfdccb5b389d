// What a purchase brings: its picture, name and number, and how much of it the player has.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonItemIcon;
class StorePurchase;

class SaleGood : public Component {
  public:
    void Set(const StorePurchase& purchase);
    void Ask(const StorePurchase& purchase, int32_t count);  // whether the player wants so many

  private:
    void ShowTier(const StorePurchase& purchase);

    Ref<CommonItemIcon> _itemIcon;

    Child<Object> NAMED(iconObj);
    Child<Object> NAMED(nameRow);
    Child<Object> NAMED(tierObj, Inside(nameRow));  // of gear
    Child<Sprite> NAMED(tierSprite, Inside(tierObj));
    Child<Label> NAMED(tierLabel, Inside(tierObj));
    Child<Label> NAMED(nameLabel, Inside(nameRow));
    Child<Label> NAMED(detailLabel);
    Child<Label> NAMED(haveLabel);
};

}  // namespace vyr
