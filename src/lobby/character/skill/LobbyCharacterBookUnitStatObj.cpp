/*
 * Runs a stat row whose number glides to its target over several frames. SetValue only stores the
 * target and clears _isSet; OnStep then moves _currentVal and redraws until it arrives. A gain may
 * be asked for while the number still moves: its label appears at once, but its part of the bar
 * waits for the arrival. SetValue takes the gain away, so ShowSkillLevelUpInfo has to come after
 * it.
 */
#include "lobby/character/skill/LobbyCharacterBookUnitStatObj.h"

#include <cmath>

#include "client/rules/StatLimits.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/Clock.h"
#include "engine/SmoothDamp.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/stat/GainBar.h"

COMPONENT(vyr::LobbyCharacterBookUnitStatObj)

namespace vyr {

void LobbyCharacterBookUnitStatObj::SetValue(StatType type, int32_t value, GaugeType gauge) {
    // Also records _valuePlace on the first call, which ShowSkillLevelUpInfo needs.
    HideSkillLevelUpInfo();
    _statType = type;
    _gauge = gauge;
    _nextVal = value;
    _isSet = false;
    bool isSkillPower = type == StatType::None && gauge == GaugeType::SkillStat;
    iconSprite->SetName(isSkillPower ? "kit/icon:coral fire/F238" : "stat_icon_" + EnumName(type));
    nameLabel->SetText(isSkillPower ? LanguageManager::GetText(LanguageKey::SkillPower)
                                    : GameTexts::GetStatName(type));
}

void LobbyCharacterBookUnitStatObj::ResetValue() {
    _nextVal = 0;
    // The speed goes to 0 as well, or the next glide would start with the momentum of the last
    // one.
    _currentVal = _speed = 0;
    _isSet = true;
    ShowValue();
}

float LobbyCharacterBookUnitStatObj::HighestValue() const {
    return _gauge == GaugeType::UnitStat ? static_cast<float>(StatLimits::GetStatMaxValue(_statType))
                                         : StatLimits::GetSkillStatMaxValue(_statType);
}

void LobbyCharacterBookUnitStatObj::ShowValue() {
    float highest = HighestValue();
    // The cast drops the fraction, so 41.7 reads as 41, while the bar follows the exact value and
    // moves evenly.
    int32_t number = static_cast<int32_t>(_currentVal);
    progressBar->SetValue(highest > 0 ? _currentVal / highest : 0);
    valueLabel->SetText(FormatText("{0:n0}", number));
    Color color = _gauge == GaugeType::UnitStat ? StatLimits::GetStatColor(_statType, number)
                                                : StatLimits::GetSkillStatColor(_statType, number);
    valueLabel->SetColor(StatLimits::ForLetters(color));
    progressBar->SetColor(color);
}

void LobbyCharacterBookUnitStatObj::OnStep() {
    constexpr float SmoothTime = 0.32f, Near = 0.1f;
    if (_isSet) return;
    float goal = static_cast<float>(_nextVal);
    _currentVal = SmoothDamp(_currentVal, goal, _speed, SmoothTime, Clock::Delta());
    // The glide slows down near its goal, so the last 0.1 is jumped. That ends the redrawing and
    // lets the number, cut to a whole one, reach its full value.
    if (std::abs(goal - _currentVal) < Near) {
        _currentVal = goal;
        _speed = 0;
        _isSet = true;
    }
    ShowValue();
    if (_isSet && _plusValue > 0) ShowPlusValueSprite();
}

// ---- what the next level adds ----

void LobbyCharacterBookUnitStatObj::HideSkillLevelUpInfo() {
    _plusValue = 0;
    _plusTween.Cancel();
    progressBar->SetGain(0);
    plusValueLabel->Off();
    Object& label = *valueLabel->GetObject();
    // Read only once, before the label was ever moved aside; a later reading could take the
    // shifted place for the resting one.
    if (!_valuePlace) _valuePlace = label.LocalPosition().x;
    label.SetLocalPosition({*_valuePlace, label.LocalPosition().y, 0});
}

void LobbyCharacterBookUnitStatObj::ShowSkillLevelUpInfo(int32_t diffValue) {
    constexpr float Gap = 9;
    _plusValue = diffValue;
    plusValueLabel->On();
    plusValueLabel->SetText(FormatText("+{0}", diffValue));
    Object& label = *valueLabel->GetObject();
    float way = plusValueLabel->PrintedSize().x + Gap;
    // The width is taken after the new text is set. A text 30 wide plus the gap of 9 moves the
    // number 39 to the left, counted from the resting place, so repeated calls do not add up.
    label.SetLocalPosition({*_valuePlace - way, label.LocalPosition().y, 0});
    if (_isSet && _plusValue > 0) ShowPlusValueSprite();
}

void LobbyCharacterBookUnitStatObj::ShowPlusValueSprite() {
    constexpr float Time = 0.3f;
    float highest = HighestValue();
    if (highest <= 0) return;
    _plusTween.Cancel();
    // A gain of 5 where the highest is 200 ends at 0.025 of the bar.
    _plusTween = TweenValue(GetObject(), 0, static_cast<float>(_plusValue) / highest, Time,
                            [this](float gain) { progressBar->SetGain(gain); });
}

}  // namespace vyr
