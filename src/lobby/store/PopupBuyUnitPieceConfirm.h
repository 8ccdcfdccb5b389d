// Asks how many pieces of a player or coach are bought. The more were bought, the more each one costs.
#pragma once
#include "client/Gains.h"
#include "lobby/store/PieceOwner.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace vyr {

class CommonItemIcon;
class CountChooser;
class Price;
class SalePrice;

class PopupBuyUnitPieceConfirm : public PopupBase {
  public:
    struct Values {
        RewardInstanceType kind{};
        uint64_t id = 0;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void ShowOwner();
    void SetBuyCount();
    void ClickBuyBtn();
    void Request();
    void ResultUnitBuyPiece(const Gains& gains);
    void ClickHelpBtn();

    PieceOwner _owner;
    Ref<CommonItemIcon> _itemIcon;

    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<ProgressBar> NAMED(pieceProgress);
    Child<Label> NAMED(pieceLabel);
    Child<Object> NAMED(onePriceRow);
    Child<Price> NAMED(onePrice, Inside(onePriceRow));
    Child<Label> NAMED(remainLabel, Inside(onePriceRow));  // how many there are at that price
    Child<CountChooser> NAMED(countChooser);
    Child<SalePrice> NAMED(salePrice);
    Click NAMED(helpButton, &PopupBuyUnitPieceConfirm::ClickHelpBtn);
    Click NAMED(closeButton, &PopupBuyUnitPieceConfirm::Close);
    Click NAMED(cancelButton, &PopupBuyUnitPieceConfirm::Close);
    Click NAMED(buyButton, &PopupBuyUnitPieceConfirm::ClickBuyBtn);
};

}  // namespace vyr
