// What the match scene shows of skills, substitutions, fans and tutorials, and what it hands on to its
// cameras and boards.
#include "app/GameManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/Clock.h"
#include "engine/widgets/UiElement.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleHitShow.h"
#include "match/court/BattleUnit.h"
#include "match/court/camera/BattleCamera.h"
#include "match/court/camera/BattleRotateCamera.h"
#include "match/court/place/CourtPlace.h"
#include "match/hud/BattleAssistSkillContainer.h"
#include "match/hud/BattleAutoButton.h"
#include "match/hud/BattleClearStarChecker.h"
#include "match/hud/BattleDeuceAlarm.h"
#include "match/hud/BattleFeverAlarm.h"
#include "match/hud/BattleFocusUnitContainer.h"
#include "match/hud/BattleHudManager.h"
#include "match/hud/BattleMemberChange.h"
#include "match/hud/BattlePlayVideo.h"
#include "match/hud/BattleRealPvPWait.h"
#include "match/hud/BattleScoreBoard.h"
#include "match/hud/BattleSkillCardShow.h"
#include "match/hud/BattleSkillContainer.h"
#include "match/hud/BattleUnitChangeBoard.h"
#include "match/play/BattleClearReport.h"
#include "match/play/BattleCrowd.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "match/play/BattleOptions.h"
#include "match/play/BattleSkillTurns.h"
#include "story/TutoBattleManager.h"
#include "story/tutorial/TutoChat.h"
#include "ui/InterfaceCamera.h"
#include "ui/SoundManager.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

// ---- Skills ----

Routine BattleManager::NoticeActionUseSpecialDetail(VyrBattleActionResultUseSpecial data) {
    // There is nothing to wait for: the work is done during the call and an empty routine is
    // returned. Many notices below work the same way.
    BattleUnit* unit = GetUnit(data.UnitId);
    if (!unit) return {};
    // The sign of waiting is for units of others only, while the use is noted for both sides.
    if (!unit->IsMyUnit) {
        realPvPWait->Wait(BattleRealPvPWait::WaitType::UseSpecialSkill, unit->PlayerId, data.SkillClassId);
        realPvPWait->Play();
    }
    turns->NoteSpecialUsed(*unit, data.SkillClassId);
    return {};
}

void BattleManager::UseAssistSkill(BattleUnit& unit, int32_t skillClassId) {
    // The unit is no longer marked as ready once its assist is used, so the mark can't call for
    // the same special again.
    UseSpecialSkillReady.Remove(unit.Id);
    assistSkillContainer->UseAssistSkill(unit, skillClassId);
}

Routine BattleManager::NoticeActionStartSpecialAttackDetail(VyrBattleActionResultStartSpecialAttack data) {
    BattleUnit* unit = GetUnit(data.NextAttackUnitId);
    const SkillInfo& skill = *InfoManager::SkillInfos().At(data.AttackSkillClassId);
    const auto* special = skill.GetData<SkillInfo::DataSpecial>();
    bool isAssist = special && std::ranges::count(special->PossibleTypes, SkillInfo::SkillType::Assist);
    // Only the player's own assist is played on the container, and not in a replay. The two ids
    // below are stored for every special attack, whoever makes it, and stay until
    // ResetSpecialAttack sets them to 0.
    if (isAssist && unit && unit->IsMyUnit && !BattleEntry::Now().IsReplayMode)
        UseAssistSkill(*unit, data.AttackSkillClassId);
    _specialAttackSkillClassId = data.AttackSkillClassId;
    _specialAttackSkillUnitId = data.NextAttackUnitId;
    return {};
}
void BattleManager::ResetSpecialAttack() { _specialAttackSkillClassId = 0, _specialAttackSkillUnitId = 0; }

Routine BattleManager::NoticeActionFindTargetDetail(VyrBattleActionResultFindTarget data) {
    // Nobody has to wait for their own choice of target, so only those of other players put up the
    // sign.
    if (data.PlayerId == _myPlayerId) return {};
    realPvPWait->Wait(BattleRealPvPWait::WaitType::UseTarget, data.PlayerId);
    realPvPWait->Play();
    return {};
}

