/*
 * Works out a player's progress in stages, the daily stage, training and day dungeons from stored
 * counters and the tables of InfoManager, which must be loaded first. Stage clears keep stars as
 * bits, and the opening of stages is derived from them. For the daily stage, the date and player
 * level pick a pair of schools, the player's strongest unit is sought for each position, and the
 * summed power decides the division. Training rewards and the prices of further tries are computed
 * on demand from elapsed time and try counts.
 */
#include "data/records/StageInstances.h"

#include <bit>

#include "core/common/CommonExtension.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"
#include "data/records/VyrBattleStat.h"
#include "data/tables/ActInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/TrainingInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

namespace {

// Position indexes come from callers and the tables differ in length, so an index outside the
// vector ends in ThrowIndex with the index and the size.
template <class T>
const T& EntryAt(const std::vector<T>& entries, int32_t index) {
    if (index < 0 || static_cast<size_t>(index) >= entries.size())
        ThrowIndex(index, static_cast<int64_t>(entries.size()));
    return entries[static_cast<size_t>(index)];
}

}  // namespace

void StageClearInstance::Set(int32_t stageClassId, Star star) {
    StageClassId = stageClassId;
    ClearStar = star;
}

// Each star is a bit, so stars from separate runs add up and none is lost or counted twice. Bits 1
// with a new 5 become 5 and return true; another 5 changes nothing and returns false, which tells
// the caller that there is nothing new.
bool StageClearInstance::AddStar(Star star) {
    Star before = ClearStar;
    ClearStar = static_cast<Star>(Bits(before) | Bits(star));
    return before != ClearStar;
}

int32_t StageClearInstance::GetStartCount() const {
    // Only the lowest three bits count as stars: a value of 5 has two of them set and gives 2.
    return std::popcount(static_cast<uint32_t>(Bits(ClearStar)) & 7u);
}

// Walks the acts of the tables and not the player's clears, so a clear of a stage that belongs to
// no act is left out. A stage without a clear adds nothing.
int32_t StageClearInstance::GetAllStageStarCount(const StageClears& stageClears) {
    int32_t stars = 0;
    auto add = [&](int32_t stageClassId) {
        const auto* clear = stageClears.Find(stageClassId);
        if (clear) stars += (*clear)->GetStartCount();
    };
    for (const auto& [classId, act] : InfoManager::ActInfos()) {
        for (const ActInfo::ActStage& stage : act->ActStages) add(stage.StageClassId);
        add(act->HiddenStageClassId);
    }
    return stars;
}

bool StageClearInstance::IsClearedStage(const StageClears& stageClears, int32_t stageClassId) {
    const auto* clear = stageClears.Find(stageClassId);
    // An entry alone is not enough: one without stars counts as not cleared.
    return clear && (*clear)->ClearStar != Star::None;
}

// The hidden stage asks for all stars on each listed stage of its act. Tutorial stages are passed
// over, whatever their stars.
bool StageClearInstance::IsOpenedHiddenStage(const StageClears& stageClears, int32_t actId) {
    const auto& stages = InfoManager::ActInfos().At(actId)->ActStages;
    return std::all_of(stages.begin(), stages.end(), [&](const ActInfo::ActStage& stage) {
        if (InfoManager::StageInfos().At(stage.StageClassId)->IsTutoStage) return true;
        const auto* clear = stageClears.Find(stage.StageClassId);
        return clear && (*clear)->ClearStar == Star::Star_All;
    });
}

