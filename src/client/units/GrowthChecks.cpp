/*
 * Tells whether a unit or coach can grow by comparing its record and the tables with what the
 * player has; nothing is spent or changed here. PlayerOf leads from this object to the player
 * whose gold and items count. The rank-up rules are templates shared by units and coaches, and the
 * public overloads only choose the type and the currency. The skill checks go through the skills
 * of the unit's class and are content with one that passes.
 */
#include "client/units/GrowthChecks.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/rules/PotionPlans.h"
#include "client/rules/SkillRules.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/PieceGoldInfo.h"
#include "data/tables/StackItemInfo.h"
#include "data/tables/UnitGrowPriceInfo.h"
#include "data/tables/UnitSkillInfo.h"

namespace vyr {

namespace {

// These two give the templates below one name for both types. They have to stand above them,
// because a template would not find a later overload in this unnamed namespace.
bool CanRankUp(const UnitInstance& unit) { return unit.CanRankUp(); }
bool CanRankUp(const CoachInstance& coach) { return coach.Rank() < ConstantInfo::Coach.MaxRank; }

// Below 1: there are enough.
template <class T>
int32_t MissingPieces(const T& target) {
    // With 30 needed and 20 held this is 10; with 35 held it is -5, so callers test for less than
    // 1 and not for 0.
    return UnitInstance::GetUnitPieceForRankUp(target.Type(), target.UnitType(), target.Rank()) -
           target.Piece;
}

template <class T>
bool CanPayRankUp(const ClientPlayerInstance& player, const T& target) {
    // Priced by the rank that the target has now, not the one it would reach. Exactly the price is
    // enough.
    return player.Gold() >=
           InfoManager::UnitGrowPriceInfo().GetRankUpGoldPrice(target.UnitType(), target.Rank());
}

template <class T>
bool IsCanRankUp(const ClientPlayerInstance& player, const T& target) {
    return CanRankUp(target) && MissingPieces(target) < 1 && CanPayRankUp(player, target);
}

// -1: so many are not sold.
template <class T>
int32_t PriceOfPieces(const T& target, int32_t buyCount) {
    // The pieces bought so far go into both the sale check and the price, so an answer can be out
    // of date after a purchase.
    const auto& prices = InfoManager::PieceGoldInfo().GetPriceData(target.Type(), target.UnitType());
    int32_t bought = target.PieceBuyCount();
    return prices.IsForSale(bought, buyCount) ? prices.GetPrice(bought, buyCount) : -1;
}

template <class T>
bool IsCanRankUpWithBuying(const ClientPlayerInstance& player, const T& target, GoodType currency) {
    // With no piece missing the answer is false, so this check and IsCanRankUp are never both
    // true. The gold for the rank-up is needed besides the currency for the pieces.
    if (!CanRankUp(target) || MissingPieces(target) < 1 || !CanPayRankUp(player, target)) return false;
    int32_t price = PriceOfPieces(target, MissingPieces(target));
    // The -1 for "not sold" has to be sorted out before it is taken for an amount. The currency is
    // looked up by the target's kind, so that of another kind does not count.
    return price >= 0 && player.IsExistGood(currency, static_cast<int32_t>(target.UnitType()), 0, price);
}

template <class F>
bool AnySkill(const UnitInstance& unit, F check) {
    // Stops at the first skill that passes; without skills the answer is false.
    return std::ranges::any_of(InfoManager::UnitSkillInfo().GetAllSkills(unit.ClassId()),
                               [&](const UnitSkillInfo::SkillData* skill) { return check(*skill); });
}

}  // namespace

bool GrowthChecks::IsCanTierUpCheck(const UnitInstance& unit) const {
    // The rank limits the tier: a unit at the highest tier for its rank has to rank up first,
    // however much gold there is.
    return unit.CanTierUp() && unit.Tier() < UnitInstance::GetMaxTierByRank(unit.Rank()) &&
           PlayerOf(this).Gold() >= UnitInstance::GetGoldPriceForTierUp(unit.UnitType(), unit.Tier());
}

bool GrowthChecks::IsCanEquipCheck(const UnitInstance& unit) const {
    const ClientPlayerInstance& player = PlayerOf(this);
    return unit.CanEquip() && std::ranges::any_of(AllEquipTypes, [&](EquipType type) {
               // Filled slots are passed over, so one empty slot that can be filled is enough, and
               // a fully equipped unit gives false.
               if (unit.IsEquipped(type)) return false;
               auto [classId, school] = unit.GetEquipTierClassKey(type);
               return player.IsExistGood(GoodType::Equipment, classId, school, 1) ||
                      player.IsExistEquipmentRecipe(classId, school);
           });
}

// One potion of each kind has to be enough.
bool GrowthChecks::IsCanLevelUpCheck(const UnitInstance& unit) const {
    const ExpTableInfo* table = InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId);
    // What is still missing in the current step. If the step takes 100 and 30 are collected, 70
    // are needed, and two kinds of potion with powers 50 and 20 just suffice. How many of a kind
    // are held is not looked at.
    int32_t needed = table->GetStepNeedExp(unit.Level()) - table->GetCurrentStepExp(unit.TotalExp);
    int32_t power = 0;
    for (const auto& [classId, item] : PlayerOf(this).StackItemList) {
        if (item->Info->Type == StackItemInfo::StackItemType::UnitExpPotion)
            power += PotionPlans::GetPotionPower(classId);
    }
    return power >= needed;
}

