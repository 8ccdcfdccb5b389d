// What a game fetches when a screen first needs it, where the empty answer is not enough.
#include "net/packets/PlayerPackets.h"
#include "net/packets/RealPvpPackets.h"
#include "server/LocalServer.h"

namespace vyr {

void AddFetchRequests(LocalServer& server) {
    server.On([](Peer& peer, const RequestPlayerGetCharm&) {
        peer.PushPages(peer.Account().Charms.Values(), [](auto page, bool isLast) {
            ResponsePlayerGetCharm charms;
            charms.IsEndPage = isLast;
            charms.CharmList = std::move(page);
            return charms;
        });
    });
    server.On([](Peer& peer, const RequestRealPvpEmoticonGetList&) {
        peer.PushPages(peer.Account().Emoticons.Values(),
                       [](auto page, bool) { return ResponsePlayerLoadInstanceList(page); });
    });
}

}  // namespace vyr
