// The common popup: a question or message with one or two buttons.
#pragma once
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class PopupMessage : public PopupBase {
  public:
    using Values = CommonPopupValues;
    void SetDetail(const Values& values);
    void SetTextColor(Color color);
    int Order() const { return _values.order; }
    void Withdraw(std::string_view text);  // without an answer
    void ShowLater(const Values& other);   // when this one has been answered

    void InitDetail() override;
    void PressBackKey() override;
    void OnStep() override;

  private:
    void ClickOk() { End(_values.ok); }
    void ClickCancel() { End(_values.cancel); }
    void End(std::function<void()> action);
    void ShowProperty();

    Values _values;
    std::vector<Values> _waiting;  // less important ones, and those that gave way
    Color _textColor;
    Child<Label> NAMED(titleLabel);
    Child<Sprite> NAMED(signSprite);  // where something happens that can't be refused
    Child<Label> NAMED(textLabel);
    Child<Object> NAMED(property);
    Child<Label> NAMED(propertyLabel, Inside(property));
    Child<CommonItemIcon> NAMED(propertyIcon, Inside(property));
    Child<Label> NAMED(propertyCountLabel, Inside(property));
    Click NAMED(cancelButton, &PopupMessage::ClickCancel);
    Child<Label> NAMED(cancelLabel, Inside(cancelButton));
    Click NAMED(okButton, &PopupMessage::ClickOk);
    Child<Label> NAMED(okLabel, Inside(okButton));
};

}  // namespace vyr
