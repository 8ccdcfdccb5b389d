// Who waits for an opponent in real time. One's own tier comes first; the longer somebody waits, the further
// apart the two may be. After some time the computer is his opponent: as soon as he can hope for nobody.
#pragma once
#include <optional>

#include "core/common/DateTime.h"
#include "data/enums/GameEnums.h"

namespace vyr {

class LocalServer;
class Peer;
struct PlayerAccount;

class OpponentSearch {
  public:
    struct Visitor {
        uint32_t PlayerId;
        uint32_t RequestId;
        DeckType Deck;
        DateTime Since;
        double Patience;  // seconds until the computer comes
    };
    struct Pair {
        Visitor First;
        std::optional<Visitor> Second;  // none: the computer
    };

    explicit OpponentSearch(LocalServer& server) : _server(server) {}

    void Begin(Peer& peer, DeckType deck);
    void Stop(uint32_t playerId);
    std::optional<Pair> Find();  // one match after the other
    size_t Count() const { return _waiting.size(); }

  private:
    void DropUnready();
    std::optional<size_t> FindOpponent(const Visitor& visitor) const;  // the place of the nearest one
    bool IsComputerDue(const Visitor& visitor) const;
    double SecondsOf(const Visitor& visitor) const;  // that he has waited
    Visitor Take(size_t place);

    LocalServer& _server;
    std::vector<Visitor> _waiting;  // who came first stands first
};

}  // namespace vyr