bool GrowthChecks::IsCanRankUpCheck(const UnitInstance& unit) const {
    return IsCanRankUp(PlayerOf(this), unit);
}
bool GrowthChecks::IsCanRankUpCheck(const CoachInstance& coach) const {
    return IsCanRankUp(PlayerOf(this), coach);
}

bool GrowthChecks::IsCanRankUpBuyPieceCheck(const UnitInstance& unit) const {
    // Units and coaches pay for pieces with different currencies; the rest of the check is the
    // same.
    return IsCanRankUpWithBuying(PlayerOf(this), unit, GoodType::PieceGoldUnit);
}
bool GrowthChecks::IsCanRankUpBuyPieceCheck(const CoachInstance& coach) const {
    return IsCanRankUpWithBuying(PlayerOf(this), coach, GoodType::PieceGoldCoach);
}

int32_t GrowthChecks::GetNeedPieceGold(const UnitInstance& unit, int32_t buyCount) const {
    return PriceOfPieces(unit, buyCount);
}
int32_t GrowthChecks::GetNeedPieceGold(const CoachInstance& coach, int32_t buyCount) const {
    return PriceOfPieces(coach, buyCount);
}

// ---- skills ----

bool GrowthChecks::IsCanSkillOpenCheck(const UnitInstance& unit) const {
    return AnySkill(unit,
                    [&](const auto& skill) { return SkillRules::IsCanSkillOpen(unit, skill.SkillClassId); });
}

bool GrowthChecks::IsCanSkillUpgradeCheck(const UnitInstance& unit) const {
    return AnySkill(unit, [&](const auto& skill) {
        // Both conditions must hold for the same skill; two skills that meet one each are not
        // enough.
        return SkillRules::IsNextSkillOpen(unit, skill) && unit.GetSkillRankOpen(skill.SkillClassId) == 0;
    });
}

bool GrowthChecks::IsCanSkillLevelUpCheck(const UnitInstance& unit, bool useMasterPiece) const {
    return AnySkill(unit, [&](const auto& skill) {
        // Both limits include their value: a NeedRank of 3 is met at rank 3. Only then does
        // SkillRules decide, with the caller's choice about master pieces.
        return skill.NeedRank <= unit.Rank() && skill.NeedLevel <= unit.Level() &&
               SkillRules::IsCanSkillLevelUp(unit, skill.SkillClassId, skill.OriginSkillClassId,
                                             useMasterPiece);
    });
}

}  // namespace vyr
