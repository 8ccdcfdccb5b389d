// A friend, and whether he or she is online.
#pragma once
#include "client/player/FriendLists.h"
#include "data/records/FriendInstances.h"

namespace engine {
class Texture;
}

namespace vyr {

class ClientFriendInstance {
  public:
    FriendType Type{};
    std::shared_ptr<FriendInstance> Friend;
    OnlineStateInstance OnlineState;
    std::shared_ptr<engine::Texture> ProfilePicture;  // of the platform that both use; none for most

    ClientFriendInstance(FriendType type, std::shared_ptr<FriendInstance> record)
        : Type(type), Friend(std::move(record)) {}
    void SetFriendOnlineState(const OnlineStateInstance& state) { OnlineState = state; }

    // ---- nobody uses these so far ----

    void SetFriendProfilePicture(std::shared_ptr<engine::Texture> picture) {
        ProfilePicture = std::move(picture);
    }
};

}  // namespace vyr
