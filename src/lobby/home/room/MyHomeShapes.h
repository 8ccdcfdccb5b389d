// What the home's room is made of, as long as it has no models of its own: boxes in plain colours.
#pragma once
#include <memory>
#include <string_view>

#include "engine/world/Mesh.h"

namespace vyr {
using namespace engine;

namespace MyHomeShapes {

// A floor with a court in its middle, and the two walls that face the camera. The room reaches from -width to
// width + 1 along the court, and from -length to length + 1 across.
std::shared_ptr<Mesh> MakeRoom(int32_t width, int32_t length);

// By the name of its file. It stands on the cells to the right of and behind its place.
std::shared_ptr<Mesh> MakeFurniture(std::string_view name, int32_t width, int32_t length);

// Bands of blue, 2 units high, behind everything.
std::shared_ptr<Mesh> MakeSky();

}  // namespace MyHomeShapes
}  // namespace vyr
