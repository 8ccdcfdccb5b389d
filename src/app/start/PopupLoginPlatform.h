// Stands in for the window of a platform, where a player signs in with an account of that platform. Here a
// name is enough: the same name is the same account.
#pragma once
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
    };
    void SetDetail(const Values& values) { _values = values; }
    void InitDetail() override;
    void ShowDetail() override;
    void AfterCloseDetail() override;

  private:
    void ClickOk();

    Values _values;
    std::string _socialId;
    Child<Label> NAMED(titleLabel);
    Child<TextInput> NAMED(nameInput);
    Click NAMED(cancelButton, &PopupLoginPlatform::Close);
    Click NAMED(okButton, &PopupLoginPlatform::ClickOk);
};

}  // namespace vyr
