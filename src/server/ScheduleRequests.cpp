// What runs now, for the screens that ask, and where a player stands who has not begun with it.
#include "net/packets/ServerPackets.h"
#include "server/LocalServer.h"
#include "server/Schedules.h"

namespace vyr {

// ---- bundles: each of their packages can be taken once a day ----

static std::shared_ptr<BundlePackageInstance> BundleOf(PlayerAccount& account, uint32_t scheduleId,
                                                       DateTime now) {
    std::shared_ptr<BundlePackageInstance>& record = account.Bundles.GetOrAdd(scheduleId);
    if (!record) record = std::make_shared<BundlePackageInstance>();
    record->BundleScheduleId = scheduleId;
    record->Refresh(now);
    return record;
}

static void TakePackage(LocalServer& server, Peer& peer, const RequestBundlePackageBuy& order) {
    DateTime now = server.Now();
    auto schedule = server.Schedules().FindOpen<BundlePackageScheduleInstance>(order.BundleScheduleId, now);
    const BundlePackageInfo* bundle =
        schedule ? InfoManager::BundlePackageInfos().Find(schedule->BundlePackageClassId) : nullptr;
    const auto* package = bundle ? bundle->Packages.Find(order.BundlePackageIndex) : nullptr;
    if (!package) throw Refusal{ResultCode::BundlePackageNotFoundSchedule};
    std::shared_ptr<BundlePackageInstance> record = BundleOf(peer.Account(), order.BundleScheduleId, now);
    if (record->IsBought(package->Index)) throw Refusal{ResultCode::BundlePackageAlreadyBought};
    record->SetBought(package->Index);
    ResponseBundlePackageChange change;
    change.BundlePackage = record;
    peer.Push(change);
    Grant grant(peer.Account(), now);
    grant.GiveAll(package->Goods);
    ResponseBundlePackageBuy answer;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

void AddScheduleRequests(LocalServer& server) {
    server.On([&server](Peer& peer, const RequestTitleImageSchedule&) {
        ResponseTitleImageSchedule answer;
        answer.Schedules = server.Schedules().Get<TitleImageScheduleInstance>(server.Now());
        peer.Answer(answer);
    });
}

}  // namespace vyr
