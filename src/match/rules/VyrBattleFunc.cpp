/*
 * Answers questions about a match from small tables and comparisons, without needing the match
 * itself. Positions lead to other positions through arrays whose first slot is a dummy, and the
 * cross and line tests compare column numbers taken from another such array. The skill rules fetch
 * rows from the loaded tables and reduce each pair to Good, Bad or None, seen from the first
 * skill. Only the random side position draws from a generator, and only the debug action is kept
 * between calls.
 */
#include "match/rules/VyrBattleFunc.h"

#include "core/common/SeededRandom.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitSkillInfo.h"

namespace vyr::VyrBattleFunc {

namespace {

// One for the whole process: matches that run side by side report to the same action.
DebugAction debugAction;

// Position 0 meets the zero in the first slot and 7 upwards fails the size check, so both give 0.
uint8_t ByPosition(const std::array<uint8_t, 7>& table, uint8_t position) {
    return position < table.size() ? table[position] : 0;
}

// Each team counts its own columns, so on the other side of the net column 1 is faced by column 3,
// and 2 by 2.
constexpr std::array<uint8_t, 7> columns = {0, 1, 2, 3, 3, 2, 1};

}  // namespace

// ---- Teams and positions ----

std::span<const uint8_t> GetRotatePositionArray(int32_t teamUnitCount) {
    // Static, because the returned span still points into these arrays after the call.
    static constexpr uint8_t one[] = {5}, two[] = {2, 5}, three[] = {2, 4, 6}, four[] = {1, 3, 4, 6};
    static constexpr uint8_t all[] = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12};
    switch (teamUnitCount) {
        case 1: return one;
        case 2: return two;
        case 3: return three;
        case 4: return four;
        // Counts without an array of their own, such as 0 or 5, get all twelve, so the span can be
        // longer than the team.
        default: return all;
    }
}

// The size of the enemy team decides which places must be filled: for four units these are 1, 3, 4
// and 6. Bench places pass first, which also keeps the index into UnitIds at 5 or below.
bool HasFullCourt(const DeckInstance& squad, const StageInfo* stage) {
    int32_t teamSize =
        stage && stage->EnemyTeam ? static_cast<int32_t>(stage->EnemyTeam->Units.size()) : MaxCourtUnit;
    return std::ranges::all_of(GetRotatePositionArray(teamSize), [&](uint8_t place) {
        bool isGiven = stage && stage->PlayerTeam && stage->PlayerTeam->Units.Contains(place);
        return place > MaxCourtUnit || isGiven || squad.UnitIds[place - 1] != 0;
    });
}

// Has to agree with GetRotatePositionArray: for four units, {1, 3, 4, 6} has its first front
// position, 4, at index 2.
int32_t GetStartFrontLineIndex(int32_t teamUnitCount) {
    if (teamUnitCount == 1) return 0;
    if (teamUnitCount == 2 || teamUnitCount == 3) return 1;
    return teamUnitCount == 4 ? 2 : 3;
}

uint8_t GetFrontPosition(uint8_t position) { return ByPosition({0, 6, 5, 4, 4, 5, 6}, position); }
uint8_t GetMainBlockerPosition(uint8_t position) { return ByPosition({0, 4, 5, 6, 6, 5, 4}, position); }
uint8_t GetRandomMainBlockerPosition(uint8_t position) { return GetMainBlockerPosition(position); }

// Only the middle positions have two neighbours, so only 2 and 5 draw. A draw for the others would
// shift every later result of the same seed.
uint8_t GetRandomSideRotatePosition(SeededRandom& rand, uint8_t position) {
    switch (position) {
        case 1:
        case 3: return 2;
        case 4:
        case 6: return 5;
        case 2: return rand.Next(2) == 0 ? 1 : 3;
        case 5: return rand.Next(2) == 0 ? 4 : 6;
        default: return 0;
    }
}

