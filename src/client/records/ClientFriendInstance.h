// A friend, and whether he or she is online.
#pragma once
#include "client/player/FriendLists.h"
#include "data/records/FriendInstances.h"

namespace vyr {

class ClientFriendInstance {
  public:
    FriendType Type{};
    std::shared_ptr<FriendInstance> Friend;
    OnlineStateInstance OnlineState;

    ClientFriendInstance(FriendType type, std::shared_ptr<FriendInstance> record)
        : Type(type), Friend(std::move(record)) {}
    void SetFriendOnlineState(const OnlineStateInstance& state) { OnlineState = state; }
};

}  // namespace vyr
