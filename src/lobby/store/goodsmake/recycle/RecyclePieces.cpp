/*
 * Lists the pieces a player owns that are worth recycling, and picks from them enough to reach a
 * wanted number of points. Find gathers one kind from the player's lists, drops what has no count
 * or no worth and sorts the rest by rarity; Choose then walks that order through the filters.
 * Choose divides by the worth of a piece, so its input must have been through Find or be just as
 * free of worthless pieces. Nothing is changed in the player's own data.
 */
#include "lobby/store/goodsmake/recycle/RecyclePieces.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitOrder.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/ItemInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/PieceRecycleInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

namespace {

// How rare it is: a kind of player, a tier or a rarity.
int32_t GradeOf(const RewardGoodFixed& piece) {
    // The numbers are on different scales, so grades can be compared only within one kind.
    // Whatever is not a unit, coach or equipment piece is looked up as a skill.
    switch (piece.Type) {
        case GoodType::UnitPiece: return int32_t(InfoManager::UnitInfos().At(piece.TypeValue)->Type);
        case GoodType::CoachPiece: return int32_t(InfoManager::CoachInfos().At(piece.TypeValue)->Type);
        case GoodType::EquipmentPiece: return InfoManager::EquipmentInfos().At(piece.TypeValue)->Tier;
        default: return InfoManager::SkillInfos().At(piece.TypeValue)->Rarity;
    }
}

bool IsOfCharacter(GoodType kind) { return kind == GoodType::UnitPiece || kind == GoodType::CoachPiece; }

int32_t OrderOf(const RewardGoodFixed& piece) {
    int32_t grade = GradeOf(piece);
    // A UnitType's number is not used as its rank; UnitOrder gives that. Tiers and rarities
    // already rise with their number.
    return IsOfCharacter(piece.Type) ? UnitOrder::PointsOf(UnitType(grade)) : grade;
}

// Entries with a count of 0 are still in here; Find removes them. The third value is the school
// for equipment, the unit group for skills and 0 for characters. Other kinds give an empty list.
RecyclePieces::Goods All(GoodType kind) {
    const ClientPlayerInstance& player = *MyPlayer();
    RecyclePieces::Goods all;
    if (kind == GoodType::UnitPiece) {
        for (const auto& [id, unit] : player.UnitList) all.push_back({kind, unit->ClassId(), 0, unit->Piece});
    } else if (kind == GoodType::CoachPiece) {
        for (const auto& [id, coach] : player.CoachList)
            all.push_back({kind, coach->ClassId(), 0, coach->Piece});
    } else if (kind == GoodType::EquipmentPiece) {
        for (const auto& [key, gear] : player.EquipmentList)
            all.push_back({kind, gear->ClassId, gear->School, gear->Piece});
    } else if (kind == GoodType::SkillPiece) {
        for (const auto& [key, count] : player.SkillPieceList)
            all.push_back({kind, key.first, key.second, count});
    }
    return all;
}

// ---- filters of the automatic selection ----

int32_t LevelOf(const RewardGoodFixed& piece) {
    // Meant for unit and coach pieces alone: anything that is not a unit piece is looked up as a
    // coach. FiltersFor offers Level for just these two kinds.
    if (piece.Type == GoodType::UnitPiece) return MyPlayer()->GetUnitByClassId(piece.TypeValue)->Level();
    return MyPlayer()->GetCoachByClassId(piece.TypeValue)->Level();
}

int32_t SchoolOf(const RewardGoodFixed& piece) {  // 0: of none
    if (piece.Type == GoodType::EquipmentPiece) return piece.TypeValue2;
    // A skill piece belongs to a group of units, and the school of the first one stands for the
    // whole group. An unknown or empty group counts as having no school.
    const auto* group = UnitInfo::UsableUnitGroupList().Find(piece.TypeValue2);
    return group && !group->empty() ? group->front()->School : 0;
}

// Values within one filter are alternatives, and a filter with none chosen lets everything
// through. Types other than Level and School are all compared with the grade, which fits
// CharacterType, EquipmentTier and SkillRarity alike.
bool Passes(const RewardGoodFixed& piece, CharacterFilterType type, const std::vector<int32_t>& wanted) {
    if (wanted.empty()) return true;
    auto isWanted = [&wanted](int32_t value) { return std::ranges::count(wanted, value) > 0; };
    if (type == CharacterFilterType::Level) return isWanted(LevelOf(piece));
    if (type != CharacterFilterType::School) return isWanted(GradeOf(piece));
    int32_t school = SchoolOf(piece);
    // Pieces without a school suit any choice of schools.
    return school == 0 || isWanted(school);
}

}  // namespace

