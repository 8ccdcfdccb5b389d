// The server that the game plays against when no other is set: a real peer over loopback sockets, with
// accounts in a file, stages, and matches in real time. It runs on the thread that steps it, which for a game
// is the game's own one: both read the same tables.
//
// Each kind of request has a handler (the *Requests.cpp files). One without a handler is answered with the
// empty answer of its kind, and a line in the log.
#pragma once
#include <set>

#include "core/common/Socket.h"
#include "core/common/SteadyTime.h"
#include "server/Peer.h"
#include "server/WebDesk.h"
#include "server/account/AccountStore.h"

namespace vyr {

class BattleRooms;
class ChatHall;
class MatchHall;
class OnAirLeague;
class Overrides;
class Rivals;
class Schedules;
class ServerInfo;
class WebService;
struct Offer;

class LocalServer {
  public:
    struct Settings {
        std::filesystem::path File;  // of the accounts
        uint16_t GamePort = 0;       // 0: the system chooses one, here and below
        uint16_t WebPort = 0;
        bool HasTutorial = false;  // new players begin with it
    };

    explicit LocalServer(Settings settings);
    ~LocalServer();

    // Takes what has come, answers it, and plays the matches on. It may wait for so many seconds until
    // something happens.
    void Step(DateTime now, double waitSeconds = 0);

    uint16_t GamePort() const { return _listener.LocalPort(); }
    std::string WebAddress() const { return _webDesk.Address(); }
    // Sends the game that reads these settings here, or to another server.
    void UseFor(ServerInfo& servers) const { SendTo(servers, GamePort(), WebAddress()); }
    static void SendTo(ServerInfo& servers, int32_t gamePort, const std::string& webAddress);

    // The next request of this kind gets that code for an answer.
    void RefuseNext(PacketType type, ResultCode code) { _refusals.Set(type, code); }
    void RefuseNothing() { _refusals.Clear(); }  // any more

    // A file of the content server, by its web path. There is no patch until a list of one is offered.
    void Offer(const std::string& path, std::string contents) { _webDesk.Offer(path, std::move(contents)); }

    // Who answers questions to a path of the web service. He never fails; nobody hears of what isn't kept.
    void OnWeb(const std::string& path, WebDesk::Answer answer);

    // ---- for the handlers ----

    // server.On([](Peer& peer, const RequestStageEnter& order) { … }); who needs the time takes it as the third
    // one: DateTime now.
    template <class F>
    void On(F handler) {
        Add(std::function(std::move(handler)));
    }

    uint32_t HostId = 0;  // who plays in the program that the server ends with

    DateTime Now() const { return _now; }
    // Goes on evenly whatever happens to the clock: what waits is reckoned by it.
    DateTime Steady() const { return _steady.Now(); }
    AccountStore& Accounts() { return _accounts; }
    MatchHall& Matches() { return *_matches; }
    WebService& Web() { return *_web; }
    vyr::Rivals& Rivals() { return *_rivals; }
    ChatHall& Chat() { return *_chat; }
    OnAirLeague& League() { return *_league; }
    const vyr::Schedules& Schedules() const { return *_schedules; }
    const vyr::Overrides& Overrides() const { return *_overrides; }
    const std::vector<vyr::Offer>& Offers() const { return _offers; }
    // One who is here already is sent away.
    void LogIn(Peer& peer, std::shared_ptr<PlayerAccount> account);
    void LogOut(Peer& peer);
    void TellNews(Peer& peer);  // what the player's deeds bring him further; after each request by itself
    std::shared_ptr<Peer> FindPeer(uint32_t playerId) const;  // none: that player is not here
    size_t PlayerCount() const { return _players.size(); }    // of those who are here

  private:
    using Handler = std::function<void(Peer& peer, const IPacketData& order)>;

    template <class P>
    void Add(std::function<void(Peer&, const P&)> handler) {
        _handlers.Add(P::Type, [handler = std::move(handler)](Peer& peer, const IPacketData& order) {
            handler(peer, static_cast<const P&>(order));
        });
    }
    template <class P>
    void Add(std::function<void(Peer&, const P&, DateTime)> handler) {
        Add(std::function<void(Peer&, const P&)>(
            [this, handler = std::move(handler)](Peer& peer, const P& order) {
                handler(peer, order, _now);
            }));
    }
    void TakeVisitors();
    void Serve(uint64_t key, bool canRead);
    void TakeRequest(Peer& peer, ConstBytes body);
    void AnswerEmpty(Peer& peer, const IPacketData& order);
    void FlushAll();
    void End(uint64_t key);
    void SendSignsOfLife();

    DateTime _now;
    SteadyTime _steady;
    AccountStore _accounts;
    std::unique_ptr<vyr::Schedules> _schedules;
    std::unique_ptr<vyr::Overrides> _overrides;
    std::vector<vyr::Offer> _offers;
    std::unique_ptr<vyr::Rivals> _rivals;
    Dict<PacketType, Handler> _handlers;
    Dict<PacketType, ResultCode> _refusals;
    std::unique_ptr<MatchHall> _matches;
    std::unique_ptr<BattleRooms> _rooms;
    std::unique_ptr<WebService> _web;
    std::unique_ptr<ChatHall> _chat;
    std::unique_ptr<OnAirLeague> _league;

    Waiter _waiter;
    Socket _listener;
    Dict<uint64_t, std::shared_ptr<Peer>> _peers;    // by the key of their events
    Dict<uint32_t, std::shared_ptr<Peer>> _players;  // those who are logged in, by their id
    uint64_t _lastKey = 0;
    DateTime _nextSignOfLife;
    WebDesk _webDesk;  // its thread wakes this one
};

// What each file of handlers brings.
void AddAccountRequests(LocalServer& server);
void AddLoginRequests(LocalServer& server);
void AddFetchRequests(LocalServer& server);
void AddStageRequests(LocalServer& server);
void AddMissionRequests(LocalServer& server);
void AddUnitRequests(LocalServer& server);
void AddMailRequests(LocalServer& server);
void AddTutorialRequests(LocalServer& server);
void AddRewardRequests(LocalServer& server);
void AddRealPvpRequests(LocalServer& server);
void AddDayDungeonRequests(LocalServer& server);
void AddTournamentRequests(LocalServer& server);
void AddDailyRequests(LocalServer& server);
void AddPvpRequests(LocalServer& server);
void AddSeasonRequests(LocalServer& server);
void AddTimeBoxRequests(LocalServer& server);
void AddScheduleRequests(LocalServer& server);
void AddMiniGameRequests(LocalServer& server);
void AddPackageRequests(LocalServer& server);
void AddCheerRequests(LocalServer& server);
void AddGachaRequests(LocalServer& server);
void AddStoreRequests(LocalServer& server);
void AddRoomRequests(LocalServer& server);
void AddClanRequests(LocalServer& server);
void AddEventRequests(LocalServer& server);
void AddCheatRequests(LocalServer& server);

}  // namespace vyr
