// How far a player has come in the stages: stars, the daily stage, training, day dungeons.
#pragma once
#include "core/common/SerializeData.h"
#include "data/records/SchoolCollectionInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/DailyStageInfo.h"
#include "data/tables/StatMap.h"

namespace vyr {

class VyrBattleStat;

class StageClearInstance : public SerializeData {
  public:
    CLASS_ENUM(Star, int32_t, None, Star_1, Star_2, Star_3 = 4, Star_All = 7)
    static constexpr std::array<Star, 3> Stars = {Star::Star_1, Star::Star_2, Star::Star_3};

    int32_t StageClassId = 0;
    As<uint8_t, Star> ClearStar{};  // cleared with any

    void Set(int32_t stageClassId, Star star);
    bool HasStar(Star star) const { return Bits(star) & Bits(ClearStar); }
    bool AddStar(Star star);  // false when it was there
    int32_t GetStartCount() const;

    using StageClears = Dict<int32_t, std::shared_ptr<StageClearInstance>>;
    static bool IsClearedStage(const StageClears& stageClears, int32_t stageClassId);
    // It opens with all stars of its act.
    static bool IsOpenedHiddenStage(const StageClears& stageClears, int32_t actId);
    // The last season is that of the player at the screen; the server names another one's.
    static bool IsOpenStage(
        const StageClears& stageClears, int32_t stageClassId,
        int32_t finalSeasonId = ConstantInfo::GetOverrideConstValue(OverrideConstType::FinalSeasonId));
    static int32_t GetAllStageStarCount(const StageClears& stageClears);  // of all acts, with the hidden ones

    FIELDS(StageClassId, ClearStar)

  private:
    static int32_t Bits(Star star) { return static_cast<int32_t>(star); }
};

class DailyStageInstance : public SerializeData {
  public:
    int8_t DivisionIndex = 0;
    int8_t TryCount = 0;  // today
    int8_t WinStep = 0;   // of the current run

    // First some tries are free, then some more cost rubies.
    bool IsNextTryFree() const;
    int32_t GetLeftTryCount() const;  // of that kind
    int32_t GetNextTryPrice() const;  // -1: no more tries today
    bool IsAllWon() const;            // all that its division has

    using UnitsByClass = Dict<int32_t, std::shared_ptr<UnitInstance>>;
    using CoachesByClass = Dict<int32_t, std::shared_ptr<CoachInstance>>;
    using SchoolData = DailyStageInfo::SchoolData;

    static const DailyStageInfo::MatchSchoolData& GetCurrentMatchSchoolData(DateTime now,
                                                                            int32_t playerLevel);
    static int32_t GetDailyStageEnemyUnit(const DailyStageInfo::StageData& stageData,
                                          const SchoolData& schoolData, int32_t positionIndex);
    // The player's strongest coach and unit of those that may take the place; else the usual ones.
    static int32_t GetDailyStageCoach(const SchoolData& schoolData, const CoachesByClass& myCoachByClassId);
    static int32_t GetDailyStageMyUnit(const SchoolData& schoolData, const UnitsByClass& myUnitByClassIds,
                                       int32_t positionIndex, const StatMap<float>& titleAddStats,
                                       VyrBattleStat* tempStat);
    struct BattlePower {
        int32_t Atk = 0;
        int32_t Def = 0;
    };
    static BattlePower GetSchoolBattlePower(const SchoolData& schoolData, const UnitsByClass& myUnits,
                                            const StatMap<float>& titleAddStats, VyrBattleStat& battleStat);
    static BattlePower GetSchoolBattlePower(
        const SchoolData& schoolData, const UnitsByClass& myUnits, const CoachesByClass& myCoaches,
        const StatMap<float>& titleAddStats);  // with the bonuses of collections
    static SchoolCollectionInstance MakeSchoolCollection(int32_t schoolId,
                                                         SchoolCollectionInfo::CollectType type,
                                                         const UnitsByClass& myUnits,
                                                         const CoachesByClass& myCoaches);
    static int32_t GetDivisionIndex(DateTime now, int32_t playerLevel, const UnitsByClass& myUnits,
                                    const StatMap<float>& titleAddStats, VyrBattleStat& tempStat);

    FIELDS(DivisionIndex, TryCount, WinStep)
};

struct TrainingInstance : SerializeData {
    DateTime StartDate = DateTime(2100, 1, 1);  // such a date means that there is no training

    bool IsPlayingTraining() const { return StartDate < DateTime(2099, 12, 31); }
    int32_t GetPlayingTime(DateTime now) const;  // in whole minutes
    // What was earned so far; false when it is too early.
    bool GetCurrentSaveReward(DateTime now, int32_t& exp, int32_t& rewardGold,
                              int32_t& rewardGroupCount) const;
    FIELDS(StartDate)
};

struct PlayerDayDungeonInstance : SerializeData {
    Dict<int32_t, uint8_t> DungeonTryCounts{Present};
    Dict<int32_t, uint8_t> ExtraBuyCounts{Present};

    void Clear();
    int32_t GetDungeonTryCount(int32_t dungeonId) const;
    int32_t GetDungeonExtraBuyCount(int32_t dungeonId) const;
    int32_t GetLeftFreeTryCount(int32_t dungeonId) const;
    int32_t GetNextTryPrice(int32_t dungeonId) const;  // -1: no more tries today
    FIELDS(DungeonTryCounts, ExtraBuyCounts)
};

}  // namespace vyr
