// The stats and growth of single units and coaches.
#pragma once
#include "data/records/VyrBattleStat.h"
#include "data/tables/StageInfo.h"

namespace vyr {

class CoachInstance;
class FanCoinInfo;
class UnitInfo;
class UnitInstance;

// How far a unit has grown that nobody owns, or that is only thought of.
struct UnitGrowth {
    uint8_t Tier = 1;
    uint8_t Rank = 1;
    int32_t Level = 1;
    uint8_t Equips = 0;  // a bit for each slot
    int32_t Charm = 0;
    uint8_t CharmLevel = 0;
    Dict<uint8_t, uint16_t> FanStatLevels;
    std::optional<int32_t> TvLevel;  // without one the player's
};

class UnitStats {
  public:
    // With the player's collections; titles only where they are given.
    static VyrBattleStat GetUnitStat(const UnitInstance& unit, const StatMap<float>& addTitleStats = {});
    static VyrBattleStat GetUnitStat(const UnitInfo& unit, const UnitGrowth& growth,
                                     const StatMap<float>& addTitleStats = {});
    // As it is shown: luck and mentality in whole percent.
    static int32_t GetUnitStat(const UnitInstance& unit, StatType type,
                               const StatMap<float>& addTitleStats = {});
    static int32_t GetUnitStat(const UnitInfo& unit, StatType type, const UnitGrowth& growth,
                               const StatMap<float>& addTitleStats = {});
    static int32_t GetAtk(const UnitInstance& unit, const StatMap<float>& addTitleStats = {});
    static int32_t GetDef(const UnitInstance& unit, const StatMap<float>& addTitleStats = {});
    static int32_t GetAtk(const UnitInfo& unit, const UnitGrowth& growth,
                          const StatMap<float>& addTitleStats = {});
    static int32_t GetDef(const UnitInfo& unit, const UnitGrowth& growth,
                          const StatMap<float>& addTitleStats = {});
    static int32_t ToShown(StatType type, int32_t value);  // so, from what tables and records tell
    // While one of these lives, stats are those of the units alone, without the player's collections.
    struct WithoutCollections {
        WithoutCollections();
        ~WithoutCollections();
        WithoutCollections(const WithoutCollections&) = delete;
    };
    static int32_t GetOverall(const CoachInstance& coach);

    static bool IsBaseUnit(const UnitInstance& unit);      // it has not grown at all
    static bool IsSetNewIcon(const UnitInstance& unit);    // the player's own unit can grow in some way
    static bool IsMaxLevelUnit(const UnitInstance& unit);  // for the player's level
    static int32_t HighestLevel();                         // of a player's team; opponents may be above it
    static void SetMaxUnit(UnitInstance& unit);
    static void SetEquipAll(UnitInstance& unit);
    static std::shared_ptr<UnitInstance> CopyUnit(const UnitInstance& unit);  // what shows of it, with id 0
    static std::shared_ptr<UnitInstance> MakeUnitInstance(const StageInfo::UnitData& unitData);
    static std::shared_ptr<CoachInstance> MakeCoachInstance(const StageInfo::UnitData& coachData);
    static int32_t GetMaxLevel(const FanCoinInfo& info);  // of fan stats
    static uint8_t GetNeedRank(const FanCoinInfo& info, int32_t level);

    static int32_t GetDelegateUnitClassId(int32_t groupId);  // who stands for the group

    // ---- nobody uses these so far ----

    static int32_t GetUnitClassIdByGroup(UnitType type, int32_t groupId);
    static int32_t GetUnitClassIdBySchool(UnitType type, int32_t school);
};

}  // namespace vyr
