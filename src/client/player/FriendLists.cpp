/*
 * Keeps the player's friends, the requests in both directions and the blocked chat players,
 * changed one by one or by whole fetches. The three timed fetches each have their own last time
 * and their own wait: a recent one is answered with true at once, the others go through Fetch,
 * which applies the answer, sets the time and then ends the wait. Each change to the friends or
 * requests is noted as news, but the blocked players are fetched without a time limit and without
 * a note.
 */
#include "client/player/FriendLists.h"

#include "client/Ask.h"
#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/records/ClientFriendInstance.h"
#include "data/enums/WebPacketResult.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "net/chat/ChatRecords.h"
#include "net/web/ChatMessages.h"
#include "net/web/FriendMessages.h"

namespace vyr {

namespace {

// The friends and their states share this limit; the received requests have the longer one.
constexpr double ListMinutes = 1;
constexpr double RequestMinutes = 5;

// The limit is passed on times 60, so 1 minute becomes 60 and 5 minutes become 300.
bool IsRecent(DateTime time, double minutes) { return !InfoManager::IsOld(time, 60 * minutes); }

// Only a positive code is looked up as a web error and shown as a toast; zero and negative ones
// stop at the refusal.
void TellError(int32_t error) {
    ShowRefusal(error);
    if (error > 0)
        ClientHost::Get().ShowToast(LanguageManager::GetWebError(static_cast<WebPacketResult>(error)));
}

}  // namespace

// ---- the lists ----

void FriendLists::AddFriend(FriendType type, std::shared_ptr<FriendInstance> newFriend) {
    auto entry = std::make_shared<ClientFriendInstance>(type, newFriend);
    // Compared by the player's id and not by Seq, so nobody stands in the list twice. A known
    // friend keeps his place but gets the new entry with its type: a Facebook friend added as
    // Normal is Normal afterwards.
    auto old = std::ranges::find_if(
        FriendList, [&](const auto& one) { return one->Friend->PlayerId == newFriend->PlayerId; });
    if (old != FriendList.end())
        *old = entry;
    else
        FriendList.push_back(entry);
    PlayerNews::Note(PlayerPart::Friends);
}

void FriendLists::AddFriendRequestList(std::shared_ptr<FriendInstance> request) {
    FriendRequestList.push_back(std::move(request));
    PlayerNews::Note(PlayerPart::Friends);
}

void FriendLists::RemoveFriend(uint32_t seq) {
    auto one = std::ranges::find_if(FriendList, [=](const auto& entry) { return entry->Friend->Seq == seq; });
    if (one != FriendList.end()) {
        // A request once sent to this player goes as well. It is matched by PlayerId, as Seq is
        // only used to find the friend. This must precede the erase below, after which the
        // iterator may no longer be read.
        std::erase_if(FriendRequestList,
                      [id = (*one)->Friend->PlayerId](const auto& asked) { return asked->PlayerId == id; });
        FriendList.erase(one);
    }
    PlayerNews::Note(PlayerPart::Friends);
}

void FriendLists::RemoveFriendRequest(uint32_t seq) {
    auto one = std::ranges::find(FriendGetRequestList, seq, [](const auto& request) { return request->Seq; });
    if (one != FriendGetRequestList.end()) FriendGetRequestList.erase(one);
    PlayerNews::Note(PlayerPart::Friends);
}

void FriendLists::ClearTypeFriend(FriendType type) {
    // Entries of the other type stay, so fetching the normal friends anew does not lose those from
    // Facebook.
    std::erase_if(FriendList, [=](const auto& one) { return one->Type == type; });
    PlayerNews::Note(PlayerPart::Friends);
}

void FriendLists::SetFriendRequestList(std::vector<std::shared_ptr<FriendRequestInstance>> requests) {
    FriendGetRequestList = std::move(requests);
    PlayerNews::Note(PlayerPart::Friends);
}

void FriendLists::SetFriendStates(const Sequence<std::shared_ptr<OnlineStateInstance>>& states) {
    for (const auto& one : FriendList) {
        // A friend for whom the answer has no state keeps the one he had.
        for (const auto& state : states) {
            if (state->PlayerId == one->Friend->PlayerId) one->SetFriendOnlineState(*state);
        }
    }
    PlayerNews::Note(PlayerPart::Friends);
}

// ---- fetches ----

bool FriendLists::IsRecentlyRefreshFriendGetList() const {
    return IsRecent(_lastFriendListUpdateTime, ListMinutes);
}
bool FriendLists::IsRecentlyRefreshFriendGetState() const {
    return IsRecent(_lastFriendStateUpdateTime, ListMinutes);
}
bool FriendLists::IsRecentlyRefreshFriendGetRequestUpdate() const {
    return IsRecent(_lastFriendGetRequestUpdateTime, RequestMinutes);
}

// Whatever the answer, the next one waits for a while.
template <class Order, class Answer, class F>
void FriendLists::Fetch(const Order& order, Waiting<bool>& fetch, DateTime FriendLists::*time, End end,
                        void (*take)(const Answer&, FriendLists&), F over) {
    // Begin refuses while a fetch of the same kind is running, so no second order is sent.
    if (!fetch.Begin(std::move(end))) return;
    // Shared by success and failure. Time and flags are set before the wait ends, because a
    // callback may ask again at once: it then finds the fetch recent and IsResettingFriendList
    // false.
    auto finish = [=, waiting = fetch.Running()](bool isSuccess) {
        FriendLists& lists = *MyPlayer();
        lists.*time = InfoManager::Now();
        over(lists);
        waiting->End(isSuccess);
    };
    Ask(
        order,
        [=](const Answer& answer) {
            take(answer, *MyPlayer());
            finish(true);
        },
        [=](int32_t error) {
            TellError(error);
            finish(false);
        });
}

void FriendLists::RequestFriendGetList(End end) {
    if (IsRecentlyRefreshFriendGetList()) return end(true);
    IsResettingFriendList = true;
    // Order and Answer are named because they cannot be deduced from a lambda. The first lambda
    // must capture nothing, since Fetch takes it as a plain function pointer.
    Fetch<WebRequestFriendGetList, WebResponseFriendGetList>(
        {}, _listFetch, &FriendLists::_lastFriendListUpdateTime, std::move(end),
        [](const auto& answer, FriendLists& lists) {
            // Cleared only when the answer is there, so a failed fetch leaves the old friends in
            // place.
            lists.ClearTypeFriend(FriendType::Normal);
            for (const auto& one : answer.FriendList) lists.AddFriend(FriendType::Normal, one);
        },
        [](FriendLists& lists) { lists.IsResettingFriendList = false; });
}

void FriendLists::RequestFriendGetState(End end) {
    // Without friends nothing is sent and the time is not set, so the states can be fetched as
    // soon as there is a friend.
    if (IsRecentlyRefreshFriendGetState() || FriendList.empty()) return end(true);
    WebRequestFriendGetState order;
    for (const auto& one : FriendList) order.FriendIds.push_back(one->Friend->PlayerId);
    Fetch<WebRequestFriendGetState, WebResponseFriendGetState>(
        order, _stateFetch, &FriendLists::_lastFriendStateUpdateTime, std::move(end),
        [](const auto& answer, FriendLists& lists) { lists.SetFriendStates(answer.FriendStates); },
        [](FriendLists&) {});
}

void FriendLists::RequestFriendGetRequest(End end) {
    if (IsRecentlyRefreshFriendGetRequestUpdate()) return end(true);
    Fetch<WebRequestFriendGetRequest, WebResponseFriendGetRequest>(
        {}, _requestFetch, &FriendLists::_lastFriendGetRequestUpdateTime, std::move(end),
        [](const auto& answer, FriendLists& lists) {
            lists.SetFriendRequestList(answer.RequestList.Items());
        },
        [](FriendLists&) {});
}

// ---- blocked players of the chat ----

void FriendLists::RefreshUserBlockList(End end) {
    WebRequestChatGetUserInfo order;
    for (const std::string& userId : ChatBlockUserIdList) {
        std::optional<uint32_t> id = PlayerOfChatUser(userId);
        // An entry without a readable player id counts as known, which skips it and keeps *id from
        // being read when empty. With ids 7 and 9 blocked and 7 already in the list, only 9 is
        // asked for.
        bool isKnown = !id || std::ranges::any_of(ChatBlockUserList,
                                                  [&](const auto& player) { return player->Id == *id; });
        if (!isKnown) order.UserIds.push_back(*id);
    }
    if (order.UserIds.empty()) return end(true);
    Ask(
        order,
        [=](const WebResponseChatGetUserInfo& answer) {
            // Appended, as only the missing players were asked for; replacing the list would lose
            // those known before.
            auto& known = MyPlayer()->ChatBlockUserList;
            known.insert(known.end(), answer.Players.begin(), answer.Players.end());
            end(true);
        },
        [=](int32_t error) {
            ShowRefusal(error);
            end(false);
        });
}

}  // namespace vyr
