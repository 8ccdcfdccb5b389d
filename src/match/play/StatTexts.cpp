// The numbers that decide a play, above its units: coloured by how their attributes meet.
#include "core/common/Numbers.h"
#include "match/court/BattleHitShow.h"
#include "match/court/BattleUnit.h"
#include "match/hud/BattleHudManager.h"
#include "match/play/BattleManager.h"

namespace vyr {

// Seen from the first unit, whose number is shown: green when its attribute has the better of the
// other's, grey when it has the worse, and the default colour otherwise. Swapping the arguments
// would swap the meaning.
static Color ColorOf(const BattleUnit& unit, const BattleUnit& other) {
    switch (VyrBattleFunc::GetAttributeResultToTarget(unit.UnitInfo->Attribute, other.UnitInfo->Attribute)) {
        case AttributeResult::Good: return Color::Hex(0x00FFA0);
        case AttributeResult::Bad: return Color::Grey(0.5f);
        case AttributeResult::None: break;
    }
    return {};
}

// The skill is passed along for each stat, so whatever it changes is already in the sum.
static float SumOf(const BattleUnit& unit, std::initializer_list<StatType> stats, int32_t skillClassId) {
    float sum = 0;
    for (StatType stat : stats) sum += unit.GetFinalStat(stat, skillClassId);
    return sum;
}

void BattleManager::ShowStat(BattleUnit& unit, float value, const char* icon, Color color) {
    // Cut to a whole number only here, after the adding: 10.6 and 10.6 show as 21, not 20.
    hudManager->PlayDebugText(unit, std::to_string(Truncate(value)), icon, color);
}

// Takes one draw, whether or not the numbers are shown.
const BattleUnit& BattleManager::DrawOpponent(const BattleUnit& unit) {
    // Teams are numbered 1 and 2. The other side needs at least one unit on court, as the index is
    // drawn from their count.
    std::span<BattleUnit* const> others = GetCourtTeamUnits(unit.Team == 1 ? 2 : 1);
    return *others[static_cast<size_t>(NextRandom(static_cast<int32_t>(others.size())))];
}

void BattleManager::PlayShowServeStat(BattleUnit* attacker, int32_t skillClassId, BattleUnit* receiveUnit) {
    if (!attacker) return;
    // A known receiver costs no draw. One draw more or less here would shift all that NextRandom
    // gives afterwards.
    const BattleUnit& receiver = receiveUnit ? *receiveUnit : DrawOpponent(*attacker);
    hitShow->AimAt(*receiver.GetObject());
    ShowStat(*attacker, SumOf(*attacker, {StatType::Int, StatType::Serve}, skillClassId), "Serve",
             ColorOf(*attacker, receiver));
}

// Over the net it is an attack.
void BattleManager::PlayShowTossStat(BattleUnit* tossUnit, int32_t skillClassId, BattleUnit* toUnit) {
    // A toss without a skill shows nothing. To a mate, or to nobody known, it shows Toss alone in
    // the default colour; to the other team it adds Int and takes its colour from the meeting of
    // attributes.
    if (!tossUnit || skillClassId == 0) return;
    if (!toUnit || toUnit->Team == tossUnit->Team)
        return ShowStat(*tossUnit, tossUnit->GetFinalStat(StatType::Toss, skillClassId), "Toss", {});
    ShowStat(*tossUnit, SumOf(*tossUnit, {StatType::Toss, StatType::Int}, skillClassId), "Attack",
             ColorOf(*tossUnit, *toUnit));
}

void BattleManager::PlayShowAttackStat(BattleUnit* attacker, int32_t skillClassId, BattleUnit* tossUnit,
                                       int32_t tossSkillClassId, BattleUnit* receiveUnit) {
    if (!attacker) return;
    const BattleUnit& receiver = receiveUnit ? *receiveUnit : DrawOpponent(*attacker);
    float value;
    // The same skill for toss and attack means that one unit did both, so Toss and Int count.
    // Otherwise the setter's Toss is added to the attacker's Power, but only if the toss had a
    // skill: 120 and 80 show as 200, and without that skill 120.
    if (skillClassId == tossSkillClassId) {  // the setter's own
        value = SumOf(*attacker, {StatType::Toss, StatType::Int}, skillClassId);
    } else {
        value = attacker->GetFinalStat(StatType::Power, skillClassId);
        if (tossUnit && tossSkillClassId > 0)
            value += tossUnit->GetFinalStat(StatType::Toss, tossSkillClassId);
    }
    ShowStat(*attacker, value, "Attack", ColorOf(*attacker, receiver));
}

void BattleManager::PlayShowBlockStat(BattleUnit* attacker, int32_t, BattleUnit*, int32_t,
                                      BattleUnit* blocker, int32_t blockSkillClassId, BattleUnit*) {
    // The unnamed parameters have no influence on the number. The colour is taken from the
    // blocker's side, so green is good for the block.
    if (!attacker || !blocker) return;
    ShowStat(*blocker, SumOf(*blocker, {StatType::Block, StatType::Jump}, blockSkillClassId), "Block",
             ColorOf(*blocker, *attacker));
}

void BattleManager::PlayShowReceiveStat(BattleUnit* attacker, int32_t attackSkillClassId, BattleUnit*,
                                        int32_t, BattleUnit* receiveUnit, int32_t receiveSkillClassId) {
    // Both the attack and the receive need a skill; if either id is 0, no number appears.
    if (!attacker || !receiveUnit || attackSkillClassId == 0 || receiveSkillClassId == 0) return;
    ShowStat(*receiveUnit, SumOf(*receiveUnit, {StatType::Receive, StatType::Agi}, receiveSkillClassId),
             "Receive", ColorOf(*receiveUnit, *attacker));
}

}  // namespace vyr
