// Asks how many pieces of one kind are to be recycled: not more than the reward still needs.
#pragma once
#include <functional>

#include "data/tables/RewardGood.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonItemIcon;
class CountChooser;

class PopupRecycleMaterialSelect : public PopupBase {
  public:
    struct Values {
        RewardGoodFixed material;  // and how many there are
        int32_t missingPoints = 0;
        std::function<void(const RewardGoodFixed&)> add;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void ShowTier();
    void RefreshCount();
    void LimitCount();
    void ClickAddBtn();

    Values _values;
    int32_t _plusPoint = 0;  // of one piece
    int32_t _maxCount = 0;   // so many fill the gauge
    bool _isSliding = false;
    Ref<CommonItemIcon> _icon;

    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(equipmentTierSprite);
    Child<Label> NAMED(equipmentTierLabel, Inside(equipmentTierSprite));
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(plusPointLabel);
    Child<CountChooser> NAMED(countChooser);
    Click NAMED(closeButton, &PopupRecycleMaterialSelect::Close);
    Click NAMED(cancelButton, &PopupRecycleMaterialSelect::Close);
    Click NAMED(addButton, &PopupRecycleMaterialSelect::ClickAddBtn);
};

}  // namespace vyr
