// Matches in real time, and coming back to one.
#include "net/packets/AccountPackets.h"
#include "net/packets/BattlePackets.h"
#include "net/packets/RealPvpPackets.h"
#include "server/LocalServer.h"
#include "server/match/MatchHall.h"

namespace vyr {

void AddRealPvpRequests(LocalServer& server) {
    // Answered when there is an opponent.
    server.On([&server](Peer& peer, const RequestRealPvpStart& order) {
        server.Matches().Wait(peer, order.DeckType);
    });
    server.On([&server](Peer& peer, const RequestRealPvpStartCancel&) {
        server.Matches().StopWaiting(peer.Account().Player->Id);
        peer.Answer(ResponseRealPvpStartCancel());
    });
    // What comes of it goes to all who play.
    server.On([&server](Peer& peer, const RequestBattleOrder& order) {
        server.Matches().Order(peer.Account().Player->Id, order.OrderData);
    });
    // Who only watches goes; who plays gives up instead.
    server.On([&server](Peer& peer, const RequestBattleLeave&) {
        uint32_t playerId = peer.Account().Player->Id;
        if (server.Matches().FindMatch(playerId)) throw Refusal{ResultCode::BattleRoomError};
        server.Matches().StopWatching(playerId);
        peer.Answer(ResponseBattleLeave());
    });
    server.On([&server](Peer& peer, const RequestAccountLoginBattle& order) {
        ResponseAccountLoginBattle answer;
        answer.BattleType = server.Matches().Return(peer.Account().Player->Id, order.BattleId);
        answer.BattleId = order.BattleId;
        peer.Answer(answer);
        server.Matches().TellSetUp(peer);
    });
}

}  // namespace vyr
