// A serve, from the server's hand to where the ball is received, or lost.
#include "core/client/ToGlm.h"
#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleCourt.h"
#include "match/court/BattleUnit.h"

namespace vyr {

Routine BattleBall::CoPlayServe(VyrBattleActionResultServe data) {
    Ref<BattleUnit> server = _manager->GetUnit(data.Ball.FromUnitId),
                    receiver = _manager->GetUnit(data.Ball.ToUnitId);
    int32_t skillId = data.Ball.LastSkillClassId;
    const SkillInfo& skill = *InfoManager::SkillInfos().At(skillId);
    const SkillDirectionInfo* direction = server->GetSkillDirection(skillId);
    _manager->FocusUnit = receiver;

    ResetFromServerPosition();
    glm::vec3 hand = GetContact(*server, UnitAniType::Serve, direction).Offset;
    _manager->BattleCameraZoom(1.1f, 0);
    // The ball is put where the serve animation meets it, and the flights below start from there.
    SetBallPosition(server->ScenePosition() + server->GetWorldOffset(hand));
    PlayHitEffect(*server, skill);
    server->PlayCommonVoice(SkillType::Serve, direction);
    if (direction && direction->HitBlink) PlayBlink();
    SetDirectionEffect(direction);
    SetGravityFactor(skill.GravityScale);
    float ballSpeed = GetBallSpeed(*server, skillId);
    const auto* serve = skill.GetData<SkillInfo::DataServe>();
    // Both flags are set only for a knuckle serve that has a receiver. The cases in which the net
    // is touched clear _moveKnuckle again, while _noBalling stays until CoPlayReceive clears it.
    _noBalling = _moveKnuckle = serve && serve->Move == BallMove::Knuckle && receiver;
    // Stands as an ace from the start. Cases that lose the serve write their own entry over it;
    // the others leave it for a ball that nobody returns.
    _manager->SetScoreData(BattleScoreType::ServiceAce, server->Id, skillId);

    ReceiveState receiveState = ReceiveState::Normal;
    // Cases that need their own flight return at once. Those that break share the receive after
    // the switch and differ in receiveState, and for a ball going out also in the score.
    switch (GameResultServe result = data.Result) {
        case GameResultServe::Failed:
            _manager->SetScoreData(BattleScoreType::ServiceLineOut, server->Id, skillId);
            co_return co_await CoMakeRandomFailedPlay(server, ballSpeed, false);
        case GameResultServe::FailedNet:
            _moveKnuckle = false;
            _manager->SetScoreData(BattleScoreType::ServiceNet, server->Id, skillId);
            co_return co_await CoMakeRandomFailedPlay(server, ballSpeed, true);
        case GameResultServe::FailedHeadShot:
            _manager->SetScoreData(BattleScoreType::ServiceLineOut, server->Id, skillId);
            co_return co_await CoMakeRandomHitHead(ballSpeed, GetHeadShotTarget(*server, receiver));
        case GameResultServe::SuccessNet:
            _moveKnuckle = false;
            co_return co_await CoMakeRandomSuccessNet(server, ballSpeed);
        case GameResultServe::NetIn:
            _moveKnuckle = false;
            co_return co_await CoMakeRandomReceive(receiver, ballSpeed, true, receiveState,
                                                   skill.BallHeightGuarantee);
        case GameResultServe::ToReceive: break;
        case GameResultServe::ToFarReceive: receiveState = ReceiveState::Far; break;
        case GameResultServe::ToFarReceiveOut:
            // Booked as out although the receiver may still run for it. If it passes the ball on
            // from there, CoPassFar turns the entry into an ace.
            _manager->SetScoreData(BattleScoreType::ServiceLineOut, server->Id, skillId);
            receiveState = ReceiveState::NoReceive;
            break;
        default: Log::Error("CoPlayServe - Not Implemented GameResultServe : " + EnumName(result)); co_return;
    }
    co_await CoMakeRandomReceive(receiver, ballSpeed, false, receiveState, skill.BallHeightGuarantee);
}

// A team mate: the one whom the match names, else one at the net.
BattleUnit* BattleBall::GetHeadShotTarget(const BattleUnit& server, BattleUnit* receiver) {
    // A receiver from the other team cannot be the one hit by its opponent's serve from behind, so
    // it is passed over.
    if (receiver && receiver->Team == server.Team) return receiver;
    int32_t count = _manager->GetCourtTeamUnitCount(server.Team),
            first = VyrBattleFunc::GetStartFrontLineIndex(count);
    // Draws from the front line alone: with 6 units and a front line from index 3, draws of 0 to 2
    // give 3 to 5. The count has to be greater than the first index.
    return _manager->GetTeamUnits(
        server.Team)[static_cast<size_t>(first + _manager->NextRandom(count - first))];
}

}  // namespace vyr
