/*
 * Shows one stat as text and as a bar, at once or by counting to it. SetValue stores the bonus and
 * starts the count, and each step goes through Show, which sets number, bar and colours together.
 * Init and SetStatType come before SetValue, as the count needs its length and Show needs the
 * type.
 */
#include "ui/stat/CommonStatObj2.h"

#include "client/rules/StatLimits.h"
#include "core/client/QzWidgetExtension.h"
#include "core/common/FormatText.h"
#include "data/records/GameTexts.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::CommonStatObj2)

namespace vyr {

void CommonStatObj2::Init(int depth, float tweenTime) {
    QzWidgetExtension::SetDepth(*widget, depth);
    _tweenTime = tweenTime;
    _shown = 0;
    collider->SetGreysWhenOff(false);
    // The box is on only while there is an action. SetClickAction sets this too, so either may
    // come first.
    collider->SetEnabled(_clickAction != nullptr);
}

void CommonStatObj2::OnWake() {
    collider->Clicked.Add([this](TouchBox&) {
        if (_clickAction) _clickAction(_type);
    });
}

void CommonStatObj2::SetClickAction(std::function<void(StatType)> action) {
    _clickAction = std::move(action);
    collider->SetEnabled(_clickAction != nullptr);
}

void CommonStatObj2::SetStatType(StatType type) {
    _type = type;
    iconSprite->SetName("stat_icon_" + EnumName(type));
    nameLabel->SetText(GameTexts::GetStatName(type));
}

void CommonStatObj2::SetValue(int32_t totalValue, int32_t plusValue, bool isUseTween) {
    _plusValue = plusValue;
    _change.Cancel();
    if (!isUseTween || _tweenTime <= 0) return Show(float(totalValue));
    // Starts from the value last shown, so a change in the middle of a count goes on without a
    // jump.
    _change =
        TweenValue(GetObject(), _shown, float(totalValue), _tweenTime, [this](float value) { Show(value); });
}

void CommonStatObj2::Show(float value) {
    _shown = value;
    int32_t number = int32_t(value);
    valueLabel->SetText(_plusValue >= 1 ? FormatText("{0:n0} (+{1:n0})", number, _plusValue)
                                        : FormatText("{0:n0}", number));
    // Without a maximum above 0 the bar stays empty, and nothing is divided by zero.
    int32_t max = StatLimits::GetStatMaxValue(_type);
    progressBar->SetValue(max > 0 ? value / float(max) : 0);
    Color color = StatLimits::GetStatColor(_type, number);
    valueLabel->SetColor(StatLimits::ForLetters(color));
    progressBar->SetColor(color);
}

}  // namespace vyr
