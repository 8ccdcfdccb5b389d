// How the price of a piece rises with those that were bought before.
#pragma once
#include "data/enums/GameEnums.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class Price;
struct RewardGoodFixed;

class PopupBuyUnitPiecePriceObj : public Component {
  public:
    void Set(int32_t first, int32_t last, const RewardGoodFixed& cost);  // last 0: and all that follow

  private:
    Child<Label> NAMED(countLabel);
    Child<Price> NAMED(price);
};

class PopupBuyUnitPiecePrice : public PopupBase {
  public:
    struct Values {
        RewardInstanceType kind{};
        UnitType unitType{};
    };
    void SetDetail(const Values& values);

  private:
    Rows<PopupBuyUnitPiecePriceObj> _rows;

    Child<Object> NAMED(stepColumn);
    Template<PopupBuyUnitPiecePriceObj> NAMED(stepPattern, Inside(stepColumn));
    Click NAMED(okButton, &PopupBuyUnitPiecePrice::Close);
};

}  // namespace vyr
