// A receive: the touch itself, then the ball's way to the setter, over the net, or to the ground.
#include <algorithm>
#include <glm/geometric.hpp>

#include "app/GameManager.h"
#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/tables/ClientConstantInfo.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleCourt.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleUnit.h"
#include "ui/figure/UnitAnimator.h"

namespace vyr {

namespace {

// Of a pass: it rises no higher than one sees together with those who wait for it.
float GetPassGravity(float flyTime) {
    constexpr float rise = 3.3f, least = 0.5f, most = 0.9f;
    // A ball that lands as high as it started rises g * t * t / 8, solved here for g. Were
    // GravityFactor -10, a flight of 2 s would give 26.4 / 40 = 0.66, while 1.2 s would give 1.83
    // and be cut to 0.9. The minus sign makes the divisor positive.
    return std::clamp(8 * rise / (-BattleBall::GravityFactor * flyTime * flyTime), least, most);
}

}  // namespace

// What the steps of one receive share. It lives in CoPlayReceive, which awaits each step that gets
// a pointer to it, so the pointer stays valid across their waits. The touch sets IsMiss and
// IsByFace; CoPlayReceive and CoLoseBall read them afterwards.
struct BattleBall::ReceivePlay {
    VyrBattleActionResultReceive Data;
    Ref<BattleUnit> Receiver, ToUnit;
    const SkillInfo& Skill;
    const SkillDirectionInfo* Direction;  // or none
    bool IsLast;                          // the point ends here
    bool IsMiss = false;                  // it does not touch the ball
    bool IsByFace = false;

