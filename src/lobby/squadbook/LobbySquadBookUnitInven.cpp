/*
 * Fills the scrolling list of the squad book with units that are not in the planned squad. Refresh
 * gathers them from the table, lets the chosen order and filters work on them, moves the owned
 * ones to the front and adds empty rows; the list then asks SetIcon for each index. A change of
 * order or filters runs Refresh again from the top of the list.
 */
#include "lobby/squadbook/LobbySquadBookUnitInven.h"

#include <algorithm>

#include "data/load/InfoManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/character/inven/FilterValues.h"
#include "lobby/character/inven/ListOrder.h"
#include "lobby/character/inven/PopupCharacterFilter.h"
#include "lobby/squadbook/LobbySquadBookManager.h"
#include "lobby/squadbook/LobbySquadBookUnitIcon.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbySquadBookUnitInven)

namespace vyr {

void LobbySquadBookUnitInven::Init(LobbySquadBookManager& manager) {
    _manager = &manager;
    _filters = FilterValues::ForUnits();
    _filters->Remove(CharacterFilterType::Skill);
    order->Init(
        [] {
            using enum CharacterOrderType;
            return ListOrder::Types{CharacterOrderType::Type, Favorite,   Rank,       Level, Overall,
                                    Name,                     StatAttack, StatDefence};
        },
        Bound(this, &LobbySquadBookUnitInven::RefreshResetPos));
    order->Begin(UnitOrder::GetFirstOrderType(false));
    // The first callback prepares an icon, with -1 as the mark of the list; the second fills it
    // for an index.
    list->dragPanel->Init<LobbySquadBookUnitIcon>(
        [this](int, LobbySquadBookUnitIcon& icon) { icon.Init(*_manager, -1, 0.56f); },
        [this](int index, LobbySquadBookUnitIcon& icon) { SetIcon(index, icon); });
}

void LobbySquadBookUnitInven::Refresh(bool isResetPos) {
    _unitList.clear();
    for (const auto& [classId, unit] : InfoManager::UnitInfos()) {
        bool isInBook = unit->IsShowBook() || UnitOrder::IsShowBookCharacter(classId, false);
        // Units already in the squad are left out, so the list has to be refreshed whenever the
        // squad changes.
        if (isInBook && !_manager->IsInSquad(classId)) _unitList.push_back(unit);
    }
    _unitList = UnitOrder::GetOrderAndFilterUnitList(_unitList, order->Type(), order->IsDescending(),
                                                     *_filters, true);
    // Stable, so the order chosen above survives within each half: lacking A, owned B, owned C
    // becomes B, C, A.
    std::ranges::stable_sort(_unitList, std::greater(),
                             [](const UnitInfo* unit) { return UnitOrder::UnitOrderIsBorned(*unit); });
    const QzDragPanel& panel = *list->dragPanel;
    // Whole lines that fit into the view times the icons in a line: a height of 500 with a gap of
    // 120 and 3 in a line gives 4 * 3 = 12. Seven units are then filled up to 12 with nulls, while
    // 20 stay 20.
    size_t inSight = size_t(panel.GetPanel()->ClipSize().y) / size_t(panel.gapY) * size_t(panel.countInLine);
    _unitList.resize(std::max(_unitList.size(), inSight));
    list->SetCount(int(_unitList.size()), isResetPos);
}

void LobbySquadBookUnitInven::SetIcon(int index, LobbySquadBookUnitIcon& icon) {
    // A null from the filling makes an empty icon.
    icon.Set(_unitList[size_t(index)]);
    _manager->ShowState(icon);
}

void LobbySquadBookUnitInven::SetScrollable(bool isScrollable) {
    list->dragPanel->SetEnableScrollView(isScrollable);
}
bool LobbySquadBookUnitInven::IsDragged() const { return list->dragPanel->ScrollView()->IsDragging(); }

std::vector<LobbySquadBookUnitIcon*> LobbySquadBookUnitInven::Icons() const {
    return list->dragPanel->GetAll<LobbySquadBookUnitIcon>();
}

void LobbySquadBookUnitInven::ClickFilterBtn() {
    // The popup gets the same filter object, so the refresh already sees what was changed in it.
    PopupManager::Show<PopupCharacterFilter>(
        {.filters = _filters, .refresh = Bound(this, &LobbySquadBookUnitInven::RefreshResetPos)});
}

}  // namespace vyr
