// Friends, requests for friendship in both directions, and blocked players of the chat.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "client/Waiting.h"
#include "client/player/Kept.h"
#include "core/common/Collections.h"
#include "core/common/DateTime.h"
#include "core/common/Enum.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

class ClientFriendInstance;
ENUM(FriendType, int32_t, Normal, Facebook)

class FriendLists {
  public:
    using End = std::function<void(bool isSuccess)>;

    std::vector<std::shared_ptr<ClientFriendInstance>> FriendList;
    std::vector<std::shared_ptr<FriendInstance>> FriendRequestList;            // sent
    std::vector<std::shared_ptr<FriendRequestInstance>> FriendGetRequestList;  // received
    bool IsResettingFriendList = false;                                        // is being fetched

    void AddFriend(FriendType type, std::shared_ptr<FriendInstance> newFriend);  // or replaces that player's
    void AddFriendRequestList(std::shared_ptr<FriendInstance> request);
    void RemoveFriend(uint32_t seq);
    void RemoveFriendRequest(uint32_t seq);
    void ClearTypeFriend(FriendType type);
    void SetFriendRequestList(std::vector<std::shared_ptr<FriendRequestInstance>> requests);
    void SetFriendStates(const Sequence<std::shared_ptr<OnlineStateInstance>>& states);

    // Fetched anew only after some minutes; what is there until then counts as a success.
    void RequestFriendGetList(End end);
    void RequestFriendGetState(End end);
    void RequestFriendGetRequest(End end);
    bool IsRecentlyRefreshFriendGetList() const;
    bool IsRecentlyRefreshFriendGetState() const;
    bool IsRecentlyRefreshFriendGetRequestUpdate() const;

    std::vector<std::string> ChatBlockUserIdList;  // as the chat knows them: "cp_" and the player's id
    std::vector<std::shared_ptr<PlayerSimpleInstance>> ChatBlockUserList;
    void RefreshUserBlockList(End end);  // fetches the players who are missing in the second list

  private:
    template <class Order, class Answer, class F>
    void Fetch(const Order& order, Waiting<bool>& fetch, DateTime FriendLists::*time, End end,
               void (*take)(const Answer&, FriendLists&), F over);

    Waiting<bool> _listFetch;
    Waiting<bool> _stateFetch;
    Waiting<bool> _requestFetch;
    DateTime _lastFriendListUpdateTime;
    DateTime _lastFriendStateUpdateTime;
    DateTime _lastFriendGetRequestUpdateTime;

  public:
    KEPT(FriendList, FriendRequestList, FriendGetRequestList, IsResettingFriendList, ChatBlockUserIdList,
         ChatBlockUserList, _listFetch, _stateFetch, _requestFetch, _lastFriendListUpdateTime,
         _lastFriendStateUpdateTime, _lastFriendGetRequestUpdateTime)
};

}  // namespace vyr
