// A place where one of those who walk about can sit down for a while.
#pragma once
#include <vector>

#include "engine/Ref.h"
#include "lobby/myroom/RoomGeometry.h"

namespace vyr {
using namespace engine;

class RoomManager;
class RoomObjectNormal;

struct RoomSeat {
    Ref<RoomObjectNormal> Object;
    size_t Index = 0;

    bool IsThere() const;  // nobody has taken the furniture away or carries it, and the room is open
    glm::vec3 Place() const;
    Vec2 Cell() const;
    friend bool operator==(const RoomSeat&, const RoomSeat&) = default;

    // Those that nobody uses, within so many world units of a place.
    static std::vector<RoomSeat> FindFree(const RoomManager& manager, glm::vec3 place, float reach);
};

}  // namespace vyr
