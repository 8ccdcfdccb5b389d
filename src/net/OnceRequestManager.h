// What the game fetches once a login, when a screen first needs it: charms, store limits, packages, rooms and
// the like. After a reconnection, whose login begins with an empty player, everything fetched is fetched
// again. What the answers do to the player is told by PlayerFetches.
#pragma once
#include <functional>

#include "net/Listener.h"
#include "net/NetHost.h"
#include "net/OnceList.h"
#include "net/PacketCallback.h"

namespace vyr {

class NetworkManager;

template <class P>
PacketPtr MakeEmpty() {
    return std::make_shared<P>();
}

class OnceRequestManager {
  public:
    using Action = NetHost::Action;
    using Maker = std::function<PacketPtr()>;  // makes the request

    OnceRequestManager(NetworkManager& net, NetHost& host);
    ~OnceRequestManager();
    static OnceRequestManager* GetInstance();  // none outside the program's life

    void Add(PacketType type, Maker make, PacketCallback take) {
        _fetches.Add(type, {std::move(make), std::move(take)});
    }
    // The answer comes in several packets; the last one is told by answering true. One that goes on listening
    // takes later packets of the kind as well, until another listener takes its place.
    template <class F>
    void AddPaged(PacketType type, Maker make, F take, bool goesOnListening = false) {
        _fetches.Add(type,
                     {std::move(make), nullptr, PageReader(std::function(std::move(take))), goesOnListening});
    }

    // Calls back at once when it was fetched for this player already.
    void RequestCheck(PacketType type, Action end);
    void ForceAddRequest(PacketType type) { _requestList.ForceAdd(type); }  // it has come unasked
    bool IsRequestPacket(PacketType type) const { return _requestList.Contains(type); }
    void Clear(PacketType type) { _requestList.RemoveLast(type); }  // so that it is fetched again
    void ClearRequestList() { _requestList.Clear(); }
    void ReLoginCheck(Action end);  // after a new login

  private:
    using TakePage = std::function<bool(const PacketPtr&)>;
    struct Fetch {
        Maker Make;
        PacketCallback Take;
        OnceRequestManager::TakePage TakePage;  // instead
        bool GoesOnListening = false;
    };

    template <class P>
    static TakePage PageReader(std::function<bool(P&)> take) {
        return [take = std::move(take)](const PacketPtr& packet) {
            P* page = dynamic_cast<P*>(packet.get());
            return page && take(*page);
        };
    }

    void Request(PacketType type, Action end);
    void EndAction();
    void ReLoginPacketCheck();

    NetworkManager& _net;
    NetHost& _host;
    Dict<PacketType, Fetch> _fetches;
    OnceList<PacketType> _requestList;
    Action _requestEndAction;
    ListenerHandle _listener;
    size_t _reLoginCheckIndex = 0;
    Action _reLoginCheckEndAction;
};

}  // namespace vyr
