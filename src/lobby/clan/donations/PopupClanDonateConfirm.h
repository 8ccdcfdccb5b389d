// Asks before a donation is paid.
#pragma once
#include "ui/popup/PopupBase.h"

namespace vyr {

class SalePrice;

class PopupClanDonateConfirm : public PopupBase {
  public:
    struct Values {
        int32_t donationClassId = 0;
        int32_t count = 0;
        bool isFree = false;
        // The parameters repeat the fields above by name, so the handler can act without access to
        // the popup.
        std::function<void(int32_t donationClassId, int32_t count, bool isFree)> ok;
    };
    void SetDetail(const Values& values);

  private:
    void ClickOkBtn();

    // Held by value: ClickOkBtn takes no arguments, so what it needs must already be in the popup.
    Values _values;

    Child<SalePrice> NAMED(price);
    // Cancel and close both go straight to Close, so neither passes through ClickOkBtn.
    Click NAMED(cancelButton, &PopupClanDonateConfirm::Close);
    Click NAMED(okButton, &PopupClanDonateConfirm::ClickOkBtn);
    Click NAMED(closeButton, &PopupClanDonateConfirm::Close);
};

}  // namespace vyr
