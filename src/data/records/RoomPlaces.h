// Where the objects of a room may stand. Client and server go by the same rules.
//
// A room has 19 x 19 cells. What hangs on a wall has -1 for x (the right wall) or y (the left one), and is
// flipped on the left; its height counts steps up the wall, from 1.
#pragma once
#include <span>

#include "data/records/MyRoomInstances.h"

namespace vyr {

class RoomPlaces {
  public:
    using ObjectType = MyRoomObjectInfo::ObjectType;
    CLASS_ENUM(ObjectLayerType, int32_t, None, Floor, Carpet, Object)  // each holds one thing a cell

    static constexpr int32_t LineCount = 19, LineHeightCount = 10;

    static bool IsWallObject(ObjectType type);
    static bool IsSurface(ObjectType type);  // a floor, wall or background: it stands on no cells
    static ObjectLayerType GetObjectLayerType(ObjectType type);

    // The cells of a room among those of all rooms.
    static QzRect GetSpaceRect(const MyRoomInfo::RoomData& room);
    static bool HasLeftWall(const MyRoomInfo::RoomData& room) { return room.Pos.y == 0; }
    static bool HasRightWall(const MyRoomInfo::RoomData& room) { return room.Pos.x == 0; }

    // An object stands at the largest corner of its rectangle; a flipped one exchanges its sides.
    static QzRect GetObjectRect(const MyRoomObjectInfo& info, Vec2 pos, bool isFlip);
    static int32_t HeightOf(const MyRoomObjectInstance& object, const MyRoomObjectInfo& info);
    static bool IsInside(const QzRect& rect, const QzRect& room);

    // Within its room, and on nothing else of its layer.
    static bool IsPossible(const MyRoomObjectInstance& object,
                           std::span<const std::shared_ptr<MyRoomObjectInstance>> others);
};

}  // namespace vyr
