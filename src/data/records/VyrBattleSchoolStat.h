// What a player's collections add to the stats of all units of one school in a match.
#pragma once
#include "data/records/SchoolCollectionInstance.h"
#include "data/tables/StatMap.h"

namespace vyr {

class VyrBattleSchoolStat : public SerializeData {
  public:
    using CollectType = SchoolCollectionInfo::CollectType;
    static constexpr int32_t EverySchool = SchoolCollectionInfo::AllSchoolClassId;

    int32_t SchoolClassId = 0;

    void SetSchool(int32_t schoolClassId) { SchoolClassId = schoolClassId; }
    void Recycle();  // the school stays

    // Waits to be applied, unless it is of another school or one of its kind waits already.
    void AddTempSchoolCollection(const SchoolCollectionInstance& collection);
    void ApplySchoolCollection();

    void AddStats(const StatMap<int32_t>& stats) { _addStats.Add(stats); }
    int32_t GetAddStat(StatType type) const { return _addStats.Get(type); }

    std::string ToString() const;
    void Serialize(Bytes buffer, int32_t& index) const override;
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    void VisitFields(FieldVisitor& visitor) { VisitNamed(visitor, "SchoolClassId", SchoolClassId); }

    // ---- nobody uses these so far ----

    bool HasTempSchoolCollection(CollectType type) const { return _tempCollections.Contains(type); }
    const SchoolCollectionInstance* GetSchoolCollectionInstance(CollectType type) const {
        return _tempCollections.Find(type);
    }

  private:
    Dict<CollectType, SchoolCollectionInstance> _tempCollections;
    StatMap<int32_t> _addStats;
};

}  // namespace vyr
