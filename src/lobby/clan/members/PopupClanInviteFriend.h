// A player who was found by name, and the invitation to the clan.
#pragma once
#include "net/web/FriendMessages.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CommonLeaderIcon;

class PopupClanInviteFriend : public PopupBase {
  public:
    struct Values {
        WebResponseFriendSearch found;
        std::function<void(int32_t error)> failed;  // the clan's page can't go on
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void ClickInviteBtn();
    void ResultClanInviteRequest();
    void ErrorClanInviteRequest(int32_t error);
    void Tell(const std::string& text);

    Values _values;
    Ref<CommonLeaderIcon> _leaderIcon;

    Child<Object> NAMED(leaderIconObj);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(dateLabel);
    Child<Label> NAMED(levelLabel);
    Child<Label> NAMED(atkLabel);
    Child<Label> NAMED(defLabel);
    Click NAMED(inviteButton, &PopupClanInviteFriend::ClickInviteBtn);
    Click NAMED(closeButton, &PopupClanInviteFriend::Close);
};

}  // namespace vyr
