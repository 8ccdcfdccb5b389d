// The player's own room. It is made when its screen first opens, and outlives it: other screens of the lobby
// only hide it. How things are placed stands in MyRoomPlacement.h, all else that a room does in
// RoomManager.h.
//
//   LobbyMyRoom* room = MyRoomWorld::Room();                        // none before its screen was open
//   room->SetObjectClickAction(Bound(this, &LobbyMyRoomUi::ClickMyRoomObject));
//   room->RequestMyRoomObjectTakeReward(0, Bound(this, &Panel::Refresh));  // 0: from all objects
//
// Each request keeps its own end action. It comes last, when the player and the room have changed; a refusal
// shows its text, changes nothing, and the action does not come. The requests stand in
// LobbyMyRoomRequests.cpp.
#pragma once
#include "lobby/myroom/MyRoomPlacement.h"

namespace vyr {

class CommonEffect;
struct MyRoomObjectSetData;
struct MyRoomSetData;

class LobbyMyRoom : public MyRoomPlacement {
  public:
    using Action = std::function<void()>;

    static LobbyMyRoom* MakeNew();  // it survives changes of screens

    RoomRecords Records() const override;
    int32_t GetMyRoomCoin() const override;

    // ---- shown and hidden ----

    void ObjOn();
    void ObjOff();
    void DestroySelf();
    void MySpaceRefresh(uint8_t roomId);
    void UpdateAllObject();                      // in step with their records
    uint8_t GetRoomIdFromCurrentCamera() const;  // the open one in the middle of the screen
    static int32_t GetRoomSetOperatorCount(const MyRoomInstance& room);

    // ---- who is told of touches and changes ----

    // Held for half a second; the finger is still down.
    void SetObjectPressAction(std::function<void(RoomObjectNormal&, int touchId)> action) {
        _objectPressAction = std::move(action);
    }
    void SetObjectClickAction(std::function<void(RoomObjectNormal&)> action) {
        _objectClickAction = std::move(action);
    }
    void SetSpaceClickAction(std::function<void(RoomSpace&)> action) {
        _spaceClickAction = std::move(action);
    }
    void SetDeployRefreshAction(Action action) { _deployRefreshAction = std::move(action); }
    void SetObjectChangeAction(Action action) { _objectChangeAction = std::move(action); }

    // ---- requests ----

    void MyRoomObjectInstall(Action endAction);  // what is being placed, where it is now
    bool IsBackgroundInUse(int32_t objectClassId) const;
    void MyRoomObjectMove(Action endAction);  // the same for what stood there before
    void MyRoomObjectRemove(std::vector<uint64_t> seqList, Action endAction);  // into storage
    void RequestMyRoomObjectTakeReward(uint64_t seq, Action endAction);        // 0: of all objects
    void MyRoomTakeCoin(Action endAction);
    void RoomOpen(uint8_t roomId, Action endAction);  // or rent it for longer
    void RoomOpenFinish(uint8_t roomId, Action endAction);
    void SetMyRoomOperator(const std::vector<MyRoomSetData>& list, Action endAction);
    void SetMyRoomObjectOperator(const std::vector<MyRoomObjectSetData>& list, Action endAction);
    void RequestMyRoomInvenLevelUpStart(int32_t objectClassId, uint8_t nextLevel);
    void RequestMyRoomInvenLevelUpFinish(int32_t objectClassId);
    void ShowRoomOpenEffect(uint8_t roomId);

  protected:
    void TouchCheckDetail(int touchId) override;

  private:
    void TouchObject(RoomObjectNormal& object, int touchId);
    void PlayOperatorEmoticon(RoomOperator& target);

    void ShowInstalled(uint64_t replacedSeq, const MyRoomObjectInstance& record, const Action& endAction);
    void SetBackground(int32_t objectClassId, Action endAction);
    void LayOutAgain();  // after something has come, gone or moved
    void RefreshOpenRoom(uint8_t roomId, bool isFinished);

    std::function<void(RoomObjectNormal&, int)> _objectPressAction;
    std::function<void(RoomObjectNormal&)> _objectClickAction;
    std::function<void(RoomSpace&)> _spaceClickAction;
    Action _deployRefreshAction, _objectChangeAction;
    RoutineHandle _coTouch;
    Ref<CommonEffect> _roomOpenEffect;
};

}  // namespace vyr
