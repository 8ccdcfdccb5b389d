// The buttons for speed, camera, options and chat; and with them how fast the match runs.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleManager;

class BattleOptions : public Component {
  public:
    CLASS_ENUM(ButtonType, int32_t, Speed, Camera, Option)

    void Init(BattleManager& manager);
    void SetLock(ButtonType button, bool isLocked);  // a tap on a locked one says so
    bool IsLocked(ButtonType button) const { return _isLocked[static_cast<size_t>(button)]; }
    void SetShown(bool isShown);      // all but the chat
    void SetChatShown(bool isShown);  // of friends' rooms and broadcasts

    void SetFastMode(bool isFastMode);
    float GetSpeedModeTimeScale() const;
    void RefreshTimeScale();  // pause, slow motion and speed together
    void SetBattleCamera(int32_t cameraIndex);
    int32_t CameraIndex() const { return _cameraIndex; }

    void ShowBattleOptionPopup();  // what the option button and the back key do
    void Interrupt();              // the player was elsewhere: it shows as soon as it can
    void SetSleepMode();           // the cameras that go off while the device sleeps
    void SetBloom(bool isOn);

    void OnDestroy() override;

  private:
    void ClickSpeedChangeBtn();
    void ClickBattleCamera();
    void ClickOptionBtn();
    void ClickChatBtn();
    bool IsFree(ButtonType button) const;
    Routine CoInterrupt();

    Click NAMED(speedButton, &BattleOptions::ClickSpeedChangeBtn);
    Click NAMED(cameraButton, &BattleOptions::ClickBattleCamera);
    Click NAMED(optionButton, &BattleOptions::ClickOptionBtn);
    Click NAMED(chatButton, &BattleOptions::ClickChatBtn);
    Child<Sprite> NAMED(speedSign, Inside(speedButton));
    Child<Label> NAMED(speedLabel, Inside(speedButton));
    Child<Sprite> NAMED(cameraSign, Inside(cameraButton));
    Child<Label> NAMED(cameraLabel, Inside(cameraButton));
    Children<Sprite> NAMED(lockSprites, 3);  // by button
    Ref<BattleManager> _manager;
    std::array<bool, 3> _isLocked{};
    int32_t _cameraIndex = 0;
    bool _isBehind = false;  // the program has left the screen
    RoutineHandle _coInterrupt;
};

}  // namespace vyr
