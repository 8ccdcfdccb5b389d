// The login to the game's server: the account, then everything that a player owns, then what each day brings.
#pragma once
#include <functional>
#include <string>

#include "data/enums/GameEnums.h"
#include "data/enums/ResultCode.h"

namespace vyr {

class SignManager {
  public:
    static SignManager* GetInstance();  // none while nobody is signed in

    static bool IsLoginComplete();  // false also while a lost connection is being restored
    static void SetLoginComplete(bool isComplete);

    // Exactly one of the two is called. Refusals that end the game, such as a ban, tell the player
    // themselves.
    static void Login(LoginType type, std::function<void()> successAction,
                      std::function<void(ResultCode)> failAction);
};

}  // namespace vyr