void BattleManager::FinishSelect(const VyrBattleActionResultFinishSelect& data) {
    const BattleUnit* unit = GetUnit(data.UnitId);
    // Takes down the sign that a special or a choice of target of the other side has put up.
    // Outside real PvP it is left alone.
    if (IsRealPvp && unit && !unit->IsMyUnit) realPvPWait->Hide();
}

// Those that were there before the player came are no news.
void BattleManager::AddBuff(const VyrBattleActionResultAddBuff& data) {
    // Held back in one case only: a login is under way and its setup isn't complete. In a battle
    // joined from the start the first half is already true.
    if (!_isBattleLogin || _isBattleLoginInitComplete) hudManager->ShowBuff(data);
}
void BattleManager::UnitHealthUpdateDetail() { skillContainer->focusUnitContainer->RefreshHealth(); }

// ---- Players ----

Routine BattleManager::NoticeActionWarningDetail(VyrBattleActionResultWarning data) {
    // Only the player who is warned sees the text, and no longer once the game has ended.
    if (data.PlayerId == _myPlayerId && !_isEndGame)
        FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::BattleControllWarningText));
    return {};
}

Routine BattleManager::NoticeActionOnlinePlayerDetail(VyrBattleActionResultOnlinePlayer data) {
    // For the player themselves only the loss of the connection is told; coming back passes
    // silently. The lock and the news below concern others.
    if (data.PlayerId == _myPlayerId) {
        if (!data.IsOnline) FrontUiManager::ShowToast(LanguageKey::OnlineBattleTooSlow);
        return {};
    }
    const VyrBattlePlayerArg* player = FindPlayer(data.PlayerId);
    realPvPWait->SetLock(!data.IsOnline);
    LanguageKey text = data.IsOnline ? LanguageKey::OnlineBattlePlayerOn : LanguageKey::OnlineBattlePlayerOff;
    // A player who isn't in the list is told of with an empty name.
    std::string told = FormatText(LanguageManager::GetText(text), player ? player->Name.OrEmpty() : "");
    data.IsOnline ? FrontUiManager::ShowNews(told) : FrontUiManager::ShowToast(told);
    return {};
}

// ---- Substitutions ----

Routine BattleManager::NoticeActionReserveChange(VyrBattleActionResultReserveChange data) {
    // The two ids tell three cases apart. Court unit 0 is a refusal, next unit 0 takes a reserved
    // change back, and 5 with 9 reserves unit 9 for unit 5. Taking back 5 leaves both stored ids
    // at 0.
    const BattleUnit* unit = GetUnit(data.CourtUnitId);
    bool isRefused = data.CourtUnitId == 0, isTakenBack = data.NextUnitId == 0;
    // Changes of the other side are ignored. A refusal names no unit, so it must get past this
    // test.
    if (!isRefused && !(unit && unit->IsMyUnit)) return {};
    _changeCourtUnitId = isTakenBack ? 0 : data.CourtUnitId;
    _reserveChangeUnitId = data.NextUnitId;
    _isChangingOrder = false;
    // After a refusal the serve goes on by its own routine; in the other cases there is nothing to
    // wait for.
    return isRefused ? CoServeAfterAll() : Routine();
}

Routine BattleManager::NoticeActionChangeUnitDetail(VyrBattleActionResultChangeUnit data) {
    // Speed, cards and camera are put back for a change on either side. The counts and the
    // reserved ids belong to the player's own team, so they come after the test.
    SetTimeScale(1);
    skillContainer->Hide();
    battleCamera->StopFollow();
    const BattleUnit* unit = GetUnit(data.CourtUnitId);
    if (!unit || !unit->IsMyUnit) return {};
    memberChange->SetMyChangeUnitCount(data.ChangeUnitCount, data.ChangeLiberoUnitCount);
    _changeCourtUnitId = _reserveChangeUnitId = 0;
    return {};
}

void BattleManager::ShowUnitChangeBoard() {
    unitChangeBoard->AddUnitChangeBoard(_inUnit, _outUnit);
    // Both are cleared once handed over, so the next call doesn't show the same pair again.
    _inUnit = _outUnit = nullptr;
}

