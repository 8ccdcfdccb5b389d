// What an effect of the interface looks like, by the words in its name.
#pragma once
#include <string_view>

#include "engine/draw/Color.h"
#include "engine/world/EffectShapes.h"

namespace vyr {
using namespace engine;

struct EffectLook {
    EffectShape Shape = EffectShape::Burst;
    Color Tint{1, 0.83f, 0.36f};

    static EffectLook Of(std::string_view fileName, bool isLooping);
};

}  // namespace vyr
