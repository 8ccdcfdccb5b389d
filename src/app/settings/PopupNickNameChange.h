// Another nickname: the first times are free, later ones cost rubies.
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class TextInput;
}  // namespace engine

namespace vyr {

class Price;

class PopupNickNameChange : public PopupBase {
  public:
    struct Values {
        std::function<void(const std::string& name)> changed;
    };
    void SetDetail(const Values& values) { _values = values; }
    void InitDetail() override;
    void ShowDetail() override;

  private:
    void ClickOk();
    void ResultNameChange();

    Values _values;
    Child<TextInput> NAMED(nameInput);
    Child<Label> NAMED(infoLabel);
    Child<Price> NAMED(price);
    Click NAMED(cancelButton, &PopupNickNameChange::Close);
    Click NAMED(okButton, &PopupNickNameChange::ClickOk);
};

}  // namespace vyr
