// A player who was found by name, and the request to become friends.
#pragma once
#include "net/web/FriendMessages.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CommonLeaderIcon;

class PopupAddFriend : public PopupBase {
  public:
    using Values = WebResponseFriendSearch;
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void ClickProfileBtn();
    void ClickInviteBtn();

    std::shared_ptr<FriendInstance> _player;
    bool _lock = false;  // the player has asked already
    Ref<CommonLeaderIcon> _leaderIcon;

    Child<Object> NAMED(leaderIconObj);
    Child<Label> NAMED(friendName);
    Child<Label> NAMED(stateLabel);
    Child<Label> NAMED(friendSquadLevel);
    Child<Label> NAMED(friendSquadOverall);
    Click NAMED(profileButton, &PopupAddFriend::ClickProfileBtn);
    Click NAMED(inviteButton, &PopupAddFriend::ClickInviteBtn);
    Child<Label> NAMED(inviteButtonLabel, Inside(inviteButton));
    Click NAMED(closeButton, &PopupAddFriend::Close);
};

}  // namespace vyr
