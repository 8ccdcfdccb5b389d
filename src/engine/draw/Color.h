// A colour with opacity, and a rectangle: what everything that is drawn speaks of.
#pragma once
#include <cstdint>
#include <optional>
#include <string_view>

namespace engine {

struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    static constexpr Color Grey(float v, float a = 1) { return {v, v, v, a}; }
    static constexpr Color Hex(uint32_t rgb, float a = 1) {  // 0xRRGGBB
        return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, a};
    }
    static Color FromHex(std::string_view text);  // "RRGGBB" or "RRGGBBAA"; FormatError
    static std::optional<Color> TryFromHex(std::string_view text);
    static Color FromHue(float hue, float saturation, float value);  // each from 0 to 1
    // Always the same for a name, and dark enough for white letters.
    static Color FromName(std::string_view name);

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    // As bright as before, but a little darker: things that can't be used look like that.
    constexpr Color ToGrey() const { return Grey((r * 0.3f + g * 0.59f + b * 0.11f) * 0.85f, a); }
    friend constexpr Color operator*(Color x, Color y) {
        return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a};
    }
    friend constexpr Color operator*(Color x, float s) { return {x.r * s, x.g * s, x.b * s, x.a * s}; }
    friend constexpr Color operator+(Color x, Color y) {
        return {x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a};
    }
    friend constexpr Color operator-(Color x, Color y) {
        return {x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a};
    }
    friend constexpr bool operator==(Color, Color) = default;
};

constexpr Color Lerp(Color from, Color to, float t) { return from + (to - from) * t; }

// Minimum corner and size. In pictures y grows downwards, in the world and between widgets upwards.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    constexpr float Right() const { return x + width; }
    constexpr float Top() const { return y + height; }
    constexpr bool Contains(float px, float py) const {
        return px >= x && px < x + width && py >= y && py < y + height;
    }
    constexpr bool IsEmpty() const { return width <= 0 || height <= 0; }
    friend constexpr bool operator==(Rect, Rect) = default;
};

Rect Intersect(Rect a, Rect b);  // empty when they don't meet
Rect Unite(Rect a, Rect b);      // around both; an empty one adds nothing

}  // namespace engine
