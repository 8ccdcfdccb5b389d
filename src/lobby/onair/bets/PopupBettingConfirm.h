// Asks before the player cheers: what it costs, what he has, and how often he can do it today.
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class PopupBettingConfirm : public PopupBase {
  public:
    struct Values {
        int32_t price = 0;
        uint8_t bettingCount = 0;  // so far
        std::string schoolName;
        std::function<void()> ok;
    };
    void SetDetail(const Values& values);

  private:
    void ClickOkBtn();

    Values _values;
    Child<Label> NAMED(textLabel);
    Child<Label> NAMED(priceTextLabel);
    Child<Label> NAMED(priceLabel);
    Child<Label> NAMED(haveLabel);
    Click NAMED(cancelButton, &PopupBettingConfirm::Close);
    Click NAMED(okButton, &PopupBettingConfirm::ClickOkBtn);
};

}  // namespace vyr
