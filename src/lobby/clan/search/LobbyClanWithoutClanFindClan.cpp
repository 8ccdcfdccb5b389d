/*
 * Lists clans for a player without one, either recommended or searched by name, and leads from a
 * row to its members or to joining. Requests go out through Ask and come back in the Result and
 * Error methods, so what has to last until then sits in fields: _last for the search, _askedClanId
 * for the clan tapped. Rows are drawn from _showClanList, and after a change to it ShowClans has
 * to run for the list to follow. Init comes before everything else.
 */
#include "lobby/clan/search/LobbyClanWithoutClanFindClan.h"

#include <algorithm>
#include <cmath>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ClanRules.h"
#include "client/rules/TimeTexts.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/WebPacketResult.h"
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TextInput.h"
#include "lobby/clan/LobbyClanManager.h"
#include "lobby/clan/search/LobbyClanClanInfoObj.h"
#include "lobby/clan/search/PopupClanFind.h"
#include "lobby/clan/search/PopupClanInfo.h"
#include "lobby/clan/search/PopupClanJoin.h"
#include "net/packets/ClanPackets.h"
#include "net/web/ClanMessages.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Countdown.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyClanWithoutClanFindClan)

namespace vyr {

using ClanEntry = ClanInstance::ClanState;

void LobbyClanWithoutClanFindClan::Init(LobbyClanManager& manager) {
    _manager = &manager;
    clanSearchInput->SetDefaultText(LanguageManager::GetText(LanguageKey::TouchToInputSearch));
    clanSearchInput->Submitted.Add(this, &LobbyClanWithoutClanFindClan::ClickSearchBtn);
    // The first function gives a row its callbacks, the second fills it from the entry at its
    // index.
    clanList->dragPanel->Init<LobbyClanClanInfoObj>(
        [this](int, LobbyClanClanInfoObj& row) {
            row.Init(Bound(this, &LobbyClanWithoutClanFindClan::ShowInfo),
                     Bound(this, &LobbyClanWithoutClanFindClan::ClickJoin));
        },
        [this](int index, LobbyClanClanInfoObj& row) {
            SetRow(*_showClanList[static_cast<size_t>(index)], row);
        });
    clanList->dragPanel->ScrollView()->Moved.Add(this, &LobbyClanWithoutClanFindClan::CheckNextPage);
    clanList->SetCount(0, true);
    // Rounded up, so 12.3 seconds read as 13 and 0.4 as 1 instead of 0.
    clanRefreshTime->Write = [](TimeSpan left) {  // the last second counts, too
        return TimeTexts::GetRemainTimeString(TimeSpan::FromSeconds(std::ceil(left.TotalSeconds())), 1);
    };
}

void LobbyClanWithoutClanFindClan::Show() {
    StartCooldown();
    // A list from before is shown again without a request. An empty one asks for recommendations,
    // which does nothing while the delay still runs.
    _showClanList.empty() ? ClickRefreshBtn() : ShowClans(true);
}

// ---- recommended clans ----

void LobbyClanWithoutClanFindClan::ClickRefreshBtn() {
    if (!InfoManager::IsOld(_lastRecommendRefreshTime, RefreshDelaySecond)) return;
    // Has to be set before StartCooldown, which reads it. As it is set before the answer arrives,
    // a failed request uses up the delay too.
    _lastRecommendRefreshTime = InfoManager::Now();
    StartCooldown();
    // A clan may have accepted the player meanwhile: then the screen shows that one.
    MyPlayer()->RefreshPlayerClan(Bound(this, &LobbyClanWithoutClanFindClan::AskForClans), false, false);
}

void LobbyClanWithoutClanFindClan::AskForClans(bool isKnown) {
    // Nothing is asked when the player's clan could not be determined, the player is gone, or a
    // clan has turned up.
    if (!isKnown || !MyPlayer() || MyPlayer()->PlayerClan) return;
    WebRequestClanGetRecommendList order;
    order.Level = MyPlayer()->Level();
    order.NeedLevel = _options.NeedLevel;
    order.State = _options.State;
    Ask(this, order, &LobbyClanWithoutClanFindClan::ResultRecommend,
        &LobbyClanWithoutClanFindClan::ErrorSearch);
}

void LobbyClanWithoutClanFindClan::ResultRecommend(const WebResponseClanGetRecommendList& answer) {
    // Forgets the last search, so that searching for the same name afterwards is not taken for a
    // repeat.
    _last = {};
    // The former list stays in place when nothing is recommended.
    if (answer.ClanList.empty()) {
        // Only a level above the general minimum counts as narrow, and then the toast suggests
        // changing the options.
        bool isNarrow = _options.NeedLevel > ConstantInfo::Clan.ClanNeedPlayerLevel;
        return FrontUiManager::ShowToast(isNarrow ? LanguageKey::ClanFindNoRecommendChangeOption
                                                  : LanguageKey::ClanFindNoRecommend);
    }
    std::vector<Clan> clans(answer.ClanList.begin(), answer.ClanList.end());
    // The most WeekExp comes first, and equals keep the order of the answer: 300, 500, 300 becomes
    // 500 and then the two 300s as they came.
    std::ranges::stable_sort(clans, std::greater(), [](const Clan& clan) { return clan->WeekExp; });
    clanSearchInput->SetValue("");
    UpdateClanList(std::move(clans), true, false);
}

// Until it is over, the button tells how long it takes.
void LobbyClanWithoutClanFindClan::StartCooldown() {
    bool isOver = InfoManager::IsOld(_lastRecommendRefreshTime, RefreshDelaySecond);
    // With a stamp of 12:00:00 and a delay of 30 seconds the end would be 12:00:30. Once the delay
    // is over a default DateTime is passed instead.
    DateTime end = isOver ? DateTime() : _lastRecommendRefreshTime.AddSeconds(RefreshDelaySecond);
    clanRefreshButton->SetEnabled(false);
    // The callback at the end enables the button and replaces the time with the caption, on the
    // label that shares the countdown's object.
    clanRefreshTime->Start(end, Bound(this, [this] {
                               clanRefreshButton->SetEnabled(true);
                               clanRefreshTime->GetComponent<Label>()->SetText(
                                   LanguageManager::GetText(LanguageKey::RefreshClanList));
                           }));
}

// ---- searching ----

void LobbyClanWithoutClanFindClan::ClickOptionBtn() {
    PopupManager::Show<PopupClanFind>({.needLevel = _options.NeedLevel,
                                       .state = _options.State,
                                       .chosen = Bound(this, [this](uint8_t needLevel, ClanEntry state) {
                                           // The choice is just stored. It takes effect with the
                                           // next search or refresh.
                                           _options.NeedLevel = needLevel;
                                           _options.State = state;
                                       })});
}

void LobbyClanWithoutClanFindClan::ClickSearchBtn() {
    // " Wolf " becomes "wolf", so spaces around it or capitals do not make it a different search.
    _options.Name = ToLower(Trim(clanSearchInput->Value()));
    if (_options.Name.empty()) return FrontUiManager::ShowToast(LanguageKey::NeedInputSearch);
    // The same search is not sent twice while its clans are listed, but with an empty list it may
    // be tried again.
    if (_options == _last && !_showClanList.empty()) return;
    // Later pages are asked for with this copy, so options changed meanwhile do not mix two
    // searches in one list.
    _last = _options;
    SendSearch(0);
}

void LobbyClanWithoutClanFindClan::SendSearch(uint32_t lastClanId) {
    // Keeps CheckNextPage from asking for the same page again with each further movement; both
    // answer and error clear it.
    _isSearching = true;
    // An id of 0 asks for the first page, which replaces the list; another id asks for what
    // follows, which is added.
    _isAddedPage = lastClanId != 0;
    WebRequestClanSearch order;
    order.NameLike = _last.Name;
    order.NeedLevel = _last.NeedLevel;
    order.State = _last.State;
    order.LastClanId = lastClanId;
    Ask(this, order, &LobbyClanWithoutClanFindClan::ResultSearch, &LobbyClanWithoutClanFindClan::ErrorSearch);
}

void LobbyClanWithoutClanFindClan::ResultSearch(const WebResponseClanSearch& answer) {
    _isSearching = false;
    UpdateClanList({answer.ClanList.begin(), answer.ClanList.end()}, false, _isAddedPage);
}

// The same can be searched for again.
void LobbyClanWithoutClanFindClan::ErrorSearch(int32_t error) {
    _isSearching = false;
    _last = {};
    _manager->TellError(error);
}

// The next page comes when the last row does.
void LobbyClanWithoutClanFindClan::CheckNextPage() {
    // An id of 0 means there is no further page to ask for, and recommendations have no pages at
    // all.
    if (_searchLastClanId == 0 || _isRecommendList || _isSearching || _showClanList.empty()) return;
    auto rows = static_cast<float>(_showClanList.size());
    // The mark rises with the length of the list: 3 rows give 3.5 / 4 = 0.875, and 20 rows give
    // 20.5 / 21, about 0.976.
    if (clanList->dragPanel->ScrollProgress() > (rows + 0.5f) / (rows + 1)) SendSearch(_searchLastClanId);
}

// ---- the list ----

void LobbyClanWithoutClanFindClan::UpdateClanList(std::vector<Clan> clans, bool isRecommend, bool isAdd) {
    if (!isAdd) _showClanList.clear();
    // Built up again from the new clans alone: ids 12, 40 and 31 give 40. An empty page leaves 0,
    // which ends the paging.
    _searchLastClanId = 0;
    for (Clan& clan : clans) {
        _searchLastClanId = std::max(_searchLastClanId, clan->ClanId);
        // Moved only after its id has been read, as the pointer is given away here.
        _showClanList.push_back(std::move(clan));
    }
    _isRecommendList = isRecommend;
    // Looks at the whole list, so an empty later page brings no message that nothing was found.
    if (_showClanList.empty()) {
        clanList->emptyLabel->SetText(LanguageManager::GetText(LanguageKey::ClanFindNoFind));
        FrontUiManager::ShowToast(LanguageKey::ClanFindNoFind);
    }
    // A new list refreshes the scroll position; an added page does not.
    ShowClans(!isAdd);
}

void LobbyClanWithoutClanFindClan::ShowClans(bool refreshPosition) {
    clanList->SetCount(static_cast<int>(_showClanList.size()), refreshPosition);
}

void LobbyClanWithoutClanFindClan::SetRow(const ClanInstance& clan, LobbyClanClanInfoObj& row) const {
    // A public clan can be entered at once, a private one can be applied to, and other states are
    // shown as closed. An earlier application turns the private one grey.
    if (clan.State == ClanEntry::Public) return row.Set(clan, LanguageKey::ClanAutoJoin, true);
    if (clan.State != ClanEntry::Private) return row.Set(clan, LanguageKey::ClanStateSecret, false);
    bool hasApplied = _requestClanIdList.Contains(clan.ClanId);
    row.Set(clan, hasApplied ? LanguageKey::ClanRequestJoinAlready : LanguageKey::ClanRequestJoin,
            !hasApplied);
}

LobbyClanWithoutClanFindClan::Clan LobbyClanWithoutClanFindClan::FindClan(uint32_t clanId) const {
    // The result points to the listed entry itself, so a change through it shows once the rows are
    // drawn again. It is null when the clan has left the list, which can happen while an answer is
    // awaited.
    auto found = std::ranges::find(_showClanList, clanId, [](const Clan& clan) { return clan->ClanId; });
    return found == _showClanList.end() ? nullptr : *found;
}

void LobbyClanWithoutClanFindClan::RemoveClanFromList(uint32_t clanId) {
    std::erase_if(_showClanList, [=](const Clan& clan) { return clan->ClanId == clanId; });
    ShowClans(false);
}

// Something about the clan was not as the list says.
void LobbyClanWithoutClanFindClan::RefreshClan() {
    WebRequestClanGetInfo order;
    order.ClanId = _askedClanId;
    // Errors of this request go to ClanRules and not to the manager.
    Ask(this, order, &LobbyClanWithoutClanFindClan::ResultClanGetInfo,
        [](int32_t error) { ClanRules::IsForceClanWebErrorProcessing(error); });
}

void LobbyClanWithoutClanFindClan::ResultClanGetInfo(const WebResponseClanGetInfo& answer) {
    // Without a clan in the answer, or with one no longer listed, there is nothing to update.
    Clan shown = answer.Clan ? FindClan(answer.Clan->ClanId) : nullptr;
    if (!shown) return;
    *shown = *answer.Clan;
    bool isOpen = shown->State == ClanEntry::Public || shown->State == ClanEntry::Private;
    bool isSearched = _options.State == ClanEntry::None || _options.State == shown->State;
    // Recommendations keep clans that are public or private, while a search keeps those of the
    // chosen state, None standing for any. A clan that turns from public to private thus stays
    // recommended but leaves a search for public ones.
    if (_isRecommendList ? isOpen : isSearched) return ShowClans(false);
    RemoveClanFromList(shown->ClanId);
}

// ---- who belongs to it ----

void LobbyClanWithoutClanFindClan::ShowInfo(uint32_t clanId) {
    // ResultClanGetMemberList and ErrorMemberList find the clan again by this id.
    _askedClanId = clanId;
    WebRequestClanGetMemberList order;
    order.ClanId = clanId;
    Ask(this, order, &LobbyClanWithoutClanFindClan::ResultClanGetMemberList,
        &LobbyClanWithoutClanFindClan::ErrorMemberList);
}

void LobbyClanWithoutClanFindClan::ResultClanGetMemberList(const WebResponseClanGetMemberList& answer) {
    Clan clan = FindClan(_askedClanId);
    if (!clan) return;
    // A clan without members is treated as not found, with the same toast and removal.
    if (answer.MemberList.empty())
        return ErrorMemberList(static_cast<int32_t>(WebPacketResult::ClanNotFound));
    // The row takes its count from the members received, so it agrees with the popup opened next.
    clan->MemberCount = static_cast<uint8_t>(answer.MemberList.size());
    ShowClans(false);
    PopupManager::Show<PopupClanInfo>(
        {.clan = clan, .members = {answer.MemberList.begin(), answer.MemberList.end()}});
}

void LobbyClanWithoutClanFindClan::ErrorMemberList(int32_t error) {
    // Only a clan that was not found is taken off the list; other errors go to the manager.
    if (error != static_cast<int32_t>(WebPacketResult::ClanNotFound)) return _manager->TellError(error);
    FrontUiManager::ShowToast(ClanRules::GetClanWebErrorText(error));
    RemoveClanFromList(_askedClanId);
}

// ---- joining ----

void LobbyClanWithoutClanFindClan::ClickJoin(uint32_t clanId) {
    Clan clan = FindClan(clanId);
    if (!clan) return;
    // Set before the branches, as both Join and RequestJoin read the id from here and get no id
    // passed.
    _askedClanId = clanId;
    // Joining a public clan needs no further question; a private one first opens a popup for the
    // text to send.
    if (clan->State == ClanEntry::Public) return Join();
    if (clan->State != ClanEntry::Private) return FrontUiManager::ShowToast(LanguageKey::ClanJoinSecret);
    // Stops a second application before the popup opens.
    if (_requestClanIdList.Contains(clanId))
        return FrontUiManager::ShowToast(LanguageKey::ClanRequestJoinFailAlready);
    PopupManager::Show<PopupClanJoin>(
        {.clanName = clan->Name.OrEmpty(), .send = Bound(this, &LobbyClanWithoutClanFindClan::RequestJoin)});
}

void LobbyClanWithoutClanFindClan::Join() {
    RequestClanJoin order;
    order.ClanId = _askedClanId;
    Ask(this, order, &LobbyClanWithoutClanFindClan::ResultClanJoin,
        &LobbyClanWithoutClanFindClan::ErrorClanJoin);
}

// Applications to other clans no longer matter once the player has joined one.
void LobbyClanWithoutClanFindClan::ResultClanJoin() { _requestClanIdList.Clear(); }

void LobbyClanWithoutClanFindClan::ErrorClanJoin(ResultCode code) {
    switch (code) {
        case ResultCode::ClanNotFound:
        case ResultCode::ClanRemoved:
            FrontUiManager::ShowToast(ClanRules::GetClanErrorText(code));
            // The clan no longer exists, so its row goes.
            return RemoveClanFromList(_askedClanId);
        case ResultCode::ClanNotPublic:
        case ResultCode::ClanNotEnoughPlayerLevel:
        case ResultCode::ClanMemberFull:
            FrontUiManager::ShowToast(ClanRules::GetClanErrorText(code));
            // The clan exists, but the row may be out of date, so its data is fetched again and
            // the row is redrawn or removed.
            return RefreshClan();
        default: _manager->TellError(code);
    }
}

void LobbyClanWithoutClanFindClan::RequestJoin(const std::string& text) {
    WebRequestClanJoinRequest order;
    order.ClanId = _askedClanId;
    order.RequestText = text;
    Ask(this, order, &LobbyClanWithoutClanFindClan::ResultClanJoinRequest,
        &LobbyClanWithoutClanFindClan::ErrorClanJoinRequest);
}

void LobbyClanWithoutClanFindClan::ResultClanJoinRequest() {
    FrontUiManager::ShowNews(LanguageKey::ClanRequestJoinSuccess);
    // Marked only after success, so a failed application can be repeated. The redraw then turns
    // the button grey.
    _requestClanIdList.Add(_askedClanId);
    ShowClans(false);
}

void LobbyClanWithoutClanFindClan::ErrorClanJoinRequest(int32_t error) {
    auto code = static_cast<WebPacketResult>(error);
    bool isGone = code == WebPacketResult::ClanRemoved || code == WebPacketResult::ClanNotFound;
    bool isOther = code == WebPacketResult::ClanMemberFull || code == WebPacketResult::ClanNotPrivate ||
                   code == WebPacketResult::ClanNotEnoughPlayerLevel;
    bool hasApplied = code == WebPacketResult::ClanAlreadyRequest;
    // Codes outside the three groups go to the manager before a toast is shown here.
    if (!isGone && !isOther && !hasApplied) return _manager->TellError(error);
    FrontUiManager::ShowToast(ClanRules::GetClanWebErrorText(error));
    if (isGone) return RemoveClanFromList(_askedClanId);
    if (isOther) return RefreshClan();
    // The application was already known on the other side but perhaps not here, so it is noted as
    // if it had just succeeded.
    _requestClanIdList.Add(_askedClanId);
    ShowClans(false);
}

}  // namespace vyr
