// An application to a clan, with a greeting to those who decide on it.
#pragma once
#include <string>

#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class TextInput;
}  // namespace engine

namespace vyr {

class PopupClanJoin : public PopupBase {
  public:
    struct Values {
        std::string clanName;
        std::function<void(const std::string& greeting)> send;  // may be empty
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void ClickOkBtn();

    Values _values;

    Child<Label> NAMED(clanNameLabel);
    Child<TextInput> NAMED(requestTextInput);
    Click NAMED(cancelButton, &PopupClanJoin::Close);
    Click NAMED(okButton, &PopupClanJoin::ClickOkBtn);
    Click NAMED(closeButton, &PopupClanJoin::Close);
};

}  // namespace vyr
