// Where things lie in a room: cells, layers and heights.
//
// Cell x runs down to the left, y down to the right. The room lies in the x-z plane, seen from far above: z
// is up on the screen, and what is drawn later is higher. One world unit is 100 pixels.
#pragma once
#include <glm/vec3.hpp>

#include "data/records/RoomPlaces.h"

namespace vyr {
using namespace engine;

class RoomGeometry : public RoomPlaces {
  public:
    static constexpr float HeightGap = 10;
    static constexpr float OneHeight = 0.174f;  // a step up the wall
    static constexpr float OneFloorCellHalfHeight = 0.09473684f;
    static constexpr glm::vec3 MoveVectorX{-0.1894737f, 0, -0.0947368f};  // to the next cell
    static constexpr glm::vec3 MoveVectorY{0.1894737f, 0, -0.0947368f};

    static glm::vec3 GetWorldPosition(float x, float y);      // the middle of a cell
    static glm::vec3 GetWallWorldPosition(float x, float y);  // above the floor's edge; one of both is -1
    static Vec2 GetCoordinatePosition(glm::vec3 position);

    static Vec2 GetFocusPos(const MyRoomObjectInfo& info,
                            bool isFlip);  // from the cell to the picture's middle
    static bool IsFrontRect(const QzRect& source, const QzRect& target);

    static float GetObjLayerStartHeight(ObjectType type);
    static float GetHeight(float zPos, ObjectType type);

    // ---- nobody uses these so far ----

    static bool IsBackRect(const QzRect& source, const QzRect& target) { return IsFrontRect(target, source); }
};

}  // namespace vyr
