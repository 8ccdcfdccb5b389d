// The floor of a room from tiles: so many along each side of the picture, of which the floor is cut out.
#pragma once
#include <memory>

#include "engine/world/Mesh.h"

namespace vyr {

namespace RoomMeshFloor {

std::shared_ptr<engine::Mesh> MakeFloorMesh(int tileCnt);
void ChangeTileCnt(engine::Mesh& mesh, int tileCnt);

}  // namespace RoomMeshFloor
}  // namespace vyr
