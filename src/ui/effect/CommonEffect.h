// An effect that belongs to a place, such as the dust below running feet: shown and hidden, with its sound.
#pragma once
#include "engine/Component.h"

namespace engine {
class ParticleEffect;
}

namespace vyr {
using namespace engine;

class CommonEffect : public Component {
  public:
    void Init(int32_t effectId);  // in place of the one before; hidden
    void Play();                  // from its start. One that does not loop hides itself when it is over
    void Hide();

    bool IsPlaying() const { return _isPlaying; }
    const Ref<ParticleEffect>& Effect() const { return _effect; }  // none when the table lacks it

    void OnStep() override;
    void OnDisable() override;

  private:
    void StopSound();

    Ref<ParticleEffect> _effect;
    int32_t _soundId = 0;
    int _playingSound = 0;
    bool _isPlaying = false;
};

}  // namespace vyr
