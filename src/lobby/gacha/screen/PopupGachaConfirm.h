// Asks before a draw: what it costs, and how much of that the player has.
#pragma once
#include "lobby/gacha/screen/GachaDraw.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class Price;

class PopupGachaConfirm : public PopupBase {
  public:
    struct Values {
        GachaDraw draw;
        std::function<void()> confirmed;  // when it has closed
    };
    void SetDetail(const Values& values);
    void AfterCloseDetail() override;

  private:
    void ClickSelf();

    Values _values;
    bool _isConfirmed = false;

    Child<Label> NAMED(textLabel);
    Child<Object> NAMED(propertyObj);  // one money
    Child<Sprite> NAMED(propertySprite, Inside(propertyObj));
    Child<Label> NAMED(propertyLabel, Inside(propertyObj));
    Child<Object> NAMED(rubyObj);  // or rubies of both kinds
    Child<Label> NAMED(freeRubyLabel, Inside(rubyObj));
    Child<Label> NAMED(paidRubyLabel, Inside(rubyObj));
    Click NAMED(okButton, &PopupGachaConfirm::ClickSelf);
    Child<Label> NAMED(okLabel, Inside(okButton));
    Child<Price> NAMED(price, Inside(okButton));
    Click NAMED(cancelButton, &PopupGachaConfirm::Close);
};

}  // namespace vyr
