// What a player has done in the small games.
#pragma once
#include "data/records/MiniGachaGameInstance.h"
#include "data/tables/RewardGood.h"
#include "server/KeptFields.h"

namespace vyr {

class LocalServer;
class Peer;

struct MiniGames : SerializeData {
    std::shared_ptr<PlayerMiniGachaGameInstance> Serve = std::make_shared<PlayerMiniGachaGameInstance>();
    List<RewardGoodFixed> Won{Present};         // in the game of the start screen, until it ends
    Dict<int32_t, int32_t> WonCounts{Present};  // by the number of the good
    bool IsStartGameOver = false;               // it is played once
    KEPT_FIELDS(4, Serve, Won, WonCounts, IsStartGameOver)
};

// Other content earns points for the serve game, while it is open. Before the deeds are counted for missions.
void CountForServeGame(const LocalServer& server, Peer& peer);

}  // namespace vyr
