/*
 * Runs the game server on this machine: it accepts connections, hands each request to the handler
 * for its packet type and answers web requests. Step drives everything and must be called again
 * and again. It takes in what has arrived, moves matches and rooms on, saves the accounts and only
 * then sends what the peers have waiting. _peers holds every connection by key, _players only
 * those logged in, by player id; LogIn, LogOut and End keep the two in step.
 */
#include "server/LocalServer.h"

#include "core/common/Log.h"
#include "data/tables/ServerInfo.h"
#include "net/packets/QuestPackets.h"
#include "net/packets/ServerPackets.h"
#include "server/EmptyAnswer.h"
#include "server/Overrides.h"
#include "server/Schedules.h"
#include "server/WebService.h"
#include "server/account/Missions.h"
#include "server/account/PlatformPage.h"
#include "server/clan/ChatHall.h"
#include "server/clan/Clans.h"
#include "server/league/OnAirLeague.h"
#include "server/league/Rivals.h"
#include "server/league/TvUnitGrowth.h"
#include "server/match/BattleRooms.h"
#include "server/match/MatchHall.h"
#include "server/shop/Offer.h"
#include "server/shop/Packages.h"

namespace vyr {

namespace {

// Peers get their keys from ++_lastKey and must never get this one, or Step would take their
// events for new visitors.
constexpr uint64_t ListenerKey = 0;
constexpr int32_t SecondsBetweenSigns = 10;

}  // namespace

// Several parts receive *this while the server is still being built, so their constructors must
// not use members that are initialised after them.
LocalServer::LocalServer(Settings settings)
    : _accounts(std::move(settings.File)),
      _schedules(std::make_unique<vyr::Schedules>()),
      _overrides(std::make_unique<vyr::Overrides>()),
      _offers(Offer::ReadAll()),
      _rivals(std::make_unique<vyr::Rivals>()),
      _matches(std::make_unique<MatchHall>(*this)),
      _rooms(std::make_unique<BattleRooms>(*this)),
      _web(std::make_unique<WebService>(*this)),
      _chat(std::make_unique<ChatHall>(*this)),
      _league(std::make_unique<OnAirLeague>()),
      _listener(Socket::Listen(NetAddress::Loopback(settings.GamePort))),
      _webDesk(settings.WebPort, [this] { _waiter.Wake(); }) {
    _accounts.HasTutorial = settings.HasTutorial;
    _accounts.IsSignedIn = [this](const std::string& socialId) {
        // Looks through all connections, because a peer can have a social id before a player is
        // logged in.
        return std::ranges::any_of(_peers.Values(),
                                   [&](const auto& peer) { return peer->SocialId() == socialId; });
    };
    if (!_listener.IsOpen()) throw Error("port " + std::to_string(settings.GamePort) + " is taken");
    _waiter.Watch(_listener, ListenerKey);
    OnWeb("/api/values", [this](const std::string& text) { return _web->Answer(text); });
    OnWeb(ChatHall::Path, [this](const std::string& text) { return _chat->Answer(text); });
    // A new page is made for each request, so it carries nothing over to the next.
    OnWeb(PlatformOrder::Path,
          [this](const std::string& text) { return PlatformPage(_accounts).Answer(text); });
    Offer("/patch/list", "{}");
    _web->OfferFiles();
    // These calls fill the tables of handlers. A packet type that none of them registers ends in
    // AnswerEmpty.
    AddAccountRequests(*this);
    AddLoginRequests(*this);
    AddFetchRequests(*this);
    AddStageRequests(*this);
    AddMissionRequests(*this);
    AddUnitRequests(*this);
    AddMailRequests(*this);
    AddTutorialRequests(*this);
    AddRewardRequests(*this);
    AddRealPvpRequests(*this);
    AddDayDungeonRequests(*this);
    AddTournamentRequests(*this);
    AddDailyRequests(*this);
    AddPvpRequests(*this);
    AddSeasonRequests(*this);
    AddTimeBoxRequests(*this);
    AddScheduleRequests(*this);
    AddMiniGameRequests(*this);
    AddPackageRequests(*this);
    AddCheerRequests(*this);
    AddGachaRequests(*this);
    AddStoreRequests(*this);
    AddRoomRequests(*this);
    AddClanRequests(*this);
    AddEventRequests(*this);
    AddCheatRequests(*this);
    AddFriendMessages(*this, *_web);
    AddRankMessages(*this, *_web);
    AddClanMessages(*this, *_web);
    AddChatMessages(*this, *_web);
    AddOnAirMessages(*this, *_web);
}

// Whoever still plays has played until now.
LocalServer::~LocalServer() {
    for (const auto& peer : _players.Values()) {
        try {
            LogOut(*peer);
        } catch (const std::exception& error) {
            Log::Warning(std::string("the server ends without logging somebody out: ") + error.what());
        }
        _accounts.NoteChange();
    }
}

void LocalServer::OnWeb(const std::string& path, WebDesk::Answer answer) {
    _webDesk.On(path, [this, answer = std::move(answer)](const std::string& text) {
        std::string result = answer(text);
        // The web keeps the rule that Step has for the game: when saving fails, the result is held
        // back and an empty text goes out.
        return _accounts.Save() ? result : "";
    });
}

void LocalServer::SendTo(ServerInfo& servers, int32_t gamePort, const std::string& webAddress) {
    servers.GameServer.SetHostName("127.0.0.1");
    servers.GameServer.SetTcpPort(gamePort);
    servers.WebServer.SetAddress(webAddress);
    servers.EntranceServer.SetAddress(webAddress);
    servers.CdnServer.SetAddress(webAddress);
}

void LocalServer::Step(DateTime now, double waitSeconds) {
    // The time is set once, so everything that happens in this step sees the same now.
    _now = now;
    _steady.GoOnTo(now);
    for (const Waiter::Event& event : _waiter.Wait(_waiter.Now() + waitSeconds)) {
        if (event.Key == ListenerKey)
            TakeVisitors();
        else
            Serve(event.Key, event.CanRead);
    }
    _webDesk.Serve();
    _matches->Step();
    _rooms->Step();
    SendSignsOfLife();
    if (_accounts.Save()) FlushAll();  // nobody hears of what isn't kept
    GrowTvUnits(*_league, _accounts, _now);
}

void LocalServer::TakeVisitors() {
    for (Socket socket = _listener.Accept(); socket.IsOpen(); socket = _listener.Accept()) {
        // Watched before the move, which leaves this socket empty.
        _waiter.Watch(socket, ++_lastKey);
        _peers.Add(_lastKey, std::make_shared<Peer>(std::move(socket)));
    }
}

void LocalServer::Serve(uint64_t key, bool canRead) {
    std::shared_ptr<Peer> peer = _peers.At(key);
    // A peer that can only be written to needs nothing here: FlushAll at the end of the step sends
    // its rest.
    if (!canRead) return;
    try {
        if (peer->Receive([&](ConstBytes body) { TakeRequest(*peer, body); })) return;
    } catch (const Error& error) {
        Log::Warning(std::string("the server closes a connection: ") + error.what());
    }
    // Reached when Receive returns false as well as after an error, so either way the player is
    // logged out.
    End(key);
}

void LocalServer::TakeRequest(Peer& peer, ConstBytes body) {
    int32_t index = 0;
    // Stands outside the try: without a packet id there is no request to refuse, and an Error goes
    // on to Serve, which closes the connection.
    RequestPacket request = RequestPacket::Deserialize(body, index);
    PacketType type = request.Data->DataType();
    peer.BeginRequest(request.PacketId);
    try {
        if (peer.IsLoggedIn()) Clans(_accounts, _now).RefreshBonuses(peer.Account());
        if (const ResultCode* code = _refusals.Find(type)) {
            // The code is copied first, because it points into the entry that is removed next.
            // Each of these refusals strikes once; the next request of that type reaches its
            // handler.
            Refusal refusal{*code};
            _refusals.Remove(type);
            throw refusal;
        }
        const Handler* handler = _handlers.Find(type);
        handler ? (*handler)(peer, *request.Data) : AnswerEmpty(peer, *request.Data);
    } catch (const Refusal& refusal) {
        peer.Refuse(refusal.Code);
    } catch (const std::exception& error) {
        Log::Error("the server fails at " + request.Data->Name() + ": " + error.what());
        peer.Refuse(ResultCode::StateError);
    }
    // Has a try of its own, so that trouble with the news can't add a refusal to a request already
    // answered. News is told after a refusal, too.
    try {
        if (peer.IsLoggedIn()) TellNews(peer);
    } catch (const std::exception& error) {
        Log::Error("the server fails at the news after " + request.Data->Name() + ": " + error.what());
    }
    // Noted even after a refusal, since a handler may have changed something before it threw.
    _accounts.NoteChange();
}

void LocalServer::TellNews(Peer& peer) {
    constexpr size_t pageSize = 10;
    TellPackageNews(*this, peer);
    CountForServeGame(*this, peer);
    ResponseQuestProgress page;
    for (const auto& quest : Missions(peer.Account(), _now).Count()) {
        page.Quests.push_back(quest);
        // With 23 quests the pages hold 10, 10 and 3; with 20 there are two, and the check after
        // the loop prevents an empty third.
        if (page.Quests.size() < pageSize) continue;
        peer.Push(page);
        page.Quests.clear();
    }
    if (!page.Quests.empty()) peer.Push(page);
    peer.TellMails();
}

void LocalServer::AnswerEmpty(Peer& peer, const IPacketData& order) {
    Log::Info("the server has no answer of its own to " + order.Name());
    PacketPtr answer = Packet::MakeResponsePacket(order.DataType());
    EmptyAnswer empty;
    // Not every request type needs to have a response; without one, success goes out with no data.
    if (answer) answer->VisitFields(empty);
    peer.Send({ResultCode::Success, peer.RequestId(), answer});
}

void LocalServer::SendSignsOfLife() {
    if (Steady() < _nextSignOfLife) return;
    // Counted from now and not from the time it was due, so a late step sends one sign and not
    // several in a row.
    _nextSignOfLife = Steady().AddSeconds(SecondsBetweenSigns);
    for (const auto& [key, peer] : _peers) {
        if (peer->IsLoggedIn()) peer->Push(ResponseHeartbeat());
    }
}

void LocalServer::FlushAll() {
    std::vector<uint64_t> ended;
    for (const auto& [key, peer] : _peers) {
        if (!peer->HasMore()) continue;
        if (peer->Flush())
            _waiter.Watch(peer->Connection(), key, peer->HasMore());
        else
            ended.push_back(key);
    }
    // End removes from _peers, which the loop above is still walking through, so it has to wait
    // until here.
    for (uint64_t key : ended) End(key);
}

void LocalServer::End(uint64_t key) {
    // This pointer keeps the peer alive after its removal, for LogOut.
    std::shared_ptr<Peer> peer = _peers.At(key);
    _peers.Remove(key);
    if (peer->IsLoggedIn()) LogOut(*peer);
}

void LocalServer::LogOut(Peer& peer) {
    PlayerInstance& player = *peer.Account().Player;
    uint32_t playerId = player.Id;
    player.DailyProperty->PauseAt(_now);
    peer.Account().IsHere = false;
    _matches->NoteLeft(peer);
    _rooms->Leave(playerId);
    _players.Remove(playerId);
    // Comes last: player and peer.Account() are used up to here, and this takes the account from
    // the peer.
    peer.LogIn(nullptr);
}

void LocalServer::LogIn(Peer& peer, std::shared_ptr<PlayerAccount> account) {
    uint32_t playerId = account->Player->Id;
    std::shared_ptr<Peer> other = FindPeer(playerId);
    if (other && other.get() != &peer) {
        // The older connection must go before the new one is entered: LogOut clears IsHere and
        // removes the player's id from _players, which would undo the lines below.
        LogOut(*other);
        other->Send({ResultCode::DuplicateLoginNew, 0, nullptr});
        other->Close();
    }
    // The peer may have been playing another account, or this same one; it is logged out for the
    // same reason.
    if (peer.IsLoggedIn()) LogOut(peer);
    account->IsHere = true;
    peer.LogIn(std::move(account));
    _players.Set(playerId, peer.shared_from_this());
}

std::shared_ptr<Peer> LocalServer::FindPeer(uint32_t playerId) const {
    const std::shared_ptr<Peer>* peer = _players.Find(playerId);
    return peer ? *peer : nullptr;
}

}  // namespace vyr
