// What a game fetches when a screen first needs it, where the empty answer is not enough.
#include "net/packets/ActEventPackets.h"
#include "net/packets/EventStagePackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/RealPvpPackets.h"
#include "server/LocalServer.h"

namespace vyr {

namespace {

using StageClears = std::vector<std::shared_ptr<StageClearInstance>>;

}  // namespace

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
    // No event runs here, so nothing was cleared in one.
    server.On([](Peer& peer, const RequestEventStageGetMyInfo&) {
        peer.Answer(ResponsePlayerLoadInstanceList(StageClears()));
    });
    server.On([](Peer& peer, const RequestActEventGetMyInfo& order) {
        peer.Push(ResponsePlayerLoadInstanceList(StageClears()));
        ResponseActEventGetMyInfo answer;
        answer.ActEvent = std::make_shared<ActEventInstance>();
        answer.ActEvent->ActEventScheduleId = order.ScheduleId;
        peer.Answer(answer);
    });
}

}  // namespace vyr
