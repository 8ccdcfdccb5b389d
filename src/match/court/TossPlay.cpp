// A toss: the setter meets the ball, the attackers run, and one of them gets it. Or it goes over the net, or
// into a block.
#include <algorithm>
#include <ranges>

#include "core/client/ToGlm.h"
#include "data/load/InfoManager.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleCourt.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleUnit.h"
#include "ui/figure/UnitAnimator.h"

namespace vyr {

using CustomShowType = SkillDirectionInfo::CustomShowType;

// What the steps of one toss share. CoPlayToss owns it and awaits the routines that get a pointer,
// so it outlives their waits. SendDecoys fills Libero and Decoys, which SendUp reads later, and
// CoTouchSet may change BallSpeed before the ball leaves.
struct BattleBall::TossPlay {
    VyrBattleActionResultToss Data;
    Ref<BattleUnit> Setter, Attacker;
    const SkillInfo& Skill;
    const SkillDirectionInfo* Direction = nullptr;  // here and below: or none
    const SkillInfo::DataToss* Toss = nullptr;      // a receive may be used as a toss
    const TossDirectionInfo* TossDirection = nullptr;
    float BallSpeed = 0;
    Ref<BattleUnit> Libero{};
    std::vector<Ref<BattleUnit>> Decoys{};

    // Decides where the setter's animation starts: for these balls in CoMeetHighBall, for the
    // others not before CoTouchSet.
    bool IsHigh() const {
        return Data.TossState == SkillInfo::TossState::HToss ||
               Data.TossState == SkillInfo::TossState::FarToss;
    }
    UnitAniType ReadyAni() const {
        return Skill.Type == SkillInfo::SkillType::Receive ? UnitAniType::HReceive : UnitAniType::TossReady;
    }
    UnitAniType HitAni() const {
        return Data.TossState == SkillInfo::TossState::JToss ? UnitAniType::JTossHit : UnitAniType::TossHit;
    }
    UnitAniType SpikeAni() const { return TossDirection ? TossDirection->SpikeAni : UnitAniType::SpikeReady; }
    bool ForcesAttack() const { return Data.Ball.NextForceSkill > 0; }
};

Routine BattleBall::CoPlayToss(VyrBattleActionResultToss data) {
    // A special attack with a side move and no toss skill has a routine of its own, and none of
    // the steps below apply.
    if (data.Ball.LastSkillClassId == 0 &&
        GetSpecialShow(_manager->SpecialAttackSkillClassId()) == SkillInfo::SpecialShowType::SideMoveAttack) {
        co_return co_await TossSpecialAttackSideMoveAttack(data);
    }
    // Without a skill from the match the plain toss is used, so there is a table entry to refer to
    // in either case.
    int32_t skillId = data.Ball.LastSkillClassId > 0 ? data.Ball.LastSkillClassId : PlainTossSkillId;
    TossPlay play{data, _manager->GetUnit(data.Ball.FromUnitId), _manager->GetUnit(data.Ball.ToUnitId),
                  *InfoManager::SkillInfos().At(skillId)};
    play.Direction = play.Setter->GetSkillDirection(play.Skill.ClassId);
    if (play.Skill.Type == SkillType::Toss) play.Toss = play.Skill.GetData<SkillInfo::DataToss>();
    // Needed before SendDecoys, which takes the runs from it, and before SpikeAni is asked.
    play.TossDirection = GetTossDirection(play.Skill);
    if (play.ForcesAttack()) co_await CoPlayTutoForSkill(SkillType::Attack);
    play.BallSpeed = GetBallSpeed(*play.Setter, play.Skill.ClassId);
    SetTempBlockData(data);
    if (data.BlockSkillClassId > 0) ReadyForBlocking();

    if (play.IsHigh()) {
        co_await CoMeetHighBall(&play);
        // The failure has been played out in CoMeetHighBall, so nobody runs and no set follows.
        if (data.Result == GameResultToss::FailedReceive) co_return;
    }
    _manager->BattleCameraZoom(0.9f, 0);
    _manager->FocusUnit = play.Attacker;
    SendDecoys(&play);
    // A high ball has had this wait already in CoMeetHighBall. The decoys were sent before it, so
    // they run while the ball comes down.
    if (!play.IsHigh()) co_await CoWaitForHitTime(GetContact(*play.Setter, play.HitAni()).Time);
    co_await CoTouchSet(&play);
}

// The first one of a special attack, none for other skills.
SkillInfo::SpecialShowType BattleBall::GetSpecialShow(int32_t skillClassId) const {
    // Ids of 0 and below stand for no skill and must not reach the table.
    if (skillClassId <= 0) return SkillInfo::SpecialShowType::None;
    const auto* special = InfoManager::SkillInfos().At(skillClassId)->GetData<SkillInfo::DataSpecial>();
    if (!special) return SkillInfo::SpecialShowType::None;
    for (const auto& effect : special->Datas) {
        if (!effect) continue;
        if (const auto* attack = effect->To<SkillInfo::SpecialAttack>()) return attack->ShowType;
    }
    return SkillInfo::SpecialShowType::None;
}

void BattleBall::SetTempBlockData(const VyrBattleActionResultToss& data) {
    _manager->TempBlockData.SetBlockerId(data.MainBlockerId, data.SubBlockerId, data.ThirdBlockerId);
    _manager->TempBlockData.SetBlockSkillClassId(data.BlockSkillClassId);
}

// ---- The setter ----

// A high or far ball is aimed again, so that the setter meets it at the height of its hands.
Routine BattleBall::CoMeetHighBall(TossPlay* play) {
    const Ref<BattleUnit>& setter = play->Setter;
    if (play->Data.TossState == TossState::FarToss) _manager->BattleCameraZoom(1.05f, 0);
    Contact contact = GetContact(*setter, play->ReadyAni(), play->Direction);
    // The flight gets at least the time that the animation needs: 0.3 s left against a contact at
    // 0.5 s makes it 0.5 s. Otherwise the hands would come too late.
    CalculateForHitTimePosition(_toPos, std::max(contact.Time, LeftTime),
                                setter->GetWorldOffset(contact.Offset).y);
    co_await CoWaitForHitTime(contact.Time);

    setter->PlayCommonVoice(play->Skill.Type, play->Direction);
    if (play->Direction) {
        // When the toss goes to a unit of the other team, the setter gives up its locked turn
        // before the animation starts.
        if (play->Attacker && play->Attacker->Team != setter->Team && play->Skill.Type == SkillType::Toss) {
            setter->ReleaseRotation();
            setter->ResetRotation();
        }
        UnitAniType aniType =
            play->Skill.Type == SkillType::Receive ? UnitAniType::HReceive : UnitAniType::TossHit;
        setter->PlaySkillDirection(aniType, &play->Skill, *play->Direction, play->Data.Ball.ToUnitId, true);
        SetDirectionEffect(play->Direction);
    } else {
        setter->PlayAni(play->ReadyAni());
    }
    // Here the normal toss ends, and CoTouchSet takes over. Only a missed ball goes on: the setter
    // runs past it, timed by what is left of the flight.
    if (play->Data.Result != GameResultToss::FailedReceive) co_return;
    _manager->BattleCameraZoom(1.05f, 0);
    RunPastBall(*setter);
    LetFall();
    _manager->SetFailedReceive(true);
}

Routine BattleBall::CoTouchSet(TossPlay* play) {
    const Ref<BattleUnit>& setter = play->Setter;
    const VyrBattleActionResultToss& data = play->Data;
    // Stays null without a block skill, and then blockData is null too and the marked block below
    // is skipped.
    const SkillInfo* block =
        data.BlockSkillClassId > 0 ? InfoManager::SkillInfos().At(data.BlockSkillClassId) : nullptr;
    const auto* blockData = block ? block->GetData<SkillInfo::DataBlock>() : nullptr;
    if (blockData && blockData->BlockType == SkillInfo::BlockType::TwoAttackMark) {
        bool isBlocked = data.Result == GameResultToss::Blocked;
        // Guessed wrong, the block costs its team: the ball goes twice as fast, 8 becomes 16. The
        // new speed is kept in the play, so the receive and the set below both use it.
        if (!isBlocked) play->BallSpeed *= 2;
        const BattleUnit* blocker = _manager->GetUnit(data.MainBlockerId);
        PlayBlocking(play->BallSpeed, isBlocked && blocker ? blocker->Team : 0, false);
    }

    // Only low balls start the setter's animation here. A high ball with a skill direction is
    // being played already; a plain one still has to go from the ready pose to the hit.
    if (!play->IsHigh()) {
        setter->PlayCommonVoice(SkillType::Toss, play->Direction);
        if (play->Direction) {
            setter->PlaySkillDirection(play->HitAni(), &play->Skill, *play->Direction, data.Ball.ToUnitId,
                                       true);
            SetDirectionEffect(play->Direction);
        } else {
            PlayAni(*setter, play->HitAni(), play->Skill, nullptr);
        }
    } else if (!play->Direction && play->ReadyAni() == UnitAniType::TossReady) {
        setter->PlayAni(UnitAniType::TossHit);
    }
    // The staged attacks need all three: a skill direction, shows turned on and a forced attack.
    bool isStaged = play->Direction && _manager->UseShow && play->ForcesAttack();
    CustomShowType show = isStaged ? play->Direction->CustomShow : CustomShowType::None;
    if (show != CustomShowType::None) {
        constexpr float stagedSeconds = 0.8f;
        ResetGravity();
        // The decoys jump now, each within 0.64 to 0.96 s, since the staged routines return before
        // CoSendSet could send them up.
        SendUp(play, stagedSeconds);
    }
    if (show == CustomShowType::QuickAttack) co_return co_await TossCustomShowQuickAttack(data);
    if (show == CustomShowType::FreakAttack) co_return co_await TossCustomShowFreakAttack(data);
    if (show == CustomShowType::MovingAttack) co_return co_await TossCustomShowMovingAttack(data);
    co_await CoWaitForBall();

    PlayHitEffect(*setter, play->Skill);
    // Set after the ball has reached the hands, so that it shapes the flight away from the setter
    // and not the one towards it.
    SetGravityFactor(play->Skill.GravityScale);
    glm::vec3 attackPoint = GetAttackPoint(*play);
    if (data.Result == GameResultToss::ToReceive || data.Result == GameResultToss::ToFarReceive) {
        // The toss itself crosses the net here, so the setter and its skill are entered as the
        // attack.
        _manager->SetScoreData(BattleScoreType::Attack, setter->Id, play->Skill.ClassId);
        ReceiveState state =
            data.Result == GameResultToss::ToFarReceive ? ReceiveState::Far : ReceiveState::Normal;
        co_await CoMakeRandomReceive(play->Attacker, play->BallSpeed, false, state,
                                     play->Skill.BallHeightGuarantee);
    } else if (data.Result == GameResultToss::Blocked) {
        co_await PlaySuccessBlocking(_manager->GetUnit(data.MainBlockerId), data.BlockSkillClassId,
                                     play->BallSpeed);
    } else {
        co_await CoSendSet(play, attackPoint);
    }
}

// ---- The attackers ----

void BattleBall::SendDecoys(TossPlay* play) {
    if (!play->TossDirection) return;
    for (const TossDirectionInfo::TargetMove& move : play->TossDirection->TargetMoves) {
        auto units =
            _manager->GetTossTargetUnitList(*play->Setter, play->Attacker, move.Target, move.LimitTarget);
        for (BattleUnit* unit : std::views::reverse(units)) {
            glm::vec3 target = unit->GetTossTargetMovePosition(move.ToPos);
            unit->ForceMoveLimitTime(target, true, 1.2f, _manager->NextRandom(move.SpeedScale), false);
            // The attacker makes its run like the others but is not noted as a decoy, or SendUp
            // would have it play a fake spike.
            if (unit == play->Attacker.Get()) continue;
            // The libero is kept apart because it runs along without jumping; SendUp gives the
            // fake spike to the decoys alone.
            if (unit->Position() == Position::Li)
                play->Libero = unit;
            else
                play->Decoys.push_back(unit);
        }
    }
}

// They jump as if they got the ball in so many seconds.
void BattleBall::SendUp(TossPlay* play, float seconds) {
    auto runOn = [&](BattleUnit& unit, bool readyToAttack) {
        // Each keeps its goal and gets a new time of 80 to 120 percent of the given one, so they
        // do not all arrive at once: 1 s becomes 0.8 to 1.2 s.
        float limit = seconds * _manager->NextRandom(0.8f, 1.2f);
        unit.ForceMoveLimitTime(unit.ToPos(), readyToAttack, limit, unit.LastSpeedScale(), false);
        unit.ResetRotation();
    };
    if (play->Libero) runOn(*play->Libero, false);
    for (const Ref<BattleUnit>& decoy : play->Decoys) {
        runOn(*decoy, true);
        decoy->UnitAnimator()->ResetCustomAni(UnitAniType::FakeSpike);
        // Read after runOn, which has just changed the time left. With 1 s to run and a hit 0.3 s
        // into the spike this gives 0.7 s.
        decoy->PlayAni(UnitAniType::FakeSpike,
                       decoy->LeftMoveTime() - GetContact(*decoy, UnitAniType::SpikeHit).Time);
    }
}

// Where the attacker's hand meets the ball.
glm::vec3 BattleBall::GetAttackPoint(const TossPlay& play) {
    const BattleUnit* attacker = play.Attacker;
    // With nobody to attack, the ball's present target stands in.
    if (!attacker) return _toPos;
    glm::vec3 hand = attacker->GetWorldOffset(GetContact(*attacker, play.SpikeAni()).Offset);
    // A real toss aims at the place the attacker runs to. A receive used as a toss is less exact
    // and goes to a random place in the attacker's half; the hand's offset is added in both cases.
    if (play.Skill.Type != SkillType::Receive) return attacker->ToPos() + hand;
    const QzRect& half = BattleGround::GetGround(attacker->Team, _manager->IsReverseCourt);
    return BattleCourt::GetBattlePosToWorldPos(half.GetRandomPos(&_manager->Rand())) + hand;
}

Routine BattleBall::CoSendSet(TossPlay* play, glm::vec3 attackPoint) {
    while (_manager->IsPause) co_await NextFrame();
    const Ref<BattleUnit>& attacker = play->Attacker;
    float flyTime = BattleCourt::GetDistance(_currentPos, attackPoint) / play->BallSpeed;
    // An attacker that would come after the ball is hurried to arrive with it: a distance of 6 at
    // speed 8 leaves 0.75 s. The hand is then measured again, because the new run may have turned
    // the unit.
    if (attacker->LeftMoveTime() > flyTime) {
        attacker->ForceMoveLimitTime(attacker->ToPos(), true, flyTime, 1, false);
        attackPoint =
            attacker->ToPos() + attacker->GetWorldOffset(GetContact(*attacker, play->SpikeAni()).Offset);
    }
    if (play->ForcesAttack()) _manager->SetForceSkillUnitId(attacker->Id);

    SendUp(play, flyTime);
    if (play->Direction) _stayData = play->Direction->Stay;
    // The guarantee can only lengthen the flight: 0.7 s against a needed 0.9 s becomes 0.9 s. A
    // skill without one keeps the time given by distance and speed.
    if (play->Skill.BallHeightGuarantee > 0)
        flyTime = std::max(flyTime, GetFlyTimeForHeightGuarantee(play->Skill.BallHeightGuarantee));
    NextPlay next{attacker, SkillType::Attack, play->SpikeAni()};
    co_await CoMakeRandomPlay(next, attackPoint, flyTime, false, play->Toss && play->Toss->FinalSlow);
}

}  // namespace vyr
