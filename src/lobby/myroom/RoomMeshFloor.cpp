/*
 * Makes the floor as a diamond of two triangles, whose texture coordinates decide how often the
 * tile repeats.
 */
#include "lobby/myroom/RoomMeshFloor.h"

namespace vyr {

std::shared_ptr<engine::Mesh> RoomMeshFloor::MakeFloorMesh(int tileCnt) {
    auto mesh = std::make_shared<engine::Mesh>();
    mesh->Places = {{0, -0.5f, 0}, {0.5f, 0, 0}, {0, 0.5f, 0}, {-0.5f, 0, 0}};
    mesh->Triangles = {0, 1, 3, 1, 2, 3};
    ChangeTileCnt(*mesh, tileCnt);
    return mesh;
}

void RoomMeshFloor::ChangeTileCnt(engine::Mesh& mesh, int tileCnt) {
    mesh.Uvs.clear();
    // Moves -0.5..0.5 to 0..tileCnt: with 4 tiles the right corner (0.5, 0) gets (4, 2).
    for (const glm::vec3& place : mesh.Places)
        mesh.Uvs.emplace_back((place.x + 0.5f) * float(tileCnt), (place.y + 0.5f) * float(tileCnt));
}

}  // namespace vyr
