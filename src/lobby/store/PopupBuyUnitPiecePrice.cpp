/*
 * Lists the price steps of a piece as ranges of the count bought, one row per step. A step stores
 * only its upper end, so its lower end comes from the step before it.
 */
#include "lobby/store/PopupBuyUnitPiecePrice.h"

#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/tables/PieceGoldInfo.h"
#include "data/tables/RewardGood.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::PopupBuyUnitPiecePrice)
COMPONENT(vyr::PopupBuyUnitPiecePriceObj)

namespace vyr {

void PopupBuyUnitPiecePrice::SetDetail(const Values& values) {
    const auto& prices = InfoManager::PieceGoldInfo().GetPriceData(values.kind, values.unitType);
    GoodType gold =
        values.kind == RewardInstanceType::Unit ? GoodType::PieceGoldUnit : GoodType::PieceGoldCoach;
    int last = int(prices.PriceSteps.size()) - 1;
    _rows.Show(*stepPattern, last + 1, [&](int i, PopupBuyUnitPiecePriceObj& row) {
        const auto& step = prices.PriceSteps[size_t(i)];
        // With upper ends 10 and 30 the first row reads "1~10" and the second starts at 11.
        int32_t first = i == 0 ? 1 : prices.PriceSteps[size_t(i) - 1].TotalMaxBuyCount + 1;
        // The last step passes 0 instead of its own limit, so its row stays open, as in "31~".
        row.Set(first, i == last ? 0 : step.TotalMaxBuyCount,
                {gold, int32_t(prices.UnitType), 0, step.Price});
    });
    LayOutAgain(*stepColumn);
}

void PopupBuyUnitPiecePriceObj::Set(int32_t first, int32_t last, const RewardGoodFixed& cost) {
    countLabel->SetText(FormatText(last ? "{0}~{1}" : "{0}~", first, last));
    price->Set(cost);
}

}  // namespace vyr
