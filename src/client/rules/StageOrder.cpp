/*
 * Turns the story, day dungeons and events into flat lists of stage ids, in the order the tables
 * give. Which stage comes next and whether one is open are then read from its neighbours in such a
 * list. Numbers and names take another path: they search the nested difficulty groups of an event,
 * or walk the story's acts and count. Nothing is kept between calls, so each answer is built anew
 * from the loaded tables, while the player's own stars and tournament come from MyPlayer.
 */
#include "client/rules/StageOrder.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/Log.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/StageInstances.h"
#include "data/records/TournamentInstance.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/EventStageInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PlayerExpRewardInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/TournamentInfo.h"
#include "engine/Component.h"

namespace vyr {

namespace {

using Clears = StageOrder::Clears;
using Groups = Array<ActEventInfo::DifficultyGroup>;
using Ids = std::vector<int32_t>;

Ids IdsOf(const Array<ActInfo::ActStage>& stages) {
    Ids ids;
    for (const ActInfo::ActStage& stage : stages) ids.push_back(stage.StageClassId);
    return ids;
}

// All acts, one after another; hidden stages stand beside the way.
Ids StoryIds() {
    Ids ids;
    // The order of the act table is the order of the way, so the last stage of one act is followed
    // by the first of the next act in the table.
    for (const auto& [classId, act] : InfoManager::ActInfos()) {
        for (const ActInfo::ActStage& stage : act->ActStages) ids.push_back(stage.StageClassId);
    }
    return ids;
}

// An unknown dungeon gives an empty list, for which NextIn answers 0 and IsOpenIn false. The two
// event lists below behave alike.
Ids DungeonIds(int32_t dayDungeonClassId) {
    const DayDungeonInfo* dungeon = InfoManager::DayDungeonInfos().Find(dayDungeonClassId);
    return dungeon ? dungeon->StageIds.Items() : Ids();
}

// The category found for the stage supplies the list, so the way does not lead from one category
// of an event into another.
Ids ActEventIds(int32_t actEventClassId, int32_t stageClassId) {
    const ActEventInfo* event = InfoManager::ActEventInfo().Find(actEventClassId);
    const auto* category = event ? event->GetEventCategoryFromStageClassId(stageClassId) : nullptr;
    return category ? IdsOf(category->Stages) : Ids();
}

Ids EventStageIds(int32_t eventStageClassId) {
    const EventStageInfo* event = InfoManager::EventStageInfos().Find(eventStageClassId);
    return event ? IdsOf(event->Stages) : Ids();
}

// 0 means that the stage is the last or that it is not in the list. With 11, 12, 13 the stage 12
// gives 13, while 13 and 99 both give 0.
int32_t NextIn(const Ids& ids, int32_t stageClassId) {
    auto stage = std::ranges::find(ids, stageClassId);
    return stage != ids.end() && stage + 1 != ids.end() ? *(stage + 1) : 0;
}

// The first one always is; the others when the one before was cleared.
bool IsOpenIn(const Ids& ids, const Clears* clears, int32_t stageClassId) {
    auto stage = std::ranges::find(ids, stageClassId);
    // This has to come first: in an empty list end equals begin, and an unknown stage would pass
    // for the first one.
    if (stage == ids.end()) return false;
    return stage == ids.begin() || (clears && StageClearInstance::IsClearedStage(*clears, *(stage - 1)));
}

// ---- the place of a stage in an event ----

struct Place {
    int32_t Difficulty = 0;  // from 1; 0: it is nowhere
    int32_t Act = 0;
    int32_t Stage = 0;
};

// Where a stage stands twice, the last place counts.
Place FindPlace(const Groups& groups, int32_t stageClassId) {
    // Counting down on all three levels makes the first hit the last place, so the search can stop
    // there.
    for (int32_t difficulty = groups.Count() - 1; difficulty >= 0; difficulty--) {
        const auto& acts = groups[difficulty].ActGroups;
        for (int32_t act = acts.Count() - 1; act >= 0; act--) {
            const auto& stages = acts[act].Stages;
            for (int32_t stage = stages.Count() - 1; stage >= 0; stage--) {
                // Difficulty is shifted by one to keep 0 free for a stage that is not found: the
                // first group gives 1, while act and stage stay indexes from 0.
                if (stages[stage].StageClassId == stageClassId) return {difficulty + 1, act, stage};
            }
        }
    }
    return {};
}

// Here the groups belong to a category, so that is looked up before the search. Without one the
// place keeps difficulty 0.
Place FindPlace(const ActEventInfo& info, int32_t stageClassId) {
    const auto* category = info.GetEventCategoryFromStageClassId(stageClassId);
    return category ? FindPlace(category->DifficultyGroups, stageClassId) : Place();
}

// Calls count once for each stage entry of the matching acts. The hidden stage has its own field
// and is added separately; an id below 1 means that the act has none.
template <class F>
int32_t SumOverStages(int32_t seasonId, Difficulty difficulty, F count) {
    int32_t sum = 0;
    for (const auto& [classId, act] : InfoManager::ActInfos()) {
        if (act->GetSeasonId() != seasonId || act->GetDifficulty() != difficulty) continue;
        for (const ActInfo::ActStage& stage : act->ActStages) sum += count(stage.StageClassId);
        if (act->HiddenStageClassId >= 1) sum += count(act->HiddenStageClassId);
    }
    return sum;
}

}  // namespace

// ---- what comes next ----

int32_t StageOrder::GetNextStage(int32_t stageClassId, bool checkDifficulty) {
    Ids ids = StoryIds();
    auto stage = std::ranges::find(ids, stageClassId);
    auto difficultyOf = [](int32_t id) {
        const StageInfo* info = InfoManager::StageInfos().Find(id);
        return info ? ActInfo::GetDifficulty(info->ActId) : Difficulty::None;
    };
    // Stages of other difficulties are skipped first. If normal stages 1 and 2 are followed by
    // hard 3 and normal 4, then 2 leads to 4, and without the check to 3. When no later stage has
    // the same difficulty, the plain neighbour is taken, so a change of difficulty is still
    // possible at the end.
    if (checkDifficulty && stage != ids.end()) {
        auto next = std::find_if(stage + 1, ids.end(),
                                 [&](int32_t id) { return difficultyOf(id) == difficultyOf(stageClassId); });
        if (next != ids.end()) return *next;
    }
    return NextIn(ids, stageClassId);
}

int32_t StageOrder::GetNextDayDungeonStage(int32_t dayDungeonClassId, int32_t stageClassId) {
    return NextIn(DungeonIds(dayDungeonClassId), stageClassId);
}
int32_t StageOrder::GetNextActEventStage(int32_t actEventClassId, int32_t stageClassId) {
    return NextIn(ActEventIds(actEventClassId, stageClassId), stageClassId);
}
int32_t StageOrder::GetNextEventStage(int32_t eventStageClassId, int32_t stageClassId) {
    return NextIn(EventStageIds(eventStageClassId), stageClassId);
}

// ---- what is open ----

bool StageOrder::IsOpenDayDungeonStage(int32_t dayDungeonClassId, const Clears* clears,
                                       int32_t stageClassId) {
    return IsOpenIn(DungeonIds(dayDungeonClassId), clears, stageClassId);
}
bool StageOrder::IsOpenActEventStage(int32_t actEventClassId, const Clears* clears, int32_t stageClassId) {
    return IsOpenIn(ActEventIds(actEventClassId, stageClassId), clears, stageClassId);
}
bool StageOrder::IsOpenEventStage(int32_t eventStageClassId, const Clears* clears, int32_t stageClassId) {
    return IsOpenIn(EventStageIds(eventStageClassId), clears, stageClassId);
}

// ---- how stages are called ----

Difficulty StageOrder::GetActEventStageDifficulty(const ActEventInfo& info, int32_t stageClassId) {
    // The cast needs Difficulty to number the groups from 1 in their order. A stage that stands
    // nowhere becomes the value 0.
    return static_cast<Difficulty>(FindPlace(info, stageClassId).Difficulty);
}
int32_t StageOrder::GetActEventStageActIndex(const ActEventInfo& info, int32_t stageClassId) {
    return FindPlace(info, stageClassId).Act;
}
int32_t StageOrder::GetActEventStageStageNum(const ActEventInfo& info, int32_t stageClassId) {
    // A stage that is not found also gives 1, because its index is 0 too; only the difficulty
    // tells the two cases apart.
    return FindPlace(info, stageClassId).Stage + 1;
}
Difficulty StageOrder::GetEventStageDifficulty(const EventStageInfo& info, int32_t stageClassId) {
    // This table holds its difficulty groups directly, so no category has to be found first.
    return static_cast<Difficulty>(FindPlace(info.DifficultyGroups, stageClassId).Difficulty);
}
int32_t StageOrder::GetEventStageActIndex(const EventStageInfo& info, int32_t stageClassId) {
    return FindPlace(info.DifficultyGroups, stageClassId).Act;
}
int32_t StageOrder::GetEventStageStageNum(const EventStageInfo& info, int32_t stageClassId) {
    return FindPlace(info.DifficultyGroups, stageClassId).Stage + 1;
}

std::pair<int32_t, int32_t> StageOrder::GetActStageNumByStageClassId(int32_t stageClassId) {
    for (const auto& [classId, act] : InfoManager::ActInfos()) {
        // The last two digits of the class id are the number of the act: 1203 is act 3.
        int32_t actNumber = classId % 100;
        if (act->HiddenStageClassId == stageClassId) return {actNumber, 0};
        int32_t tutorials = 0, others = 0;  // each are counted by themselves
        for (const ActInfo::ActStage& stage : act->ActStages) {
            const StageInfo* info = InfoManager::StageInfos().Find(stage.StageClassId);
            bool isTutorial = info && info->IsTutoStage;
            // In act 3 with two tutorials followed by two other stages the results are 0-1, 0-2,
            // 3-1 and 3-2. Both counters start again in each act.
            int32_t number = isTutorial ? ++tutorials : ++others;
            if (stage.StageClassId == stageClassId) return {isTutorial ? 0 : actNumber, number};
        }
    }
    // The number of an act stays below 100, so the greatest integer cannot be mistaken for one.
    return {std::numeric_limits<int32_t>::max(), 0};
}

std::string StageOrder::GetStageTextByStageClassId(int32_t stageClassId) {
    auto [act, stage] = GetActStageNumByStageClassId(stageClassId);
    // This must be tested before the stage number, which is 0 for an unknown stage as well as for
    // a hidden one.
    if (act == std::numeric_limits<int32_t>::max()) {
        if (InfoManager::Environment().IsDebug)
            Log::Warning("no act has the stage " + std::to_string(stageClassId));
        return "";
    }
    if (stage == 0) return LanguageManager::GetText(LanguageKey::HiddenStage);
    return std::to_string(act) + "-" + std::to_string(stage);
}

std::string StageOrder::GetOpenContentNeedStageText(OpenContentType type) {
    const auto* content = InfoManager::PlayerExpRewardInfo().GetOpenContent(type);
    return content && content->NeedStageClear != 0 ? GetStageTextByStageClassId(content->NeedStageClear) : "";
}

// Two matches can belong to one round: then it says which of them comes.
std::string StageOrder::GetTournamentRoundText(const TournamentInfo& info) {
    const auto& tournament = MyPlayer()->Tournament;
    if (!tournament) return "";
    int32_t match = tournament->Round;
    int32_t round = tournament->GetBattleRound(match);
    // Each round halves the field: of 16 schools, round 2 has 16 >> 2 = 4 left.
    int32_t schools = info.GetTotalSchoolCount() >> round;
    bool isSecond = match > 0 && tournament->GetBattleRound(match - 1) == round;
    bool isLast = tournament->GetTotalRound() == match + 1;
    // A round with a single match needs no match number. isLast is tested before the next match is
    // looked at, so no round is asked for beyond the final match.
    if (!isSecond && (isLast || tournament->GetBattleRound(match + 1) != round)) {
        return schools < 3 ? LanguageManager::GetText(LanguageKey::FinalRound)
                           : LanguageManager::GetText(LanguageKey::TournamentRound, schools);
    }
    // Here the round has a neighbouring match: either the one before, which makes this the second,
    // or the one after, which makes it the first.
    int32_t number = isSecond ? 2 : 1;
    return schools > 2 ? LanguageManager::GetText(LanguageKey::TournamentRoundMatch, schools, number)
                       : LanguageManager::GetText(LanguageKey::FinalRoundMatch, number);
}

// ---- stars ----

int32_t StageOrder::GetTotalStarCount(int32_t seasonId, Difficulty difficulty) {
    return SumOverStages(seasonId, difficulty, [](int32_t stageClassId) {
        const StageInfo* info = InfoManager::StageInfos().Find(stageClassId);
        return info ? info->ClearStars.Count() : 0;
    });
}

int32_t StageOrder::GetMyStarCount(int32_t seasonId, Difficulty difficulty) {
    return SumOverStages(seasonId, difficulty, [](int32_t stageClassId) {
        // A stage without a clear record adds no stars. Find points to the stored pointer, hence
        // the double dereference below.
        const auto* clear = MyPlayer()->StageClearList.Find(stageClassId);
        return clear ? (*clear)->GetStartCount() : 0;
    });
}

void StageOrder::SetActDifficultyBtns(int32_t actClassId, const std::vector<Component*>& buttons) {
    // Takes the hundreds digit out, which tells the difficulties of one act apart: 1203 becomes
    // 1003. The loop adds 100 before each lookup, so the buttons stand for 1103, 1203, 1303 and
    // must come in order of difficulty.
    int32_t act = actClassId - actClassId % 1000 + actClassId % 100;
    for (Component* button : buttons) {
        act += 100;
        button->GetObject()->SetActive(InfoManager::ActInfos().Find(act) != nullptr);
    }
}

}  // namespace vyr
