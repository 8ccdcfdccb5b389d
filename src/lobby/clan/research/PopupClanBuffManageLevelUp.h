// Raises the management level, up to which bonuses can be researched.
#pragma once
#include "lobby/clan/research/ClanBuffKind.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class PopupClanBuffManageLevelUp : public PopupBase {
  public:
    struct Values {
        ClanBuffKind kind;
        // Called last, after the popup has closed. It takes no arguments, so the caller has to
        // know which kind it belongs to.
        std::function<void()> ok;
    };
    void SetDetail(const Values& values);

  private:
    void ClickOkBtn();

    // Copied in SetDetail, so the click does not depend on the caller's object still being alive.
    Values _values;

    Child<Label> NAMED(textLabel);
    Child<SalePrice> NAMED(price);
    Click NAMED(cancelButton, &PopupClanBuffManageLevelUp::Close);
    Click NAMED(okButton, &PopupClanBuffManageLevelUp::ClickOkBtn);
    Click NAMED(closeButton, &PopupClanBuffManageLevelUp::Close);
};

}  // namespace vyr
