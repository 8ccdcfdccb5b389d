/*
 * Stores the schedules of timed offers, finds the one that runs at a given time, and fetches the
 * player's own part in it. Whatever is stored is noted as news of the events. The fetches first
 * check whether an order is needed at all and answer true if not; an answer is written to the
 * player found by MyPlayer() at that moment, not to the object that asked.
 */
#include "client/player/EventSchedules.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/player/RecordPages.h"
#include "data/load/InfoManager.h"
#include "data/records/EventInstances.h"
#include "data/records/MiniGachaGameInstance.h"
#include "data/records/QuestInstance.h"
#include "net/packets/MiniGachaGamePackets.h"
#include "net/packets/QuestMissionPackets.h"

namespace vyr {

namespace {

// Both ends count as running: a schedule from 10:00 to 12:00 is found at 12:00:00 but not a second
// later. If several overlap, the first in the order of the dictionary wins. The last parameter
// names the date that closes the period, for schedules that do not close with EndDate.
template <class Schedule>
std::shared_ptr<Schedule> FindRunning(const Dict<uint32_t, std::shared_ptr<Schedule>>& schedules,
                                      DateTime time, DateTime Schedule::*end = &Schedule::EndDate) {
    for (const auto& [id, schedule] : schedules) {
        if (schedule->StartDate <= time && time <= (*schedule).*end) return schedule;
    }
    return nullptr;
}

void NoteEvents() { PlayerNews::Note(PlayerPart::Events); }

}  // namespace

void EventSchedules::AddActEventScheduleList(std::shared_ptr<ActEventScheduleInstance> schedule) {
    ActEventScheduleList.Set(schedule->Id, schedule);
    NoteEvents();
}

void EventSchedules::AddActEventList(std::shared_ptr<ActEventInstance> actEvent) {
    // The key is the schedule's id, not one of the record's own, so there is one record for each
    // schedule.
    ActEventList.Set(actEvent->ActEventScheduleId, actEvent);
    NoteEvents();
}

void EventSchedules::AddEventStageScheduleList(std::shared_ptr<EventStageScheduleInstance> schedule) {
    EventStageScheduleList.Set(schedule->Id, schedule);
    NoteEvents();
}

void EventSchedules::UpdateDropEventSchedule(std::shared_ptr<DropEventScheduleInstance> schedule) {
    DropEventScheduleList.Set(schedule->Id, schedule);
    NoteEvents();
}

void EventSchedules::UpdateMiniGachaGameSchedule(std::shared_ptr<MiniGachaGameScheduleInstance> schedule) {
    MiniGachaGameScheduleList.Set(schedule->Id, schedule);
    NoteEvents();
}

void EventSchedules::UpdateQuestMissionEventSchedule(
    std::shared_ptr<QuestMissionEventScheduleInstance> schedule) {
    // This ScheduleId is also what the fetch sends as EventId and what NeedsQuestMissionEvent
    // compares with the player's record.
    QuestMissionEventScheduleList.Set(schedule->ScheduleId, schedule);
    NoteEvents();
}

// The server tells them again when a day begins.
void EventSchedules::AddRealPvpHotTimeSchedule(std::shared_ptr<RealPvpHotTimeScheduleInstance> schedule) {
    // A vector has no keys, so an entry with the same HotTimeId is taken out first; otherwise each
    // telling would add it once more. This has to precede the move below, which empties the
    // pointer the lambda reads.
    std::erase_if(RealPvpHotTimeScheduleList,
                  [&](const auto& known) { return known->HotTimeId == schedule->HotTimeId; });
    RealPvpHotTimeScheduleList.push_back(std::move(schedule));
    NoteEvents();
}

std::shared_ptr<ActEventScheduleInstance> EventSchedules::GetActEventSchedule(DateTime time) const {
    return FindRunning(ActEventScheduleList, time);
}

const ActEventInfo* EventSchedules::GetActEventInfo(uint32_t scheduleId) const {
    // Find gives a pointer to the stored shared pointer, hence the double dereference.
    const auto* schedule = ActEventScheduleList.Find(scheduleId);
    return schedule ? InfoManager::ActEventInfo().Find((*schedule)->ActEventClassId) : nullptr;
}

std::shared_ptr<EventStageScheduleInstance> EventSchedules::GetEventStageSchedule(DateTime time) const {
    return FindRunning(EventStageScheduleList, time);
}

std::shared_ptr<MiniGachaGameScheduleInstance> EventSchedules::GetMiniGachaGameSchedule(DateTime time) const {
    return FindRunning(MiniGachaGameScheduleList, time);
}

std::shared_ptr<QuestMissionEventScheduleInstance> EventSchedules::GetQuestMissionEventSchedule(
    DateTime time) const {
    // The period closes with LimitDate here. NeedsQuestMissionEvent then decides by EndDate
    // whether a player who has not joined is still asked for.
    return FindRunning(QuestMissionEventScheduleList, time, &QuestMissionEventScheduleInstance::LimitDate);
}

void EventSchedules::SetMiniGachaPoint(int32_t point) {
    // Clamped before the cast, which would wrap around: 70000 becomes 65535 instead of 4464, and
    // -1 becomes 0 instead of 65535. Without a game record the points are dropped.
    if (PlayerMiniGachaGame)
        PlayerMiniGachaGame->TryPoint = static_cast<uint16_t>(std::clamp(point, 0, 0xFFFF));
    NoteEvents();
}

// ---- fetches ----

void EventSchedules::RequestMiniGachaGameGetMine(uint32_t scheduleId, std::function<void(bool)> end) {
    // The id is remembered only after a success, so a failed fetch is tried again at the next
    // call. It starts as 0, so asking for schedule 0 ends here with true.
    if (scheduleId == _miniGachaGameScheduleId) return end(true);
    // The namespace is needed because inside the class the method of the same name hides the
    // packet type.
    vyr::RequestMiniGachaGameGetMine order;
    order.ScheduleId = scheduleId;
    Ask(
        order,
        [=](const ResponseMiniGachaGameGetMine& answer) {
            if (ClientPlayerInstance* player = MyPlayer()) {
                player->SetMiniGachaGame(answer.MiniGame);
                player->_miniGachaGameScheduleId = scheduleId;
            }
            end(true);
        },
        [=](ResultCode code) { ShowRefusal(code, [=] { end(false); }); });
}

// A player who has not joined is asked for only a few times after the event's end.
bool EventSchedules::NeedsQuestMissionEvent(const QuestMissionEventScheduleInstance& schedule) const {
    // One who has joined is asked for again after a new day has set the mark, or when the record
    // belongs to another event than the running one.
    if (PlayerQuestMissionEvent)
        return _isQuestMissionEventDue || PlayerQuestMissionEvent->EventId != schedule.ScheduleId;
    constexpr int32_t fetchesAfterEnd = 3;
    return InfoManager::Now() < schedule.EndDate || _questMissionEventFetches < fetchesAfterEnd;
}

void EventSchedules::RefreshCheckQuestMissionEvent(std::function<void(bool)> end) {
    auto schedule = GetQuestMissionEventSchedule(InfoManager::Now());
    if (!schedule || !NeedsQuestMissionEvent(*schedule)) return end(true);
    // Counted when sent, so failures count too. The cap keeps the number from growing without end;
    // it lies far above the limit of 3 it is compared with.
    _questMissionEventFetches = std::min(_questMissionEventFetches + 1, 100);
    RequestQuestMissionGetMyEvent order;
    order.EventId = schedule->ScheduleId;
    // Listening starts before the order is sent, so that no page of quests arriving ahead of the
    // answer is missed.
    auto pages = RecordPages::Listen();
    Ask(
        order,
        [=](const ResponseQuestMissionGetMyEvent& answer) {
            if (ClientPlayerInstance* player = MyPlayer()) {
                // Emptied first, so that quests cleared under the former record do not mix with
                // the new ones.
                player->ClearQuestMissionEventClearList();
                for (const auto& quest : pages->Take<QuestInstance>())
                    player->AddQuestMissionEventClearList(quest);
                player->SetPlayerQuestMissionEvent(answer.QuestMissionEvent);
                // Taken back only here: after a failure the mark stays, and the next call asks
                // again.
                player->_isQuestMissionEventDue = false;
            }
            end(true);
        },
        [=](ResultCode code) {
            // The pages gathered so far belong to an order that failed and must not be applied.
            pages->Drop();
            if (code == ResultCode::QuestMissionEventNotOpenSchedule) return end(true);  // it has just ended
            ShowRefusal(code, [=] { end(false); });
        });
}

}  // namespace vyr
