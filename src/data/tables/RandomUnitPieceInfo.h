// Turns a random unit, or a piece of one, into a definite unit.
#pragma once
#include "core/common/Collections.h"
#include "data/enums/GameEnums.h"

namespace vyr {

struct RewardType;
class UnitInfo;

class RandomUnitPieceInfo {
  public:
    RandomUnitPieceInfo& Init();

    // The first value is a unit type, the second a school, 0 standing for any.
    RewardType MakeRandomUnitOrPiece(GoodType goodType, int32_t typeValue, int32_t typeValue2,
                                     bool noUnique) const;
    RewardType MakeRandomUnit(int32_t typeValue, int32_t typeValue2, bool noUnique) const;
    RewardType MakeRandomUnitPiece(int32_t typeValue, int32_t typeValue2, bool noUnique) const;
    const UnitInfo* GetRandomUnitInfo(UnitType unitType, bool noUnique) const;

  private:
    struct Units {
        std::vector<const UnitInfo*> All;
        std::vector<const UnitInfo*> NoUnique;

        void Add(const UnitInfo* unit);
        const UnitInfo* Pick(bool noUnique) const;
    };
    struct TypeUnits : Units {
        Dict<int32_t, Units> Schools;
    };

    Dict<UnitType, TypeUnits> _types;
};

}  // namespace vyr
