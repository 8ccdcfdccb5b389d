// The game's one connection to its server: requests that wait for their answer, one after another, requests
// that do not wait, and what the server sends unasked.
//
//   RequestStageEnter order;
//   order.StageClassId = 110101;
//   net.RequestToServer(order, [](const ResponseStageEnter& answer) { ... });
//
// All of it runs on the game's thread, in Update. Screens and rules use client/Ask.h, which applies the
// answer to the player too. How a lost connection is brought back is the host's matter.
#pragma once
#include <deque>

#include "net/FrameSteps.h"
#include "net/Listener.h"
#include "net/LoginWork.h"
#include "net/NetHost.h"
#include "net/PacketCallback.h"
#include "net/SocketState.h"

namespace engine {
class WorkerClock;
}

namespace vyr {

class PacketInbox;
class ServerChecks;
class ServerQuitCountdown;
class TcpClientSession;
struct ResponseBattleNotice;
struct ResponsePacket;

ENUM(DisconnectType, int32_t,
     Normal,      // lost, or closed in order to connect again
     Force,       // for good
     MoveServer)  // to connect to another game server

class NetworkManager {
  public:
    using Action = NetHost::Action;
    using ErrorCallback = std::function<void(ResultCode)>;

    explicit NetworkManager(NetHost& host);
    NetworkManager(NetHost& host, const WorkerClock& clock);
    ~NetworkManager();
    static NetworkManager* GetInstance();  // none outside the program's life

    void Update(float realDelta);  // once a frame
    void OnApplicationPause(bool isPaused);

    // ---- the connection ----

    void Connect(const std::string& hostName, int32_t tcpPort);
    void Disconnect(DisconnectType type);
    SocketState State() const;
    uint32_t ConnectionId() const { return _connectionId; }  // another one after each Connect
    bool IsComingBack() const;                               // it was lost, and is made anew
    bool IsWaiting() const;                                  // for a connection or an answer; not for pages
    void SetHeartBeatTime(int32_t seconds);
    // Waits for the device's network, connects to the game server's ports, and tells how it went.
    void ConnectWhenReachable(const std::string& hostName, Action success, Action fail);
    // The account lives on another game server: asks for its address and goes there.
    void MoveServerLogin(int32_t serverId, Action success, Action fail);
    int32_t CurrentServerId = 0;  // told by the login answer

    // Closes a connection that has been silent for too long, so that it is made anew.
    void LastReceivePacketDiconnectCheck();
    void SetPauseDisconnectCheckLock(bool isLocked) { _isPauseDisconnectCheckLock = isLocked; }

    ServerChecks& Checks() { return *_checks; }  // which servers there are
    FrameSteps& Steps() { return _steps; }       // for what goes on as long as the network lives

    // ---- requests ----

    // Shows the loading cover and waits for its turn. Without an error callback a popup tells the failure.
    // False: a request of this type is being answered, and this one is ignored, so that a second tap does
    // nothing. With isCheckLogin none is ignored, and a line that has been silent for long is made anew
    // first. While a lost line comes back, all but the login's own (see LoginWork) wait until it is complete.
    template <std::derived_from<IPacketData> Order>
    bool RequestToServer(const Order& order, PacketCallback callback, ErrorCallback errorCallback = {},
                         bool isCheckLogin = false) {
        return RequestToServer(std::make_shared<Order>(order), std::move(callback), std::move(errorCallback),
                               isCheckLogin);
    }
    bool RequestToServer(PacketPtr order, PacketCallback callback, ErrorCallback errorCallback = {},
                         bool isCheckLogin = false);
    // The same, but it waits for its turn behind one of its type.
    void RequestInTurn(PacketPtr order, PacketCallback callback, ErrorCallback errorCallback = {});
    // Sends at once. The answer comes to the listener, like what the server sends unasked.
    template <std::derived_from<IPacketData> Order>
    void RequestToServer(const Order& order) {
        RequestToServer(std::make_shared<Order>(order));
    }
    void RequestToServer(const PacketPtr& order);
    // The same, for an answer that comes in several packets, which the function takes before anybody else, up
    // to the last one. One such request at a time: see OnceRequestManager.
    enum class Page { Other, More, Last };
    using TakePage = std::function<Page(const PacketPtr&)>;
    void RequestPages(PacketPtr order, TakePage take, ErrorCallback errorCallback);

    void AfterLogin(Action action);  // at once, unless a lost line is coming back
    void StopCoRequestLoginCheck();  // those that wait for the login fail without a word
    void RequestServerTimeGet(Action end);
    void ShowErrorPopup(ResultCode code, Action end) { ShowErrorPopup(code, std::move(end), 1); }

    // ---- what the server sends unasked ----

