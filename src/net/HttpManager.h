// Messages to the web service and to the entrance service, one after another. Each ends in its callback: with
// the answer, with the error that the service told, or with -1 when there was no usable answer. What is asked
// for a player waits until he is logged in, but for what the login asks itself (see LoginWork). Screens and
// rules use client/Ask.h.
#pragma once
#include <deque>

#include "net/LoginWork.h"
#include "net/NetHost.h"
#include "net/WebCallback.h"
#include "net/WebPacketType.h"

namespace engine {
class WebClient;
struct WebAnswer;
}  // namespace engine

namespace vyr {

struct TempKeyInstance;
namespace EntranceServer {
enum class WebPacketType : int32_t;
}

class HttpManager {
  public:
    using Action = NetHost::Action;

    explicit HttpManager(NetHost& host);
    ~HttpManager();
    static HttpManager* GetInstance();  // none outside the program's life

    void Update(float realDelta);  // once a frame
    bool IsWaiting() const { return !_calls.empty(); }

    void SetPlayerId(uint32_t id);  // after the login; 0: nobody
    void SetTempKey(const TempKeyInstance& key);
    void Clear();      // the game restarts: who asked is gone
    void DropLogin();  // the line was lost: the next login asks anew

    template <class Message>
    void RequestToWebServer(const Message& message, WebCallback callback, bool isShowErrorPopup) {
        RequestToWebServer(Message::DataType, ToJson(message), std::move(callback), isShowErrorPopup);
    }
    void RequestToWebServer(WebPacketType type, std::string json, WebCallback callback,
                            bool isShowErrorPopup) {
        Start({RequestServerType::Web, static_cast<int32_t>(type), EnumName(type), std::move(json),
               std::move(callback), isShowErrorPopup, true});
    }
    template <class Message>
    void RequestToEntranceServer(const Message& message, WebCallback callback, bool isShowErrorPopup,
                                 bool isShowLoading) {
        static_assert(std::is_same_v<decltype(Message::DataType), const EntranceServer::WebPacketType>);
        Start({RequestServerType::Entrance, static_cast<int32_t>(Message::DataType),
               EnumName(Message::DataType), ToJson(message), std::move(callback), isShowErrorPopup,
               isShowLoading});
    }

    void PlayErrorMessage(int32_t error, Action end);
    void ShowNetworkPopup();  // after which the game restarts

  private:
    CLASS_ENUM(RequestServerType, int32_t, Web, Entrance)
    enum class Stage { InTurn, WaitingForNetwork, WaitingForKey, OnTheWire };
    struct Call {
        RequestServerType Server{};
        int32_t Type = 0;
        std::string Name;  // of the type
        std::string Json;
        WebCallback Callback;
        bool IsShowErrorPopup = false;
        bool IsShowLoading = false;
        HttpManager::Stage Stage{};
        float Waited = 0;  // in this stage
        bool IsRetry = false;
        bool IsOfLogin = LoginWork::IsOn();
    };

    void Start(Call call);
    void StartNext();
    void Begin();  // the first one
    void Step(float realDelta);
    bool MayRun(const Call& call) const;
    void PutOff();
    void PassNetwork();  // the device's network is there
    Call& Current() { return _calls.front(); }
    bool IsWaitingForKey() const { return !_calls.empty() && _calls.front().Stage == Stage::WaitingForKey; }
    bool NeedsKey() const { return _calls.front().Server == RequestServerType::Web && _playerId != 0; }
    bool HasKey() const;
    void Post();
    std::string MakeText() const;
    void TakeAnswer(const WebAnswer& answer);
    void FailTransport(const std::string& why, int32_t status);
    void TakeReply(int32_t error, const std::string& data);
    void End(const Action& callback, const Action& showError);
    void EndWithNetworkPopup();

    NetHost& _host;
    std::unique_ptr<WebClient> _web;
    std::deque<Call> _calls;  // the first one runs
    uint32_t _playerId = 0;
    std::string _key;  // messages of a player are encrypted with it, as long as it lasts
    DateTime _keyExpireDate;
};

}  // namespace vyr
