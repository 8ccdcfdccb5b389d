/*
 * Shows one skill that matches the random skill pieces of the current group, together with a unit
 * who has it. FindSkills gathers the fitting pairs of unit and skill, ChooseNext takes one, and
 * figure, school, icon and texts are all filled from that same pair. Without a group or a pair
 * RefreshDetail returns false before it touches a widget, and the base hides the content.
 */
#include "lobby/gacha/screen/LobbyGachaSkill.h"

#include <algorithm>

#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "engine/Random.h"
#include "engine/widgets/Label.h"
#include "ui/figure/CommonUnitAnimatorIcon.h"
#include "ui/icon/CommonSkillIcon.h"

COMPONENT(vyr::LobbyGachaSkill)

namespace vyr {

namespace {

struct Candidate {
    const UnitInfo* Unit;
    const UnitSkillInfo::SkillData* Skill;
};

// T1 gives 1 and T4 gives 4, which needs the four enumerators to be consecutive. 0 marks a good of
// another kind.
int32_t RarityOf(GoodType randomPiece) {
    bool isRandom =
        randomPiece >= GoodType::RandomSkillPiece_T1 && randomPiece <= GoodType::RandomSkillPiece_T4;
    return isRandom ? int32_t(randomPiece) - int32_t(GoodType::RandomSkillPiece_T1) + 1 : 0;
}

// The best pieces so far count each time: whose skills they are, and how rare.
std::vector<Candidate> FindSkills(const GachaInfo::PickUpGroup& group) {
    const RewardGoodFixed* best = nullptr;
    std::vector<int32_t> rarities;
    for (const GachaInfo::PickUpGood& pickUp : group.PickUpGoods) {
        if (RarityOf(pickUp.Good.Type) == 0) continue;
        if (!best || pickUp.Good.Type > best->Type) best = &pickUp.Good;
        // This is the rarity of the best piece so far, not of the piece at hand: T2, T1, T4 leaves
        // 2, 2, 4, so skills of rarity 1 stay out.
        rarities.push_back(RarityOf(best->Type));
    }
    std::vector<Candidate> found;
    if (!best) return found;
    for (const auto& [classId, unit] : InfoManager::UnitInfos()) {
        // Only the best piece says whose skills count. Its TypeValue2 names a unit group and goes
        // before TypeValue, which names a school; with both 0 any school fits.
        bool isMeant = best->TypeValue2 != 0 ? unit->GroupId == best->TypeValue2
                                             : best->TypeValue == 0 || unit->School == best->TypeValue;
        if (!isMeant || !unit->IsRandomPlayableUnit()) continue;
        for (const auto* skill : InfoManager::UnitSkillInfo().GetAllSkills(classId)) {
            // Skills that can't be levelled are left out, and so are those whose class differs
            // from their origin class.
            if (skill->Info->UseLevelUp && skill->SkillClassId == skill->OriginSkillClassId &&
                std::ranges::count(rarities, skill->Info->Rarity) > 0)
                found.push_back({unit, skill});
        }
    }
    return found;
}

}  // namespace

void LobbyGachaSkill::InitDetail() {
    unitAnimator->Init(0, 1.3f);
    _icon = MakeIcon<CommonSkillIcon>(iconObj, 30, 1.4f, nullptr, false);
}

bool LobbyGachaSkill::RefreshDetail() {
    const GachaInfo::PickUpGroup* group = Group();
    std::vector<Candidate> skills = group ? FindSkills(*group) : std::vector<Candidate>();
    if (skills.empty()) return false;
    // The list isn't empty here, so the index from ChooseNext is valid.
    const Candidate& chosen = skills[size_t(ChooseNext(int(skills.size())))];
    unitAnimator->Set(chosen.Unit, false);
    Pose(*unitAnimator);
    ShowSchool(chosen.Unit->School);
    _icon->Set(chosen.Unit, chosen.Skill, 1);
    _icon->powerLabel->Off();
    nameLabel->SetText(GameTexts::GetSkillName(*chosen.Skill->Info));
    textLabel->SetText(GameTexts::GetSkillText(chosen.Unit, *chosen.Skill->Info, 1));
    return true;
}

}  // namespace vyr
