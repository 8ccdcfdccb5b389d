/*
 * Builds the list of chances for a gacha: pick-up goods first, then each group's goods with the
 * group's share split evenly among them. Goods already covered by an entry are left out, so the
 * order of the groups matters.
 */
#include "client/rules/GachaRules.h"

#include "data/tables/GachaInfo.h"
#include "data/tables/Rewards.h"

namespace vyr {

using Chances = Dict<RewardType, GachaRules::GachaChance>;

static RewardType TypeOf(const RewardGoodFixed& good) { return {good.Type, good.TypeValue, good.TypeValue2}; }

// Gear marks this by a negative second value, skill pieces by two zeros. The range test relies on
// T1 to T4 standing together in the enum.
static bool IsForAnySchool(const RewardType& good) {
    bool isGear = good.type == GoodType::Equipment || good.type == GoodType::EquipmentPiece;
    bool isSkill = good.type >= GoodType::RandomSkillPiece_T1 && good.type <= GoodType::RandomSkillPiece_T4;
    return (isGear && good.typeValue2 < 0) || (isSkill && good.typeValue == 0 && good.typeValue2 == 0);
}

// By a pick-up or an earlier group. What is good for any school stays beside that for a named one.
static bool IsCovered(const RewardGoodFixed& good, const Chances& chances) {
    RewardType own = TypeOf(good);
    return std::ranges::any_of(chances, [&](const auto& other) {
        bool isWider = IsForAnySchool(own) && !IsForAnySchool(other.first);
        return !isWider && Rewards::IsPossibleFixedType(own, other.first);
    });
}

Chances GachaRules::MakeAllProbabilityPercents(const GachaInfo& gachaInfo, int32_t pickUpIndex) {
    int32_t sum = 0;
    // Pick-ups do not enter this sum, yet their weights are measured against it too.
    for (const auto& group : gachaInfo.GroupDatas) sum += group.Probability;
    auto percentOf = [=](int32_t weight) -> double {
        return static_cast<float>(weight) * 100 / static_cast<float>(sum);
    };

    Chances chances(Present);
    if (pickUpIndex >= 0 && gachaInfo.PickUp) {
        // An index of 0 or more must exist among the pick-ups.
        for (const auto& pickUp :
             gachaInfo.PickUp->PickUpDatas.at(static_cast<size_t>(pickUpIndex)).PickUpGoods) {
            chances.TryAdd(TypeOf(pickUp.Good), {true, percentOf(pickUp.Probability)});
        }
    }
    for (const auto& group : gachaInfo.GroupDatas) {
        // Counted before any good of this group is added, as the share depends on it: a group at
        // 30 percent with four goods, one of them covered by a pick-up, gives 10 to each of the
        // other three. If none is new, the quotient is never used.
        auto newGoods = std::ranges::count_if(
            group.Goods, [&](const RewardGoodFixed& good) { return !IsCovered(good, chances); });
        double percent = percentOf(group.GetProbability(pickUpIndex)) / static_cast<double>(newGoods);
        for (const RewardGoodFixed& good : group.Goods) {
            if (!IsCovered(good, chances)) chances.Add(TypeOf(good), {false, percent});
        }
    }
    return chances;
}

}  // namespace vyr
