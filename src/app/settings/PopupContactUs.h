// A question to the support, with an address for the answer.
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class TextInput;
}  // namespace engine

namespace vyr {

class PopupContactUs : public PopupBase {
  public:
    void InitDetail() override;

  private:
    void ClickSend();
    void ResultAsk();
    void RefreshSend();
    bool CanSend() const;

    Child<TextInput> NAMED(mailInput);
    Child<TextInput> NAMED(textInput);
    Click NAMED(sendButton, &PopupContactUs::ClickSend);
    Click NAMED(closeButton, &PopupContactUs::Close);
};

bool IsMailAddress(std::string_view text);

}  // namespace vyr
