// The login to the game's server: the account, then everything that a player owns, then what each day brings.
#pragma once
#include <functional>

#include "data/enums/GameEnums.h"
#include "data/enums/ResultCode.h"

namespace vyr {

class SignManager {
  public:
    static bool IsSignedIn();  // from the first login to the next restart
    // All records are there. False also while a lost connection is being restored.
    static bool IsLoginComplete();
    // False also where nobody plays: tools show matches, too.
    static bool IsSigningIn() { return IsSignedIn() && !IsLoginComplete(); }
    static void SetLoginComplete(bool isComplete);

    // With the account that is stored on this device. Exactly one of the two is called, but for a ban, which
    // only leaves a restart.
    static void Login(LoginType type, std::function<void()> successAction,
                      std::function<void(ResultCode)> failAction);
    static void SignOut();

    static void RejoinBattle(uint32_t battleId);  // a match that went on without its player
    static bool IsRejoiningBattle();              // from the login until that is answered
};

}  // namespace vyr
