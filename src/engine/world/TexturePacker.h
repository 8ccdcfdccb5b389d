// Puts many pictures into one.
#pragma once
#include <memory>
#include <span>
#include <vector>

#include "engine/draw/Color.h"

namespace engine {

class Texture;

struct PackedTextures {
    std::shared_ptr<Texture> Sheet;
    std::vector<Rect> Places;  // of each, as parts of the sheet from its lower left corner
};

// As small as it gets, and at most `largest` pixels on a side: all are made smaller together when they don't
// fit.
PackedTextures PackTextures(std::span<const std::shared_ptr<const Texture>> pictures, int padding = 0,
                            int largest = 2048);

}  // namespace engine
