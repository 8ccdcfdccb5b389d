/*
 * Draws a random unit of a type, from one school or from all, and names it as a whole unit or as a
 * piece. Init must run first and sorts the playable units into lists by type and school. Each list
 * exists in two forms, so that leaving out unique units needs no filtering at the draw.
 */
#include "data/tables/RandomUnitPieceInfo.h"

#include "core/common/CommonDataTypeExtension.h"
#include "data/load/InfoManager.h"
#include "data/tables/RewardGood.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

void RandomUnitPieceInfo::Units::Add(const UnitInfo* unit) {
    All.push_back(unit);
    // NoUnique is a subset of All, so a list may have units and still offer none without unique
    // ones.
    if (!unit->IsUnique) NoUnique.push_back(unit);
}

const UnitInfo* RandomUnitPieceInfo::Units::Pick(bool noUnique) const {
    return CommonDataTypeExtension::GetRandomOne(noUnique ? NoUnique : All);
}

RandomUnitPieceInfo& RandomUnitPieceInfo::Init() {
    for (const auto& [id, unit] : InfoManager::UnitInfos()) {
        if (!unit->IsRandomPlayableUnit()) continue;
        TypeUnits& units = _types.GetOrAdd(unit->Type);
        // The type's own lists hold the units of all its schools, and the school's lists repeat
        // them. School 0 can therefore draw without visiting the schools.
        units.Add(unit);
        units.Schools.GetOrAdd(unit->School).Add(unit);
    }
    return *this;
}

RewardType RandomUnitPieceInfo::MakeRandomUnitOrPiece(GoodType goodType, int32_t typeValue,
                                                      int32_t typeValue2, bool noUnique) const {
    const TypeUnits& units = _types.At(static_cast<UnitType>(typeValue));
    const UnitInfo* unit =
        typeValue2 == 0 ? units.Pick(noUnique) : units.Schools.At(typeValue2).Pick(noUnique);
    // Only the kind of good tells a unit from a piece; the draw is the same for both.
    return {goodType, unit->ClassId, 0};
}

RewardType RandomUnitPieceInfo::MakeRandomUnit(int32_t typeValue, int32_t typeValue2, bool noUnique) const {
    return MakeRandomUnitOrPiece(GoodType::Unit, typeValue, typeValue2, noUnique);
}

RewardType RandomUnitPieceInfo::MakeRandomUnitPiece(int32_t typeValue, int32_t typeValue2,
                                                    bool noUnique) const {
    return MakeRandomUnitOrPiece(GoodType::UnitPiece, typeValue, typeValue2, noUnique);
}

const UnitInfo* RandomUnitPieceInfo::GetRandomUnitInfo(UnitType unitType, bool noUnique) const {
    return _types.At(unitType).Pick(noUnique);
}

}  // namespace vyr
