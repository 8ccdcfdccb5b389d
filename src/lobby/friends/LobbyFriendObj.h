// A friend, or somebody who asks to become one, in a list.
#pragma once
#include <functional>
#include <memory>

#include "core/common/DateTime.h"
#include "data/records/RecordNames.h"
#include "engine/Component.h"
#include "ui/pieces/RowPerson.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonLeaderIcon;

class LobbyFriendObj : public Component {
  public:
    // One shape for friends and for those who ask, so that the list can sort and draw both in the
    // same way.
    struct Entry {
        // Must not be null: Overall, Set and the list's sorting by level dereference it.
        std::shared_ptr<FriendInstance> Player;
        std::shared_ptr<FriendRequestInstance> Request;  // none: it is a friend
        // Filled for friends; a request leaves it false.
        bool IsOnline = false;
        DateTime LatestLogout;  // none known: the year 1

        int32_t Overall() const;  // of the squad
    };
    // removeAction must hold a function, as ClickRemove calls it without a test.
    void Init(std::function<void(const Entry&)> removeAction);
    void Set(const Entry& entry);

  private:
    void SetState();
    void ClickProfile();
    // Passes a copy, because the action could lead to a new Set on this row, which would change
    // _entry while the action still reads its argument.
    void ClickRemove() { _removeAction(Entry(_entry)); }
    void ClickAccept() { Answer(true); }
    void ClickRefuse() { Answer(false); }
    void Answer(bool isAccept);

    // The person shown now. Its shared pointers keep the records alive until the next Set, even if
    // the player's lists drop them.
    Entry _entry;
    RowPerson _person;
    std::function<void(const Entry&)> _removeAction;
    Ref<CommonLeaderIcon> _leaderIcon;

    Child<Object> NAMED(leaderIconObj);
    Child<Label> NAMED(friendName);
    Child<Object> NAMED(stateObj);
    Child<Sprite> NAMED(stateSprite, Inside(stateObj));
    Child<Label> NAMED(friendState, Inside(stateObj));
    Child<Label> NAMED(squadLevel);
    Child<Label> NAMED(squadOverall);
    Click NAMED(profileButton, &LobbyFriendObj::ClickProfile);
    Click NAMED(removeButton, &LobbyFriendObj::ClickRemove);
    Click NAMED(refuseButton, &LobbyFriendObj::ClickRefuse);
    Click NAMED(acceptButton, &LobbyFriendObj::ClickAccept);
};

}  // namespace vyr
