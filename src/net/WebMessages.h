// Messages to the web service and their answers. Those of clans, friends, ranks and rooms have files of
// their own.
#pragma once
#include "core/common/SerializeData.h"
#include "data/tables/GameEnums.h"
#include "net/WebPacketType.h"

namespace vyr {

struct WebRequestServerGetAddress {
    static constexpr WebPacketType DataType = WebPacketType::ServerGetAddress;
    int32_t Id = 0;  // of a game server
    NAMED_FIELDS(Id)
};
struct WebResponseServerGetAddress {
    Text Address;
    NAMED_FIELDS(Address)
};

struct WebRequestAccountCreate {
    static constexpr WebPacketType DataType = WebPacketType::AccountCreate;
    Text Name;
    LoginPlatformType Platform{};  // None: a guest
    Text SocialId;                 // at that platform
    vyr::StoreType StoreType{};
    Text Adid;                     // of the device
    NAMED_FIELDS(Name, Platform, SocialId, StoreType, Adid)
};
struct WebResponseAccountCreate {
    uint32_t Id = 0;
    Text IdKey;
    NAMED_FIELDS(Id, IdKey)
};

struct WebRequestAccountCustomerQuestion {
    static constexpr WebPacketType DataType = WebPacketType::AccountCustomerQuestion;
    Text Content;
    Text EmailAddress;
    NAMED_FIELDS(Content, EmailAddress)
};
struct WebResponseAccountCustomerQuestion { NAMED_FIELDS() };

struct WebRequestCustomerAsk {
    static constexpr WebPacketType DataType = WebPacketType::CustomerAsk;
    engine::Text Text;
    engine::Text EMail;  // for the answer
    NAMED_FIELDS(Text, EMail)
};
struct WebResponseCustomerAsk { NAMED_FIELDS() };

// The chat is a service of its own; these tell the game how to reach it.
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
