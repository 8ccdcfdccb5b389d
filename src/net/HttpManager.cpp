#include "net/HttpManager.h"

#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "core/common/QzEncDec.h"
#include "core/common/WebClient.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/WebPacketResult.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/ServerInfo.h"
#include "net/NetworkManager.h"
#include "net/ProtocolSettings.h"
#include "net/packets/AccountPackets.h"

namespace vyr {

namespace {

HttpManager* instance = nullptr;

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

// These may be sent before the login is complete.
bool IsAllowedBeforeLogin(int32_t type) {
    switch (static_cast<WebPacketType>(type)) {
        case WebPacketType::ServerGetAddress:
        case WebPacketType::ClanGetInfo:
        case WebPacketType::ClanGetMemberList:
        case WebPacketType::ClanGetMemberHelpList:
        case WebPacketType::ChatGetAppId: return true;
        default: return false;
    }
}

}  // namespace

HttpManager::HttpManager(NetHost& host) : _host(host), _web(std::make_unique<WebClient>()) {
    instance = this;
}
HttpManager::~HttpManager() { instance = nullptr; }
HttpManager* HttpManager::GetInstance() { return instance; }

void HttpManager::SetPlayerId(uint32_t id) {
    _playerId = id;
    _key.clear();  // the next message asks for a new one
}

void HttpManager::SetTempKey(const TempKeyInstance& key) {
    _key = key.Key.OrEmpty();
    _keyExpireDate = key.ExpireDate;
}

void HttpManager::Start(Call call) {
    _web->Cancel();
    _call = std::move(call);
    _host.ShowLoading();
    Step(0);
}

void HttpManager::Update(float realDelta) {
    if (_call) Step(realDelta);
}

void HttpManager::Step(float realDelta) {
    _call->Waited += realDelta;
    switch (_call->Stage) {
        case Stage::WaitingForNetwork:
            if (_host.IsInternetReachable())
                PassNetwork();
            else if (_call->Waited >= NetworkLimit)
                EndWithNetworkPopup();
            break;
        case Stage::WaitingForKey:
            if (HasKey())
                Post();
            else if (_call->Waited >= AnswerLimit)
                FailTransport("no key", 0);
            break;
        case Stage::OnTheWire:
            if (std::optional<WebAnswer> answer = _web->TakeAnswer()) {
                TakeAnswer(*answer);
            } else if (_call->Waited >= AnswerLimit) {
                _web->Cancel();
                FailTransport("no answer in time", 0);
            }
            break;
    }
}

void HttpManager::PassNetwork() {
    _host.CloseLoading();
    if (!NeedsKey()) return Post();
    if (!IsAllowedBeforeLogin(_call->Type) && !_host.IsLoginComplete()) return EndWithNetworkPopup();
    if (HasKey()) return Post();

    _call->Stage = Stage::WaitingForKey;
    _call->Waited = 0;
    RequestAccountGetTempKey order;
    order.MyPlayerId = _playerId;
    NetworkManager::GetInstance()->RequestToServer(
        order,
        [this](const ResponseAccountGetTempKey& answer) {
            if (answer.TempKey) SetTempKey(*answer.TempKey);
            if (_call && _call->Stage == Stage::WaitingForKey && !HasKey()) End(NoAnswer, "");
        },
        [this](ResultCode) { EndWithNetworkPopup(); });
}

bool HttpManager::HasKey() const { return !_key.empty() && _keyExpireDate >= InfoManager::Now(); }

void HttpManager::Post() {
    if (_call->IsShowLoading) _host.ShowLoading();
    const ServerInfo& servers = InfoManager::ServerInfo();
    const std::string& address =
        (_call->Server == RequestServerType::Web ? servers.WebServer : servers.EntranceServer).HttpAddress;
    if (InfoManager::Environment().IsDebug)
        Log::Info("Request " + EnumName(_call->Server) + " " + address + " : " + _call->Name);
    _call->Stage = Stage::OnTheWire;
    _call->Waited = 0;
    _web->Post(address + "/api/values", WebClient::FormField("Text", MakeText()));
}

std::string HttpManager::MakeText() const {
    if (_call->Server == RequestServerType::Entrance)
        return ToJson(EntranceWebPacket{0, _call->Type, _call->Json});
    std::string data = NeedsKey() ? QzEncDec::EncryptToText(_call->Json, _key) : _call->Json;
    return QzEncDec::EncryptToText(ToJson(RequestWebPacket{0, _playerId, _call->Type, data}),
                                   ProtocolSettings::BasicPass);
}

void HttpManager::TakeAnswer(const WebAnswer& answer) {
    if (!answer.IsSuccess()) return FailTransport(answer.Error, answer.Status);
    _host.CloseLoading();
    ReplyWebPacket reply;
    try {
        ReadJson(answer.Body, reply);
    } catch (const Error& error) {
        Log::Warning(_call->Name + ": " + error.what());
        reply = {};
    }
    End(reply.Code(), reply.Data.OrEmpty());
}

// One more attempt, unless the server itself has failed.
void HttpManager::FailTransport(const std::string& why, int32_t status) {
    _host.CloseLoading();
    Log::Warning(_call->Name + ": " + why + ", status " + std::to_string(status));
    if (!_call->IsRetry && status != 500) {
        Call retry = std::move(*_call);
        retry.IsRetry = true;
        retry.Stage = Stage::WaitingForNetwork;
        retry.Waited = 0;
        return Start(std::move(retry));
    }
    Call call = *std::exchange(_call, std::nullopt);
    call.Callback.Read(NoAnswer, "")();
    if (call.IsShowErrorPopup) ShowNetworkPopup();
}

void HttpManager::End(int32_t error, const std::string& data) {
    Call call = *std::exchange(_call, std::nullopt);  // the callback may start the next one
    if (error == static_cast<int32_t>(WebPacketResult::TryAgain)) {
        return _host.ShowCommonPopup(LanguageManager::GetWebError(WebPacketResult::TryAgain), nullptr,
                                     nullptr, 1);
    }
    Action callback;
    try {
        callback = call.Callback.Read(error, data);
    } catch (const Error& problem) {
        Log::Warning(call.Name + ": " + problem.what());
        error = NoAnswer;
        callback = call.Callback.Read(error, "");
    }
    callback();
    if (error && call.IsShowErrorPopup) PlayErrorMessage(error, nullptr);
}

void HttpManager::EndWithNetworkPopup() {
    _call.reset();
    _web->Cancel();
    _host.CloseLoading();
    ShowNetworkPopup();
}

void HttpManager::ShowNetworkPopup() {
    _host.ShowCommonPopup(
        LanguageManager::GetText(LanguageKey::CheckNetwork), [this] { _host.RestartGame(); }, nullptr, 1);
}

void HttpManager::PlayErrorMessage(int32_t error, Action end) {
    std::string text = LanguageManager::GetWebError(static_cast<WebPacketResult>(error));
    if (text.empty()) text = LanguageManager::GetText(LanguageKey::GameServerError, error);
    _host.ShowCommonPopup(text, std::move(end), nullptr, 1);
}

}  // namespace vyr
