// Packages: their sale, those that go on giving, free bundles, and offers for one player.
#include "data/tables/BundlePackageInfo.h"
#include "data/tables/PackageInfo.h"
#include "net/packets/BundlePackagePackets.h"
#include "net/packets/PackagePackets.h"
#include "net/packets/StepPackagePackets.h"
#include "server/LocalServer.h"
#include "server/Schedules.h"
#include "server/shop/Offer.h"
#include "server/shop/Packages.h"

namespace vyr {

namespace {

using StepType = StepPackageInfo::StepPackageType;

void TellSteps(Peer& peer, const std::shared_ptr<StepPackageInstance>& steps) {
    ResponseStepPackageNotice push;
    push.StepPackage = steps;
    peer.Push(push);
}

// ---- what is for sale ----

std::shared_ptr<PackageScheduleInstance> FindSchedule(const LocalServer& server, const PlayerAccount& account,
                                                      int32_t packageClassId) {
    // A schedule above the player's level is passed over, not refused, because a later one for the
    // same package may suit him. The first that fits wins, and null means that the package is not
    // on sale for him.
    for (const auto& schedule : server.Schedules().GetOpen<PackageScheduleInstance>(server.Now())) {
        bool isIt = schedule->PackageClassId == packageClassId;
        if (isIt && schedule->PlayerLevel <= account.Player->Level()) return schedule;
    }
    return nullptr;
}

// Gives the offer while it can still be used: not bought, and before ExpireDate, which itself is
// already too late. With null the callers turn to the schedules.
std::shared_ptr<PackagePopupInstance> FindOffer(const PlayerAccount& account, int32_t packageClassId,
                                                DateTime now) {
    const auto* offer = account.Packages->Offers.Find(packageClassId);
    return offer && !(*offer)->IsBoughtAlready() && now < (*offer)->ExpireDate ? *offer : nullptr;
}

// Finds or makes the record of purchases and brings its count up to date for the schedule's reset
// type and version. Both the check and the booking of a sale come through here, so neither works
// with a count from a period that is over. The record stays in the account even if the sale is
// refused afterwards.
PackageInstance& RecordOf(const LocalServer& server, PlayerAccount& account,
                          const PackageScheduleInstance& schedule) {
    // The key is the schedule's package id, not the package class that FindSchedule looks for.
    auto& record = account.Packages->Bought.GetOrAdd(schedule.PackageId);
    if (!record) record = std::make_shared<PackageInstance>();
    record->PackageId = schedule.PackageId;
    record->RefreshBuyCount(schedule.ResetType, server.Now(), schedule.BuyVer,
                            server.Schedules().Get<ActEventScheduleInstance>(server.Now()));
    return *record;
}

// A step package is sold one at a time: any other count is refused with the same code as one that
// was already bought.
void CheckSteps(const PlayerAccount& account, int32_t classId, int32_t count) {
    const StepPackageInfo& info = *InfoManager::StepPackageInfos().At(classId);
    ResultCode check = count == 1 ? StepPackageInstance::CanBuy(account.Packages->Steps, info)
                                  : ResultCode::StepPackageAlreadyBuy;
    if (check != ResultCode::Success) throw Refusal{check};
}

// ---- offers ----

void TellOffer(Peer& peer, const std::shared_ptr<PackagePopupInstance>& offer) {
    ResponsePackagePopupOpen push;
    push.PackagePopup = offer;
    peer.Push(push);
}

// ---- bundles ----

std::shared_ptr<BundlePackageInstance> FindBundle(const LocalServer& server, PlayerAccount& account,
                                                  uint32_t scheduleId) {
    // The record is made on first sight, not only on a purchase, and refreshed on each call, so
    // callers can ask it what is bought without a further step.
    auto& bundle = account.Packages->Bundles.GetOrAdd(int64_t{scheduleId});
    if (!bundle) bundle = std::make_shared<BundlePackageInstance>();
    bundle->BundleScheduleId = scheduleId;
    bundle->Refresh(server.Now());
    return bundle;
}

// Nothing is paid here. What limits the player is the mark for each index in his bundle, which is
// tested after FindBundle has refreshed it and set before the goods are given.
void BuyFromBundle(const LocalServer& server, Peer& peer, const RequestBundlePackageBuy& order) {
    using Schedule = BundlePackageScheduleInstance;
    auto schedule = server.Schedules().FindOpen<Schedule>(order.BundleScheduleId, server.Now());
    if (!schedule) throw Refusal{ResultCode::BundlePackageNotFoundSchedule};
    const auto& packages = InfoManager::BundlePackageInfos().At(schedule->BundlePackageClassId)->Packages;
    const auto* package = packages.Find(order.BundlePackageIndex);
    if (!package) throw Refusal{ResultCode::NotFoundGoods};
    std::shared_ptr<BundlePackageInstance> bundle =
        FindBundle(server, peer.Account(), order.BundleScheduleId);
    if (bundle->IsBought(package->Index)) throw Refusal{ResultCode::BundlePackageAlreadyBought};
    bundle->SetBought(package->Index);
    Grant grant(peer.Account(), server.Now(), LogActionType::BundlePackageBuy);
    grant.GiveAll(package->Goods);

    ResponseBundlePackageChange push;  // the game looks it up when the answer comes
    push.BundlePackage = bundle;
    peer.Push(push);
    ResponseBundlePackageBuy answer;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// ---- step packages ----

// All that were reached at once.
void TakeSteps(Peer& peer, const RequestStepPackageTakeReward& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const auto* found = account.Packages->Steps.Find(order.StepPackageClassId);
    if (!found) throw Refusal{ResultCode::NotFoundStepPackage};
    std::shared_ptr<StepPackageInstance> steps = *found;
    if (steps->IsCompletePackage()) throw Refusal{ResultCode::StepPackageAlreadyComplete};
    // NextRewardStep says how many steps will have been rewarded afterwards. It must lie beyond
    // RewardProgress, so a repeated request brings nothing twice.
    if (order.NextRewardStep <= steps->RewardProgress) throw Refusal{ResultCode::StepPackageRewardStepError};
    const auto& rewards = InfoManager::StepPackageInfos().At(steps->ClassId)->StepRewards;
    // The size is tested first and keeps the index within the list. Only the last step asked for
    // is compared with Progress; the ones before it are taken to be reached as well.
    if (order.NextRewardStep > rewards.size() || rewards[order.NextRewardStep - 1u].Step > steps->Progress)
        throw Refusal{ResultCode::StepPackageCanNotReward};
    Grant grant(account, now, LogActionType::StepPackageReward);
    // RewardProgress is both the number of steps taken and the index of the next one. With 2 taken
    // and 4 asked for, the rewards at index 2 and 3 are given.
    while (steps->RewardProgress < order.NextRewardStep)
        grant.GiveAll(rewards[steps->RewardProgress++].Rewards);
    TellSteps(peer, steps);
    ResponseStepPackageTakeReward answer;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

}  // namespace

// Tells whether each good of a store row may be sold. An offer is asked before the schedules and
// serves only a single purchase. Two or more pieces always need an open schedule with enough left
// in its count. RecordOf may create or reset a record here, so this is not a pure test.
void CheckPackageSale(const LocalServer& server, PlayerAccount& account, const RewardGoodFixed& good,
                      int32_t count) {
    if (good.Type == GoodType::StepPackage) return CheckSteps(account, good.TypeValue, count);
    if (good.Type != GoodType::Package) return;
    if (count == 1 && FindOffer(account, good.TypeValue, server.Now())) return;
    auto schedule = FindSchedule(server, account, good.TypeValue);
    if (!schedule) throw Refusal{ResultCode::PackageExpired};
    if (!RecordOf(server, account, *schedule).CanBuy(*schedule, count))
        throw Refusal{ResultCode::PackageCanNotBuyMore};
}

// Books the sale by the same choices as CheckPackageSale: step package, then offer, then schedule.
// It must follow a successful check with the same good and count, because the schedule is used
// below without testing that one was found.
void NotePackageSale(const LocalServer& server, Peer& peer, const RewardGoodFixed& good, int32_t count) {
    PlayerAccount& account = peer.Account();
    if (good.Type == GoodType::StepPackage) {
        auto steps = std::make_shared<StepPackageInstance>();
        steps->ClassId = good.TypeValue;
        bool isDaily =
            InfoManager::StepPackageInfos().At(good.TypeValue)->PackageType == StepType::DailyLogin;
        // A daily package starts at 1, so the day of the purchase counts as its first. One that
        // goes by level starts at the player's level, so steps he has passed long ago can be taken
        // at once.
        steps->Progress = isDaily ? 1 : account.Player->Level();
        // Stored by class: a package bought anew takes the place of the old record.
        return TellSteps(peer, account.Packages->Steps.Set(steps->ClassId, steps));
    }
    if (good.Type != GoodType::Package) return;
    if (auto offer = count == 1 ? FindOffer(account, good.TypeValue, server.Now()) : nullptr) {
        // The date marks the offer as used, and FindOffer looks for that. This sale does not count
        // against the schedule's limit.
        offer->BuyDate = server.Now();
        return TellOffer(peer, offer);
    }
    ResponsePackageChangeMine push;
    const auto schedule = FindSchedule(server, account, good.TypeValue);
    PackageInstance& record = RecordOf(server, account, *schedule);
    // Added as a wider number and capped at 255, since the result is cast to a byte: 250 and 10
    // give 255, where the cast alone would leave 4.
    record.BuyCount = static_cast<uint8_t>(std::min(record.BuyCount + count, 255));
    record.LastBuyDate = server.Now();
    // Here the shared pointer is needed, and RecordOf gave only a reference to what it holds.
    push.Package = account.Packages->Bought.At(schedule->PackageId);
    peer.Push(push);
}

// Moves daily packages one step on and leaves the others alone. It keeps no date of its own, so
// the caller must see to it that it runs once for each day.
void CountPackageDay(Peer& peer) {
    for (const auto& steps : peer.Account().Packages->Steps.Values()) {
        if (InfoManager::StepPackageInfos().At(steps->ClassId)->PackageType != StepType::DailyLogin) continue;
        steps->Progress++;
        TellSteps(peer, steps);
    }
}

// Safe to repeat: steps are told only when the level has changed, and an offer that was opened
// before is skipped. It compares with the present state, so several levels gained at once need no
// special care.
void TellPackageNews(const LocalServer& server, Peer& peer) {
    PlayerAccount& account = peer.Account();
    for (const auto& steps : account.Packages->Steps.Values()) {
        bool isOfLevel =
            InfoManager::StepPackageInfos().At(steps->ClassId)->PackageType == StepType::PlayerLevel;
        if (!isOfLevel || steps->Progress == account.Player->Level()) continue;
        steps->Progress = account.Player->Level();
        TellSteps(peer, steps);
    }
    for (const Offer& offer : server.Offers()) {
        // Offers stay in the account when bought or expired, and this lookup finds them there, so
        // each package class is offered to a player once.
        if (account.Packages->Offers.Contains(offer.PackageClassId) ||
            !offer.IsReached(account, server.Now()))
            continue;
        auto opened = std::make_shared<PackagePopupInstance>();
        opened->PackageClassId = offer.PackageClassId;
        opened->OpenTrigger = offer.Trigger;
        opened->TriggerValue = offer.Value;
        // The hours run from the moment the trigger is noticed here.
        opened->ExpireDate = server.Now().AddHours(offer.Hours);
        TellOffer(peer, account.Packages->Offers.Set(offer.PackageClassId, opened));
    }
}

// Connects the requests for packages to the functions above. Handlers that need schedules capture
// the server by reference, so it has to outlive them.
void AddPackageRequests(LocalServer& server) {
    server.On([](Peer& peer, const RequestPackageGetMine&) {
        peer.PushPages(peer.Account().Packages->Bought.Values(), [](auto page, bool isLast) {
            ResponsePackageGetMine packages;
            packages.IsEndPage = isLast;
            packages.PackageList = std::move(page);
            return packages;
        });
    });
    server.On([&server](Peer& peer, const RequestBundlePackageGetMine& order) {
        using Schedule = BundlePackageScheduleInstance;
        // Tested before FindBundle, which would otherwise leave a record for a schedule that is
        // not open.
        if (!server.Schedules().FindOpen<Schedule>(order.BundlePackageScheduleId, server.Now()))
            throw Refusal{ResultCode::BundlePackageNotFoundSchedule};
        ResponseBundlePackageGetMine answer;
        answer.BundlePackage = FindBundle(server, peer.Account(), order.BundlePackageScheduleId);
        peer.Answer(answer);
    });
    server.On(
        [&server](Peer& peer, const RequestBundlePackageBuy& order) { BuyFromBundle(server, peer, order); });
    server.On([](Peer& peer, const RequestStepPackageTakeReward& order, DateTime now) {
        TakeSteps(peer, order, now);
    });
}

}  // namespace vyr
