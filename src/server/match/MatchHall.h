// Matches in real time that are being played. The server runs the same match that a game would run itself,
// sends out what happens, and passes on the orders of its players.
#pragma once
#include "match/rules/VyrBattlePlay.h"
#include "server/Peer.h"
#include "server/match/OpponentSearch.h"

namespace vyr {

class LocalServer;

class MatchHall {
  public:
    explicit MatchHall(LocalServer& server) : _server(server), _search(server) {}

    struct Side {
        std::shared_ptr<PlayerAccount> Account;
        DeckType Deck{};
    };
    // Of team 1 and 2. Who watches sees all that everybody is told, and can order nothing.
    void Begin(const std::array<Side, 2>& sides, BattleType type, std::vector<uint32_t> watchers = {});
    void StopWatching(uint32_t playerId);

    void Wait(Peer& peer, DeckType deck);  // for an opponent
    void StopWaiting(uint32_t playerId);
    void Order(uint32_t playerId, const IVyrBattleOrder& order);
    uint32_t FindMatch(uint32_t playerId) const;              // 0: none
    uint32_t FindLeftMatch(uint32_t playerId) const;          // also one that has ended without him since
    void SettleLeft();                                        // what the server before has ended with
    BattleType Return(uint32_t playerId, uint32_t battleId);  // Refusal: it is over
    void TellSetUp(Peer& peer);                               // to one who has returned
    void NoteLeft(const Peer& peer);

    void Step();  // each match every 0.08 seconds
    size_t Count() const { return _matches.size(); }
    size_t WaitingCount() const { return _search.Count(); }

  private:
    // Doubtful: he had stopped waiting when an opponent was found. He may still come.
    enum class Arrival { Expected, Doubtful, Here };
    struct Match {
        uint32_t Id;
        std::array<std::shared_ptr<PlayerAccount>, 2> Players;  // of team 1 and 2
        std::vector<uint32_t> Watchers;
        std::vector<uint32_t> Computers;  // of the players: nobody sits there
        std::unique_ptr<VyrBattlePlay> Battle;
        DateTime NextStep, ShownUntil;   // the notice that was told last
        DateTime ToldAt, AllShownUntil;  // and those that came together with it
        std::array<DateTime, 2> LastOrders;
        std::array<Arrival, 2> Arrivals{};
        std::optional<DateTime> BegunAt;  // when the first of them saw the court
        std::optional<uint32_t> GivenUpBy;
        std::vector<VyrBattleNotice> SetUp;  // who plays
        HashSet<uint32_t> Away{Present};     // who left hears nothing until he is back and asks how it stands
        HashSet<uint32_t> Gone{Present};     // who never came: it is no longer his match

        uint32_t IdOf(size_t side) const { return Players[side]->Player->Id; }
        size_t SideOf(uint32_t playerId) const { return IdOf(0) == playerId ? 0 : 1; }
        bool IsComputer(uint32_t playerId) const { return std::ranges::count(Computers, playerId) > 0; }
    };

    void BeginFound(const OpponentSearch::Pair& pair);
    EventBuffConditionInstance GetConditions(const PlayerAccount& account) const;
    void Play(Match& match);
    void LeaveToComputer(Match& match, uint32_t playerId);
    void NoteRanked(const Match& match, bool isOver = false);
    void NoteLate(Match& match, size_t side);
    bool IsLeftToComputer(const Match& match) const;  // its player is away
    void Finish(Match& match);
    void TellWhyEnded(Match& match);
    void Tell(Match& match, const VyrBattleNotice& notice, uint32_t onlyPlayerId);
    Match* FindMatchOf(uint32_t playerId);

    LocalServer& _server;
    OpponentSearch _search;
    std::vector<std::unique_ptr<Match>> _matches;
    Dict<uint32_t, uint32_t> _missedEnds{Present};  // matches that have ended while their player was away
    uint32_t _lastId = 0;
};

}  // namespace vyr
