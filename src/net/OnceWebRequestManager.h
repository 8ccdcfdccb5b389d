// Which web messages have been answered for this player. It sends nothing itself: who asks sends the message
// and calls EndAction when the answer is there.
#pragma once
#include "net/NetHost.h"
#include "net/OnceList.h"
#include "net/WebPacketType.h"

namespace vyr {

class OnceWebRequestManager {
  public:
    using Action = NetHost::Action;

    explicit OnceWebRequestManager(NetHost& host) : _host(host) { _instance = this; }
    ~OnceWebRequestManager() { _instance = nullptr; }
    static OnceWebRequestManager* GetInstance() { return _instance; }  // none outside the program's life

    void WebRequestCheck(WebPacketType type, Action end);  // calls back at once when it was answered already
    void WebRequest(WebPacketType, Action end) { _requestEndAction = std::move(end); }
    void EndAction();
    bool ShowError(int32_t error);  // false when there is none
    void Clear(WebPacketType type) { _webRequestList.RemoveLast(type); }
    void ClearRequestList() { _webRequestList.Clear(); }
    void ReLoginCheck(Action end);  // goes on with each EndAction

    // ---- nobody uses these so far ----

    bool IsWebRequestPacket(WebPacketType type) const { return _webRequestList.Contains(type); }

  private:
    void ReLoginWebPacketCheck();

    static inline OnceWebRequestManager* _instance = nullptr;
    NetHost& _host;
    OnceList<WebPacketType> _webRequestList;
    Action _requestEndAction;
    size_t _reLoginCheckWebPacketIndex = 0;
    Action _reLoginCheckEndAction;
};

}  // namespace vyr
