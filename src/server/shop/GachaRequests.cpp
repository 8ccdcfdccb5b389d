// Draws.
#include "core/common/CommonDataTypeExtension.h"
#include "data/tables/GachaInfo.h"
#include "net/packets/GachaPackets.h"
#include "net/packets/RewardPackets.h"
#include "server/LocalServer.h"
#include "server/Schedules.h"
#include "server/shop/Purchases.h"

namespace vyr {

namespace {

// One player's draws of one schedule.
class Draw {
  public:
    // Refuses a schedule that is not open before a record is made for it. After that the player's
    // record exists, created on the first use of this schedule, and its points are refreshed, so
    // the other methods can use _info and _player without testing them.
    Draw(const LocalServer& server, PlayerAccount& account, uint32_t scheduleId)
        : _account(account),
          _now(server.Now()),
          _schedule(server.Schedules().FindOpen<GachaScheduleInstance>(scheduleId, _now)) {
        if (!_schedule) throw Refusal{ResultCode::NotFoundSchedule};
        _info = InfoManager::GachaInfos().At(_schedule->ClassId);
        auto& player = account.Bought->Draws.GetOrAdd(scheduleId);
        if (!player) {
            player = std::make_shared<PlayerGachaInstance>();
            player->GachaScheduleId = scheduleId;
        }
        _player = player;
        _player->RefreshPoint(&*_schedule, _now);
    }

    const std::shared_ptr<PlayerGachaInstance>& Player() const { return _player; }

    // The player must have been shown the same pick-up that the server would draw with now;
    // otherwise he would pay for another one than he saw.
    void CheckPickUp(int32_t shownIndex) const {
        if (_player->GetPickUpIndex(*_schedule, _now) != shownIndex)
            throw Refusal{ResultCode::GachaPickUpIndexError};
    }

    // Settles the price in one of three ways: the free draw of the day, tickets, or the price of
    // the schedule's gacha. Buy calls it before Take, so a refusal here comes before anything is
    // drawn.
    void Pay(Grant& grant, const RequestGachaBuy& order) {
        GachaBuyType type = order.BuyType;
        if (type == GachaBuyType::Free) return UseFreeDraw();
        if (type != GachaBuyType::Once && type != GachaBuyType::Tenth)
            throw Refusal{ResultCode::GachaTypeIsNotOnceOrTenth};
        if (!order.UseTicket) return grant.Pay(_info->PriceType, _info->GetPrice(type));
        int32_t held = _account.Player->Property->GetProperty(PropertyType::GachaTicket);
        if (!_schedule->CheckTicketPossible(type, held)) throw Refusal{ResultCode::GachaNotTicket};
        // One ticket for each paid draw: a single costs 1, a tenth costs 10, even if Take draws
        // one on top.
        grant.Pay(PropertyType::GachaTicket, type == GachaBuyType::Once ? 1 : 10);
    }

    // The one on top of ten comes from the better groups, where there are any.
    std::vector<RewardGoodFixed> Take(Grant& grant, GachaBuyType type) {
        int32_t count = PlayerGachaInstance::GetGachaCount(type);
        int32_t pickUp = _player->GetPickUpIndex(*_schedule, _now);
        for (int32_t i = 0; i < count; i++) {
            // The index starts at 0, so 10 is the eleventh draw. It is drawn with -1 in place of
            // the pick-up. Without bonus groups it is drawn like the other ten.
            bool isOnTop = i == 10 && !_info->BonusDatas.empty();
            grant.DrawGood(*_info, isOnTop, isOnTop ? -1 : pickUp);
        }
        bool bringsPoints = PlayerGachaInstance::GetAddBonusPointForBuy(type) > 0;
        if (bringsPoints) _player->SetBuyDate(*_schedule, _now);  // from then on they have their days
        return grant.TakeGiven();
    }

    // Each step of points brings a reward. After the last one they begin anew.
    void TakePoints(Grant& grant, GachaBuyType type) {
        // Mileage is a property the player can hold; the points below are counted apart from it,
        // in this schedule's record.
        if (int32_t mileage = _info->GetMileage(type))
            grant.Give({GoodType::Property, static_cast<int32_t>(PropertyType::GachaMileage), 0, mileage});
        int32_t point = _player->Point + PlayerGachaInstance::GetAddBonusPointForBuy(type);
        // Thresholds count from the start of a cycle, and points are subtracted only when its last
        // step is reached. With steps at 100 and 200, 90 points plus 20 make 110: the first reward
        // is given and 110 stays. Later 190 plus 20 make 210: the second reward is given, 10
        // points remain and the next cycle begins at step 0. The loop goes on, so one purchase can
        // reach several steps, and it ends when a cycle has no steps.
        while (const auto* steps = _info->GetMileageSteps(_player->RewardCycle)) {
            if (_player->RewardStep >= steps->size()) break;
            const GachaInfo::MileageStep& step = (*steps)[_player->RewardStep];
            if (point < step.Step) break;
            // Empties the drawn goods first, so that the log of a final step holds this step's
            // reward alone.
            grant.TakeDrawn();
            grant.GiveDrawn(step.Reward);
            if (++_player->RewardStep < steps->size()) continue;
            Log(GachaBuyType::FinalMileage, grant.TakeDrawn());
            point -= step.Step;
            _player->RewardStep = 0;
            _player->SetRewardCycle(static_cast<uint8_t>(_player->RewardCycle + 1));
        }
        _player->Point = static_cast<uint16_t>(point);
    }

