// The marks of missions: those of the day and week, of the season pass, the guide and events.
#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/EventInstances.h"
#include "data/records/QuestInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/VyrPassInstance.h"
#include "data/tables/QuestMissionEventInfo.h"
#include "data/tables/VyrPassInfo.h"
#include "lobby/alarm/AlarmRules.h"

namespace vyr {

namespace {

using enum AlarmType;
using Quests = QuestLists::Quests;
using Days = std::vector<GuideQuestInfo::DayData>;

// The list is picked at compile time, so each use is a plain function without parameters that can
// stand in the table of OfQuests.
template <Quests QuestLists::*List>
int CountReady() {
    return static_cast<int>(std::ranges::count_if(
        MyPlayer()->*List, [](const auto& quest) { return quest.second->CanTakeReward(); }));
}

// ---- the season pass ----

int HasPassReward() {
    // A mark stands while a step is reached but not taken. The current step is counted from zero,
    // hence the + 1, and the cap at the number of steps keeps a finished pass quiet. With 30 steps
    // and current step 4, reached is 5: FreeStep 4 gives a mark, FreeStep 5 none. At current step
    // 30, reached stays 30, so FreeStep 30 gives none, where 31 would mark it for good. The paid
    // row is held against the same number, and only for a paid pass.
    const auto& pass = MyPlayer()->VyrPass;
    if (!pass) return 0;
    auto steps = static_cast<int32_t>(InfoManager::VyrPassInfos().At(pass->ClassId)->FreeSteps.size());
    int32_t reached = std::min(pass->GetCurrentStep() + 1, steps);
    return pass->FreeStep < reached || (pass->IsPaidPass() && pass->PaidStep < reached);
}

// Points are of no use any more when the pass is full.
template <Quests QuestLists::*List>
int CountPassMissions() {
    const auto& pass = MyPlayer()->VyrPass;
    // A player without a pass is treated like one whose pass is full, which also keeps pass from
    // being read when there is none.
    bool isFull = !pass || pass->Point >= InfoManager::VyrPassInfos().At(pass->ClassId)->MaxPoint;
    return isFull ? 0 : CountReady<List>();
}

// The || turns the counts into 0 or 1, so this says only that there is something. With a full pass
// the missions drop out, and only steps not yet taken can still mark it.
int HasPass() {
    return HasPassReward() || CountPassMissions<&QuestLists::PassDailyQuestList>() ||
           CountPassMissions<&QuestLists::PassSeasonQuestList>();
}

// ---- missions that open day by day ----

bool IsReady(const Quests& quests, const GuideQuestInfo::DayData& day) {
    // A mission the player does not have is passed over, and a day without missions is not ready.
    return std::ranges::any_of(day.QuestDatas, [&](const auto& data) {
        const auto* quest = quests.Find(data.QuestClassId);
        return quest && (*quest)->CanTakeReward();
    });
}
bool IsRewarded(const Quests& quests, const GuideQuestInfo::DayData& day) {
    // A mission the player does not have does not hold the day back: with two missions at
    // EndReward and a third not in the list, the day counts as rewarded. So does a day without
    // missions.
    return std::ranges::all_of(day.QuestDatas, [&](const auto& data) {
        const auto* quest = quests.Find(data.QuestClassId);
        return !quest || (*quest)->State == QuestState::EndReward;
    });
}
// The reward for all opens only once the progress has gone past the last day: with 7 days,
// DayProgress 7 is not enough and 8 is. After IsFinish it stays shut.
template <class Record>
bool IsFinalRewardOpen(const Record& record, const Days& days) {
    return record.DayProgress > static_cast<int32_t>(days.size()) && !record.IsFinish();
}

// ---- the guide ----

const Days& GuideDays() { return InfoManager::GuideQuestInfo().DayDatas; }

// Goes by the missions in the player's own list, not those of the table: each of them must have
// its reward taken. The test of GuideQuest comes first because the next one reads the record.
int HasGuideFinish() {
    const ClientPlayerInstance& player = *MyPlayer();
    return player.GuideQuest && IsFinalRewardOpen(*player.GuideQuest, GuideDays()) &&
           std::ranges::all_of(player.GuideQuestList, [](const auto& quest) {
               return quest.second->State == QuestState::EndReward;
           });
}

// A guide that is finished gives no mark, even if a mission in the list could still be rewarded.
int HasGuide() {
    const auto& guide = MyPlayer()->GuideQuest;
    if (!guide || guide->IsFinish()) return 0;
    return CountReady<&QuestLists::GuideQuestList>() > 0 || HasGuideFinish();
}

// Missions open one after the other: the first one that is missing ends the day.
template <size_t Day>
int HasGuideDay() {
    // Day counts from zero, so HasGuideDay<0> belongs to GuideQuestDay1. The table may have fewer
    // days than there are marks: with 5 days, HasGuideDay<5> ends here and does not read past the
    // end.
    if (Day >= GuideDays().size()) return 0;
    for (const auto& data : GuideDays()[Day].QuestDatas) {
        const auto* quest = MyPlayer()->GuideQuestList.Find(data.QuestClassId);
        if (!quest) return 0;
        // Missions that are not ready do not end the search. If the first is rewarded already and
        // the second can be taken, the loop passes the first and returns 1 at the second.
        if ((*quest)->CanTakeReward()) return 1;
    }
    return 0;
}

// ---- a mission event ----

// None while no event runs, or the player's record has not come.
const Days* EventDays() {
    // Callers get a pointer to the days of the running event, not a copy. A result other than null
    // also means that PlayerQuestMissionEvent is there, which RefreshAlarmQuestMissionEventTab
    // relies on.
    auto schedule = MyPlayer()->GetQuestMissionEventSchedule(InfoManager::Now());
    if (!schedule || !MyPlayer()->PlayerQuestMissionEvent) return nullptr;
    return &InfoManager::QuestMissionEventInfos().At(schedule->EventIndex)->DayDatas;
}

// The icon is marked if one of its tabs would be. The number of days is passed as the index of the
// last tab: with 5 days, tabs 0 to 4 are the days and 5 is the reward for all.
int HasMissionEvent() {
    const Days* days = EventDays();
    const Quests& quests = MyPlayer()->QuestMissionEventClearList;
    return days && (std::ranges::any_of(*days, [&](const auto& day) { return IsReady(quests, day); }) ||
                    AlarmRules::RefreshAlarmQuestMissionEventTab(static_cast<int>(days->size())));
}

}  // namespace

// The tab after the last day is that of the reward for all.
bool AlarmRules::RefreshAlarmQuestMissionEventTab(int day) {
    const Days* days = EventDays();
    // An index equal to the number of days is allowed here, but must not reach the list of days:
    // the next branch takes the smaller ones, and what is left is the last tab. Negative ones must
    // go before the cast to size_t, which would make them huge.
    if (!days || day < 0 || day > static_cast<int>(days->size())) return false;
    const Quests& quests = MyPlayer()->QuestMissionEventClearList;
    if (day < static_cast<int>(days->size())) return IsReady(quests, (*days)[static_cast<size_t>(day)]);
    return IsFinalRewardOpen(*MyPlayer()->PlayerQuestMissionEvent, *days) &&
           std::ranges::all_of(*days, [&](const auto& one) { return IsRewarded(quests, one); });
}

// Each rule ties a mark to its function and to parts of the player. The true at the end stands
// just at the rules whose function returns a count; the others return 0 or 1.
std::vector<AlarmRules::Rule> Alarms::OfQuests() {
    const std::vector<PlayerPart> quests = {PlayerPart::Quests};
    return {
        {QuestDaily, CountReady<&QuestLists::DailyQuestList>, quests, true},
        {QuestWeekly, CountReady<&QuestLists::WeeklyQuestList>, quests, true},
        {QuestNormal, CountReady<&QuestLists::NormalQuestList>, quests, true},
        {VyrPass, HasPass, {PlayerPart::Quests, PlayerPart::Purse}},
        {VyrPassSeasonRewards, HasPassReward, {PlayerPart::Quests, PlayerPart::Purse}},
        {VyrPassQuestDaily, CountPassMissions<&QuestLists::PassDailyQuestList>, quests, true},
        {VyrPassQuestSeason, CountPassMissions<&QuestLists::PassSeasonQuestList>, quests, true},
        {GuideQuest, HasGuide, quests},
        {GuideQuestDay1, HasGuideDay<0>, quests},
        {GuideQuestDay2, HasGuideDay<1>, quests},
        {GuideQuestDay3, HasGuideDay<2>, quests},
        {GuideQuestDay4, HasGuideDay<3>, quests},
        {GuideQuestDay5, HasGuideDay<4>, quests},
        {GuideQuestDay6, HasGuideDay<5>, quests},
        {GuideQuestFinishReward, HasGuideFinish, quests},
        {LobbyQuestMissionEventIcon, HasMissionEvent, {PlayerPart::Quests, PlayerPart::Events}},
    };
}

}  // namespace vyr
