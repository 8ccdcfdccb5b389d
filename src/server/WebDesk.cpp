#include "server/WebDesk.h"

namespace vyr {

WebDesk::WebDesk(uint16_t port, std::function<void()> wake)
    : _wake(std::move(wake)), _listener([this](const auto& request) { return Receive(request); }, port) {}

WebDesk::~WebDesk() {
    std::lock_guard lock(_lock);
    _isClosed = true;
    for (Visitor& visitor : _visitors) visitor.Promise.set_value({503, ""});  // the listener waits for these
}

void WebDesk::Offer(const std::string& path, std::string contents) {
    std::lock_guard lock(_lock);
    _files[path] = std::move(contents);
}

WebListener::Answer WebDesk::Receive(const WebListener::Request& request) {
    if (request.Method == "GET") {
        std::lock_guard lock(_lock);
        auto file = _files.find(request.Path);
        if (file == _files.end()) return {404, ""};
        return {200, file->second, "application/octet-stream"};
    }
    bool isForChat = request.Path == ChatPath;
    if (request.Method != "POST" || (request.Path != "/api/values" && !isForChat)) return {404, ""};
    std::future<WebListener::Answer> answer;
    {
        std::lock_guard lock(_lock);
        if (_isClosed) return {503, ""};
        _visitors.push_back({isForChat, request.FormField("Text"), {}});
        answer = _visitors.back().Promise.get_future();
    }
    _wake();
    return answer.get();
}

void WebDesk::Serve(const Answer& web, const Answer& chat) {
    std::deque<Visitor> visitors;
    {
        std::lock_guard lock(_lock);
        visitors.swap(_visitors);
    }
    for (Visitor& visitor : visitors)
        visitor.Promise.set_value({200, (visitor.IsForChat ? chat : web)(visitor.Text)});
}

}  // namespace vyr
