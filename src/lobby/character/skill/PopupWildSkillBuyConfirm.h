// Asks before a unit learns a skill that has a price.
#pragma once
#include <functional>
#include <memory>

#include "data/tables/UnitSkillInfo.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CommonSkillIcon;
class Price;
class UnitInstance;

class PopupWildSkillBuyConfirm : public PopupBase {
  public:
    // What the caller hands over. Without a unit or a skill SetDetail shows nothing new.
    struct Values {
        std::shared_ptr<const UnitInstance> unit;
        // Not owned; it is read again at the click, so it has to outlive the popup's use of it.
        const UnitSkillInfo::SkillData* skill = nullptr;
        // Called after the purchase, not on cancel; may be empty.
        std::function<void()> bought;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    // Runs from SetDetail and again whenever the purse changes.
    void RefreshProperty();
    void ClickBuyBtn();
    void Bought();

    Values _values;
    Ref<CommonSkillIcon> _skillIcon;

    Click NAMED(closeButton, &PopupWildSkillBuyConfirm::Close);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(textLabel);
    Child<Label> NAMED(propertyPriceTextLabel);
    Child<Price> NAMED(price);
    Child<Label> NAMED(propertyHaveTextLabel);
    Child<Label> NAMED(propertyHaveLabel);
    Click NAMED(cancelButton, &PopupWildSkillBuyConfirm::Close);
    Click NAMED(buyButton, &PopupWildSkillBuyConfirm::ClickBuyBtn);
};

}  // namespace vyr
