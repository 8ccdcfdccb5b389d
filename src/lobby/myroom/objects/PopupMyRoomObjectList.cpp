/*
 * Keeps the tab, the themes and the order of a furniture list, and leaves the rows to the derived
 * class through ShowGoods. InitList has to run first, as it creates the filters and connects the
 * tabs, the order and the player news. OpenAt then chooses a tab. Later clicks, filter changes and
 * news all end in ShowGoods again, with true where the list is to go back to its start.
 */
#include "lobby/myroom/objects/PopupMyRoomObjectList.h"

#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/character/inven/ListOrder.h"
#include "lobby/character/inven/PopupCharacterFilter.h"
#include "ui/pieces/RowList.h"
#include "ui/pieces/TabRow.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

void PopupMyRoomObjectList::InitList(std::vector<MyRoomObjectOrderType> orders) {
    _filters = std::make_shared<UnitOrder::Filters>();
    // The entry is made empty at once, so that Themes finds a list to refer to; an empty one lets
    // every theme through.
    _filters->Set(CharacterFilterType::MyRoomObjectFilter, {});
    tabs->Chosen.Add(this, &PopupMyRoomObjectList::ClickTab);
    order->Init(std::move(orders), Bound(this, &PopupMyRoomObjectList::ShowAgain));
    order->Begin(MyRoomObjectOrderType::Id, false);
    PlayerNews::Listen(this, {PlayerPart::Room, PlayerPart::Purse, PlayerPart::Store},
                       &PopupMyRoomObjectList::RefreshAll);
}

void PopupMyRoomObjectList::OpenAt(Tab tab, bool isClearFilter) {
    if (isClearFilter) {
        // Themes gives a reference into the shared filters, so this also empties what the filter
        // popup will be given.
        Themes().clear();
        order->Begin(OrderType(), false);
    }
    // Without this, opening at the same tab as last time would end early in UpdateTabType and the
    // goods would not be shown anew.
    _currentTabType = Tab::None;
    UpdateTabType(tab);
}

void PopupMyRoomObjectList::RefreshAll() {
    if (IsShow() && MyPlayer()) ShowGoods(false);
}

// ---- tabs ----

void PopupMyRoomObjectList::UpdateTabType(Tab tab) {
    // Stores the new tab and compares the old one in a single step. The new one has to be in place
    // before the names are made, because NameOf looks at the current tab.
    if (tab == std::exchange(_currentTabType, tab)) return;
    _tabTypes = TabsFor(tab);
    std::vector<std::string> names;
    for (Tab other : _tabTypes) names.push_back(NameOf(other));
    tabs->SetTabs(names);
    auto place = std::ranges::find(_tabTypes, tab);
    tabs->Select(place != _tabTypes.end() ? int(place - _tabTypes.begin()) : -1);
    backButton->SetActive(BackTab() != Tab::None);
    LayOutAgain(*tabObj);
    ShowGoods(true);
}

// The first of a row stands for all of it.
std::string PopupMyRoomObjectList::NameOf(Tab tab) const {
    // In the row of Carpet the first tab is FurnitureAll, so that one reads as "all". BgAll is
    // alone in its row and would match too, so it is excluded to keep its own name.
    bool isAll = tab != Tab::BgAll && RoomObjectTabs::RowOf(_currentTabType)[0] == tab;
    return isAll ? LanguageManager::GetText(LanguageKey::MyRoomObjectTabTypeAll)
                 : GameTexts::GetMyHomeObjectBuyTabName(tab);
}

// ---- filter and order ----

std::vector<int32_t>& PopupMyRoomObjectList::Themes() const {
    return _filters->At(CharacterFilterType::MyRoomObjectFilter);
}

bool PopupMyRoomObjectList::IsOfTheme(const MyRoomObjectInfo& info) const {
    return Themes().empty() || std::ranges::count(Themes(), info.ThemaId) > 0;
}

MyRoomObjectOrderType PopupMyRoomObjectList::OrderType() const {
    return order->Type<MyRoomObjectOrderType>();
}
bool PopupMyRoomObjectList::IsDescending() const { return order->IsDescending(); }

void PopupMyRoomObjectList::ClickFilterBtn() {
    PopupManager::ShowAddPopup<PopupCharacterFilter>(
        {.filters = _filters, .refresh = Bound(this, &PopupMyRoomObjectList::ShowFromStart)});
}

}  // namespace vyr
