// A web service that answers what the test puts in, in that order; it keeps to the last one until there is
// more.
#pragma once
#include <deque>
#include <mutex>

#include "core/common/JsonFields.h"
#include "core/common/WebListener.h"

namespace vyr {
using namespace engine;

struct WebReply {
    std::string ErrorCode;
    std::string Data;
    NAMED_FIELDS(ErrorCode, Data)
};

class WebPeer {
  public:
    WebPeer() : _listener([this](const auto& request) { return Answer(request); }) {}
    std::string Address() const { return _listener.Address(); }

    void Will(int32_t status, std::string body) {
        std::lock_guard lock(_lock);
        if (std::exchange(_isLastGiven, false)) _answers.clear();
        _answers.push_back({status, std::move(body)});
    }
    template <class Message>
    void Will(const Message& message) {
        Will(200, ToJson(WebReply{"0", ToJson(message)}));
    }

    // What the game has sent as "Text", from the first on.
    std::vector<std::string> Received() {
        std::lock_guard lock(_lock);
        return _received;
    }

  private:
    WebListener::Answer Answer(const WebListener::Request& request) {
        std::lock_guard lock(_lock);
        _received.push_back(request.FormField("Text"));
        if (_answers.empty() || request.Path != "/api/values" || request.Method != "POST") return {404, ""};
        WebListener::Answer answer = _answers.front();
        _isLastGiven = _answers.size() == 1;
        if (!_isLastGiven) _answers.pop_front();
        return answer;
    }

    std::mutex _lock;
    std::deque<WebListener::Answer> _answers;
    bool _isLastGiven = false;
    std::vector<std::string> _received;
    WebListener _listener;
};

}  // namespace vyr
