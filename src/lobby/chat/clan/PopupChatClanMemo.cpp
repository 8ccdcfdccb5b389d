/*
 * Runs the clan's board, where memos and requests for help stand in one list by time. While it is
 * shown a routine keeps asking for news, and _isRequest holds the next round back until the
 * running one has ended. _lastMemoId is the highest memo taken in so far, and AddClanMemoList adds
 * only what lies above it. New memos, news of the player and the toggle all lead to Refresh, which
 * draws from _memos and MyPlayer.
 */
#include "lobby/chat/clan/PopupChatClanMemo.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/ClanRules.h"
#include "client/rules/ScreenStyles.h"
#include "client/rules/StatLimits.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/tables/ClanInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Toggle.h"
#include "lobby/chat/clan/PopupChatClan.h"
#include "lobby/chat/clan/PopupChatClanHelpObj.h"
#include "lobby/chat/clan/PopupChatClanMemoObj.h"
#include "net/packets/ClanPackets.h"
#include "net/web/ClanMessages.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupChatClanMemo)

namespace vyr {

constexpr size_t MaxMemos = StatLimits::Game::MaxClanChatMemoCount;

void PopupChatClanMemo::Init(PopupChatClan& tab) {
    _tab = &tab;
    onlyHelpToggle->Changed.Add(this, [this] {
        Refresh();
        ResetChatScroll();
    });
    PlayerNews::Listen(this, {PlayerPart::Clan, PlayerPart::ClanCalls}, &PopupChatClanMemo::Refresh);
}

void PopupChatClanMemo::Show() {
    On();
    // PlayerClan must be set; PopupChatClan::Refresh calls this only then.
    uint32_t clanId = MyPlayer()->PlayerClan->ClanId;
    // Stores the new id and compares the old one in one step. For another clan all three values go
    // together: with the old mark kept, memos with lower ids would be dropped as known, and the
    // old time would hold back the first request.
    if (std::exchange(_clanId, clanId) != clanId) {
        _memos.clear();
        _lastMemoId = 0;
        _lastClanMemoUpdateTime = {};
    }
    // For the same clan the memos of last time are still there and appear before any answer.
    Refresh();
    ResetChatScroll();
    StartRoutine(_coCheckClanMemoUpdate, CoCheckClanMemoUpdate());
}

void PopupChatClanMemo::OnDisable() {
    // The loading setting belongs to the whole front UI, so it must not stay on when the board
    // goes off in the middle of a request.
    if (_isRequest) SetRequest(false);
}

void PopupChatClanMemo::ResetChatScroll() {
    ScreenStyles::ScrollViewPosInit(*scrollView, *scrollView->GetPanel());
}

// ---- news ----

Routine PopupChatClanMemo::CoCheckClanMemoUpdate() {
    while (true) {
        RequestClanMemoGetList();
        co_await RealSeconds(1);
        // After the second has passed, the round also waits for a running request and for the end
        // of a drag, so that it does not start rebuilding the list under the finger.
        co_await While([this] { return _isRequest || scrollView->IsDragging(); });
    }
}

void PopupChatClanMemo::SetRequest(bool isRunning) {
    _isRequest = isRunning;
    FrontUiManager::SetIgnoreLoading(isRunning);
}

void PopupChatClanMemo::RequestClanMemoGetList() {
    // Between two requests for memos the rounds ask for the help list alone.
    if (!InfoManager::IsOld(_lastClanMemoUpdateTime, MemoUpdateDelaySeconds))
        return RequestClanGetMemberHelpList(false);
    // Taken at the asking and not at the answer, so a failed request waits for the full delay as
    // well.
    _lastClanMemoUpdateTime = InfoManager::Now();
    SetRequest(true);
    WebRequestClanMemoGetList order;
    order.MyClanId = _clanId;
    order.LastMemoId = _lastMemoId;
    Ask(this, order, &PopupChatClanMemo::ResultClanMemoGetList, &PopupChatClanMemo::ErrorClanMemoGetList);
}

void PopupChatClanMemo::ResultClanMemoGetList(const WebResponseClanMemoGetList& answer) {
    SetRequest(false);
    AddClanMemoList({answer.MemoList.begin(), answer.MemoList.end()});
    // The answer may come after the board went off. Its memos are kept, but nothing more is asked.
    if (IsActive()) RequestClanGetMemberHelpList(false);
}

void PopupChatClanMemo::ErrorClanMemoGetList(int32_t error) {
    SetRequest(false);
    if (IsActive()) _tab->ShowError(error);
}

void PopupChatClanMemo::RequestClanGetMemberHelpList(bool isForce) {
    // Set before the call, so that a callback that runs at once has the last word and clears it.
    SetRequest(true);
    MyPlayer()->RefreshClanMemberGetHelpList(
        nullptr, nullptr, Bound(_tab.Get(), &PopupChatClan::ShowError),
        Bound(this, [this] { SetRequest(false); }), isForce);
}

// Two answers may bring the same one.
void PopupChatClanMemo::AddClanMemoList(std::vector<Memo> memos) {
    // With a mark of 40, an answer with 39, 40 and 41 leaves 41. Null entries go as well, since
    // the sort below reads each memo's id.
    std::erase_if(memos, [this](const Memo& memo) { return !memo || memo->MemoId <= _lastMemoId; });
    if (memos.empty()) return;
    std::ranges::sort(memos, {}, [](const Memo& memo) { return memo->MemoId; });
    // The sort has put the highest id last. As whatever is added lies above the former mark,
    // _memos stays in ascending order.
    _lastMemoId = memos.back()->MemoId;
    _memos.insert(_memos.end(), memos.begin(), memos.end());
    // The oldest go: if the limit were 100, then 103 memos would lose the first 3.
    if (_memos.size() > MaxMemos) _memos.erase(_memos.begin(), _memos.end() - MaxMemos);
    Refresh();
}

void PopupChatClanMemo::RequestClanMemoWrite(const std::string& text, std::function<void()> sent) {
    WebRequestClanMemoWrite order;
    order.MyClanId = _clanId;
    order.MemoText = text;
    // The answer takes the same path as a round of the routine, so it can also bring what others
    // wrote since this id.
    order.LastMemoId = _lastMemoId;
    auto result = [this, sent](const WebResponseClanMemoWrite& answer) {
        AddClanMemoList({answer.MemoList.begin(), answer.MemoList.end()});
        ResetChatScroll();
        sent();
    };
    Ask(this, order, result, [this](int32_t error) {
        // Negative codes get one common toast; the others go to the tab, which may close the chat.
        // In both cases sent is not called.
        error < 0 ? FrontUiManager::ShowToast(LanguageKey::ChatSendMessageError) : _tab->ShowError(error);
    });
}

// ---- what it shows ----

// By the time of their request. The clan's own stands before the first one that is not older.
std::vector<PopupChatClanMemo::Help> PopupChatClanMemo::FindHelps() const {
    const ClientPlayerInstance& player = *MyPlayer();
    auto dateOf = [](const Help& help) { return help->RequestDate; };
    std::vector<Help> helps(player.ClanMemberHelpRequestList.begin(), player.ClanMemberHelpRequestList.end());
    std::ranges::stable_sort(helps, {}, dateOf);
    const Help& clan = player.PlayerClanHelp;
    // The clan's request counts only with a buff chosen and time left on it. The search for its
    // place relies on the sort above.
    if (clan && clan->BuffClassId > 0 && clan->GetLeftTimeForNewHelpRequest(InfoManager::Now()) > 0)
        helps.insert(std::ranges::lower_bound(helps, clan->RequestDate, {}, dateOf), clan);
    return helps;
}

void PopupChatClanMemo::Refresh() {
    // News also arrives while the board is off, or just after the player has left the clan.
    if (!IsActive() || !MyPlayer() || !MyPlayer()->PlayerClan) return;
    RefreshHelpCount();
    // Rows of both kinds with their times, so that two separately kept sets of rows can be sorted
    // as one.
    std::vector<std::pair<DateTime, Object*>> entries;

    std::vector<Help> helps = FindHelps();
    _clanHelpObjList.Show(*helpPattern, static_cast<int>(helps.size()), [&](int i, PopupChatClanHelpObj& row) {
        row.Set(helps[static_cast<size_t>(i)], Bound(this, &PopupChatClanMemo::RequestClanHelpBuff));
        entries.emplace_back(helps[static_cast<size_t>(i)]->RequestDate, row.GetObject());
    });
    for (const auto& [id, row] : _clanMemoObjList.All()) row->UpdateRegistTime();
    _clanMemoObjList.Show(
        *memoPattern, _memos, [](const Memo& memo) { return memo->MemoId; },
        [](const Memo& memo, PopupChatClanMemoObj& row) { row.Set(*memo); });
    for (const Memo& memo : _memos) {
        PopupChatClanMemoObj* row = _clanMemoObjList.Find(memo->MemoId);
        // With the toggle on, the memo rows are kept but turned off, and the check below leaves
        // them out of the stack.
        row->SetActive(!onlyHelpToggle->Value());
        if (row->IsActive()) entries.emplace_back(memo->WriteTime, row->GetObject());
    }

    // Stable, so at equal times a request for help stays before a memo, as it was added first.
    std::ranges::stable_sort(entries, {}, &std::pair<DateTime, Object*>::first);
    std::vector<Object*> rows;
    for (const auto& [time, row] : entries) rows.push_back(row);
    StackUp(*scrollView, rows);
    emptyLabel->SetActive(rows.empty());
}

void PopupChatClanMemo::RefreshHelpCount() {
    const ClanInfo& info = InfoManager::ClanInfo();
    int32_t mostClan = info.HelpBuffClan.MaxPlayHelpInOneDay, most = info.HelpBuffMember.MaxPlayHelpInOneDay;
    const auto& mine = MyPlayer()->PlayerClanMemberMine;
    // What is left for today, never below zero: with a limit of 5, two given leave 3 and six given
    // leave 0. Without a member record nothing is left.
    helpCountLabel->SetText(LanguageManager::GetText(
        LanguageKey::PopupChatClanHelpCount, mine ? std::max(0, mostClan - mine->HelpClanCnt) : 0, mostClan,
        mine ? std::max(0, most - mine->HelpMemberCnt) : 0, most));
}

// ---- helping ----

// The member has the name of the request.
void PopupChatClanMemo::RequestClanHelpBuff(uint32_t targetPlayerId, int32_t buffClassId) {
    if (!MyPlayer()->PlayerClan) return;
    vyr::RequestClanHelpBuff order;
    order.ClanId = MyPlayer()->PlayerClan->ClanId;
    order.TargetPlayerId = targetPlayerId;
    order.BuffClassId = buffClassId;
    Ask(this, order, &PopupChatClanMemo::ResultClanHelpBuff, &PopupChatClanMemo::ShowBuffHelpError);
}

void PopupChatClanMemo::ResultClanHelpBuff(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    // Forced here, unlike in the routine, so that the rows and the counts soon follow the help
    // just given.
    RequestClanGetMemberHelpList(true);
}

void PopupChatClanMemo::ShowBuffHelpError(ResultCode code) {
    // A code dealt with there needs nothing more. After the others the list is asked for again, as
    // the refused request may no longer be as it was drawn.
    if (ClanRules::IsForceClanErrorProcessing(code)) return;
    std::string text = ClanRules::GetClanErrorText(code);
    if (!text.empty()) FrontUiManager::ShowToast(text);
    RequestClanGetMemberHelpList(true);
}

}  // namespace vyr
