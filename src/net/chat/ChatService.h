// A client of the chat service. It asks one question after another; while a channel is joined it also asks
// what others have written.
#pragma once
#include <deque>
#include <functional>

#include "net/chat/ChatRecords.h"

namespace engine {
class WebClient;
}

namespace vyr {

class ChatService {
  public:
    using Done = std::function<void(const ChatAnswer& answer)>;
    using Refused = std::function<void(int32_t status)>;

    explicit ChatService(std::string address);
    ~ChatService();

    void Ask(ChatOrder order, Done done, Refused refused);
    bool IsWaiting() const { return !_questions.empty(); }
    void Update(float realDelta);                              // once a frame: gives the answers
    std::function<void(const ChatMessage& message)> Received;  // from somebody else

  private:
    struct Question {
        ChatOrder Order;
        Done Done;
        Refused Refused;
    };
    void AskForNews(float realDelta);
    void Finish(const ChatAnswer& answer);

    std::string _address;
    std::unique_ptr<engine::WebClient> _client;
    std::deque<Question> _questions;  // the first one is on its way
    std::string _userId, _token;      // of the login
    int32_t _joined = 0;
    uint64_t _lastId = 0;
    float _sinceNews = 0;
};

}  // namespace vyr
