#include "lobby/character/inven/LobbyCharacterInvenUnit.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/character/inven/FilterValues.h"
#include "lobby/character/inven/ListOrder.h"
#include "lobby/character/inven/LobbyCharacterInvenManager.h"
#include "lobby/character/inven/LobbyCharacterInvenUnitObj.h"
#include "lobby/character/inven/NameSearch.h"
#include "lobby/character/inven/PopupCharacterFilter.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/pieces/PickButton.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyCharacterInvenUnit)

namespace vyr {

static bool IsOwned(const UnitInfo& info) {
    std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnitByClassId(info.ClassId);
    return unit && unit->IsBorned();
}

void LobbyCharacterInvenUnit::Init(LobbyCharacterInvenManager* manager) {
    LobbyCharacterInvenList::Init(manager);
    _filters = FilterValues::ForUnits();
    list->dragPanel->Init<LobbyCharacterInvenUnitObj>(
        [this](int, LobbyCharacterInvenUnitObj& card) {
            card.Init(_manager->IsBook(), [this](const UnitInfo& info) { ClickUnitIcon(info); });
        },
        [this](int index, LobbyCharacterInvenUnitObj& card) {
            card.Set(*_unitList[static_cast<size_t>(index)], _manager->Order().Type());
        });
}

void LobbyCharacterInvenUnit::Refresh(bool isResetScroll) {
    RefreshFilter();
    UnitOrder::UnitRows units;
    for (const auto& [classId, info] : InfoManager::UnitInfos()) {
        bool isListed = _manager->IsBook()
                            ? info->IsShowBook() || UnitOrder::IsShowBookCharacter(classId, false)
                            : IsOwned(*info);
        if (isListed && nameSearch->Finds(LanguageManager::GetTypeText(LanguageType::UnitName, classId)))
            units.push_back(info);
    }
    _unitList = UnitOrder::GetOrderAndFilterUnitList(units, _manager->Order().Type(),
                                                     _manager->Order().IsDescending(), *_filters);
    auto owned = std::ranges::count_if(_unitList, [](const UnitInfo* info) { return IsOwned(*info); });
    ShowCards(static_cast<int>(owned), static_cast<int>(_unitList.size()), isResetScroll);
}

void LobbyCharacterInvenUnit::ClickUnitIcon(const UnitInfo& info) {
    LobbyManager* lobby = LobbyManager::GetInstance();
    if (_manager->IsBook())
        return lobby->AddLobbyScene(SceneType::LobbyCharacterBook,
                                    SceneLobbyCharacterBookArg{info.ClassId, CharacterBookType::Unit, false});
    lobby->AddLobbyScene(SceneType::LobbyCharacter,
                         SceneLobbyCharacterArg{MyPlayer()->GetUnitIdByClassId(info.ClassId), _unitList,
                                                CharacterUpgradeType::None});
}

// ---- filters ----

void LobbyCharacterInvenUnit::ClickFilterBtn() {
    PopupManager::Show<PopupCharacterFilter>(
        {.filters = _filters, .refresh = Bound(this, &LobbyCharacterInvenUnit::CloseFilterPopup)});
}

void LobbyCharacterInvenUnit::CloseFilterPopup() { Refresh(true); }

// The last chip takes them all away.
void LobbyCharacterInvenUnit::RefreshFilter() {
    std::vector<std::pair<CharacterFilterType, int32_t>> chosen;
    for (const auto& [type, values] : *_filters) {
        for (int32_t value : values) chosen.emplace_back(type, value);
    }
    if (chosen == _chosen) return;
    _chosen = std::move(chosen);
    int count = static_cast<int>(_chosen.size());
    _chips.Show(*chipPattern, count > 0 ? count + 1 : 0, [&](int i, PickButton& chip) {
        chip.Init(i, [this](int index) { ClickChip(index); });
        chip.SetSelected(i < count);
        if (i == count) return chip.Set(LanguageManager::GetText(LanguageKey::FilterClear));
        const auto& [type, value] = _chosen[static_cast<size_t>(i)];
        chip.Set(FilterValues::NameOf(type, value), "kit/glyph close/F156");
    });
    LayOutAgain(*chipRow);
    chipView->ResetPosition();
}

void LobbyCharacterInvenUnit::ClickChip(int index) {
    bool isAll = index == static_cast<int>(_chosen.size());
    for (auto& [type, values] : *_filters) {
        if (isAll)
            values.clear();
        else if (type == _chosen[static_cast<size_t>(index)].first)
            std::erase(values, _chosen[static_cast<size_t>(index)].second);
    }
    CloseFilterPopup();
}

}  // namespace vyr
