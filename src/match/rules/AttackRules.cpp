// What comes of a toss and of an attack. The order and the number of draws are part of the match.
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/tables/BattleBalanceInfo.h"
#include "match/rules/Contest.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr::VyrBattleFunc {

using Unit = VyrBattlePlay::Unit;
using SkillData = UnitSkillInfo::SkillData;
using SkillType = SkillInfo::SkillType;
using BlockType = SkillInfo::BlockType;
using TossState = SkillInfo::TossState;
using DetailResult = TutorialInfo::TutoDetailResult;

namespace {

uint32_t IdOrNone(const Unit* unit) { return unit ? unit->Id : 0; }

BlockType BlockTypeOf(const SkillInfo& skill) {
    bool isBlock = skill.Type == SkillType::Block && skill.Data;
    return isBlock ? skill.GetData<SkillInfo::DataBlock>()->BlockType : BlockType::Normal;
}

// ---- Toss ----

class TossPlay {
  public:
    TossPlay(VyrBattlePlay& battle, const VyrBattleBallData& ball, TossState state)
        : _battle(battle),
          _state(state),
          _tosser(battle.NeedUnit(ball.ToUnitId)),
          _enemy(GetEnemyTeam(_tosser.Team)) {}

    VyrBattleActionResultToss Play();

  private:
    VyrBattleActionResultToss PlayReceiveSkill();
    Unit* FindAttacker(const SkillInfo::DataToss& toss);
    Unit* SearchAttacker(const SkillInfo::DataToss& toss);
    bool CanAttack(const Unit& unit, const SkillInfo::DataToss& toss, bool isLowPeople);
    int32_t FindForcedSkill(const Unit& attacker, const SkillInfo::DataToss& toss);
    void FindBlockers(const Unit& attacker, VyrBattleActionResultToss& result);
    GameResultToss SendOver();
    VyrBattleActionResultToss Make(GameResultToss result, uint32_t targetId, int32_t forcedSkill,
                                   int32_t tossSkill) const;

    // True only with a block skill, which Play takes from _mainBlocker; so a true answer also
    // means that _mainBlocker is set.
    bool IsTwoAttackMarked() const {
        return _blockSkill && BlockTypeOf(*_blockSkill->Info) == BlockType::TwoAttackMark;
    }
    bool CanUse(const Unit& unit, const SkillData& skill) {
        uint32_t targetId;
        return _battle.CanUseSkill(
            unit, skill, {SkillInfo::ReceiveState::None, _state, _battle.TossCondition}, false, targetId);
    }

