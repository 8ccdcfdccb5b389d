// A new player chooses a name, and the server makes the account.
#pragma once
#include "app/Account.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class TextInput;
}  // namespace engine

namespace vyr {

struct WebResponseAccountCreate;

class PopupCreateAccount : public PopupBase {
  public:
    struct Values {
        Account account;                // with its platform, if it has one
        std::function<void()> created;  // it is stored on this device
        std::function<void()> closed;   // without one
    };
    void SetDetail(const Values& values) { _values = values; }
    void InitDetail() override;
    void ShowDetail() override;
    void AfterCloseDetail() override;

  private:
    void ClickOk();
    void TakeAnswer(int32_t error, const WebResponseAccountCreate& answer);
    void RefreshCount();

    Values _values;
    Child<Label> NAMED(infoLabel);
    Child<TextInput> NAMED(nameInput);
    Child<Label> NAMED(ruleLabel);
    Child<Label> NAMED(countLabel);
    Click NAMED(okButton, &PopupCreateAccount::ClickOk);
};

}  // namespace vyr
