/*
 * Answers questions about story acts from the act and stage tables and the player's clear list,
 * and keeps no state of its own. Whether an act counts as open comes down to IsOpen on its stages.
 * OpenActs builds on that, and Next and InDifficulty use these answers to pick one act.
 */
#include "lobby/stage/StoryActs.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/StageInstances.h"
#include "data/tables/StageInfo.h"

namespace vyr {

namespace {

std::vector<const StageInfo*> StagesOf(const ActInfo& act, bool withTutorial) {
    std::vector<const StageInfo*> stages;
    for (const ActInfo::ActStage& entry : act.ActStages) {
        const StageInfo* stage = InfoManager::StageInfos().Find(entry.StageClassId);
        // Ids without a table row are skipped, so callers get no null entries.
        if (stage && (withTutorial || !stage->IsTutoStage)) stages.push_back(stage);
    }
    return stages;
}

}  // namespace

const ActInfo& StoryActs::First() { return *InfoManager::ActInfos().At(ActInfo::FirstActClassId); }
const ActInfo* StoryActs::Find(int32_t classId) { return InfoManager::ActInfos().Find(classId); }

// Gives null both for an unknown stage and for one whose act is not in the table.
const ActInfo* StoryActs::ActOf(int32_t stageClassId) {
    const StageInfo* stage = InfoManager::StageInfos().Find(stageClassId);
    return stage ? Find(stage->ActId) : nullptr;
}

const StageInfo* StoryActs::HiddenStage(const ActInfo& act) {
    return act.HiddenStageClassId >= 1 ? InfoManager::StageInfos().Find(act.HiddenStageClassId) : nullptr;
}

std::vector<const ActInfo*> StoryActs::Of(int32_t season, Difficulty difficulty) {
    std::vector<const ActInfo*> acts;
    // The result keeps the order of the table, and InDifficulty relies on it to match acts by
    // position.
    for (const auto& [classId, act] : InfoManager::ActInfos()) {
        if (act->GetSeasonId() == season && act->GetDifficulty() == difficulty) acts.push_back(act);
    }
    return acts;
}

std::vector<const StageInfo*> StoryActs::ShownStages(const ActInfo& act) {
    return StagesOf(act, !MyPlayer()->IsEndTutorial());
}
std::vector<const StageInfo*> StoryActs::StagesWithStars(const ActInfo& act) { return StagesOf(act, false); }

bool StoryActs::IsOpen(int32_t stageClassId) {
    return StageClearInstance::IsOpenStage(MyPlayer()->StageClearList, stageClassId);
}

bool StoryActs::HasOpenStage(const ActInfo& act) {
    return std::ranges::any_of(act.ActStages, IsOpen, &ActInfo::ActStage::StageClassId);
}

bool StoryActs::IsFirstStageOpen(const ActInfo& act) {
    // The count is checked first, so an act without stages is closed instead of being indexed.
    return act.ActStages.Count() > 0 && IsOpen(act.ActStages[0].StageClassId);
}

std::vector<const ActInfo*> StoryActs::OpenActs(Difficulty highest, int32_t season) {
    std::vector<const ActInfo*> acts;
    for (const auto& [classId, act] : InfoManager::ActInfos()) {
        if (act->GetDifficulty() > highest || (season && act->GetSeasonId() != season)) continue;
        // Acts filtered out above do not end the walk, but the first matching one without an open
        // stage does: open, closed, open gives one act.
        if (!HasOpenStage(*act)) break;
        acts.push_back(act);
    }
    return acts;
}

const ActInfo& StoryActs::Next() {
    std::vector<const ActInfo*> normal = OpenActs(Difficulty::Normal, 0);
    // The second list holds the easier acts too. They do no harm there, as the first pass has
    // already found them cleared.
    for (const auto& acts : {normal, OpenActs(Difficulty::Hard, 0)}) {
        for (const ActInfo* act : acts) {
            if (!MyPlayer()->IsClearStage(act->GetLastStage().StageClassId, 0, 0)) return *act;
        }
    }
    // Reached when every open act is cleared, or when none is open; then the first act stands in.
    return normal.empty() ? First() : *normal.back();
}

const ActInfo* StoryActs::InDifficulty(const ActInfo& act, Difficulty difficulty) {
    std::vector<const ActInfo*> old = Of(act.GetSeasonId(), act.GetDifficulty());
    // Compared by address, so `act` must be the table's own object. The third act of its season
    // has place 2 and is matched with the third one of the other difficulty.
    auto place = std::ranges::find(old, &act) - old.begin();
    std::vector<const ActInfo*> acts = Of(act.GetSeasonId(), difficulty);
    if (place < std::ssize(acts) && HasOpenStage(*acts[size_t(place)])) return acts[size_t(place)];
    // The counterpart is missing or closed, so the search runs from the back for the last open
    // act.
    auto last = std::ranges::find_if(acts.rbegin(), acts.rend(),
                                     [](const ActInfo* other) { return HasOpenStage(*other); });
    return last == acts.rend() ? nullptr : *last;
}

}  // namespace vyr
