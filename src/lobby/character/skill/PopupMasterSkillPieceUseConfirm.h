// Asks whether master pieces may stand in for those that a skill's next level lacks.
#pragma once
#include <functional>

#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CommonItemIcon;

class PopupMasterSkillPieceUseConfirm : public PopupBase {
  public:
    struct Values {
        int32_t rarity = 0;
        int32_t count = 0;
        std::function<void()> use;  // when the popup has gone
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void AfterCloseDetail() override;

  private:
    void ClickUseBtn();

    Values _values;
    bool _isConfirmed = false;
    Ref<CommonItemIcon> _icon;

    Click NAMED(closeButton, &PopupMasterSkillPieceUseConfirm::Close);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(textLabel);
    Click NAMED(cancelButton, &PopupMasterSkillPieceUseConfirm::Close);
    Click NAMED(okButton, &PopupMasterSkillPieceUseConfirm::ClickUseBtn);
};

}  // namespace vyr
