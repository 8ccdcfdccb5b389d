// A bar that is filled up to its value. Clockwise ones are rings, upright ones as wide as high are discs that
// fill from below.
#pragma once
#include "engine/Event.h"
#include "engine/widgets/Looks.h"
#include "engine/widgets/Sprite.h"

namespace engine {

class ProgressBar : public Widget {
  public:
    Event<> Changed;

    float Value() const { return _value; }
    void SetValue(float value);                   // 0 to 1; what lies beyond is cut
    void SetSteps(int steps) { _steps = steps; }  // so many values, evenly spread; 0: any
    FillDirection Direction() const { return _direction; }
    bool IsReversed() const { return _isReversed; }
    // Mint for health, sky for experience, sun for what is ready, coral for danger.
    void SetTint(LookTint tint) { _tint = tint; }
    LookTint Tint() const { return _tint; }

    void Draw(const Brush& brush) const override;
    GroundTone Tone() const override;
    std::string Caption() const override;
    void OnCopy(const Component& original) override;

  protected:
    Rect FilledPart() const;

  private:
    float _value = Authored("value", 1.0f);
    int _steps = Authored("steps", 0);
    FillDirection _direction = Authored("fillDirection", FillDirection::Horizontal);
    bool _isReversed = Authored("reversed", false);
    LookTint _tint = Authored("tint", LookTint::Mint);
};

}  // namespace engine
