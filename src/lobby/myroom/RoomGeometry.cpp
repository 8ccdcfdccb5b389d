/*
 * Turns cells into places in the world and back, and gives a piece the height by which it is drawn
 * over or under others.
 */
#include "lobby/myroom/RoomGeometry.h"

#include <cmath>

namespace vyr {

using Layer = RoomGeometry::ObjectLayerType;

glm::vec3 RoomGeometry::GetWorldPosition(float x, float y) { return x * MoveVectorX + y * MoveVectorY; }

glm::vec3 RoomGeometry::GetWallWorldPosition(float x, float y) {
    // The axis that is -1 tells which edge is meant; with neither at -1 the answer is the zero
    // vector.
    if (x == -1) return (y + 0.5f) * MoveVectorY + glm::vec3(0, 0, OneFloorCellHalfHeight);
    if (y == -1) return (x + 0.5f) * MoveVectorX + glm::vec3(0, 0, OneFloorCellHalfHeight);
    return glm::vec3(0);
}

// Both axes go equally far down, and to opposite sides.
Vec2 RoomGeometry::GetCoordinatePosition(glm::vec3 position) {
    // Height on the screen gives x + y, the sideways place y - x: cell (3, 1) has 4 and -2, so (4
    // + 2) / 2 and (4 - 2) / 2.
    float sum = position.z / MoveVectorX.z, difference = position.x / MoveVectorY.x;
    return {std::nearbyint((sum - difference) / 2), std::nearbyint((sum + difference) / 2)};
}

Vec2 RoomGeometry::GetFocusPos(const MyRoomObjectInfo& info, bool isFlip) {
    return {info.FocusPos.x * (isFlip ? -0.01f : 0.01f), info.FocusPos.y * 0.01f};
}

bool RoomGeometry::IsFrontRect(const QzRect& source, const QzRect& target) {
    return source.xMin() <= target.xMax() - 1 && source.yMin() <= target.yMax() - 1;
}

float RoomGeometry::GetObjLayerStartHeight(ObjectType type) {
    Layer layer = GetObjectLayerType(type);
    return layer == Layer::Object ? 2 : (layer == Layer::Carpet ? 1 : 0);
}

float RoomGeometry::GetHeight(float zPos, ObjectType type) {
    // Cells further down have a lower z and so lie higher: at z -0.3 a piece in the Object layer
    // gets 2 + 3 = 5.
    return GetObjLayerStartHeight(type) - HeightGap * zPos;
}

}  // namespace vyr
