/*
 * Prices a draw, checks it and sends it, then hands the answer to the show. Tickets or money are
 * decided anew on each call, so Price, Check and Send go by what the player holds at that moment.
 * Send notes the points and the mileage reward before it asks, and PlayShow reads the drawn goods
 * before the player receives them, because both need the state from before the draw.
 */
#include "lobby/gacha/screen/GachaDraw.h"

#include "app/AdjustManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/GachaRules.h"
#include "client/rules/RewardDisplay.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GachaInstances.h"
#include "data/records/GameTexts.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/LanguageManager.h"
#include "lobby/gacha/show/GachaShowManager.h"
#include "lobby/gacha/show/GachaShowTotalResult.h"
#include "net/packets/GachaPackets.h"
#include "ui/Supply.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiQuestProgress.h"

namespace vyr {

namespace {

// Missions that a draw fulfils are told after its show.
void HoldMissions(bool isHeld) { FrontUiManager::GetInstance()->questProgress->SetShowLock(isHeld); }

}  // namespace

// The record still belongs to the player's list; callers only look at it and must not delete it.
const PlayerGachaInstance* GachaDraw::FindOwn(uint32_t scheduleId) {
    const auto* own = MyPlayer()->PlayerGachaList.Find(scheduleId);
    return own ? own->get() : nullptr;
}

const GachaInfo& GachaDraw::Info() const { return *InfoManager::GachaInfos().At(Schedule->ClassId); }

bool GachaDraw::UsesTicket() const { return MyPlayer()->IsUseGachaTicket(*Schedule, BuyType); }

RewardGoodFixed GachaDraw::Price() const {
    if (UsesTicket()) {
        // Any buy type other than Tenth costs the ticket count of a single draw.
        int32_t tickets =
            BuyType == GachaBuyType::Tenth ? GachaInfo::TenthTicketCount : GachaInfo::OnceTicketCount;
        return {GoodType::Property, static_cast<int32_t>(PropertyType::GachaTicket), 0, tickets};
    }
    return {GoodType::Property, static_cast<int32_t>(Info().PriceType), 0, Info().GetPrice(BuyType)};
}

bool GachaDraw::Check(std::function<void()> supply) const {
    // The end date itself still counts as open; only a later time is refused.
    if (InfoManager::Now() > Schedule->EndDate) {
        FrontUiManager::ShowToast(LanguageKey::GachaScheduleEnd);
        return false;
    }
    // Relies on the order of PropertyType: a price from Gold up to RubyCommon may lead to
    // `supply`, any other gets null. With a ticket, HasGood is not called at all.
    bool isSold = Info().PriceType >= PropertyType::Gold && Info().PriceType <= PropertyType::RubyCommon;
    return UsesTicket() || Supply::HasGood(Price(), isSold ? std::move(supply) : nullptr);
}

int32_t GachaDraw::PickUpIndexOf(const GachaScheduleInstance& schedule) {
    DateTime now = InfoManager::Now();
    // Once the player has a record for the schedule, the index comes from it; before that, it is
    // reckoned from the schedule's start.
    if (const PlayerGachaInstance* own = FindOwn(schedule.Id)) return own->GetPickUpIndex(schedule, now);
    return InfoManager::GachaInfos().At(schedule.ClassId)->GetPickUpIndex(schedule.StartDate, now);
}

std::vector<RewardGoodFixed> GachaDraw::DrawnGoods() {
    std::vector<RewardGoodFixed> drawn;
    for (int32_t i = 0; i < MyPlayer()->GetRewardArrayCount(); i++)
        std::ranges::copy(MyPlayer()->GetRewardArray(i), std::back_inserter(drawn));
    return drawn;
}

// Who was drawn and is there already can only be seen before the player gets them all.
static void PlayShow(GachaShowManager& show, const GachaDraw& draw, const RewardGoodFixed& mileageReward,
                     Held<ResponseGachaBuy>& answer) {
    std::vector<RewardGoodFixed> drawn = GachaDraw::DrawnGoods();
    std::vector<int32_t> duplicates = MyPlayer()->GetGachaChangeRewardIndex(drawn);
    std::vector<RewardGoodShowData> gains = answer.Gains().Goods;
    answer.Take();
    MyPlayer()->ClearRewardArrayList();
    AdjustManager::AdjustCheck(NationInfo::AdjustEventType::PlayGacha);
    show.StopTotalResult();
    show.Play(draw.Schedule, draw.BuyType, std::move(drawn), std::move(duplicates), std::move(gains),
              mileageReward);
}

void GachaDraw::Send(GachaShowManager& show, std::function<void()> answered) const {
    const PlayerGachaInstance* own = FindOwn(Schedule->Id);
    // Counts the points as they will be after this draw. With 90 points, a bonus of 10 and the
    // next step at 100, the step is reached, since equal is enough.
    int32_t points = (own ? own->Point : 0) + PlayerGachaInstance::GetAddBonusPointForBuy(BuyType);
    bool isStepReached = points >= GachaRules::GetGachaNextMileageRewardPoint(Schedule->Id);
    RewardGoodFixed mileageReward =
        isStepReached ? GachaRules::GetGachaNextMileageReward(Schedule->Id) : RewardDisplay::NoneRewardGood;
    // Taken before the request, so the result can start from the old state; a first draw starts
    // from zeros.
    show.totalResult->SetPrevInfo(own ? own->RewardCycle : 0, own ? own->Point : 0);
    // Held before the request, so that no mission is told ahead of the show. A refusal brings no
    // show, so its handler lets go at once.
    HoldMissions(true);

    RequestGachaBuy order;
    order.ScheduleId = Schedule->Id;
    order.BuyType = BuyType;
    order.CurrentPickUpIndex = PickUpIndex();
    order.UseTicket = UsesTicket();
    MyPlayer()->ClearRewardArrayList();  // of a purchase that had no show
    // The draw is copied into the handler, since the caller's may be gone when the answer comes.
    // The show is held by reference and must still exist then.
    Ask(
        &show, order,
        [&show, draw = *this, mileageReward, answered](Held<ResponseGachaBuy> answer) {
            PlayShow(show, draw, mileageReward, answer);
            if (answered) answered();
        },
        [](ResultCode code) {
            HoldMissions(false);
            ShowRefusal(code);
        });
}

}  // namespace vyr
