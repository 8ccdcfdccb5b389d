// How likely one unit wins against another: a server against a receiver, an attacker against a blocker or a
// receiver, a block against a receiver. In 1/10000, from 0 on and without an upper limit. Nothing is drawn.
#pragma once
#include "data/tables/BattleBalanceInfo.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr::VyrBattleFunc {

struct Contestant {
    const VyrBattleUnitInstance& Unit;
    const UnitSkillInfo::SkillData& Skill;
};

// The set that an attack came from, if there was one.
struct Toss {
    const VyrBattleUnitInstance* Unit = nullptr;
    const UnitSkillInfo::SkillData* Skill = nullptr;
};
Toss FindToss(const VyrBattlePlay& battle);

int32_t GetBattleProbability(BattleType battleType, BattleBalanceInfo::BattleProbabilityType type,
                             Contestant attacker, float attackStat, Contestant target, float targetStat,
                             float extraAddProbability);
int32_t GetBattleProbabilityServeAce(BattleType battleType, Contestant server, Contestant receiver);
int32_t GetBattleProbabilityAttackBlock(BattleType battleType, Contestant attacker, Toss toss,
                                        Contestant blocker);
int32_t GetBattleProbabilityAttackDig(BattleType battleType, Contestant attacker, Toss toss,
                                      Contestant receiver);
int32_t GetBattleProbabilityBlockScore(BattleType battleType, Contestant blocker, Contestant receiver);

// For the debug action.
void Report(const VyrBattleUnitInstance& unit, const std::string& text);
std::string PercentText(double probability);  // 1/10000 as "12.34", below 1 as ".34"

// ---- nobody uses these so far ----

// The strength of a block, as screens show it.
float GetBlockPower(const VyrBattleUnitInstance& blocker, int32_t blockSkillClassId);

}  // namespace vyr::VyrBattleFunc
