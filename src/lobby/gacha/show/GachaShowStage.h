// What the show is played on: its clips with their sounds, the taps of the player, and what rests behind it.
#pragma once
#include <functional>
#include <vector>

#include "data/enums/GameEnums.h"
#include "engine/Component.h"
#include "ui/ports/ShowPorts.h"

namespace engine {
class Camera;
class Label;
class Panel;
}  // namespace engine

namespace vyr {
using namespace engine;

class FrontUiManager;
class GachaFilm;
class GachaShowWho;

class GachaShowStage : public Component, public GachaShowPort {
  public:
    using Action = std::function<void()>;

    bool IsShow() const override { return IsActive(); }
    bool IsHurried() const { return _isHurried; }  // the player has tapped since the present part began
    void BeginPart() { _isHurried = false; }
    void LeaveFilm();  // its last clip is no more to be seen

    Child<Camera> NAMED(gachaCamera);
    Child<Panel> NAMED(showPanel);
    Child<GachaFilm> NAMED(rendererVideo, Inside(showPanel));
    Click NAMED(touchArea, &GachaShowStage::PressBack, Inside(showPanel));
    Child<GachaShowWho> NAMED(who, Inside(showPanel), StartsOff);  // while he arrives
    Child<Object> NAMED(touchText, Inside(showPanel), StartsOff);  // asks for a tap
    Child<Label> NAMED(touchTextLabel, Inside(touchText));

    void OnWake() override;
    void OnReady() override;
    void OnDisable() override;  // its screen may go in the middle of it, or behind another one

  protected:
    void Enter();  // over the screen from where it comes
    void HideBehind();
    void ShowBehind();  // again, at the end

    // The sounds once, and the pictures of the clips in the order in which they are shown.
    Routine CoLoadVideo(GachaType type);
    bool IsSoundLoaded() const { return _preLoadSoundProgress >= 1; }
    // Without its clip it goes on, too. The action comes when so much of the clip has been seen.
    Routine CoVideoPlay(int videoIndex, int typeIndex, bool isTouchNext, bool isLooping, float actionTime = 0,
                        Action playAction = {});
    Routine CoWaitForTouch();
    void Hear(int32_t soundId);
    void StopSfxSound();

  private:
    void PressBack();
    void PlayClipSound(int videoIndex, int typeIndex);
    void BackDepthCameraOff();
    void BackDepthCameraOn();

    bool _isHurried = false, _isPressBack = false, _hasFailed = false;
    float _preLoadSoundProgress = 0;
    std::vector<int> _sounds;                       // that play
    std::vector<Ref<Camera>> _backDepthCameraList;  // switched off meanwhile
    Ref<FrontUiManager> _locked;                    // its back key, as long as the show runs
};

}  // namespace vyr
