// Tells the OnceRequestManager what can be fetched once a login. What the answers change in the player is
// told in client/answers.
#pragma once

namespace vyr {

class OnceRequestManager;

void AddPlayerFetches(OnceRequestManager& once);

}  // namespace vyr
