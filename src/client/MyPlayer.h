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

// ---- for client/PlayerArrival, which owns them ----

void SetMyPlayer(ClientPlayerInstance* player);
void SetArrivingPlayer(ClientPlayerInstance* player);  // whom the login's own work sees instead
void ForgetPlayer(const ClientPlayerInstance* player);

}  // namespace vyr
