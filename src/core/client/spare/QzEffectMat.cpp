/*
 * Drives the curves of `datas` from the effect's own playing state: once the effect is seen
 * playing, time is counted frame by frame and each curve is read at the share of Duration that has
 * passed. When the effect ends, Stop sets the values for time 0 again.
 */
#include "core/client/spare/QzEffectMat.h"

#include "engine/Clock.h"
#include "engine/world/Material.h"
#include "engine/world/ParticleEffect.h"

COMPONENT(vyr::QzEffectMat)

namespace vyr {

void QzEffectMat::OnStep() {
    if (_isPlaying) {
        if (!_particle->IsPlaying()) return Stop();
        _playingTime += Clock::Delta();
        // With a Duration of 4, one second of playing reads the curves at 0.25.
        SetProperties(_playingTime / _particle->Duration);
    } else if (_particle->IsPlaying()) {
        _playingTime = 0;
        _isPlaying = true;
    }
}

void QzEffectMat::Stop() {
    _playingTime = 0;
    _isPlaying = false;
    SetProperties(0);
}

void QzEffectMat::SetProperties(float time) {
    if (datas.empty() || !_particle->SharedMaterial()) return;
    Material& material = _particle->OwnMaterial();
    for (const CurveData& data : datas) {
        float value = data.curve.Evaluate(time);
        if (data.type == EffectProperty::TintAlpha) {
            // Only the alpha follows the curve; the colour is read back and kept.
            material.SetColor("_MainTint", material.GetColor("_MainTint").WithAlpha(value));
        } else {
            material.SetFloat("_" + EnumName(data.type), value);
        }
    }
}

void QzEffectMat::OnCopy(const Component& original) {
    datas = static_cast<const QzEffectMat&>(original).datas;
}

}  // namespace vyr
