/*
 * Sells pieces of one player or coach at a price that depends on how many were bought before.
 * SetDetail copies the owner and gives the chooser its upper bound, and the total is worked out
 * again whenever the count changes. A click on buy goes through the money, the count and a warning
 * about surplus pieces before Request sends the order; the reply shows the reward and closes the
 * popup.
 */
#include "lobby/store/PopupBuyUnitPieceConfirm.h"

#include "client/Ask.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "lobby/store/PopupBuyUnitPiecePrice.h"
#include "lobby/store/SalePrice.h"
#include "net/packets/UnitPackets.h"
#include "ui/Supply.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/CountChooser.h"
#include "ui/pieces/Price.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupBuyUnitPieceConfirm)

namespace vyr {

void PopupBuyUnitPieceConfirm::InitDetail() {
    _itemIcon = MakeIcon<CommonItemIcon>(iconObj.Get(), 10, 0.9f, nullptr, false);
    countChooser->Changed.Add(this, &PopupBuyUnitPieceConfirm::SetBuyCount);
}

void PopupBuyUnitPieceConfirm::SetDetail(const Values& values) {
    // The result is dereferenced at once, so kind and id must name an owner that Find knows.
    // Everything below works on this copy.
    _owner = *PieceOwner::Find(values.kind, values.id);
    ShowOwner();
    countChooser->Set(1, _owner.MostCount());
    SetBuyCount();
}

void PopupBuyUnitPieceConfirm::ShowOwner() {
    _itemIcon->Set(_owner.PieceGood());
    _itemIcon->SetCountText("");
    nameLabel->SetText(GameTexts::GetGoodName(_owner.PieceGood()));
    int32_t needed = _owner.NeedForNextRank();
    // With 12 pieces and 30 needed this reads "12 / 30" and the bar stands at 0.4. When needed is
    // 0 the number stands alone and the bar is full, which also keeps the division away from zero.
    pieceLabel->SetText(FormatText(needed ? "{0:n0} / {1:n0}" : "{0:n0}", _owner.Piece, needed));
    pieceProgress->SetValue(needed ? float(_owner.Piece) / float(needed) : 1);
    constexpr int32_t few = 99;
    int32_t remaining = _owner.Prices().GetCurrentPossibleBuyPieceCount(_owner.PieceBuyCount);
    onePrice->Set(_owner.Price(1));
    remainLabel->SetText(
        remaining > few ? ""
                        : LanguageManager::GetText(LanguageKey::BuyUnitPieceCurrPriceRemainCount, remaining));
    LayOutAgain(*onePriceRow);
}

// Without enough gold for a piece its price shows all the same.
void PopupBuyUnitPieceConfirm::SetBuyCount() {
    salePrice->Set(_owner.Price(std::max(1, countChooser->Count())),
                   LanguageManager::GetText(LanguageKey::NeedCount),
                   LanguageManager::GetText(LanguageKey::HaveCount));
}

// ---- buying ----

void PopupBuyUnitPieceConfirm::ClickBuyBtn() {
    // A count of 25 with 20 needed warns of 5 too many. A negative needed gets a text without a
    // number, since count - needed would then exceed the count itself.
    int32_t count = countChooser->Count(), needed = _owner.NeedCountForMaxRank();
    // Money comes first: at count 0 the price of one piece is tested, so the toast below appears
    // only to a player who could pay for one.
    if (!Supply::HasGood(_owner.Price(std::max(1, count)))) return;
    if (count < 1) return FrontUiManager::ShowToast(LanguageKey::UnitPieceBuyMaxCount);
    if (needed >= count) return Request();
    FrontUiManager::ShowCommonPopup(
        "",
        needed < 0 ? LanguageManager::GetText(LanguageKey::WarningPieceOverCountAlready)
                   : LanguageManager::GetText(LanguageKey::WarningPieceOverCount, count - needed),
        Bound(this, &PopupBuyUnitPieceConfirm::Request), nullptr);
}

void PopupBuyUnitPieceConfirm::Request() {
    RequestUnitBuyPiece order;
    order.TargetType = _owner.Kind;
    order.TargetId = _owner.Id;
    order.BuyCount = countChooser->Count();
    Ask(this, order, &PopupBuyUnitPieceConfirm::ResultUnitBuyPiece);
}

void PopupBuyUnitPieceConfirm::ResultUnitBuyPiece(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains, nullptr, PopupRewardType::NormalBuy);
    Close();
}

void PopupBuyUnitPieceConfirm::ClickHelpBtn() {
    PopupManager::ShowAddPopup<PopupBuyUnitPiecePrice>({.kind = _owner.Kind, .unitType = _owner.UnitType});
}

}  // namespace vyr
