// What lies over another player's room. It can be hidden, to look at the room alone.
#pragma once
#include <memory>

#include "core/common/DateTime.h"
#include "engine/Component.h"
#include "lobby/myroom/visit/RoomVisits.h"

namespace engine {
class Label;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonLeaderIcon;
class LobbyFriendRoomManager;
class PickButton;
struct Gains;
struct ResponseMyRoomGiveLike;
struct WebResponseMyRoomGetFriendInfo;

// The manager calls Init first, then TouchCheck at each press, RefreshLikeBtn when the day changes
// and ShowSurroundings when the lobby's base is set.
class LobbyFriendRoomUi : public Component {
  public:
    // None lets the like go out; each other value has a toast of its own in ClickLikeBtn.
    CLASS_ENUM(LockLikeType, int32_t, None, Count, Already, NotOpenRoom, Nobody)

    void Init(LobbyFriendRoomManager& manager, std::shared_ptr<const WebResponseMyRoomGetFriendInfo> room);
    // Call it after a change to anything FindLikeLock reads, as the button does not watch for it.
    void RefreshLikeBtn();
    void TouchCheck(int touchId);

    bool IsOnlyShow() const { return _isOnlyShow; }
    void ShowNormal() { SetOnlyShow(false); }
    void ShowSurroundings();  // what of the lobby stands around it

  private:
    void SetOnlyShow(bool isOnlyShow);
    LockLikeType FindLikeLock() const;
    void ClickLikeBtn();
    void ResultLike(const ResponseMyRoomGiveLike& answer, const Gains& gains);
    void ClickProfileBtn();

    Ref<LobbyFriendRoomManager> _manager;
    // Stays 0 if the answer has no owner, which locks the likes and hides the profile.
    uint32_t _playerId = 0;
    DateTime _likeDate;  // when the player liked this room last
    bool _isOnlyShow = false;
    // Kept so that the next touch can stop a check still running.
    RoutineHandle _coTouchCheck;

    Child<Object> NAMED(normalObj);
    Click NAMED(profileBtn, &LobbyFriendRoomUi::ClickProfileBtn, Inside(normalObj));
    Child<Object> NAMED(leaderIconObj, Inside(profileBtn));
    Child<Label> NAMED(playerNameLabel, Inside(profileBtn));
    Child<Label> NAMED(totalLikeCountLabel, Inside(profileBtn));
    // This button lies in normalObj and vanishes with it, so the way back is a tap on the room or
    // the lobby's step back.
    Click NAMED(showModeBtn, [this] { SetOnlyShow(true); }, Inside(normalObj));
    Click NAMED(randomVisitBtn, [] { RoomVisits::VisitRandom(); }, Inside(normalObj));
    // The id goes along so that the list offers no visit to the room already shown.
    Click NAMED(friendVisitBtn, [this] { RoomVisits::ShowFriends(_playerId); }, Inside(normalObj));
    Click NAMED(friendRecordBtn, [this] { RoomVisits::ShowRecord(_playerId); }, Inside(normalObj));
    Child<Label> NAMED(todayLikeCountLabel, Inside(normalObj));
    Child<PickButton> NAMED(likeBtn, Inside(normalObj));
    Child<Object> NAMED(closedObj, Inside(normalObj));  // nobody's room
};

}  // namespace vyr
