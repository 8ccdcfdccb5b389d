// Events with stages of their own: what the player has cleared in them, and the unit that an event lets one
// make.
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/ActEventInfo.h"
#include "data/tables/EventStageInfo.h"
#include "net/packets/ActEventPackets.h"
#include "net/packets/EventStagePackets.h"
#include "net/packets/PlayerPackets.h"
#include "server/Grant.h"
#include "server/LocalServer.h"
#include "server/Schedules.h"

namespace vyr {

namespace {

using StageClears = std::vector<std::shared_ptr<StageClearInstance>>;

// Stages without a clear add nothing, so the list is empty for a player who has cleared none of
// them.
void AddClears(StageClears& clears, const PlayerAccount& account, const Array<ActInfo::ActStage>& stages) {
    for (const ActInfo::ActStage& stage : stages) {
        if (const auto* clear = account.StageClears.Find(stage.StageClassId)) clears.push_back(*clear);
    }
}

// None when it doesn't run.
const ActEventInfo* FindActEvent(const LocalServer& server, uint32_t scheduleId) {
    // The order names only a schedule; which event it means comes from the open schedule itself.
    auto schedule = server.Schedules().FindOpen<ActEventScheduleInstance>(scheduleId, server.Now());
    return schedule ? InfoManager::ActEventInfo().At(schedule->ActEventClassId) : nullptr;
}

void MakeUnit(LocalServer& server, Peer& peer, const RequestActEventMakeUnit& order) {
    const ActEventInfo* event = FindActEvent(server, order.ScheduleId);
    if (!event) throw Refusal{ResultCode::ActEventNotOpenSchedule};
    const auto* make = event->UnitMakes.Find(order.UnitClassId);
    // Both checks come before the Grant is made, so a refused order leaves the account untouched.
    if (!make) throw Refusal{ResultCode::StateError};
    Grant grant(peer.Account(), server.Now());
    // The pieces go first: if Take throws, no unit is given.
    grant.Take({{GoodType::UnitPiece, order.UnitClassId, 0, make->NeedPieceCount}});
    // Asks for Unit and not UnitOrPiece, so GiveUnit marks the unit as born and adds no pieces.
    grant.Give({GoodType::Unit, order.UnitClassId, 0, 1});
    ResponseActEventMakeUnit answer;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

}  // namespace

void AddEventRequests(LocalServer& server) {
    server.On([&server](Peer& peer, const RequestEventStageGetMyInfo& order) {
        StageClears clears;
        auto schedule =
            server.Schedules().FindOpen<EventStageScheduleInstance>(order.EventStageScheduleId, server.Now());
        // A closed or unknown schedule is no refusal here: the player gets an empty list.
        if (schedule)
            AddClears(clears, peer.Account(),
                      InfoManager::EventStageInfos().At(schedule->EventStageClassId)->Stages);
        peer.Answer(ResponsePlayerLoadInstanceList(clears));
    });
    server.On([&server](Peer& peer, const RequestActEventGetMyInfo& order) {
        StageClears clears;
        if (const ActEventInfo* event = FindActEvent(server, order.ScheduleId)) {
            // The stages of all categories go into one list, without a mark of which category they
            // came from.
            for (const auto& [id, category] : event->EventCategories)
                AddClears(clears, peer.Account(), category.Stages);
        }
        // The clears travel in a push of their own before the answer, which only returns the
        // schedule's id. Both are sent even when the event isn't running.
        peer.Push(ResponsePlayerLoadInstanceList(clears));
        ResponseActEventGetMyInfo answer;
        answer.ActEvent = std::make_shared<ActEventInstance>();
        answer.ActEvent->ActEventScheduleId = order.ScheduleId;
        peer.Answer(answer);
    });
    // MakeUnit may throw a Refusal; the server's TakeRequest catches it and sends its code to the
    // peer.
    server.On([&server](Peer& peer, const RequestActEventMakeUnit& order) { MakeUnit(server, peer, order); });
}

}  // namespace vyr
