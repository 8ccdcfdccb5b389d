// Gives the signed-in player what the server sends unasked. What it changes is told in client/answers.
#pragma once

namespace vyr {

class NetworkManager;

void TakePlayerPushes(NetworkManager& net);

}  // namespace vyr
