// The ten stats of a unit, from all that raises them. Matches play with these numbers and screens show them.
#pragma once
#include <functional>

#include "data/records/VyrBattleSchoolStat.h"
#include "data/tables/RelationInfo.h"

namespace vyr {

class EquipmentInfo;
class UnitInfo;
class UnitInstance;

class VyrBattleStat {
  public:
    void SetStat(const UnitInstance& unit, const StatMap<float>& addTitleStats = {});
    // The broadcast level is the one that the provider below knows.
    void SetStat(const UnitInfo& unitInfo, uint8_t tier, uint8_t rank, int32_t level, uint8_t equips,
                 int32_t charm, uint8_t charmLevel, const Dict<uint8_t, uint16_t>& fanStatLevels,
                 const StatMap<float>& addTitleStats);
    void SetStat(const UnitInfo& unitInfo, uint8_t tier, uint8_t rank, int32_t level, uint8_t equips,
                 int32_t charm, uint8_t charmLevel, int32_t tvLevel,
                 const Dict<uint8_t, uint16_t>& fanStatLevels, const StatMap<float>& addTitleStats);
    // The fixed stats of a stage's opponent.
    template <class CustomStat>
        requires requires(const CustomStat& custom) { custom.GetStat(StatType::Power); }
    void SetStat(const CustomStat& customStat) {
        for (StatType stat : StatTypes)
            _stats[static_cast<size_t>(stat)] = static_cast<float>(customStat.GetStat(stat));
    }

    void AddStat(StatType type, float add) { _stats.at(static_cast<size_t>(type)) += add; }
    void AddEquipmentStat(const EquipmentInfo& equipment);
    void AddRelationData(const RelationInfo::Data& data);
    // Shared, not copied: the map outlives this, or is taken back with none.
    using SchoolStats = Dict<int32_t, std::unique_ptr<VyrBattleSchoolStat>>;
    void SetSchoolStats(const SchoolStats* schoolStats) { _schoolStats = schoolStats; }

    float GetStat(StatType type) const;
    int32_t GetTotalAtk() const;
    int32_t GetTotalDef() const;
    int32_t GetTotalBattlePower() const { return GetTotalAtk() + GetTotalDef(); }
    void Recycle() { *this = {}; }
    std::string ToString() const;

    // Who knows the player's broadcast levels answers for them here; without it they are 0.
    static void SetVyrTvUnitLevelProvider(std::function<int32_t(int32_t unitClassId)> provider);
    static int32_t GetVyrTvUnitStatLevel(int32_t unitClassId);

    // ---- nobody uses these so far ----

    void SetRandomStat();

  private:
    std::array<float, StatTypes.size()> _stats{};
    std::array<float, StatTypes.size()> _statsPer{};  // in percent points
    int32_t _schoolId = 0;
    const SchoolStats* _schoolStats = nullptr;
};

}  // namespace vyr
