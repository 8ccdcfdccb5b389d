// What comes with time and with coming back: attendance, playing time, levels, training, stars of the team.
// The titles of the player's profile stand here, too.
#include "data/tables/AttendanceInfo.h"
#include "data/tables/AttendanceRewardInfo.h"
#include "data/tables/CoolTimeRewardInfo.h"
#include "data/tables/PlayerExpRewardInfo.h"
#include "data/tables/PlayerTitleInfo.h"
#include "data/tables/PlayerTitleItemInfo.h"
#include "data/tables/PlayerTitleStatInfo.h"
#include "data/tables/SquadInfo.h"
#include "data/tables/TrainingInfo.h"
#include "net/packets/AttendancePackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/PlayerTitlePackets.h"
#include "net/packets/SquadPackets.h"
#include "net/packets/TrainingPackets.h"
#include "server/LocalServer.h"
#include "server/Schedules.h"

namespace vyr {

namespace {

using Deeds = QuestInfo::QuestType;

// ---- coming back ----

void TakeDays(Peer& peer, const RequestAttendanceTakeReward& order, DateTime now) {
    // Without an EventScheduleId the player's own attendance record is used, otherwise the one of
    // that event. Both kinds then go through the same checks and the same payment.
    PlayerAccount& account = peer.Account();
    std::shared_ptr<AttendanceInstance> record = account.Attendance;
    if (order.EventScheduleId != 0) record = account.FindAttendanceEvent(order.EventScheduleId);
    if (!record) throw Refusal{ResultCode::NotFoundSchedule};
    AttendanceInstance& days = *record;
    const auto& steps = InfoManager::AttendanceRewardInfos().At(days.ClassId)->RewardSteps;
    // Progress may run past the end of the reward table, so the smaller of the two is the last
    // step that can be asked for. This also keeps the index in the loop below within the table.
    size_t last = std::min<size_t>(days.Progress, steps.size());
    // RewardStep is the number of steps already taken, so a request for that number or a lower one
    // would pay twice.
    if (order.NextRewardStep <= days.RewardStep || order.NextRewardStep > last)
        throw Refusal{ResultCode::AttendanceRewardStepError};
    Grant grant(account, now, LogActionType::AttendanceTakeReward);
    // With RewardStep 2 and NextRewardStep 4 this gives steps[2] and steps[3] and leaves
    // RewardStep at 4: the count of taken steps is also the index of the next one.
    for (; days.RewardStep < order.NextRewardStep; days.RewardStep++) grant.Give(steps[days.RewardStep]);
    ResponseAttendanceTakeReward answer;
    answer.EventScheduleId = order.EventScheduleId;
    answer.Attendance = record;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

void TakeStreak(Peer& peer, const RequestAttendanceTakeContinueReward& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    AttendanceInstance& days = *account.Attendance;
    // ContinueReward is the number of streak rewards still waiting. The upper bound keeps the
    // subtraction below from wrapping around in its uint8_t: 3 waiting and 2 taken leave 1.
    if (order.TakeCnt < 1 || order.TakeCnt > days.ContinueReward)
        throw Refusal{ResultCode::AttendanceContinueRewardCount};
    Grant grant(account, now, LogActionType::AttendanceTakeContinueReward);
    for (int32_t i = 0; i < order.TakeCnt; i++) grant.Give(InfoManager::AttendanceInfo().ContinueReward);
    days.ContinueReward = static_cast<uint8_t>(days.ContinueReward - order.TakeCnt);
    ResponseAttendanceTakeContinueReward answer;
    answer.Attendance = account.Attendance;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// In hundredths of a percent: some days pay more.
int32_t BonusForPlaying(const LocalServer& server) {
    // Bonuses that are open at the same time do not add up: the first one counts, and with none
    // open the rewards stay as the table has them.
    const auto bonuses = server.Schedules().GetOpen<AttendanceTimeRewardScheduleInstance>(server.Now());
    return bonuses.empty() ? 0 : bonuses.front()->Scale;
}

void TakeForPlaying(const LocalServer& server, Peer& peer, const RequestAttendanceTakeTimeReward& order) {
    DateTime now = server.Now();
    PlayerAccount& account = peer.Account();
    PlayerDailyInstance& day = *account.Player->DailyProperty;
    const auto& steps = InfoManager::AttendanceInfo().TimeRewards;
    // NextPlayingReward counts from 1 and PlayingReward is the number already taken, hence the
    // index minus one in the check below.
    if (order.NextPlayingReward <= day.PlayingReward || order.NextPlayingReward > steps.size())
        throw Refusal{ResultCode::AttendanceRewardStepError};
    // Just the highest step asked for is compared with the time played; the steps before it are
    // paid along with it. This relies on NeedMinutes not falling from one step to the next.
    if (day.GetPlayingMinutes(now) < steps[order.NextPlayingReward - 1u].NeedMinutes)
        throw Refusal{ResultCode::NotEnoughTime};
    Grant grant(account, now, LogActionType::AttendanceTakeTimeReward);
    int32_t bonus = BonusForPlaying(server);
    for (; day.PlayingReward < order.NextPlayingReward; day.PlayingReward++) {
        // A copy, since the bonus must not change the row of the table that other requests read.
        RewardGoodFixed reward = steps[day.PlayingReward].Reward;
        // The product is taken in 64 bits because count times scale can exceed an int32_t. A count
        // of 50 with a bonus of 2000 becomes 60; fractions are dropped, so a count of 3 stays 3.
        reward.Count += static_cast<int32_t>(int64_t{reward.Count} * bonus / 10000);
        grant.Give(reward);
    }
    ResponseAttendanceTakeTimeReward answer;
    answer.PlayerDaily = account.Player->DailyProperty;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// ---- levels and stars ----

// Level 0 asks for all that wait.
void TakeLevelReward(Peer& peer, const RequestPlayerTakeLevelReward& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    PlayerInstance& player = *account.Player;
    Grant grant(account, now, LogActionType::PlayerLevelReward);
    // Reads RewardLevel anew at each call, so once that has moved on the same lambda yields the
    // following step, or null after the last.
    auto next = [&] { return InfoManager::PlayerExpRewardInfo().GetNextStepReward(player.RewardLevel); };
    const auto* step = next();
    if (!step) throw Refusal{ResultCode::PlayerLevelRewardNoData};
    // A level that is named must be exactly the next one waiting, so no step can be skipped.
    if (order.NextRewardLevel != 0 && order.NextRewardLevel != step->Level)
        throw Refusal{ResultCode::PlayerLevelRewardStepError};
    if (player.Level() < step->Level) throw Refusal{ResultCode::PlayerLevelRewardLevelError};
    // The first step has passed its checks above, so it is given before the condition is tested.
    // If the next steps are 6, 7 and 8 and the player is at level 7, a request for 0 gives 6 and
    // 7, while a request for 6 gives that one alone.
    do {
        grant.Give(step->Reward);
        // Must be set before next() is called, or the same step would come back and be paid again.
        player.RewardLevel = static_cast<uint8_t>(step->Level);
        step = next();
    } while (order.NextRewardLevel == 0 && step && player.Level() >= step->Level);
    ResponsePlayerTakeLevelReward answer;
    answer.RewardLevel = player.RewardLevel;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// All steps up to that number, which stand by their stars.
void TakeStarReward(Peer& peer, const RequestSquadTakeReward& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    SquadInstance& squad = *account.Player->Squad;
    const auto& steps = InfoManager::SquadInfo().RewardDatas;
    if (order.NextRewardProgress <= squad.RewardProgress || order.NextRewardProgress > steps.size())
        throw Refusal{ResultCode::SquadRewardProgressError};
    // Stars are summed afresh from the units and coaches and compared, not spent, so the same
    // stars count again towards later steps.
    int32_t stars = SquadInfo::GetSumStar(account.Units.Values(), account.Coaches.Values());
    if (stars < steps[order.NextRewardProgress - 1u].NeedStar) throw Refusal{ResultCode::SquadNotEnoughStar};
    Grant grant(account, now, LogActionType::SquadReward);
    for (; squad.RewardProgress < order.NextRewardProgress; squad.RewardProgress++)
        grant.Give(steps[squad.RewardProgress].FixedReward);
    ResponseSquadTakeReward answer;
    answer.Squad = account.Player->Squad;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// ---- training ----

void StartTraining(Peer& peer, const RequestTrainingStart&, DateTime now) {
    PlayerAccount& account = peer.Account();
    if (!account.FindDeck(DeckType::AutoTraining)) throw Refusal{ResultCode::TrainingNoDeck};
    account.Training->StartDate = now;
    // This just queues the deed in the account's Deeds; it is counted towards missions later.
    account.Note(Deeds::TryAutoTraining);
    ResponseTrainingStart answer;
    answer.Training = account.Training;
    peer.Answer(answer);
}

// Items come by the step of the time that has passed.
void DrawTrainingItems(Grant& grant, int32_t minutes) {
    // The minutes at which the steps before the current one end.
    int32_t passed = 0;
    for (const TrainingInfo::StepData& step : InfoManager::TrainingInfo().StepDatas) {
        // The share of the time that falls into this step. With steps of 60 and 120 minutes and
        // 100 minutes passed, the first gets 60 and the second 40. A step not yet reached gets 0
        // through the lower bound.
        float inStep = static_cast<float>(std::clamp(minutes - passed, 0, step.Minutes));
        // Rounded down for each step on its own: 0.25 per minute over 30 minutes makes 7 items,
        // and the lost half is not carried into the next step.
        int32_t count = static_cast<int32_t>(step.AddRewardCountPerMinute * inStep);
        for (int32_t i = 0; i < count; i++) grant.Draw(step.RewardGroupId);
        // Relies on TotalMinutes being the sum of Minutes up to and including this step.
        passed = step.TotalMinutes;
    }
}

void TakeTraining(Peer& peer, const RequestTrainingTakeReward&, DateTime now) {
    PlayerAccount& account = peer.Account();
    if (!account.Training->IsPlayingTraining()) throw Refusal{ResultCode::TrainingNotStarted};
    int32_t exp = 0, gold = 0, items = 0;
    if (!account.Training->GetCurrentSaveReward(now, exp, gold, items))
        throw Refusal{ResultCode::NotEnoughTime};
    // The stars of the cleared stages go into experience and gold alike, before either is granted.
    // The items drawn below depend on time alone.
    int32_t stars = StageClearInstance::GetAllStageStarCount(account.StageClears);
    exp = InfoManager::TrainingInfo().WithStars(exp, stars);
    gold = InfoManager::TrainingInfo().WithStars(gold, stars);

    Grant grant(account, now);
    grant.GiveExp(exp);
    grant.Give({GoodType::Property, static_cast<int32_t>(PropertyType::Gold), 0, gold});
    // The training squad gets the same amount as the player, stars included.
    grant.GiveSquadExp(DeckType::AutoTraining, exp);
    // Has to come before StartDate is reset, as the playing time is measured from it.
    DrawTrainingItems(grant, account.Training->GetPlayingTime(now));
    // Training goes on from this moment, so the player need not start it again and the time just
    // paid is not paid twice.
    account.Training->StartDate = now;
    ResponseTrainingTakeReward answer;
    answer.Training = account.Training;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// What was never taken has one reward ready.
void TakeFromHome(Peer& peer, const RequestTrainingTakeCoolTimeReward& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const CoolTimeRewardInfo* info = InfoManager::CoolTimeRewardInfos().Find(order.CoolTimeClassId);
    if (!info || !info->IsEnable) throw Refusal{ResultCode::TrainingCoolTimeRewardError};
    // A reference to the entry itself, which is null for a reward never taken. Such an entry
    // counts as 1 and passes the check below, so a refusal never leaves an empty one behind.
    std::shared_ptr<CoolTimeRewardInstance>& record = account.CoolTimeRewards.GetOrAdd(info->ClassId);
    int32_t count = record ? record->GetTotalRewardCount(now) : 1;
    if (count < 1) throw Refusal{ResultCode::NotEnoughTime};
    // A new record replaces the old one instead of changing it, and its RewardDate makes the
    // waiting begin again from now.
    record = std::make_shared<CoolTimeRewardInstance>();
    record->CoolTimeClassId = info->ClassId;
    record->RewardDate = now;
    Grant grant(account, now);
    RewardGoodFixed reward = info->Reward;
    // The rewards that piled up are given as one good: 3 ready with a count of 20 make 60.
    reward.Count *= count;
    grant.Give(reward);
    account.Note(Deeds::TakeCoolTimeReward);
    ResponseTrainingTakeCoolTimeReward answer;
    answer.CoolTimeReward = record;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// ---- the profile ----

void WearTitle(Peer& peer, const RequestPlayerTitleChange& order) {
    PlayerAccount& account = peer.Account();
    PlayerTitleInstance& titles = *account.Player->PlayerTitle;
    // Pointers to the five fields, so that a SlotId from 1 to 5 can pick one and the search for
    // duplicates can walk over them.
    std::array slots{&titles.Title1, &titles.Title2, &titles.Title3, &titles.Title4, &titles.Title5};
    const auto& levels = InfoManager::PlayerTitleInfo().TitleSlotOpenLevel;
    if (order.SlotId < 1 || order.SlotId > slots.size()) throw Refusal{ResultCode::PlayerTitleSlotIdError};
    int32_t& slot = *slots[order.SlotId - 1u];
    if (slot == order.ClassId) throw Refusal{ResultCode::PlayerTitleChangeSame};
    // ClassId 0 empties the slot and needs neither level nor quest. Emptying a slot that is
    // already empty was refused above as no change.
    if (order.ClassId != 0) {
        // The size is tested first because the table of levels may be shorter than the list of
        // slots; a slot without a level there counts as closed.
        if (order.SlotId > levels.size() || account.Player->Level() < levels[order.SlotId - 1u])
            throw Refusal{ResultCode::PlayerTitleNotOpenSlot};
        if (!InfoManager::PlayerTitleStatInfos().Contains(order.ClassId))
            throw Refusal{ResultCode::PlayerTitleNotFoundInfo};
        // A title has the same id as the quest that earns it, and it can be worn once that quest
        // is in the state EndReward.
        const auto* quest = account.Quests.Find(order.ClassId);
        if (!quest || (*quest)->State != QuestState::EndReward)
            throw Refusal{ResultCode::PlayerTitleQuestNotClear};
        // The chosen slot is known to hold something else by now, so a match here means that
        // another slot already shows this title.
        if (std::ranges::any_of(slots, [&](const int32_t* other) { return *other == order.ClassId; }))
            throw Refusal{ResultCode::PlayerTitleChangeSame};
    }
    slot = order.ClassId;
    ResponsePlayerTitleChange answer;
    answer.PlayerTitle = account.Player->PlayerTitle;
    peer.Answer(answer);
}

void WearTitleItem(Peer& peer, const RequestPlayerTitleItemChange& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    PlayerTitleInstance& titles = *account.Player->PlayerTitle;
    using ItemType = PlayerTitleItemInfo::ItemType;
    if (order.ItemType != ItemType::Outline && order.ItemType != ItemType::ChatBox)
        throw Refusal{ResultCode::PlayerTitleItemTypeError};
    // Stays null for ClassId 0, which takes the current item off.
    std::shared_ptr<PlayerTitleItemInstance> item;
    if (order.ClassId != 0) {
        const PlayerTitleItemInfo* info = InfoManager::PlayerTitleItemInfos().Find(order.ClassId);
        const auto* owned = account.TitleItems.Find(order.ClassId);
        // An item can still be put on at the very moment of its ExpireDate, but not after it.
        if (!info || !owned || (*owned)->ExpireDate < now) throw Refusal{ResultCode::PlayerTitleItemNotHas};
        // The type in the request decides which field is written, so it must agree with the table,
        // or an outline could end up as a chat box.
        if (info->Type != order.ItemType) throw Refusal{ResultCode::PlayerTitleItemTypeNotSame};
        item = *owned;
    }
    (order.ItemType == ItemType::Outline ? titles.Outline : titles.ChatBox) = item;
    ResponsePlayerTitleItemChange answer;
    answer.PlayerTitle = account.Player->PlayerTitle;
    peer.Answer(answer);
}

void ChooseLeader(Peer& peer, const RequestPlayerSetLeaderUnit& order) {
    PlayerAccount& account = peer.Account();
    // Units are stored by instance id while the request names a class, hence the search. An entry
    // alone is not enough, since GetOrAddUnit can add a unit that is not born yet.
    bool isOwned = std::ranges::any_of(account.Units, [&](const auto& unit) {
        return unit.second->ClassId() == order.LeaderUnitClassId && unit.second->IsBorned();
    });
    if (!isOwned) throw Refusal{ResultCode::NotFoundUnit};
    account.Player->LeaderUnitClassId = order.LeaderUnitClassId;
    peer.Answer(ResponsePlayerSetLeaderUnit());
}

}  // namespace

// Registers the handlers above with the server; the type of each one's second parameter says which
// request it answers. A handler checks first and throws a Refusal before it changes any progress,
// then pays through a Grant, and answers with the updated record and, where there are any, the
// rewards.
void AddRewardRequests(LocalServer& server) {
    server.On(TakeDays);
    server.On(TakeStreak);
    // Wrapped in a lambda because this handler needs the server's schedules for the bonus as well
    // as the time. The server is captured by reference and has to live as long as the handler.
    server.On([&server](Peer& peer, const RequestAttendanceTakeTimeReward& order) {
        TakeForPlaying(server, peer, order);
    });
    server.On(TakeLevelReward);
    server.On(TakeStarReward);
    server.On(StartTraining);
    server.On(TakeTraining);
    server.On(TakeFromHome);
    server.On(WearTitle);
    server.On(WearTitleItem);
    server.On(ChooseLeader);
}

}  // namespace vyr
