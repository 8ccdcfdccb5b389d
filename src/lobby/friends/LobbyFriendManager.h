// The player's friends, ways to find more, and who asks to become one.
#pragma once
#include "lobby/shell/LobbyScene.h"

namespace vyr {

class LobbyFriendFriendContainer;
class LobbyFriendInviteContainer;
class TabRow;

class LobbyFriendManager : public LobbyScene {
  public:
    // The values are the tabs' positions: Friend 0, Invite 1, Add 2. Add lists the requests that
    // others have sent.
    CLASS_ENUM(TabType, int32_t, Friend, Invite, Add)

    SceneType Type() const override { return SceneType::LobbyFriend; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "FRIENDS"; }
    HelpType GetHelpType() const override { return HelpType::Friend; }
    void InitDetail() override;
    // Starts from the Friend tab again whenever it is called, whichever tab was open before.
    void SetBaseDetail() override;

  private:
    void UpdateTab(int tab);
    void RefreshRequestCount();

    Child<TabRow> NAMED(tabs, Inside(rootObj));
    Child<LobbyFriendFriendContainer> NAMED(friendContainer, Inside(rootObj));
    // Starts off to match the first tab; from then on UpdateTab keeps exactly one of the two
    // containers on.
    Child<LobbyFriendInviteContainer> NAMED(inviteContainer, Inside(rootObj), StartsOff);
};

}  // namespace vyr
