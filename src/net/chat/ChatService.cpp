/*
 * Sends orders to the chat service as JSON in a form field, one at a time: the front of _questions
 * is the one posted, the rest wait. Update takes its answer, then Finish posts the next order and
 * calls Done or Refused. Without calls of Update no question is ever answered.
 */
#include "net/chat/ChatService.h"

#include "core/common/Log.h"
#include "core/common/WebClient.h"

namespace vyr {

static constexpr float SecondsBetweenNews = 2;

ChatService::ChatService(std::string address)
    : _address(std::move(address)), _client(std::make_unique<engine::WebClient>()) {}
ChatService::~ChatService() = default;

void ChatService::Ask(ChatOrder order, Done done, Refused refused) {
    if (order.Action == ChatAction::LogIn) {
        // Kept at once, before the service has agreed; later orders go out with these, whatever
        // UserId and Token they came with.
        _userId = order.UserId;
        _token = order.Token;
    }
    order.UserId = _userId;
    order.Token = _token;
    _questions.push_back({std::move(order), std::move(done), std::move(refused)});
    if (_questions.size() == 1)
        _client->Post(_address, engine::WebClient::FormField("Text", ToJson(_questions.front().Order)));
}

void ChatService::Update(float realDelta) {
    AskForNews(realDelta);
    std::optional<engine::WebAnswer> raw = _questions.empty() ? std::nullopt : _client->TakeAnswer();
    if (!raw) return;
    ChatAnswer answer;
    try {
        raw->IsSuccess() ? ReadJson(raw->Body, answer) : void(answer.Status = ChatStatus::NoAnswer);
    } catch (const Error& error) {
        Log::Error(std::string("the chat's answer can't be read: ") + error.what());
        answer.Status = ChatStatus::NoAnswer;
    }
    Finish(answer);
}

void ChatService::AskForNews(float realDelta) {
    _sinceNews += realDelta;
    if (_joined < 1 || !_questions.empty() || _sinceNews < SecondsBetweenNews) return;
    _sinceNews = 0;
    auto tell = [this](const ChatAnswer& news) {
        // The newest comes first, so this walks backwards: of ids 9, 8, 7 Received gets 7 first,
        // and _lastId ends at 9.
        for (size_t i = news.Messages.size(); i-- > 0;) {
            _lastId = std::max(_lastId, news.Messages[i].Id);
            if (Received) Received(news.Messages[i]);
        }
    };
    Ask({.Action = ChatAction::GetNews, .LastId = _lastId}, tell, [](int32_t) {});
}

void ChatService::Finish(const ChatAnswer& answer) {
    Question asked = std::move(_questions.front());
    _questions.pop_front();
    // Posted before the callbacks run: an Ask from Done then joins a queue whose front is on its
    // way or, if the queue is empty, posts its own order.
    if (!_questions.empty())
        _client->Post(_address, engine::WebClient::FormField("Text", ToJson(_questions.front().Order)));
    // A refusal ends here, so a failed Join is not counted in _joined.
    if (answer.Status != ChatStatus::Success) return asked.Refused(answer.Status);
    ChatAction action = asked.Order.Action;
    if (action == ChatAction::Join || action == ChatAction::Create) _joined++;
    if (action == ChatAction::Leave) _joined--;
    if (action == ChatAction::GetMessages) {  // what is known now is no news
        for (const ChatMessage& message : answer.Messages) _lastId = std::max(_lastId, message.Id);
    }
    asked.Done(answer);
}

}  // namespace vyr
