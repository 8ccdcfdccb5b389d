// Celebrates that the overall strength of the player or coach who shows has risen: from the old number to the
// new one.
//
//   overallRise->Set(unit->ClassId(), unit->GetOverall());
#pragma once
#include <optional>

#include "engine/Component.h"

namespace engine {
class Label;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;

class OverallRise : public Component {
  public:
    // before: from where it has risen; without it, from what the same one had last.
    void Set(int32_t classId, int32_t overall, std::optional<int32_t> before = {});
    void SetDelay(float seconds) { _delay = seconds; }  // of the next celebration, once
    void Stop();
    bool IsPlaying() const { return _show.IsRunning(); }

    void OnWake() override;

  private:
    Routine CoShow(int32_t before);
    void PlayEffect(Ref<CommonEffect>& effect, int32_t effectId);
    void HideEffects();

    int32_t _classId = 0, _overall = 0;
    float _delay = 0;
    RoutineHandle _show;
    Ref<CommonEffect> _modelEffect, _textHitEffect, _textLoopEffect;

    Child<Object> NAMED(overallEffectObj);
    Child<Widget> NAMED(overallChangeObj);
    Child<Label> NAMED(overallChangeLabel, Inside(overallChangeObj));
};

}  // namespace vyr
