// What comes of a serve and of a receive. The order and the number of draws are part of the match.
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/tables/BattleBalanceInfo.h"
#include "match/rules/Contest.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr::VyrBattleFunc {

using Unit = VyrBattlePlay::Unit;
using SkillData = UnitSkillInfo::SkillData;
using SkillType = SkillInfo::SkillType;
using ReceiveState = SkillInfo::ReceiveState;
using TossState = SkillInfo::TossState;
using DetailResult = TutorialInfo::TutoDetailResult;

namespace {

// A scripted target: none when there is no script for it, or no such unit on court.
Unit* FindScripted(const VyrBattlePlay& battle, uint8_t team, int32_t unitClassId) {
    // Class ids start at 1; a lower one means that the script leaves the unit open. A null result
    // sends the caller on to its usual choice.
    return unitClassId >= 1 ? battle.GetUnitByClassId(team, unitClassId) : nullptr;
}

// ---- Serve ----

struct ServeTarget {
    // Can be null when the random choice finds nobody; MakeResultServe checks it before use.
    Unit* Target;
    int32_t Threshold;  // below it the serve stays in play
};

// The first source that yields a unit wins: the script, then a provoking opponent, then the target
// picked with the skill, then a random back unit. The order decides the threshold too, and whether
// the random pick is made at all.
ServeTarget FindServeTarget(VyrBattlePlay& battle, Unit& server, const VyrBattlePlay::SkillChoice& choice,
                            int32_t luck, const TutorialInfo::TutoBattleDetailServe* script) {
    uint8_t enemy = GetEnemyTeam(server.Team);
    if (script) {
        // A head shot hits a unit of the server's own team, so the script's class id is looked up
        // on that side.
        uint8_t team = script->DetailResult == DetailResult::FailedHeadShot ? server.Team : enemy;
        if (Unit* target = FindScripted(battle, team, script->ToUnitClassId)) return {target, luck};
    }
    if (Unit* target = battle.GetProvokingUnit(server, false)) return {target, luck};
    // With the threshold at MaxProbability no dice can reach it, so a serve aimed by its skill
    // stays in play.
    if (choice.TargetId != 0) return {&battle.NeedUnit(choice.TargetId), MaxProbability};
    const SkillInfo& skill = *choice.Skill->Info;
    // A skill without data has no preference to read.
    PreferTarget prefer =
        skill.Data ? skill.GetData<SkillInfo::DataServe>()->PreferTarget : PreferTarget::None;
    return {battle.GetRandomBackUnit(enemy, 0, prefer), luck};
}

// One fault in three is a head shot. The rest depend on the target: at position 5 the serve simply
// fails without a further draw, elsewhere a second draw decides whether it flies out.
GameResultServe DrawServeFault(VyrBattlePlay& battle, const Unit& target) {
    if (battle.NextRand(3) == 1) return GameResultServe::FailedHeadShot;
    if (target.RotatePosition == 5) return GameResultServe::Failed;
    int32_t lineOut = InfoManager::BattleBalanceInfo().Probability.LineOutReceiveProbabilityServe;
    return battle.NextRand(MaxProbability) < lineOut ? GameResultServe::ToFarReceiveOut
                                                     : GameResultServe::Failed;
}

GameResultServe DrawServeInPlay(VyrBattlePlay& battle, const Unit& target) {
    // The draw stands last on purpose: it is made only if the first two tests pass, and moving it
    // forward would shift every later draw. One serve in four is then far; a team that may not
    // lose the point gets the easier ball.
    bool isFar = target.RotatePosition != 5 && battle.CanLostScore(target.Team) && battle.NextRand(4) == 0;
    return isFar ? GameResultServe::ToFarReceive : GameResultServe::ToReceive;
}

// The ball touches the net.
GameResultServe DrawServeNet(VyrBattlePlay& battle, const Unit& target) {
    // Each outcome has one chance in three. A ball that would score off the net becomes a fault
    // when the receiving team may not lose the point.
    switch (battle.NextRand(3)) {
        case 0: return GameResultServe::FailedNet;
        case 1:
            return battle.CanLostScore(target.Team) ? GameResultServe::SuccessNet
                                                    : GameResultServe::FailedNet;
        default: return GameResultServe::NetIn;
    }
}

}  // namespace

