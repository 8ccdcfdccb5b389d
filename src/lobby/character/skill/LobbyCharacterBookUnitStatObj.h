// A line of a list of stats: the value counts up to where it stands, its bar tells how near that is to the
// best there is, and beside it may stand what the next level adds.
#pragma once
#include <optional>

#include "data/enums/GameEnums.h"
#include "engine/Component.h"
#include "engine/Tween.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class GainBar;

class LobbyCharacterBookUnitStatObj : public Component {
  public:
    CLASS_ENUM(GaugeType, int32_t, UnitStat, SkillStat)  // of whose best values the bar is a part

    void SetValue(StatType type, int32_t value, GaugeType gauge);  // None: the power of a skill
    void ResetValue();                                             // the next value counts up from 0
    void ShowSkillLevelUpInfo(int32_t diffValue);
    void HideSkillLevelUpInfo();
    void OnStep() override;

  private:
    void ShowValue();
    void ShowPlusValueSprite();
    float HighestValue() const;

    StatType _statType = StatType::None;
    GaugeType _gauge{};
    int32_t _nextVal = 0, _plusValue = 0;
    float _currentVal = 0, _speed = 0;
    bool _isSet = true;                // the value has arrived
    std::optional<float> _valuePlace;  // without anything beside it
    Tween _plusTween;

    Child<Sprite> NAMED(iconSprite);
    Child<Label> NAMED(nameLabel);
    Child<GainBar> NAMED(progressBar);
    Child<Label> NAMED(valueLabel);
    Child<Label> NAMED(plusValueLabel);
};

}  // namespace vyr
