// How far the skills of a unit can rise with the player's gold and pieces, and what is missing when they
// can't.
#include "client/ClientPlayerInstance.h"
#include "client/units/GrowthChecks.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/SkillLevelUpInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"

namespace vyr {

namespace {

// A skill that the unit has learned and that can rise at all.
struct Learned {
    int32_t SkillClassId;
    uint8_t Rarity;
    int32_t Level;
    int32_t Pieces;

    // Reads the present Level, so once Level is raised the next call gives the price of the
    // following step.
    const SkillLevelUpInfo::PriceData* Price() const {  // none at the highest level
        return InfoManager::SkillLevelUpInfo().GetLevelUpPrice(Rarity, Level);
    }
};

std::vector<Learned> LearnedSkills(const ClientPlayerInstance& player, uint64_t unitId) {
    std::vector<Learned> learned;
    auto unit = player.GetUnit(unitId);
    // An unknown or unborn unit has no learned skills, which makes all three checks below false.
    if (!unit || !unit->IsBorned()) return learned;
    for (const auto* skill : InfoManager::UnitSkillInfo().GetAllSkillsOrderByRarityDesc(unit->ClassId())) {
        const SkillInfo& info = *skill->Info;
        int32_t level = unit->GetSkillLevel(skill->SkillClassId);
        if (!info.UseLevelUp || skill->SkillClassId != skill->OriginSkillClassId || level == 0) continue;
        // Pieces are counted by skill and by the unit's group, so skills don't compete for them.
        // Gold is what they share.
        int32_t pieces = player.GetGoodCount(GoodType::SkillPiece, skill->SkillClassId, unit->Info->GroupId);
        learned.push_back({skill->SkillClassId, info.Rarity, level, pieces});
    }
    return learned;
}

template <class F>
bool IsAnyPayable(const ClientPlayerInstance& player, uint64_t unitId, F isPayable) {
    return std::ranges::any_of(LearnedSkills(player, unitId), [&](const Learned& skill) {
        const auto* price = skill.Price();
        return price && isPayable(skill, *price);
    });
}

}  // namespace

// The rarest skills are raised first, each as far as it goes.
Dict<int32_t, uint8_t> GrowthChecks::GetSkillLevelUpAutoDict(uint64_t unitId) const {
    const ClientPlayerInstance& player = PlayerOf(this);
    auto unit = player.GetUnit(unitId);
    // Null stands for a missing or unborn unit. A plan that is present but empty means that no
    // skill can be paid for.
    if (!unit || !unit->IsBorned()) return nullptr;
    Dict<int32_t, uint8_t> plan{Present};
    int32_t gold = player.Gold();
    // The skill is a copy, and gold and pieces are only reckoned down here, not spent. With 500
    // gold and steps of 200 and 400, the first step is paid and the second is not; the 300 left
    // pass on to the next skill, which can still rise if its step costs less.
    for (Learned skill : LearnedSkills(player, unitId)) {
        int32_t before = skill.Level;
        for (const auto* price = skill.Price();
             price && gold >= price->NeedGold && skill.Pieces >= price->NeedPiece; price = skill.Price()) {
            gold -= price->NeedGold;
            skill.Pieces -= price->NeedPiece;
            skill.Level++;
        }
        if (skill.Level > before) plan.Add(skill.SkillClassId, static_cast<uint8_t>(skill.Level));
    }
    return plan;
}

bool GrowthChecks::CanSkillLevelUpLevel(uint64_t unitId) const {
    // True while some skill has a higher level to reach. Each of the three checks asks for more
    // than the one before, so the first that fails tells what is missing: a level, pieces or gold.
    return IsAnyPayable(PlayerOf(this), unitId, [](const auto&, const auto&) { return true; });
}

bool GrowthChecks::CanSkillLevelUpPiece(uint64_t unitId) const {
    return IsAnyPayable(PlayerOf(this), unitId, [](const Learned& skill, const auto& price) {
        return skill.Pieces >= price.NeedPiece;
    });
}

bool GrowthChecks::CanSkillLevelUpGold(uint64_t unitId) const {
    int32_t gold = PlayerOf(this).Gold();
    // Pieces and gold must suffice for the same skill. Each skill is measured against the whole
    // gold, as one payable step is enough.
    return IsAnyPayable(PlayerOf(this), unitId, [=](const Learned& skill, const auto& price) {
        return skill.Pieces >= price.NeedPiece && gold >= price.NeedGold;
    });
}

}  // namespace vyr
