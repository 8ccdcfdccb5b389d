/*
 * Sends web messages one at a time and gives each result to its callback. Start queues a call,
 * StartNext brings the first that may run to the front, and Step carries it from waiting for the
 * network, through waiting for a key where it needs one, to the wire and its answer. Replies and
 * final failures meet in End, which removes the call, runs its callback and starts the next.
 * Update must keep being called, since it drives the time limits and picks up answers.
 */
#include "net/HttpManager.h"

#include <algorithm>

#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "core/common/QzEncDec.h"
#include "core/common/WebClient.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/WebPacketResult.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/ServerInfo.h"
#include "net/CallScreen.h"
#include "net/NetworkManager.h"
#include "net/ProtocolSettings.h"
#include "net/packets/AccountPackets.h"

namespace vyr {

namespace {

HttpManager* httpManager = nullptr;

// Seconds for one stage, not for the whole call: Waited starts anew at each, so one attempt may
// take 3, then 30 for the key and 30 on the wire.
constexpr float NetworkLimit = 3;
constexpr float AnswerLimit = 30;
constexpr int32_t NoAnswer = -1;

// What is sent around a message. The entrance service gets no player.
struct RequestWebPacket {
    int32_t Game = 0;
    uint32_t UserId = 0;
    int32_t DataType = 0;
    std::string Data;
    NAMED_FIELDS(Game, UserId, DataType, Data)
};
struct EntranceWebPacket {
    uint8_t Game = 0;
    int32_t DataType = 0;
    std::string Data;
    NAMED_FIELDS(Game, DataType, Data)
};
struct ReplyWebPacket {
    Text ErrorCode;  // a number, or a text with one
    Text Data;       // a text that holds JSON
    NAMED_FIELDS(ErrorCode, Data)

