// Ways to find friends: by their name, or with a link that is sent to them.
#pragma once
#include "engine/Component.h"

namespace engine {
class TextInput;
}

namespace vyr {
using namespace engine;

struct WebResponseFriendGetToken;
struct WebResponseFriendSearch;

class LobbyFriendInviteContainer : public Component {
  public:
    void Init();
    void Show();

  private:
    void ClickSearchBtn();
    void ResultFriendSearch(const WebResponseFriendSearch& answer);
    void ClickSendInviteCodeBtn();
    void ResultFriendGetToken(const WebResponseFriendGetToken& answer);

    Child<TextInput> NAMED(friendNameInput);
    Click NAMED(searchButton, &LobbyFriendInviteContainer::ClickSearchBtn);
    Click NAMED(sendInviteCodeButton, &LobbyFriendInviteContainer::ClickSendInviteCodeBtn);
};

}  // namespace vyr
