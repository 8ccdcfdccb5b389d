// The schools of the broadcast league with their line-ups, and the conditions that their units may be in.
#pragma once
#include "core/common/CommonBases.h"
#include "data/tables/WeightedPick.h"

namespace vyr {

class VyrLeagueInfo : public CommonInfo {
  public:
    static constexpr int32_t LeagueClassId = 1;  // the one row that is used

    struct ConditionData {
        uint8_t Condition;
        int32_t Probability;

        explicit ConditionData(const XElement& e);
    };

    struct UnitData {  // also a coach
        int32_t ClassId;
        uint8_t Rank;
        uint8_t Level;

        explicit UnitData(const XElement& e);
    };

    struct SchoolData {
        int32_t SchoolId;
        bool UseNewSeason;  // stands in the ranking of a season that has no records yet
        std::optional<UnitData> Coach;
        std::vector<UnitData> Units;

        explicit SchoolData(const XElement& e);
    };

    std::vector<ConditionData> ConditionGroup;  // the likely ones first
    std::vector<SchoolData> SchoolDatas;

    const SchoolData& GetSchoolData(int32_t schoolId) const;
    uint8_t GetRandomCondition() const;

  protected:
    void SetData(const XElement& e) override;

  private:
    WeightedPick _conditionPick;
    Dict<int32_t, size_t> _schoolDatas;  // places in SchoolDatas
};

}  // namespace vyr
