// Asks whether a rented room is to be kept for longer. It stays open: whoever has opened it closes it when
// the server has agreed.
#pragma once
#include <functional>

#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class PopupMyRoomRentalExtension : public PopupBase {
  public:
    struct Values {
        uint8_t roomId = 0;
        std::function<void()> extend;
    };
    void SetDetail(const Values& values);

  private:
    void ClickRentalExtensionBtn();

    Values _values;

    Click NAMED(closeButton, &PopupMyRoomRentalExtension::Close);
    Child<Label> NAMED(textLabel);
    Children<Sprite> NAMED(priceTypeSprites, 2);
    Child<Label> NAMED(needCountTextLabel);
    Child<Label> NAMED(needCountLabel);
    Child<Label> NAMED(haveCountTextLabel);
    Child<Label> NAMED(haveCountLabel);
    Click NAMED(cancelButton, &PopupMyRoomRentalExtension::Close);
    Click NAMED(okButton, &PopupMyRoomRentalExtension::ClickRentalExtensionBtn);
};

}  // namespace vyr