bool IsCrossPosition(int32_t from, int32_t to) {
    if (from < 1 || from > 6) return false;
    if (from == 2 || from == 5) return to != 2 && to != 5;
    // Equal column numbers lie diagonally across the net: from 1 the ball crosses to 1 or 6.
    return to >= 1 && to <= 6 && columns[static_cast<size_t>(from)] == columns[static_cast<size_t>(to)];
}

bool IsLinePosition(int32_t from, int32_t to) {
    if (from < 1 || from > 6 || to < 1 || to > 6) return false;
    // Facing columns add up to 4: position 4 is in column 3 and faces 1 and 6 in column 1, while
    // the middle gives 2 + 2.
    return columns[static_cast<size_t>(from)] + columns[static_cast<size_t>(to)] == 4;
}

SkillInfo::ReceiveState GameStateToReceiveState(BattleGameState state) {
    switch (state) {
        case BattleGameState::PerfectReceive: return SkillInfo::ReceiveState::Perfect;
        case BattleGameState::Receive: return SkillInfo::ReceiveState::Normal;
        case BattleGameState::FarReceive: return SkillInfo::ReceiveState::Far;
        case BattleGameState::FarReceiveOut: return SkillInfo::ReceiveState::NoReceive;
        default: return SkillInfo::ReceiveState::None;
    }
}

SkillInfo::TossState GameStateToTossState(BattleGameState state) {
    switch (state) {
        case BattleGameState::Toss: return SkillInfo::TossState::Stand;
        case BattleGameState::JToss: return SkillInfo::TossState::JToss;
        case BattleGameState::HToss: return SkillInfo::TossState::HToss;
        case BattleGameState::FarToss: return SkillInfo::TossState::FarToss;
        default: return SkillInfo::TossState::None;
    }
}

// ---- Who beats whom ----

AttributeResult GetAttributeResultToTarget(BattleAttribute mine, BattleAttribute target) {
    // Equal attributes are settled first, so that whatever is not a listed win can count as Bad,
    // as Scissors against Rock does.
    if (mine == target) return AttributeResult::None;
    bool beats = (mine == BattleAttribute::Rock && target == BattleAttribute::Scissors) ||
                 (mine == BattleAttribute::Scissors && target == BattleAttribute::Paper) ||
                 (mine == BattleAttribute::Paper && target == BattleAttribute::Rock);
    return beats ? AttributeResult::Good : AttributeResult::Bad;
}

AttributeResult GetSkillAttributeResult(int32_t myUnitClassId, int32_t mySkillClassId,
                                        int32_t targetUnitClassId, int32_t targetSkillClassId) {
    const UnitSkillInfo& skills = InfoManager::UnitSkillInfo();
    const UnitSkillInfo::SkillData* mine = skills.GetSkill(myUnitClassId, mySkillClassId);
    const UnitSkillInfo::SkillData* target = skills.GetSkill(targetUnitClassId, targetSkillClassId);
    if (!mine || !target) ThrowNull("the skill of the unit");
    return GetAttributeResultToTarget(mine->Attribute, target->Attribute);
}

// The first skill is asked first, so two skills that are good against each other give Good from
// either side.
AttributeResult GetSkillGoodResult(const SkillInfo& mine, const SkillInfo& target) {
    if (mine.IsGoodToTargetSkill(target)) return AttributeResult::Good;
    return target.IsGoodToTargetSkill(mine) ? AttributeResult::Bad : AttributeResult::None;
}

// Both ids need a row in the table, since the results of the lookup are dereferenced directly.
AttributeResult GetSkillGoodResult(int32_t mySkillClassId, int32_t targetSkillClassId) {
    const auto& skills = InfoManager::SkillInfos();
    return GetSkillGoodResult(*skills.At(mySkillClassId), *skills.At(targetSkillClassId));
}

// ---- Reports ----

void SetDebugAction(DebugAction action) { debugAction = std::move(action); }
const DebugAction& GetDebugAction() { return debugAction; }

}  // namespace vyr::VyrBattleFunc
