// The player's friends, or those who ask to become one, in the order that the player likes.
#pragma once
#include <vector>

#include "core/common/Enum.h"
#include "lobby/friends/LobbyFriendObj.h"

namespace engine {
class Panel;
class Sprite;
}  // namespace engine

namespace vyr {

class RowList;
class TabRow;

class LobbyFriendFriendContainer : public Component {
  public:
    // The values double as tab indexes in filters, so a new member also needs a text named after
    // it with "Title" at the end.
    CLASS_ENUM(SortFilter, int32_t, SquadLevel, SquadOverall, LastLogout)

    void Init();
    // Needs Init before it and a player who is signed in; each call goes back to squad level,
    // descending.
    void Show(bool isRequests);

  private:
    using Entry = LobbyFriendObj::Entry;

    std::vector<Entry> FindEntries() const;
    void RefreshSortFriendList();
    // True after Show or a change of order, false when news redraws the same order.
    void ShowList(bool refreshPosition);
    void ClickFilterBtn();
    void ClickFilter(int filter);
    void ClickOrderBtn();
    void RefreshOrder();
    void ClickRemove(const Entry& entry);

    bool _isRequests = false;
    SortFilter _currentSortFilter{};
    bool _orderByDescending = true;
    // What the rows show now, in sorted order. The shared pointers keep a record alive even after
    // it has left the player's lists.
    std::vector<Entry> _entries;

    Child<Label> NAMED(friendCountLabel);
    Child<Label> NAMED(friendGetRequestCountLabel);
    Click NAMED(filterButton, &LobbyFriendFriendContainer::ClickFilterBtn);
    Child<Label> NAMED(sortFilterLabel, Inside(filterButton));
    Click NAMED(orderButton, &LobbyFriendFriendContainer::ClickOrderBtn);
    Child<Sprite> NAMED(orderSprite, Inside(orderButton));
    Child<Label> NAMED(sortRuleLabel, Inside(orderButton));
    Child<RowList> NAMED(friendList);
    Child<Panel> NAMED(filterPanelObj, StartsOff);
    // Lies inside the panel, so it can be tapped just while the panel is open.
    Click NAMED(filterBlind, &LobbyFriendFriendContainer::ClickFilterBtn, Inside(filterPanelObj));
    Child<TabRow> NAMED(filters, Inside(filterPanelObj));
};

}  // namespace vyr
