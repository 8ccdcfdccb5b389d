// Asks before a piece of furniture is bought, and how many.
#pragma once
#include <functional>

#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CountChooser;
class MyRoomObjectFacts;
class Price;

// Opened with Values and answered through buy. The close and cancel buttons close without setting
// _isBuyClose, so buy isn't called for them.
class PopupMyRoomObjectBuyConfirm : public PopupBase {
  public:
    // The price and purchase limit come from storeClassId, the facts and the number owned from
    // objectClassId, so both have to describe the same offer.
    struct Values {
        int32_t storeClassId = 0, objectClassId = 0;
        bool isBuyInstall = false;                                     // one, which has found its place
        std::function<void(int32_t storeClassId, int32_t count)> buy;  // when the popup has closed
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void AfterCloseDetail() override;

  private:
    // From 0, which disables buying, up to StoreInfo::MostAtOnce, or up to 1 when isBuyInstall is
    // set.
    int32_t MostCount() const;
    void FollowPlayer();
    void RefreshPrice();
    void ClickBuyBtn();

    Values _values;
    // True from the click on buy until AfterCloseDetail has read it; SetDetail resets it.
    bool _isBuyClose = false;

    Click NAMED(closeButton, &PopupMyRoomObjectBuyConfirm::Close);
    Child<MyRoomObjectFacts> NAMED(facts);
    Child<Object> NAMED(buyCountChangeObj);
    Child<CountChooser> NAMED(countChooser, Inside(buyCountChangeObj));
    Click NAMED(cancelButton, &PopupMyRoomObjectBuyConfirm::Close);
    Click NAMED(buyButton, &PopupMyRoomObjectBuyConfirm::ClickBuyBtn);
    Child<Label> NAMED(buyBtnLabel, Inside(buyButton));
    Child<Price> NAMED(buyPrice, Inside(buyButton));
};

}  // namespace vyr
