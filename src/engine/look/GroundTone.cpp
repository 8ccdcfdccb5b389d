/*
 * Keeps letters readable on whatever lies behind them. ToneOf sorts the looks into a few tones,
 * ToneAt finds the tone under a point among the brush's recorded grounds, and InkOn exchanges a
 * palette colour that would be lost on that tone.
 */
#include "engine/look/GroundTone.h"

#include "engine/look/Palette.h"
#include "engine/widgets/Brush.h"

namespace engine {

GroundTone ToneOf(const SpriteLook& look) {
    bool isOn = look.State == LookState::On, isTinted = look.Tint != LookTint::None;
    switch (look.Style) {
        case LookStyle::Row:
        case LookStyle::Card: return isOn ? GroundTone::Light : GroundTone::Dark;
        case LookStyle::Paper:
        case LookStyle::Tile:
        case LookStyle::Speech:
        case LookStyle::Field: return GroundTone::Light;
        case LookStyle::Tab:
        // Being chosen or tinted gives these a strong colour; a tag, below, is coloured by its
        // tint alone.
        case LookStyle::Pill: return isOn || isTinted ? GroundTone::Lively : GroundTone::Dark;
        case LookStyle::Tag: return isTinted ? GroundTone::Lively : GroundTone::Dark;
        case LookStyle::Button:
        case LookStyle::Square:
        case LookStyle::Badge:
        case LookStyle::Sign:
        case LookStyle::Scene:
        case LookStyle::Bands:
        case LookStyle::Bubble:
        case LookStyle::Gym:
        case LookStyle::Hall: return GroundTone::Lively;
        case LookStyle::Panel:
        case LookStyle::Well:
        case LookStyle::Popup:
        case LookStyle::PopupHead:
        case LookStyle::Header:
        case LookStyle::Menu:
        case LookStyle::Glass:
        case LookStyle::Currency:
        case LookStyle::Toast:
        case LookStyle::Pager:
        case LookStyle::Dim:
        case LookStyle::Tooltip: return GroundTone::Dark;
        // Looks without a tone of their own leave the ink as it is.
        default: return GroundTone::None;
    }
}

// Only exact palette colours are exchanged, so an ink that code mixed itself passes unchanged.
// Soft becomes 0x47618F on a light ground, White on a lively one, and stays Soft on a dark one.
Color InkOn(GroundTone tone, Color ink) {
    using namespace palette;
    static constexpr std::pair<Color, Color> onLight[] = {{White, Dark},
                                                          {Soft, Color::Hex(0x47618F)},
                                                          {Faint, Color::Hex(0x6A80AC)},
                                                          {Highlight, Color::Hex(0xA85B00)},
                                                          {Gain, Color::Hex(0x0D7A50)},
                                                          {Lack, Color::Hex(0xC0303F)}};
    if (tone == GroundTone::Light) {
        for (auto [usual, dark] : onLight) {
            if (ink == usual) return dark;
        }
    }
    bool isLost = tone == GroundTone::Lively && (ink == Soft || ink == Faint);
    return isLost || (tone == GroundTone::Dark && ink == Dark) ? White : ink;
}

GroundTone Brush::ToneAt(glm::vec2 place) const {
    // Grounds are stored in pixels, so the place has to leave the brush's plane first.
    glm::vec2 pixel = On.ToPixel(place);
    // Backwards, because the ground added last lies on top. The index is lowered after the test,
    // so an empty list ends at once instead of wrapping around.
    for (size_t i = Grounds.size(); i-- > 0;) {
        if (Grounds[i].Place.Contains(pixel.x, pixel.y)) return Grounds[i].Tone;
    }
    return GroundTone::None;
}

}  // namespace engine
