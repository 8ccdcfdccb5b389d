// The signed-in player, for rules and screens; none before the login.
//
//   for (const auto& [id, unit] : MyPlayer()->UnitList) …
//
// A new login replaces the player under open screens. So nobody keeps it, or a part of it, over a frame, a
// request or a popup: remember the id of a record, and look it up again.
#pragma once

namespace vyr {

class ClientPlayerInstance;

ClientPlayerInstance* MyPlayer();
// Whoever signs in owns the player. One that is destroyed is no longer the signed-in one.
void SetMyPlayer(ClientPlayerInstance* player);

}  // namespace vyr
