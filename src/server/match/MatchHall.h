// Matches in real time: who waits for an opponent, and what is being played. The server runs the same match
// that a game would run itself, sends out what happens, and passes on the orders of its players.
#pragma once
#include "match/rules/VyrBattlePlay.h"
#include "server/Peer.h"

namespace vyr {

class LocalServer;
struct ResponseRealPvpResult;

class MatchHall {
  public:
    explicit MatchHall(LocalServer& server) : _server(server) {}

    struct Side {
        std::shared_ptr<PlayerAccount> Account;
        DeckType Deck{};
    };
    // Of team 1 and 2. Who watches sees all that everybody is told, and can order nothing.
    void Begin(const std::array<Side, 2>& sides, BattleType type, std::vector<uint32_t> watchers = {});
    void StopWatching(uint32_t playerId);

    void Wait(Peer& peer, DeckType deck);  // for an opponent; after some time the computer is one
    void StopWaiting(uint32_t playerId);
    void Order(uint32_t playerId, const IVyrBattleOrder& order);
    uint32_t FindMatch(uint32_t playerId) const;              // 0: none
    BattleType Return(uint32_t playerId, uint32_t battleId);  // Refusal: it is over
    void TellSetUp(Peer& peer);                               // to one who has returned
    void NoteLeft(const Peer& peer);

    void Step();  // each match every 0.08 seconds
    size_t Count() const { return _matches.size(); }
    size_t WaitingCount() const { return _waiting.size(); }

  private:
    struct Visitor {
        uint32_t PlayerId;
        uint32_t RequestId;
        DeckType Deck;
        DateTime Since;
    };
    struct Match {
        uint32_t Id;
        std::array<std::shared_ptr<PlayerAccount>, 2> Players;  // of team 1 and 2
        std::vector<uint32_t> Watchers;
        std::vector<uint32_t> Computers;  // of the players: nobody sits there
        std::unique_ptr<VyrBattlePlay> Battle;
        DateTime NextStep, ShownUntil;  // what was told last
        std::vector<VyrBattleNotice> SetUp;  // who plays
        HashSet<uint32_t> Away{Present};     // who left hears nothing until he is back and asks how it stands
    };

    void DropUnready();
    void FindOpponents();
    void Begin(const Visitor& first, const Visitor* second);  // none: the computer
    void Play(Match& match);
    bool IsLeftToComputer(const Match& match) const;  // its player is away
    void Finish(const Match& match);
    void Reward(const Match& match, PlayerAccount& account, uint8_t team);
    void Tell(Match& match, const VyrBattleNotice& notice, uint32_t onlyPlayerId);
    bool IsHotTime() const;
    void GiveBox(PlayerAccount& account, const ResponseRealPvpResult& before, Peer* peer);
    Match* FindMatchOf(uint32_t playerId);

    LocalServer& _server;
    std::vector<Visitor> _waiting;
    std::vector<std::unique_ptr<Match>> _matches;
    uint32_t _lastId = 0;
};

}  // namespace vyr
