/*
 * Reads colours from hex digits, makes them from a hue or a name, and cuts and joins rectangles.
 * The functions share no state: FromHex adds an exception to TryFromHex, and FromName ends in
 * FromHue.
 */
#include "engine/draw/Color.h"

#include <algorithm>

#include "core/common/Errors.h"

namespace engine {

static int HexDigit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    return -1;
}

std::optional<Color> Color::TryFromHex(std::string_view text) {
    if (text.size() != 6 && text.size() != 8) return std::nullopt;
    // Opacity starts at 1, so six digits give an opaque colour.
    float parts[4] = {0, 0, 0, 1};
    for (size_t i = 0; i < text.size() / 2; i++) {
        int high = HexDigit(text[2 * i]), low = HexDigit(text[2 * i + 1]);
        if (high < 0 || low < 0) return std::nullopt;
        parts[i] = float(high * 16 + low) / 255;
    }
    return Color{parts[0], parts[1], parts[2], parts[3]};
}

Color Color::FromHex(std::string_view text) {
    std::optional<Color> color = TryFromHex(text);
    if (!color) throw FormatError("\"" + std::string(text) + "\" is no colour (RRGGBB or RRGGBBAA)");
    return *color;
}

// The channels follow one curve at different shifts. Hue 0 gives k = 5, 3 and 1: red stays at
// value, the other two drop by the saturation.
Color Color::FromHue(float hue, float saturation, float value) {
    auto channel = [&](float shift) {
        float k = std::fmod(shift + hue * 6, 6.0f);
        return value - value * saturation * std::clamp(std::min(k, 4 - k), 0.0f, 1.0f);
    };
    return {channel(5), channel(3), channel(1)};
}

// One hash supplies three independent choices: 360 hues, four saturations up to 0.75 and four
// brightnesses up to 0.69.
Color Color::FromName(std::string_view name) {
    uint32_t hash = 2166136261u;
    for (unsigned char c : name) hash = (hash ^ c) * 16777619u;
    hash ^= hash >> 15;
    return FromHue(float(hash % 360) / 360, 0.45f + float(hash / 360 % 4) * 0.1f,
                   0.45f + float(hash / 1440 % 4) * 0.08f);
}

Rect Intersect(Rect a, Rect b) {
    float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(0.0f, std::min(a.Right(), b.Right()) - x),
            std::max(0.0f, std::min(a.Top(), b.Top()) - y)};
}

Rect Unite(Rect a, Rect b) {
    // Even an empty rectangle has a corner, which would stretch the result.
    if (a.IsEmpty()) return b;
    if (b.IsEmpty()) return a;
    float x = std::min(a.x, b.x), y = std::min(a.y, b.y);
    return {x, y, std::max(a.Right(), b.Right()) - x, std::max(a.Top(), b.Top()) - y};
}

}  // namespace engine
