// Events with stages: what the player has done there, and the unit that can be made.
#include "data/tables/ActEventInfo.h"
#include "net/packets/ActEventPackets.h"
#include "net/packets/EventStagePackets.h"
#include "net/packets/PlayerPackets.h"
#include "server/LocalServer.h"
#include "server/Schedules.h"

namespace vyr {

namespace {

// Trades pieces for a unit while the event is open. The schedule leads to the event's table, and
// only a class listed in its UnitMakes can be made.
void MakeUnit(const LocalServer& server, Peer& peer, const RequestActEventMakeUnit& order) {
    auto event = server.Schedules().FindOpen<ActEventScheduleInstance>(order.ScheduleId, server.Now());
    if (!event) throw Refusal{ResultCode::ActEventNotOpenSchedule};
    const ActEventInfo& info = *InfoManager::ActEventInfo().At(event->ActEventClassId);
    const ActEventInfo::UnitMake* make = info.UnitMakes.Find(order.UnitClassId);
    if (!make) throw Refusal{ResultCode::NotFoundGoods};
    Grant grant(peer.Account(), server.Now());
    // Asked before the pieces are taken: who has the unit already is refused and keeps them.
    if (grant.HasUnit({GoodType::Unit, make->UnitClassId, 0, 1})) throw Refusal{ResultCode::StateError};
    // The price comes first, so if Take throws, no unit has been given. The count comes from the
    // table, not from the request.
    grant.Take({{GoodType::UnitPiece, make->UnitClassId, 0, make->NeedPieceCount}});
    grant.Give({GoodType::Unit, make->UnitClassId, 0, 1});
    ResponseActEventMakeUnit answer;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

}  // namespace

void AddEventRequests(LocalServer& server) {
    server.On([](Peer& peer, const RequestEventStageGetMyInfo& order) {
        peer.Answer(ResponsePlayerLoadInstanceList(
            peer.Account().EventStagesOf(order.EventStageScheduleId).Clears.Values()));
    });
    server.On([](Peer& peer, const RequestActEventGetMyInfo& order) {
        const EventLife& life = peer.Account().ActEventOf(order.ScheduleId);
        // The clears travel in a push of their own, ahead of the answer, which holds only the
        // purse. Both come from the same EventLife of that schedule.
        peer.Push(ResponsePlayerLoadInstanceList(life.Clears.Values()));
        ResponseActEventGetMyInfo answer;
        answer.ActEvent = life.Purse;
        peer.Answer(answer);
    });
    server.On([&server](Peer& peer, const RequestActEventMakeUnit& order) { MakeUnit(server, peer, order); });
}

}  // namespace vyr
