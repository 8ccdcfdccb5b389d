// Asks before the mail with the first draw is used. Its OK is a button of the tutorial.
#pragma once
#include <functional>
#include <string>

#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class TutoChatCommonPopup : public PopupBase {
  public:
    struct Values {
        std::string text;
        std::function<void()> ok;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void ClickOkBtn();

    Values _values;

    Child<Label> NAMED(titleLabel);
    Child<Label> NAMED(textLabel);
    Click NAMED(cancelButton, &TutoChatCommonPopup::Close);
    Click NAMED(okButton, &TutoChatCommonPopup::ClickOkBtn);
    Click NAMED(closeButton, &TutoChatCommonPopup::Close);
};

}  // namespace vyr
