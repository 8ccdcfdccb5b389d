// A tool that shows the effects of the table one by one, in each language, and looks for faults in all of them:
// ./play --scene effects
#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/Component.h"

namespace engine {
class Camera;
class Dropdown;
class Label;
class ParticleEffect;
class TextInput;
}  // namespace engine

namespace vyr {
using namespace engine;

class InterfaceCamera;

class EffectEditorManager : public Component {
  public:
    static constexpr std::array CameraSizePreset{5000, 2000, 1000, 500, 200, 100, 50, 20, 10, 5, 2};
    // The next one of them from there: one that shows more, or less. At the end it stays.
    static int32_t GetNextSize(int32_t size, bool isMore);

    void OnReady() override;

  private:
    void NextEffect();
    void ClickMakeEffect();
    void PlayEffect();
    void ChangeLanguage();
    void ClickSetCameraSize();
    void ClickCameraSizeMinusBtn() { SetCameraSize(GetNextSize(_cameraSize, true)); }
    void ClickCameraSizePlusBtn() { SetCameraSize(GetNextSize(_cameraSize, false)); }
    void CheckTexture();
    void TestEffect();

    void SetLanguage(int index);
    void SetCameraSize(int32_t size);
    void ShowError(const std::string& text);
    void MakeEffect(int32_t effectId);
    void MakeEffectForTest(int32_t effectId);
    void ShowAsInGame(bool isOnCourt);
    void DestroyEffect();
    Routine CoEffectPlayTime();
    template <class Check>
    void CheckAll(Check check);  // in each language

    Child<Camera> NAMED(camera);
    Child<InterfaceCamera> NAMED(uiCamera);
    Child<Object> NAMED(rootObj);
    Child<TextInput> NAMED(idInput, Inside(rootObj));
    Click NAMED(makeButton, &EffectEditorManager::ClickMakeEffect, Inside(rootObj));
    Click NAMED(playButton, &EffectEditorManager::PlayEffect, Inside(rootObj));
    Click NAMED(nextButton, &EffectEditorManager::NextEffect, Inside(rootObj));
    Child<Dropdown> NAMED(languageDropdown, Inside(rootObj));
    Child<TextInput> NAMED(cameraSizeInput, Inside(rootObj));
    Click NAMED(sizeMinusButton, &EffectEditorManager::ClickCameraSizeMinusBtn, Inside(rootObj));
    Click NAMED(sizePlusButton, &EffectEditorManager::ClickCameraSizePlusBtn, Inside(rootObj));
    Child<Label> NAMED(timeText, Inside(rootObj));
    Click NAMED(checkTextureButton, &EffectEditorManager::CheckTexture, Inside(rootObj));
    Click NAMED(testEffectButton, &EffectEditorManager::TestEffect, Inside(rootObj));
    Child<Label> NAMED(errorText, Inside(rootObj));

    Ref<ParticleEffect> _effect;
    std::vector<int32_t> _effectIds;
    int _index = -1;
    int32_t _cameraSize = 0;
    RoutineHandle _coEffectPlayTime;
};

}  // namespace vyr
