// What runs now, for the screens that ask, and where a player stands who has not begun with it.
#include "data/records/EventInstances.h"
#include "data/records/MiniGachaGameInstance.h"
#include "data/records/StoreInstances.h"
#include "net/packets/BundlePackagePackets.h"
#include "net/packets/MiniGachaGamePackets.h"
#include "net/packets/QuestMissionPackets.h"
#include "net/packets/ServerPackets.h"
#include "server/LocalServer.h"
#include "server/Schedules.h"

namespace vyr {

void AddScheduleRequests(LocalServer& server) {
    server.On([&server](Peer& peer, const RequestTitleImageSchedule&) {
        ResponseTitleImageSchedule answer;
        answer.Schedules = server.Schedules().Get<TitleImageScheduleInstance>(server.Now());
        peer.Answer(answer);
    });
    server.On([](Peer& peer, const RequestMiniGachaGameGetMine& order) {
        ResponseMiniGachaGameGetMine answer;
        answer.MiniGame = std::make_shared<PlayerMiniGachaGameInstance>();
        answer.MiniGame->ScheduleId = order.ScheduleId;
        peer.Answer(answer);
    });
    server.On([&server](Peer& peer, const RequestBundlePackageGetMine& order) {
        ResponseBundlePackageGetMine answer;
        answer.BundlePackage = std::make_shared<BundlePackageInstance>();
        answer.BundlePackage->BundleScheduleId = order.BundlePackageScheduleId;
        answer.BundlePackage->ResetDate = server.Now();
        peer.Answer(answer);
    });
}

}  // namespace vyr