// The order of the checks matters. A hidden stage follows its own rule and skips the season limit,
// and the very first stage of the game is open before that limit is looked at, so a new player can
// always begin. Any other stage needs an act within the final season, and then a clear of the
// stage before it.
bool StageClearInstance::IsOpenStage(const StageClears& stageClears, int32_t stageClassId,
                                     int32_t finalSeasonId) {
    const StageInfo* stage = InfoManager::StageInfos().At(stageClassId);
    int32_t actId = stage->ActId;
    if (stage->IsHiddenStage) return IsOpenedHiddenStage(stageClears, actId);
    const ActInfo* act = InfoManager::ActInfos().At(actId);
    const auto& stages = act->ActStages;
    auto place = std::find_if(stages.begin(), stages.end(),
                              [=](const auto& other) { return other.StageClassId == stageClassId; });
    // In an empty list begin and end are the same, so the second test keeps a missing stage from
    // passing as the first.
    bool isFirst = place == stages.begin() && place != stages.end();
    if (actId == ActInfo::FirstActClassId && isFirst) return true;
    if (act->GetSeasonId() > finalSeasonId) return false;
    // Must come before std::prev: for a stage that its act does not list, that would give the
    // act's last stage and judge by the wrong clear.
    if (place == stages.end()) return false;
    if (!isFirst) return IsClearedStage(stageClears, std::prev(place)->StageClassId);

    // The first stage of an act opens after the act before it, or after the last act of the world before.
    int32_t previousAct = actId - 1;
    // The last two digits of an act id are its place in the world. Act 203 simply looks at 202,
    // while 201 gives 1 here and needs the last act of the world from GetExWorldId. With no such
    // world, the stage is open.
    if (actId % 100 <= 1) {
        int32_t world = ActInfo::GetExWorldId(actId);
        if (world < 1) return true;
        previousAct = ActInfo::WorldLastActClassId().At(world);
    }
    return IsClearedStage(stageClears, InfoManager::ActInfos().At(previousAct)->GetLastStage().StageClassId);
}

static const DailyStageInfo::BasicRuleData& DailyRule() { return InfoManager::DailyStageInfo().BasicRule; }

bool DailyStageInstance::IsNextTryFree() const { return TryCount < DailyRule().MaxDailyTryCount; }

// Paid tries are counted only once the free ones are used up. With 3 free tries and 2 prices, a
// count of 1 leaves 2, a count of 3 leaves 3 + 2 - 3 = 2, and a count of 5 leaves 0.
int32_t DailyStageInstance::GetLeftTryCount() const {
    int32_t most = DailyRule().MaxDailyTryCount;
    if (!IsNextTryFree()) most += DailyRule().ExtraJoinRubyPrices.Count();
    return std::max(0, most - TryCount);
}

int32_t DailyStageInstance::GetNextTryPrice() const {
    if (IsNextTryFree()) return 0;
    const Array<int32_t>& prices = DailyRule().ExtraJoinRubyPrices;
    // The tries beyond the free ones choose the price: with 3 free, a count of 4 gives index 1,
    // the second price. Past the last price the answer is -1, which means no further try and must
    // not be taken for a price.
    int32_t extra = TryCount - DailyRule().MaxDailyTryCount;
    return extra < prices.Count() ? prices[extra] : -1;
}

bool DailyStageInstance::IsAllWon() const {
    const auto* division = InfoManager::DailyStageInfo().FindDivision(DivisionIndex);
    // A division that is not in the table counts as all won, so no caller goes on to look for its
    // stages.
    return !division || static_cast<size_t>(WinStep) >= division->StageDatas.size();
}

const DailyStageInfo::MatchSchoolData& DailyStageInstance::GetCurrentMatchSchoolData(DateTime now,
                                                                                     int32_t playerLevel) {
    const DailyStageInfo& info = InfoManager::DailyStageInfo();
    const auto& leagues = info.MatchLeagues;
    if (leagues.empty()) ThrowIndex(0, 0);
    // Searches from the last league down to the first whose lowest level the player reaches, which
    // relies on leagues sorted by rising level. With lowest levels of 1, 20 and 40, a player of
    // level 25 gets index 1. League 0 takes whoever is left, even below its own level.
    size_t league = leagues.size() - 1;
    while (league > 0 && leagues[league].MinPlayerLevel > playerLevel) league--;
    const auto& matches = leagues[league].Matches;
    // Counted from the midnight of the start date, so the match changes at midnight whatever time
    // StartDate holds. The matches then repeat in a circle: with 3 of them, day 7 uses index 1.
    int32_t days = (now - info.BasicRule.StartDate.Date()).Days();
    if (days < 0 || matches.empty()) ThrowIndex(days, static_cast<int64_t>(matches.size()));
    return matches[static_cast<size_t>(days) % matches.size()];
}

