/*
 * Turns the probabilities of a gacha into lines for a list and into sums for each grade. The
 * constructor expands random goods into what they can turn out as, and stops there if the gacha
 * mixes kinds. With a single kind, Unify joins lines that belong together, Sort orders them, and
 * one pass adds up Grades, which works only on sorted lines.
 */
#include "lobby/gacha/chances/GachaChances.h"

#include <algorithm>

#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/GachaOutcomes.h"
#include "data/tables/RandomSkillInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

namespace {

using Chances = Dict<RewardType, GachaRules::GachaChance>;
using PickUpGroup = GachaInfo::PickUpGroup;

bool IsGear(GoodType type) { return type == GoodType::Equipment || type == GoodType::EquipmentPiece; }

// Random units count as units and random skill pieces as skill pieces. None means that the good
// has no grade to be listed by.
GoodType KindOf(GoodType type) {
    switch (type) {
        case GoodType::Unit:
        case GoodType::Equipment:
        case GoodType::EquipmentPiece:
        case GoodType::Coach:
        case GoodType::SkillPiece: return type;
        case GoodType::RandomUnit:
        case GoodType::RandomUnitNoUnique: return GoodType::Unit;
        default: return IsRandomSkillPiece(type) ? GoodType::SkillPiece : GoodType::None;
    }
}

// Gives None for an empty set, for a good without a kind and for a mixture. Equipment and
// EquipmentPiece are different kinds here, so the two together are a mixture as well.
GoodType KindOf(const Chances& chances) {
    GoodType kind = GoodType::None;
    for (const auto& [good, chance] : chances) {
        GoodType own = KindOf(good.type);
        if (own == GoodType::None || (kind != GoodType::None && own != kind)) return GoodType::None;
        kind = own;
    }
    return kind;
}

// Two random goods may turn out as the same one.
void Add(Chances& chances, const RewardType& good, bool isPickUp, double percent) {
    // Percentages are added and the pick-up mark stays once it is set: 2 percent unmarked and 3
    // percent marked become 5 percent marked.
    if (auto* known = chances.Find(good)) {
        known->IsPickUp |= isPickUp;
        known->Percent += percent;
    } else {
        chances.Add(good, {isPickUp, percent});
    }
}

// Compares the type and the first value, not typeValue2, and finds nothing in a gacha without
// pick-ups.
bool IsShown(const GachaInfo& gacha, const RewardType& good) {
    return gacha.PickUp && !gacha.PickUp->PickUpDatas.empty() &&
           std::ranges::any_of(gacha.DefaultShows, [&](const GachaInfo::DefaultShow& show) {
               return show.RewardType == good.type && show.RewardValue == good.typeValue;
           });
}

// What a joined line stands for; none for goods that are told alone.
std::optional<RewardType> JoinedAs(const RewardType& good, GoodType kind) {
    // The joined good carries the tier or the rarity where the id was. typeValue2 is kept, so
    // goods that differ in it are not joined with each other.
    if (IsGear(kind)) {
        const EquipmentInfo* gear = InfoManager::EquipmentInfos().Find(good.typeValue);
        if (gear) return RewardType(kind, gear->Tier, good.typeValue2);
    } else if (kind == GoodType::SkillPiece) {
        const SkillInfo* skill = InfoManager::SkillInfos().Find(good.typeValue);
        if (skill) return RewardType(kind, skill->Rarity, good.typeValue2);
    }
    return std::nullopt;
}

}  // namespace

GachaChances::GachaChances(const GachaInfo& gacha, int32_t pickUpIndex) {
    Chances told = GachaRules::MakeAllProbabilityPercents(gacha, pickUpIndex);
    // Judged by the goods as the gacha gives them, before they are expanded.
    Kind = KindOf(told);
    for (const auto& [good, chance] : Expand(gacha, pickUpIndex))
        Lines.push_back({good, chance.IsPickUp, false, chance.Percent});
    // A mixture keeps its expanded lines in the order they were found, and Grades stays empty.
    if (Kind == GoodType::None) return;
    Lines = Unify(Lines, Kind);
    Sort();
    for (const Line& line : Lines) {
        // A new grade starts when the value differs from the last one, so equal grades must be
        // neighbours, which Sort sees to. Grades 5, 5, 4 with 1, 2 and 7 percent give 3 percent
        // for 5 and 7 percent for 4.
        if (Grades.empty() || Grades.back().Value != GradeOf(line)) Grades.push_back({GradeOf(line), 0});
        Grades.back().Percent += line.Percent;
    }
}

