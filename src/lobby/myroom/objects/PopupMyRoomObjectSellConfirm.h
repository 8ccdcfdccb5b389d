// Asks how many pieces of stored furniture are to be sold.
#pragma once
#include <functional>

#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {

class CountChooser;

// The choice of the count lives in countChooser alone; the other widgets are derived from it and
// from the kind.
class PopupMyRoomObjectSellConfirm : public PopupBase {
  public:
    struct Values {
        // Has to be the id of an existing kind: the default 0 is only a placeholder until the
        // caller fills it.
        int32_t objectClassId = 0;
        // May be empty, in which case the button just closes the popup. Otherwise it runs before
        // the closing.
        std::function<void(int32_t objectClassId, int32_t count)> sell;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void ShowSellCount();
    void ClickSellBtn();

    // Kept beyond SetDetail, since each change of the count needs the kind again and the click
    // needs the callback.
    Values _values;

    Click NAMED(closeButton, &PopupMyRoomObjectSellConfirm::Close);
    Child<Picture> NAMED(iconTexture);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(haveRewardCountLabel);
    Child<Label> NAMED(textLabel);
    Child<CountChooser> NAMED(countChooser);
    Click NAMED(cancelButton, &PopupMyRoomObjectSellConfirm::Close);
    Click NAMED(sellButton, &PopupMyRoomObjectSellConfirm::ClickSellBtn);
    Child<Label> NAMED(sellBtnLabel, Inside(sellButton));
    Child<Object> NAMED(priceObj, Inside(sellButton));
    Child<Sprite> NAMED(btnPriceSprite, Inside(priceObj));
    Child<Label> NAMED(priceLabel, Inside(priceObj));
};

}  // namespace vyr