int32_t DailyStageInstance::GetDailyStageEnemyUnit(const DailyStageInfo::StageData& stageData,
                                                   const SchoolData& schoolData, int32_t positionIndex) {
    // The stage says which type of unit stands at the position, and the school says which class
    // that type is there.
    return EntryAt(schoolData.UnitGroups, positionIndex)
        .UnitClassIds.At(EntryAt(stageData.StageUnits, positionIndex).UnitType);
}

int32_t DailyStageInstance::GetDailyStageCoach(const SchoolData& schoolData,
                                               const CoachesByClass& myCoachByClassId) {
    // Zero or a negative id names no coach in the table, so it is handed back before the lookup.
    if (schoolData.CoachClassId <= 0) return schoolData.CoachClassId;
    int32_t groupId = InfoManager::CoachInfos().At(schoolData.CoachClassId)->GroupId;
    const CoachInfo::Group& group = CoachInfo::CoachGroupList().At(groupId);
    int32_t best = 0;
    // The first coach of the group stands in if the player owns none of them.
    int32_t classId = group.front()->ClassId;
    // Runs from the back and replaces only on a higher overall, so among equals the one later in
    // the group wins.
    for (auto info = group.rbegin(); info != group.rend(); ++info) {
        const auto* coach = myCoachByClassId.Find((*info)->ClassId);
        if (!coach) continue;
        int32_t overall = CoachInstance::GetOverall((*coach)->ClassId(), (*coach)->Level(), (*coach)->Rank());
        if (overall <= best) continue;
        best = overall;
        classId = (*info)->ClassId;
    }
    return classId;
}

// Finds the player's strongest unit for a position by attack plus defence, among the position's
// group and its replacement group. If the player has none that is born, the school's Normal unit
// is returned, so the result may be a unit the player does not own.
int32_t DailyStageInstance::GetDailyStageMyUnit(const SchoolData& schoolData,
                                                const UnitsByClass& myUnitByClassIds, int32_t positionIndex,
                                                const StatMap<float>& titleAddStats,
                                                VyrBattleStat* tempStat) {
    VyrBattleStat own;
    // A caller's stat brings its own settings, such as the school stats, into the measuring. It is
    // overwritten for each unit tried, so afterwards it holds the last one measured and not
    // necessarily the best.
    VyrBattleStat& stat = tempStat ? *tempStat : own;
    const DailyStageInfo::SchoolUnitGroup& group = EntryAt(schoolData.UnitGroups, positionIndex);
    int32_t best = 0;
    int32_t classId = 0;
    auto search = [&](int32_t groupId) {
        const auto& infos = UnitInfo::UsableUnitGroupList().At(groupId);
        for (auto info = infos.rbegin(); info != infos.rend(); ++info) {
            const auto* unit = myUnitByClassIds.Find((*info)->ClassId);
            if (!unit || !(*unit)->IsBorned()) continue;
            stat.SetStat(**unit, titleAddStats);
            int32_t power = stat.GetTotalAtk() + stat.GetTotalDef();
            if (power <= best) continue;
            best = power;
            classId = (*info)->ClassId;
        }
    };
    search(group.UnitGroupId);
    // best carries over from the first search, so a replacement is taken only if it is strictly
    // stronger.
    if (group.ReplaceGroup > 0) search(group.ReplaceGroup);
    return classId ? classId : group.UnitClassIds.At(UnitType::Normal);
}

