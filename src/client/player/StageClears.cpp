/*
 * Keeps the cleared stages in three stores: one plain list for the story, and one list per
 * schedule for act events and for event stages. In the two scheduled stores a missing key means
 * not fetched, while an empty list means fetched without a clear; adding, reading and refreshing
 * rest on that difference. A refresh asks the server only for a schedule without a list, gathers
 * the record pages and files them before it reports success.
 */
#include "client/player/StageClears.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/player/RecordPages.h"
#include "data/load/InfoManager.h"
#include "data/records/StageInstances.h"
#include "data/tables/StageInfo.h"
#include "net/packets/ActEventPackets.h"
#include "net/packets/EventStagePackets.h"

namespace vyr {

namespace {

using Clears = StageClears::Clears;
using ClearsBySchedule = Dict<uint32_t, Clears>;

// A schedule without a list was not fetched yet: then the server tells this clear with the others.
void AddClear(ClearsBySchedule& clears, uint32_t scheduleId, std::shared_ptr<StageClearInstance> clear) {
    // Making the list here would let it pass for a fetched one: a refresh would find the key, skip
    // its request, and the other clears would stay unknown.
    if (Clears* known = clears.Find(scheduleId)) known->Set(clear->StageClassId, clear);
}

// The schedule has its list then, even without a clear.
void TakeClears(ClearsBySchedule& clears, uint32_t scheduleId, RecordPages& pages) {
    // Must come before the loop, as AddClear drops the clears of a schedule that has no list.
    clears.GetOrAdd(scheduleId);
    for (const auto& clear : pages.Take<StageClearInstance>()) AddClear(clears, scheduleId, clear);
}

}  // namespace

void StageClears::AddStageClearList(std::shared_ptr<StageClearInstance> stageClear) {
    StageClearList.Set(stageClear->StageClassId, stageClear);
    const StageInfo* stage = InfoManager::StageInfos().Find(stageClear->StageClassId);
    // A stage that the tables do not know, or a count of 0, leaves LatestActId alone. The maximum
    // makes the order of arrival irrelevant: acts 3, 5 and 4 end at 5.
    if (stage && stageClear->GetStartCount() > 0) LatestActId = std::max(LatestActId, stage->ActId);
    PlayerNews::Note(PlayerPart::Level);  // it may open something
}

void StageClears::AddActEventStageClearList(uint32_t scheduleId,
                                            std::shared_ptr<StageClearInstance> stageClear) {
    AddClear(ActEventStageClearList, scheduleId, std::move(stageClear));
}

void StageClears::AddEventStageClearList(uint32_t scheduleId,
                                         std::shared_ptr<StageClearInstance> stageClear) {
    AddClear(EventStageClearList, scheduleId, std::move(stageClear));
}

const Clears* StageClears::GetActEventStageClearList(uint32_t scheduleId) const {
    return ActEventStageClearList.Find(scheduleId);
}

const Clears* StageClears::GetEventStageClearList(uint32_t scheduleId) const {
    return EventStageClearList.Find(scheduleId);
}

// The act event wins when both ids are set. False can also mean that the schedule has no list yet,
// so refresh it before relying on the answer.
bool StageClears::IsClearStage(int32_t stageClassId, uint32_t actEventId, uint32_t eventStageId) const {
    const Clears* clears = actEventId     ? GetActEventStageClearList(actEventId)
                           : eventStageId ? GetEventStageClearList(eventStageId)
                                          : &StageClearList;
    return clears && StageClearInstance::IsClearedStage(*clears, stageClassId);
}

// Counts the story list alone; the scheduled stores do not add to it.
int32_t StageClears::GetAllStageStarCount() const {
    return StageClearInstance::GetAllStageStarCount(StageClearList);
}

// ---- fetches ----

void StageClears::RefreshActEventClearList(uint32_t scheduleId, std::function<void(bool)> end) {
    // With the list there, end runs before this method returns.
    if (ActEventStageClearList.Contains(scheduleId)) return end(true);
    RequestActEventGetMyInfo order;
    order.ScheduleId = scheduleId;
    // Listening begins before the request is made, so that pages coming ahead of the answer are
    // caught. Both handlers share the pages.
    auto pages = RecordPages::Listen();
    Ask(
        order,
        [=](const ResponseActEventGetMyInfo&) {
            if (MyPlayer()) TakeClears(MyPlayer()->ActEventStageClearList, scheduleId, *pages);
            end(true);
        },
        [=](ResultCode code) {
            pages->Drop();
            ShowRefusal(code, [=] { end(false); });
        });
}

void StageClears::RefreshEventClearList(uint32_t scheduleId, std::function<void(bool)> end) {
    if (EventStageClearList.Contains(scheduleId)) return end(true);
    RequestEventStageGetMyInfo order;
    order.EventStageScheduleId = scheduleId;
    auto pages = RecordPages::Listen();
    Ask(
        order,
        [=](const ResponsePlayerLoadInstanceList& lastPage) {
            // Unlike in the act event fetch, this answer is itself a page of records, so it must
            // join the others before they are taken.
            pages->Add(lastPage);
            if (MyPlayer()) TakeClears(MyPlayer()->EventStageClearList, scheduleId, *pages);
            end(true);
        },
        [=](ResultCode code) {
            pages->Drop();
            ShowRefusal(code, [=] { end(false); });
        });
}

void StageClears::SetLastSelectStage(uint32_t actEventId, int32_t stageClassId) {
    _lastSelectStages.Set(actEventId, stageClassId);
}

int32_t StageClears::GetLastSelectStage(uint32_t actEventId) const {
    const int32_t* stageClassId = _lastSelectStages.Find(actEventId);
    return stageClassId ? *stageClassId : 0;
}

}  // namespace vyr