VyrBattleActionResultServe MakeResultServe(VyrBattlePlay& battle) {
    Unit& server = battle.GetServeUnit();
    VyrBattlePlay::SkillChoice choice = battle.NeedSelectSkill(server, SkillType::Serve);
    float luck = server.GetFinalStat(StatType::Luck, *choice.Skill);
    // Seed and dice are drawn before the script is looked at, so these two draws are made in
    // scripted serves as well.
    int32_t seed = battle.MakeBallSeed();
    int32_t dice = battle.NextRand(MaxProbability);
    bool canLose = battle.CanLostScore(server.Team);

    const auto* script = battle.PickTutoData<TutorialInfo::TutoBattleDetailServe>();
    DetailResult scripted = script ? script->DetailResult : DetailResult::None;
    // Luck loses its fraction here: 3000.7 becomes a threshold of 3000, so a dice of 2999 stays in
    // play and 3000 may be a fault.
    auto [target, threshold] = FindServeTarget(battle, server, choice, Truncate(luck), script);
    if (!target) throw DataError("there is nobody to receive the serve");

    // Scripted results come first and ignore the dice. Otherwise a serve past the threshold is a
    // fault or a net ball, half and half, but only if the serving team may lose the point; if not,
    // it stays in play.
    GameResultServe result;
    if (scripted == DetailResult::Failed)
        result = DrawServeFault(battle, *target);
    else if (scripted == DetailResult::FailedHeadShot)
        result = GameResultServe::FailedHeadShot;
    else if (scripted == DetailResult::Success)
        result = GameResultServe::ToReceive;
    else if (dice < threshold || !canLose)
        result = DrawServeInPlay(battle, *target);
    else if (battle.NextRand(2) == 0)
        result = DrawServeFault(battle, *target);
    else
        result = DrawServeNet(battle, *target);
    // A ball that drops over the net falls short, so a front unit has to take it in place of the
    // target chosen before.
    if (result == GameResultServe::NetIn) target = battle.GetRandomFrontUnit(GetEnemyTeam(server.Team), 0);

    if (GetDebugAction()) Report(server, "Serve : " + PercentText(threshold) + "%");
    return {result, {server.Id, target->Id, seed, 0, choice.Skill->SkillClassId}};
}

// ---- Receive ----

namespace {

// Works out a single receive. Play() fills the fields in a fixed order, then either Fail() or
// PassOn() builds the result from them, so an object serves for one ball and the helpers rely on
// Play() having run first.
class Receive {
  public:
    Receive(VyrBattlePlay& battle, const VyrBattleBallData& ball, ReceiveState state)
        : _battle(battle), _ball(ball), _state(state), _receiver(battle.NeedUnit(ball.ToUnitId)) {}

    VyrBattleActionResultReceive Play();

  private:
    int32_t FindSuccessThreshold();
    bool IsFailed(int32_t threshold, int32_t dice) const;
    VyrBattleActionResultReceive Fail();
    VyrBattleActionResultReceive PassOn();
    VyrBattleActionResultReceive ToTosser(Unit* tosser);
    Unit* FindTosser(Unit* chosen);
    uint32_t FindMainBlocker(const Unit& tosser);
    Unit* AnyMate() { return _battle.GetRandomUnit(_receiver.Team, _receiver.Id); }
    VyrBattleActionResultReceive Make(GameResultReceive result, const Unit* target) const;

