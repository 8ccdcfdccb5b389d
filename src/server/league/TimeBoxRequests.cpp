// Boxes that are won in matches against others in real time. One after the other they open by themselves, or
// at once for rubies.
#include "data/tables/RealPvpInfo.h"
#include "data/tables/TimeBoxInfo.h"
#include "net/packets/RealPvpPackets.h"
#include "server/LocalServer.h"
#include "server/league/Rankings.h"
#include "server/league/TimeBoxes.h"

namespace vyr {

// Doesn't look whether the id is in use already; OpenFreeSlots and OpenSlot both check that before
// they call.
std::shared_ptr<TimeBoxSlotInstance> TimeBoxes::Open(uint8_t slotId) {
    auto slot = std::make_shared<TimeBoxSlotInstance>();
    slot->SetNewEmptySlot(slotId);
    return _boxes.Set(slotId, slot);
}

void TimeBoxes::OpenFreeSlots() {
    for (const RealPvpInfo::TimeBoxSlot* slot : InfoManager::RealPvpInfo().FreeTimeBoxSlots) {
        // Adds only what is missing, so that it can be called before any use of the slots and
        // leaves waiting boxes alone.
        if (!_boxes.Contains(slot->SlotId)) Open(slot->SlotId);
    }
}

// Puts a box into the first empty slot and returns that slot, which stays shared with the player's
// contests. Free slots are opened first, since a new player has none yet.
std::shared_ptr<TimeBoxSlotInstance> TimeBoxes::Put(int32_t boxClassId) {
    OpenFreeSlots();
    for (const auto& [id, slot] : _boxes) {
        // A class of 0 marks an empty slot, so it can't be put in as a box; such a call ends with
        // none.
        if (boxClassId == 0 || slot->BoxClassId != 0) continue;
        slot->SetNewBox(boxClassId);
        return slot;
    }
    return nullptr;
}

namespace {

// The result refers to the entry in the dictionary itself, so it holds only while that entry stays
// in place.
const std::shared_ptr<TimeBoxSlotInstance>& FindBox(const PlayerAccount& account, uint8_t slotId,
                                                    int32_t boxClassId) {
    const auto* slot = account.Contests->Boxes.Find(slotId);
    // Without the check for values below 1, a request with class 0 would match an empty slot.
    if (!slot || boxClassId < 1 || (*slot)->BoxClassId != boxClassId)
        throw Refusal{ResultCode::RealPvpTimeBoxClassIdError};
    return *slot;
}

void OpenSlot(LocalServer& server, Peer& peer, const RequestRealPvpBuyNewBoxSlot& order) {
    PlayerAccount& account = peer.Account();
    TimeBoxes boxes(*account.Contests);
    // Free slots are opened before the checks, so that a request for one of them is refused as
    // already there and costs nothing.
    boxes.OpenFreeSlots();
    const auto* info = InfoManager::RealPvpInfo().TimeBoxSlots.Find(order.SlotId);
    if (!info) throw Refusal{ResultCode::StateError};
    if (account.Contests->Boxes.Contains(order.SlotId))
        throw Refusal{ResultCode::RealPvpTimeBoxSlotAlreadyBuy};
    using OpenType = RealPvpInfo::SlotOpenType;
    // With an OpenValue of 3, tier index 2 is refused and 3 is enough.
    if (info->OpenType == OpenType::OverTier &&
        Rankings(server).RealSeason(account)->TierIndex < info->OpenValue)
        throw Refusal{ResultCode::StateError};
    Grant grant(account, server.Now());
    // Paid after all the checks, and only for slots that open by ruby.
    if (info->OpenType == OpenType::ByRuby) grant.Pay(PropertyType::RubyCommon, info->OpenValue);
    ResponseRealPvpBuyNewBoxSlot answer;
    answer.NewBoxSlot = boxes.Open(order.SlotId);
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

void StartOpening(Peer& peer, const RequestRealPvpStartOpenTimeBox& order, DateTime now) {
    const auto& slot = FindBox(peer.Account(), order.SlotId, order.TimeBoxClassId);
    if (slot->IsStartedOpening()) throw Refusal{ResultCode::RealPvpTimeBoxAlreadyStartOpen};
    // Only one box may be counting down at a time. One whose time is over but which hasn't been
    // taken yet doesn't block the next.
    for (const auto& [id, other] : peer.Account().Contests->Boxes) {
        if (other->IsStartedOpening() && other->GetLeftOpenSeconds(now) > 0)
            throw Refusal{ResultCode::RealPvpTimeBoxOtherBoxIsOpening};
    }
    slot->OpenStartDate = now;
    ResponseRealPvpStartOpenTimeBox answer;
    answer.TimeBoxSlot = slot;
    peer.Answer(answer);
}

void TakeBox(Peer& peer, const RequestRealPvpTakeTimeBoxReward& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const auto& slot = FindBox(account, order.SlotId, order.TimeBoxClassId);
    int32_t price = slot->GetRubyPriceForBuyNow(now);
    // UseRuby is the most the player agreed to. With 10 agreed and a price of 8, he pays 8; with 7
    // agreed he is refused.
    if (order.UseRuby < price) throw Refusal{ResultCode::RealPvpTimeBoxPriceError};
    Grant grant(account, now);
    grant.Pay(PropertyType::RubyCommon, price);
    for (const RewardGood& good : InfoManager::TimeBoxInfos().At(slot->BoxClassId)->Rewards)
        grant.Give({good.Type, good.TypeValue, good.TypeValue2, good.Count.GetRandom()});
    // Has to wait until here, because the loop above still needs the slot's BoxClassId to find the
    // rewards.
    slot->SetEmptyBox();
    ResponseRealPvpTakeTimeBoxReward answer;
    answer.UseRuby = price;
    answer.TimeBoxSlot = slot;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

}  // namespace

void AddTimeBoxRequests(LocalServer& server) {
    server.On([](Peer& peer, const RequestRealPvpGetMyTimeBox&) {
        // Lets a player who never won a box see his free slots too.
        TimeBoxes(*peer.Account().Contests).OpenFreeSlots();
        ResponseRealPvpGetMyTimeBox answer;
        answer.TimeBoxList.Make();
        for (const auto& [id, slot] : peer.Account().Contests->Boxes) answer.TimeBoxList.push_back(slot);
        peer.Answer(answer);
    });
    server.On(
        [&server](Peer& peer, const RequestRealPvpBuyNewBoxSlot& order) { OpenSlot(server, peer, order); });
    server.On(StartOpening);
    server.On(TakeBox);
}

}  // namespace vyr