    // Asked of the animator at each call, so the answer changes as soon as another animation is
    // played. Checks on it must come before the PlayAni that they decide about.
    UnitAniType LastAni() const { return Receiver->UnitAnimator()->LastPlayAni(); }
    bool IsLetGo() const {
        // Skills of another type give null here and so never count as let go.
        const auto* data =
            Skill.Type == SkillType::Receive ? Skill.GetData<SkillInfo::DataReceive>() : nullptr;
        return data && data->GoodState == SkillInfo::ReceiveState::NoReceive;
    }
};

Routine BattleBall::CoPlayReceive(VyrBattleActionResultReceive data) {
    GameResultReceive result = data.Result;
    // Turned away before the camera, the block data or the score card has been changed.
    if (result == GameResultReceive::None || !IsEnumMember(result))
        throw DataError("CoPlayReceive d.Result Error : " + EnumName(result));
    _manager->BattleCameraZoom(0.9f, 0);
    _manager->TempBlockData.SetBlockerId(data.MainBlockerId, 0, 0);
    ReceivePlay play{data,
                     _manager->GetUnit(data.Ball.FromUnitId),
                     _manager->GetUnit(data.Ball.ToUnitId),
                     *InfoManager::SkillInfos().At(data.Ball.LastSkillClassId),
                     nullptr,
                     result == GameResultReceive::Failed || result == GameResultReceive::LineOut};
    const Ref<BattleUnit>& receiver = play.Receiver;
    play.Direction = receiver->GetSkillDirection(play.Skill.ClassId);
    receiver->Move().RemoveWaitTime();

    // It stays 0 while the rally goes on. A failed receive gives the point to the other team, a
    // ball that goes out gives it to the receiver's own.
    uint8_t scoreTeam = 0;
    if (result == GameResultReceive::Failed) scoreTeam = VyrBattleFunc::GetEnemyTeam(receiver->Team);
    if (result == GameResultReceive::LineOut) scoreTeam = receiver->Team;
    PlaySkillCardShow(receiver->Id, play.Skill.ClassId, scoreTeam, _manager->IsBlockReceive);
    if (play.IsLast)
        co_await CoTouchLastBall(&play);
    else
        co_await CoTouchBall(&play);
    if (play.IsByFace) {
        // The touch has returned without waiting, so the ball can still be turned towards the
        // face. Its flight gets the contact time of the animation that starts with it, and both
        // meet at the same moment.
        Contact contact = GetContact(*receiver, UnitAniType::FaceReceive);
        receiver->PlayAni(UnitAniType::FaceReceive);
        StartFlying(receiver->ScenePosition() + receiver->GetWorldOffset(contact.Offset), contact.Time, true);
        co_await CoWaitForBall();
        PlayHitEffect(ClientConstantInfo::Battle.HeadHitEffectId);
    }
    co_await CoWaitForBall();

    const BattleUnit* blocker = _manager->GetUnit(data.MainBlockerId);
    if (blocker && result == GameResultReceive::Failed) _manager->ShowAddFanCoin(*blocker, nullptr);
    _manager->BattleCameraZoomReset();
    // Ends the gravity of the serve or attack. CoPass and CoPassFar set their own below, so this
    // has to come before them.
    ResetGravity();
    _manager->FocusUnit = play.ToUnit;
    if (!play.Direction || play.Direction->HitBlink) PlayBlink();
    BattleUnit* mover = _manager->GetUnit(data.MoveUnitId);
    // The side attacker sets off while the pass is still to be played, unless a special attack is
    // pending, and keeps its eyes on the spot it runs to.
    if (mover && _manager->SpecialAttackSkillUnitId() == 0 &&
        data.TossCondition == TossCondition::SideAttack) {
        glm::vec3 side = mover->GetTossTargetMovePosition(TossDirectionInfo::ToPosType::FrontFarSide);
        mover->SetLockRotation();
        mover->LookAt(side);
        mover->ForceMoveLimitTime(side, true, 5, 0.5f, false);
        _manager->SetShowUnit(mover, side);
    }

    // A knuckle serve has set this in CoPlayServe; the receive ends it, whether or not the rally
    // goes on.
    _noBalling = false;
    if (play.IsLast) co_return co_await CoLoseBall(&play);
    // A ball merely sent back should not earn the last hitter a point, so the stored score entry
    // is emptied.
    if (result == GameResultReceive::ChanceBall) _manager->SetScoreData(BattleScoreType::None, 0, 0);
    if (result == GameResultReceive::ToFarToss)
        co_await CoPassFar(&play);
    else
        co_await CoPass(&play);
}

// ---- The touch ----

// Whether it still gets to the ball that ends the point is left to chance.
Routine BattleBall::CoTouchLastBall(ReceivePlay* play) {
    const Ref<BattleUnit>& receiver = play->Receiver;
    // A skill that leaves the ball alone puts the unit at rest and counts as a miss, with no draw
    // and no animation.
    if (play->IsLetGo()) {
        receiver->ReleaseRotation();
        receiver->Stop(false);
        receiver->ResetRotation();
        play->IsMiss = true;
        co_return;
    }
    if (IsFar(play->Data.ReceiveState)) {
        Contact contact = GetContact(*receiver, UnitAniType::HReceive);
        // The unit has to stand short of the ball by the reach of its arms: with the ball at x = 4
        // and a reach of 0.6 it goes to 3.4.
        glm::vec3 place = _toPos - receiver->GetWorldOffset(contact.Offset);
        receiver->Move().ForceMoveLimitTime(place, LeftTime, 1, false);
        co_await CoWaitForHitTime(contact.Time);
        // Far balls are missed one time in two. The dive below is played in either case; only the
        // second push towards the ball depends on the draw.
        play->IsMiss = _manager->NextRandom(2) == 0;
        // It gets there after all
        if (!play->IsMiss && play->Data.Result != GameResultReceive::LineOut)
            receiver->Move().ForceMoveLimitTime(place, LeftTime, 1, true);
        receiver->PlayCommonVoice(SkillType::Receive, play->Direction);
        PlayAni(*receiver, UnitAniType::HReceive, play->Skill, play->Direction);
    } else if (play->LastAni() == UnitAniType::HReceive) {
        // A unit that is diving already misses three times in four and then slides on past the
        // ball.
        play->IsMiss = _manager->NextRandom(4) < 3;
        if (play->IsMiss) RunPastBall(*receiver);
    } else {
        play->IsMiss = _manager->NextRandom(2) == 0;
    }
    // This overrules the draws above: a ball that goes out is not touched. The face is considered
    // only for a ball that is reached.
    if (play->Data.Result == GameResultReceive::LineOut)
        play->IsMiss = true;
    else if (!play->IsMiss)
        play->IsByFace = IsFaceReceive(*play);
}

Routine BattleBall::CoTouchBall(ReceivePlay* play) {
    const Ref<BattleUnit>& receiver = play->Receiver;
    // Passive skills are played with the foot, and they take the longer way below even when the
    // ball is near.
    bool isByFoot = play->Skill.UseType == UseType::Passive;
    if (!isByFoot && !IsFar(play->Data.ReceiveState)) {  // its arms are moving already
        receiver->PlayCommonVoice(SkillType::Receive, play->Direction);
        if (play->Direction)
            receiver->PlaySkillDirection(play->LastAni(), &play->Skill, *play->Direction);
        else
            play->IsByFace = IsFaceReceive(*play);
        // No wait is needed here, since CoPlayReceive waits for the ball after the touch.
        co_return;
    }
    Contact contact;
    if (isByFoot) {
        co_await NextFrame();
        contact = GetContact(*receiver, UnitAniType::Receive);
        if (!receiver->GetCommonAniData(UnitAniType::Receive) && GameManager::IsDebug()) {
            Log::Warning("fromUnit.GetCommonAniData is null : " + EnumName(play->LastAni()));
        }
        receiver->Move().ForceMoveLimitTime(_toPos - receiver->GetWorldOffset(contact.Offset), LeftTime, 1,
                                            true);
    } else {
        contact = GetContact(*receiver, UnitAniType::HReceive, play->Direction);
        receiver->ForceMoveLimitTime(_toPos - receiver->GetWorldOffset(contact.Offset), true, LeftTime, 1,
                                     true);
    }
    // The unit is on its way, but the animation is held back by its own contact time so that the
    // hit falls together with the ball's arrival.
    co_await CoWaitForHitTime(contact.Time);
    receiver->PlayCommonVoice(SkillType::Receive, play->Direction);
    PlayAni(*receiver, isByFoot ? UnitAniType::FootReceive : UnitAniType::HReceive, play->Skill,
            play->Direction);
}

// It happens with balls that are not perfect, to those who stand.
bool BattleBall::IsFaceReceive(const ReceivePlay& play) {
    constexpr int32_t percent = 35;
    // The draw stands last, so it is made only for those who qualify. Values 0 to 34 out of 0 to
    // 99 give the 35 percent.
    return play.Data.ReceiveState != ReceiveState::Perfect && play.LastAni() == UnitAniType::Receive &&
           _manager->NextRandom(100) < percent;
}

// ---- After it ----

Routine BattleBall::CoLoseBall(ReceivePlay* play) {
    LetFall();
    // Only a unit still in its standing receive shows the miss. One that dived, was hit in the
    // face or let the ball go keeps its present animation.
    if (!play->IsLetGo() && !play->IsByFace && play->LastAni() == UnitAniType::Receive)
        play->Receiver->PlayAni(UnitAniType::ReceiveMiss);
    if (!play->IsMiss) {
        ResetCustomMove();
        PlayHitEffect(*play->Receiver, play->Skill);
        glm::vec3 place = play->Receiver->ScenePosition(), spot = GetShankSpot(*play->Receiver);
        // The farther the ball springs off, the longer it flies: 2.5 away gives 0.6 + 0.6 * 0.4 =
        // 0.84 s, 5 away gives 1.08 s.
        StartFlying(spot, 0.6f + 0.6f * std::clamp(0.16f * glm::distance(spot, place), 0.0f, 1.0f), false);
        // Four times in five a team mate dives after it. The receiver is left out, or it would
        // often be the nearest itself.
        if (_manager->NextRandom(5) >= 1)
            co_await PlayNearUnitTryReceiving(play->Receiver->Team, play->Receiver->Id);
    }
    co_await CoWaitForBall();
    co_await RealSeconds(0.05f);
}

// Anywhere around it, on its own side of the net; seldom into the court.
glm::vec3 BattleBall::GetShankSpot(const BattleUnit& receiver) {
    // One time in five the ball stays in the court, and for position 5 it does so each time.
    bool isIn = _manager->NextRandom(5) == 0 || receiver.RotatePosition == 5;
    glm::vec3 place = receiver.ScenePosition(), spot;
    // Draws again until the spot lies in or out as wanted. After 100 tries the last spot is taken
    // even if it does not fit, so the loop cannot hang.
    for (int i = 0; i < 100; i++) {
        float x = _manager->NextRandom(0.5f, 3.0f);
        if (_manager->NextRandom(2) == 0) x = -x;
        float z = _manager->NextRandom(0.5f, 4.0f);
        if (_manager->NextRandom(2) == 0) z = -z;
        spot = place + glm::vec3(x, 0, z);
        // A spot beyond the net is mirrored back: a receiver on the left at x = -1 with a draw of
        // 2.5 gets 1.5, which becomes -1.5.
        spot.x = IsOnLeft(receiver) ? -std::abs(spot.x) : std::abs(spot.x);
        if (IsInGroundAdjusted(0.36f, 0.18f, {spot.x, spot.z}) == isIn) break;
    }
    return spot;
}

Routine BattleBall::CoPass(ReceivePlay* play) {
    ResetCustomMove();
    // Describes a standing toss, the ordinary case. The branches below replace only what differs:
    // a chance ball is to be received, not tossed, and a jump toss or a high toss gets its own
    // state and a longer flight.
    NextPlay next{play->ToUnit,     SkillType::Toss,    UnitAniType::TossReady,
                  TossState::Stand, ReceiveState::None, play->Data.TossCondition};
    QzRangeFloat seconds(1.1f, 1.3f);
    if (play->Data.Result == GameResultReceive::ChanceBall) {
        next = {play->ToUnit,    SkillType::Receive,   UnitAniType::Receive,
                TossState::None, ReceiveState::Normal, play->Data.TossCondition};
        seconds = {1.5f, 1.8f};
    } else if (play->Data.Result == GameResultReceive::ToJToss) {
        next.AniType = UnitAniType::JTossReady;
        next.TossState = TossState::JToss;
        seconds = {1.3f, 1.5f};
    } else if (play->Data.Result == GameResultReceive::ToHToss) {
        next.TossState = TossState::HToss;
        seconds = {1.5f, 1.8f};
    }
    float flyTime = _manager->NextRandom(seconds);
    // The gravity depends on the time just drawn and must be set before the flight begins.
    SetGravityFactor(GetPassGravity(flyTime));
    PlayHitEffect(*play->Receiver, play->Skill);
    co_await CoMakeRandomPlayByFlyTime(next, flyTime, false);
    if (next.TossState == TossState::HToss) co_await CoAskForToss(next);
}

// The setter has to run for it, out of the court.
Routine BattleBall::CoPassFar(ReceivePlay* play) {
    // The ball was on its way out, but it has been touched, so the point would now go to the
    // hitter: a line-out entry turns into an attack or an ace by the same unit and skill.
    const BattleScoreData& last = _manager->LastScoreData;
    if (last.Type == BattleScoreType::AttackLineOut)
        _manager->SetScoreData(BattleScoreType::Attack, last.UnitId, last.UseSkillClassId);
    if (last.Type == BattleScoreType::ServiceLineOut)
        _manager->SetScoreData(BattleScoreType::ServiceAce, last.UnitId, last.UseSkillClassId);
    glm::vec3 spot = BattleCourt::GetBattlePosToWorldPos(GetFarTossSpot(*play->ToUnit));
    // The pass flies as long as the setter needs to run there, so that the two arrive together.
    float flyTime = play->ToUnit->GetMoveTimeToPosition(spot, 1);
    SetGravityFactor(GetPassGravity(flyTime));
    PlayHitEffect(*play->Receiver, play->Skill);
    NextPlay next{play->ToUnit,       SkillType::Toss,   UnitAniType::HReceive,
                  TossState::FarToss, ReceiveState::Far, play->Data.TossCondition};
    co_await CoMakeRandomPlay(next, spot, flyTime, false, false);
    co_await CoPlaySlowMoment();
    co_await CoAskForToss(next);
}

Vec2 BattleBall::GetFarTossSpot(const BattleUnit& toUnit) {
    const QzRect &area = GetArea(toUnit), &ground = BattleGround::GroundRect();
    Vec2 spot;
    float out = _manager->NextRandom(1.5f), way = _manager->NextRandom(area.width + 1);
    // The sign of the area's middle tells which way is outwards. With a ground edge at 9, out = 1
    // and a middle of 4.5, way = 3 gives 7.5 and way = 7 is held at 10. The spot thus lies at most
    // 1.5 beyond the edge here, and at most 1 in y.
    spot.x = area.xMid() > 0 ? std::min(ground.xMax() + out, area.xMid() + way)
                             : std::max(ground.x - out, area.xMid() - way);
    out = _manager->NextRandom(1.0f), way = _manager->NextRandom(3.0f);
    spot.y = area.yMid() > 0 ? std::min(ground.yMax() + out, area.yMax() + 2 + way)
                             : std::max(ground.y - out, area.y - 2 - way);
    return spot;
}

// High and far balls leave the time for it.
Routine BattleBall::CoAskForToss(NextPlay next) {
    // Both requests go out before the first tutorial is awaited, so the block does not have to
    // wait for the toss lesson.
    AskForSkill(next, 0.2f, false);
    AskForBlock(next);
    co_await CoPlayTuto(TutorialInfo::TutoBattleDetailType::Toss);
    co_await CoPlayTuto(TutorialInfo::TutoBattleDetailType::Block);
}

}  // namespace vyr
