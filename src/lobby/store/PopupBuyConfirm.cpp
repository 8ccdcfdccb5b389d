/*
 * Asks for confirmation of a store row, either as a single purchase or with a count, lists the
 * units that need the gear on sale, and shows what came. SetDetail stores _values first, since the
 * other methods read the row from there. A finished purchase arrives in ResultStoreBuy, which
 * keeps the gains and closes; AfterCloseDetail then takes them out and shows them. Closing without
 * a purchase leaves no gains, so nothing is shown.
 */
#include "lobby/store/PopupBuyConfirm.h"

#include <algorithm>

#include "client/rules/EquipmentRules.h"
#include "client/rules/StoreRules.h"
#include "client/rules/UnitOrder.h"
#include "data/records/UnitInstance.h"
#include "data/tables/StoreInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "lobby/gacha/show/GachaShowManager.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "lobby/store/SalePrice.h"
#include "lobby/store/StorePurchase.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/pieces/Price.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupBuyConfirm)

namespace vyr {

// Those who get most out of it first.
static auto OrderKey(const std::shared_ptr<UnitInstance>& unit) {
    // Negated values put the highest first in an ascending sort: level 30 becomes -30 and stands
    // before -20. ClassId is not negated and settles ties from low to high.
    return std::tuple(-UnitOrder::UnitOrderType(*unit->Info), -unit->Level(), -unit->Tier(), -unit->Rank(),
                      unit->ClassId());
}

void PopupBuyConfirm::InitDetail() {
    PopupSale::InitDetail();
    unitList->dragPanel->Init<CommonUnitIcon>(
        [](int, CommonUnitIcon& icon) {
            icon.Init(50, 0.56f, true);
            icon.healthProgressObj->Off();
        },
        [this](int index, CommonUnitIcon& icon) {
            icon.Set(_unitList[size_t(index)]);
            icon.SetShowPieceProgressObj(false);
        });
}

bool PopupBuyConfirm::IsSingle() const {
    const StoreInfo& store = *_values.store;
    // One of these is enough to drop the choice of a count; MostCount is then 1.
    return _values.isSingle || store.LimitCount == 1 || store.TabType == StoreTabType::Gold ||
           StoreRules::IsOnlyOnce(store) || StorePurchase(store).Good().Type == GoodType::Unit;
}

void PopupBuyConfirm::SetDetail(const Values& values) {
    _values = values;
    // Gains left from an earlier use would otherwise be shown when this one closes.
    _gains = {};
    // Comes before FitHeight, which adds room if the unit list is not empty.
    ShowUnits(StorePurchase(*values.store));
    countObj->SetActive(!IsSingle());
    salePrice->SetActive(IsSingle());
    totalPrice->SetActive(!IsSingle());
    ShowSale(*values.store);
    FitHeight();
}

void PopupBuyConfirm::ShowUnits(const StorePurchase& purchase) {
    _unitList.clear();
    // In a sale with a count the list stays empty, which also hides unitObj.
    if (IsSingle() && purchase.IsGear())
        _unitList = EquipmentRules::GetEquipmentPieceNeedUnitList(purchase.Good().TypeValue,
                                                                  purchase.Good().TypeValue2);
    std::ranges::sort(_unitList, {}, OrderKey);
    unitObj->SetActive(!_unitList.empty());
    unitList->SetCount(int(_unitList.size()), true);
}

// As high as what it shows.
void PopupBuyConfirm::FitHeight() {
    Widget& widget = *GetComponent<Widget>();
    float height = IsSingle() ? 642 : 618;
    // A single sale with units is 642 + 252 = 894 high; a sale with a count has no units and stays
    // at 618.
    if (!_unitList.empty()) height += 252;
    widget.SetSize(widget.Width(), height);
    LayOutAgain(*GetObject());
}

int32_t PopupBuyConfirm::MostCount() const { return IsSingle() ? 1 : StorePurchase(Store()).MostCount(); }

// ---- buying ----

void PopupBuyConfirm::ResultStoreBuy(const Gains& gains) {
    // Has to be stored before Close, because AfterCloseDetail reads it.
    _gains = gains;
    if (_values.bought) _values.bought();
    Close();
}

// Whole players and coaches have a show of their own.
static GachaType ShowOf(const Gains& gains) {
    auto isAll = [&gains](GoodType type) {
        // True for an empty list too, so the caller has to rule that out first, as
        // AfterCloseDetail does. A mix of units and other goods matches neither type and gives
        // None.
        return std::ranges::all_of(gains.Goods, [type](const auto& one) { return one.Reward.Type == type; });
    };
    if (isAll(GoodType::Unit)) return GachaType::UnitPickUp;
    return isAll(GoodType::Coach) ? GachaType::Coach : GachaType::None;
}

void PopupBuyConfirm::AfterCloseDetail() {
    if (_gains.Goods.empty()) return;
    // Empties the member while taking the value, so the same gains are not shown twice.
    Gains gains = std::exchange(_gains, {});
    LobbyManager* lobby = LobbyManager::GetInstance();
    GachaType show = lobby ? ShowOf(gains) : GachaType::None;
    if (show != GachaType::None) {
        std::vector<RewardGoodFixed> drawn;
        for (const RewardGoodShowData& one : gains.Goods) drawn.push_back(one.Reward);
        Object* parent = lobby->GetCurrentLobbyScene()->rootObj.Get();
        return GachaShowManager::GetInstance(parent)->Play(show, 0, drawn, {}, gains.Goods);
    }
    // Holds copies of the gains and the callback, so it does not depend on this popup still having
    // them when the reward display closes.
    auto closed = [gains, rewarded = _values.rewarded] {
        if (rewarded) rewarded(gains);
    };
    FrontUiManager::ShowCommonReward(gains, closed, PopupRewardType::NormalBuy);
}

}  // namespace vyr
