// The clan's tab of the chat: the board of the player's clan, or the invitations of who is in none.
#pragma once
#include <functional>
#include <string>

#include "engine/Component.h"

namespace vyr {
using namespace engine;

class PopupChat;
class PopupChatClanInvite;
class PopupChatClanMemo;

class PopupChatClan : public Component {
  public:
    void Init(PopupChat& manager);
    void Show();
    void Hide();
    void Write(const std::string& text, std::function<void()> sent);
    // An error of the web service. Some mean that the player is no longer in the clan.
    void ShowError(int32_t error);

  private:
    void Refresh();
    void RefreshView();

    Ref<PopupChat> _manager;

    Child<PopupChatClanInvite> NAMED(clanInvite, StartsOff);
    Child<PopupChatClanMemo> NAMED(clanMemo, StartsOff);
};

}  // namespace vyr
