/*
 * Keeps colour, hue, brightness and alpha apart and mixes the label's colour from them after a
 * change, so that actions on different ones do not disturb each other. Set gives the values of the
 * start; actions then read and write them one by one. Place, angle and scale belong to the object,
 * which leaves the label's own place free for shaking.
 */
#include "story/player/TextObject.h"

#include <algorithm>
#include <cmath>

#include "engine/widgets/Label.h"

COMPONENT(vyr::TextObject)

namespace vyr {

using ActionType = TextObject::ActionType;

static Color ToStageColor(Color32 color) {
    return {color.r / 255.0f, color.g / 255.0f, color.b / 255.0f, color.a / 255.0f};
}

void TextObject::Set(const DialogueInfo::TextData& data) {
    label->SetPivot(static_cast<Pivot>(data.Pivot));
    // A reused text may have been stopped in the middle of a shake.
    label->GetObject()->SetLocalPosition({0, 0, 0});
    label->SetFontSize(data.FontSize);
    // Effects past Outline are shown as Outline. The cast needs both enums to have the same order
    // up to there.
    label->SetEffect(static_cast<LabelEffect>(std::min(data.Effect, DialogueInfo::LabelEffect::Outline)),
                     ToStageColor(data.EffectColor), {2, 2});
    _color = ToStageColor(data.DefaultColor);
    _hue = data.Hue;
    _brightness = data.Brightness;
    // Comes after the other three, as it refreshes the label with all of them.
    SetAlpha(data.Alpha);
    GetObject()->SetLocalPosition({data.Pos.x, data.Pos.y, 0});
    GetObject()->SetLocalAngles({0, 0, data.Rotation});
    // An action in an earlier use may have left another scale.
    GetObject()->SetLocalScale({1, 1, 1});
}

void TextObject::SetColor(Color color) {
    _color = color;
    RefreshColor();
}

void TextObject::SetAlpha(float alpha) {
    _alpha = alpha;
    RefreshColor();
}

float TextObject::GetActionStartValue(ActionType type) const {
    switch (type) {
        case ActionType::Alpha: return _alpha;
        case ActionType::Brightness: return _brightness;
        case ActionType::Hue: return _hue;
        default: return 0;
    }
}

void TextObject::SetActionValue(ActionType type, float value) {
    switch (type) {
        case ActionType::Alpha: _alpha = value; break;
        case ActionType::Brightness: _brightness = value; break;
        case ActionType::Hue: _hue = value; break;
        default: return;
    }
    RefreshColor();
}

void TextObject::RefreshColor() {
    // The alpha comes from _alpha alone; that of _color is replaced.
    label->SetColor(GetFinalColor(_color, _hue, _brightness).WithAlpha(_alpha));
}

Color TextObject::GetFinalColor(Color color, float hue, float brightness) {
    // The hue is a part of a full turn, added to the colour's own; 0 leaves the colour as it is.
    if (hue > 0) {
        float value = std::max({color.r, color.g, color.b});
        float range = value - std::min({color.r, color.g, color.b});
        // Pure green has its own hue at 1/3; turned by 0.5 it comes to 5/6, magenta. Grays have no
        // range and stay gray.
        float own = 0;
        if (range > 0 && value == color.r)
            own = (color.g - color.b) / range / 6;
        else if (range > 0)
            own = value == color.g ? (color.b - color.r) / range / 6 + 1 / 3.0f
                                   : (color.r - color.g) / range / 6 + 2 / 3.0f;
        float turned = own + hue;
        // Rounding down brings the hue back between 0 and 1, also from a red whose own hue is
        // negative. Black has the value 0, which must not divide.
        color = Color::FromHue(turned - std::floor(turned), value > 0 ? range / value : 0, value);
    }
    return color * brightness;
}

}  // namespace vyr