DailyStageInstance::BattlePower DailyStageInstance::GetSchoolBattlePower(const SchoolData& schoolData,
                                                                         const UnitsByClass& myUnits,
                                                                         const StatMap<float>& titleAddStats,
                                                                         VyrBattleStat& battleStat) {
    BattlePower power;
    for (size_t i = 0; i < schoolData.UnitGroups.size(); i++) {
        int32_t classId =
            GetDailyStageMyUnit(schoolData, myUnits, static_cast<int32_t>(i), titleAddStats, &battleStat);
        if (classId == 0) continue;
        const auto* unit = myUnits.Find(classId);
        if (unit && (*unit)->IsBorned()) {
            // Set again for the chosen unit, because the search above leaves the stat on whichever
            // unit it measured last.
            battleStat.SetStat(**unit, titleAddStats);
        } else {
            // The school's own unit was chosen and the player has no born one of that class, so it
            // is measured from its table row with fixed values.
            battleStat.SetStat(*InfoManager::UnitInfos().At(classId), 1, 1, 1, 0, 0, 0, nullptr,
                               titleAddStats);
        }
        power.Atk += battleStat.GetTotalAtk();
        power.Def += battleStat.GetTotalDef();
    }
    return power;
}

// Builds the school stats afresh from the given units and coaches, and then measures with the
// overload above. One entry stands for all schools, with SchoolRank only, and one for this school
// with three collection types.
DailyStageInstance::BattlePower DailyStageInstance::GetSchoolBattlePower(
    const SchoolData& schoolData, const UnitsByClass& myUnits, const CoachesByClass& myCoaches,
    const StatMap<float>& titleAddStats) {
    using CollectType = SchoolCollectionInfo::CollectType;
    VyrBattleStat::SchoolStats schoolStats(Present);
    auto add = [&](int32_t schoolId, std::initializer_list<CollectType> types) {
        auto stat = std::make_unique<VyrBattleSchoolStat>();
        stat->SetSchool(schoolId);
        for (CollectType type : types)
            stat->AddTempSchoolCollection(MakeSchoolCollection(schoolId, type, myUnits, myCoaches));
        stat->ApplySchoolCollection();
        schoolStats.Set(schoolId, std::move(stat));
    };
    add(SchoolCollectionInfo::AllSchoolClassId, {CollectType::SchoolRank});
    add(schoolData.SchoolId, {CollectType::SchoolRank, CollectType::MbRank, CollectType::WsRank});
    VyrBattleStat stat;
    // The stat keeps the address of the local map, so neither may be used beyond this function.
    stat.SetSchoolStats(&schoolStats);
    return GetSchoolBattlePower(schoolData, myUnits, titleAddStats, stat);
}

SchoolCollectionInstance DailyStageInstance::MakeSchoolCollection(int32_t schoolId,
                                                                  SchoolCollectionInfo::CollectType type,
                                                                  const UnitsByClass& myUnits,
                                                                  const CoachesByClass& myCoaches) {
    return SchoolCollectionInstance().SetNew(schoolId, type, myUnits.Values(), myCoaches.Values());
}

// Measures both schools of the day and takes the lower attack and the lower defence, each on its
// own. Powers of 900/500 and 700/600 count as 700/500. The first division that asks for more in
// either value is returned, here one that needs 650/550; if none does, the last one is.
int32_t DailyStageInstance::GetDivisionIndex(DateTime now, int32_t playerLevel, const UnitsByClass& myUnits,
                                             const StatMap<float>& titleAddStats, VyrBattleStat& tempStat) {
    const DailyStageInfo& info = InfoManager::DailyStageInfo();
    const DailyStageInfo::MatchSchoolData& pair = GetCurrentMatchSchoolData(now, playerLevel);
    BattlePower first =
        GetSchoolBattlePower(info.Schools.At(pair.School_1), myUnits, titleAddStats, tempStat);
    BattlePower second =
        GetSchoolBattlePower(info.Schools.At(pair.School_2), myUnits, titleAddStats, tempStat);
    for (const DailyStageInfo::DivisionData& division : info.Divisions) {
        bool isTooHard = division.NeedBattleAtk > std::min(first.Atk, second.Atk) ||
                         division.NeedBattleDef > std::min(first.Def, second.Def);
        if (isTooHard) return division.DivisionIndex;
    }
    // back() on an empty vector is undefined, so that case is stopped first.
    if (info.Divisions.empty()) ThrowIndex(-1, 0);
    return info.Divisions.back().DivisionIndex;
}

