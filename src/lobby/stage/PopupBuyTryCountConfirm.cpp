/*
 * Lets the player choose how many extra tries of a day dungeon to buy, shows what they cost and
 * sends the order. A change of the chooser leads to ShowCost, which works out price and tries anew
 * from the chosen count. Once the order has gone through, the refresh action runs and the popup
 * closes.
 */
#include "lobby/stage/PopupBuyTryCountConfirm.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/StageInstances.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/stage/StageEntrance.h"
#include "net/packets/DayDungeonPackets.h"
#include "ui/Supply.h"
#include "ui/pieces/CountChooser.h"
#include "ui/pieces/Price.h"

COMPONENT(vyr::PopupBuyTryCountConfirm)

namespace vyr {

static const DayDungeonInfo& Dungeon(int32_t id) { return *InfoManager::DayDungeonInfos().At(id); }

// Without a record nothing has been bought yet.
static int32_t Bought(int32_t dungeonId) {
    const auto& record = MyPlayer()->PlayerDayDungeon;
    return record ? record->GetDungeonExtraBuyCount(dungeonId) : 0;
}

void PopupBuyTryCountConfirm::InitDetail() {
    countChooser->Changed.Add(this, &PopupBuyTryCountConfirm::ShowCost);
}

void PopupBuyTryCountConfirm::SetDetail(const Values& dayDungeonClassId) {
    _dungeonId = dayDungeonClassId;
    textLabel->SetText(
        LanguageManager::GetText(LanguageKey::DayDungeonBuyTryCntText,
                                 LanguageManager::GetTypeText(LanguageType::DayDungeonName, _dungeonId)));
    const std::string& ruby = LanguageManager::GetText(LanguageKey::Ruby);
    priceCaptionLabel->SetText(LanguageManager::GetText(LanguageKey::PricePropertyCountText, ruby));
    ownCaptionLabel->SetText(LanguageManager::GetText(LanguageKey::CurrentPropertyCountText, ruby));
    ownLabel->SetText(FormatText("{0:n0}", MyPlayer()->Ruby()));
    // With 3 extra tries allowed and 1 bought, up to 2 can be chosen. The max keeps the upper end
    // from falling below the 1 it starts at.
    countChooser->Set(1, std::max(1, Dungeon(_dungeonId).MaxExtraTryCount - Bought(_dungeonId)));
    // Needs the dungeon and the chooser set above, since the price depends on both.
    ShowCost();
}

int32_t PopupBuyTryCountConfirm::TotalPrice() const {
    const Array<int32_t>& prices = Dungeon(_dungeonId).ExtraTryPrices;
    int32_t price = 0, first = Bought(_dungeonId), end = first + countChooser->Count();
    // Prices go on from the tries already bought: with prices 10, 20 and 30, 1 bought and 2
    // chosen, this adds 20 and 30, so 50.
    for (int32_t i = first; i < end && i < prices.Count(); i++) price += prices[i];
    return price;
}

void PopupBuyTryCountConfirm::ShowCost() {
    price->Set(PropertyType::RubyCommon, TotalPrice());
    // With 1 try left of 3 and 2 chosen, the figures read 1(+2)/3.
    leftCountLabel->SetText(
        FormatText("{0} {1}[7CFFB6](+{3})[-]/{2}", LanguageManager::GetText(LanguageKey::DayDungeonLeftTryCount),
                   StageEntrance{.DayDungeonId = _dungeonId}.LeftTryCount(), Dungeon(_dungeonId).MaxTryCount,
                   countChooser->Count()));
}

void PopupBuyTryCountConfirm::ClickBuyBtn() {
    if (!Supply::HasProperty(PropertyType::RubyCommon, TotalPrice())) return;
    RequestDayDungeonBuyExtraCnt order;
    order.DungeonId = _dungeonId;
    order.BuyCnt = static_cast<uint8_t>(countChooser->Count());
    order.BuyPrice = TotalPrice();
    Ask(this, order, &PopupBuyTryCountConfirm::ResultDayDungeonBuyExtraCnt);
}

void PopupBuyTryCountConfirm::ResultDayDungeonBuyExtraCnt() {
    // Before Close, since CloseDetail drops the action.
    if (_refreshAction) _refreshAction();
    Close();
}

}  // namespace vyr
