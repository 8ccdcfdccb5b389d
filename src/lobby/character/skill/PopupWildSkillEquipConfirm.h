// Asks whether a unit is to play this free skill.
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
class UnitInstance;

class PopupWildSkillEquipConfirm : public PopupBase {
  public:
    // What the caller hands over; unit and skill are both needed for the question and for the
    // order.
    struct Values {
        std::shared_ptr<const UnitInstance> unit;
        // Not owned, and read again at the click, so it has to stay valid until then.
        const UnitSkillInfo::SkillData* skill = nullptr;
        // Called after the order to equip, before the popup closes; may be empty.
        std::function<void()> equipped;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void ClickEquipBtn();
    void Equipped();

    Values _values;
    Ref<CommonSkillIcon> _skillIcon;

    Click NAMED(closeButton, &PopupWildSkillEquipConfirm::Close);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(textLabel);
    Click NAMED(cancelButton, &PopupWildSkillEquipConfirm::Close);
    Click NAMED(equipButton, &PopupWildSkillEquipConfirm::ClickEquipBtn);
};

}  // namespace vyr
