// Brings an account here from another device, by its nickname and the code that was made there.
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class TextInput;
}  // namespace engine

namespace vyr {

struct ResponseAccountGetPlayerIdByCode;

class PopupAccountCode : public PopupBase {
  public:
    void InitDetail() override;
    void ShowDetail() override;

  private:
    void ClickOk();
    void TakeAccount(const ResponseAccountGetPlayerIdByCode& answer);

    Child<TextInput> NAMED(nameInput);
    Child<TextInput> NAMED(codeInput);
    Click NAMED(cancelButton, &PopupAccountCode::Close);
    Click NAMED(okButton, &PopupAccountCode::ClickOk);
};

}  // namespace vyr
