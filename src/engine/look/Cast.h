// People on pictures of the interface, by the names of their groups: "people/ace" in assets/looks.txt.
#pragma once
#include <string_view>

#include "engine/draw/Color.h"

namespace engine {

struct Brush;

bool HasGroup(std::string_view name);
// They stand on the lower edge, in the middle, and are as large as fits.
void DrawGroup(const Brush& brush, Rect area, std::string_view name, bool isGrey = false);

}  // namespace engine
