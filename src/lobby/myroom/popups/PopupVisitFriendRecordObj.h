// Somebody who has liked the player's room.
#pragma once
#include <functional>

#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class CommonLeaderIcon;
struct MyRoomLikeInstance;

class PopupVisitFriendRecordObj : public Component {
  public:
    // Has to run before Set, which uses the icon made here, and before a click on visit, since
    // calling an empty std::function throws.
    void Init(std::function<void(uint32_t playerId)> visitAction);
    void Set(const MyRoomLikeInstance& like, uint32_t currentVisitPlayerId);

  private:
    void ClickProfileBtn();
    void ClickVisitBtn() { _visitAction(_playerId); }

    // Replaced by each Set, so both buttons act on the player shown last in this row.
    uint32_t _playerId = 0;
    std::function<void(uint32_t)> _visitAction;
    Ref<CommonLeaderIcon> _leaderIcon;

    Child<Object> NAMED(leaderIconObj);
    Child<Label> NAMED(playerNameLabel);
    Child<Label> NAMED(timeLabel);
    Child<Label> NAMED(teamLevelLabel);
    Child<Label> NAMED(teamOverallLabel);
    Click NAMED(profileButton, &PopupVisitFriendRecordObj::ClickProfileBtn);
    Click NAMED(visitButton, &PopupVisitFriendRecordObj::ClickVisitBtn);
};

}  // namespace vyr
