// Activates a bonus for a day, or extends it by one.
#pragma once
#include "lobby/clan/research/ClanBuffKind.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class ClanBuffFacts;

class PopupClanBuffBuy : public PopupBase {
  public:
    struct Values {
        // Decides which levels, slot rules and price display apply.
        ClanBuffKind kind;
        int32_t classId = 0;
        // Called without a test for empty, so the caller has to set it; calling an empty
        // std::function throws.
        std::function<void()> ok;
    };
    void SetDetail(const Values& values);

  private:
    // Looked up afresh on each call by the kept classId.
    int32_t Price() const;
    void ClickOkBtn();

    // Has classId 0 and no callback until SetDetail replaces it.
    Values _values;

    Child<Label> NAMED(titleLabel);
    Child<ClanBuffFacts> NAMED(facts);
    Child<Label> NAMED(textLabel);
    Child<SalePrice> NAMED(price);
    Click NAMED(cancelButton, &PopupClanBuffBuy::Close);
    Click NAMED(okButton, &PopupClanBuffBuy::ClickOkBtn);
    Click NAMED(closeButton, &PopupClanBuffBuy::Close);
};

}  // namespace vyr
