// What can't be undone is done only after a word has been typed.
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class TextInput;
}  // namespace engine

namespace vyr {

class PopupConfirmText : public PopupBase {
  public:
    struct Values {
        std::string title, text;
        std::string word;  // to be typed as it stands
        std::function<void()> confirmed;
    };
    void SetDetail(const Values& values) { _values = values; }
    void InitDetail() override;
    void ShowDetail() override;
    void AfterCloseDetail() override;

  private:
    void ClickOk();

    Values _values;
    bool _isConfirmed = false;
    Child<Label> NAMED(titleLabel);
    Child<Label> NAMED(textLabel);
    Child<Label> NAMED(wordLabel);
    Child<TextInput> NAMED(wordInput);
    Click NAMED(cancelButton, &PopupConfirmText::Close);
    Click NAMED(okButton, &PopupConfirmText::ClickOk);
};

}  // namespace vyr
