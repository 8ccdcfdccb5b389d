// Finds a player by name, to invite him to the clan.
#pragma once
#include "engine/Component.h"

namespace engine {
class TextInput;
}

namespace vyr {
using namespace engine;

class LobbyClanManager;
struct WebResponseFriendSearch;

class LobbyClanWithClanShowTypeMemberInvite : public Component {
  public:
    void Init(LobbyClanManager& manager);

  private:
    void ClickSearchBtn();
    void ResultFriendSearch(const WebResponseFriendSearch& answer);

    Ref<LobbyClanManager> _manager;

    Child<TextInput> NAMED(nickNameInput);
    Click NAMED(searchButton, &LobbyClanWithClanShowTypeMemberInvite::ClickSearchBtn);
};

}  // namespace vyr
