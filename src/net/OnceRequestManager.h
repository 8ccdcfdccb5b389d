// What the game fetches once a login, when a screen first needs it: charms, store limits, packages, rooms and
// the like. After a reconnection, whose login begins with an empty player, everything fetched is fetched
// again. Which fetches there are, and what the answers do to the player, is told by client/PlayerFetches.
//
//   OnceRequestManager::GetInstance()->RequestCheck(PacketType::TournamentGetInfo, next);
//
// One fetch runs after another, and whoever asks for one that runs or waits is called at its end too. A
// failed one ends in a popup that restarts the game.
#pragma once
#include <deque>
#include <functional>

#include "data/enums/ResultCode.h"
#include "net/NetworkManager.h"
#include "net/OnceList.h"

namespace vyr {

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
        _fetches.Add(type, {std::move(make), std::move(take), nullptr});
    }
    // The answer comes in several packets. Each packet that comes unasked is offered.
    using Page = NetworkManager::Page;
    using TakePage = NetworkManager::TakePage;
    void AddPaged(PacketType type, Maker make, TakePage take) {
        _fetches.Add(type, {std::move(make), nullptr, std::move(take)});
    }

    // Calls back at once when it was fetched for this player already. While a lost line comes back, only the
    // login fetches, and who else asks is called after it.
    void RequestCheck(PacketType type, Action end);
    void ForceAddRequest(PacketType type);  // it has come unasked
    bool IsFetching() const { return _isRunning; }
    bool IsRequestPacket(PacketType type) const { return _requestList.Contains(type); }
    void Clear(PacketType type) { _requestList.RemoveLast(type); }  // so that it is fetched again
    void ClearRequestList();                                        // the game restarts
    void ReLoginCheck(Action end);                                  // after a new login

  private:
    struct Fetch {
        Maker Make;
        PacketCallback Take;
        OnceRequestManager::TakePage TakePage;  // instead
    };
    struct Waiting {
        PacketType Type{};
        std::vector<Action> Ends;
    };

    void Check(PacketType type, Action end);
    void Request(Waiting waiting);
    void SendNext();
    void End(PacketType type);
    void Fail(ResultCode code);

    NetworkManager& _net;
    NetHost& _host;
    Dict<PacketType, Fetch> _fetches;
    OnceList<PacketType> _requestList;
    std::deque<Waiting> _waiting;  // the first one runs, when one does
    bool _isRunning = false;
};

}  // namespace vyr
