#include "client/MyPlayer.h"

namespace vyr {

static ClientPlayerInstance* signedIn = nullptr;

ClientPlayerInstance* MyPlayer() { return signedIn; }
void SetMyPlayer(ClientPlayerInstance* player) { signedIn = player; }

}  // namespace vyr
