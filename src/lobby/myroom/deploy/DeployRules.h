// Who can go where in the rooms, and what changes with it.
//
//   if (DeployRules::CanExchange(first, second)) Send(DeployRules::Exchange(first, second));
#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "lobby/myroom/deploy/DeployPlace.h"

namespace vyr {

struct DeployRules {
    using Places = std::vector<DeployPlace>;  // with those who are to be there from now on

    // ---- by hand: two taps ----

    static bool CanExchange(const DeployPlace& first, const DeployPlace& second);
    static Places Exchange(const DeployPlace& first, const DeployPlace& second);

    // ---- by itself: the best of those who are rested ----

    // None: there is room, but nobody else is rested.
    static std::optional<Places> FillRooms();
    static std::optional<Places> FillObjects();

    // ---- who is where ----

    static IUnit* Find(const DeployPlace& place);  // or none
    // Who belongs to the player himself, not only in pieces: coaches, then players.
    static std::vector<IUnit*> Everybody();
    static bool IsTired(const DeployPlace& place, const IUnit& who);  // too tired to earn anything there
    static bool IsRoomExist(const IUnit& who);                        // he sits in a room
    static bool IsSpecialObjectExist(const IUnit& who);               // he works at an object
    static bool IsExistObjectSaveCount(const Places& places);         // goods wait at one of these objects
};

}  // namespace vyr
