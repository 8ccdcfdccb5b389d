/*
 * Fills the rows with the day's lesser matches and passes the clock on to them. Refresh fills one
 * of two lists, results of the day before or matches of today, and the callback given in Init
 * picks the row's content by which one is filled. Init must come before Refresh.
 */
#include "lobby/onair/LobbyOnAirGameList.h"

#include "client/rules/OnAirTimes.h"
#include "lobby/onair/LobbyOnAirGameListObj.h"
#include "lobby/onair/LobbyOnAirManager.h"
#include "net/packets/OnAirPackets.h"
#include "net/web/OnAirMessages.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::LobbyOnAirGameList)

namespace vyr {

void LobbyOnAirGameList::Init(LobbyOnAirManager* manager) {
    gameRows->dragPanel->Init<LobbyOnAirGameListObj>(
        [manager](int, LobbyOnAirGameListObj& row) { row.Init(manager); },
        [this](int index, LobbyOnAirGameListObj& row) {
            size_t i = static_cast<size_t>(index);
            // Refresh fills at most one list, so an empty _gameList means that the index belongs
            // to the results.
            _gameList.empty() ? row.Set(*_prevGameResultList[i]) : row.Set(_gameList[i]);
        });
}

// The first match is the main one, which has a place of its own.
void LobbyOnAirGameList::Refresh() {
    _prevGameResultList.clear();
    _gameList.clear();
    if (const auto* before = LobbyOnAirManager::ResultsOfBefore()) {
        // Five results give four rows; one or none gives an empty list.
        for (size_t i = 1; i < before->GameResults.size(); i++)
            _prevGameResultList.push_back(before->GameResults[i]);
    } else if (const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo()) {
        for (size_t i = 1; i < info->Games.size(); i++) _gameList.push_back(info->Games[i]);
    }
    // One of the two is empty, so the sum is the size of the other.
    gameRows->SetCount(static_cast<int>(_gameList.size() + _prevGameResultList.size()), true);
}

void LobbyOnAirGameList::TimeCheck() {
    for (LobbyOnAirGameListObj* row : gameRows->dragPanel->GetAll<LobbyOnAirGameListObj>()) {
        if (row->IsActive()) row->TimeCheck();
    }
}

}  // namespace vyr
