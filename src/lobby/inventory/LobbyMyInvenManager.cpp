/*
 * Holds the kind of goods on show and has the list rebuilt when it changes.
 */
#include "lobby/inventory/LobbyMyInvenManager.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "lobby/inventory/LobbyMyInvenInfo.h"
#include "lobby/inventory/LobbyMyInvenList.h"

COMPONENT(vyr::LobbyMyInvenManager)

namespace vyr {

std::string LobbyMyInvenManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::Inventory);
}

void LobbyMyInvenManager::InitDetail() {
    info->Init();
    // The list reaches the info panel through this manager when it selects a place.
    list->Init(this);
    RefreshShowGoodType(InvenShowType::Item);
}

void LobbyMyInvenManager::RefreshShowGoodType(InvenShowType type) {
    // Choosing the current kind again keeps its filters, order and selection.
    if (type == std::exchange(_currentInvenShowType, type)) return;
    list->ResetList();
}

}  // namespace vyr
