#include "ui/effect/CommonEffect.h"

#include "app/SoundManager.h"
#include "data/load/InfoManager.h"
#include "data/tables/EffectInfo.h"
#include "engine/world/ParticleEffect.h"
#include "ui/effect/VyrEffectManager.h"

COMPONENT(vyr::CommonEffect)

namespace vyr {

void CommonEffect::Init(int32_t effectId) {
    if (_effect) _effect->GetObject()->Destroy();
    _effect = VyrEffectManager::MakeEffect(effectId, false);
    if (_effect) {
        _soundId = InfoManager::EffectInfos().At(effectId)->PlaySound;
        _effect->GetObject()->SetParentAtOrigin(GetObject());
        _effect->GetObject()->SetLayerOfAll(GetObject()->Layer());
    }
    Hide();
}

void CommonEffect::Play() {
    if (!_effect) return;
    _isPlaying = true;
    On();
    _effect->Stop();
    _effect->Play();
    StopSound();
    _playingSound = SoundManager::PlaySfxSound(_soundId, _effect->Loops);
}

void CommonEffect::Hide() {
    _isPlaying = false;
    StopSound();
    if (_effect) _effect->Stop();
    Off();
}

void CommonEffect::OnStep() {
    if (_isPlaying && !_effect->IsPlaying()) Hide();
}

// With what it belongs to: a sound that loops would go on for ever.
void CommonEffect::OnDisable() { StopSound(); }

void CommonEffect::StopSound() {
    if (_effect && _effect->Loops) SoundManager::StopSfx(_playingSound);
    _playingSound = 0;
}

}  // namespace vyr
