// Takes web requests on a thread of their own and has them answered on the server's. Files that are offered
// are given out at once.
#pragma once
#include <deque>
#include <future>
#include <map>
#include <mutex>

#include "core/common/WebListener.h"

namespace vyr {
using namespace engine;

class WebDesk {
  public:
    WebDesk(uint16_t port, std::function<void()> wake);
    ~WebDesk();
    std::string Address() const { return _listener.Address(); }

    // Who answers the questions that come to a path: a form's "Text" with a JSON text.
    using Answer = std::function<std::string(const std::string& text)>;
    void On(const std::string& path, Answer answer);
    void Serve();  // all that wait

    void Offer(const std::string& path, std::string contents);  // "/patch/list"

  private:
    struct Visitor {
        Answer Asked;
        std::string Text;
        std::promise<WebListener::Answer> Promise;
    };
    WebListener::Answer Receive(const WebListener::Request& request);

    std::mutex _lock;
    std::deque<Visitor> _visitors;
    std::map<std::string, std::string> _files;
    std::map<std::string, Answer> _answers;  // by path, both
    bool _isClosed = false;
    std::function<void()> _wake;
    WebListener _listener;
};

}  // namespace vyr
