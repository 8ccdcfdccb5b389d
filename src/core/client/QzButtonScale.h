// Buttons that answer a finger by growing.
#pragma once
#include "engine/Component.h"

namespace engine {
class Picture;
class Sprite;
class TouchBox;
}  // namespace engine

namespace vyr {
using namespace engine;

// A short pulse at each press, and if asked a flash.
class QzButtonScale : public Component {
  public:
    glm::vec3 toScale = Authored("toScale", glm::vec3(1.05f, 1.05f, 1));
    float time = Authored("time", 0.03f);
    bool isEffect = Authored("isEffect", false);  // darkens the button and flashes
    Ref<Sprite> btnSprite;                        // without one, what stands on this object
    Ref<Picture> btnTexture;
    glm::vec3 effectScale = Authored("effectScale", glm::vec3(1.2f, 1.2f, 1));
    float effectTime = Authored("effectTime", 0.5f);

    void OnPress(bool isPressed);
    void OnWake() override;

  private:
    void Init();
    void MakeEffectSprite();
    void Play();
    void Effect();
    void Stop();
    void SetTint(float grey, float alpha);

    Beside<TouchBox> NAMED(_touchBox);
    Ref<Sprite> _effectSprite;
    glm::vec3 _originScale{1.0f}, _toScale{1.0f};
    float _originColor = 1;
    bool _isPlaying = false, _isInit = false;
};

// Larger for as long as it is held.
class QzButtonScale2 : public Component {
  public:
    glm::vec3 toScale = Authored("toScale", glm::vec3(1.05f, 1.05f, 1));
    Ref<Object> scaleObj;  // without one, this object

    void OnPress(bool isPressed);
    void OnWake() override;

  private:
    Beside<TouchBox> NAMED(_touchBox);
    glm::vec3 _originScale{1.0f};
    bool _isPlaying = false, _isInit = false;
};

}  // namespace vyr
