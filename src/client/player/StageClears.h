// The stages that the player has cleared: in the story, in act events, and in event stages.
#pragma once
#include <functional>

#include "client/player/Kept.h"
#include "core/common/Collections.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

class StageClears {
  public:
    using Clears = Dict<int32_t, std::shared_ptr<StageClearInstance>>;  // by stage

    Clears StageClearList{Present};
    Dict<uint32_t, Clears> ActEventStageClearList{Present};  // by schedule; missing until it is fetched
    Dict<uint32_t, Clears> EventStageClearList{Present};
    int32_t LatestActId = 0;  // the highest one with a cleared stage

    void AddStageClearList(std::shared_ptr<StageClearInstance> stageClear);
    void AddActEventStageClearList(uint32_t scheduleId, std::shared_ptr<StageClearInstance> stageClear);
    void AddEventStageClearList(uint32_t scheduleId, std::shared_ptr<StageClearInstance> stageClear);
    const Clears* GetActEventStageClearList(uint32_t scheduleId) const;  // none until it is fetched
    const Clears* GetEventStageClearList(uint32_t scheduleId) const;
    // In an act event, in an event stage, or in the story when both ids are 0.
    bool IsClearStage(int32_t stageClassId, uint32_t actEventId, uint32_t eventStageId) const;
    int32_t GetAllStageStarCount() const;

    // Fetches the clears of that schedule unless they are there. Answers false when they could not be had.
    void RefreshActEventClearList(uint32_t scheduleId, std::function<void(bool)> end);
    void RefreshEventClearList(uint32_t scheduleId, std::function<void(bool)> end);

    // ---- nobody uses these so far ----

    // The stage chosen last in an act event, until the game ends; 0: none.
    void SetLastSelectStage(uint32_t actEventId, int32_t stageClassId);
    int32_t GetLastSelectStage(uint32_t actEventId) const;
    void AllClearLastSelectStage() { _lastSelectStages.Clear(); }

  private:
    Dict<uint32_t, int32_t> _lastSelectStages;

  public:
    KEPT(ActEventStageClearList, EventStageClearList, _lastSelectStages)
};

}  // namespace vyr
