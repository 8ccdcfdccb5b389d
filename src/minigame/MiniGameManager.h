// The serve game. One touch tosses the ball, the next one strikes it, and its moment decides how well: see
// ServeFlight. Practice goes on until the player leaves, and its results are drawn here. A challenge is one
// serve: the server draws what comes of it and gives the rewards, and reels show them.
//
//   GameManager::ChangeScene(SceneType::MiniGame, SceneMiniGameArg{.IsChallenge = true});
//
// How a serve is played stands in MiniGameManager.cpp, what is shown of it in MiniGameShow.cpp.
#pragma once
#include <array>

#include "client/RewardGoodShowData.h"
#include "engine/Component.h"
#include "minigame/ServeFlight.h"
#include "net/Listener.h"

namespace engine {
class Label;
class Panel;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {

class FrontUiManager;
class InterfaceCamera;
class MiniGameBallResultObj;
class MiniGameBlind;
class MiniGameChallenge;
class MiniGameHitResultObj;
class MiniGamePractice;
class MiniGameSlotGame;
class ScreenFill;
class ServeStage;
class TimingRing;
struct Gains;
struct ResponseMiniGachaGamePlay;
enum class ResultCode : int32_t;

class MiniGameManager : public Component {
  public:
    using HitResultType = ServeFlight::HitResultType;
    using BallResultType = ServeFlight::BallResultType;
    CLASS_ENUM(UnitState, int32_t, None, Ready, Toss, WaitAfterHit, ShowResult, FinishCycle)

    static void DefineScene();  // "MiniGame"

    // Ball, ring and server stand still as long as there is a reason.
    enum class PauseReason { Popup = 1, Connection = 2, Show = 4 };
    void Pause(PauseReason reason);
    void Resume(PauseReason reason);

    bool IsTossed() const;  // and not struck yet: who leaves now loses the try
    void RequestGiveUp();   // it counts as a try
    static void BackToWorld();
    void BackDetail() { BackToWorld(); }

    void OnReady() override;
    void OnStep() override;
    void OnDestroy() override;

  private:
    // ---- The serve ----

    Routine CoPlay();
    Routine CoInit();
    Routine CoReady();
    Routine CoToss();
    Routine CoServe();
    Routine CoStrike();
    void PressPlayBtn(TouchBox& button, bool isDown);
    void UpdateUnitStateByBtn();
    void UpdateBall();
    Routine CoWait(float seconds);  // not counting pauses for other reasons than a show
    void SetHint(size_t line);

    // ---- What comes of it ----

    void RequestPlayResult();
    void RequestPlay(HitResultType hitResult);  // None gives up
    void RequestPlayDetail(HitResultType hitResult);
    void ResultPlayResult(const ResponseMiniGachaGamePlay& answer, const Gains& gains);
    void Refused(ResultCode code);
    void ShowCheckNetwork();
    Routine CoAwaitAnswer();
    void PressBackKey();

    // ---- What is shown of it (MiniGameShow.cpp) ----

    Routine CoFade(float alpha, float seconds);
    Routine CoShowHit();
    Routine CoShowMiss();
    Routine CoShowTarget();
    Routine CoShowResult();
    Routine CoPlaySlots();
    Routine CoFinishCycle();
    Routine CoFinishChallenge();

    bool _isChallenge = false;
    int _pauses = 0;  // a bit for each reason
    UnitState _unitState{};
    ServeFlight _flight{1};
    HitResultType _hitResult{};
    BallResultType _ballResult{};
    bool _isPressed = false, _isSwung = false, _hasAnswer = false, _isRefused = false;
    std::array<uint8_t, 3> _slotIndexArray{};
    std::vector<RewardGoodShowData> _rewards;
    ListenerHandle _disconnect, _reconnect;
    Ref<FrontUiManager> _front;

    Child<ServeStage> NAMED(stage);
    Child<InterfaceCamera> NAMED(uiCamera);
    Child<Panel> NAMED(rootPanel);
    Child<TimingRing> NAMED(ballFocusObj, Inside(rootPanel), StartsOff);
    Child<MiniGamePractice> NAMED(practice, Inside(rootPanel), StartsOff);
    Child<MiniGameChallenge> NAMED(challenge, Inside(rootPanel), StartsOff);
    Child<TouchBox> NAMED(playBtn, Inside(rootPanel));
    Child<Sprite> NAMED(playBtnSprite, Inside(playBtn));
    Child<Widget> NAMED(playBtnDetailObj, Inside(rootPanel));
    Child<Widget> NAMED(hintObj, Inside(rootPanel));
    Child<Label> NAMED(hintLabel, Inside(hintObj));
    Child<ScreenFill> NAMED(blindSprite, Inside(rootPanel));
    Child<MiniGameHitResultObj> NAMED(hitResultObj, Inside(rootPanel), StartsOff);
    Child<MiniGameBallResultObj> NAMED(ballResultObj, Inside(rootPanel), StartsOff);
    Child<MiniGameSlotGame> NAMED(slotGame, Inside(rootPanel), StartsOff);
    Child<MiniGameBlind> NAMED(movingBlind);
};

}  // namespace vyr
