// The rules of a match that need no match: where units stand, and which skill beats which.
//
// Positions 1 to 3 are the back line and 4 to 6 the front line; 1 serves, 2 and 5 are the middle; 1 and 6, 2
// and 5, 3 and 4 stand in one column. From 7 on it is the bench. Who is picked for what stands in
// Targets.cpp, what players may ask for in Orders.cpp.
#pragma once
#include <span>

#include "data/tables/SkillInfo.h"
#include "match/rules/VyrBattleOrder.h"

namespace vyr {

class DeckInstance;
class StageInfo;
class VyrBattlePlay;

namespace VyrBattleFunc {

constexpr int32_t MaxProbability = 10000;
constexpr int32_t MaxCourtUnit = 6;

// ---- Teams and positions ----

constexpr uint8_t GetEnemyTeam(uint8_t team) { return team == 1 ? 2 : 1; }
// The positions by the place in the line-up; small teams leave some empty.
std::span<const uint8_t> GetRotatePositionArray(int32_t teamUnitCount);
int32_t GetStartFrontLineIndex(int32_t teamUnitCount);  // the first place of the front line
// Whether the squad has somebody in each place of the court. A stage may use fewer, and fill some itself.
bool HasFullCourt(const DeckInstance& squad, const StageInfo* stage = nullptr);
// 0 for positions that are not on court.
uint8_t GetFrontPosition(uint8_t position);                // of the same column, in the front line
uint8_t GetMainBlockerPosition(uint8_t attackerPosition);  // on the other side, facing the attacker
uint8_t GetRandomSideRotatePosition(SeededRandom& rand, uint8_t position);  // beside it in its line
constexpr BattleLineType GetBattleLine(uint8_t position) {
    return position <= 3 ? BattleLineType::Back : BattleLineType::Front;
}
// Over the net: diagonally, and straight on.
bool IsCrossPosition(int32_t from, int32_t to);
bool IsLinePosition(int32_t from, int32_t to);

SkillInfo::ReceiveState GameStateToReceiveState(BattleGameState state);  // None for other plays
SkillInfo::TossState GameStateToTossState(BattleGameState state);

// ---- Who beats whom ----

AttributeResult GetAttributeResultToTarget(BattleAttribute mine, BattleAttribute target);
AttributeResult GetSkillAttributeResult(int32_t myUnitClassId, int32_t mySkillClassId,
                                        int32_t targetUnitClassId, int32_t targetSkillClassId);
AttributeResult GetSkillGoodResult(const SkillInfo& mine, const SkillInfo& target);
AttributeResult GetSkillGoodResult(int32_t mySkillClassId, int32_t targetSkillClassId);
constexpr bool IsNoMarkBlocking(SkillInfo::BlockType type) { return type == SkillInfo::BlockType::NoMark; }

// ---- Reports ----

// While it is set, the rules tell what the odds of a unit's play were. It changes no result.
using DebugAction = std::function<void(uint32_t unitId, const std::string& text)>;
void SetDebugAction(DebugAction debugAction);
const DebugAction& GetDebugAction();

// ---- nobody uses these so far ----

uint8_t GetRandomMainBlockerPosition(uint8_t attackerPosition);
constexpr bool IsPossibleFarReceiveOut(uint8_t position) { return position != 5; }

}  // namespace VyrBattleFunc
}  // namespace vyr
