/*
 * Lists the player's units of the broadcast league that can be released, and carries out the sale.
 * A tap on a card opens a question; its OK leads back to ClickSellBtn of the list, which sends the
 * order. ResultSell shows what came in and then hands it to the function given to Init. The cards
 * are filled by index from _unitList, so that list and the count of the row list have to change
 * together, as they do in Refresh.
 */
#include "lobby/store/modes/LobbyStoreSpecialVyrTvUnit.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/records/ClientVyrTvUnitStatInstance.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/VyrTvUnitSellPriceInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/store/TeamLeave.h"
#include "lobby/store/modes/SeasonText.h"
#include "net/packets/OnAirPackets.h"
#include "ui/LiveUnits.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::LobbyStoreSpecialVyrTvUnit)
COMPONENT(vyr::LobbyStoreSpecialVyrTvUnitObj)

namespace vyr {

void LobbyStoreSpecialVyrTvUnit::Init(std::function<void(const Gains&)> rewarded) {
    _rewarded = std::move(rewarded);
    // The first function sets a card up, the second fills it with the unit at an index. Both reach
    // the list through this when they run, so they see its present content.
    unitList->dragPanel->Init<LobbyStoreSpecialVyrTvUnitObj>(
        [this](int, LobbyStoreSpecialVyrTvUnitObj& card) {
            card.Init([this](const auto& unit) { ClickSellBtn(unit); });
        },
        [this](int index, LobbyStoreSpecialVyrTvUnitObj& card) { card.Set(_unitList[size_t(index)]); });
    PlayerNews::Listen(this, {PlayerPart::Units}, &LobbyStoreSpecialVyrTvUnit::Refresh);
    Hide();
}

void LobbyStoreSpecialVyrTvUnit::Show() {
    On();
    Refresh();
}

void LobbyStoreSpecialVyrTvUnit::Refresh() {
    // While the list is hidden, news is passed over; Show calls Refresh after On and so catches
    // up.
    if (!IsActive() || !MyPlayer()) return;
    _unitList.clear();
    for (const auto& [id, unit] : MyPlayer()->UnitList) {
        // Units without an Info don't count as league units. Unborn and locked ones stay out as
        // well, so a locked player can't be picked for release.
        bool isOfLeague = unit->Info && unit->Info->Type == UnitType::VyrTV;
        if (isOfLeague && unit->IsBorned() && !unit->IsLocked) _unitList.push_back(unit);
    }
    unitList->SetCount(int(_unitList.size()), true);
}

// ---- selling ----

void LobbyStoreSpecialVyrTvUnit::ClickSellBtn(const std::shared_ptr<UnitInstance>& unit) {
    // When the check says no, the sale ends here and no order goes out.
    if (!TeamLeave::Check(*unit, Bound(this, &LobbyStoreSpecialVyrTvUnit::Refresh))) return;
    RequestOnAirTvUnitSell order;
    order.UnitId = unit->Id();
    // The price depends on the level, so the order names the one known here. If it doesn't fit,
    // ErrorSell gets OnAirTvUnitLevelError.
    order.UnitTvLevel = MyPlayer()->VyrTvUnitStat->GetLevel(unit->ClassId());
    Ask(this, order, &LobbyStoreSpecialVyrTvUnit::ResultSell, &LobbyStoreSpecialVyrTvUnit::ErrorSell);
}

void LobbyStoreSpecialVyrTvUnit::ResultSell(const Gains& gains) {
    // Holds copies of the gains and of the function instead of this, as it runs only once the
    // reward has been closed, when the reference to the gains may be gone.
    auto closed = [gains, rewarded = _rewarded] { rewarded(gains); };
    FrontUiManager::ShowCommonReward(gains, closed);
}

// The price follows the league, which goes on meanwhile.
void LobbyStoreSpecialVyrTvUnit::ErrorSell(ResultCode code) {
    // Other refusals only show their message. This one, when closed, fetches the live units and
    // then fills the list again, so that the cards show the price of the new level.
    if (code != ResultCode::OnAirTvUnitLevelError) return ShowRefusal(code);
    auto refresh = Bound(this, &LobbyStoreSpecialVyrTvUnit::Refresh);
    ShowRefusal(code, [refresh] { RefreshLiveUnits([refresh](bool) { refresh(); }); });
}

// ---- a player ----

static RewardGoodFixed SellPriceOf(const UnitInstance& unit) {
    // Depends on class and level, not on the single unit, so two units of one class bring the
    // same. It is worked out for the card and again for the question, which can therefore name a
    // newer price than the card.
    return VyrTvUnitSellPriceInfo::GetVyrTvUnitSellPrice(unit.ClassId(),
                                                         MyPlayer()->VyrTvUnitStat->GetLevel(unit.ClassId()));
}

void LobbyStoreSpecialVyrTvUnitObj::Init(std::function<void(const Unit&)> sellAction) {
    _sellAction = std::move(sellAction);
    // The icon is made once here and only refilled by Set, so Init must run before it. Its own
    // name goes off because nameLabel shows the name.
    _icon = MakeIcon<CommonUnitIcon>(iconObj.Get(), 10, 0.7f, true);
    _icon->SetShowPieceProgressObj(false);
    _icon->nameLabel->Off();
}

void LobbyStoreSpecialVyrTvUnitObj::Set(const Unit& unit) {
    _unit = unit;
    _icon->Set(unit);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::UnitName, unit->ClassId()));
    RewardGoodFixed price = SellPriceOf(*unit);
    priceSprite->SetName(RewardDisplay::GetGoodImgName(price.Type, price.TypeValue, price.TypeValue2));
    priceLabel->SetText(FormatText("{0:n0}", price.Count));
    ShowSeason(*seasonLabel, unit->ClassId());
    // Comes last, when the texts have their final width and the season label is on or off.
    LayOutAgain(*GetObject());
}

void LobbyStoreSpecialVyrTvUnitObj::ClickSellBtn() {
    RewardGoodFixed price = SellPriceOf(*_unit);
    FrontUiManager::ShowCommonPopup(
        {.title = LanguageManager::GetText(LanguageKey::SellLiveUnitTitle),
         .text = LanguageManager::GetText(LanguageKey::SellLiveUnitText, nameLabel->GetText(),
                                          GameTexts::GetCountedName(price), FormatText("{0:n0}", price.Count)),
         .okText = LanguageManager::GetText(LanguageKey::Sell),
         .ok = Bound(this, [unit = _unit, sell = _sellAction] { sell(unit); }),
         .hasCancel = true});
}

}  // namespace vyr
