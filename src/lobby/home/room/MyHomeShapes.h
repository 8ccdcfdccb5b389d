// The sky behind the home's hall, and boxes for furniture that its picture does not show.
#pragma once
#include <memory>
#include <string_view>

#include "engine/world/Mesh.h"

namespace vyr {
using namespace engine;

namespace MyHomeShapes {

// A box on the cells to the right of and behind its place. Nothing for a piece without a name: the hall's
// picture shows it.
std::shared_ptr<Mesh> MakeFurniture(std::string_view name, int32_t width, int32_t length);

// Bands of blue, 2 units high, behind everything.
std::shared_ptr<Mesh> MakeSky();

}  // namespace MyHomeShapes
}  // namespace vyr