RecyclePieces::Goods RecyclePieces::Find(GoodType kind) {
    Goods pieces = All(kind);
    std::erase_if(pieces,
                  [](const RewardGoodFixed& piece) { return piece.Count < 1 || PointsOf(piece) < 1; });
    // Stable, so pieces of equal rank stay in the order of the player's list. Choose relies on
    // this order to use up the common ones first.
    std::ranges::stable_sort(pieces, {}, OrderOf);
    return pieces;
}

int32_t RecyclePieces::PointsOf(const RewardGoodFixed& piece) {
    // The count is not passed on, so the result is for a single piece whatever piece.Count says.
    return PieceRecycleInfo::GetPoints({piece.Type, piece.TypeValue, piece.TypeValue2});
}

bool RecyclePieces::IsPrecious(const RewardGoodFixed& piece) {
    constexpr int32_t GoldSkill = 3;
    int32_t grade = GradeOf(piece);
    if (piece.Type == GoodType::SkillPiece) return grade > GoldSkill;
    using enum UnitType;
    UnitType type = UnitType(grade);
    // An equipment tier may have the same number as one of these types, so the kind must be
    // checked too. Equipment is never precious here.
    return IsOfCharacter(piece.Type) && (type == Iconic || type == Legend || type == VyrTV);
}

bool RecyclePieces::IsSame(const RewardGoodFixed& a, const RewardGoodFixed& b) { return a.IsSameGood(b); }

std::shared_ptr<UnitOrder::Filters> RecyclePieces::FiltersFor(GoodType kind) {
    using enum CharacterFilterType;
    auto filters = std::make_shared<UnitOrder::Filters>();
    filters->Set(IsOfCharacter(kind)                ? CharacterType
                 : kind == GoodType::EquipmentPiece ? EquipmentTier
                                                    : SkillRarity,
                 {});
    filters->Set(IsOfCharacter(kind) ? Level : School, {});
    return filters;
}

// Goes just far enough to cover the points, and may overshoot by less than the worth of one piece.
// If the pieces or the allowed entries run out first, the result is worth less than asked.
RecyclePieces::Goods RecyclePieces::Choose(const Goods& pieces, const UnitOrder::Filters& filters,
                                           int32_t points) {
    Goods chosen;
    // A copy, since Count is cut down below and the caller's list must stay as it is.
    for (RewardGoodFixed piece : pieces) {
        // The limit is on the number of different entries chosen, not on the pieces in them.
        if (points <= 0 || std::ssize(chosen) >= ConstantInfo::Unit.MaxPieceRecycle) break;
        bool passes = std::ranges::all_of(
            filters, [&](const auto& filter) { return Passes(piece, filter.first, filter.second); });
        if (!passes) continue;
        int32_t worth = PointsOf(piece);
        // Rounded up: for 100 points at 30 each, (100 + 29) / 30 = 4 pieces, which leaves -20 and
        // ends the loop. With only 2 in stock, 2 are taken and 40 points remain for the next
        // entry.
        piece.Count = std::min(piece.Count, (points + worth - 1) / worth);
        points -= piece.Count * worth;
        chosen.push_back(piece);
    }
    return chosen;
}

}  // namespace vyr
