/*
 * Lists the units that could still join the squad and keeps them searched, filtered and sorted.
 * Refresh picks the rows, orders them and stores the units in _units, then tells the row list
 * their number; the list asks SetIcon to fill an icon by its index into _units. The choice itself
 * lies with the manager: the icons get its click action, and SetIcon reads its selected unit to
 * mark and grey them. TempDeck has to exist before Refresh runs.
 */
#include "lobby/squad/LobbySquadUnitInven.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/SquadRules.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/records/DeckInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/character/inven/FilterValues.h"
#include "lobby/character/inven/ListOrder.h"
#include "lobby/character/inven/NameSearch.h"
#include "lobby/character/inven/PopupCharacterFilter.h"
#include "lobby/squad/LobbySquadManager.h"
#include "lobby/squad/LobbySquadUnitIcon.h"
#include "story/tutorial/TutoButton.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbySquadUnitInven)

namespace vyr {

void LobbySquadUnitInven::Init(LobbySquadManager* manager) {
    _manager = manager;
    SetBackBtnAction(nullptr);
    _filters = FilterValues::ForUnits();
    nameSearch->Init(Bound(this, &LobbySquadUnitInven::RefreshFound));
    order->Init(
        [] {
            using enum CharacterOrderType;
            return ListOrder::Types{CharacterOrderType::Type,
                                    Favorite,
                                    Rank,
                                    Level,
                                    Overall,
                                    Name,
                                    Condition,
                                    StatAttack,
                                    Spike,
                                    Serve,
                                    StatDefence,
                                    Block,
                                    Receive};
        },
        Bound(this, &LobbySquadUnitInven::RefreshOrder));
    order->Begin(UnitOrder::GetFirstOrderType(false));

    list->emptyLabel->SetText(LanguageManager::GetText(LanguageKey::EmptyUnitInven));
    list->dragPanel->Init<LobbySquadUnitIcon>(
        [this](int, LobbySquadUnitIcon& icon) { InitIcon(icon); },
        [this](int index, LobbySquadUnitIcon& icon) { SetIcon(index, icon); });
    // The buttons beside a chosen player don't follow the list.
    list->dragPanel->ScrollView()->Moved.Add(this, [this] { _manager->HideListButtons(); });
}

void LobbySquadUnitInven::SetScrollable(bool isScrollable) {
    list->dragPanel->SetEnableScrollView(isScrollable);
}

void LobbySquadUnitInven::SetBackBtnAction(std::function<void()> action) {
    _back = std::move(action);
    backButton->SetActive(HasBackBtn());
    LayOutAgain(*toolRow->GetObject());
}

void LobbySquadUnitInven::ClickBackBtn() {
    // A copy is called, since the action may set another one and so replace _back while it runs.
    if (auto back = _back) back();
}

std::vector<LobbySquadUnitSelect*> LobbySquadUnitInven::Icons() const {
    std::vector<LobbySquadUnitSelect*> icons;
    for (LobbySquadUnitIcon* icon : list->dragPanel->GetAll<LobbySquadUnitIcon>()) {
        if (icon->IsActive() && icon->Unit) icons.push_back(icon);
    }
    return icons;
}

// ---- who is listed ----

bool LobbySquadUnitInven::IsListed(const UnitInstance& unit) const {
    // TempDeck decides here, so a player put into the squad leaves the list at the next Refresh,
    // before anything is saved.
    if (!unit.IsBorned() || SquadRules::IsExistUnit(*_manager->TempDeck, unit.Id())) return false;
    const StageInfo* stage = _manager->Arg().StageInfoData;
    if (stage && !stage->MayPlay(*unit.Info)) return false;
    return nameSearch->Finds(LanguageManager::GetTypeText(LanguageType::UnitName, unit.ClassId()));
}

void LobbySquadUnitInven::Refresh(bool isResetScroll) {
    UnitOrder::UnitRows rows;
    for (const auto& [id, unit] : MyPlayer()->UnitList) {
        if (IsListed(*unit)) rows.push_back(unit->Info);
    }
    rows = UnitOrder::GetOrderAndFilterUnitList(rows, order->Type(), order->IsDescending(), *_filters, true);
    if (order->Type() == CharacterOrderType::Condition) {
        // This order depends on the battle type and the school of the squad, which the call above
        // isn't given. The stable sort keeps that call's order among players in equal condition.
        std::ranges::stable_sort(rows, {}, [this](const UnitInfo* row) {
            int32_t condition = UnitOrder::UnitOrderCondition(*row, _manager->Arg().InitBattleType,
                                                              _manager->TempDeck->School);
            // Negated keys turn the order round but leave equals as they were: conditions 2, 4, 3,
            // 4 give 4, 4, 3, 2, with the two fours still in their old order.
            return order->IsDescending() ? -condition : condition;
        });
    }
    _units.clear();
    // The ordering works on table rows, so each row is turned back into the player's own unit.
    for (const UnitInfo* row : rows) _units.push_back(MyPlayer()->GetUnitByClassId(row->ClassId));
    // Null entries fill the visible part with free places: 3 players with 12 places in sight get 9
    // of them, while 20 players get none. An empty result isn't filled up and goes on as a count
    // of 0.
    if (!_units.empty()) _units.resize(std::max(_units.size(), PlacesInSight()));
    // _units must be complete before this call, because SetIcon reads it by index.
    list->SetCount(static_cast<int>(_units.size()), isResetScroll);
}

// In the first stage of all the player puts him on the court himself.
bool LobbySquadUnitInven::IsFirstOfStage(const UnitInstance& unit) const {
    const StageInfo* stage = _manager->Arg().StageInfoData;
    const auto* first = stage && stage->PlayerTeam ? stage->PlayerTeam->Units.Find(1) : nullptr;
    // If first is set, stage is too, so it needs no test of its own here.
    return first && stage->ClassId == LobbySquadManager::FirstStage && first->UnitClassId == unit.ClassId();
}

size_t LobbySquadUnitInven::PlacesInSight() const {
    const QzDragPanel& panel = *list->dragPanel;
    return size_t(panel.GetPanel()->ClipSize().y) / size_t(panel.gapY) * size_t(panel.countInLine);
}

void LobbySquadUnitInven::InitIcon(LobbySquadUnitIcon& icon) {
    constexpr float scale = 0.575f;
    // The index -1 stands for no place in the squad. The callback lets a long press that was
    // really a scroll end without picking anybody up.
    icon.Init(_manager, -1, _manager->ClickAction(), 0, scale,
              [this] { return list->dragPanel->ScrollView()->IsDragging(); });
}

void LobbySquadUnitInven::SetIcon(int index, LobbySquadUnitIcon& icon) {
    icon.Set(_units[static_cast<size_t>(index)], _manager->TempDeck->School);
    // Called for free places too, with false, so this comes before they return.
    TutoButton::InitTutoButton(icon.GetObject(), TutoButton::Type::LobbySquadInvenUnit,
                               icon.Unit && IsFirstOfStage(*icon.Unit));
    if (!icon.Unit) return icon.ShowFree();
    const UnitInstance* selected = _manager->SelectedUnit();
    bool isSelected = selected && selected->Id() == icon.Unit->Id();
    icon.SetSelect(isSelected);
    icon.SetSelectAble(_manager->StateInList(*icon.Unit));
    // Reads the SelectAbleType set one line above. Grey falls on those who can't be picked while
    // another player is chosen; without a choice nobody is grey.
    icon.SetGrey(selected && !isSelected && icon.SelectAbleType != PositionSelectAbleType::SelectAble);
}

// ---- search, filter and order ----

CharacterOrderType LobbySquadUnitInven::OrderType() const { return order->Type(); }

// Each player shows the value by which the list is sorted.
void LobbySquadUnitInven::RefreshOrder() {
    Refresh(true);
    _manager->RefreshAllUnitStat();
}

void LobbySquadUnitInven::RefreshFound() {
    // A search may report before there is a TempDeck, which IsListed dereferences.
    if (_manager->TempDeck) Refresh(false);
}

void LobbySquadUnitInven::ClickFilterBtn() {
    // The popup gets the same filters object, so the callback only has to list the players again.
    PopupManager::Show<PopupCharacterFilter>(
        {.filters = _filters, .refresh = Bound(this, &LobbySquadUnitInven::ResetScroll)});
}

}  // namespace vyr
