/*
 * Shows a room floor whose mesh and texture follow the number in a chooser. Each step compares the
 * chooser's count with the last one applied.
 */
#include "tools/testscenes/TestDrenkManager.h"

#include "core/common/Log.h"
#include "engine/draw/Texture.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"
#include "lobby/myroom/RoomMeshFloor.h"
#include "ui/InterfaceCamera.h"
#include "ui/ResourceManager.h"
#include "ui/pieces/CountChooser.h"

COMPONENT(vyr::TestDrenkManager)

namespace vyr {

void TestDrenkManager::OnReady() {
    meshRenderer->Mesh = RoomMeshFloor::MakeFloorMesh(_currentTileCnt);
    tileCnt->Set(4, 30);
}

void TestDrenkManager::OnStep() {
    // Without this the mesh and the texture would be set anew in every step.
    if (tileCnt->Count() == _currentTileCnt) return;
    _currentTileCnt = tileCnt->Count();
    Log::Info("tileCnt " + std::to_string(_currentTileCnt));
    ChangeTileCnt();
}

void TestDrenkManager::ChangeTileCnt() {
    std::string path = "MyRoomFloorTexture/myroomfloortexture_101";
    RoomMeshFloor::ChangeTileCnt(*meshRenderer->Mesh, _currentTileCnt);
    // The texture depends on parity: 7 tiles take "_odd", 8 take "_even".
    meshRenderer->OwnMaterial().SetMainTexture(
        ResourceManager::GetExternalTexture(path + (_currentTileCnt % 2 == 1 ? "_odd" : "_even")));
}

}  // namespace vyr
