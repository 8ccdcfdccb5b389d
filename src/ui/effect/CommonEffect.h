// An effect that belongs to a place, such as the dust below running feet: shown and hidden, with its sound.
//
//   Ref<CommonEffect> _glow;
//   CommonEffect::PlayAt(_glow, buttonObj, UIEffect::UIVyrPassTwinkleRim);
#pragma once
#include "engine/Component.h"

namespace engine {
class ParticleEffect;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

enum class UIEffect : int32_t;

class CommonEffect : public Component {
  public:
    static CommonEffect* Make(Object* parent, int32_t effectId);
    static CommonEffect* Make(Object* parent, UIEffect effect) {
        return Make(parent, static_cast<int32_t>(effect));
    }

    // Whatever the time scale: a match slows down while its player chooses.
    static CommonEffect* MakeInRealTime(Object* parent, int32_t effectId);

    // Made at its first use, and played each time.
    static void PlayAt(Ref<CommonEffect>& effect, Object* parent, int32_t effectId);
    static void PlayAt(Ref<CommonEffect>& effect, Object* parent, UIEffect type) {
        PlayAt(effect, parent, static_cast<int32_t>(type));
    }
    static void PlayAtInRealTime(Ref<CommonEffect>& effect, Object* parent, int32_t effectId);

    void Init(int32_t effectId);  // in place of the one before; hidden
    void Init(UIEffect effect) { Init(static_cast<int32_t>(effect)); }
    void Play();   // from its start, or on after a pause. One that does not loop hides itself when it is over
    void Pause();  // with its sound
    void Hide();
    void SetSpeed(float speed, bool withChildren = true);
    // So many steps in front of that widget, or behind it below 0, wherever it is drawn. Without this one
    // that ends lies over everything on its screen or popup, and one that loops just over its widget.
    void SetQueueBeside(Widget& widget, int steps = 1);

    bool IsPlaying() const { return _isPlaying; }
    const Ref<ParticleEffect>& Effect() const { return _effect; }  // none when the table lacks it

    void OnWake() override;
    void OnStep() override;
    void OnLateStep() override;
    void OnDisable() override;

  private:
    void FitToWidget();
    void KeepInWindow(const Widget& above);
    void StopSound();

    Ref<ParticleEffect> _effect;
    Ref<Widget> _above;  // in an interface: the effect fades with it
    int32_t _soundId = 0;
    int _playingSound = 0;
    bool _isPlaying = false, _hasStarted = false;
};

}  // namespace vyr