    VyrBattlePlay& _battle;
    VyrBattleBallData _ball;
    ReceiveState _state;
    Unit& _receiver;
    int32_t _seed = 0;
    // Fail() swaps the skill in here when a passive one saves the ball, and Make() reports
    // whatever stands here at the end.
    VyrBattlePlay::SkillChoice _choice;
    const TutorialInfo::TutoBattleDetailReceive* _script = nullptr;
    DetailResult _scripted = DetailResult::None;
    bool _letsGo = false;  // leaves the ball alone
    bool _canLose = true;
    bool _isChance = false;   // the other team had to play the ball back anyhow
    uint32_t _blockerId = 0;  // off whose block it came back
};

// The threshold is worked out before the dice is drawn, and doing so also sets _isChance and
// _blockerId, which PassOn() and Make() read.
VyrBattleActionResultReceive Receive::Play() {
    _seed = _battle.MakeBallSeed();
    _choice = _battle.NeedSelectSkill(_receiver, SkillType::Receive);
    _canLose = _battle.CanLostScore(_receiver.Team);
    const SkillInfo& skill = *_choice.Skill->Info;
    // The type is tested before the data is read as DataReceive, since the chosen skill need not
    // be a receive.
    _letsGo = skill.Type == SkillType::Receive && skill.Data &&
              skill.GetData<SkillInfo::DataReceive>()->GoodState == ReceiveState::NoReceive;
    _script = _battle.PickTutoData<TutorialInfo::TutoBattleDetailReceive>();
    if (_script) _scripted = _script->DetailResult;

    int32_t threshold = FindSuccessThreshold();
    int32_t dice = _battle.NextRand(MaxProbability);
    if (GetDebugAction())
        Report(_receiver, "Receive : " + PercentText(threshold) + "%, (dice:" + PercentText(dice) + ")");
    return IsFailed(threshold, dice) ? Fail() : PassOn();
}

// The threshold is what the opponents' chance leaves over: a chance of 1500 for an ace gives
// MaxProbability - 1500. MaxProbability itself means that the dice cannot fail the receive.
int32_t Receive::FindSuccessThreshold() {
    // Leaves before the ball is looked at, so _isChance stays false and _blockerId stays 0.
    if (_state == ReceiveState::Perfect) return MaxProbability;
    const Unit& sender = _battle.NeedUnit(_ball.FromUnitId);
    const SkillData& incoming = sender.GetSkill(_ball.LastSkillClassId);
    BattleType type = _battle.BattleType();
    if (incoming.Info->Type == SkillType::Serve) {
        return MaxProbability -
               GetBattleProbabilityServeAce(type, {sender, incoming}, {_receiver, *_choice.Skill});
    }
    // A ball sent by the receiver's own team has come back off a block, so the chance is that of
    // the block and not of the attack.
    if (sender.Team == _receiver.Team) {
        _blockerId = _battle.TempBlockData.MainBlockerId;
        const Unit* blocker = _battle.GetUnit(_blockerId);
        if (!blocker || _battle.TempBlockData.SkillClassId < 1) return MaxProbability;  // nobody blocked
        const SkillData& block = blocker->GetSkill(_battle.TempBlockData.SkillClassId);
        return MaxProbability -
               GetBattleProbabilityBlockScore(type, {*blocker, block}, {_receiver, *_choice.Skill});
    }
    // The other team's receive went straight over the net. It cannot be missed by the dice, and
    // PassOn() treats it more kindly.
    if (incoming.Info->Type == SkillType::Receive) {
        _isChance = true;
        return MaxProbability;
    }
    return MaxProbability - GetBattleProbabilityAttackDig(type, {sender, incoming}, FindToss(_battle),
                                                          {_receiver, *_choice.Skill});
}

// The order of the tests is the rule: a skill that leaves the ball alone beats everything, then a
// scripted success or a team that may not lose the point rules out failure, and only then do a
// scripted failure and the dice count.
bool Receive::IsFailed(int32_t threshold, int32_t dice) const {
    if (_letsGo) return true;
    if (_scripted == DetailResult::Success || _scripted == DetailResult::Blocked || !_canLose) return false;
    return _scripted == DetailResult::Failed || dice >= threshold;
}

VyrBattleActionResultReceive Receive::Fail() {
    // The script is asked first, so a failure it calls for is not turned into a ball that lands
    // out.
    if (_scripted == DetailResult::Failed) return Make(GameResultReceive::Failed, &_receiver);
    // The state says that the ball was going out, so leaving it was right; the next line is for a
    // ball that was left but would have landed in.
    if (_state == ReceiveState::NoReceive) return Make(GameResultReceive::LineOut, &_receiver);
    if (_letsGo) return Make(GameResultReceive::Failed, &_receiver);
    // Reached when the dice failed the receive. A passive skill may still save it, and the ball
    // then goes to a random mate and not by FindTosser().
    const SkillData* save = _receiver.GetSuccessPassiveSkillReceiveFailed(_battle);
    if (!save) return Make(GameResultReceive::Failed, &_receiver);
    _battle.UseSkill(_receiver, *save);
    // Has to happen before ToTosser(), because Make() takes the skill from _choice.
    _choice.Skill = save;
    return ToTosser(AnyMate());
}

VyrBattleActionResultReceive Receive::PassOn() {
    float luck = _receiver.GetStat(StatType::Luck);
    // Drawn even when the state or the script already makes the pass good, so the number of draws
    // does not depend on them.
    int32_t dice = _battle.NextRand(MaxProbability);
    // A mate picked with the skill goes before the one the script names.
    Unit* chosen = _choice.TargetId != 0 ? _battle.GetUnit(_choice.TargetId) : nullptr;
    if (!chosen && _script) chosen = FindScripted(_battle, _receiver.Team, _script->ToUnitClassId);

    bool isGood = _state == ReceiveState::Perfect || _scripted == DetailResult::Success ||
                  luck > static_cast<float>(dice);
    if (isGood) {
        // Only a far ball, or one that was going out, can still give a hard toss after a good
        // pass, and only then is the extra draw made.
        bool isHard = (_state == ReceiveState::Far || _state == ReceiveState::NoReceive) && !_isChance &&
                      _battle.NextRand(MaxProbability) <
                          InfoManager::BattleBalanceInfo().Probability.HardTossProbability;
        return isHard ? Make(GameResultReceive::ToFarToss, AnyMate()) : ToTosser(FindTosser(chosen));
    }
    // A poor pass goes over the net half of the time. A chance ball is exempt, so this branch does
    // not send it straight back again.
    if (!_isChance && _battle.NextRand(2) == 0) {
        return Make(GameResultReceive::ChanceBall,
                    _battle.GetRandomFrontUnit(GetEnemyTeam(_receiver.Team), 0));
    }
    if (chosen) return ToTosser(chosen);
    Unit* mate = AnyMate();
    bool isNearNet = mate && (mate->RotatePosition == 2 || mate->RotatePosition == 4);
    // The draw comes last and is made only if nothing before it has settled that the mate can
    // toss. A mate at position 2 or 4 is spared the far toss, as are scripted receives and chance
    // balls.
    if (_scripted != DetailResult::None || isNearNet || _isChance || _battle.NextRand(2) != 0)
        return ToTosser(mate);
    return Make(GameResultReceive::ToFarToss, mate);
}

// Someone already chosen comes first, then the setter, then a random front mate. A receiver who
// plays S skips the search for a setter, and the receiver is kept out of the random pick too.
Unit* Receive::FindTosser(Unit* chosen) {
    if (chosen) return chosen;
    if (_receiver.Position() != Position::S) {
        Unit* setter = _battle.GetUnit(_receiver.Team, Position::S);
        if (setter && setter != &_receiver) return setter;
    }
    return _battle.GetRandomFrontUnit(_receiver.Team, _receiver.Id);
}

VyrBattleActionResultReceive Receive::ToTosser(Unit* tosser) {
    if (!tosser) throw DataError("nobody can toss the ball");
    GameResultReceive result = GameResultReceive::ToToss;
    TossCondition condition = TossCondition::None;
    // A scripted success keeps the plain toss and makes no draws here. Otherwise the three kinds
    // are equally likely, and half of the H tosses ask for a side attack, which is 1/3 * 5/10 =
    // 1/6 of all.
    if (_scripted != DetailResult::Success) {
        int32_t kind = _battle.NextRand(3);
        if (kind == 1) result = GameResultReceive::ToJToss;
        if (kind == 2) {
            result = GameResultReceive::ToHToss;
            if (_battle.NextRand(10) < 5) condition = TossCondition::SideAttack;
        }
    }
    // The blocker is found before the moving unit. Both steps can draw, so swapping them would
    // change the match for the same seed.
    uint32_t blockerId = FindMainBlocker(*tosser);
    uint32_t movedId = GetTossConditionMoveUnit(*tosser, TossState::HToss, condition, _battle);

    VyrBattleActionResultReceive receive = Make(result, tosser);
    receive.MainBlockerId = blockerId;
    // The condition is kept only if a unit was found to move for it; otherwise the toss goes out
    // as an ordinary one.
    receive.TossCondition = movedId != 0 ? condition : TossCondition::None;
    receive.MoveUnitId = movedId;
    return receive;
}

// Takes the scripted blocker or the one opposite the tosser. If that place yields nobody, or a
// libero, a random front unit steps in, with the libero left out of the pick. An id of 0 means no
// blocker.
uint32_t Receive::FindMainBlocker(const Unit& tosser) {
    uint8_t enemy = GetEnemyTeam(tosser.Team);
    bool isScripted = _script && _script->BlockUnitClassId >= 1;
    Unit* blocker = isScripted ? _battle.GetUnitByClassId(enemy, _script->BlockUnitClassId)
                               : _battle.GetUnitAt(enemy, GetFrontPosition(tosser.RotatePosition));
    if (!blocker)
        blocker = _battle.GetRandomFrontUnit(enemy, 0);
    else if (blocker->IsLibero)
        blocker = _battle.GetRandomFrontUnit(enemy, blocker->Id);
    return blocker ? blocker->Id : 0;
}

// All results of a receive are built here, with no toss condition, blocker or moving unit;
// ToTosser() fills those in afterwards.
VyrBattleActionResultReceive Receive::Make(GameResultReceive result, const Unit* target) const {
    if (!target) throw DataError("nobody can play the ball on");
    return {result,     _state,
            _blockerId, TossCondition::None,
            0,          {_receiver.Id, target->Id, _seed, 0, _choice.SkillClassId()}};
}

}  // namespace

