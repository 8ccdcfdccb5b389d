// What the server answers to web messages: those of the entrance in plain text, all others wrapped and, for a
// player, encrypted under the key that the game-server connection gave out.
#pragma once
#include "core/common/JsonFields.h"
#include "data/enums/WebPacketResult.h"
#include "data/records/TempKeyInstance.h"
#include "net/WebPacketType.h"
#include "server/NoticeDesk.h"

namespace vyr {

class LocalServer;

// Thrown by whoever finds that a message cannot be granted.
struct WebRefusal {
    WebPacketResult Code;
};

class WebService {
  public:
    explicit WebService(LocalServer& server);

    std::string Answer(const std::string& text);  // never fails
    TempKeyInstance IssueKey(uint32_t playerId);
    void OfferFiles() const { _notices.OfferPictures(_server); }  // when the server can
    void CloseGame(DateTime from, DateTime until) { _closedFrom = from, _closedUntil = until; }

    // [](uint32_t playerId, const WebRequestClanSearch& message) { return WebResponseClanSearch{...}; }
    template <class F>
    void On(F handler) {
        Add(std::function(std::move(handler)));
    }

  private:
    using Handler = std::function<std::string(uint32_t playerId, const std::string& json)>;

    template <class Reply, class Message>
    void Add(std::function<Reply(uint32_t, const Message&)> handler) {
        _handlers.Add(Message::DataType,
                      [handler = std::move(handler)](uint32_t playerId, const std::string& json) {
                          Message message;
                          ReadJson(json, message);
                          return ToJson(handler(playerId, message));
                      });
    }
    void AddEmptyAnswers();
    template <class Message, class Reply>
    void AddEmpty();
    std::string AnswerEntrance(const std::string& text);
    std::string AnswerMessage(const std::string& text);

    LocalServer& _server;
    NoticeDesk _notices;
    DateTime _closedFrom, _closedUntil;  // nobody gets in between
    Dict<WebPacketType, Handler> _handlers;
    Dict<uint32_t, TempKeyInstance> _keys;  // by player
};

// What each file of handlers brings.
void AddFriendMessages(LocalServer& server, WebService& web);
void AddClanMessages(LocalServer& server, WebService& web);
void AddChatMessages(LocalServer& server, WebService& web);
void AddRankMessages(LocalServer& server, WebService& web);
void AddOnAirMessages(LocalServer& server, WebService& web);

}  // namespace vyr
