/*
 * Holds bare pointers to the players that PlayerArrival owns, and picks the one to show.
 */
#include "client/MyPlayer.h"

#include "net/LoginWork.h"

namespace vyr {

static ClientPlayerInstance* signedIn = nullptr;
static ClientPlayerInstance* arriving = nullptr;

// The arriving player is seen only while LoginWork is on.
ClientPlayerInstance* MyPlayer() { return arriving && LoginWork::IsOn() ? arriving : signedIn; }
void SetMyPlayer(ClientPlayerInstance* player) { signedIn = player; }
void SetArrivingPlayer(ClientPlayerInstance* player) { arriving = player; }

void ForgetPlayer(const ClientPlayerInstance* player) {
    if (signedIn == player) signedIn = nullptr;
    if (arriving == player) arriving = nullptr;
}

}  // namespace vyr
