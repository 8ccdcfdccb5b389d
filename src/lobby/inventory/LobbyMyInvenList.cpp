/*
 * Fills a grid with the goods of the kind chosen in the manager and keeps one of them selected. A
 * change of kind, filter or order runs the same way: the goods are gathered anew through
 * InvenGoods, the list is padded with empty places, and the first place is selected, which also
 * fills the info panel. The kind itself is kept by the manager, so choosing one goes there and
 * comes back through ResetList. Filters are shared with the filter popup, which reports back
 * through FilterRefresh.
 */
#include "lobby/inventory/LobbyMyInvenList.h"

#include <algorithm>

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/inven/PopupCharacterFilter.h"
#include "lobby/inventory/LobbyMyInvenInfo.h"
#include "lobby/inventory/LobbyMyInvenListIcon.h"
#include "lobby/inventory/LobbyMyInvenManager.h"
#include "lobby/inventory/PopupLobbyMyInvenTab.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyMyInvenList)

namespace vyr {

// With 5 goods the grid shows 21 cells, 16 of them empty; with 30 goods it shows 30.
constexpr size_t FewestCells = 21;  // the rest of them are empty

void LobbyMyInvenList::Init(LobbyMyInvenManager* manager) {
    _manager = manager;
    grid->emptyLabel->SetText(LanguageManager::GetText(LanguageKey::EmptyItem));
    // The first function wires a cell to the selection, the second fills it for its index from
    // _itemList.
    grid->dragPanel->Init<LobbyMyInvenListIcon>(
        [this](int, LobbyMyInvenListIcon& icon) {
            icon.Init([this](int index) { SetSelectItemIndex(index); });
        },
        [this](int index, LobbyMyInvenListIcon& icon) { SetIcon(index, icon); });
}

void LobbyMyInvenList::ResetList() {
    const InvenPage& page = InvenPage::Of(_manager->CurrentInvenShowType());
    // The keys put in here, each with nothing chosen, are what the page can be filtered by. A page
    // without filters leaves the map empty, and ClickFilterBtn relies on that.
    _filterList = std::make_shared<UnitOrder::Filters>();
    for (CharacterFilterType type : page.Filters) _filterList->Set(type, {});
    SetOrder(page.Orders.empty() ? CharacterOrderType::Type : page.Orders.front());
    RefreshList(true);
    SetSelectItemIndex(0);
}

// Names begin with A, all others with the most.
void LobbyMyInvenList::SetOrder(CharacterOrderType type) {
    constexpr CharacterOrderType byName = CharacterOrderType::Name;
    // The direction changes only when the order moves to or from Name. From Type to Name it
    // becomes ascending, from Name back to Type descending; between two other orders the player's
    // own choice of direction stays.
    CharacterOrderType before = std::exchange(_currentOrderType, type);
    if (type != before && (type == byName || before == byName)) _isDescendingOrder = type != byName;
}

// The selected index still belongs to the old list afterwards, so the callers here select place 0
// next.
void LobbyMyInvenList::RefreshList(bool isRefreshPosition) {
    InvenGoods goods{.Filters = *_filterList, .Order = _currentOrderType, .IsDescending = _isDescendingOrder};
    _itemList = goods.List(InvenPage::Of(_manager->CurrentInvenShowType()).Groups);
    bool isEmpty = _itemList.empty();
    if (_itemList.size() < FewestCells) _itemList.resize(FewestCells);
    // Without goods the grid gets no cells, yet _itemList keeps its 21 empty places, so that
    // SetSelectItemIndex(0) still finds an item, of type None, to give to the info panel.
    grid->SetCount(isEmpty ? 0 : static_cast<int>(_itemList.size()), isRefreshPosition);
    ShowButtons();
}

void LobbyMyInvenList::SetIcon(int index, LobbyMyInvenListIcon& icon) const {
    InvenShowType type = _manager->CurrentInvenShowType();
    // The base type only picks the picture of an empty cell.
    GoodType base = GoodType::Equipment;
    if (type == InvenShowType::UnitPiece) base = GoodType::UnitPiece;
    if (type == InvenShowType::CoachPiece) base = GoodType::CoachPiece;
    icon.Set(index, _itemList[static_cast<size_t>(index)], base);
    icon.ShowCount(type != InvenShowType::Equipment);
    icon.SetSelect(index == _selectItemIndex);
}

void LobbyMyInvenList::SetSelectItemIndex(int index) {
    const RewardGoodFixed& item = _itemList.at(static_cast<size_t>(index));
    _manager->info->Set(_manager->CurrentInvenShowType(), item);
    // SetIcon compares each index with this one, so it has to be set before the grid's data is
    // reset.
    _selectItemIndex = item.Type == GoodType::None ? -1 : index;
    grid->dragPanel->ResetData(false);
}

// ---- its buttons ----

void LobbyMyInvenList::ShowButtons() {
    showTypeLabel->SetText(InvenPage::NameOf(_manager->CurrentInvenShowType()));
    filterLabel->SetText("[4C4C4C]" + LanguageManager::GetText(LanguageKey::Filter) +
                         (IsFiltered() ? "[-] [FF8000]ON[-]" : "[-] [808080]OFF[-]"));
    orderTypeLabel->SetText(UnitOrder::GetCharacterOrderTypeName(_currentOrderType));
    descendingOrderLabel->SetText(LanguageManager::GetText(
        _isDescendingOrder ? LanguageKey::LabelOrderDescending : LanguageKey::LabelOrderAscending));
    descendingOrderSprite->GetObject()->SetLocalAngles({0, 0, _isDescendingOrder ? 0 : 180});
}

bool LobbyMyInvenList::IsFiltered() const {
    // Looks for a chosen value, not for a key: the keys are there from ResetList on.
    return std::ranges::any_of(*_filterList, [](const auto& filter) { return !filter.second.empty(); });
}

void LobbyMyInvenList::ClickShowTypeBtn() {
    std::vector<std::string> names;
    std::vector<InvenShowType> types;
    for (InvenShowType type : EnumMembers<InvenShowType>()) {
        if (type == InvenShowType::None) continue;
        types.push_back(type);
        names.push_back(InvenPage::NameOf(type));
    }
    // The distance from the start is the menu's row, counted without None.
    auto current = std::ranges::find(types, _manager->CurrentInvenShowType()) - types.begin();
    PopupManager::Show<PopupLobbyMyInvenShowTypeTab>(
        {.button = showTypeButton->GetObject(),
         .names = names,
         .current = static_cast<int>(current),
         .chosen = Bound(_manager.Get(), [manager = _manager, types](int index) {
             // The index counts within types, which is captured by value because the local list is
             // gone by the time a row is tapped.
             manager->RefreshShowGoodType(types[static_cast<size_t>(index)]);
         })});
}

void LobbyMyInvenList::ClickFilterBtn() {
    if (_filterList->empty()) return FrontUiManager::ShowToast(LanguageKey::FilterEmpty);
    PopupManager::Show<PopupCharacterFilter>(
        {.filters = _filterList, .refresh = Bound(this, &LobbyMyInvenList::FilterRefresh)});
}

void LobbyMyInvenList::FilterRefresh() {
    RefreshList(true);
    SetSelectItemIndex(0);
}

void LobbyMyInvenList::ClickOrderTypeBtn() {
    const std::vector<CharacterOrderType>& types = InvenPage::Of(_manager->CurrentInvenShowType()).Orders;
    std::vector<std::string> names;
    for (CharacterOrderType type : types) names.push_back(UnitOrder::GetCharacterOrderTypeName(type));
    auto current = std::ranges::find(types, _currentOrderType) - types.begin();
    PopupManager::Show<PopupLobbyMyInvenOrderTypeTab>(
        {.button = orderTypeButton->GetObject(),
         .names = names,
         .current = static_cast<int>(current),
         .chosen = Bound(this, [this, types](int index) { OrderTypeRefresh(types[size_t(index)]); })});
}

void LobbyMyInvenList::OrderTypeRefresh(CharacterOrderType type) {
    SetOrder(type);
    // Keeps the scroll position, unlike a new filter or kind, which asks for it to be refreshed.
    RefreshList(false);
    SetSelectItemIndex(0);
}

void LobbyMyInvenList::ClickDescendingOrderBtn() {
    _isDescendingOrder = !_isDescendingOrder;
    RefreshList(false);
    SetSelectItemIndex(0);
}

}  // namespace vyr
