// One short text in an area, smaller when it does not fit.
#pragma once
#include <string_view>

#include "engine/draw/Color.h"

namespace engine {

struct Brush;

struct Lettering {
    int FontSize;  // at most
    Color Ink;
    Color Outline{0, 0, 0, 0};
    float OutlineWidth = 3;
    int Alignment = 0;  // -1 left, 0 middle, 1 right
    bool IsBold = true;
};
void DrawLetters(const Brush& brush, Rect area, std::string_view text, const Lettering& lettering);

}  // namespace engine
