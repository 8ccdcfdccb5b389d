// Friends and members of the clan, to visit their rooms.
#pragma once
#include <vector>

#include "core/common/DateTime.h"
#include "data/records/RecordNames.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Dropdown;
class Label;
class TouchBox;
}  // namespace engine

namespace vyr {

class CommonLeaderIcon;
class PickButton;
class RowList;
class TabRow;

// What the list tells of a player, whether friend or member.
struct RoomOwner {
    uint32_t PlayerId = 0;
    std::string Name;
    // TotalExp gives the level shown and is also what the order by level compares. Overall is
    // attack plus defence of the deck: 1200 and 900 make 2100.
    int32_t TotalExp = 0, Overall = 0, LeaderUnitClassId = 0;
    std::shared_ptr<PlayerTitleItemInstance> Outline;
    // The latest logout for a friend, but the latest login for a clan member. It is used for
    // sorting and not shown.
    DateTime LastSeen;
    bool IsMyRoomOpen = false;
};

// One row of the list. Init gives it the way to visit, and Set may then fill it with one owner
// after another.
class PopupFriendRoomVisitObj : public Component {
  public:
    void Init(std::function<void(uint32_t playerId)> visit);
    void Set(const RoomOwner& owner, bool isVisited);

  private:
    void ClickVisit();
    void ClickProfile();

    uint32_t _playerId = 0;
    // Kept from Set, so that a click knows whether to visit or to show the toast.
    bool _isClosed = false;
    std::function<void(uint32_t)> _visit;
    Ref<CommonLeaderIcon> _leaderIcon;

    Child<Object> NAMED(leaderIconObj);
    Child<Label> NAMED(playerNameLabel);
    Child<Label> NAMED(teamLevelLabel);
    Child<Label> NAMED(teamOverallLabel);
    Click NAMED(profileBtn, &PopupFriendRoomVisitObj::ClickProfile);
    Child<Object> NAMED(visitObj);
    Child<PickButton> NAMED(visitBtn, Inside(visitObj));
};

class PopupFriendRoomVisit : public PopupBase {
  public:
    // The values serve as positions in the tab row, as those of the order type do in the dropdown,
    // so they must keep the order in which InitDetail adds the texts.
    CLASS_ENUM(FriendRoomVisitTabType, int32_t, Friend, Clan)
    CLASS_ENUM(FriendRoomVisitOrderType, int32_t, Date, Level)
    struct Values {
        uint32_t playerId = 0;  // whose room shows now; 0: the own one
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void AfterCloseDetail() override;

  private:
    FriendRoomVisitTabType Tab() const;
    void Collect();
    void Sort();
    void Refresh();
    void ChangeOrder();
    void ClickOrder();
    void ClickVisit(uint32_t playerId);

    // The list compares its playerId with each owner to find the room already shown.
    Values _values;
    bool _isDescending = true;
    uint32_t _visitId = 0;  // when it has closed
    // Filled anew by each Refresh; no reference into it may be kept beyond that.
    std::vector<RoomOwner> _owners;

    Child<TabRow> NAMED(tabs);
    Child<Label> NAMED(friendCountLabel);
    Child<Dropdown> NAMED(orderType);
    Click NAMED(orderBtn, &PopupFriendRoomVisit::ClickOrder);
    Child<Label> NAMED(orderLabel, Inside(orderBtn));
    Child<RowList> NAMED(list);
    Click NAMED(closeButton, &PopupFriendRoomVisit::Close);
};

}  // namespace vyr