    // Changing to the pick-up that is already active is refused too, so nobody pays for no change.
    // The custom index is set after the payment.
    void ChangePickUp(Grant& grant, int32_t index) {
        bool canChange = _info->PickUp && _info->PickUp->ChangePriceRuby > 0 && index >= 0 &&
                         static_cast<size_t>(index) < _info->PickUp->PickUpDatas.size() &&
                         index != _player->GetPickUpIndex(*_schedule, _now);
        if (!canChange) throw Refusal{ResultCode::GachaPickUpIndexError};
        grant.Pay(PropertyType::RubyCommon, _info->PickUp->ChangePriceRuby);
        _player->SetCustomPickUp(index, _now);
    }

    void Log(GachaBuyType type, const std::vector<RewardGoodFixed>& results) {
        _account.Bought->AddDrawnLog(type, _info->ClassId, _now, results, _schedule->Id);
    }

  private:
    // One free draw a day, if the schedule has any. The date is set at once, so a second request
    // on the same day is refused.
    void UseFreeDraw() {
        if (!_schedule->OneDayFree) throw Refusal{ResultCode::GachaNotPossibleFree};
        if (CommonDataTypeExtension::IsSameDay(_player->LastFreeDate, _now))
            throw Refusal{ResultCode::GachaAlreadyBuyFree};
        _player->LastFreeDate = _now;
    }

    PlayerAccount& _account;
    // Taken once, so that the schedule, the pick-up and the free day are all judged at the same
    // moment.
    DateTime _now;
    std::shared_ptr<GachaScheduleInstance> _schedule;
    const GachaInfo* _info = nullptr;
    std::shared_ptr<PlayerGachaInstance> _player;
};

// The order matters: check what was shown, pay, draw, log, then hand out points. The draw's
// constructor and the pick-up check can refuse before a grant exists.
void Buy(const LocalServer& server, Peer& peer, const RequestGachaBuy& order) {
    Draw draw(server, peer.Account(), order.ScheduleId);
    draw.CheckPickUp(order.CurrentPickUpIndex);
    Grant grant(peer.Account(), server.Now());
    draw.Pay(grant, order);
    // Clears what the grant has listed up to here, so that the results below are the drawn goods
    // alone.
    grant.TakeGiven();
    std::vector<RewardGoodFixed> results = draw.Take(grant, order.BuyType);
    // Has to come before TakePoints, which empties the drawn goods at each step and would lose
    // these results for the log.
    draw.Log(order.BuyType, grant.TakeDrawn());
    draw.TakePoints(grant, order.BuyType);

    ResponseRewardArray drawn;
    // Mileage and step rewards are given after the results were taken, so they are not shown among
    // the draws.
    drawn.RewardsList.emplace_back(results.begin(), results.end());
    peer.Push(drawn);
    ResponseGachaBuy answer;
    answer.PlayerGacha = draw.Player();
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

void ChangePickUp(const LocalServer& server, Peer& peer, const RequestGachaChangePickUp& order) {
    Draw draw(server, peer.Account(), order.ScheduleId);
    draw.CheckPickUp(order.CurrentPickUpIndex);
    Grant grant(peer.Account(), server.Now());
    draw.ChangePickUp(grant, order.ChangePickUpIndex);
    ResponseGachaChangePickUp answer;
    answer.PlayerGacha = draw.Player();
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

}  // namespace

void AddGachaRequests(LocalServer& server) {
    server.On([&server](Peer& peer, const RequestGachaGetScheduleList&) {
        ResponseGachaGetScheduleList answer;
        answer.GachaSchedules = server.Schedules().Get<GachaScheduleInstance>(server.Now());
        peer.Answer(answer);
    });
    server.On([&server](Peer& peer, const RequestGachaBuy& order) { Buy(server, peer, order); });
    server.On(
        [&server](Peer& peer, const RequestGachaChangePickUp& order) { ChangePickUp(server, peer, order); });
}

}  // namespace vyr
