// What a good is, how much of it the player has, and what gear does.
#pragma once
#include "data/tables/RewardGood.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CommonItemIcon;
class EquipmentInfo;

// Keeps no copy of the good: each SetDetail sets or hides every part that depends on it, so
// nothing of the last one stays.
class PopupItemDetail : public PopupBase {
  public:
    struct Values {
        RewardGoodFixed good;
    };
    void SetDetail(const Values& values);
    void InitDetail() override;

  private:
    // Sizes the rows and both lists of labels alike, because one index runs through all three.
    static constexpr int MostStats = 2;
    // Null means that the good is no gear.
    void SetEquipment(const EquipmentInfo* equipment);

    Child<Label> NAMED(titleLabel);
    Click NAMED(closeButton, &PopupItemDetail::Close);
    Child<CommonItemIcon> NAMED(itemIcon);
    Child<Sprite> NAMED(tierSprite);
    Child<Label> NAMED(tierLabel, Inside(tierSprite));
    Child<Label> NAMED(typeLabel);
    Child<Label> NAMED(textLabel);
    Child<Label> NAMED(haveLabel);
    Children<Object> NAMED(stats, MostStats);
    Children<Label> NAMED(statNameLabels, MostStats, Inside(stats));
    Children<Label> NAMED(statValueLabels, MostStats, Inside(stats));
};

}  // namespace vyr
