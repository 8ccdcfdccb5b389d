// Missions of all kinds, the guide through the first days, and the season pass that missions feed.
#include "data/tables/ConstantInfo.h"
#include "data/tables/GuideQuestInfo.h"
#include "data/tables/QuestMissionEventInfo.h"
#include "data/tables/VyrPassInfo.h"
#include "net/packets/GuideQuestPackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/QuestMissionPackets.h"
#include "net/packets/QuestPackets.h"
#include "net/packets/VyrPassPackets.h"
#include "server/LocalServer.h"
#include "server/Schedules.h"
#include "server/account/Missions.h"
#include "server/clan/Clans.h"

namespace vyr {

namespace {

// Runs quests, the guide, mission events and the season pass on the records of the player's
// account. Each handler checks the request first and throws a Refusal before anything is given;
// then it gives through a Grant, marks the quest, guide, event or pass as rewarded, and answers
// with the changed record and the goods. Quest rewards can raise the pass points, which the pass
// handlers later turn into steps and goods. An event must be joined before its quests can be
// rewarded.
void StartQuest(Peer& peer, const RequestQuestStart& order, DateTime now) {
    ResponseQuestStart answer;
    answer.Quest = Missions(peer.Account(), now).Start(order.QuestClassId);
    peer.Answer(answer);
}

// An event can be seen, and its rewards taken, for some days after its end.
std::shared_ptr<QuestMissionEventScheduleInstance> FindOpenEvent(const LocalServer& server, uint32_t id) {
    DateTime now = server.Now();
    for (const auto& schedule : server.Schedules().Get<QuestMissionEventScheduleInstance>(now)) {
        // The start belongs to the event, LimitDate does not. EndDate plays no part here;
        // FindEvent looks at it for those who have not joined.
        if (schedule->ScheduleId == id && schedule->StartDate <= now && now < schedule->LimitDate)
            return schedule;
    }
    return nullptr;
}
// Only until its end can somebody join: later he could finish no more.
std::shared_ptr<QuestMissionEventScheduleInstance> FindEvent(const LocalServer& server,
                                                             const PlayerAccount& account, uint32_t id) {
    auto event = FindOpenEvent(server, id);
    // Whoever has joined this very event gets in until LimitDate; for anybody else the door closes
    // after EndDate.
    bool hasJoined = account.MissionEvent && account.MissionEvent->EventId == id;
    if (!event || (!hasJoined && event->EndDate < server.Now()))
        throw Refusal{ResultCode::QuestMissionEventNotOpenSchedule};
    return event;
}

// Rewards one quest and, in the same answer, as many of the extra ones as fit. The first must be
// valid or the whole request is refused; an extra one that is unknown, not ready or of a closed
// event is passed over.
void RewardQuests(LocalServer& server, Peer& peer, const RequestQuestReward& order) {
    PlayerAccount& account = peer.Account();
    DateTime now = server.Now();
    Missions missions(account, now);
    Grant grant(account, now, LogActionType::QuestReward);
    auto take = [&](const std::shared_ptr<QuestInstance>& quest) {
        quest->State = QuestState::EndReward;
        // The level is read anew for each quest, so when one reward raises it, the next quest pays
        // by the new level.
        grant.GiveAll(InfoManager::QuestInfos().At(quest->ClassId)->GetRewards(account.Player->Level()));
    };
    auto isOpen = [&](const QuestInstance& quest) {
        bool isOfEvent =
            InfoManager::QuestInfos().At(quest.ClassId)->Category == QuestInfo::QuestCategory::EventQuest;
        // Quests outside events have no closing time. Those of an event need a joined event that
        // FindOpenEvent still finds.
        return !isOfEvent || (account.MissionEvent && FindOpenEvent(server, account.MissionEvent->EventId));
    };
    // Kept from before the giving, to see afterwards whether the rewards have moved the pass.
    int32_t points = account.Pass->Point;
    ResponseQuestReward answer;
    answer.EventId = order.EventId;
    answer.Quest = missions.Find(order.QuestId);
    if (!answer.Quest) throw Refusal{ResultCode::NotFoundQuest};
    if (!answer.Quest->CanTakeReward()) throw Refusal{ResultCode::QuestCanNotReward};
    if (!isOpen(*answer.Quest)) throw Refusal{ResultCode::QuestMissionEventNotOpenSchedule};
    answer.Rewards = grant.Result();
    take(answer.Quest);
    for (uint64_t id : order.ExtraQuestIds) {
        // Quests left over keep their state and can be asked for again. The check sees the goods
        // given so far because the answer shares the result of the grant.
        if (Peer::IsNearlyFull(answer)) break;
        std::shared_ptr<QuestInstance> quest = missions.Find(id);
        if (!quest || !quest->CanTakeReward() || !isOpen(*quest)) continue;
        take(quest);
        answer.ExtraQuests.push_back(quest);
    }
    account.CountTitles();
    if (account.Pass->Point != points) {
        ResponseVyrPassChangePoint change;
        change.TotalPoint = account.Pass->Point;
        peer.Push(change);
    }
    // The grant has only added up what belongs to the clan; here it is handed over, after the last
    // reward.
    Clans(server.Accounts(), now).TakeGains(peer, grant);
    peer.Answer(answer);
}

// Only the game sees these deeds; there is no answer.
void CountForGame(Peer& peer, const RequestQuestClientProgress& order, DateTime now) {
    const QuestInfo* quest = InfoManager::QuestInfos().Find(order.QuestClassId);
    // The game may count only quests of the types it alone can see. Unknown quests and other types
    // are ignored without a word.
    if (quest && QuestInfo::IsClientCheckQuest(quest->Type))
        Missions(peer.Account(), now).AddOne(order.QuestClassId);
}

// Ends the guide with one reward of the player's choice. All conditions are checked before the
// Grant is made, and the finished state is set after the giving.
void FinishGuide(Peer& peer, const RequestGuideQuestFinish& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    GuideQuestInstance& guide = *account.GuideQuest;
    const GuideQuestInfo& info = InfoManager::GuideQuestInfo();
    if (guide.IsFinish()) throw Refusal{ResultCode::GuideQuestAlreadyFinish};
    // The progress must have gone past the last day: with 7 days, 7 is still refused and 8 is
    // enough.
    if (guide.DayProgress <= info.DayDatas.size()) throw Refusal{ResultCode::GuideQuestNotFinalDay};
    for (const auto& [classId, quest] : account.Quests) {
        bool isGuide =
            InfoManager::QuestInfos().At(classId)->Category == QuestInfo::QuestCategory::GuideQuest;
        // Being done is not enough; the reward of each guide quest must have been taken too.
        if (isGuide && quest->State != QuestState::EndReward)
            throw Refusal{ResultCode::GuideQuestNotClearAllQuests};
    }
    // A negative index becomes a huge number in the cast and is refused here as well.
    if (static_cast<size_t>(order.SelectIndex) >= info.SelectRewards.size())
        throw Refusal{ResultCode::StateError};
    Grant grant(account, now, LogActionType::GuideQuestFinish);
    grant.Give(info.SelectRewards[static_cast<size_t>(order.SelectIndex)]);
    guide.SetFinishState(order.SelectIndex);
    ResponseGuideQuestFinish answer;
    answer.Rewards = grant.Result();
    answer.GuideQuest = account.GuideQuest;
    peer.Answer(answer);
}

void JoinEvent(const LocalServer& server, Peer& peer, const RequestQuestMissionGetMyEvent& order) {
    Missions missions(peer.Account(), server.Now());
    // FindEvent throws if the event is closed to this player, so nothing is joined in that case.
    // The quests are pushed only after joining, and before the answer.
    missions.JoinEvent(*FindEvent(server, peer.Account(), order.EventId));
    peer.PushPages(missions.Get(QuestInfo::QuestCategory::EventQuest),
                   [](auto page, bool) { return ResponsePlayerLoadInstanceList(page); });
    ResponseQuestMissionGetMyEvent answer;
    answer.QuestMissionEvent = peer.Account().MissionEvent;
    peer.Answer(answer);
}

void FinishEvent(const LocalServer& server, Peer& peer, const RequestQuestMissionFinishEvent& order) {
    PlayerAccount& account = peer.Account();
    Missions missions(account, server.Now());
    std::shared_ptr<QuestMissionEventScheduleInstance> schedule = FindEvent(server, account, order.EventId);
    // Joining comes before the checks, as they read MissionEvent, which may be empty until then.
    missions.JoinEvent(*schedule);
    const QuestMissionEventInfo& info = *InfoManager::QuestMissionEventInfos().At(schedule->EventIndex);
    if (account.MissionEvent->IsFinish()) throw Refusal{ResultCode::QuestMissionEventAlreadyFinish};
    if (account.MissionEvent->DayProgress <= info.DayDatas.size())
        throw Refusal{ResultCode::QuestMissionEventNotFinalDay};
    for (const auto& quest : missions.Get(QuestInfo::QuestCategory::EventQuest)) {
        if (quest->State != QuestState::EndReward)
            throw Refusal{ResultCode::QuestMissionEventNotClearAllQuests};
    }
    Grant grant(account, server.Now(), LogActionType::QuestMissionEventFinish);
    // The request brings no choice, so the first reward is the one given; the table must hold at
    // least one.
    grant.Give(info.SelectRewards.front());
    account.MissionEvent->DayProgress = 100;
    ResponseQuestMissionFinishEvent answer;
    answer.QuestMissionEvent = account.MissionEvent;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// The request names how far each row shall be taken, not how many steps to add. Neither row may go
// back or beyond what is reached, at least one must move, and the paid one moves only with a paid
// pass.
void TakePassRewards(Peer& peer, const RequestVyrPassTakeReward& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    VyrPassInstance& pass = *account.Pass;
    const VyrPassInfo& info = *InfoManager::VyrPassInfos().At(pass.ClassId);
    // Taken steps are kept as a count while the current step is an index, hence the 1. With
    // current step 4, the count may go up to 5.
    int32_t reached = pass.GetCurrentStep() + 1;
    bool isFree = order.NextFreeStep > pass.FreeStep, isPaid = order.NextPaidStep > pass.PaidStep;
    bool isBack = order.NextFreeStep < pass.FreeStep || order.NextPaidStep < pass.PaidStep;
    bool isTooFar = std::max(order.NextFreeStep, order.NextPaidStep) > reached;
    if (isBack || isTooFar || !(isFree || isPaid) || (isPaid && !pass.IsPaidPass()))
        throw Refusal{ResultCode::VyrPassStepError};
    Grant grant(account, now, LogActionType::VyrPassStepReward);
    auto take = [&](const auto& steps, int8_t& step, int8_t next) {
        // The step is a reference into the pass, so the loop moves the pass itself. From 3 to 5 it
        // gives the steps at 3 and 4 and leaves the count at 5; with equal values it does nothing.
        for (; step < next; step++) grant.Give(steps[static_cast<size_t>(step)]);
    };
    take(info.FreeSteps, pass.FreeStep, order.NextFreeStep);
    if (isPaid) take(info.PaidSteps, pass.PaidStep, order.NextPaidStep);
    ResponseVyrPassTakeReward answer;
    answer.VyrPass = account.Pass;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

void TakeExtraGold(Peer& peer, const RequestVyrPassTakeExSeasonGold&, DateTime now) {
    PlayerAccount& account = peer.Account();
    if (account.Pass->ExSeasonGold < 1) throw Refusal{ResultCode::VyrPassExSeasonGoldZero};
    Grant grant(account, now);
    // The gold is read and set to zero in one step, so the pass in the answer shows none left and
    // a second request is refused.
    int32_t gold = std::exchange(account.Pass->ExSeasonGold, 0);
    grant.Give({GoodType::Property, static_cast<int32_t>(PropertyType::Gold), 0, gold});
    ResponseVyrPassTakeExSeasonGold answer;
    answer.NewVyrPass = account.Pass;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

}  // namespace

// Handlers that need only the peer, the order and the time are registered as they are; those that
// ask for schedules or clans get the server through a lambda.
void AddMissionRequests(LocalServer& server) {
    server.On(StartQuest);
    server.On([&server](Peer& peer, const RequestQuestReward& order) { RewardQuests(server, peer, order); });
    server.On(CountForGame);
    server.On(FinishGuide);
    server.On([&server](Peer& peer, const RequestQuestMissionGetMyEvent& order) {
        JoinEvent(server, peer, order);
    });
    server.On([&server](Peer& peer, const RequestQuestMissionFinishEvent& order) {
        FinishEvent(server, peer, order);
    });
    server.On(TakePassRewards);
    server.On(TakeExtraGold);
    server.On([](Peer& peer, const RequestGuideQuestChangeUnit& order) {
        size_t choices = InfoManager::GuideQuestInfo().SelectRewards.size();
        if (static_cast<size_t>(order.SelectIndex) >= choices) throw Refusal{ResultCode::StateError};
        // Only notes which reward the player has in view. FinishGuide goes by the index in its own
        // request, not by this one.
        peer.Account().GuideQuest->SelectIndex = order.SelectIndex;
        peer.Answer(ResponseGuideQuestChangeUnit());
    });
}

}  // namespace vyr
