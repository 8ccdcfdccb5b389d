/*
 * Fills a tabbed store page with cards for the player's units or coaches whose pieces are sold for
 * piece gold. Init fixes the kind and the tabs, Show selects a tab and fills the list, and a tab
 * click or player news fills it again. ShowList rebuilds _owners, which the card callback reads by
 * index, so the list count is set only after that vector is final. A card hands back just an id,
 * and the owner is looked up afresh before the confirm popup opens.
 */
#include "lobby/store/LobbyStorePiece.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/RewardDisplay.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "engine/Bound.h"
#include "lobby/store/LobbyStorePieceObj.h"
#include "lobby/store/PopupBuyUnitPieceConfirm.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/RowList.h"
#include "ui/pieces/ScrollTabRow.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyStorePiece)

namespace vyr {

// Each has common pieces of its own. Coaches are not of every type.
static std::vector<UnitType> TypesOf(RewardInstanceType kind) {
    using enum UnitType;
    std::vector<UnitType> types = {Normal, Buff, Special, Iconic, Legend, VyrTV, Fan};
    if (kind == RewardInstanceType::Unit) return types;
    // A type stays if at least one usable coach has it. The others drop out, and the rest keep
    // their order, which is also the order of the tabs.
    std::erase_if(types, [](UnitType type) {
        return std::ranges::none_of(InfoManager::CoachInfos(), [type](const auto& coach) {
            return coach.second->IsUsable && coach.second->Type == type;
        });
    });
    return types;
}

void LobbyStorePiece::Init(RewardInstanceType kind, UnitType firstType, int32_t firstClassId) {
    _kind = kind;
    _showUnitTypes = TypesOf(kind);
    bool isThere = std::ranges::count(_showUnitTypes, firstType) > 0;
    // A type without a tab falls back to the first tab, so that the search in Show finds an entry.
    _initShowUnitType = isThere ? firstType : _showUnitTypes[0];
    _initFirstValue = firstClassId;
    goldTabs->Chosen.Add(this, &LobbyStorePiece::ClickTab);
    pieceList->dragPanel->Init<LobbyStorePieceObj>(
        [this](int, LobbyStorePieceObj& card) { card.Init(Bound(this, &LobbyStorePiece::ClickPiece)); },
        [this](int index, LobbyStorePieceObj& card) { card.Set(_owners[size_t(index)]); });
    PlayerNews::Listen(this, {PlayerPart::Purse, PlayerPart::Units}, &LobbyStorePiece::Refresh);
    Hide();
}

void LobbyStorePiece::Show() {
    On();
    ShowPieceGold();
    // A tab's index is the place of its type in _showUnitTypes: in Normal, Buff, Special the last
    // one gives 2.
    goldTabs->Select(int(std::ranges::find(_showUnitTypes, _initShowUnitType) - _showUnitTypes.begin()));
    // The type asked for in Init counts for one Show; later ones open on the first tab.
    _initShowUnitType = _showUnitTypes[0];
    ShowList(true);
}

void LobbyStorePiece::ShowPieceGold() {
    GoodType gold = _kind == RewardInstanceType::Unit ? GoodType::PieceGoldUnit : GoodType::PieceGoldCoach;
    std::vector<std::string> counts, pictures;
    for (UnitType type : _showUnitTypes) {
        counts.push_back(FormatText("{0:n0}", MyPlayer()->GetGoodCount(gold, int32_t(type), 0)));
        pictures.push_back(RewardDisplay::GetGoodImgName(gold, int32_t(type), 0));
    }
    goldTabs->SetTabs(counts, pictures);
}

void LobbyStorePiece::ClickTab(int) { ShowList(true); }

void LobbyStorePiece::Refresh() {
    // News can arrive while the page is hidden. Skipping it loses nothing, since Show builds tabs
    // and list anew.
    if (!IsActive() || !MyPlayer()) return;
    ShowPieceGold();
    ShowList(false);
}

// Those who need no more come last.
void LobbyStorePiece::ShowList(bool isResetScroll) {
    UnitType current = _showUnitTypes.at(size_t(goldTabs->Selected()));
    _owners = PieceOwner::All(_kind);
    std::erase_if(_owners, [&](const PieceOwner& owner) { return owner.Prices().UnitType != current; });
    // Pairs compare the flag first, and false sorts before true: (false, 7) stands before (true,
    // 3). Owners with equal keys stay in the order All gave.
    std::ranges::stable_sort(_owners, {}, [](const PieceOwner& owner) {
        return std::pair(owner.CanMaxRank(), owner.ClassId % 1000);
    });
    // Has to follow the sort: it pulls the class asked for to the front, even one that needs no
    // more, and leaves the others sorted.
    std::ranges::stable_partition(
        _owners, [this](const PieceOwner& owner) { return owner.ClassId == _initFirstValue; });
    pieceList->SetCount(int(_owners.size()), isResetScroll);
}

void LobbyStorePiece::ClickPiece(uint64_t id) {
    // Works on the current record, not on the copy the card was filled from; an id that is no
    // longer found does nothing.
    auto owner = PieceOwner::Find(_kind, id);
    if (!owner) return;
    if (owner->CanMaxRank()) return FrontUiManager::ShowToast(LanguageKey::UnitPieceBuyMax);
    PopupManager::Show<PopupBuyUnitPieceConfirm>({.kind = _kind, .id = id});
}

}  // namespace vyr
