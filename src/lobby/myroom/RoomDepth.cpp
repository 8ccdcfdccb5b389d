#include "lobby/myroom/RoomDepth.h"

#include <algorithm>

#include "lobby/myroom/RoomManager.h"
#include "lobby/myroom/RoomObjectBase.h"

namespace vyr {

namespace {

using Piece = Ref<RoomObjectBase>;
using Objects = std::vector<Piece>;

bool IsBehind(const Piece& a, const Piece& b) {
    return RoomGeometry::IsFrontRect(a->ObjectRect(), b->ObjectRect());
}

// Right in front of all that lies behind it.
float DepthAmong(const Objects& placed, const Piece& object) {
    float depth = -1;
    for (const Piece& other : placed) {
        if (IsBehind(other, object)) depth = std::max(depth, other->DepthPoint());
    }
    return depth + 1;
}

// Makes room at that depth. Answers what now lies too far back.
Objects MoveForward(const Objects& placed, const Piece& object, float depth) {
    Objects tooFarBack;
    for (const Piece& other : placed) {
        if (other->DepthPoint() >= depth)
            other->SetDepthPoint(other->DepthPoint() + 1);
        else if (IsBehind(object, other))
            tooFarBack.push_back(other);
    }
    return tooFarBack;
}

}  // namespace

void OrderByDepth(std::vector<Ref<RoomObjectBase>>& objects) {
    Objects placed;
    // Two that overlap would be put behind each other for ever.
    size_t movesLeft = objects.size() * objects.size();
    for (size_t i = 0; i < objects.size(); i++) {
        Piece object = objects[i];
        float depth = DepthAmong(placed, object);
        object->SetDepthPoint(depth);
        Objects again = MoveForward(placed, object, depth);
        if (again.size() > movesLeft) again.clear();
        movesLeft -= again.size();
        for (const Piece& other : again) {
            std::erase(placed, other);
            std::erase(objects, other);
        }
        i -= again.size();
        for (const Piece& other : again) objects.insert(objects.begin() + long(i) + 1, other);
        placed.push_back(object);
    }
}

}  // namespace vyr
