// The squads that the game recommends for a school.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"
#include "data/enums/GameEnums.h"

namespace vyr {

class RecommendSquadInfo : public CommonInfo {
  public:
    struct UnitData {
        RecommendUnitType Type{};
        int32_t Id = 0;  // of a unit, or of a group whose best unit is taken
    };
    struct Squad {
        RecommendSquadType Type{};
        std::vector<UnitData> Units;  // the first slot first
        int32_t Coach = 0;            // 0: none
        explicit Squad(const XElement& e)
            : Type(GetEnum<RecommendSquadType>(e, "RecommendType")), Coach(GetInt(e, "Coach")) {
            for (const XElement& unit : e.Elements("Unit")) {
                Units.push_back({GetEnum<RecommendUnitType>(unit, "UnitType"), GetInt(unit, "Id")});
            }
        }
    };

    int32_t SchoolId = 0;
    Dict<RecommendSquadType, Squad> SquadDict;

  protected:
    void SetData(const XElement& e) override {
        SchoolId = GetInt(e, "SchoolId");
        for (const XElement& child : e.Elements("Squad")) {
            Squad squad(child);
            SquadDict.Add(squad.Type, std::move(squad));
        }
    }
};

}  // namespace vyr