// ---- Fans: the gauge moves on with each ball, and never beyond its limit ----

void BattleManager::RefreshFeverAlarm() {
    if (FeverState == FeverState::Start)
        feverAlarm->Play();
    else
        feverAlarm->Stop();
    // The percent is set in both states, so the gauge is right even while the alarm is stopped.
    feverAlarm->SetPercent(_feverShowPercent);
}

Routine BattleManager::NoticeActionFeverModeDetail(VyrBattleActionResultFeverMode) {
    RefreshFeverPercent();
    // Takes one step off the gauge, where each touch of the ball puts one on. With a step of 8, 30
    // becomes 22, and 5 stops at 0.
    _feverShowPercent = std::max(0, _feverShowPercent - _feverAddPercent);
    return {};
}

Routine BattleManager::NoticeActionUnitFanDetail(const VyrBattleActionResultUnitFan*) {
    feverAlarm->HideRefresh(_currentTotalAddFan);
    return {};
}

// Hard touches are seen: everything stands for a moment, and the ball leaves a trail.
void BattleManager::BattleBallHitDetail(BattleUnit& unit, const SkillInfo& skill) {
    constexpr float slow = 0.02f, standSeconds = 0.07f;
    using SkillType = SkillInfo::SkillType;
    bool isHard = skill.Type == SkillType::Attack || skill.Type == SkillType::Serve ||
                  skill.Type == SkillType::Special;  // an attack that was armed
    if (isHard) {
        Object& ball = *Ball()->meshRenderer->GetObject();
        hitShow->Strike(ball.Position(), ball);
        // A serve leaves out the sound of landing. It runs in a routine of its own, so the hit
        // doesn't wait for it.
        if (skill.Type != SkillType::Serve) StartRoutine(CoLandAfterAttack());
        // Begun only at normal speed, so a slow motion that is already running isn't replaced. At
        // 0.02 the scene moves at a fiftieth of its speed.
        if (TimeScale() == 1) StartBulletTime(unit.Id, slow, standSeconds);
    } else {
        hitShow->EndTrail();
    }
    // With a limit of 40 and a step of 8, 36 becomes 40 and not 44. If the limit has sunk below
    // what is shown, the gauge drops to it here.
    _feverShowPercent = std::min(_feverLimitPercent, _feverShowPercent + _feverAddPercent);
    RefreshFeverAlarm();
}

// Some floors sound in their own way, and so does one that cracks.
void BattleManager::ShowLanding(glm::vec3 place, bool isHeard) {
    hitShow->Land(place, Place().Dust);
    // The usual sound is left out when the landing has been heard already.
    if (!isHeard) PlaySound("ground");
}

void BattleManager::HearFigure(UnitAniType aniType) {
    // Each animation other than the two dives counts as a run, and the 10th, 20th and so on
    // squeak. The counter moves only on floors with squeaks, because it stands behind that test in
    // the condition.
    constexpr int runsASqueak = 10;
    if (aniType == UnitAniType::HReceive || aniType == UnitAniType::ReceiveMiss) {
        PlaySound("dive");
        crowd->Gasp();
    } else if (Place().HasSqueaks && ++_runs % runsASqueak == 0) {
        PlaySound("shoe_squeak");
    }
}

Routine BattleManager::CoLandAfterAttack() {
    constexpr float inTheAir = 0.45f;
    co_await Seconds(inTheAir);
    PlaySound("landing");
}

void BattleManager::ShowAddFanCoin(const BattleAddFanCoinData& data) {
    BattleUnit* unit = GetUnit(data.Data.UnitId);
    if (!unit) return;
    // The gauge gets its fans when hudManager calls back, not when the coins set out.
    auto arrived = [this](const BattleAddFanCoinData& fans) { feverAlarm->AddFan(fans.AddFan); };
    hudManager->PlayAddFan(*unit, data, Bound(this, std::function(arrived)));
}

// ---- Interface ----

void BattleManager::HideHuds() { hudManager->Hide(); }

