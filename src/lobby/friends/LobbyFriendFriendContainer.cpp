/*
 * Fills one list of rows with either the player's friends or the requests sent to them, sorted by
 * one of three keys in either direction. Init must come first, because it hands the list its row
 * callbacks and fills the filter tabs that Show then selects from. Show resets the order, draws
 * what the player already holds and then asks for newer data, which comes back as Friends news
 * through RefreshSortFriendList. Both ways end in ShowList, which rebuilds _entries; the rows read
 * that vector by index.
 */
#include "lobby/friends/LobbyFriendFriendContainer.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/records/ClientFriendInstance.h"
#include "client/rules/TextChecks.h"
#include "client/rules/StatLimits.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "lobby/friends/FriendActions.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/RowList.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::LobbyFriendFriendContainer)

namespace vyr {

void LobbyFriendFriendContainer::Init() {
    // The first callback sets up a row object, the second fills it for an index. The index needs
    // no check of its own, since ShowList passes the size of the same _entries to SetCount.
    friendList->dragPanel->Init<LobbyFriendObj>(
        [this](int, LobbyFriendObj& row) {
            row.Init(Bound(this, &LobbyFriendFriendContainer::ClickRemove));
        },
        [this](int index, LobbyFriendObj& row) { row.Set(_entries[static_cast<size_t>(index)]); });
    std::vector<std::string> names;
    // Tabs are made in the order of the enum's members, because ClickFilter casts the tab's index
    // straight back to a SortFilter. SquadLevel, for one, looks up the text "SquadLevelTitle".
    for (SortFilter filter : EnumMembers<SortFilter>())
        names.push_back(LanguageManager::TryParseGetText(EnumName(filter) + "Title"));
    filters->SetTabs(names);
    filters->Chosen.Add(this, &LobbyFriendFriendContainer::ClickFilter);
    PlayerNews::Listen(this, {PlayerPart::Friends}, &LobbyFriendFriendContainer::RefreshSortFriendList);
}

// What has changed is told to the list by the player's news.
void LobbyFriendFriendContainer::Show(bool isRequests) {
    // The mode and the order must be set before RefreshOrder, which draws the list at once from
    // them.
    _isRequests = isRequests;
    _currentSortFilter = SortFilter::SquadLevel;
    _orderByDescending = true;
    filterPanelObj->Off();
    RefreshOrder();
    if (isRequests) return MyPlayer()->RequestFriendGetRequest([](bool) {});
    // The online states are asked for once the friend list has arrived. The player is tested again
    // there, because it may be gone by the time the answer comes.
    MyPlayer()->RequestFriendGetList([](bool isDone) {
        if (isDone && MyPlayer()) MyPlayer()->RequestFriendGetState([](bool) {});
    });
}

// Request is set just for those who ask, and the row tells the two sorts of people apart by it.
// For them one record serves as both Player and Request, and IsOnline keeps its default of false.
std::vector<LobbyFriendObj::Entry> LobbyFriendFriendContainer::FindEntries() const {
    std::vector<Entry> entries;
    if (_isRequests) {
        for (const auto& request : MyPlayer()->FriendGetRequestList)
            entries.push_back({.Player = request, .Request = request, .LatestLogout = request->LatestLogout});
        return entries;
    }
    for (const auto& one : MyPlayer()->FriendList)
        entries.push_back({.Player = one->Friend,
                           .IsOnline = one->OnlineState.State == OnlineState::Normal,
                           .LatestLogout = one->OnlineState.LatestLogout});
    return entries;
}

// News may arrive while this container is off or after the player is gone, and ShowList
// dereferences the player. Skipping it while off loses nothing, as Show builds the list anew.
void LobbyFriendFriendContainer::RefreshSortFriendList() {
    if (IsActive() && MyPlayer()) ShowList(false);
}

// Equal ones keep their order, in both directions.
void LobbyFriendFriendContainer::ShowList(bool refreshPosition) {
    // Starting again from the player's own lists, not from the last sorted result, makes ties fall
    // back to the order of those lists.
    _entries = FindEntries();
    // The direction is in the comparison, not in a reversal afterwards, which would turn ties
    // around. Keys 50, 80, 50 in descending order give 80, then the first 50, then the second.
    auto sort = [this](auto key) {
        _orderByDescending ? std::ranges::stable_sort(_entries, std::greater(), key)
                           : std::ranges::stable_sort(_entries, std::less(), key);
    };
    switch (_currentSortFilter) {
        // This compares the total experience, not the level the row shows, so two people of the
        // same level are still ordered by their progress.
        case SortFilter::SquadLevel: sort([](const Entry& entry) { return entry.Player->TotalExp; }); break;
        case SortFilter::SquadOverall: sort(&Entry::Overall); break;
        // An unknown logout is a date in the year 1, so it goes last in descending order and first
        // in ascending order.
        case SortFilter::LastLogout: sort(&Entry::LatestLogout); break;
    }
    const ClientPlayerInstance& player = *MyPlayer();
    friendCountLabel->SetText(LanguageManager::GetText(LanguageKey::FriendCount, player.FriendList.size(),
                                                       StatLimits::Game::MaxFriendCount));
    friendGetRequestCountLabel->SetActive(_isRequests);
    friendGetRequestCountLabel->SetText(
        LanguageManager::GetText(LanguageKey::FriendGetRequestCount, player.FriendGetRequestList.size(),
                                 StatLimits::Game::MaxFriendCount));
    friendList->emptyLabel->SetText(LanguageManager::GetText(
        _isRequests ? LanguageKey::FriendEmptyGetRequestList : LanguageKey::FriendEmptyList));
    // The count comes after the sort, because the row callback reads _entries.
    friendList->SetCount(static_cast<int>(_entries.size()), refreshPosition);
}

// ---- the order ----

void LobbyFriendFriendContainer::ClickFilterBtn() {
    // The filter button and the blind inside the panel both call this, so a tap on the blind
    // closes the open panel.
    filterPanelObj->SetActive(!filterPanelObj->GetObject()->IsActiveSelf());
}

// The direction is left as it was; a new key alone does not turn the list back to descending.
void LobbyFriendFriendContainer::ClickFilter(int filter) {
    filterPanelObj->Off();
    _currentSortFilter = static_cast<SortFilter>(filter);
    RefreshOrder();
}

void LobbyFriendFriendContainer::ClickOrderBtn() {
    _orderByDescending = !_orderByDescending;
    RefreshOrder();
}

void LobbyFriendFriendContainer::RefreshOrder() {
    filters->Select(static_cast<int>(_currentSortFilter));
    sortFilterLabel->SetText(LanguageManager::TryParseGetText(EnumName(_currentSortFilter) + "Title"));
    sortRuleLabel->SetText(LanguageManager::GetText(
        _orderByDescending ? LanguageKey::FriendListSortDescending : LanguageKey::FriendListSortAscending));
    orderSprite->SetName(_orderByDescending ? "kit/glyph arrow-down/F045" : "kit/glyph arrow-up/F05D");
    ShowList(true);
}

// ---- a friend is no longer one ----

void LobbyFriendFriendContainer::ClickRemove(const Entry& entry) {
    std::string name = TextChecks::GetPlainName(entry.Player->Name.OrEmpty());
    // The popup is answered later, when news may have rebuilt _entries, so the callback holds its
    // own shared pointer to the friend and not the reference to the entry.
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::ConfirmRemoveFriendText, name),
                                    [player = entry.Player] { FriendActions::Remove(*player); }, nullptr);
}

}  // namespace vyr
