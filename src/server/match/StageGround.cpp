/*
 * Settles where a stage is played and what that place changes: which clears count, which stages
 * are open and how far rewards are raised. The constructors fix the mode, gather the drop events
 * of that mode, and for an event point the clears and the stage order at its own. IsOpen reads
 * that state, while Give, Draw, GiveDrops and GetGold run their amounts through BonusPercentOf.
 * PlayWith adds the squad's share of event gold, so it has to come before the goods are given.
 */
#include "server/match/StageGround.h"

#include "core/common/QzRandom.h"
#include "data/tables/EventStageInfo.h"
#include "data/tables/StageDropInfo.h"
#include "data/tables/StageInfo.h"
#include "server/LocalServer.h"
#include "server/Overrides.h"
#include "server/Schedules.h"

namespace vyr {

// Starts with the account's own clears, no stage order and no event category. A ground made by
// this constructor alone therefore opens stages by the story rule and adds no event gold for
// units.
StageGround::StageGround(const LocalServer& server, PlayerAccount& account, Mode mode, DateTime time)
    : _account(account),
      _mode(mode),
      _finalSeason(server.Overrides().Get(OverrideConstType::FinalSeasonId, time)),
      _clears(&account.StageClears) {
    for (const auto& event : server.Schedules().GetOpen<DropEventScheduleInstance>(time)) {
        if (event->Mode == mode && event->IsOnSchedule(time)) _dropEvents.push_back(event);
    }
}

// If both schedule ids are set, the act event wins. The delegated constructor has set the mode
// before this body runs, so the branches below can rely on it.
StageGround::StageGround(const LocalServer& server, PlayerAccount& account, const StageInfo& stage,
                         uint32_t actEventScheduleId, uint32_t eventStageScheduleId, DateTime time)
    : StageGround(server, account,
                  actEventScheduleId     ? Mode::ActEvent
                  : eventStageScheduleId ? Mode::EventStage
                                         : Mode::Stage,
                  time) {
    const Schedules& schedules = server.Schedules();
    // A stage with ActId 0 belongs to no act, so it can be entered only by naming an event.
    if (_mode == Mode::Stage && stage.ActId == 0) throw Refusal{ResultCode::StageNotFound};
    if (_mode == Mode::ActEvent)
        EnterActEvent(schedules.FindOpen<ActEventScheduleInstance>(actEventScheduleId, time).get(), stage);
    if (_mode == Mode::EventStage)
        EnterEventStage(schedules.FindOpen<EventStageScheduleInstance>(eventStageScheduleId, time).get(),
                        stage);
}

// The order is that of the one category which holds the stage, not of the whole event. Clears are
// kept per schedule id, so another run of the same event has its own. Only the id is kept of the
// event itself; the category stays a pointer into the loaded table.
void StageGround::EnterActEvent(const ActEventScheduleInstance* event, const StageInfo& stage) {
    if (!event) throw Refusal{ResultCode::ActEventNotOpenSchedule};
    _category = InfoManager::ActEventInfo()
                    .At(event->ActEventClassId)
                    ->GetEventCategoryFromStageClassId(stage.ClassId);
    if (!_category) throw Refusal{ResultCode::ActEventStageError};
    for (const ActInfo::ActStage& one : _category->Stages) _order.push_back(one.StageClassId);
    _actEvent = event->Id;
    _clears = &_account.ActEventOf(event->Id).Clears;
}

void StageGround::EnterEventStage(const EventStageScheduleInstance* event, const StageInfo& stage) {
    if (!event) throw Refusal{ResultCode::NotFoundSchedule};
    for (const ActInfo::ActStage& one : InfoManager::EventStageInfos().At(event->EventStageClassId)->Stages)
        _order.push_back(one.StageClassId);
    // IsOpen relies on this check: for a stage that is not in the order it would find the end, and
    // judge by whether the last stage was cleared.
    if (std::ranges::find(_order, stage.ClassId) == _order.end()) throw Refusal{ResultCode::StageNotFound};
    _clears = &_account.EventStagesOf(event->Id).Clears;
}

bool StageGround::IsOpen(const StageInfo& stage) const {
    if (_order.empty()) return StageClearInstance::IsOpenStage(*_clears, stage.ClassId, _finalSeason);
    auto place = std::ranges::find(_order, stage.ClassId);
    // With an order of 11, 12, 13, stage 11 is open at once and 12 opens when 11 is cleared. The
    // test for the first place must come first, since there is nothing before it to look up.
    return place == _order.begin() || StageClearInstance::IsClearedStage(*_clears, *(place - 1));
}

// Stage counts as a stage clear only and ActEvent as an event clear only; EventStage passes both
// tests and counts as both.
void StageGround::NoteClear(const StageInfo& stage, int32_t times) const {
    using Deeds = QuestInfo::QuestType;
    if (_mode != Mode::ActEvent) _account.Note(Deeds::StageClear, stage.ClassId, times);
    if (_mode != Mode::Stage) _account.Note(Deeds::ActEventClear, stage.ClassId, times);
}

// Adds to _goldPercent without resetting it, so a second call on the same ground would count the
// units twice. The squad type is stored even if no such squad is found, and PlayWithLastSquad
// reads it later.
void StageGround::PlayWith(DeckType type) {
    if (!_category) return;
    _account.ActEventOf(_actEvent).Squad = type;
    const DeckInstance* squad = _account.FindDeck(type);
    if (!squad) return;
    for (uint64_t unitId : squad->UnitIds) {
        const auto* unit = _account.Units.Find(unitId);
        // The empty places of a squad hold id 0, which finds no unit here and adds nothing.
        if (unit) _goldPercent += _category->GetActEventGoldBonusByUnit((*unit)->ClassId(), (*unit)->Rank());
    }
}

void StageGround::PlayWithLastSquad() {
    if (_category) PlayWith(_account.ActEventOf(_actEvent).Squad);
}

int32_t StageGround::BonusPercentOf(const RewardGoodFixed& good) const {
    // Percents are summed, not multiplied: two matching bonuses of 20 and 30 give 50. Type and
    // both values must agree; the count of the good plays no part.
    int32_t percent = good.Type == GoodType::ActEventGold ? _goldPercent : 0;
    for (const auto& event : _dropEvents) {
        for (const auto& bonus : event->DropBonusList) {
            bool isThis = bonus->RewardType == good.Type && bonus->RewardValue == good.TypeValue &&
                          bonus->RewardValue2 == good.TypeValue2;
            if (isThis) percent += bonus->BonusPercent;
        }
    }
    return percent;
}

int32_t StageGround::GetGold(const StageInfo& stage) const {
    int32_t percent =
        100 + BonusPercentOf({GoodType::Property, static_cast<int32_t>(PropertyType::Gold), 0, 0});
    if (_mode == Mode::Stage || _mode == Mode::ActEvent)
        percent += _account.Player->GetPlayerBuffPower(PlayerBuffType::AddStageGoldPer, 0);
    // Rounds down, unlike Give: 250 gold with 15 percent more is 28750 / 100 = 287.
    return stage.GoldReward * percent / 100;
}

// Where a bonus makes a part of a good, that part is a chance.
void StageGround::Give(Grant& grant, RewardGoodFixed good) const {
    int32_t hundredths = good.Count * (100 + BonusPercentOf(good));
    // The random 0 to 99 turns the remainder into a chance. A count of 3 with 15 percent more is
    // 345 hundredths: a draw of 55 or above gives 4, a lower one gives 3.
    good.Count = (hundredths + QzRandom::Next(100)) / 100;
    // Event gold is marked with the schedule it was won in. This must follow the bonus, which
    // compares TypeValue with the bonus lists and would no longer match.
    if (good.Type == GoodType::ActEventGold) good.TypeValue = static_cast<int32_t>(_actEvent);
    grant.Give(good);
}

void StageGround::Draw(Grant& grant, int32_t rewardGroupClassId) const {
    Give(grant, Grant::DrawFrom(rewardGroupClassId));
}

// One good of each group that drops.
void StageGround::GiveDrops(Grant& grant, const StageInfo& stage) const {
    const auto* groups = InfoManager::StageDropInfo().DropDatas.Find(stage.ClassId);
    if (!groups) return;
    for (const StageDropInfo::DropGroup& group : *groups) {
        // Each group is drawn for on its own, so one clear may bring goods of several groups or of
        // none. Within a group each entry has the same chance.
        if (QzRandom::Next(0.0f, 100.0f) >= group.ProbabilityPer) continue;
        Give(grant, group.Goods[QzRandom::Next(static_cast<int32_t>(group.Goods.size()))]);
    }
}

}  // namespace vyr
