/*
 * Picks the units that may stand as leaders, sorts them and reports taps to the owner of the list.
 * Init has to come first, as it stores the callback and the code that fills a face; Show then
 * rebuilds the units, while Select only moves the frame. A tap does not change the selection here:
 * the owner answers it by calling Select. Units are compared by address, so pointers passed in
 * must come from the unit table.
 */
#include "lobby/profile/LeaderUnitList.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitOrder.h"
#include "core/common/Collections.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "ui/figure/Portraits.h"
#include "ui/figure/TeamColors.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::LeaderUnitList)
COMPONENT(vyr::LeaderUnitObj)

namespace vyr {

constexpr int32_t FirstLeader = 101;

// ---- a face ----

void LeaderUnitObj::OnWake() {
    // Subscribed once and reads _clickAction at the tap, so a face that is Set again for another
    // unit gathers no old handlers.
    _touches->Clicked.Add([this](TouchBox&) { _clickAction(); });
}

void LeaderUnitObj::Set(const UnitInfo& unit, bool isLeader, bool isSelected,
                        std::function<void()> clickAction) {
    _clickAction = std::move(clickAction);
    characterTexture->SetTexture(Portraits::OfUnit(unit, TeamColors::MyShirt(unit.ClassId)));
    // The colour is set in both cases, because a face used again may still be grey.
    characterTexture->SetColor(UnitOrder::UnitOrderIsBorned(unit) ? Color() : Color::Hex(0x808080));
    selectSprite->SetActive(isSelected);
    checkSprite->SetActive(isLeader);
}

// ---- the list ----

const UnitInfo& LeaderUnitList::Leader() {
    const UnitInfo* leader = InfoManager::UnitInfos().Find(MyPlayer()->LeaderUnitClassId);
    return leader ? *leader : *InfoManager::UnitInfos().At(FirstLeader);
}

void LeaderUnitList::Init(std::function<void(const UnitInfo*)> chosen, bool isLeaderMarked) {
    _chosen = std::move(chosen);
    _isLeaderMarked = isLeaderMarked;
    list->dragPanel->Init<LeaderUnitObj>(nullptr, [this](int index, LeaderUnitObj& face) {
        const UnitInfo& unit = *_unitInfoList[size_t(index)];
        // The reference leads to the table's entry, not into _unitInfoList, so it outlasts a
        // rebuild of that vector.
        face.Set(unit, _isLeaderMarked && &unit == &Leader(), &unit == _selected,
                 [this, &unit] { ClickUnit(unit); });
    });
}

void LeaderUnitList::Show(const UnitInfo* selected) {
    _selected = selected;
    RefreshUnitList();
    list->SetCount(int(_unitInfoList.size()), true);
}

void LeaderUnitList::Select(const UnitInfo* selected) {
    _selected = selected;
    list->dragPanel->ResetData(false);
}

static void SortLeaders(std::vector<const UnitInfo*>& units) {
    // The sort is ascending, so the negated keys put owned units first and higher types before
    // lower; GroupId settles the rest.
    std::ranges::stable_sort(units, {}, [](const UnitInfo* unit) {
        return std::tuple(-UnitOrder::UnitOrderIsBorned(*unit), -UnitOrder::UnitOrderType(*unit),
                          unit->GroupId);
    });
}

// Who leads stands beside the best version of himself.
static void MoveToBest(std::vector<const UnitInfo*>& units, const UnitInfo& leader) {
    auto best = std::ranges::find(units, leader.GroupId, &UnitInfo::GroupId),
         own = std::ranges::find(units, &leader);
    // With A1, B, C, A2 and A2 leading, best is 0 and own is 3, and the rotation gives A1, A2, B,
    // C. A leader that the book filter left out is not found and nothing moves.
    if (!leader.IsUnique && own != units.end() && best < own) std::rotate(best + 1, own, own + 1);
}

// Unique ones have an entry of their own, and so has who leads.
void LeaderUnitList::RefreshUnitList() {
    std::vector<const UnitInfo*> units;
    for (const auto& [classId, unit] : InfoManager::UnitInfos()) {
        if (unit->IsShowBook() || UnitOrder::IsShowBookCharacter(classId, false)) units.push_back(unit);
    }
    SortLeaders(units);
    const UnitInfo& leader = Leader();
    HashSet<int32_t> groups(Present);
    // The first of a group stays, so the sort above decides which one that is. Unique units pass
    // before Add and do not use up their group's place.
    std::erase_if(units, [&](const UnitInfo* unit) {
        return !unit->IsUnique && !groups.Add(unit->GroupId) && unit != &leader;
    });
    // The next sort is stable, so this order survives where its keys are equal: ordinary units
    // stand before unique ones.
    std::ranges::stable_partition(units, [](const UnitInfo* unit) { return !unit->IsUnique; });
    SortLeaders(units);
    MoveToBest(units, leader);
    _unitInfoList = std::move(units);
}

void LeaderUnitList::ClickUnit(const UnitInfo& unit) {
    if (UnitOrder::UnitOrderIsBorned(unit)) return _chosen(&unit);
    FrontUiManager::ShowToast(LanguageKey::ChangeUnitSelectError);
    _chosen(nullptr);
}

}  // namespace vyr
