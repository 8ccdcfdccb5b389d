// What runs now, for the screens that ask, and where a player stands who has not begun with it.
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
}

}  // namespace vyr
