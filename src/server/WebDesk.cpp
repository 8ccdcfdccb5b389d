/*
 * Answers GET requests from files held in memory, and passes POST requests to whichever thread
 * calls Serve. Receive queues a visitor and blocks until the promise is kept, so the answers need
 * not run on the listener's thread.
 */
#include "server/WebDesk.h"

namespace vyr {

WebDesk::WebDesk(uint16_t port, std::function<void()> wake)
    : _wake(std::move(wake)), _listener([this](const auto& request) { return Receive(request); }, port) {}

WebDesk::~WebDesk() {
    std::lock_guard lock(_lock);
    // Set under the lock, so a later POST gets 503 instead of waiting for a Serve that no longer
    // comes.
    _isClosed = true;
    for (Visitor& visitor : _visitors) visitor.Promise.set_value({503, ""});  // the listener waits for these
}

void WebDesk::Offer(const std::string& path, std::string contents) {
    std::lock_guard lock(_lock);
    _files[path] = std::move(contents);
}

void WebDesk::On(const std::string& path, Answer answer) {
    std::lock_guard lock(_lock);
    _answers[path] = std::move(answer);
}

WebListener::Answer WebDesk::Receive(const WebListener::Request& request) {
    if (request.Method == "GET") {
        std::lock_guard lock(_lock);
        auto file = _files.find(request.Path);
        if (file == _files.end()) return {404, ""};
        return {200, file->second, "application/octet-stream"};
    }
    std::future<WebListener::Answer> answer;
    {
        std::lock_guard lock(_lock);
        auto asked = _answers.find(request.Path);
        if (request.Method != "POST" || asked == _answers.end()) return {404, ""};
        if (_isClosed) return {503, ""};
        _visitors.push_back({asked->second, request.FormField("Text"), {}});
        answer = _visitors.back().Promise.get_future();
    }
    // Called without the lock, since Serve takes it and may run at once.
    _wake();
    return answer.get();
}

void WebDesk::Serve() {
    std::deque<Visitor> visitors;
    {
        std::lock_guard lock(_lock);
        // Takes the whole queue, so that the answers run unlocked and may call Offer or On
        // themselves.
        visitors.swap(_visitors);
    }
    for (Visitor& visitor : visitors) visitor.Promise.set_value({200, visitor.Asked(visitor.Text)});
}

}  // namespace vyr
