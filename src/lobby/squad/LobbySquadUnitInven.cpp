#include "lobby/squad/LobbySquadUnitInven.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/SquadRules.h"
#include "client/rules/TextChecks.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/records/DeckInstance.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextInput.h"
#include "lobby/character/inven/LobbyCharacterInvenOrderType.h"
#include "lobby/character/inven/PopupCharacterFilter.h"
#include "lobby/squad/LobbySquadManager.h"
#include "lobby/squad/LobbySquadUnitIcon.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbySquadUnitInven)

namespace vyr {

void LobbySquadUnitInven::Init(LobbySquadManager* manager) {
    _manager = manager;
    _orderType = UnitOrder::GetFirstOrderType(false);
    using enum CharacterFilterType;
    _filters = std::make_shared<UnitOrder::Filters>();
    for (CharacterFilterType type : {School, Position, Attribute, CharacterType, Skill})
        _filters->Set(type, {});

    list->emptyLabel->SetText(LanguageManager::GetText(LanguageKey::EmptyUnitInven));
    list->dragPanel->Init<LobbySquadUnitIcon>(
        [this](int, LobbySquadUnitIcon& icon) { InitIcon(icon); },
        [this](int index, LobbySquadUnitIcon& icon) { SetIcon(index, icon); });
    // The buttons beside a chosen player don't follow the list.
    list->dragPanel->ScrollView()->Moved.Add(this, [this] { _manager->HideListButtons(); });
    nameInput->SetDefaultText(LanguageManager::GetText(LanguageKey::SearchName));
    nameInput->Changed.Add(this, &LobbySquadUnitInven::RefreshUnitByNameSearching);
    orderType->Init([this] { orderTypeButton->On(); }, Bound(this, &LobbySquadUnitInven::RefreshOrderType));
    RefreshOrder();
}

void LobbySquadUnitInven::SetScrollable(bool isScrollable) {
    list->dragPanel->SetEnableScrollView(isScrollable);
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
    if (!unit.IsBorned() || SquadRules::IsExistUnit(*_manager->TempDeck, unit.Id())) return false;
    const StageInfo* stage = _manager->Arg().StageInfoData;
    if (stage && stage->ExceptUnitGroupIds.Contains(unit.Info->GroupId)) return false;
    std::string name = LanguageManager::GetTypeText(LanguageManager::LanguageType::UnitName, unit.ClassId());
    return TextChecks::ContainsTarget(ToLower(name), ToLower(nameInput->Value()));
}

void LobbySquadUnitInven::Refresh(bool isResetScroll) {
    UnitOrder::UnitRows rows;
    for (const auto& [id, unit] : MyPlayer()->UnitList) {
        if (IsListed(*unit)) rows.push_back(unit->Info);
    }
    rows = UnitOrder::GetOrderAndFilterUnitList(rows, _orderType, _isDescending, *_filters, true);
    if (_orderType == CharacterOrderType::Condition) {
        std::ranges::stable_sort(rows, {}, [this](const UnitInfo* row) {
            int32_t condition = UnitOrder::UnitOrderCondition(*row, _manager->Arg().InitBattleType,
                                                              _manager->TempDeck->School);
            return _isDescending ? -condition : condition;
        });
    }
    _units.clear();
    for (const UnitInfo* row : rows) _units.push_back(MyPlayer()->GetUnitByClassId(row->ClassId));
    list->SetCount(static_cast<int>(_units.size()), isResetScroll);
}

void LobbySquadUnitInven::InitIcon(LobbySquadUnitIcon& icon) {
    constexpr float scale = 0.575f;
    icon.Init(_manager, -1, _manager->ClickAction(), 0, scale,
              [this] { return list->dragPanel->ScrollView()->IsDragging(); });
}

void LobbySquadUnitInven::SetIcon(int index, LobbySquadUnitIcon& icon) {
    icon.Set(_units[static_cast<size_t>(index)], _manager->TempDeck->School);
    const UnitInstance* selected = _manager->SelectedUnit();
    bool isSelected = selected && selected->Id() == icon.Unit->Id();
    icon.SetSelect(isSelected);
    icon.SetSelectAble(_manager->StateInList(*icon.Unit));
    icon.SetGrey(selected && !isSelected && icon.SelectAbleType != PositionSelectAbleType::SelectAble);
}

// ---- search, filter and order ----

void LobbySquadUnitInven::ClickFilterBtn() {
    PopupManager::Show<PopupCharacterFilter>(
        {.filters = _filters, .refresh = Bound(this, &LobbySquadUnitInven::ResetScroll)});
}

void LobbySquadUnitInven::RefreshOrder() {
    orderTypeLabel->SetText(GameTexts::GetCharacterOrderTypeName(_orderType));
    orderDescendingLabel->SetText(LanguageManager::GetText(_isDescending ? LanguageKey::LabelOrderDescending
                                                                         : LanguageKey::LabelOrderAscending));
    orderDescendingSprite->SetName(_isDescending ? "kit/glyph arrow-down-bold/F046"
                                                 : "kit/glyph arrow-up-bold/F05E");
    LayOutAgain(*orderTypeButton->GetObject());
    LayOutAgain(*orderDescendingButton->GetObject());
}

void LobbySquadUnitInven::ClickOrderTypeBtn() {
    using enum CharacterOrderType;
    orderTypeButton->Off();
    orderType->Show({CharacterOrderType::Type, Favorite, Rank, Level, Overall, Name, Condition, StatAttack,
                     Spike, Serve, StatDefence, Block, Receive},
                    _orderType);
}

void LobbySquadUnitInven::RefreshOrderType(CharacterOrderType type) {
    if (type == _orderType) return;
    _orderType = type;
    RefreshOrder();
    Refresh(true);
    _manager->RefreshAllUnitStat();
}

void LobbySquadUnitInven::ClickOrderDescendingBtn() {
    _isDescending = !_isDescending;
    RefreshOrder();
    Refresh(true);
}

void LobbySquadUnitInven::RefreshUnitByNameSearching() {
    searchResetButton->SetActive(!nameInput->Value().empty());
    if (_manager->TempDeck) Refresh(false);
}

void LobbySquadUnitInven::ClickSearchResetBtn() { nameInput->SetValue(""); }

}  // namespace vyr
