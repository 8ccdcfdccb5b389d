// The unit that an event lets the player recruit.
#include "ServerFixture.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/ActEventInfo.h"
#include "net/packets/ActEventPackets.h"
#include "server/Schedules.h"
#include "server/account/Grant.h"

namespace vyr {
namespace {

// An open event names a unit and the number of its pieces that recruiting takes, and the test
// orders that unit over the network. It orders once with a piece too few, once with all of them
// and once under a schedule that is not open, and checks the answer's code against the units of
// the account on the server.
class EventRequests : public ServerFixture {};

TEST_F(EventRequests, AUnitIsRecruitedForAllOfItsPiecesOnly) {
    auto login = MakeAccount("Mina");
    auto guest = LogIn(login);
    auto account = server->Accounts().Get(login.Id, now);
    auto schedules = server->Schedules().Get<ActEventScheduleInstance>(server->Now());
    ASSERT_FALSE(schedules.empty());
    const ActEventInfo& event = *InfoManager::ActEventInfo().At(schedules[0]->ActEventClassId);
    const ActEventInfo::UnitMake& make = event.UnitMakes.begin()->second;
    // An entry of the right class is not enough, since it may stand for a unit not yet born.
    auto isOwned = [&] {
        for (const auto& [id, unit] : account->Units) {
            if (unit->ClassId() == make.UnitClassId) return unit->IsBorned();
        }
        return false;
    };
    RequestActEventMakeUnit order;
    order.ScheduleId = schedules[0]->Id;
    order.UnitClassId = make.UnitClassId;

    // With a need of 30, say, this gives 29 and the next grant the last one, so the limit itself
    // is tested.
    Grant(*account, now).Give({GoodType::UnitPiece, make.UnitClassId, 0, make.NeedPieceCount - 1});
    EXPECT_NE(guest->Ask(order).Code, ResultCode::Success);
    EXPECT_FALSE(isOwned());
    Grant(*account, now).Give({GoodType::UnitPiece, make.UnitClassId, 0, 1});
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::Success);
    EXPECT_TRUE(isOwned());
    order.ScheduleId = 0;
    EXPECT_EQ(guest->Ask(order).Code, ResultCode::ActEventNotOpenSchedule);
}

}  // namespace
}  // namespace vyr