    int32_t Code() const {
        return ErrorCode.IsNull() ? NoAnswer : TryParseInteger<int32_t>(ErrorCode.Get()).value_or(0);
    }
};

}  // namespace

HttpManager::HttpManager(NetHost& host) : _host(host), _web(std::make_unique<WebClient>()) {
    httpManager = this;
}
HttpManager::~HttpManager() { httpManager = nullptr; }
HttpManager* HttpManager::GetInstance() { return httpManager; }

void HttpManager::SetPlayerId(uint32_t id) {
    _playerId = id;
    _key.clear();  // the next message asks for a new one
}

void HttpManager::SetTempKey(const TempKeyInstance& key) {
    _key = key.Key.OrEmpty();
    _keyExpireDate = key.ExpireDate;
}

void HttpManager::Clear() {
    _web->Cancel();
    _calls.clear();
}

void HttpManager::DropLogin() {
    if (!_calls.empty() && Current().IsOfLogin && Current().Stage != Stage::InTurn) {
        _web->Cancel();
        _host.CloseLoading();
    }
    std::erase_if(_calls, [](const Call& call) { return call.IsOfLogin; });
}

void HttpManager::Start(Call call) {
    _calls.push_back(std::move(call));
    StartNext();
}

// Whoever waits for the login holds up none behind him.
void HttpManager::StartNext() {
    if (_calls.empty() || Current().Stage != Stage::InTurn) return;
    auto next = std::ranges::find_if(_calls, [this](const Call& call) { return MayRun(call); });
    if (next == _calls.end()) return;
    // Moves the chosen call to the front and keeps the others in order: of A, B, C with only C
    // able to run it makes C, A, B.
    std::rotate(_calls.begin(), next, next + 1);
    Begin();
}

// Before its login the web service knows no player either.
bool HttpManager::MayRun(const Call& call) const {
    // Messages to the web service wait for the login once a player is set. Those that belong to
    // the login must pass, or it would wait for itself.
    bool isOfPlayer = call.Server == RequestServerType::Web && _playerId != 0;
    return !isOfPlayer || call.IsOfLogin || _host.IsLoginComplete();
}

void HttpManager::Begin() {
    Current().Stage = Stage::WaitingForNetwork;
    Current().Waited = 0;
    _host.ShowLoading();
    // The first step is made at once, so with a network and no need to fetch a key the message is
    // posted before Begin returns.
    Step(0);
}

void HttpManager::Update(float realDelta) {
    StartNext();
    if (!_calls.empty()) Step(realDelta);
}

void HttpManager::Step(float realDelta) {
    LoginWork same(Current().IsOfLogin);
    // A lost login sends the call back into the queue, but not once it is posted: then its answer
    // is still awaited.
    if (!MayRun(Current()) && Current().Stage != Stage::OnTheWire) return PutOff();
    Current().Waited += realDelta;
    switch (Current().Stage) {
        case Stage::InTurn: break;
        case Stage::WaitingForNetwork:
            if (_host.IsInternetReachable())
                PassNetwork();
            else if (Current().Waited >= NetworkLimit)
                EndWithNetworkPopup();
            break;
        case Stage::WaitingForKey:
            if (HasKey())
                Post();
            else if (Current().Waited >= AnswerLimit)
                FailTransport("no key", 0);
            break;
        case Stage::OnTheWire:
            if (std::optional<WebAnswer> answer = _web->TakeAnswer()) {
                TakeAnswer(*answer);
            } else if (Current().Waited >= AnswerLimit) {
                _web->Cancel();
                FailTransport("no answer in time", 0);
            }
            break;
    }
}

// The line was lost before it could be sent.
void HttpManager::PutOff() {
    // Update steps the front call even while that waits for its turn. It has shown no loading
    // then, so there is nothing to close.
    if (std::exchange(Current().Stage, Stage::InTurn) == Stage::InTurn) return;
    _host.CloseLoading();
    StartNext();
}

void HttpManager::PassNetwork() {
    _host.CloseLoading();
    if (!NeedsKey()) return Post();
    if (HasKey()) return Post();

    // The stage is set before the key is asked for, so that the answer finds the call waiting.
    // Both handlers check this, because the call may have timed out or been dropped meanwhile. A
    // good key is only stored by them; a later Step posts the message.
    Current().Stage = Stage::WaitingForKey;
    Current().Waited = 0;
    RequestAccountGetTempKey order;
    order.MyPlayerId = _playerId;
    NetworkManager::GetInstance()->RequestInTurn(
        std::make_shared<RequestAccountGetTempKey>(order),
        [this](const ResponseAccountGetTempKey& answer) {
            if (answer.TempKey) SetTempKey(*answer.TempKey);
            if (IsWaitingForKey() && !HasKey()) TakeReply(NoAnswer, "");
        },
        [this](ResultCode) {
            if (!IsWaitingForKey()) return;
            MayRun(Current()) ? EndWithNetworkPopup() : PutOff();
        });
}

bool HttpManager::HasKey() const { return !_key.empty() && _keyExpireDate >= InfoManager::Now(); }

void HttpManager::Post() {
    if (Current().IsShowLoading) _host.ShowLoading();
    const ServerInfo& servers = InfoManager::ServerInfo();
    const std::string& address =
        (Current().Server == RequestServerType::Web ? servers.WebServer : servers.EntranceServer).HttpAddress;
    if (InfoManager::Environment().IsDebug)
        Log::Info("Request " + EnumName(Current().Server) + " " + address + " : " + Current().Name);
    Current().Stage = Stage::OnTheWire;
    Current().Waited = 0;
    _web->Post(address + "/api/values", WebClient::FormField("Text", MakeText()));
}

std::string HttpManager::MakeText() const {
    const Call& call = _calls.front();
    if (call.Server == RequestServerType::Entrance) return ToJson(EntranceWebPacket{0, call.Type, call.Json});
    // Two layers: the message is encrypted with the temporary key if it needs one, then the whole
    // envelope with BasicPass. The player id and the type are thus outside the inner layer.
    std::string data = NeedsKey() ? QzEncDec::EncryptToText(call.Json, _key) : call.Json;
    return QzEncDec::EncryptToText(ToJson(RequestWebPacket{0, _playerId, call.Type, data}),
                                   ProtocolSettings::BasicPass);
}

void HttpManager::TakeAnswer(const WebAnswer& answer) {
    if (!answer.IsSuccess()) return FailTransport(answer.Error, answer.Status);
    _host.CloseLoading();
    ReplyWebPacket reply;
    try {
        ReadJson(answer.Body, reply);
    } catch (const Error& error) {
        Log::Warning(Current().Name + ": " + error.what());
        reply = {};
    }
    TakeReply(reply.Code(), reply.Data.OrEmpty());
}

// One more attempt, unless the server itself has failed.
void HttpManager::FailTransport(const std::string& why, int32_t status) {
    _host.CloseLoading();
    Log::Warning(Current().Name + ": " + why + ", status " + std::to_string(status));
    // The first failure marks the call and begins it again from the network check; a second one,
    // or a status of 500, ends it.
    if (!std::exchange(Current().IsRetry, true) && status != 500) return Begin();
    bool isShown = Current().IsShowErrorPopup;
    // Callback and flag are copied, since End destroys the call before it uses them.
    End([callback = Current().Callback] { callback.Read(NoAnswer, "")(); },
        [this, isShown] {
            if (isShown) ShowNetworkPopup();
        });
}

void HttpManager::TakeReply(int32_t error, const std::string& data) {
    const Call& call = Current();
    // TryAgain is shown even when the call asked for no popup.
    bool isShown = call.IsShowErrorPopup || error == static_cast<int32_t>(WebPacketResult::TryAgain);
    Action callback;
    try {
        // Read gives back an action that runs only in End, so data that cannot be read is noticed
        // here and can still be reported as no answer.
        callback = call.Callback.Read(error, data);
    } catch (const Error& problem) {
        Log::Warning(call.Name + ": " + problem.what());
        error = NoAnswer;
        callback = call.Callback.Read(error, "");
    }
    End(callback, [this, error, isShown] {
        if (error && isShown) PlayErrorMessage(error, nullptr);
    });
}

void HttpManager::EndWithNetworkPopup() {
    _host.CloseLoading();
    End([callback = Current().Callback] { callback.Read(NoAnswer, "")(); }, [this] { ShowNetworkPopup(); });
}

// The callback may ask anew: that waits for its turn.
void HttpManager::End(const Action& callback, const Action& showError) {
    _calls.pop_front();
    // CallScreen catches the callback's exception, so that the popup and the next call still get
    // their turn.
    CallScreen(callback);
    showError();
    StartNext();
}

void HttpManager::ShowNetworkPopup() {
    _host.ShowCommonPopup(
        LanguageManager::GetText(LanguageKey::CheckNetwork), [this] { _host.RestartGame(); }, nullptr, 1);
}

void HttpManager::PlayErrorMessage(int32_t error, Action end) {
    std::string text = LanguageManager::GetWebError(static_cast<WebPacketResult>(error));
    // A code without a text of its own gets the general one with its number.
    if (text.empty()) text = LanguageManager::GetText(LanguageKey::GameServerError, error);
    _host.ShowCommonPopup(text, std::move(end), nullptr, 1);
}

}  // namespace vyr
