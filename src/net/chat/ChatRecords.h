// What the chat service is asked, and what it answers.
#pragma once
#include "core/common/JsonFields.h"
#include "core/common/Numbers.h"
#include "core/common/SerializeData.h"

namespace vyr {

ENUM(ChatAction, int32_t, None, LogIn, GetBlocked, Join, Create, GetMessages, Send, Leave, Block, Unblock,
     GetNews)

struct ChatStatus {  // those of hosted services
    static constexpr int32_t Success = 0;
    static constexpr int32_t NoAnswer = -1;
    static constexpr int32_t NotLoggedIn = 1001;
    static constexpr int32_t NoChannel = 2003;
    static constexpr int32_t NoUser = 3003;
};

// The service knows player 17 as "cp_17".
inline std::string ChatUserOf(uint32_t playerId) { return "cp_" + std::to_string(playerId); }
inline std::optional<uint32_t> PlayerOfChatUser(std::string_view userId) {
    size_t mark = userId.find('_');
    if (mark == std::string_view::npos) return std::nullopt;
    std::string_view id = userId.substr(mark + 1);
    return TryParseInteger<uint32_t>(id.substr(0, id.find('_')));
}

struct ChatUser {
    std::string Id;
    std::string Name;
    NAMED_FIELDS(Id, Name)
};

struct ChatMessage {
    static constexpr int MaxTextLength = 95;  // letters; also on a clan's board
    uint64_t Id = 0;  // later ones have higher ones
    std::string ChannelId;
    ChatUser Sender;
    std::string Text;
    DateTime Date;
    Dict<std::string, std::string> Metadata{Present};
    NAMED_FIELDS(Id, ChannelId, Sender, Text, Date, Metadata)
};

struct ChatOrder {
    ChatAction Action{};
    std::string UserId;  // these two are those of the login
    std::string Token;
    std::string ChannelId;
    std::string TargetId;  // whom to block; of a list of users the last one that is known
    uint64_t LastId = 0;   // of the news that are known
    std::string Text;
    Dict<std::string, std::string> Metadata{Present};
    NAMED_FIELDS(Action, UserId, Token, ChannelId, TargetId, LastId, Text, Metadata)
};

struct ChatAnswer {
    int32_t Status = ChatStatus::Success;
    ChatUser User;
    List<ChatUser> Users{Present};
    List<ChatMessage> Messages{Present};  // newest first
    NAMED_FIELDS(Status, User, Users, Messages)
};

}  // namespace vyr
