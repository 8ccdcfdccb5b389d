/*
 * Reads the rows that say what spare pieces turn into, and rates a single piece in points. SetData
 * accepts only the four kinds of piece that GetPoints can rate, so a new kind has to be added to
 * both switches. GetPoints uses no row of this table: it finds the piece's owner in the unit,
 * coach, skill or equipment table and asks StatBalanceInfo for the points of its grade. Those
 * tables must therefore be loaded before it is called.
 */
#include "data/tables/PieceRecycleInfo.h"

#include "core/common/XmlDataExtension.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/StatBalanceInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

void PieceRecycleInfo::SetData(const XElement& e) {
    // The reward's attributes stand on the row itself, not on a child element.
    Reward = RewardGoodFixed(e);
    RecycleType = GetEnum<GoodType>(e, "RecycleType");
    NeedPoint = GetInt16(e, "NeedPoint");
    switch (RecycleType) {
        case GoodType::UnitPiece:
        case GoodType::EquipmentPiece:
        case GoodType::SkillPiece:
        case GoodType::CoachPiece: Priority = GetInt(e, "Priority"); break;
        // Any other kind stops the loading with an error that names the row.
        default:
            throw DataError("PieceRecycleInfo RecycleType error, classId:" + std::to_string(ClassId) +
                            ", recycleType:" + EnumName(RecycleType));
    }
}

int32_t PieceRecycleInfo::GetPoints(const RewardType& piece) {
    const StatBalanceInfo& balance = InfoManager::StatBalanceInfo();
    // Shared by all four kinds: looks the piece's typeValue up in the given table and rates the
    // row found. An id that the table lacks gives 0, the same as a kind that can't be recycled.
    auto pointsOf = [&piece](const auto& infos, auto points) {
        const auto* info = infos.Find(piece.typeValue);
        return info ? points(*info) : 0;
    };
    switch (piece.type) {
        case GoodType::UnitPiece:
            return pointsOf(InfoManager::UnitInfos(), [&](const UnitInfo& unit) {
                return balance.UnitRecycle.GetPointForPiece(unit.Type);
            });
        case GoodType::CoachPiece:
            return pointsOf(InfoManager::CoachInfos(), [&](const CoachInfo& coach) {
                return balance.CoachRecycle.GetPointForPiece(coach.Type);
            });
        // Skills are rated by rarity and equipment by tier, while units and coaches go by their
        // type.
        case GoodType::SkillPiece:
            return pointsOf(InfoManager::SkillInfos(), [&](const SkillInfo& skill) {
                return balance.SkillRecycle.GetPointForPiece(skill.Rarity);
            });
        case GoodType::EquipmentPiece:
            return pointsOf(InfoManager::EquipmentInfos(), [&](const EquipmentInfo& gear) {
                return balance.EquipmentRecycle.GetPointForPiece(gear.Tier);
            });
        default: return 0;
    }
}

}  // namespace vyr
