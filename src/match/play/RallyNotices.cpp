// A rally as it is played back: serve, receives, tosses and attacks up to the point; then the ends of sets
// and matches. The ball plays beside the handlers, only the point waits for it.
#include "data/load/InfoManager.h"
#include "data/tables/CommonAniInfo.h"
#include "data/tables/SkillDirectionInfo.h"
#include "engine/Clock.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleUnit.h"
#include "match/play/BattleBase.h"

namespace vyr {

using TutoType = TutorialInfo::TutoBattleDetailType;

namespace {

constexpr float serveCardSeconds = 1;
constexpr float serveRunSeconds = 3;  // at most
// Counted from the start of the serve motion in time without pauses. A motion that releases the
// ball sooner shows it at the release.
constexpr float ballShowSeconds = 0.1f;
constexpr float courtOutSeconds = 2;
constexpr float courtChangeSeconds = 0.2f;

}  // namespace

// Sets the rally back to its beginning, brings everybody to their places and offers the serve
// cards. The data is a copy because a tutorial may put in another server.
Routine BattleBase::NoticeActionReadyServe(VyrBattleActionResultReadyServe data) {
    const TutorialInfo::TutoBattleDetail* tuto = GetCurrentDetailTutoData(TutoType::Serve);
    if (tuto) {  // it may have changed who serves
        if (_localBattlePlay) data.ServerId = _localBattlePlay->GetServeUnit().Id;
        if (tuto->To<TutorialInfo::TutoBattleDetailServe>()->ForceRotate) co_await PlayNoticeData();
    }
    Ref<BattleUnit> server = _units.At(data.ServerId);
    _lastServeUnitId = data.ServerId;
    // The receive reads the attack card left by the play before it, so nothing of the last rally
    // may remain.
    LatestAttackCardArg = LatestBlockCardArg = {};
    LastSkillClassId = 0;
    _currentServeTeam = server->Team;
    _ball->ResetGravity();

    // The two hooks enclose the move to the places: the first sets the scene before anybody walks,
    // the second may hold the serve back once all stand.
    co_await NoticeActionReadyServeDetailPrevResetPosition(data);
    co_await CoRefreshPositions(data.ServerId);
    co_await NoticeActionReadyServeDetailAfterResetPosition(data);
    while (IsPause) co_await NextFrame();

    // The substitution comes first; then this is played again.
    _isServeLeft = IsAuto() && _isChangingOrder && IsMyUnit(*server);
    // No card is offered on this way out. CoServeAfterAll starts the whole notice again with
    // _lastServeUnitId, which is why that was stored above.
    if (_isServeLeft) co_return;
    SetSkill(server, serveCardSeconds, SkillInfo::SkillType::Serve, UnitAniType::Serve,
             SkillInfo::TossState::None, SkillInfo::ReceiveState::None, TossCondition::None, false);
    if (tuto) co_await RefreshTutorial(tuto);
    co_await WaitForSelecting();
}

// The flag is cleared before the notice runs again, because that run may set it anew.
Routine BattleBase::CoServeAfterAll() {
    if (std::exchange(_isServeLeft, false)) co_await NoticeActionReadyServe({_lastServeUnitId});
}

Routine BattleBase::CoRunUpToServe(Ref<BattleUnit> server, glm::vec3 runUp) {
    glm::vec3 start = server->ScenePosition();
    // The run-up is written for the left court. On the right one its x is mirrored: 2 becomes -2,
    // while z stays.
    if (GetCurrentCourtType(server->Team) == CourtType::Right) runUp.x = -runUp.x;
    glm::vec3 target(start.x + runUp.x, 0, start.z + runUp.z);
    server->SetLockRotation();
    server->LookAt(target);
    server->ForceMoveLimitTime(target, true, serveRunSeconds, 1, true);
    while (server->LeftMoveTime() > 0) co_await NextFrame();
    co_await Seconds(0.1f);
    // Wherever the run has ended, the serve motion begins from the place where he stood before it.
    server->SetScenePosition(start);
}

Routine BattleBase::NoticeActionServe(VyrBattleActionResultServe data) {
    SetRandomBall(data.Ball);
    Ref<BattleUnit> server = _units.At(data.Ball.FromUnitId);
    int32_t skillClassId = data.Ball.LastSkillClassId;
    const SkillDirectionInfo* direction = server->GetSkillDirection(skillClassId);
    // The serve counts as the latest attack, so that the receive can be shown against it.
    SetLatestAttackCardArg(server->Id, skillClassId);
    if (direction && direction->StartPosition) {
        const Vec3& runUp = direction->StartPosition->Pos;
        co_await CoRunUpToServe(server, {runUp.x, 0, runUp.z});
    }
    // CoRunUpToServe leaves the rotation locked, so it has to be released before the serve is
    // played.
    server->ReleaseRotation();
    server->ResetRotation();
    if (direction)
        server->PlaySkillDirection(UnitAniType::Serve, InfoManager::SkillInfos().At(skillClassId),
                                   *direction);
    else
        server->PlayAni(UnitAniType::Serve);
    _ball->SetServePosition(*server);
    PlayShowServeStat(server, skillClassId, GetUnit(data.Ball.ToUnitId));

    // A time given by the skill goes before the hit time of the common motion. With neither it
    // stays 0: the loop is skipped and the ball is shown and played at once.
    float releaseTime = 0;
    if (direction && direction->TimePosition)
        releaseTime = direction->TimePosition->Time;
    else if (const auto* ani = server->GetCommonAniData(UnitAniType::Serve))
        releaseTime = ani->HitTime;
    float untilShown = ballShowSeconds;
    // Paused frames count for neither time. With frames of 0.04 seconds the rest until the ball
    // shows goes 0.1, 0.06, 0.02, -0.02, so it appears in the third.
    for (float time = 0; time < releaseTime;) {
        co_await NextFrame();
        if (IsPause) continue;
        time += Clock::Delta();
        if (untilShown <= 0) continue;
        untilShown -= Clock::Delta();
        if (untilShown <= 0) _ball->Show();
    }
    // The release came before the ball was due, as with a release time of 0.05, so it is shown
    // now, before it flies.
    if (untilShown > 0) _ball->Show();
    _ball->Play(data);
    co_await NoticeActionServeDetail(data);
}

Routine BattleBase::NoticeActionReceive(VyrBattleActionResultReceive data) {
    SetRandomBall(data.Ball);
    // This needs the attack card and the toss that led here, so it must stand before both are
    // cleared below.
    PlayShowReceiveStat(GetUnit(LatestAttackCardArg.UnitId), LatestAttackCardArg.SkillClassId,
                        GetUnit(TempTossData.TossUnitId), TempTossData.TossId, GetUnit(data.Ball.FromUnitId),
                        data.Ball.LastSkillClassId);
    _ball->Play(data);
    LatestAttackCardArg = LatestBlockCardArg = {};
    TempTossData.Clear();
    co_await NoticeActionReceiveDetail(data);
}

Routine BattleBase::NoticeActionToss(VyrBattleActionResultToss data) {
    // The toss is kept for the receive that may follow. It also becomes the latest attack card,
    // which is where NoticeActionAttack looks for an overriding toss.
    TempTossData.Set(data.Ball.FromUnitId, data.Ball.LastSkillClassId);
    SetLatestAttackCardArg(data.Ball.FromUnitId, data.Ball.LastSkillClassId);
    SetRandomBall(data.Ball);
    if (data.TossState != SkillInfo::TossState::FarToss) {
        PlayShowTossStat(GetUnit(data.Ball.FromUnitId), data.Ball.LastSkillClassId,
                         GetUnit(data.Ball.ToUnitId));
    }
    _ball->Play(data);
    co_await NoticeActionTossDetail(data);
}

// Some tosses are what the block and the receive have to do with, in place of the attack.
static bool IsOverridingToss(const SkillCardArg& card) {
    // A card without a unit class belongs to no play and overrides nothing.
    if (card.UnitClassId < 1) return false;
    const SkillInfo* skill = InfoManager::SkillInfos().Find(card.SkillClassId);
    if (!skill || skill->Type != SkillInfo::SkillType::Toss) return false;
    const auto* toss = skill->GetData<SkillInfo::DataToss>();
    return toss && toss->OverrideBlock;
}

Routine BattleBase::NoticeActionAttack(VyrBattleActionResultAttack data) {
    // An overriding toss stays the latest card, so the receive is shown against it and not against
    // this attack. The attack's own display below is the same either way.
    if (!IsOverridingToss(LatestAttackCardArg))
        SetLatestAttackCardArg(data.Ball.FromUnitId, data.Ball.LastSkillClassId);
    SetRandomBall(data.Ball);
    PlayShowAttackStat(GetUnit(data.Ball.FromUnitId), data.Ball.LastSkillClassId, GetUnit(data.TossUnitId),
                       data.TossSkillId, GetUnit(data.Ball.ToUnitId));
    _ball->Play(data);
    co_await NoticeActionAttackDetail(data);
}

Routine BattleBase::NoticeActionScore(VyrBattleActionResultScore data) {
    LastSkillClassId = 0;
    // The loop goes over a copy, because the list may grow while a direction is shown and that
    // would invalidate the iterators.
    for (const VyrBattleActionResultUseSpecial& special : std::vector(_scoreBlockSkillList)) {
        co_await ShowSkillDirection(special.UnitId, special.SkillClassId);
    }
    _scoreBlockSkillList.clear();
    for (const VyrBattleActionResultHealUnit& heal : std::exchange(_scoreBlockHealList, {})) HealUnit(heal);

    // This hook may run while the ball is still in the air. What has to wait for the landing
    // belongs in the one after the loop.
    co_await NoticeActionScoreDetailPrevMoveBall(data);
    while (_ball->IsPlaying()) co_await NextFrame();
    co_await NoticeActionScoreDetailAfterMoveBall(data);
    for (const auto& [id, unit] : _units) unit->Stop(false);
    if (const auto* tuto = GetCurrentDetailTutoData(TutoType::Score)) co_await RefreshTutorial(tuto);
    co_await ScoreWaitForSelecting();
}

// ---- Sets and matches ----

Routine BattleBase::NoticeActionSetResult(VyrBattleActionResultSetResult data) {
    co_await NoticeActionSetResultDetail(data);
    // The first result only places the units: no court is changed and nobody leaves.
    if (!_isUnitPosInit) {  // it stands before the first set
        InitBattleUnitPosition();
        _isUnitPosInit = true;
        co_return;
    }
    IsChangingCourt = true;
    MoveBattleUnitCourtOut(data.IsEndGame);
    // After the match the units leave, but nobody comes back on the other side. Between sets the
    // change takes 2.2 seconds in all.
    if (data.IsEndGame) co_return;
    co_await Seconds(courtOutSeconds);
    MoveCourtOutBattleUnitChangeCourt();
    co_await Seconds(courtChangeSeconds);
}

Routine BattleBase::NoticeActionEndGame(const VyrBattleActionResultEndGame* data) {
    DropBoneEffects();
    co_await NoticeActionEndGameDetail(data);
    // Set only when the hook has finished, with all that it waits for.
    _isEndGame = true;
}

}  // namespace vyr