GachaChances::Chances GachaChances::Expand(const GachaInfo& gacha, int32_t pickUpIndex) const {
    // A negative index means that no pick-up is chosen; otherwise it is a position in PickUpDatas.
    const PickUpGroup* pickUp =
        pickUpIndex < 0 || !gacha.PickUp ? nullptr : &gacha.PickUp->PickUpDatas.at(size_t(pickUpIndex));
    Chances chances(Present);
    for (const auto& [good, chance] : GachaRules::MakeAllProbabilityPercents(gacha, pickUpIndex)) {
        bool isRandomUnit = good.type == GoodType::RandomUnit || good.type == GoodType::RandomUnitNoUnique;
        std::vector<RewardType> outcomes = GachaOutcomes::Of(good, pickUp);
        // The chance is split evenly: 6 percent over three outcomes gives 2 percent each. Outcomes
        // of a random unit are marked as pick-ups, while the list of default shows counts just for
        // a good that stands for itself. With no outcomes the loop does not run, so nothing is
        // divided by zero.
        for (const RewardType& one : outcomes)
            Add(chances, one, chance.IsPickUp || isRandomUnit || (one == good && IsShown(gacha, good)),
                chance.Percent / double(outcomes.size()));
    }
    return chances;
}

std::vector<GachaChances::Line> GachaChances::Unify(const std::vector<Line>& goods, GoodType kind) {
    // Holds indexes and not copies, so that the lines which get joined can be ticked off in
    // isJoined.
    Dict<RewardType, std::vector<size_t>> members(Present);
    for (size_t i = 0; i < goods.size(); i++) {
        if (auto joined = JoinedAs(goods[i].Good, kind)) members.GetOrAdd(*joined).push_back(i);
    }
    std::vector<Line> lines;
    std::vector<bool> isJoined(goods.size());
    for (const auto& [joined, indexes] : members) {
        // Gear is joined only when the group has as many lines as there are equipment types; one
        // short, and its members are listed singly. Skill pieces join in any number, even one
        // alone.
        if (IsGear(kind) && indexes.size() != std::size(AllEquipTypes)) continue;
        // From here on typeValue is a grade and not an id, and IsUnified is what tells GradeOf so.
        Line line{joined, false, true, 0};
        for (size_t i : indexes) {
            line.IsPickUp |= goods[i].IsPickUp;
            line.Percent += goods[i].Percent;
            isJoined[i] = true;
        }
        lines.push_back(line);
    }
    // Lines that were not joined are added as they were, so each good is counted once and the
    // percentages keep their sum.
    for (size_t i = 0; i < goods.size(); i++) {
        if (!isJoined[i]) lines.push_back(goods[i]);
    }
    return lines;
}

int32_t GachaChances::GradeOf(const Line& line) {
    const RewardType& good = line.Good;
    // Must come first, because the lookups below would take the grade of a joined line for an id.
    if (line.IsUnified) return good.typeValue;
    // The type of a unit or a coach is turned into points, a number that can be sorted like a tier
    // or a rarity.
    if (good.type == GoodType::Unit)
        return UnitInfo::UnitTypePoints.At(InfoManager::UnitInfos().At(good.typeValue)->Type);
    if (good.type == GoodType::Coach)
        return UnitInfo::UnitTypePoints.At(InfoManager::CoachInfos().At(good.typeValue)->Type);
    if (IsGear(good.type)) return InfoManager::EquipmentInfos().At(good.typeValue)->Tier;
    return good.type == GoodType::SkillPiece ? InfoManager::SkillInfos().At(good.typeValue)->Rarity : 0;
}

// Within a grade: what is in favour, then the likelier ones, then by school.
void GachaChances::Sort() {
    // For a skill piece the unit is looked up by typeValue2. Without a unit the school is 0, which
    // goes before higher numbers.
    auto schoolOf = [](const Line& line) -> int32_t {
        const auto& units = InfoManager::UnitInfos();
        const UnitInfo* unit = line.Good.type == GoodType::Unit         ? units.Find(line.Good.typeValue)
                               : line.Good.type == GoodType::SkillPiece ? units.Find(line.Good.typeValue2)
                                                                        : nullptr;
        return unit ? unit->School : 0;
    };
    auto idOf = [](const Line& line) {
        const RewardType& good = line.Good;
        if (good.type == GoodType::Unit)
            return std::pair(InfoManager::UnitInfos().At(good.typeValue)->GroupId, 0);
        // Pieces with the same typeValue2 stay together, in the order of their skills.
        return good.type == GoodType::SkillPiece ? std::pair(good.typeValue2, good.typeValue)
                                                 : std::pair(good.typeValue, good.typeValue2);
    };
    // The parts are compared from left to right, and a minus sign puts the larger number first.
    // !IsPickUp is false for a pick-up, and false sorts before true. The percentage is cut to
    // three decimals: 1.2345 and 1.2341 both become 1234, so they tie and the school decides.
    std::ranges::stable_sort(Lines, {}, [&](const Line& line) {
        return std::tuple(-GradeOf(line), !line.IsPickUp, -int64_t(line.Percent * 1000), schoolOf(line),
                          idOf(line));
    });
}

}  // namespace vyr