// ShowUi is the counterpart: what is switched off here has to be switched on there, or it stays
// away after the first hiding.
void BattleManager::HideUi() {
    scoreBoard->Off();
    clearStarChecker->Hide();
    options->SetShown(false);
    autoButton->Off();
    assistSkillContainer->Hide();
    skillContainer->HideUi();
    skillContainer->focusUnitContainer->Hide();
    hudManager->SetTouchLock(true);
    hudManager->PauseFanObj(true);
    memberChange->Hide();
    unitChangeBoard->HideChangeBoard();
}

void BattleManager::ShowUi() {
    const ClientPlayerInstance& player = *MyPlayer();
    scoreBoard->On();
    clearStarChecker->Show();
    options->SetShown(true);
    autoButton->On();
    assistSkillContainer->On();
    skillContainer->ShowUi();
    skillContainer->focusUnitContainer->Show();
    hudManager->SetTouchLock(false);
    hudManager->PauseFanObj(false);
    unitChangeBoard->ShowChangeBoard();
    // Shown again only where this kind of battle has fan coins open for the player.
    if (player.IsOpenFanCoinContent(BattleEntry::Now().BattleType)) feverAlarm->Show();
    memberChange->Show();
}

// ---- Tutorials ----

void BattleManager::SetTutorialData(const TutorialInfo::TutoBattleDetail& data) {
    // The data is for the local battle, so without one nothing changes.
    if (!_localBattlePlay) return;
    _localBattlePlay->SetTutoBattleData(data);
    if (data.ScoreData) {
        // Read back from the local battle after it has taken the data, so that the board shows the
        // values the match will go on with.
        const auto& sets = _localBattlePlay->SetScores();
        const auto& scores = _localBattlePlay->Scores();
        scoreBoard->SetSet(sets[0], sets[1]);
        scoreBoard->SetScore(scores[0], scores[1]);
    }
    if (!data.UnitData) return;
    // The old units are destroyed before the new ones are added. Pointers to them are void from
    // here on, which is why the huds are set up anew at the end.
    DestroyAllUnits();
    const VyrBattleActionResultInitUnit& units = _localBattlePlay->InitUnit();
    // UnitCount sets the number of entries that are used, not the length of the list.
    for (size_t i = 0; i < static_cast<size_t>(units.UnitCount); i++) AddUnit(units.Units[i], nullptr);
    ShowUnitHuds();
}

// What the coach says leaves the score free, and the strip of a clash.
float BattleManager::GetTalkTop() const {
    constexpr float gap = 12;
    // The strip of a clash takes the place of the score board as the thing to keep clear of while
    // it is active.
    const Component& lowest =
        skillCardShow->IsActive() ? static_cast<Component&>(*skillCardShow) : *scoreBoard;
    const Widget& widget = *lowest.GetComponent<Widget>();
    // A distance down from the top of the view. If the top lies at 640 and the widget's point at
    // 500, the result is 640 - 500 + 12 = 152.
    return uiCamera->FromViewport({0, 1, 0}).y - widget.GetObject()->ToWorld({0, widget.Area().y, 0}).y + gap;
}

