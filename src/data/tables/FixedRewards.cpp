// What open goods turn into: random units, skill pieces and equipment, and units that are there already.
#include "core/common/CommonDataTypeExtension.h"
#include "data/load/InfoManager.h"
#include "data/tables/RandomSkillInfo.h"
#include "data/tables/RandomUnitPieceInfo.h"
#include "data/tables/Rewards.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/StoreEquipmentInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"

namespace vyr {

namespace {

// An equipment's school or a skill piece's unit group that is still to be drawn
constexpr int32_t AnyOne = -1;

// The tier is the distance from SkillPiece in the enum: the good right after SkillPiece has tier
// 1, the next one 2. The goods must keep that order, because the result is compared with a skill's
// Rarity.
int32_t TierOf(GoodType randomSkillPiece) {
    return static_cast<int32_t>(randomSkillPiece) - static_cast<int32_t>(GoodType::SkillPiece);
}

// What a random unit good gives: a unit, a piece, or either. None for other goods.
GoodType DrawnUnitGood(GoodType random) {
    // The NoUnique goods fold into their plain counterparts here, so whoever needs the difference
    // has to ask IsNoUnique too.
    switch (random) {
        case GoodType::RandomUnit:
        case GoodType::RandomUnitNoUnique: return GoodType::Unit;
        case GoodType::RandomUnitPiece:
        case GoodType::RandomUnitPieceNoUnique: return GoodType::UnitPiece;
        case GoodType::RandomUnitOrPiece:
        case GoodType::RandomUnitOrPieceNoUnique: return GoodType::UnitOrPiece;
        default: return GoodType::None;
    }
}
bool IsNoUnique(GoodType random) {
    return random == GoodType::RandomUnitNoUnique || random == GoodType::RandomUnitPieceNoUnique ||
           random == GoodType::RandomUnitOrPieceNoUnique;
}

bool CanDrawUnit(const RewardType& random, int32_t unitClassId) {
    // The id must be a unit's class id, so callers check the kind of good first.
    const UnitInfo& unit = *InfoManager::UnitInfos().At(unitClassId);
    if (IsNoUnique(random.type) && unit.IsUnique) return false;
    if (static_cast<int32_t>(unit.Type) != random.typeValue) return false;
    // A second value of 0 admits any school. For a good that gives a unit or pieces it is not
    // compared with the school at all.
    bool isAnySchool = random.typeValue2 == 0 || DrawnUnitGood(random.type) == GoodType::UnitOrPiece;
    return isAnySchool || random.typeValue2 == unit.School;
}

bool MayBecomeUnit(const RewardType& random, const RewardType& to) {
    GoodType drawn = DrawnUnitGood(random.type);
    // A unit-or-piece good settles as a unit or as pieces; UnitOrPiece itself is no outcome here.
    bool isDrawn = drawn == GoodType::UnitOrPiece
                       ? to.type == GoodType::Unit || to.type == GoodType::UnitPiece
                       : to.type == drawn;
    return isDrawn && CanDrawUnit(random, to.typeValue);
}

// Both values of a random skill piece may be 0 for any: its school, and its unit group.
bool MayBecomeRandomSkillPiece(const RewardType& from, const RewardType& to) {
    // Without a unit group in the source the schools decide, and 0 on either side fits any: 2 fits
    // 0 or 2, but not 3.
    if (from.typeValue2 == 0)
        return from.typeValue == 0 || to.typeValue == 0 || to.typeValue == from.typeValue;
    if (to.typeValue2 != 0) return from.typeValue2 == to.typeValue2;
    // The source names a group and the target does not, so the school of the group's unit has to
    // fit: a group of school 3 fits targets of school 0 or 3.
    return to.typeValue == 0 || to.typeValue == InfoManager::UnitInfos().At(from.typeValue2)->School;
}

bool MayBecomeSkillPiece(const RewardType& from, const RewardType& piece) {
    if (InfoManager::SkillInfos().At(piece.typeValue)->Rarity != TierOf(from.type)) return false;
    // A unit group bears the class id of one of its units. A piece whose group is still open belongs to no
    // school.
    if (from.typeValue >= 1 && piece.typeValue2 == AnyOne) return false;
    // The open group was turned away above, so the value can be looked up as a class id.
    if (from.typeValue >= 1 && InfoManager::UnitInfos().At(piece.typeValue2)->School != from.typeValue)
        return false;
    return from.typeValue2 < 1 || from.typeValue2 == piece.typeValue2;
}

bool MayBecomeEquipment(const RewardType& from, const RewardType& to) {
    // A random equipment good carries the wanted GoodType as a number in its first value and the
    // id of its pool in the second.
    if (static_cast<int32_t>(to.type) != from.typeValue) return false;
    const StoreEquipmentInfo& pool = *InfoManager::StoreEquipmentInfos().At(from.typeValue2);
    return CommonDataTypeExtension::Contains(pool.EquipmentIds, to.typeValue) &&
           CommonDataTypeExtension::Contains(pool.SchoolIds, to.typeValue2);
}

}  // namespace

RewardGoodFixed Rewards::GetFinalUnitOrPiece(GoodType goodType, int32_t rewardValue, int32_t rewardValue2,
                                             int32_t count, bool isBorned) {
    if (goodType != GoodType::UnitOrPiece && goodType != GoodType::CoachOrPiece) {
        throw ArgumentError("GetFinalUnitOrPiece goodType error : " + EnumName(goodType));
    }
    bool isUnit = goodType == GoodType::UnitOrPiece;
    if (!isBorned) return {isUnit ? GoodType::Unit : GoodType::Coach, rewardValue, 0, count};
    // rewardValue2 is the number of pieces for one unit: a count of 2 at 30 pieces gives 60. The
    // product is formed unsigned, so too large a value wraps around where a signed overflow would
    // be undefined.
    uint32_t pieces = static_cast<uint32_t>(count) * static_cast<uint32_t>(rewardValue2);
    return {isUnit ? GoodType::UnitPiece : GoodType::CoachPiece, rewardValue, 0,
            static_cast<int32_t>(pieces)};
}

GoodType Rewards::GetDrawnType(GoodType random, int32_t typeValue) {
    if (IsRandomSkillPiece(random)) return GoodType::SkillPiece;
    switch (random) {
        case GoodType::RandomEquipment: return static_cast<GoodType>(typeValue);
        case GoodType::RandomUnit:
        case GoodType::RandomUnitNoUnique:
        case GoodType::RandomUnitPiece:
        case GoodType::RandomUnitPieceNoUnique: return DrawnUnitGood(random);
        default: return random;  // whether a unit or its pieces come, is found out when it is given
    }
}

RewardType Rewards::GetFixedRewardType(GoodType goodType, int32_t typeValue, int32_t typeValue2) {
    if (IsRandomSkillPiece(goodType)) {
        return InfoManager::RandomSkillInfo().MakeRandomSkillPieceResult(goodType, typeValue, typeValue2);
    }
    switch (goodType) {
        case GoodType::Equipment:
        case GoodType::EquipmentPiece:
            // Only -1 asks for a draw; a school that is set stays as it is, 0 included.
            return {goodType, typeValue, typeValue2 == AnyOne ? SchoolInfo::GetRandomSchoolId() : typeValue2};
        case GoodType::SkillPiece:
            if (typeValue2 == AnyOne)
                typeValue2 = InfoManager::UnitSkillInfo().GetRandomUnitGroupForSkill(typeValue);
            return {goodType, typeValue, typeValue2};
        case GoodType::RandomEquipment: {
            const StoreEquipmentInfo& pool = *InfoManager::StoreEquipmentInfos().At(typeValue2);
            int32_t equipmentId = CommonDataTypeExtension::GetRandomOne(pool.EquipmentIds);
            return {GetDrawnType(goodType, typeValue), equipmentId,
                    CommonDataTypeExtension::GetRandomOne(pool.SchoolIds)};
        }
        case GoodType::RandomUnit:
        case GoodType::RandomUnitNoUnique:
        case GoodType::RandomUnitPiece:
        case GoodType::RandomUnitPieceNoUnique:
            // GetDrawnType drops the NoUnique part, which is why it is passed on as a flag of its
            // own.
            return InfoManager::RandomUnitPieceInfo().MakeRandomUnitOrPiece(
                GetDrawnType(goodType, typeValue), typeValue, typeValue2, IsNoUnique(goodType));
        // Goods that are settled already pass through, and so do the unit-or-piece goods, which
        // stay open.
        default: return {goodType, typeValue, typeValue2};
    }
}

bool Rewards::IsPossibleFixedType(const RewardType& fromType, const RewardType& toType) {
    if (fromType == toType) return true;
    if (IsRandomSkillPiece(fromType.type)) {
        if (toType.type == fromType.type) return MayBecomeRandomSkillPiece(fromType, toType);
        return toType.type == GoodType::SkillPiece && MayBecomeSkillPiece(fromType, toType);
    }
    switch (fromType.type) {
        case GoodType::Unit:
        case GoodType::UnitPiece:
        case GoodType::UnitOrPiece:
            // The roles are swapped here: the source is the definite unit, and the target is the
            // random good that might give it.
            return DrawnUnitGood(toType.type) == fromType.type && CanDrawUnit(toType, fromType.typeValue);
        case GoodType::Equipment:
        case GoodType::EquipmentPiece:
        case GoodType::SkillPiece:
            // The target's second value is not compared, as an open source may take any school or
            // group.
            return toType.type == fromType.type && toType.typeValue == fromType.typeValue &&
                   fromType.typeValue2 == AnyOne;
        case GoodType::RandomEquipment: return MayBecomeEquipment(fromType, toType);
        // The test for None keeps other goods out of MayBecomeUnit, where a target of type None
        // would otherwise pass as drawn and its value be looked up as a unit.
        default: return DrawnUnitGood(fromType.type) != GoodType::None && MayBecomeUnit(fromType, toType);
    }
}

}  // namespace vyr
