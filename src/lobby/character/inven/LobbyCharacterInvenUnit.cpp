/*
 * Builds the list of players and opens a player's page on a tap. Refresh takes the album's players
 * or the owned ones from the table, keeps those the search finds and hands them to UnitOrder to be
 * filtered and sorted. The cards are then filled by index from _unitList. A change of search,
 * filter or order leads back to Refresh, the last by way of the manager.
 */
#include "lobby/character/inven/LobbyCharacterInvenUnit.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "lobby/character/inven/ListOrder.h"
#include "lobby/character/inven/LobbyCharacterInvenManager.h"
#include "lobby/character/inven/LobbyCharacterInvenUnitObj.h"
#include "lobby/character/inven/NameSearch.h"
#include "lobby/character/inven/UnitFilters.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::LobbyCharacterInvenUnit)

namespace vyr {

// A unit can be on record without being born; it then counts as lacking, both for the list and for
// the count.
static bool IsOwned(const UnitInfo& info) {
    std::shared_ptr<UnitInstance> unit = MyPlayer()->GetUnitByClassId(info.ClassId);
    return unit && unit->IsBorned();
}

void LobbyCharacterInvenUnit::Init(LobbyCharacterInvenManager* manager) {
    LobbyCharacterInvenList::Init(manager);
    // A new filter resets the scroll, while a change in the search does not.
    filters->Init([this] { Refresh(true); });
    list->dragPanel->Init<LobbyCharacterInvenUnitObj>(
        [this](int, LobbyCharacterInvenUnitObj& card) {
            card.Init(_manager->IsBook(), [this](const UnitInfo& info) { ClickUnitIcon(info); });
        },
        [this](int index, LobbyCharacterInvenUnitObj& card) {
            // The order is read when a card is filled, so a card filled after a change gets the
            // new one.
            card.Set(*_unitList[static_cast<size_t>(index)], _manager->Order().Type());
        });
}

void LobbyCharacterInvenUnit::Refresh(bool isResetScroll) {
    UnitOrder::UnitRows units;
    for (const auto& [classId, info] : InfoManager::UnitInfos()) {
        bool isListed = _manager->IsBook()
                            ? info->IsShowBook() || UnitOrder::IsShowBookCharacter(classId, false)
                            : IsOwned(*info);
        // The search goes by the name in the current language and comes before the filters, which
        // see only what it found.
        if (isListed && nameSearch->Finds(LanguageManager::GetTypeText(LanguageType::UnitName, classId)))
            units.push_back(info);
    }
    _unitList = UnitOrder::GetOrderAndFilterUnitList(units, _manager->Order().Type(),
                                                     _manager->Order().IsDescending(), filters->Values());
    // Counted after the filters, so it fits the cards shown: 30 listed in the album, 12 of them
    // owned, gives 12 and 30. Outside the album both numbers are equal, as only owned players get
    // in.
    auto owned = std::ranges::count_if(_unitList, [](const UnitInfo* info) { return IsOwned(*info); });
    ShowCards(static_cast<int>(owned), static_cast<int>(_unitList.size()), isResetScroll);
}

void LobbyCharacterInvenUnit::ClickUnitIcon(const UnitInfo& info) {
    LobbyManager* lobby = LobbyManager::GetInstance();
    if (_manager->IsBook())
        return lobby->AddLobbyScene(SceneType::LobbyCharacterBook,
                                    SceneLobbyCharacterBookArg{info.ClassId, CharacterBookType::Unit, false});
    // Outside the album each listed player is owned, so the lookup is made for a unit that the
    // player has. The page also receives the list as filtered and sorted here.
    lobby->AddLobbyScene(SceneType::LobbyCharacter,
                         SceneLobbyCharacterArg{MyPlayer()->GetUnitIdByClassId(info.ClassId), _unitList,
                                                CharacterUpgradeType::None});
}

}  // namespace vyr
