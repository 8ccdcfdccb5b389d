// Friends, their requests and invitations.
#pragma once
#include "core/common/SerializeData.h"
#include "data/records/FriendInstances.h"
#include "net/WebPacketType.h"

namespace vyr {

// The packet type is a static constant and not one of the named fields, so it belongs to the kind
// of request and takes no room in an object. In this struct only the name links it to the response
// below.
struct WebRequestFriendGetState {
    static constexpr WebPacketType DataType = WebPacketType::FriendGetState;
    Array<uint32_t> FriendIds;
    NAMED_FIELDS(FriendIds)
};
struct WebResponseFriendGetState {
    Array<std::shared_ptr<OnlineStateInstance>> FriendStates;
    NAMED_FIELDS(FriendStates)
};

struct WebRequestFriendGetList {
    static constexpr WebPacketType DataType = WebPacketType::FriendGetList;
    // No field says whose friends are meant, so that has to be known from outside the message.
    NAMED_FIELDS()
};
struct WebResponseFriendGetList {
    List<std::shared_ptr<FriendInstance>> FriendList;
    NAMED_FIELDS(FriendList)
};

struct WebRequestFriendGetRequest {
    static constexpr WebPacketType DataType = WebPacketType::FriendGetRequest;
    NAMED_FIELDS()
};
struct WebResponseFriendGetRequest {
    List<std::shared_ptr<FriendRequestInstance>> RequestList;
    NAMED_FIELDS(RequestList)
};

struct WebRequestFriendRequest {
    static constexpr WebPacketType DataType = WebPacketType::FriendRequest;
    uint32_t TargetPlayerId = 0;
    NAMED_FIELDS(TargetPlayerId)
};
// Has no fields, so a sender learns nothing from it beyond the fact that it came.
struct WebResponseFriendRequest {
    NAMED_FIELDS()
};

struct WebRequestFriendAccept {
    static constexpr WebPacketType DataType = WebPacketType::FriendAccept;
    uint32_t AcceptSeq = 0;  // of the request
    uint32_t TargetPlayerId = 0;
    // Whoever means to accept has to set this, as a request left at its defaults declines.
    bool IsAccept = false;  // false: declines
    NAMED_FIELDS(AcceptSeq, TargetPlayerId, IsAccept)
};
struct WebResponseFriendAccept {
    // Null unless an answer fills it, so it has to be checked before use.
    std::shared_ptr<FriendInstance> NewFriend;
    NAMED_FIELDS(NewFriend)
};

struct WebRequestFriendRemove {
    static constexpr WebPacketType DataType = WebPacketType::FriendRemove;
    // Not a player id. Both are uint32_t, so the compiler won't notice if they are mixed up.
    uint32_t RemoveSeq = 0;  // of the FriendInstance
    NAMED_FIELDS(RemoveSeq)
};
struct WebResponseFriendRemove {
    NAMED_FIELDS()
};

struct WebRequestFriendSearch {
    static constexpr WebPacketType DataType = WebPacketType::FriendSearch;
    Text Name;
    NAMED_FIELDS(Name)
};
struct WebResponseFriendSearch {
    // The date below lies outside this pointer and has a value even when this is null, so look
    // here first to learn whether a friend came with the answer.
    std::shared_ptr<FriendInstance> Friend;
    DateTime LatestLogout;
    NAMED_FIELDS(Friend, LatestLogout)
};

struct WebRequestFriendGetToken {
    static constexpr WebPacketType DataType = WebPacketType::FriendGetToken;
    NAMED_FIELDS()
};
struct WebResponseFriendGetToken {
    Text Token;  // invites whoever gets it
    NAMED_FIELDS(Token)
};

struct WebRequestFriendAcceptToken {
    static constexpr WebPacketType DataType = WebPacketType::FriendAcceptToken;
    Text Token;
    NAMED_FIELDS(Token)
};
struct WebResponseFriendAcceptToken {
    std::shared_ptr<FriendInstance> NewFriend;
    NAMED_FIELDS(NewFriend)
};

struct WebRequestFriendGetSocialList {
    static constexpr WebPacketType DataType = WebPacketType::FriendGetSocialList;
    Array<Text> SocialFriendList;  // ids at the platform of the login
    NAMED_FIELDS(SocialFriendList)
};
struct WebResponseFriendGetSocialList {
    // Looked up by id, so neither order nor length has to match SocialFriendList: three ids sent
    // may come back as one entry.
    Dict<std::string, std::shared_ptr<FriendInstance>> Friends;  // by these ids
    NAMED_FIELDS(Friends)
};

}  // namespace vyr
