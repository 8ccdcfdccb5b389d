// Face, name and level. The player's own can be changed here; others can be visited, or blocked in the chat.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonLeaderIcon;
class PickButton;
// Named only inside a shared_ptr that is passed by reference, so the full type isn't needed here.
class PlayerTitleItemInstance;
class PopupPlayerProfile;

class PopupPlayerProfileMainProfile : public Component {
  public:
    void Init(PopupPlayerProfile& manager);
    void Set();

  private:
    std::string UserId() const;  // in the chat
    bool IsBlocked() const;
    bool CanVisitRoom() const;
    // Also bound as the change popup's callback, so its parameters have to fit that popup's
    // changed function.
    void RefreshLeaderUnitIcon(int32_t unitClassId, const std::shared_ptr<PlayerTitleItemInstance>& outline);
    void RefreshNickName(const std::string& name);
    void RefreshAlarm();
    void RefreshBanBtn();

    void ClickChangeLeaderUnitBtn();
    void ClickNameChangeBtn();
    void ClickName();
    void ClickBanBtn();
    // The second half of ClickBanBtn, run with the result of the chat login.
    void PlayerBlock(bool isSuccess);
    void ClickRoomBtn();

    // Set in Init and read by Set and most of what follows, so Init has to come first.
    Ref<PopupPlayerProfile> _manager;
    // Made by Init under leaderIconObj, so it is empty until then.
    Ref<CommonLeaderIcon> _leaderIcon;

    Child<Object> NAMED(leaderIconObj);
    Click NAMED(leaderChangeButton, &PopupPlayerProfileMainProfile::ClickChangeLeaderUnitBtn);
    Child<Object> NAMED(contentObj);
    Click NAMED(nameButton, &PopupPlayerProfileMainProfile::ClickName, Inside(contentObj));
    Child<Label> NAMED(nameLabel, Inside(nameButton));
    Click NAMED(nameChangeButton, &PopupPlayerProfileMainProfile::ClickNameChangeBtn, Inside(nameButton));
    Child<Label> NAMED(teamLevelLabel, Inside(contentObj));
    // Holds the room and ban buttons; switching it off hides both, whatever their own state.
    Child<Object> NAMED(otherObj, Inside(contentObj));
    Child<PickButton> NAMED(roomButton, Inside(otherObj));
    Click NAMED(banButton, &PopupPlayerProfileMainProfile::ClickBanBtn, Inside(otherObj));
    Child<Label> NAMED(banLabel, Inside(banButton));
};

}  // namespace vyr
