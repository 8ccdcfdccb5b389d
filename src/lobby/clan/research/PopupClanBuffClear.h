// What works in a slot, and how to free it.
#pragma once
#include "lobby/clan/research/ClanBuffKind.h"
#include "ui/popup/PopupBase.h"

namespace vyr {

class ClanBuffFacts;

class PopupClanBuffClear : public PopupBase {
  public:
    struct Values {
        ClanBuffKind kind;
        int32_t classId = 0;
        std::function<void()> clear;
    };
    void SetDetail(const Values& values);

  private:
    void ClickOkBtn();
    void ClanBuffClear();

    Values _values;

    Child<ClanBuffFacts> NAMED(facts);
    Click NAMED(okButton, &PopupClanBuffClear::ClickOkBtn);
    Click NAMED(closeButton, &PopupClanBuffClear::Close);
};

}  // namespace vyr
