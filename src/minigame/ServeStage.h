// What the serve game shows of the hall: from behind the server, or from behind the target. Hall and net are
// pictures (art/game), drawn for the poses of the camera here; between them stand the server, the ball and
// the target.
#pragma once
#include <glm/vec3.hpp>

#include "engine/Component.h"
#include "minigame/ServeFlight.h"

namespace engine {
class Camera;
class Panel;
class Sprite;
class Timeline;
}  // namespace engine

namespace vyr {

class BattleBall;
class MiniGameBattle;
class UnitAnimator;

class ServeStage : public Component {
  public:
    static constexpr glm::vec3 UnitPos{-9, 0.94f, 1.65f};  // the middle of the server's body
    static constexpr glm::vec3 TargetPos{5.8f, 0, -2.4f};
    static constexpr glm::vec3 TossedBallToPos = UnitPos + glm::vec3(0.25f, 0.8f, -0.5f);
    static constexpr float StrikeHeight = UnitPos.y + 1.04f;
    static constexpr glm::vec3 TargetCenterPos = TargetPos + glm::vec3(-0.34f, 0, 0.235f);

    void Init();
    void ShowServeView();
    void ShowTargetView();
    glm::vec3 GetUiPosition(glm::vec3 place) const;  // where the interface shows it
    Routine CoShake();

    // ---- The server ----

    void WaitWithBall();
    glm::vec3 TossBall();                   // begins the serve; tells where the ball leaves the hand
    void HoldPose();                        // the arm is drawn back
    void Swing(const ServeFlight& flight);  // the hand meets the ball, if that comes by
    void Wait();
    enum class Feeling { Glad, Amazed, Sad };
    void ShowFace(Feeling feeling);
    void SetPaused(bool isPaused);

    // ---- The ball ----

    void ShowBall(const ServeFlight& flight, float dt);
    void PlayStrike();
    void PlayLanding();
    // A recorded flight to the target, or past it: NormalHit1. Its sounds come when it touches the target.
    Routine CoPlayCloseUp(std::string name);

  private:
    struct Pose;
    void SetView(const Pose& pose, bool isTargetView);

    Ref<BattleBall> _ball;
    Ref<UnitAnimator> _unit;
    bool _isTargetView = false, _isPoseHeld = false;

    Beside<MiniGameBattle> NAMED(_battle);
    Beside<Timeline> NAMED(_ballTargetTimeline);
    Child<Camera> NAMED(hallCamera);
    Child<Camera> NAMED(netCamera);
    Child<Object> NAMED(cameraTrans);
    Child<Object> NAMED(cameraShakeTrans, Inside(cameraTrans));
    Child<Camera> NAMED(unitCamera, Inside(cameraShakeTrans));
    Child<Camera> NAMED(ballCamera, Inside(cameraShakeTrans));
    Child<Panel> NAMED(hallPanel);
    Child<Sprite> NAMED(hallSprite, Inside(hallPanel));
    Child<Sprite> NAMED(fullTargetSprite, Inside(hallPanel));
    Child<Object> NAMED(closeUpTargetObj, Inside(hallPanel));
    Child<Sprite> NAMED(closeUpTargetSprite, Inside(closeUpTargetObj));
    Child<Panel> NAMED(netPanel);
    Child<Sprite> NAMED(netSprite, Inside(netPanel));
};

}  // namespace vyr
