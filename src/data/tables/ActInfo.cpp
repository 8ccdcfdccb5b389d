/*
 * Parses story acts and derives two summaries per world from the whole act table: the highest act
 * id, and the number of stages by difficulty. RefreshStaticData computes both into one ActIndex
 * and installs it, and the two static getters read from there, so they reflect the table as of the
 * last refresh.
 */
#include "data/tables/ActInfo.h"

#include "core/common/XmlDataExtension.h"
#include "data/load/TableIndex.h"
#include "data/tables/StageInfo.h"

namespace vyr {

namespace {

struct ActIndex {
    Dict<int32_t, int32_t> LastActs;
    Dict<int32_t, Dict<Difficulty, int32_t>> StageCounts;
};

// Counts the hidden stage as one when there is one, and leaves tutorial stages out.
int32_t CountStages(const ActInfo& act) {
    int32_t count = act.HiddenStageClassId > 0 ? 1 : 0;
    for (const ActInfo::ActStage& stage : act.ActStages) {
        // Only the first act is checked for tutorial stages. That check reads the stage table,
        // which must therefore be filled before the acts are refreshed.
        bool isTutorial = act.ClassId == ActInfo::FirstActClassId &&
                          InfoManager::StageInfos().At(stage.StageClassId)->IsTutoStage;
        if (!isTutorial) count++;
    }
    return count;
}

}  // namespace

ActInfo::ActStage::ActStage(const XElement& e) : StageClassId(GetInt(e, "StageClassId")) {}

Array<ActInfo::ActStage> ActInfo::ActStage::ParseArray(const XElement& e) {
    Array<ActStage> stages(Present);
    for (XElement stage : e.Elements("ActStage")) stages.emplace_back(stage);
    return stages;
}

void ActInfo::SetData(const XElement& e) {
    HiddenStageClassId = GetInt(e, "HiddenStageClassId");
    for (XElement reward : e.Elements("ShowReward")) ShowRewards.push_back({RewardGoodFixed(reward)});
    ActStages = ActStage::ParseArray(e);
    RewardIconId = GetInt(e, "RewardIconId");
    ThumbnailId = GetInt(e, "ThumbnailId");
}

const Dict<int32_t, int32_t>& ActInfo::WorldLastActClassId() { return IndexOf<ActIndex>().LastActs; }
const Dict<int32_t, Dict<Difficulty, int32_t>>& ActInfo::WorldDifficultyStageCounts() {
    return IndexOf<ActIndex>().StageCounts;
}

void ActInfo::RefreshStaticData(const InfoDict<ActInfo>& actInfos) {
    ActIndex index;
    for (const auto& [id, act] : actInfos) {
        int32_t world = GetWorldId(id);
        int32_t& lastAct = index.LastActs.GetOrAdd(world);
        // Taking the maximum makes the result independent of the order in which the acts are
        // visited. Act 1203, for example, belongs to world 1200 and counts under difficulty 2.
        lastAct = std::max(lastAct, id);
        index.StageCounts.GetOrAdd(world).GetOrAdd(act->GetDifficulty()) += CountStages(*act);
    }
    // The index is swapped in only once it is complete, so no half-counted totals are installed.
    ReplaceIndex(std::move(index));
}

}  // namespace vyr
