// What a game fetches when a screen first needs it, where the empty answer is not enough.
#include "data/records/MyRoomInstances.h"
#include "data/records/StoreInstances.h"
#include "net/packets/MyRoomPackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/RealPvpPackets.h"
#include "net/packets/StorePackets.h"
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
    // The records of a player who has not begun with any of it: screens need them all the same.
    server.On([](Peer& peer, const RequestStoreGetPlayerShop&) {
        ResponseStoreGetPlayerShop answer;
        answer.PlayerShop = std::make_shared<PlayerShopInstance>();
        peer.Answer(answer);
    });
    server.On([&server](Peer& peer, const RequestStoreGetRandomGoods&) {
        ResponseStoreGetRandomGoods answer;
        answer.IsEndPage = true;
        answer.CheckDate = server.Now();
        peer.Answer(answer);
    });
    server.On([&server](Peer& peer, const RequestMyRoomGetMyRooms&) {
        ResponseMyRoomGetMyRooms answer;
        answer.MyRoomProperty = std::make_shared<MyRoomProperty>();
        answer.MyRoomProperty->LatestRewardTimeId = MyRoomProperty::GetTimeId(server.Now());
        answer.MyRooms.Make();
        peer.Answer(answer);
    });
}

}  // namespace vyr
