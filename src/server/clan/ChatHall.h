// The chat service of the local server: channels, and who is in them. The neighbours have something to say,
// too.
#pragma once
#include <set>

#include "net/chat/ChatRecords.h"

namespace vyr {

class LocalServer;

class ChatHall {
  public:
    static constexpr const char* Path = "/chat";  // of the web service
    static constexpr const char* Global = "all";  // the channel for everybody

    explicit ChatHall(LocalServer& server);

    std::string Answer(const std::string& json);  // never fails
    std::string IssueToken(uint32_t playerId);

  private:
    struct Channel {
        std::vector<ChatMessage> Messages;  // the last ones, oldest first
        std::set<uint32_t> Players;
    };
    ChatAnswer Serve(const ChatOrder& order);
    Channel& FindChannel(const std::string& id);
    ChatMessage Write(const std::string& channelId, uint32_t playerId, const std::string& text,
                      Dict<std::string, std::string> metadata, DateTime date);
    void LetNeighboursTalk();

    LocalServer& _server;
    std::vector<std::string> _lines;  // of the neighbours
    std::map<std::string, Channel> _channels;
    Dict<uint32_t, std::string> _tokens;  // by player
    uint64_t _lastId = 0;
    DateTime _nextLine;
};

}  // namespace vyr
