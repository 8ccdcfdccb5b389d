/*
 * Keeps the game's line to its server and moves all traffic in Update, once a frame. The session's
 * callbacks only fill an inbox; Update takes packets from it and matches each by its answer id to
 * the request in flight, else to the page request, else treats it as unasked. Requests pass
 * through a queue to the single place in flight; those that come while the login is missing, and
 * those that could not be sent, are kept aside for a later Update. The end of a line is noted at
 * once but handled in Update, which reconnects, goes to another server or does nothing, depending
 * on the disconnect type.
 */
#include "net/NetworkManager.h"

#include "core/common/Log.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/ServerInfo.h"
#include "net/CallScreen.h"
#include "net/HttpManager.h"
#include "net/PacketInbox.h"
#include "net/ServerChecks.h"
#include "net/ServerQuitCountdown.h"
#include "net/TcpClientSession.h"
#include "net/packets/AccountPackets.h"
#include "net/packets/BattlePackets.h"
#include "net/packets/ServerPackets.h"
#include "net/web/AccountMessages.h"

namespace vyr {

namespace {

// Set by the constructor and cleared by the destructor, so GetInstance gives null before and
// after.
NetworkManager* networkManager = nullptr;

// Long texts are cut into lines that the system's log can take.
void DebugLine(const std::function<std::string()>& text) {
    // A text of 25000 bytes becomes three lines of 10000, 10000 and 5000; an empty one logs
    // nothing.
    constexpr size_t lineLength = 10000;
    // The text comes as a function so that packets are not turned into strings when nobody logs
    // them.
    if (!InfoManager::Environment().IsDebug) return;
    std::string all = text();
    for (size_t at = 0; at < all.size(); at += lineLength) Log::Info(all.substr(at, lineLength));
}

// After these the session on the server is gone.
bool NeedsRestart(ResultCode code) {
    // With one of these codes HandleFailure ends every request and restarts the game; another code
    // fails only what it answers.
    return code == ResultCode::DuplicateLoginNew || code == ResultCode::ExpiredSession ||
           code == ResultCode::DbError || code == ResultCode::FatalError ||
           code == ResultCode::FirstOrderError;
}

}  // namespace

NetworkManager::NetworkManager(NetHost& host) : NetworkManager(host, WorkerClock::Real()) {}

// The checks and the countdown receive _steps, so the header must declare them after it: they are
// then built later and destroyed earlier.
NetworkManager::NetworkManager(NetHost& host, const WorkerClock& clock)
    : _host(host),
      _clock(clock),
      _checks(std::make_unique<ServerChecks>(host, _steps, clock)),
      _serverQuit(std::make_unique<ServerQuitCountdown>(*this, host, _steps)) {
    // Goes through the push handlers, so listeners see this packet only while unique packets are
    // ignored.
    AddPushHandler([this](const ResponseServerQuit& push) { _serverQuit->Start(push.QuitDate); });
    networkManager = this;
}

NetworkManager::~NetworkManager() { networkManager = nullptr; }
NetworkManager* NetworkManager::GetInstance() { return networkManager; }

// The order counts: an ended line is noted and handled before anything is sent, and what waited
// for the login goes out before refused requests are sorted. Everything up to FailRefused runs
// without a line too, as the steps are what connects it.
void NetworkManager::Update(float realDelta) {
    if (_inbox && _inbox->IsDisconnected) NoteDisconnect();
    // The mark is cleared before the handling, because the handling may connect anew or end a line
    // again; cleared afterwards, such a new mark would be lost.
    if (std::exchange(_isDisconnect, false)) HandleDisconnect();
    _steps.Update(realDelta);
    EnqueueAfterLogin();
    FailRefused();
    if (State() != SocketState::Connected) return;
    _session->HeartBeat();
    HandlePackets();
    CheckAnswerLimit(realDelta);
}

// The line lives, but this answer must have been lost. An opponent may take longer to come.
void NetworkManager::CheckAnswerLimit(float realDelta) {
    // Counts the frames' time for one request. The count starts at 0 when the request is sent, and
    // for pages again with each page taken, so a long series of pages is no reason to disconnect.
    auto isLost = [&](const std::optional<RequestData>& request, float& waited) {
        if (!request || request->Packet->DataType() == PacketType::RealPvpStart) return false;
        waited += realDelta;
        if (waited < AnswerLimit) return false;
        Log::Warning("there is no answer to " + request->Packet->Name());
        return true;
    };
    // The request is not failed here: closing the line makes the next Update end it through
    // HandleDisconnect.
    if (isLost(_lastRequest, _lastRequestWaited) || isLost(_pageRequest, _pageWaited))
        Disconnect(DisconnectType::Normal);
}

void NetworkManager::OnApplicationPause(bool isPaused) {
    DebugLine([&] { return std::string("OnApplicationPause : ") + (isPaused ? "true" : "false"); });
    if (!isPaused) LastReceivePacketDiconnectCheck();
}

// ---- the connection ----

SocketState NetworkManager::State() const { return _session ? _session->State() : SocketState::None; }

// Also true before the first Connect, when the state is None.
bool NetworkManager::IsWaiting() const {
    return State() != SocketState::Connected || _lastRequest || !_requestQueue.empty();
}

// Holds from the noted end until the next Connect, which clears the mark.
bool NetworkManager::IsComingBack() const {
    return _isDisconnectNoted && _disconnectType == DisconnectType::Normal &&
           _host.CurrentScene() != SceneType::Start;
}

// Starts a line with nothing left of the one before. The old session's callbacks hold the old
// inbox, so a late packet or a late end cannot reach the new line. Requests in the queue are
// dropped without a word; those that wait for the login, and the refused ones, are kept for the
// new line.
void NetworkManager::Connect(const std::string& hostName, int32_t tcpPort) {
    DebugLine([&] { return "Connect : " + hostName + " , " + std::to_string(tcpPort); });
    _connectionId++;
    _session.reset();
    _inbox = std::make_shared<PacketInbox>();
    _requestQueue.clear();
    _lastRequest.reset();
    _pageRequest.reset();
    _isIgnoreUniquePacket = false;
    _disconnectType = DisconnectType::Normal;
    _isDisconnect = _isDisconnectNoted = _isConnectWatched = false;
    // Else the silence of the old line would count against the new one, and the next check could
    // close it.
    _lastReceivePacketTime = InfoManager::Now();
    _session = std::make_unique<TcpClientSession>(
        TcpClientSession::Callbacks{[inbox = _inbox] { inbox->IsDisconnected = true; }, nullptr,
                                    [inbox = _inbox](ConstBytes body) { return inbox->Put(body); }},
        _clock);
    _session->Connect(hostName, tcpPort, DefaultHeartbeatTerm);
}

void NetworkManager::SetHeartBeatTime(int32_t seconds) {
    if (_session) _session->SetHeartbeatTime(seconds);
}

// The type is set before the end is noted, since HandleDisconnect decides by it in a later Update.
// A second call before then changes the type though the end is already noted: Force after Normal
// stops the reconnection.
void NetworkManager::Disconnect(DisconnectType type) {
    if (type == DisconnectType::Force) ForgetRequests();
    if (!_session) return;
    _disconnectType = type;
    _session->Disconnect(SocketState::Disconnected);
    NoteDisconnect();
}

// A step that runs once a frame in two phases: first it waits for the device's network, then it
// watches the session until it is connected or has failed. Returning true keeps it going.
void NetworkManager::ConnectWhenReachable(const std::string& hostName, Action success, Action fail) {
    _host.ShowLoading();
    _steps.Start(_connecting, [this, hostName, success, fail, waited = 0.f,
                               isTrying = false](float delta) mutable {
        // Limits only the wait for the network, not the attempt to connect. With frames of one
        // second, the third one without network shows the popup, and neither success nor fail is
        // called.
        constexpr float limit = 3;
        if (isTrying) {
            SocketState state = State();
            if (state == SocketState::TryConnecting) return true;
            _host.CloseLoading();
            // Settled before the callback runs. After a success a later loss is handled like any
            // other; after a failure the flag stays, so HandleDisconnect does not start a
            // reconnection on top of fail.
            _isConnectWatched = state != SocketState::Connected;  // its end is told here, and not once more
            (_isConnectWatched ? fail : success)();
            return false;
        }
        waited += delta;
        if (_host.IsInternetReachable()) {
            Connect(hostName, InfoManager::ServerInfo().GameServer.TcpPort);
            // Must follow Connect, which clears the flag.
            _isConnectWatched = isTrying = true;
        } else if (waited >= limit) {
            _host.CloseLoading();
            _host.ShowCommonPopup(
                LanguageManager::GetText(LanguageKey::CheckNetwork), [this] { _host.RestartGame(); }, nullptr,
                1);
            return false;
        }
        return true;
    });
}

// Goes in three legs: the game server accepts the move, the web service gives the address, and the
// line is closed as MoveServer. The next Update then connects to the address, which is why address
// and callbacks are kept in members.
void NetworkManager::MoveServerLogin(int32_t serverId, Action success, Action fail) {
    _moveServerSuccess = std::move(success);
    _moveServerFail = std::move(fail);
    RequestAccountMoveServer order;
    order.NextServerId = serverId;
    RequestToServer(order, [this, serverId](const ResponseAccountMoveServer&) {
        HttpManager::GetInstance()->RequestToWebServer(
            WebRequestServerGetAddress{serverId},
            [this](int32_t error, const WebResponseServerGetAddress& answer) {
                // Calls a copy, because the callback may begin another move and so replace the
                // member while it runs.
                if (error) return Action(_moveServerFail)();
                _moveServerAddress = answer.Address.OrEmpty();
                Disconnect(DisconnectType::MoveServer);
            },
            true);
    });
}

// Silence counts from the last packet that HandlePackets could read, or from Connect. After
// exactly 20 seconds the line stays, after 21 it is closed.
void NetworkManager::LastReceivePacketDiconnectCheck() {
    bool isSilent = (InfoManager::Now() - _lastReceivePacketTime).TotalSeconds() > SilentSeconds;
    if (State() != SocketState::Connected || _host.CurrentScene() == SceneType::Start || !isSilent ||
        _isPauseDisconnectCheckLock)
        return;
    DebugLine([] { return "LastReceivePacketTime DisconnectCheck"; });
    _host.ShowLoading();
    Disconnect(DisconnectType::Normal);
}

// At once, so that nobody takes the player for logged in any more.
void NetworkManager::NoteDisconnect() {
    // Disconnect leads here, and so does the inbox's flag in each frame while it is set; only the
    // first call for a connection counts.
    if (std::exchange(_isDisconnectNoted, true)) return;
    DebugLine([&] { return "OnDisconnect : type [" + EnumName(_disconnectType) + "]"; });
    _host.NoteDisconnect();
    BattleNoticeQueue.clear();
    _isDisconnect = true;
}

// Only a line made by Connect can be noted as ended, so there is an inbox here.
void NetworkManager::HandleDisconnect() {
    if (_isConnectWatched) return;  // told by the one who waits for it
    if (_disconnectType == DisconnectType::Force) return;
    if (_disconnectType == DisconnectType::MoveServer) {
        return ConnectWhenReachable(_moveServerAddress, _moveServerSuccess, _moveServerFail);
    }
    // The server may have told the reason just before the line ended. What is left in the inbox is
    // read for its code alone and reaches no callback; the last failure wins: Success, DbError,
    // Success gives DbError.
    ResultCode latestError = ResultCode::Success;
    for (ConstBytes body = _inbox->Take(); !body.empty(); body = _inbox->Take()) {
        int32_t index = 0, code = 0;
        SerializeData::Deserialize(body, index, code);
        if (static_cast<ResultCode>(code) != ResultCode::Success) latestError = static_cast<ResultCode>(code);
    }
    if (latestError != ResultCode::Success)
        DebugLine([&] { return "Disconnected Latest Error : " + EnumName(latestError); });
    bool wasAsking =
        EndRequests(latestError == ResultCode::Success ? ResultCode::ExpiredSession : latestError);
    _host.Reconnect(latestError, wasAsking);
}

// Nobody will answer them. One popup tells it for all of them: only those who want to know are told.
bool NetworkManager::EndRequests(ResultCode code) {
    std::deque<RequestData> requests = std::exchange(_requestQueue, {});
    bool wasAsking = _lastRequest.has_value();
    if (wasAsking) requests.push_front(*std::exchange(_lastRequest, std::nullopt));
    for (const RequestData& request : requests) {
        // The callback runs with the login mark that the request had when it was asked, so its own
        // requests are sent or held back accordingly.
        LoginWork same(request.IsOfLogin);
        if (request.ErrorCallback) CallScreen([&] { request.ErrorCallback(code); });
    }
    return wasAsking;
}

// The game restarts: who asked is gone.
void NetworkManager::ForgetRequests() {
    _requestQueue.clear();
    _lastRequest.reset();
    _pageRequest.reset();
    _refused.clear();
    _loginWaits.clear();
    _afterLogin.clear();
}

// ---- what comes in ----

void NetworkManager::HandlePackets() {
    std::shared_ptr<PacketInbox> inbox = _inbox;  // a callback may connect anew
    // At most Size packets a frame; the rest waits for the next one. It stops as soon as a
    // callback has closed the line or made another.
    for (int32_t i = 0; i < PacketInbox::Size && inbox == _inbox && State() == SocketState::Connected; i++) {
        ConstBytes body = inbox->Take();
        if (body.empty()) return;
        ResponsePacket packet;
        try {
            int32_t index = 0;
            packet = ResponsePacket::Deserialize(body, index);
            if (packet.Data) Packet::DropAbsentRecords(*packet.Data);
        } catch (const std::exception& error) {
            // An unreadable packet may have been the awaited answer, so the line is made anew
            // instead of skipping it.
            Log::Error(std::string("the server sent what cannot be read: ") + error.what());
            return Disconnect(DisconnectType::Normal);
        }
        _lastReceivePacketTime = InfoManager::Now();
        if (packet.Code == ResultCode::Success)
            HandleSuccess(packet);
        else
            HandleFailure(packet);
    }
}

// Sorts a failure three ways: the session is gone, the request in flight failed, or something that
// does not wait did. With request 7 in flight, a failure that answers 7 ends it; one that answers
// 5 leaves it running.
void NetworkManager::HandleFailure(const ResponsePacket& packet) {
    DebugLine([&] { return "Update Packet Error : " + EnumName(packet.Code); });
    _host.CloseLoading();
    if (NeedsRestart(packet.Code)) {
        // Before the Disconnect, since Force forgets the requests without telling them.
        EndRequests(packet.Code);
        Disconnect(DisconnectType::Force);  // else it would come back by itself, and send the other one away
        // Order 2 lets it replace the usual error popups, which have order 1.
        return ShowErrorPopup(
            packet.Code, [this] { _host.RestartGame(); }, 2);
    }
    if (_lastRequest && _lastRequest->Id == packet.AnswerPacketId) {
        Fail(*std::exchange(_lastRequest, std::nullopt), packet.Code);
    } else {
        HandleFailedPush(packet);
        if (_lastRequest) _host.ShowLoading();  // it goes on
    }
    SendNext();
}

// Of a request that does not wait.
void NetworkManager::HandleFailedPush(const ResponsePacket& packet) {
    // Taken out before the callback runs, so that the callback may ask for pages again.
    if (_pageRequest && _pageRequest->Id == packet.AnswerPacketId)
        return Fail(*std::exchange(_pageRequest, std::nullopt), packet.Code);
    CallScreen([&] {
        if (!_packetErrorListener.Tell(packet.Code)) ShowErrorPopup(packet.Code, nullptr);
    });
}

void NetworkManager::Fail(const RequestData& request, ResultCode code) {
    LoginWork same(request.IsOfLogin);
    // An error callback replaces the popup; it does not come in addition to it.
    CallScreen([&] { request.ErrorCallback ? request.ErrorCallback(code) : ShowErrorPopup(code, nullptr); });
}

void NetworkManager::HandleSuccess(const ResponsePacket& packet) {
    DebugLine([&] {
        return packet.Data ? "Update Packet " + packet.Data->Name() + " : " + packet.Data->ToString()
                           : "Update Packet";
    });
    // Answers to requests sent without waiting carry another id and so go the way of unasked
    // packets.
    if (!_lastRequest || _lastRequest->Id != packet.AnswerPacketId) return HandlePush(packet.Data);

    // Emptied before the callback, else a callback that asks for the same type again would be
    // ignored as a second tap. What it asks goes behind those already in the queue.
    RequestData request = *std::exchange(_lastRequest, std::nullopt);
    _host.CloseLoading();
    bool isExpected = true;
    if (request.Callback) {
        LoginWork same(request.IsOfLogin);
        CallScreen([&] { isExpected = request.Callback.Call(packet.Data); });
    }
    // Only this request fails: the code goes straight to Fail, not through HandleFailure, so the
    // game does not restart.
    if (!isExpected) {
        Log::Error("the server answered " + request.Packet->Name() + " with another packet");
        Fail(request, ResultCode::FatalError);
    }
    SendNext();
}

// The first taker wins: the page request, then the handler for the type. Otherwise the battle room
// is shown the packet, and after that a battle notice goes to its queue and anything else to the
// newest listener.
void NetworkManager::HandlePush(const PacketPtr& packet) {
    if (!packet) return;
    const PacketCallback* handler =
        _isIgnoreUniquePacket ? nullptr : _uniquePacketActions.Find(packet->DataType());
    CallScreen([&] {
        if (_pageRequest && IsPageTaken(packet)) return;
        // Runs a copy, as the handler may set another one for its type while it is running.
        if (handler) return void(PacketCallback(*handler).Call(packet));
        _host.ShowToBattleRoom(packet);
        if (auto notice = std::dynamic_pointer_cast<ResponseBattleNotice>(packet))
            BattleNoticeQueue.push_back(std::move(notice));
        else
            _packetListener.Tell(packet);
    });
}

// With the last one the request is over, unless that one has begun another.
bool NetworkManager::IsPageTaken(const PacketPtr& packet) {
    // A copy, because the function may begin another page request and so replace the one it
    // belongs to.
    RequestData request = *_pageRequest;
    LoginWork same(request.IsOfLogin);
    Page page = request.TakePage(packet);
    if (page == Page::Other) return false;
    _pageWaited = 0;
    // If the last page of request 12 has begun request 13, the ids differ and 13 stays.
    if (page == Page::Last && _pageRequest && _pageRequest->Id == request.Id) _pageRequest.reset();
    return true;
}

void NetworkManager::ShowErrorPopup(ResultCode code, Action end, int32_t order) {
    _host.ShowCommonPopup(LanguageManager::GetPacketError(code), std::move(end), nullptr, order);
}

// ---- requests ----

bool NetworkManager::RequestToServer(PacketPtr order, PacketCallback callback, ErrorCallback errorCallback,
                                     bool isCheckLogin) {
    if (!isCheckLogin) {
        // Only the request in flight is compared, not those in the queue. When this one is
        // ignored, neither of its callbacks is called.
        if (_lastRequest && _lastRequest->Packet->DataType() == order->DataType()) return false;
        RequestInTurn(std::move(order), std::move(callback), std::move(errorCallback));
        return true;
    }
    // This may close the line right here; the request then finds the login missing and waits for
    // the new line.
    LastReceivePacketDiconnectCheck();
    RequestInTurn(std::move(order), std::move(callback), std::move(errorCallback));
    return true;
}

void NetworkManager::RequestInTurn(PacketPtr order, PacketCallback callback, ErrorCallback errorCallback) {
    _host.ShowLoading();
    // The login mark is taken at this moment, by the field's default, and stays with the request
    // however late it is sent.
    RequestData request{0, std::move(order), std::move(callback), std::move(errorCallback)};
    IsLoginMissing() ? _loginWaits.push_back(std::move(request)) : Enqueue(std::move(request));
}

// On a new line the server knows nobody: it would refuse, and take the session for expired.
bool NetworkManager::IsLoginMissing() const {
    // The login's own requests pass, and without a player there is no login to wait for. Player 5
    // with an incomplete login has to wait.
    return !LoginWork::IsOn() && _host.PlayerId() != 0 && !_host.IsLoginComplete();
}

void NetworkManager::AfterLogin(Action action) {
    IsLoginMissing() ? _afterLogin.push_back(std::move(action)) : action();
}

// Requests go before actions, so what an action asks comes behind them. Both lists are emptied
// first: whatever is put off again meanwhile waits for the next frame.
void NetworkManager::EnqueueAfterLogin() {
    if (IsLoginMissing()) return;
    for (RequestData& request : std::exchange(_loginWaits, {})) Enqueue(std::move(request));
    for (const Action& action : std::exchange(_afterLogin, {})) CallScreen(action);
}

// Those without an error callback are dropped without a popup; actions from AfterLogin stay.
void NetworkManager::StopCoRequestLoginCheck() {
    for (const RequestData& request : std::exchange(_loginWaits, {})) {
        if (request.ErrorCallback) CallScreen([&] { request.ErrorCallback(ResultCode::StateError); });
    }
}

void NetworkManager::Enqueue(RequestData request) {
    DebugLine([&] {
        return "RequestToServerCallback " + request.Packet->Name() + " - " + request.Packet->ToString();
    });
    _requestQueue.push_back(std::move(request));
    SendNext();
}

// Keeps one request in flight. A refused one does not hold up the others: of A, B and C, if A is
// refused and B is sent, C stays in the queue. The session gives the id, by which the answer is
// recognised.
void NetworkManager::SendNext() {
    while (!_lastRequest && !_requestQueue.empty()) {
        RequestData request = std::move(_requestQueue.front());
        _requestQueue.pop_front();
        if (std::optional<uint32_t> id = Send(request.Packet)) {
            request.Id = *id;
            _lastRequest = std::move(request);
            _lastRequestWaited = 0;
            _host.ShowLoading();  // the answer to the one before it has closed it
        } else {
            _refused.push_back(std::move(request));
        }
    }
}

// In the next frame, so that a screen that asks again at once goes round no circle. What was asked in the
// very frame in which the line ended waits for the new one; pages are fetched again with the login.
void NetworkManager::FailRefused() {
    for (RequestData& request : std::exchange(_refused, {})) {
        // A request with a callback can wait for the login. One sent without waiting has none, so
        // it goes on to Fail, where its own error callback keeps silent while the login is
        // missing.
        bool isLineEnded = IsLoginMissing() && !request.IsOfLogin;
        if (isLineEnded && request.TakePage) continue;
        if (isLineEnded && request.Callback) {
            _loginWaits.push_back(std::move(request));
            continue;
        }
        _host.CloseLoading();
        Fail(request, ResultCode::StateError);
    }
}

// Sent at once, past the queue and without the loading cover. A new one replaces the one before,
// whose remaining pages then count as unasked packets.
void NetworkManager::RequestPages(PacketPtr order, TakePage take, ErrorCallback errorCallback) {
    RequestData request{0, std::move(order), nullptr, std::move(errorCallback), std::move(take)};
    if (std::optional<uint32_t> id = Send(request.Packet)) {
        request.Id = *id;
        _pageRequest = std::move(request);
        _pageWaited = 0;
    } else {
        _refused.push_back(std::move(request));
    }
}

// While a lost line comes back, the login listens: what others have told then is no failure of it.
void NetworkManager::RequestToServer(const PacketPtr& order) {
    DebugLine([&] { return "RequestToServer : " + order->Name() + " - " + order->ToString(); });
    auto refused = [this](ResultCode code) {
        if (!IsLoginMissing()) _packetErrorListener.Tell(code);
    };
    // While the login is missing it is not even tried, only put with the refused ones.
    if (IsLoginMissing() || !Send(order)) _refused.push_back({0, order, nullptr, refused});
}

// None when it cannot be sent.
std::optional<uint32_t> NetworkManager::Send(const PacketPtr& packet) {
    // No session, a refusal by the session and a thrown Error all become an empty result, so
    // callers have one case to handle.
    try {
        return _session ? _session->SendPacket(packet) : std::nullopt;
    } catch (const Error& error) {
        Log::Error(error.what());
        return std::nullopt;
    }
}

void NetworkManager::RequestServerTimeGet(Action end) {
    // The qualified name is needed, as inside the class the method hides the packet type of the
    // same name.
    RequestToServer(vyr::RequestServerTimeGet(),
                    [this, end = std::move(end)](const ResponseServerTimeGet& answer) {
                        // Set before the end action, so that the action already sees the new time.
                        _host.SetServerTime(answer.ServerTime);
                        if (end) end();
                    });
}

}  // namespace vyr
