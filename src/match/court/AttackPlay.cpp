// An attack: the swing, and the ball's way into the other court, the block, the net or the hall.
#include <algorithm>

#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/tables/ClientConstantInfo.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleCourt.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleUnit.h"
#include "ui/figure/UnitAnimator.h"

namespace vyr {

// Runs as a coroutine with two waits: the first until the swing has to begin, the second until the
// ball arrives. Block and swing are set going before the second wait; camera, score data and the
// next flight follow it. The outcome is already fixed in data, so the switch merely picks which
// flight to show. Being taken by value, data lives in the coroutine's frame and outlasts the
// waits.
Routine BattleBall::CoPlayAttack(VyrBattleActionResultAttack data) {
    Ref<BattleUnit> attacker = _manager->GetUnit(data.Ball.FromUnitId),
                    blocker = _manager->GetUnit(data.BlockerId);
    const SkillInfo& skill = *InfoManager::SkillInfos().At(data.Ball.LastSkillClassId);
    if (const Ref<BattleUnit> shown = _manager->ShowUnit(); shown && shown != attacker) {
        shown->Stop(false);
        _manager->SetShowUnit(nullptr);
    }
    const SkillDirectionInfo* direction = attacker->GetSkillDirection(skill.ClassId);
    // The toss may be unknown. A null toss or a null direction leaves isFromSide false, and the
    // plain spike is shown.
    const SkillInfo* toss = InfoManager::SkillInfos().Find(data.TossSkillId);
    const TossDirectionInfo* tossDirection = toss ? GetTossDirection(*toss) : nullptr;
    bool isFromSide = tossDirection && tossDirection->SpikeAni == UnitAniType::SideSpikeReady;
    UnitAniType attackAni = isFromSide ? UnitAniType::SideSpikeHit : UnitAniType::SpikeHit;
    float ballSpeed = GetBallSpeed(*attacker, skill.ClassId);

    std::optional<SkillInfo::BlockType> blockType = GetBlockType(data.BlockSkillClassId);
    if (blockType && *blockType != SkillInfo::BlockType::TwoAttackMark &&
        !VyrBattleFunc::IsNoMarkBlocking(*blockType)) {
        // Stays 0 while the rally goes on, as with ToReceive; a Blocked or BlockOut result names
        // the side that gets the point.
        uint8_t scoreTeam = 0;
        if (data.Result == GameResultAttack::Blocked && blocker) scoreTeam = blocker->Team;
        if (data.Result == GameResultAttack::BlockOut) scoreTeam = attacker->Team;
        BattleUnit* receiver = _manager->GetUnit(data.Ball.ToUnitId);
        ReadyForBlocking();
        // The last argument is true if the receiver is not on the blocker's team, as after a
        // rebound, and false if either of them is missing.
        PlayBlocking(ballSpeed, scoreTeam, receiver && blocker && receiver->Team != blocker->Team);
        _manager->PlayShowBlockStat(attacker, skill.ClassId, _manager->GetUnit(data.TossUnitId),
                                    data.TossSkillId, blocker, data.BlockSkillClassId, receiver);
    }

    bool isShown = _attackSkipSkillClassId == skill.ClassId;  // by the toss
    // If the toss has already shown this swing, neither the jump nor the hit animation may start a
    // second time. The mark is cleared below, so that the next attack with the same skill plays
    // its own.
    if (!isShown) JumpAgain(*attacker, isFromSide ? UnitAniType::SideSpikeReady : UnitAniType::SpikeReady);
    // The contact time is taken from the same animation and direction that are played below; with
    // different ones, hand and ball would not meet.
    co_await CoWaitForHitTime(GetContact(*attacker, attackAni, direction).Time);
    _manager->SetLatestAttackCardArg(attacker->Id, skill.ClassId);
    attacker->PlayCommonVoice(SkillType::Attack, direction);
    if (isShown)
        _attackSkipSkillClassId = 0;
    else
        PlayAni(*attacker, attackAni, skill, direction);
    co_await CoWaitForBall();

    // The reset comes before the direction's effect, so that it cannot undo what the direction
    // sets.
    ResetCustomMove();
    if (direction) SetDirectionEffect(direction);
    _manager->BattleCameraZoomReset();
    _manager->BattleCameraFollow(flyTran, true);
    PlayHitEffect(*attacker, skill);
    // A first entry that the branches below may replace with a narrower one, such as AttackNet or
    // BlockOut. It has to stand before the ball lands, because CallLanding goes by the score data.
    _manager->SetScoreData(BattleScoreType::Attack, attacker->Id, skill.ClassId);
    // Must precede the branches: a flight's starting velocity is worked out from the gravity in
    // force when it starts.
    SetGravityFactor(skill.GravityScale);
    switch (GameResultAttack result = data.Result) {
        case GameResultAttack::Failed: co_await CoPlayFault(attacker, skill.ClassId, ballSpeed); break;
        case GameResultAttack::Blocked:
            co_await PlaySuccessBlocking(blocker, data.BlockSkillClassId, ballSpeed);
            break;
        case GameResultAttack::BlockOut:
            _manager->SetScoreData(BattleScoreType::BlockOut, attacker->Id, skill.ClassId);
            co_await CoPlayBlockOut(blocker, ballSpeed);
            break;
        case GameResultAttack::ToPerfectReceive:
        case GameResultAttack::ToReceive:
        case GameResultAttack::ToFarReceive:
        case GameResultAttack::ToFarReceiveOut: co_await CoPassOn(data, ballSpeed); break;
        default: Log::Error("CoPlayAttack - Not Implemented GameResultAttack : " + EnumName(result));
    }
    _manager->SetShowUnit(nullptr);
}

// An assist that it used on the way has stopped it.
void BattleBall::JumpAgain(BattleUnit& attacker, UnitAniType readyAni) {
    if (LeftTime <= 0 || !attacker.UnitAnimator()->IsWaiting()) return;
    // The unit's own place is the meeting point less the reach of the animation: a ball met at x =
    // 1.0 with an offset of 0.4 puts the unit at 0.6. It gets there in LeftTime, together with the
    // ball.
    glm::vec3 place = _toPos - attacker.GetWorldOffset(GetContact(attacker, readyAni).Offset);
    attacker.Move().ForceMoveLimitTime(place, LeftTime, 1, true);
    attacker.PlayAni(readyAni);
}

Routine BattleBall::CoPlayFault(Ref<BattleUnit> attacker, int32_t skillClassId, float ballSpeed) {
    // One draw decides both the score entry and the flight, so the two agree. Of the values 0, 1
    // and 2 only 0 means the net, about one fault in three.
    bool isNet = _manager->NextRandom(3) == 0;
    _manager->SetScoreData(isNet ? BattleScoreType::AttackNet : BattleScoreType::AttackLineOut, attacker->Id,
                           skillClassId);
    co_await CoMakeRandomFailedPlay(attacker, ballSpeed, isNet);
}

// Off the blocker's hands and out, over an end line or a side line.
Routine BattleBall::CoPlayBlockOut(Ref<BattleUnit> blocker, float ballSpeed) {
    co_await CoFlyToBlock(blocker, ballSpeed);
    ResetCustomMove();
    _manager->PlayEffect(ClientConstantInfo::Battle.DefaultBlockEffectId, _currentPos);

    const QzRect& ground = BattleGround::GroundRect();
    // Kinds 0 and 1 take one end line each, 2 and 3 a side line, so about half of these balls
    // leave over an end.
    int32_t kind = _manager->NextRandom(4);
    glm::vec3 spot;
    float speedFactor;
    if (kind <= 1) {
        spot.x = kind == 0 ? _manager->NextRandom(ground.x - 1.5f, ground.x - 0.7f)
                           : _manager->NextRandom(ground.xMax() + 0.7f, ground.xMax() + 1.5f);
        spot.z = _manager->NextRandom(ground.y - 1, ground.yMax() + 1);
        speedFactor = _manager->NextRandom(0.7f, 0.8f);
        // Aims a little above the hands, so the ball is still high when it crosses the line. As it
        // is no air ball, it is not stopped at the spot but flies on and drops.
        spot.y = _toPos.y + 0.2f;
    } else {
        // Keeping to nine tenths of the length makes it cross the side line well away from the
        // corners.
        spot.x = _manager->NextRandom(0.9f * ground.x, 0.9f * ground.xMax());
        spot.z = _manager->NextRandom(ground.yMax() + 0.7f, ground.yMax() + 1.5f);
        if (_manager->NextRandom(2) == 0) spot.z = -spot.z;
        speedFactor = _manager->NextRandom(0.15f, 0.3f);
        spot.y = 0;
    }
    // Over 6 m with a ball speed of 20, a factor of 0.75 gives 0.4 s, a flat shot, while 0.2 gives
    // 1.5 s, a high and slow arc.
    StartFlying(spot, BattleCourt::GetDistance(_currentPos, spot) / (speedFactor * ballSpeed), false);
    co_await CoWaitForBall();
}

// Somebody gets it: on the other side, or, off the block, on the attacker's own.
Routine BattleBall::CoPassOn(VyrBattleActionResultAttack data, float ballSpeed) {
    // Receiver and attacker must exist, since both are dereferenced unchecked; the blocker may be
    // null.
    Ref<BattleUnit> receiver = _manager->GetUnit(data.Ball.ToUnitId),
                    blocker = _manager->GetUnit(data.BlockerId);
    const BattleUnit& attacker = *_manager->GetUnit(data.Ball.FromUnitId);
    const SkillInfo& skill = *InfoManager::SkillInfos().At(data.Ball.LastSkillClassId);
    // ToReceive and ToPerfectReceive both stay Normal; the difference between them counts only
    // after a soft block.
    ReceiveState receiveState = ReceiveState::Normal;
    if (data.Result == GameResultAttack::ToFarReceive) receiveState = ReceiveState::Far;
    if (data.Result == GameResultAttack::ToFarReceiveOut) {
        _manager->SetScoreData(BattleScoreType::AttackLineOut, attacker.Id, skill.ClassId);
        receiveState = ReceiveState::NoReceive;
    }
    _manager->FocusUnit = receiver;

    if (receiver->Team == attacker.Team) {
        _manager->SetScoreData(BattleScoreType::AttackBlock, data.BlockerId, data.BlockSkillClassId);
        if (blocker) co_await CoFlyToBlock(blocker, ballSpeed);  // a rebound may find none
        ResetCustomMove();
        // The 0 for a missing blocker also guards the next line, which dereferences the blocker
        // only for a positive id.
        int32_t blockSkillId = blocker ? blocker->LastBlockSkillClassId : 0;
        if (blockSkillId > 0) PlayHitEffect(*blocker, *InfoManager::SkillInfos().At(blockSkillId));
        // Slowed only now, so the way to the hands was still flown at full speed.
        ballSpeed *= ClientConstantInfo::Battle.ReceiveBlockSpeedFactor;
        co_return co_await CoMakeRandomReceive(receiver, ballSpeed, false, ReceiveState::Normal, 0);
    }
    // A soft block takes the speed out of the ball.
    if (blocker && GetBlockType(data.BlockSkillClassId) == SkillInfo::BlockType::Soft) {
        co_await CoFlyToBlock(blocker, ballSpeed);
        bool isPerfect = data.Result == GameResultAttack::ToPerfectReceive;
        // Speed and gravity change after the wait and so touch only the second flight. This
        // gravity replaces the skill's own; a perfect receive draws the lower ranges of both, for
        // a ball that floats more.
        ballSpeed = isPerfect ? _manager->NextRandom(3.0f, 4.0f) : _manager->NextRandom(3.5f, 4.5f);
        SetGravityFactor(isPerfect ? _manager->NextRandom(0.3f, 0.4f) : _manager->NextRandom(0.35f, 0.45f));
        _manager->PlayEffect(ClientConstantInfo::Battle.DefaultBlockEffectId, _currentPos);
    }
    co_await CoMakeRandomReceive(receiver, ballSpeed, false, receiveState, skill.BallHeightGuarantee);
}

}  // namespace vyr