int32_t TrainingInstance::GetPlayingTime(DateTime now) const {
    return now < StartDate ? 0 : Truncate((now - StartDate).TotalMinutes());
}

bool TrainingInstance::GetCurrentSaveReward(DateTime now, int32_t& exp, int32_t& rewardGold,
                                            int32_t& rewardGroupCount) const {
    // Zeroed before the early return, so a caller that ignores a false result still reads no
    // reward.
    exp = rewardGold = rewardGroupCount = 0;
    const TrainingInfo& info = InfoManager::TrainingInfo();
    int32_t time = GetPlayingTime(now);
    if (time < info.MinRewardMinutes) return false;
    float goldSum = 0;
    float expSum = 0;
    int32_t passed = 0;
    for (const TrainingInfo::StepData& step : info.StepDatas) {
        // The minutes that fall into this step. After 90 minutes, with steps of 60 and 120, the
        // first gets 60 and the second min(120, 30) = 30. Time beyond the last step earns nothing.
        int32_t minutes = std::min(step.Minutes, time - passed);
        float inStep = static_cast<float>(minutes);
        // Groups are cut to whole numbers within each step, gold and experience only after the
        // sum. Two steps worth 1.5 each give 2 groups, but 3 gold.
        rewardGroupCount += Truncate(step.AddRewardCountPerMinute * inStep);
        float gold = step.GoldPerMinute * inStep;
        float experience = step.AddExpPerMinute * inStep;
        goldSum += gold;
        expSum += experience;
        passed = step.TotalMinutes;
        // Without this stop the next step would get negative minutes, 90 - 180 in the example
        // above, and take rewards away again.
        if (passed >= time) break;
    }
    exp = Truncate(expSum);
    rewardGold = Truncate(goldSum);
    return true;
}

// Both counters go together, since GetNextTryPrice compares one with the other.
void PlayerDayDungeonInstance::Clear() {
    DungeonTryCounts.Clear();
    ExtraBuyCounts.Clear();
}

int32_t PlayerDayDungeonInstance::GetDungeonTryCount(int32_t dungeonId) const {
    return CommonExtension::SafeGet(DungeonTryCounts, dungeonId);
}
int32_t PlayerDayDungeonInstance::GetDungeonExtraBuyCount(int32_t dungeonId) const {
    return CommonExtension::SafeGet(ExtraBuyCounts, dungeonId);
}

int32_t PlayerDayDungeonInstance::GetLeftFreeTryCount(int32_t dungeonId) const {
    // Extra tries raise the same counter, so it can pass the free limit: 3 - 4 would be -1 and is
    // shown as 0.
    return std::max(
        0, InfoManager::DayDungeonInfos().At(dungeonId)->MaxTryCount - GetDungeonTryCount(dungeonId));
}

int32_t PlayerDayDungeonInstance::GetNextTryPrice(int32_t dungeonId) const {
    const DayDungeonInfo* info = InfoManager::DayDungeonInfos().At(dungeonId);
    int32_t tries = GetDungeonTryCount(dungeonId);
    if (tries <= info->MaxTryCount) return 0;
    if (tries >= info->MaxTryCount + info->MaxExtraTryCount) return -1;
    // The number bought, not the number played, chooses the price. With 3 free tries, 4 played and
    // 1 bought, nothing is left and the price is at index 1. With 2 bought, 4 is below 5, so a
    // paid try is still open and costs 0.
    int32_t bought = GetDungeonExtraBuyCount(dungeonId);
    // A bought one may still wait
    return tries >= bought + info->MaxTryCount ? info->ExtraTryPrices[bought] : 0;
}

}  // namespace vyr
