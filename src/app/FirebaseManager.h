// Invitations to become friends, as links that open the game.
#pragma once
#include <functional>
#include <string>

namespace vyr {

class FirebaseManager {
  public:
    static void SharedToken(const std::string& token);
    static void SetReceivedLink(std::string link);  // with which the game was opened
    // Accepts the invitation that waits, if there is one. `endAction` is called in any case.
    static void ProcessReceivedToken(std::function<void()> endAction);
};

}  // namespace vyr
