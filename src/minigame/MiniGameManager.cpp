/*
 * Plays a serve as a chain of coroutines, again and again in practice and once in a challenge. The
 * coroutines wait for flags that others set: the button sets _isPressed and _isSwung, and the
 * drawn or received result sets _hasAnswer. Meanwhile OnStep moves the ball in each frame without
 * a pause. _hitResult ties both sides together: it is None while the ball is undecided, and either
 * a swing or a landing without one fills it and asks for the result. CoReady has to clear all this
 * before the next toss.
 */
#include "minigame/MiniGameManager.h"

#include "app/GameManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/SfxSoundId.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"
#include "minigame/MiniGameBlind.h"
#include "minigame/MiniGamePanels.h"
#include "minigame/PopupMiniGachaGameInfo.h"
#include "minigame/PopupMiniGachaGamePointGetWay.h"
#include "minigame/ServeStage.h"
#include "minigame/TimingRing.h"
#include "net/NetworkManager.h"
#include "net/packets/MiniGachaGamePackets.h"
#include "ui/InterfaceCamera.h"
#include "ui/SoundManager.h"
#include "ui/front/BackKey.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"
#include "ui/popup/ScreenFill.h"
#include "ui/ports/LobbyPort.h"

COMPONENT(vyr::MiniGameManager)