VyrBattleActionResultReceive MakeResultReceive(VyrBattlePlay& battle, VyrBattleBallData ball,
                                               ReceiveState state) {
    return Receive(battle, ball, state).Play();
}

// Draws also for a unit without tosses.
uint32_t GetTossConditionMoveUnit(const Unit& tosser, TossState state, TossCondition condition,
                                  VyrBattlePlay& battle) {
    // Leaves before the draw, so a toss without a condition, or a team short of a full court, uses
    // up none.
    if (condition == TossCondition::None || battle.GetCourtTeamUnitCount(tosser.Team) < MaxCourtUnit)
        return 0;
    const auto& tosses = tosser.ClassSkills->GetSkills(SkillType::Toss);
    uint32_t targetId = 0;
    const SkillData* found = FindFrom(tosses, battle.NextRand(tosses.Count()), [&](const SkillData& toss) {
        // A toss whose data names another condition is passed over; one without data is left to
        // CanUseSkill to judge.
        if (toss.Info->Data && toss.Info->GetData<SkillInfo::DataToss>()->TossCondition != condition)
            return false;
        return battle.CanUseSkill(tosser, toss, {ReceiveState::None, state, condition}, false, targetId);
    });
    // Tosses that were tried and refused may have left an id in targetId, so it counts only when
    // one was accepted.
    return found ? targetId : 0;
}

}  // namespace vyr::VyrBattleFunc
