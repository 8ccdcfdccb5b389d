// The chat is a service of its own; these tell the game how to reach it, and who speaks there.
#pragma once
#include "core/common/SerializeData.h"
#include "data/records/PlayerInstance.h"
#include "net/WebPacketType.h"

namespace vyr {

struct WebRequestChatGetAppId {
    static constexpr WebPacketType DataType = WebPacketType::ChatGetAppId;
    NAMED_FIELDS()
};
struct WebResponseChatGetAppId {
    Text ChatAppId;
    NAMED_FIELDS(ChatAppId)
};

struct WebRequestChatGetToken {
    static constexpr WebPacketType DataType = WebPacketType::ChatGetToken;
    NAMED_FIELDS()
};
struct WebResponseChatGetToken {
    Text UserId;
    Text Token;
    NAMED_FIELDS(UserId, Token)
};

struct WebRequestChatGetChannelId {
    static constexpr WebPacketType DataType = WebPacketType::ChatGetChannelId;
    NAMED_FIELDS()
};
struct WebResponseChatGetChannelId {
    Text ChannelId;  // of the channel for all
    NAMED_FIELDS(ChannelId)
};

struct WebRequestChatGetUserInfo {
    static constexpr WebPacketType DataType = WebPacketType::ChatGetUserInfo;
    Array<uint32_t> UserIds;
    NAMED_FIELDS(UserIds)
};
struct WebResponseChatGetUserInfo {
    Array<std::shared_ptr<PlayerSimpleInstance>> Players;
    NAMED_FIELDS(Players)
};

struct WebRequestChatGetFriendRoomChannelId {
    static constexpr WebPacketType DataType = WebPacketType::ChatGetFriendRoomChannelId;
    Text RoomCode;
    NAMED_FIELDS(RoomCode)
};
struct WebResponseChatGetFriendRoomChannelId {
    Text ChannelId;
    NAMED_FIELDS(ChannelId)
};

}  // namespace vyr