    VyrBattlePlay& _battle;
    TossState _state;
    Unit& _tosser;
    uint8_t _enemy;
    int32_t _seed = 0;
    Unit* _mainBlocker = nullptr;
    const SkillData* _blockSkill = nullptr;
    VyrBattlePlay::SkillChoice _choice;
};

VyrBattleActionResultToss TossPlay::Make(GameResultToss result, uint32_t targetId, int32_t forcedSkill,
                                         int32_t tossSkill) const {
    return {result,
            _state,
            IdOrNone(_mainBlocker),
            0,
            0,
            _blockSkill ? _blockSkill->SkillClassId : 0,
            {_tosser.Id, targetId, _seed, forcedSkill, tossSkill}};
}

VyrBattleActionResultToss TossPlay::Play() {
    // The seed comes first in a toss and last in an attack. Moving either call could shift the
    // draws around it.
    _seed = _battle.MakeBallSeed();
    _mainBlocker = _battle.GetUnit(_battle.TempBlockData.MainBlockerId);
    if (_mainBlocker) _blockSkill = _battle.UseSelectSkill(*_mainBlocker, SkillType::Block).Skill;
    const VyrBattleSpecialAttack& special = _battle.TeamSpecialAttacks[_tosser.Team - 1u];
    // A running special attack has already fixed who attacks and with what, so no toss skill is
    // chosen. It is not ended here; TakeAttackData does that.
    if (special.IsStarted)
        return Make(GameResultToss::Normal, special.NextAttackUnitId, special.AttackSkillClassId, 0);

    _choice = _battle.NeedSelectSkill(_tosser, SkillType::Toss);
    // Asking for a toss skill may yield one for receiving, which has to branch off before the toss
    // data is read.
    if (_choice.Skill->Info->Type == SkillType::Receive) return PlayReceiveSkill();

    const auto& toss = NeedData<SkillInfo::DataToss>(*_choice.Skill->Info);
    Unit* attacker = FindAttacker(toss);
    if (!attacker) throw DataError("nobody can attack");
    int32_t forcedSkill = FindForcedSkill(*attacker, toss);
    VyrBattleActionResultToss result =
        Make(GameResultToss::Normal, attacker->Id, forcedSkill, _choice.SkillClassId());
    // An attacker of the other team means the toss goes straight over the net: then no further
    // blockers are looked for, and SendOver decides how it arrives.
    if (attacker->Team == _tosser.Team)
        FindBlockers(*attacker, result);
    else
        result.Result = SendOver();
    return result;
}

// A far toss is saved with a skill for receiving.
VyrBattleActionResultToss TossPlay::PlayReceiveSkill() {
    bool canLose = _battle.CanLostScore(_tosser.Team);
    // Drawn even when the team cannot lose the point, so the number of draws does not depend on
    // that.
    int32_t dice = _battle.NextRand(MaxProbability);
    int32_t success = InfoManager::BattleBalanceInfo().Probability.TossReceiveSuccessProbability;
    if (GetDebugAction())
        Report(_tosser, "Receive : " + PercentText(success) + "%, (dice:" + PercentText(dice) + ")");
    const SkillData& skill = *_choice.Skill;
    // Chances are in hundredths of a percent: a bonus of 5 becomes 500. With a success of 6000 the
    // limit is 6500, so a dice of 6499 saves the ball and 6500 loses it, if the team can lose a
    // point at all.
    int32_t bonus = RoundToInt(skill.GetAddResultProbability(_tosser.GetSkillLevel(skill)) * 100);
    if (dice >= success + bonus && canLose) {
        return {
            GameResultToss::FailedReceive, _state, 0, 0, 0, 0, {_tosser.Id, 0, _seed, 0, skill.SkillClassId}};
    }
    return Make(GameResultToss::Normal,
                IdOrNone(_battle.GetRandomUnit(_tosser.Team, _tosser.Id, Position::Li)), 0,
                skill.SkillClassId);
}

// ---- Who attacks ----

Unit* TossPlay::FindAttacker(const SkillInfo::DataToss& toss) {
    // Who attacks, in order: the target of the skill choice, the scripted unit, the search, then a
    // random one. The script is picked even when the first decides.
    const auto* script = _battle.PickTutoData<TutorialInfo::TutoBattleDetailToss>();
    if (_choice.TargetId != 0) {
        Unit& chosen = _battle.NeedUnit(_choice.TargetId);
        bool isLibero = chosen.Team == _tosser.Team && chosen.Position() == Position::Li;
        // A libero of the tosser's own team is passed over and the next ways are tried; one of the
        // other team is accepted as the target of the ball.
        if (!isLibero) return &chosen;  // who has no attack: the rally would stand still
    }
    if (script && script->ToUnitClassId >= 1) {
        if (Unit* scripted = _battle.GetUnitByClassId(_tosser.Team, script->ToUnitClassId)) return scripted;
    }
    if (Unit* found = SearchAttacker(toss)) return found;
    // With nobody found, a two-attack falls back on the other team and a normal toss, in the end,
    // on the tosser's own front line. If that gives nobody either, Play throws.
    if (toss.IsTwoAttack) {
        Unit* target =
            _battle.GetRandomTargetUnit(_tosser, toss.TargetType, Position::None, IsTwoAttackMarked());
        return target ? target : _battle.GetRandomUnit(_enemy, IdOrNone(_mainBlocker));
    }
    Unit* target = _battle.GetRandomTargetUnit(_tosser, toss.TargetType, Position::Li, false);
    return target ? target : _battle.GetRandomFrontUnit(_tosser.Team, _tosser.Id);
}

// From a drawn one on. With a preference all are compared, and the first of equal ones is taken.
Unit* TossPlay::SearchAttacker(const SkillInfo::DataToss& toss) {
    std::span<Unit* const> units = _battle.GetCourtUnits(toss.IsTwoAttack ? _enemy : _tosser.Team);
    Unit* best = nullptr;
    float bestPoint = std::numeric_limits<float>::lowest();
    // The visitor returns true to stop. Without a preference it stops at the first fit unit;
    // otherwise it runs through them all. If the draw is 4 of six, unit 4 with 7 points keeps its
    // place against unit 0 with 7, as only a greater value replaces it.
    FindFrom(units, _battle.NextRand(static_cast<int32_t>(units.size())), [&](Unit& unit) {
        if (!CanAttack(unit, toss, units.size() < MaxCourtUnit)) return false;
        float point = GetPreferTargetPoint(toss.PreferTarget, unit);
        if (point > bestPoint) {
            best = &unit;
            bestPoint = point;
        }
        return toss.PreferTarget == PreferTarget::None;
    });
    return best;
}

bool TossPlay::CanAttack(const Unit& unit, const SkillInfo::DataToss& toss, bool isLowPeople) {
    // The search skips the tosser and his own libero; an enemy libero stays possible for a
    // two-attack.
    if (&unit == &_tosser || (unit.Team == _tosser.Team && unit.Position() == Position::Li)) return false;
    if (toss.ForceAtkUnitGroup >= 1 && toss.ForceAtkUnitGroup != unit.UnitInfo->GroupId) return false;
    if (!IsPossibleTarget(_tosser, unit, 0, toss.TargetType, isLowPeople)) return false;
    if (toss.ForceAtkSkillGroups.empty()) return true;
    // One usable skill out of the groups is enough, so FindForcedSkill can find an attack for a
    // unit that came through the search. A unit from the skill choice or the script skips this
    // test and may end with none.
    for (int32_t group : toss.ForceAtkSkillGroups) {
        for (const SkillData* skill : unit.ClassSkills->GetGroupSkills(group)) {
            if (CanUse(unit, *skill)) return true;
        }
    }
    return false;
}

// The attack that the toss asks for. Each group draws, and a later one that yields a skill wins.
int32_t TossPlay::FindForcedSkill(const Unit& attacker, const SkillInfo::DataToss& toss) {
    // 0 leaves the choice of skill to the attack: AttackPlay takes only ids from 1 on as forced.
    // If the first group yields 301 and the second 402, 402 is kept; if the second yields nothing,
    // 301 stays.
    int32_t forced = 0;
    for (int32_t group : toss.ForceAtkSkillGroups) {
        const auto& skills = attacker.ClassSkills->GetGroupSkills(group);
        auto canUse = [&](const SkillData& skill) { return CanUse(attacker, skill); };
        if (const SkillData* skill = FindFrom(skills, _battle.NextRand(skills.Count()), canUse))
            forced = skill->SkillClassId;
    }
    return forced;
}

// ---- Who blocks ----

void TossPlay::FindBlockers(const Unit& attacker, VyrBattleActionResultToss& result) {
    // A blocker already set in TempBlockData stays; otherwise one is looked up by the attacker's
    // position.
    if (!_mainBlocker) _mainBlocker = _battle.GetMainBlockerUnit(_enemy, attacker.RotatePosition);
    result.MainBlockerId = IdOrNone(_mainBlocker);
    std::span<Unit* const> units = _battle.GetCourtUnits(_enemy);
    if (units.size() < MaxCourtUnit || !_mainBlocker) return;
    const Unit* sub = _battle.GetRandomSideUnit(_enemy, _mainBlocker->RotatePosition);
    result.SubBlockerId = IdOrNone(sub);
    // The front line runs from this index to the end. With A, B and C there, B as main and A as
    // second blocker, C becomes the third.
    for (size_t i = static_cast<size_t>(GetStartFrontLineIndex(MaxCourtUnit)); i < units.size(); i++) {
        if (units[i] == _mainBlocker || units[i] == sub) continue;
        result.ThirdBlockerId = units[i]->Id;
        return;
    }
}

// The toss itself is the attack.
GameResultToss TossPlay::SendOver() {
    GameResultToss result =
        _battle.NextRand(2) != 0 ? GameResultToss::ToFarReceive : GameResultToss::ToReceive;
    if (!IsTwoAttackMarked()) return result;
    // The probability is that of getting past the block: at 70% the lowest 30% of the dice are
    // blocked. That dice is drawn only if the tosser's team can lose the point.
    int32_t probability = GetBattleProbabilityAttackBlock(_battle.BattleType(), {_tosser, *_choice.Skill}, {},
                                                          {*_mainBlocker, *_blockSkill});
    bool isBlocked =
        _battle.CanLostScore(_tosser.Team) && _battle.NextRand(MaxProbability) < MaxProbability - probability;
    return isBlocked ? GameResultToss::Blocked : result;
}

// ---- Attack ----

class AttackPlay {
  public:
    AttackPlay(VyrBattlePlay& battle, const VyrBattleBallData& ball)
        : _battle(battle),
          _attacker(battle.NeedUnit(ball.ToUnitId)),
          _enemy(GetEnemyTeam(_attacker.Team)),
          _forcedSkill(ball.NextForceSkill) {}