    // Whoever listens as a part of the login is one whenever he is called, as with requests.
    [[nodiscard]] ListenerHandle SetListener(std::function<void(const PacketPtr&)> call) {
        return _packetListener.Set(LoginWork::Keep(std::move(call)));
    }
    [[nodiscard]] ListenerHandle SetErrorListener(ErrorCallback call) {
        return _packetErrorListener.Set(LoginWork::Keep(std::move(call)));
    }
    [[nodiscard]] ListenerHandle SetDisconnectAction(Action call) {
        return _disconnectAction.Set(std::move(call));
    }
    [[nodiscard]] ListenerHandle SetReconnectCompleteAction(Action call) {
        return _reConnectCompleteAction.Set(std::move(call));
    }
    // For whoever brings the connection back.
    using PacketListener = Listener<const PacketPtr&>;
    const PacketListener& GetPacketListener() const { return _packetListener; }
    void RestoreListener(PacketListener listener) { _packetListener = std::move(listener); }
    void TellDisconnect() { _disconnectAction.Tell(); }
    void ForgetDisconnectAction() { _disconnectAction.Clear(); }
    void TellReconnectComplete() { _reConnectCompleteAction.Tell(); }
    // Takes every packet of its kind that comes unasked; listeners do not see it.
    void AddPushHandler(PacketCallback handler) {
        _uniquePacketActions.Set(handler.Type(), std::move(handler));
    }
    void SetIsIgnoreUniquePacket(bool isIgnored) { _isIgnoreUniquePacket = isIgnored; }
    std::deque<std::shared_ptr<ResponseBattleNotice>> BattleNoticeQueue;  // for the match screen

    // ---- nobody uses these so far ----

    void SetHeartBeatDefaultTime() { SetHeartBeatTime(DefaultHeartbeatTerm); }

  private:
    struct RequestData {
        uint32_t Id = 0;
        PacketPtr Packet;
        PacketCallback Callback;
        NetworkManager::ErrorCallback ErrorCallback;
        NetworkManager::TakePage TakePage;  // of one whose answer comes in pages
        bool IsOfLogin = LoginWork::IsOn();
    };

    static constexpr int32_t DefaultHeartbeatTerm = 120;
    static constexpr double SilentSeconds = 20;
    static constexpr float AnswerLimit = 30;  // seconds

    void NoteDisconnect();
    void HandleDisconnect();
    void HandlePackets();
    void CheckAnswerLimit(float realDelta);
    void HandleFailure(const ResponsePacket& packet);
    void HandleSuccess(const ResponsePacket& packet);
    void HandleFailedPush(const ResponsePacket& packet);
    void HandlePush(const PacketPtr& packet);
    bool IsPageTaken(const PacketPtr& packet);
    bool EndRequests(ResultCode code);
    void ForgetRequests();
    bool IsLoginMissing() const;
    void EnqueueAfterLogin();
    void Enqueue(RequestData request);
    void SendNext();
    std::optional<uint32_t> Send(const PacketPtr& packet);
    void Fail(const RequestData& request, ResultCode code);
    void FailRefused();
    void ShowErrorPopup(ResultCode code, Action end, int32_t order);

    NetHost& _host;
    const WorkerClock& _clock;
    FrameSteps _steps;

    std::shared_ptr<PacketInbox> _inbox;
    std::unique_ptr<TcpClientSession> _session;
    uint32_t _connectionId = 0;
    DisconnectType _disconnectType = DisconnectType::Normal;
    bool _isDisconnectNoted = false;  // of this connection
    bool _isDisconnect = false;       // noted, and still to be handled
    // Somebody waits for this connection, and tells if it does not come about
    bool _isConnectWatched = false;
    StepHandle _connecting;
    std::string _moveServerAddress;
    Action _moveServerSuccess;
    Action _moveServerFail;

    std::deque<RequestData> _requestQueue;
    std::optional<RequestData> _lastRequest;  // sent, and waiting for its answer
    float _lastRequestWaited = 0;
    std::optional<RequestData> _pageRequest;  // the latest, up to its last page
    float _pageWaited = 0;
    std::vector<RequestData> _refused;     // could not be sent
    std::vector<RequestData> _loginWaits;  // until the player is logged in
    std::vector<Action> _afterLogin;

    DateTime _lastReceivePacketTime;
    bool _isPauseDisconnectCheckLock = false;

    PacketListener _packetListener;
    Listener<ResultCode> _packetErrorListener;
    Listener<> _disconnectAction;
    Listener<> _reConnectCompleteAction;
    Dict<PacketType, PacketCallback> _uniquePacketActions;
    bool _isIgnoreUniquePacket = false;

    std::unique_ptr<ServerChecks> _checks;
    std::unique_ptr<ServerQuitCountdown> _serverQuit;
};

}  // namespace vyr
