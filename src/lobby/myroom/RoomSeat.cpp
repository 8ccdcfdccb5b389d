/*
 * Works out where the seats of furniture lie and which of them are free near a place. FindFree
 * pairs every object with each of its seat indexes, then drops the pairs that a figure holds, that
 * are not there, or that are too far away.
 */
#include "lobby/myroom/RoomSeat.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "lobby/myroom/RoomManager.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/RoomOperator.h"

namespace vyr {

bool RoomSeat::IsThere() const {
    return Object && Object->CurrentShowType() == RoomObjectNormal::ShowType::Show && Object->IsInOpenRoom();
}

Vec2 RoomSeat::Cell() const {
    // Seats are offsets back from Pos, and a flip swaps their axes: Pos (10, 8) with seat (1, 2)
    // is cell (9, 6), flipped (8, 7).
    Vec2 back = Object->Info().Seats[Index];
    return Object->Pos() - (Object->IsFlip() ? Vec2(back.y, back.x) : back);
}

glm::vec3 RoomSeat::Place() const {
    Vec2 cell = Cell();
    return RoomGeometry::GetWorldPosition(cell.x, cell.y);
}

std::vector<RoomSeat> RoomSeat::FindFree(const RoomManager& manager, glm::vec3 place, float reach) {
    std::vector<RoomSeat> seats;
    for (const Ref<RoomObjectNormal>& object : manager.ObjectList()) {
        for (size_t i = 0; i < object->Info().Seats.size(); i++) {
            RoomSeat seat{object, i};
            bool isTaken = std::ranges::any_of(manager.OperatorList(), [&](const Ref<RoomOperator>& figure) {
                return figure->Seat() == seat;
            });
            // Height is left out of the distance below.
            glm::vec3 way = seat.Place() - place;
            if (!isTaken && seat.IsThere() && glm::length(glm::vec2(way.x, way.z)) <= reach)
                seats.push_back(seat);
        }
    }
    return seats;
}

}  // namespace vyr
