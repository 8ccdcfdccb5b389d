/*
 * Answers the chat orders of games and keeps channels, messages and tokens. A game gets a token
 * through the web messages registered at the end; its orders then reach Answer as JSON, and Serve
 * compares the token with the one kept for that player before it does anything else. There is no
 * timer for the neighbours: an accepted order makes them catch up on the lines that have fallen
 * due. Message ids rise across all channels together, so one last id is enough to ask for news.
 */
#include "server/clan/ChatHall.h"

#include "core/common/Log.h"
#include "core/common/Utf8.h"
#include "net/web/ChatMessages.h"
#include "server/LocalServer.h"
#include "server/WebService.h"
#include "server/clan/Neighbours.h"

namespace vyr {

namespace {

constexpr size_t MostMessages = 50;  // of a channel
constexpr double SecondsBetweenLines = 100;

// Thrown by Serve and its helpers and turned into an answer by Answer. It is no std::exception, so
// it needs a catch of its own.
struct ChatRefusal {
    int32_t Status;
};

// As games describe who speaks.
struct SenderRecord {
    int32_t MessageType = 0;
    uint32_t PlayerId = 0;
    int32_t OutlineClassId = 0;
    int32_t ChatBoxClassId = 0;
    int32_t PlayerLevel = 0;
    int32_t LeaderUnitClassId = 0;
    int32_t BettingSchoolId = 0;
    NAMED_FIELDS(MessageType, PlayerId, OutlineClassId, ChatBoxClassId, PlayerLevel, LeaderUnitClassId,
                 BettingSchoolId)
};

// No game lets a player write more, or says more about him.
bool IsTooLong(const ChatOrder& order) {
    constexpr size_t longestMetadata = 1000;
    size_t metadata = 0;
    // Names and values count together in bytes, while the text is counted in characters. Exactly
    // 1000 bytes still pass.
    for (const auto& [name, value] : order.Metadata) metadata += name.size() + value.size();
    return CountCharacters(order.Text) > ChatMessage::MaxTextLength || metadata > longestMetadata;
}

}  // namespace

ChatHall::ChatHall(LocalServer& server) : _server(server), _lines(Neighbours::ReadLines("chat", "Line")) {
    // The index operator creates the channel, which must exist before the neighbours first write,
    // since Write refuses an unknown one.
    _channels[Global];
}

// One token is kept for a player, so a new one ends the use of the one before.
std::string ChatHall::IssueToken(uint32_t playerId) { return _tokens.Set(playerId, AccountStore::MakeKey()); }

std::string ChatHall::Answer(const std::string& json) {
    try {
        ChatOrder order;
        // Reading is inside the try as well: an order that can't be read ends as NoAnswer with a
        // warning, whereas a refusal isn't logged.
        ReadJson(json, order);
        return ToJson(Serve(order));
    } catch (const ChatRefusal& refusal) {
        return ToJson(ChatAnswer{.Status = refusal.Status});
    } catch (const std::exception& error) {
        Log::Warning(std::string("the chat is asked for what it can't do: ") + error.what());
        return ToJson(ChatAnswer{.Status = ChatStatus::NoAnswer});
    }
}

ChatHall::Channel& ChatHall::FindChannel(const std::string& id) {
    auto channel = _channels.find(id);
    if (channel == _channels.end()) throw ChatRefusal{ChatStatus::NoChannel};
    return channel->second;
}

ChatMessage ChatHall::Write(const std::string& channelId, uint32_t playerId, const std::string& text,
                            Dict<std::string, std::string> metadata, DateTime date) {
    ChatMessage message;
    // Taken before the channel is looked up, so an unknown channel leaves a gap in the ids, but
    // their order holds.
    message.Id = ++_lastId;
    message.ChannelId = channelId;
    message.Sender = {ChatUserOf(playerId), *_server.Accounts().FindName(playerId)};
    message.Text = text;
    message.Date = date;
    message.Metadata = std::move(metadata);
    std::vector<ChatMessage>& messages = FindChannel(channelId).Messages;
    messages.push_back(message);
    // Messages come one at a time, so dropping one is enough: the 51st pushes out the first.
    if (messages.size() > MostMessages) messages.erase(messages.begin());
    return message;
}

void ChatHall::LetNeighboursTalk() {
    constexpr double linesBefore = 12;  // who comes first finds a conversation
    DateTime now = _server.Steady();
    double ahead = (_server.Now() - now).TotalSeconds();  // that the clock is, which somebody may have set
    if (_nextLine == DateTime()) _nextLine = now.AddSeconds(-SecondsBetweenLines * linesBefore);
    std::vector<uint32_t> neighbours = Neighbours::Ids(_server.Accounts());
    // Writes every line missed since the last call, each dated when it was due. The checks for
    // empty lists also keep the remainders below from dividing by zero.
    while (_nextLine <= now && !neighbours.empty() && !_lines.empty()) {
        auto number =
            static_cast<size_t>((_nextLine - DateTime(2024, 1, 1)).TotalSeconds() / SecondsBetweenLines);
        uint32_t id = neighbours[number * 5 % neighbours.size()];
        const PlayerInstance& player = *_server.Accounts().Get(id, _server.Now())->Player;
        SenderRecord sender;
        sender.PlayerId = id;
        sender.PlayerLevel = player.Level();
        sender.LeaderUnitClassId = player.LeaderUnitClassId;
        Dict<std::string, std::string> metadata(Present);
        metadata.Add("ChatMessageData", ToJson(sender));
        Write(Global, id, _lines[number % _lines.size()], metadata, _nextLine.AddSeconds(ahead));
        _nextLine = _nextLine.AddSeconds(SecondsBetweenLines);
    }
}

ChatAnswer ChatHall::Serve(const ChatOrder& order) {
    std::optional<uint32_t> playerId = PlayerOfChatUser(order.UserId);
    const std::string* token = playerId ? _tokens.Find(*playerId) : nullptr;
    // The account is looked up only if the token matches. This check is all that LogIn needs, so
    // its case below does nothing.
    auto account =
        token && *token == order.Token ? _server.Accounts().Get(*playerId, _server.Now()) : nullptr;
    if (!account) throw ChatRefusal{ChatStatus::NotLoggedIn};
    // Before the action, so that GetMessages and GetNews already include these lines; after the
    // check, so that a refused login writes nothing.
    LetNeighboursTalk();
    List<uint32_t>& blocked = account->Talk->Blocked;
    ChatAnswer answer;
    answer.User = {order.UserId, account->Player->Name.OrEmpty()};
    switch (order.Action) {
        case ChatAction::LogIn: break;
        case ChatAction::GetBlocked:  // all on the first page
            for (uint32_t id : blocked) {
                const std::string* name = _server.Accounts().FindName(id);
                // A TargetId asks for a later page, which is empty. Ids without a name are left
                // out.
                if (order.TargetId.empty() && name) answer.Users.push_back({ChatUserOf(id), *name});
            }
            break;
        case ChatAction::Join: FindChannel(order.ChannelId).Players.insert(*playerId); break;
        // Joins the channel if it exists already, so players who create the same id meet in one
        // channel. Join refuses an unknown id instead.
        case ChatAction::Create: _channels[order.ChannelId].Players.insert(*playerId); break;
        case ChatAction::GetMessages: {
            const auto& messages = FindChannel(order.ChannelId).Messages;
            // Kept oldest first, answered newest first.
            answer.Messages.Make().assign(messages.rbegin(), messages.rend());
            break;
        }
        case ChatAction::Send:
            if (IsTooLong(order)) throw ChatRefusal{ChatStatus::NoAnswer};
            answer.Messages.push_back(
                Write(order.ChannelId, *playerId, order.Text, order.Metadata, _server.Now()));
            break;
        case ChatAction::Leave: {
            Channel& channel = FindChannel(order.ChannelId);
            channel.Players.erase(*playerId);
            // The last player to leave takes the channel and its messages along. The reference
            // must not be used after this.
            if (channel.Players.empty() && order.ChannelId != Global) _channels.erase(order.ChannelId);
            break;
        }
        case ChatAction::Block:
        case ChatAction::Unblock: {
            std::optional<uint32_t> target = PlayerOfChatUser(order.TargetId);
            if (!target || !_server.Accounts().FindName(*target)) throw ChatRefusal{ChatStatus::NoUser};
            // Removed first in both cases, so blocking twice keeps one entry: blocking 7 in 7, 9
            // gives 9, 7. Unblocking somebody who isn't blocked is no error.
            std::erase(blocked.Make(), *target);
            if (order.Action == ChatAction::Block) blocked.push_back(*target);
            _server.Accounts().NoteChange();
            break;
        }
        case ChatAction::GetNews:
            for (const auto& [id, channel] : _channels) {
                if (!channel.Players.contains(*playerId)) continue;
                for (const ChatMessage& message : channel.Messages) {
                    if (message.Id > order.LastId && message.Sender.Id != order.UserId)
                        answer.Messages.push_back(message);
                }
            }
            // The channels were walked one after the other. With LastId 40, messages 41 and 44 of
            // one and 42 of another become 44, 42, 41.
            std::ranges::sort(answer.Messages, std::greater(), &ChatMessage::Id);
            break;
        default: throw ChatRefusal{ChatStatus::NoAnswer};
    }
    return answer;
}

// The handlers keep references to the server and its hall, so both must outlive them.
void AddChatMessages(LocalServer& server, WebService& web) {
    ChatHall& hall = server.Chat();
    web.On([&server](uint32_t, const WebRequestChatGetAppId&) {  // it tells where the service is
        return WebResponseChatGetAppId{server.WebAddress() + ChatHall::Path};
    });
    web.On([&hall](uint32_t playerId, const WebRequestChatGetToken&) {
        return WebResponseChatGetToken{ChatUserOf(playerId), hall.IssueToken(playerId)};
    });
    web.On([](uint32_t, const WebRequestChatGetChannelId&) {
        return WebResponseChatGetChannelId{ChatHall::Global};
    });
    web.On([](uint32_t, const WebRequestChatGetFriendRoomChannelId& message) {
        // The room code itself is the channel's id. Nothing is created here; the channel begins
        // with a Create order.
        return WebResponseChatGetFriendRoomChannelId{message.RoomCode};
    });
    web.On([&server](uint32_t, const WebRequestChatGetUserInfo& message) {  // whom the player has blocked
        WebResponseChatGetUserInfo answer;
        answer.Players.Make();
        for (uint32_t id : message.UserIds) {
            // Unknown ids are skipped, so the answer may hold fewer players than were asked for.
            if (auto player = server.Accounts().FindOther(id, server.Now()))
                answer.Players.push_back(player->Player);
        }
        return answer;
    });
}

}  // namespace vyr