// The match stands still until what the step asks for has happened.
Routine BattleManager::RefreshTutorial(const TutorialInfo::TutoBattleDetail* data) {
    while (deuceAlarm->IsPlaying() && !IsPause) co_await NextFrame();
    // The match stops once the deuce alarm has played out, or at once if it is paused already.
    // ReleaseTutoPause lets it go on.
    SetPause(true);
    if (data->BattleVideo) {
        battleVideo->Show(data->BattleVideo->VideoId);
        while (battleVideo->IsPlay()) co_await NextFrame();
    }
    // Without actions the chat is not fetched. The null is never used, as the loop below then has
    // nothing to run over.
    TutoChat* chat = data->BattleActions.empty() ? nullptr : TutoChat::GetInstance();
    for (const TutorialInfo::BattleAction& action : data->BattleActions) {
        bool isCard = action.ActionType == TutorialInfo::BattleActionType::ClickSkill;
        // A card action points at the cards, any other at the score board.
        Rect meant = isCard ? skillContainer->CardsArea() : AreaIn(*scoreBoard->GetObject(), nullptr);
        co_await chat->Play(action.ChatData.get(), isCard, meant, GetTalkTop());
        if (!isCard) {
            chat->Hide();
            continue;
        }
        // This keeps the pause going past the end of the routine: the release with None at the
        // bottom no longer matches, and only a release with this same action lets the match go on.
        // TutoBattle must exist here.
        TutoBattle->TutoAction = action.ActionType;  // what is said stays until then
        chat->LetTouchesThrough();
        skillContainer->ShowTutoEffect();
    }
    const auto* score = data->To<TutorialInfo::TutoBattleDetailScore>();
    if (score && score->ForceWin) {
        GameManager::SetTimeScale(1);
        // The local battle is stopped before the win is reported, so it can't play on behind the
        // report.
        _coLocalUpdate.Stop();
        clearReport->ReportForcedWin();
    }
    if (const auto* serve = data->To<TutorialInfo::TutoBattleDetailForceServe>()) {
        FrontUiManager::PlayBlink();
        co_await RealSeconds(1);
        Ball()->Hide();
        // The ball is hidden before the serve changes, so it isn't seen where the broken-off rally
        // left it.
        _localBattlePlay->ChangeToServe(serve->ServeTeam, serve->UseRotate);
    }
    // Goes on with the match if no card is being waited for; otherwise this call does nothing.
    ReleaseTutoPause(TutorialInfo::BattleActionType::None);
}

void BattleManager::ReleaseTutoPause(TutorialInfo::BattleActionType action) {
    if (!TutoBattle || TutoBattle->TutoAction != action) return;
    // Cleared before the next step begins, so a second release for the same card finds None and is
    // ignored.
    TutoBattle->TutoAction = TutorialInfo::BattleActionType::None;
    // The chat may not be there, and then there is nothing to hide.
    if (TutoChat* chat = TutoChat::Find()) chat->Hide();
    TutoBattle->NextProgress();
    SetPause(false);
}

// ---- Handed on ----

void BattleManager::PlayServeNetFailSound() {
    SoundManager::PlaySfxSound(ExceptionSfxType::RefereeWhistle02);
}
void BattleManager::PlaySkillCardShow(const SkillCardArg& left, const SkillCardArg& right, uint8_t winCard) {
    skillCardShow->PlayShow(left, right, winCard);
}
void BattleManager::BattleHudSkillNameText(BattleUnit& targetUnit, const SkillInfo& skillInfo,
                                           const ShowDataHudNameText& data) {
    hudManager->ShowSkillNameText(targetUnit, skillInfo, data);
}
void BattleManager::RotateCameraPlay(UnitAnimator& targetUnit, const ShowDataCameraMoving& data) {
    rotateCamera->Play(targetUnit, data);
}
void BattleManager::BattleCameraZoom(float scale, float time) { battleCamera->PlayZoom(scale, time); }
void BattleManager::BattleCameraZoomReset() { battleCamera->ResetZoom(); }
// The follow ends with BattleCameraFollowStop, but a change of units stops it too, so it may end
// before the caller does so.
void BattleManager::BattleCameraFollow(Object* target, bool isIgnoreTimeScale) {
    battleCamera->Follow(target, isIgnoreTimeScale);
}
void BattleManager::BattleCameraFollowStop() { battleCamera->StopFollow(); }
void BattleManager::BattleCameraShake(float amount, float duration) {
    // The last value is fixed here, so callers choose only the strength and the length of the
    // shake.
    battleCamera->PlayShake(amount, duration, 60);
}
void BattleManager::BattleCameraShow(const ShowDataBattleCamera& data, float speedModeTimeScale) {
    battleCamera->PlayShowBattleCamera(data, speedModeTimeScale);
}
void BattleManager::BattleCameraResetDefaultLayer() { battleCamera->ResetDefaultLayer(); }
bool BattleManager::IsBattleCameraPlayingSkillDirection() const {
    return battleCamera->IsPlayingSkillDirection();
}
// Read from the camera at the moment of the call, so a stored value grows stale as soon as the
// camera turns.
glm::vec3 BattleManager::GetBattleCameraForward() const { return battleCamera->GetObject()->Forward(); }

}  // namespace vyr