namespace vyr {

namespace {

constexpr float InterfaceDepth = 8;       // over all that shows the court
constexpr float ServeTossDelay = 0.667f;  // until the arm is drawn back

}  // namespace

void MiniGameManager::DefineScene() {
    Scenes::Define<MiniGameManager>(EnumName(SceneType::MiniGame));
    PopupManager::Provide<PopupMiniGachaGamePointGetWay>();
}

// ---- Life ----

void MiniGameManager::OnReady() {
    const SceneMiniGameArg* arg = GetSceneArg<SceneMiniGameArg>();
    _isChallenge = arg && arg->IsChallenge;
    if (LobbyPort* lobby = LobbyPort::GetInstance()) lobby->Clear();
    _front = FrontUiManager::GetInstance();
    FrontUiManager::SetIgnoreLoading(true);
    FrontUiManager::SetShowTouchEffect(false);

    // The interface camera set up below draws the UI layer alone, so both trees have to be moved
    // to it as a whole. It gets no background, which would hide the court behind it.
    for (Component* part :
         {static_cast<Component*>(rootPanel.Get()), static_cast<Component*>(movingBlind.Get())})
        part->GetObject()->SetLayerOfAll(GameManager::GetLayer(CameraLayer::UI));
    uiCamera->Background.reset();
    uiCamera->Depth = InterfaceDepth;
    uiCamera->Layers = LayerBit(CameraLayer::UI);
    // The remainder is at most 999999, so the cast to int32_t loses nothing.
    _flight = ServeFlight(static_cast<int32_t>(Clock::UtcNow().Ticks() % 1000000));
    stage->Init();
    blindSprite->SetColor(Color::Hex(0x0C1833, 0));
    practice->SetActive(!_isChallenge);
    challenge->SetActive(_isChallenge);
    playBtnDetailObj->SetActive(_isChallenge);
    playBtn->Pressed.Add(this, &MiniGameManager::PressPlayBtn);
    // Stays off until CoReady, so that no touch counts while the rules are being read.
    playBtn->SetEnabled(false);
    hintObj->Off();
    BackKey::Add(this, BackKeyOrder::Battle, [this] { return PressBackKey(), true; });
    // Practice draws its results here and can go on without a connection, so only a challenge
    // pauses for it.
    if (NetworkManager* net = NetworkManager::GetInstance(); net && _isChallenge) {
        _disconnect = net->SetDisconnectAction([this] { Pause(PauseReason::Connection); });
        _reconnect = net->SetReconnectCompleteAction([this] { Resume(PauseReason::Connection); });
    }
    // A ball that falls meanwhile would be a lost try.
    Engine::Get<Input>().BackgroundChanged.Add(this, [this](bool isBehind) {
        // With a pause already set, a popup may be open, and a second one must not come on top of
        // it.
        if (isBehind && _isChallenge && _pauses == 0 && IsTossed()) challenge->ClickOptionBtn();
    });
    StartRoutine(CoPlay());
}

// Whichever way led out.
void MiniGameManager::OnDestroy() {
    if (!_front) return;
    FrontUiManager::SetIgnoreLoading(false);
    FrontUiManager::SetShowTouchEffect(true);
}

void MiniGameManager::Pause(PauseReason reason) {
    _pauses |= static_cast<int>(reason);
    ballFocusObj->SetPaused(true);
    stage->SetPaused(true);
}

void MiniGameManager::Resume(PauseReason reason) {
    // Each reason clears its own bit only. With a popup open (1) and the connection lost (2),
    // _pauses is 3; closing the popup leaves 2, and the ball still stands. Pausing twice for one
    // reason sets the same bit, so one Resume ends both.
    _pauses &= ~static_cast<int>(reason);
    if (_pauses != 0) return;
    ballFocusObj->SetPaused(_isSwung);  // it tells when the player struck
    stage->SetPaused(false);
}

void MiniGameManager::BackToWorld() {
    // Static, so it can't read _isChallenge and takes the scene's argument again.
    const SceneMiniGameArg* arg = GetSceneArg<SceneMiniGameArg>();
    bool isChallenge = arg && arg->IsChallenge;
    FrontUiManager::CloseItemDetailPopup();
    SceneLobbyGameWorldArg world{SceneLobbyGameWorldArg::MiniGachaGame{isChallenge}};
    GameManager::ChangeScene(SceneType::Lobby, SceneLobbyArg{SceneType::LobbyGameWorld, world});
}

bool MiniGameManager::IsTossed() const {
    // The ball's state alone is not enough: between the touch and the strike in CoStrike the ball
    // is still in the air, but the try is already decided.
    return _flight.State == ServeFlight::BallState::Tossed && _hitResult == HitResultType::None;
}

void MiniGameManager::PressBackKey() {
    if (!_isChallenge) return practice->ClickBackBtn();
    // From the strike on the key does nothing in a challenge, so nobody leaves through it while
    // the result is fetched and shown.
    if (_unitState == UnitState::Ready || IsTossed()) challenge->ClickOptionBtn();
}

// ---- A serve, from the hand to where it ends ----

Routine MiniGameManager::CoPlay() {
    co_await CoInit();
    while (true) {
        co_await CoReady();
        co_await CoToss();
        co_await CoServe();
        co_await CoShowResult();
        if (_isChallenge) break;
        co_await CoFinishCycle();
    }
    co_await CoPlaySlots();
    co_await CoFinishChallenge();
}

// Nothing moves before the player has read the rules.
Routine MiniGameManager::CoInit() {
    co_await NextFrame();
    PopupManager::Show<PopupMiniGachaGameInfo>();
    // Gives the popup a frame to be shown; otherwise the wait below could end before it had begun.
    co_await NextFrame();
    co_await While([] { return PopupManager::IsShowPopup(PopupType::MiniGachaGameInfo); });
}

Routine MiniGameManager::CoReady() {
    _unitState = UnitState::Ready;
    // CoServe waits for this to change. Left over from the last round, it would end the next serve
    // at once.
    _hitResult = HitResultType::None;
    _isPressed = _isSwung = _hasAnswer = _isRefused = false;
    _flight.State = ServeFlight::BallState::OnHand;
    stage->WaitWithBall();
    playBtn->SetEnabled(true);
    SetHint(0);
    co_await Until([this] { return _isPressed; });
}

Routine MiniGameManager::CoToss() {
    if (_isChallenge) {
        challenge->HideBtns();
        playBtnDetailObj->Off();
    }
    SetHint(1);
    _flight.Place = stage->TossBall();
    ServeFlight::Toss toss = _flight.StartToss(ServeStage::TossedBallToPos, ServeStage::StrikeHeight);
    ballFocusObj->GetObject()->SetLocalPosition(stage->GetUiPosition(toss.Strike));
    // The ring closes SwingTime before the ball is at the strike point, because the arm needs that
    // long after the touch. The tolerances are distances, and dividing by the speed turns them
    // into seconds: 0.3 at a speed of 6 gives 0.05.
    ballFocusObj->Play(toss.Seconds - ServeFlight::SwingTime, ServeFlight::HitPerfectDiff / toss.Speed,
                       ServeFlight::HitNormalDiff / toss.Speed);
    co_await CoWait(ServeTossDelay);
    stage->HoldPose();
    // Set only after the delay. Until then the state is still Ready, where another touch merely
    // sets _isPressed again, so a hasty double touch is not taken for a strike.
    _unitState = UnitState::Toss;
}

Routine MiniGameManager::CoServe() {
    // Ends by a touch or by the ball landing. After giving up, _hitResult stays None and this goes
    // on waiting, while ResultPlayResult starts CoFinishChallenge by itself.
    co_await Until([this] { return _hitResult != HitResultType::None; });
    _unitState = UnitState::WaitAfterHit;
    playBtn->SetEnabled(false);
    hintObj->Off();
    if (!_isSwung) ballFocusObj->Off();
    if (_isSwung) co_await CoStrike();
    bool isHit = _isSwung && _hitResult != HitResultType::Miss;
    if (isHit) {
        co_await CoShowHit();
        co_await CoShowTarget();
    } else {
        co_await CoShowMiss();
    }
}

// Until the answer is there, the ball falls on, and then lies.
Routine MiniGameManager::CoStrike() {
    stage->Swing(_flight);
    co_await CoWait(ServeFlight::SwingTime);
    co_await CoAwaitAnswer();
    // Needs _ballResult, so it must come after the answer. The request went out at the touch
    // already, and the swing covers part of the wait.
    _flight.Strike(_ballResult, ServeStage::TargetCenterPos);
    // A swing judged a Miss still gets the strike effects if the flight says that the ball was
    // hit.
    if (_hitResult != HitResultType::Miss || _flight.State == ServeFlight::BallState::Hit) {
        stage->PlayStrike();
        StartRoutine(stage->CoShake());
    }
}

void MiniGameManager::PressPlayBtn(TouchBox&, bool isDown) {
    playBtnSprite->SetName(isDown ? "minigame_push_button" : "minigame_start_button");
    // Acts on the way down, since the moment of the touch decides the result; letting go only
    // changes the picture back.
    if (!isDown) return;
    SoundManager::PlaySfxSound(static_cast<int32_t>(SfxSoundId::MiniGameButton));
    UpdateUnitStateByBtn();
}

void MiniGameManager::UpdateUnitStateByBtn() {
    if (_pauses != 0) return;
    if (_unitState == UnitState::Ready) {
        // IsTossed is false as soon as _hitResult is set below, so a second touch can't strike or
        // ask again.
        _isPressed = true;
    } else if (_unitState == UnitState::Toss && IsTossed()) {
        _isSwung = true;
        _hitResult = _flight.GetHitResult(ServeStage::StrikeHeight);
        ballFocusObj->SetPaused(true);  // so that the player sees how far off it was
        RequestPlayResult();
    }
}

void MiniGameManager::OnStep() {
    if (_pauses == 0) UpdateBall();
}

void MiniGameManager::UpdateBall() {
    float dt = Clock::Delta();
    ServeFlight::Touches touches = _flight.Step(dt);
    if (_flight.IsFlying() || _flight.State == ServeFlight::BallState::Rolling) stage->ShowBall(_flight, dt);
    if (touches.Net) SoundManager::PlaySfxSound(static_cast<int32_t>(SfxSoundId::BallNet));
    if (!touches.IsLanding) return;
    if (touches.Ground) stage->PlayLanding();
    stage->Wait();
    // A swing has asked already, and asking again here would send a second play order in a
    // challenge.
    if (_hitResult == HitResultType::None) RequestPlayResult();  // nobody struck it
}

Routine MiniGameManager::CoWait(float seconds) {
    while (seconds > 0) {
        co_await NextFrame();
        // Masks out the Show bit. With _pauses at 4 the time runs on; at 5, a show and a popup, 1
        // is left and the time stands still.
        if ((_pauses & ~static_cast<int>(PauseReason::Show)) == 0) seconds -= Clock::Delta();
    }
}

void MiniGameManager::SetHint(size_t line) {
    hintObj->On();
    hintLabel->SetText(PopupMiniGachaGameInfo::Rule(line));
    // A hint can follow while the last one is still fading in; the old tween would go on changing
    // the alpha.
    Tween::CancelAll(hintObj->GetObject());
    hintObj->SetAlpha(0);
    TweenAlpha(hintObj->GetObject(), 1, 0.2f);
}

// ---- What comes of it ----

void MiniGameManager::RequestPlayResult() {
    // None must not go out from here, because for RequestPlay it means giving up. A ball that
    // nobody struck is therefore a Miss.
    if (_hitResult == HitResultType::None) _hitResult = HitResultType::Miss;
    if (!_isChallenge) {
        const auto* hit = InfoManager::MiniGachaGameInfo().HitResults.Find(_hitResult);
        const auto* ball = hit ? hit->GetRandomBallResult() : nullptr;
        // Without a row for this hit result, or without a drawn ball result, the ball counts as a
        // Miss.
        _ballResult = ball ? ball->Result : BallResultType::Miss;
        _hasAnswer = true;
        return;
    }
    RequestPlay(_hitResult);
}

// The ball must not land any more: that would be another try.
void MiniGameManager::RequestGiveUp() {
    // The button and the back key act only in Ready or on a tossed ball, so this state and the one
    // below make both of them deaf.
    _unitState = UnitState::FinishCycle;
    _flight.State = ServeFlight::BallState::None;
    RequestPlay(HitResultType::None);
}

// Of the event that runs now, whose record may have to be fetched first.
void MiniGameManager::RequestPlay(HitResultType hitResult) {
    const auto& game = MyPlayer()->PlayerMiniGachaGame;
    if (game && game->ScheduleId != 0) return RequestPlayDetail(hitResult);
    auto schedule = MyPlayer()->GetMiniGachaGameSchedule(InfoManager::Now());
    if (!schedule) return ShowCheckNetwork();
    // The callback ignores its argument, as RequestPlayDetail looks for the record itself and
    // shows the network popup when there is still none.
    MyPlayer()->RequestMiniGachaGameGetMine(
        schedule->Id, Bound(this, [this, hitResult](bool) { RequestPlayDetail(hitResult); }));
}

void MiniGameManager::RequestPlayDetail(HitResultType hitResult) {
    const auto& game = MyPlayer()->PlayerMiniGachaGame;
    if (!game || game->ScheduleId == 0) return ShowCheckNetwork();
    RequestMiniGachaGamePlay order;
    order.ScheduleId = game->ScheduleId;
    order.HitResult = hitResult;
    Ask(this, order, &MiniGameManager::ResultPlayResult, &MiniGameManager::Refused);
}

void MiniGameManager::ResultPlayResult(const ResponseMiniGachaGamePlay& answer, const Gains& gains) {
    if (_hitResult == HitResultType::None) {  // given up
        StartRoutine(CoFinishChallenge());
        return;
    }
    _ballResult = answer.BallResult;
    _slotIndexArray = {answer.SlotGoodIndex1, answer.SlotGoodIndex2, answer.SlotGoodIndex3};
    _rewards = gains.Goods;
    // Lets CoAwaitAnswer go on, so all that the show reads from the answer has to be stored
    // before.
    _hasAnswer = true;
}

void MiniGameManager::Refused(ResultCode code) {
    // Takes the loading cover away, while _hasAnswer stays false: the serve never goes on without
    // a result, and the callback below leads out of the scene.
    _isRefused = true;
    ShowRefusal(code, Bound(this, &MiniGameManager::BackDetail));
}

void MiniGameManager::ShowCheckNetwork() {
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::CheckNetwork),
                                    GameManager::RestartGame);
}

Routine MiniGameManager::CoAwaitAnswer() {
    struct Cover {  // it shows itself only when this takes long, and goes when the player leaves
        Cover() {
            // OnReady told the front to ignore loading, so that has to be lifted while the cover
            // is wanted and set again afterwards.
            FrontUiManager::SetIgnoreLoading(false);
            FrontUiManager::ShowLoading();
        }
        ~Cover() {
            FrontUiManager::CloseLoading();
            FrontUiManager::SetIgnoreLoading(true);
        }
    };
    if (!_hasAnswer && !_isRefused) {
        // Lives in this block only, so it is gone before the second wait. Were the routine dropped
        // halfway, its destructor would still close the loading.
        Cover cover;
        co_await Until([this] { return _hasAnswer || _isRefused; });
    }
    co_await Until([this] { return _hasAnswer; });  // after a refusal only the way out is left
}

}  // namespace vyr