    VyrBattleActionResultAttack Play();

  private:
    const SkillInfo::DataAttack* TakeAttackData();
    float FindPower(const Toss& toss) const;
    void FindBlock();
    int32_t FindBlockThreshold(const Toss& toss, int32_t dice) const;
    void DrawResult(const SkillInfo::DataAttack* data, const Toss& toss);
    void PassBlock(const SkillInfo::DataAttack* data);
    void HitBlock();
    Unit* FindTarget();
    void AdjustTarget();
    void Set(GameResultAttack result, const Unit* target) {
        _result = result;
        _target = target;
    }

    VyrBattlePlay& _battle;
    Unit& _attacker;
    uint8_t _enemy;
    int32_t _forcedSkill;
    const SkillData* _skill = nullptr;
    // Stays null with a forced skill, because no skill choice is made then.
    const Unit* _cardTarget = nullptr;
    const TutorialInfo::TutoBattleDetailAttack* _script = nullptr;
    DetailResult _scripted = DetailResult::None;
    const Unit* _blocker = nullptr;
    const SkillData* _blockSkill = nullptr;
    BlockType _blockType = BlockType::Normal;
    bool _canLose = true;

    GameResultAttack _result = GameResultAttack::None;
    const Unit* _target = nullptr;
};

VyrBattleActionResultAttack AttackPlay::Play() {
    int32_t skillClassId = _forcedSkill;
    if (_forcedSkill >= 1) {
        _skill = _attacker.ClassSkills->GetSkill(_forcedSkill);
    } else {
        VyrBattlePlay::SkillChoice choice = _battle.UseSelectSkill(_attacker, SkillType::Attack);
        _skill = choice.Skill;
        _cardTarget = _battle.GetUnit(choice.TargetId);
        skillClassId = choice.SkillClassId();
    }
    if (!_skill) throw DataError("MakeResultAttack SkillClassId Error : " + std::to_string(skillClassId));
    // Ends a special attack as a side effect, so it must run once per attack and after _skill is
    // set.
    const SkillInfo::DataAttack* data = TakeAttackData();
    Toss toss = FindToss(_battle);
    _blocker = _battle.GetUnit(_battle.TempBlockData.MainBlockerId);
    _script = _battle.PickTutoData<TutorialInfo::TutoBattleDetailAttack>();
    if (_script) _scripted = _script->DetailResult;

    float power = FindPower(toss);
    int32_t dice = _battle.NextRand(MaxProbability);
    FindBlock();
    if (GetDebugAction()) Report(_attacker, "Attack : " + PercentText(power) + "%");
    _canLose = _battle.CanLostScore(_attacker.Team);
    // A script decides for itself: Success and Blocked both need the attack to come off, since the
    // block is only drawn for an attack that has not failed. Without a script an attack cannot
    // fail while its team cannot lose the point.
    bool isForced =
        _script ? _scripted == DetailResult::Success || _scripted == DetailResult::Blocked : !_canLose;
    if (power > static_cast<float>(dice) || isForced)
        DrawResult(data, toss);
    else
        Set(GameResultAttack::Failed, _cardTarget);
    AdjustTarget();

    int32_t seed = _battle.MakeBallSeed();
    return {_result,
            _battle.TempTossData.TossUnitId,
            _battle.TempTossData.TossId,
            IdOrNone(_blocker),
            _blockSkill ? _blockSkill->SkillClassId : 0,
            {_attacker.Id, IdOrNone(_target), seed, 0, _skill->SkillClassId}};
}

// A special attack that has started ends here.
const SkillInfo::DataAttack* AttackPlay::TakeAttackData() {
    VyrBattleSpecialAttack& special = _battle.TeamSpecialAttacks[_attacker.Team - 1u];
    const SkillInfo& skill = *_skill->Info;
    if (special.IsStarted) {
        special.Clear();
        const SkillInfo::DataAttack* last = nullptr;
        // If several effects are attacks, the last one counts. With none of them, the final return
        // decides, which gives null for a skill that is no attack.
        for (const auto& effect : NeedData<SkillInfo::DataSpecial>(skill).Datas) {
            if (const auto* attack = effect ? effect->To<SkillInfo::SpecialAttack>() : nullptr)
                last = &attack->Attack;
        }
        if (last) return last;
    }
    return skill.Type == SkillType::Attack ? skill.GetData<SkillInfo::DataAttack>() : nullptr;
}

float AttackPlay::FindPower(const Toss& toss) const {
    float power = _attacker.GetFinalStat(StatType::Luck, *_skill);
    // The tosser adds his luck only with a real toss skill and only to his own team; a ball saved
    // with a receiving skill or coming from the enemy adds nothing.
    bool isSet = toss.Skill && toss.Skill->Info->Type == SkillType::Toss && toss.Unit->Team == _attacker.Team;
    return isSet ? power + toss.Unit->GetSkillStat(StatType::Luck, *toss.Skill) : power;
}

void AttackPlay::FindBlock() {
    int32_t skillClassId = _battle.TempBlockData.SkillClassId;
    if (!_blocker || skillClassId < 1) return;
    _blockSkill = &_blocker->GetSkill(skillClassId);
    _blockType = BlockTypeOf(*_blockSkill->Info);
    // Changes the battle's own block data. AdjustTarget asks it later who is in the block, so the
    // third blocker has to be out by then.
    if (_blockType != BlockType::FrontAll) _battle.TempBlockData.RemoveThirdBlocker();
}

// ---- Against the block ----

int32_t AttackPlay::FindBlockThreshold(const Toss& toss, int32_t dice) const {
    // A dice below the threshold hits the block. A 70% chance of getting past gives 30%: 29.99% is
    // blocked, 30% passes. 0 lets every ball through, MaxProbability none; a scripted block goes
    // before the rule that a team cannot lose.
    int32_t threshold = 0;
    if (_blockSkill && _blockType != BlockType::TwoAttackMark) {
        threshold =
            MaxProbability - GetBattleProbabilityAttackBlock(_battle.BattleType(), {_attacker, *_skill}, toss,
                                                             {*_blocker, *_blockSkill});
        if (GetDebugAction())
            Report(*_blocker, "Block : " + ToText(threshold * 0.01) + "%, (dice:" + PercentText(dice) + ")");
    }
    if (_scripted == DetailResult::Blocked) return MaxProbability;
    return _canLose ? threshold : 0;
}

void AttackPlay::DrawResult(const SkillInfo::DataAttack* data, const Toss& toss) {
    int32_t dice = _battle.NextRand(MaxProbability);
    int32_t threshold = FindBlockThreshold(toss, dice);
    // These types are tested before the dice and before a scripted block, so the ball passes in
    // either case. PassBlock without data treats it as a normal attack.
    bool isUnblockable = _blockType == BlockType::NoMark || _blockType == BlockType::TwoAttackMark;
    if (isUnblockable || _scripted == DetailResult::Success)
        PassBlock(nullptr);
    else if (dice >= threshold)
        PassBlock(data);
    else
        HitBlock();
}

void AttackPlay::PassBlock(const SkillInfo::DataAttack* data) {
    SkillInfo::AttackType type = data ? data->AttackType : SkillInfo::AttackType::Normal;
    // Needs a block skill to bounce off; otherwise a rebound goes on below like a normal attack.
    if (type == SkillInfo::AttackType::Rebound && _blockSkill) {  // off the block to a mate
        return Set(GameResultAttack::ToPerfectReceive,
                   _battle.GetRandomFrontUnit(_attacker.Team, _attacker.Id));
    }
    if (type == SkillInfo::AttackType::AimBlocker) {
        bool isOut = _battle.NextRand(2) == 0 && _blocker && _battle.CanLostScore(_blocker->Team);
        if (isOut) return Set(GameResultAttack::BlockOut, FindTarget());
    }
    Set(GameResultAttack::ToReceive, FindTarget());
    // A ball becomes far only for an enemy outside position 5 and without a scripted result. The
    // last draw, one in four, is made only if the enemy can lose the point.
    bool mayBeFar =
        _scripted == DetailResult::None && _target && _target->Team == _enemy && _target->RotatePosition != 5;
    if (mayBeFar && _battle.CanLostScore(_enemy) && _battle.NextRand(4) == 0)
        _result = GameResultAttack::ToFarReceive;
}

Unit* AttackPlay::FindTarget() {
    if (_cardTarget) return _battle.GetUnit(_cardTarget->Id);
    if (_script && _script->ToUnitClassId >= 1) {
        if (Unit* scripted = _battle.GetUnitByClassId(_enemy, _script->ToUnitClassId)) return scripted;
    }
    Unit* target = _battle.GetRandomAttackTargetUnit(_attacker, *_skill);
    return target ? target : _battle.GetRandomUnit(_enemy, 0);
}

// Past the scripted case a block skill and its blocker exist: without them the threshold is 0 and
// no dice falls below it.
void AttackPlay::HitBlock() {
    if (_scripted == DetailResult::Blocked) return Set(GameResultAttack::Blocked, _cardTarget);
    if (_blockType == BlockType::Soft) {
        return Set(GameResultAttack::ToPerfectReceive, _battle.GetRandomAttackTargetUnit(_attacker, *_skill));
    }
    if (_battle.NextRand(2) != 0) return Set(GameResultAttack::Blocked, _cardTarget);
    // The ball comes back, and a mate may still get it.
    const Unit* front = _battle.GetMainBlockerUnit(_attacker.Team, _blocker->RotatePosition);
    // The mate who covers is drawn from beside the one found for the blocker's position. If that
    // is the attacker himself, or nobody, the ball counts as blocked.
    const Unit* cover = front ? _battle.GetRandomSideUnit(_attacker.Team, front->RotatePosition) : nullptr;
    if (!cover || cover == &_attacker)
        Set(GameResultAttack::Blocked, nullptr);
    else
        Set(GameResultAttack::ToReceive, cover);
}

void AttackPlay::AdjustTarget() {
    if (!_target) return;
    // Who is in the block cannot also take the ball behind it. The replacement may be null, which
    // the next line allows for.
    if (_battle.TempBlockData.Contains(_target->Id))
        _target = _battle.GetSameLineUnit(_target->Team, _target->RotatePosition);
    // A failed attack carries only the target of the skill choice, so without one it stays Failed
    // and nothing is drawn. With one outside position 5, half of them become ToFarReceiveOut.
    bool mayBeOut = _target && _result == GameResultAttack::Failed && _target->RotatePosition != 5;
    if (mayBeOut && _battle.NextRand(2) == 1) _result = GameResultAttack::ToFarReceiveOut;
}

}  // namespace

VyrBattleActionResultToss MakeResultToss(VyrBattlePlay& battle, VyrBattleBallData ball, TossState state) {
    // One TossPlay serves one toss: Play fills its fields and nothing resets them.
    return TossPlay(battle, ball, state).Play();
}

VyrBattleActionResultAttack MakeResultAttack(VyrBattlePlay& battle, VyrBattleBallData ball) {
    return AttackPlay(battle, ball).Play();
}

}  // namespace vyr::VyrBattleFunc
