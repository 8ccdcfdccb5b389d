// Several pictures packed into one, without gaps.
//
//   FrameSheet sheet(frames, 2048);
//   sheet.Picture->SavePng(path);
//   sheet.Places[0];    // of the first one: parts of the sheet, from its lower left
#pragma once
#include <memory>
#include <span>
#include <vector>

#include "engine/draw/Color.h"

namespace engine {
class Texture;
}

namespace vyr {
using namespace engine;

struct FrameSheet {
    std::shared_ptr<Texture> Picture;
    std::vector<Rect> Places;

    // Larger ones are scaled down together until they fit.
    FrameSheet(std::span<const std::shared_ptr<Texture>> frames, int mostPixels);
};

}  // namespace vyr
