/*
 * Turns the stats, skills, conditions and buffs of two units into the chance that the first one
 * wins. Each kind of contest has a function that adds up the stats that count for it and hands
 * both sums to GetBattleProbability, which looks up the balance table and applies the corrections.
 * Attacks also take the toss before them, which FindToss reads from the battle. The units are only
 * read, so the order of calls does not matter.
 */
#include "match/rules/Contest.h"

#include <algorithm>

#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"

namespace vyr::VyrBattleFunc {

using ProbabilityType = BattleBalanceInfo::BattleProbabilityType;
using SkillType = SkillInfo::SkillType;

namespace {

// Absurd stats of a table are as good as the best that there can be.
int32_t Whole(float value) { return Truncate(std::clamp<double>(value, INT32_MIN, INT32_MAX)); }

AttributeResult Compare(auto mine, auto target) {
    if (mine == target) return AttributeResult::None;
    return mine > target ? AttributeResult::Good : AttributeResult::Bad;
}

const BattleBalanceInfo::StepProbability& NeedStep(const BattleBalanceInfo::BalanceData& data, int32_t value1,
                                                   int32_t value2) {
    const auto* step = data.GetStepProbability(value1, value2);
    // A missing step is an error in the table and stops the calculation instead of counting as 0.
    if (!step)
        throw DataError("the balance of " + EnumName(data.Type) + " has no step for small differences");
    return *step;
}

// Units in other conditions than their opponents are better or worse off.
float ConditionFactor(const BattleBalanceInfo::BalanceData& data, BattleType battleType,
                      const VyrBattleUnitInstance& attacker, const VyrBattleUnitInstance& target) {
    const Array<float>* attackerFactors = &data.UnitConditionFactors;
    const Array<float>* targetFactors = &data.TargetConditionFactors;
    // An override applies to a battle type and then to a unit type. Each side is looked up by its
    // own type, so one may use an override while the other keeps the general factors.
    if (const auto* overrides = data.OverrideConditions.Find(battleType)) {
        if (const auto* own = overrides->Find(attacker.UnitInfo->Type))
            attackerFactors = &own->UnitConditionFactors;
        if (const auto* own = overrides->Find(target.UnitInfo->Type))
            targetFactors = &own->TargetConditionFactors;
    }
    // The result is a share, not a number of points: 0.5 against 0.25 gives 0.25, which raises the
    // sum so far by a quarter.
    return (*attackerFactors)[attacker.BuffCondition] - (*targetFactors)[target.BuffCondition];
}

float Stat(StatType type, Contestant who) { return who.Unit.GetFinalStat(type, who.Skill); }
float ReceiveStat(Contestant receiver) {
    return Stat(StatType::Receive, receiver) + Stat(StatType::Agi, receiver);
}
float BlockStat(Contestant blocker) { return Stat(StatType::Block, blocker) + Stat(StatType::Jump, blocker); }

float AddResult(Contestant who) {
    return who.Skill.GetAddResultProbability(who.Unit.GetSkillLevel(who.Skill));
}

// Having a skill is not enough: one of another type, such as a receive, adds nothing to the
// attack. This check also makes it right to read the data as DataToss.
bool IsSet(Toss toss) { return toss.Unit && toss.Skill && toss.Skill->Info->Type == SkillType::Toss; }

}  // namespace

// Unit can be set while Skill is null, namely when TossId is below 1. Both pointers lead into the
// battle's own units.
Toss FindToss(const VyrBattlePlay& battle) {
    const VyrBattleUnitInstance* unit = battle.GetUnit(battle.TempTossData.TossUnitId);
    return {unit,
            unit && battle.TempTossData.TossId >= 1 ? &unit->GetSkill(battle.TempTossData.TossId) : nullptr};
}

// The points are summed as percent and returned times 100. For example, 20 points from the steps
// with a condition factor of 0.25 make 25; adding 5 for the attacker's skill and taking off 2 for
// the target's gives 28; 25 percent more offence than defence makes 35, returned as 3500.
int32_t GetBattleProbability(BattleType battleType, ProbabilityType type, Contestant attacker,
                             float attackStat, Contestant target, float targetStat,
                             float extraAddProbability) {
    const BattleBalanceInfo::BalanceData& data = InfoManager::BattleBalanceInfo().BalanceDatas.At(type);
    int32_t attackPower = attacker.Unit.GetFinalSkillPower(attacker.Skill);
    int32_t targetPower = target.Unit.GetFinalSkillPower(target.Skill);
    // Two steps are looked up: the one for the skill powers rates power, skill type and attribute,
    // the one for the stats rates only the stats.
    const auto& skillStep = NeedStep(data, attackPower, targetPower);
    const auto& statStep = NeedStep(data, Whole(attackStat), Whole(targetStat));

    float probability = skillStep.SkillStat.GetResult(Compare(attackPower, targetPower));
    probability += skillStep.SkillVs.GetResult(GetSkillGoodResult(*attacker.Skill.Info, *target.Skill.Info));
    probability += skillStep.SkillAttribute.GetResult(
        GetAttributeResultToTarget(attacker.Skill.Attribute, target.Skill.Attribute));
    probability += statStep.Stat.GetResult(Compare(attackStat, targetStat));
    // Units in equal conditions skip the factor, even if the table has different values for the
    // two sides.
    if (attacker.Unit.BuffCondition != target.Unit.BuffCondition) {
        probability += probability * ConditionFactor(data, battleType, attacker.Unit, target.Unit);
    }

    // These amounts come after the condition factor, so it does not scale them, but the buffs
    // below do.
    probability += AddResult(attacker);
    probability += extraAddProbability;
    probability -= AddResult(target);
    float offence = attacker.Unit.BattleBuff.GetEffectPower(BuffInfo::BuffType::OffenseFinalPer);
    float defence = target.Unit.BattleBuff.GetEffectPower(BuffInfo::BuffType::DefenseFinalPer);
    probability += probability * (offence - defence) * 0.01f;
    // A negative sum becomes 0 before the scaling. There is no cap at 10000, so callers have to
    // expect more.
    return Whole(std::max(probability, 0.0f) * 100);
}

int32_t GetBattleProbabilityServeAce(BattleType battleType, Contestant server, Contestant receiver) {
    float serve = Stat(StatType::Int, server) + Stat(StatType::Serve, server);
    return GetBattleProbability(battleType, ProbabilityType::ServeAce, server, serve, receiver,
                                ReceiveStat(receiver), 0);
}

int32_t GetBattleProbabilityBlockScore(BattleType battleType, Contestant blocker, Contestant receiver) {
    return GetBattleProbability(battleType, ProbabilityType::BlockScore, blocker, BlockStat(blocker),
                                receiver, ReceiveStat(receiver), 0);
}

// The tosser's Toss stat is added to the attacker's Power whenever there was a set.
int32_t GetBattleProbabilityAttackBlock(BattleType battleType, Contestant attacker, Toss toss,
                                        Contestant blocker) {
    float attack = Stat(StatType::Power, attacker);
    if (!IsSet(toss))
        return GetBattleProbability(battleType, ProbabilityType::AttackBlock, attacker, attack, blocker,
                                    BlockStat(blocker), 0);
    Contestant tosser{*toss.Unit, *toss.Skill};
    attack += Stat(StatType::Toss, tosser);
    bool isOverriding =
        toss.Skill->Info->Data && toss.Skill->Info->GetData<SkillInfo::DataToss>()->OverrideBlock;
    // With OverrideBlock the tosser stands in as the attacker: skill, condition and buffs are the
    // tosser's, while the attack stat remains the sum of both units.
    return GetBattleProbability(battleType, ProbabilityType::AttackBlock, isOverriding ? tosser : attacker,
                                attack, blocker, BlockStat(blocker), 0);
}

int32_t GetBattleProbabilityAttackDig(BattleType battleType, Contestant attacker, Toss toss,
                                      Contestant receiver) {
    float attack;
    float extra = 0;
    // The toss itself went over the net.
    if (toss.Skill && toss.Skill->SkillClassId == attacker.Skill.SkillClassId) {
        attack = Stat(StatType::Toss, attacker) + Stat(StatType::Int, attacker);
    } else {
        attack = Stat(StatType::Power, attacker);
        if (IsSet(toss)) {
            Contestant tosser{*toss.Unit, *toss.Skill};
            // The set's own bonus goes in as the extra amount, unlike in the contest against a
            // block, which passes 0.
            extra = AddResult(tosser);
            attack += Stat(StatType::Toss, tosser);
        }
    }
    return GetBattleProbability(battleType, ProbabilityType::AttackDig, attacker, attack, receiver,
                                ReceiveStat(receiver), extra);
}

float GetBlockPower(const VyrBattleUnitInstance& blocker, int32_t blockSkillClassId) {
    // Id 0 means no block, and it returns before GetSkill is asked for such a skill.
    if (blockSkillClassId == 0) return 0;
    Contestant who{blocker, blocker.GetSkill(blockSkillClassId)};
    return BlockStat(who) + Stat(StatType::Agi, who) + Stat(StatType::Int, who);
}

void Report(const VyrBattleUnitInstance& unit, const std::string& text) { GetDebugAction()(unit.Id, text); }

std::string PercentText(double probability) {
    std::array<char, 32> text;
    std::snprintf(text.data(), text.size(), "%.2f", probability * 0.01);
    std::string percent = text.data();
    size_t point = percent.find('.');
    // Drops the zero before the point only for values below one percent: 34 gives ".34" and -34
    // gives "-.34", but 1000 stays "10.00". A value of 99.6 is rounded to "1.00" and has no zero
    // to drop.
    if (point > 0 && percent[point - 1] == '0' && std::abs(probability) < 100) percent.erase(point - 1, 1);
    return percent;
}

}  // namespace vyr::VyrBattleFunc
