// Lets values of an effect's material follow curves while the effect plays.
#pragma once
#include <vector>

#include "core/common/AnimationCurve.h"
#include "engine/Component.h"

namespace engine {
class Material;
class ParticleEffect;
}  // namespace engine

namespace vyr {
using namespace engine;

class QzEffectMat : public Component {
  public:
    CLASS_ENUM(EffectProperty, int32_t, Brightness, Saturation, Contrast, Distortion, Disappear, TintAlpha)
    struct CurveData {
        EffectProperty type;
        AnimationCurve curve;  // over a time of 1, the length of the effect
    };
    std::vector<CurveData> datas;

    void OnEnable() override { Stop(); }
    void OnStep() override;
    void OnCopy(const Component& original) override;

  private:
    void Stop();
    void SetProperties(float time);

    Beside<ParticleEffect> NAMED(_particle);
    float _playingTime = 0;
    bool _isPlaying = false;
};

}  // namespace vyr
