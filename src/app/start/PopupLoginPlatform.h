// Stands in for the window of a platform, where a player signs in with an account of that platform. The local
// server knows the passwords.
#pragma once
#include "core/common/WebClient.h"
#include "data/enums/GameEnums.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class TextInput;
}  // namespace engine

namespace vyr {

class PopupLoginPlatform : public PopupBase {
  public:
    struct Values {
        LoginPlatformType platform{};
        std::function<void(const std::string& socialId)> signedIn;
        std::function<void()> cancelled;
        std::string formerId;  // of an account of this device that has no password yet
    };
    void SetDetail(const Values& values) { _values = values; }
    void InitDetail() override;
    void ShowDetail() override;
    void AfterCloseDetail() override;

  private:
    void ClickOk();
    Routine CoSignIn();
    void TakeAnswer(const WebAnswer& answer);

    Values _values;
    std::string _socialId;
    WebClient _web;
    RoutineHandle _signIn;
    Child<Label> NAMED(titleLabel);
    Child<TextInput> NAMED(nameInput);
    Child<TextInput> NAMED(passwordInput);
    Child<Label> NAMED(infoLabel);
    Click NAMED(cancelButton, &PopupLoginPlatform::Close);
    Click NAMED(okButton, &PopupLoginPlatform::ClickOk);
};

}  // namespace vyr
