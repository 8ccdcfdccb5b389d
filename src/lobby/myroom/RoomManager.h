// A personal room: its spaces, the objects in them, and those who walk about. Whose it is say those who
// derive from it: LobbyMyRoom the player's own, LobbyFriendRoom that of a friend.
//
//   room->Init();                                        // once: builds all that the records tell
//   room->SetStateType(RoomManager::ShowStateType::Normal);
//   room->SetCameraFocusByRoom(2, 0.25f);                // 0: all rooms
//   room->TimerRefresh();                                // once a second
//   room->TouchCheck(touchId);                           // a finger has come down behind all widgets
//   room->GetObject(seq)->Obj()->SaveCount;              // a piece of furniture, and its record
#pragma once
#include <functional>
#include <vector>

#include "engine/Component.h"
#include "lobby/myroom/RoomCells.h"
#include "lobby/myroom/RoomGeometry.h"
#include "lobby/myroom/RoomRecords.h"

namespace vyr {

class RoomBackground;
class RoomCamera;
class RoomObjectBase;
class RoomObjectNormal;
class RoomOperator;
class RoomSpace;

class RoomManager : public Component, public RoomGeometry {
  public:
    CLASS_ENUM(ShowStateType, int32_t, Normal, FocusRoom, Install)
    CLASS_ENUM(TimerRefreshType, int32_t, None, SpaceLockCheck, MyRoomObjectRewardStopCheck, All)
    using ObjectAction = std::function<void(RoomObjectNormal&)>;
    using OperatorAction = std::function<void(RoomOperator&)>;

    // ---- whose room it is ----

    virtual RoomRecords Records() const = 0;
    virtual int32_t GetMyRoomCoin() const { return 0; }
    void Init();
    void SetPlayer();  // there are new records: what has none goes, what is new comes

    // ---- spaces ----

    const std::vector<Ref<RoomSpace>>& RoomList() const { return _roomList; }
    RoomSpace* GetSpace(int32_t roomId) const;  // or none
    void RefreshSpaceAll();
    void SpaceLockCheck();
    void RefreshMyRoomObjectLockStateColor();

    // ---- objects ----

    using Component::GetObject;
    const std::vector<Ref<RoomObjectNormal>>& ObjectList() const { return _objectList; }
    RoomObjectNormal* GetObject(uint64_t seq) const;  // or none
    // None for what stands on no cells, and for a record that can't be right.
    RoomObjectNormal* MakeObject(const MyRoomObjectInstance& record);
    void RemoveObject(uint64_t seq);
    void RefreshTotalCell();
    void RefreshShowDepth();
    const std::vector<Ref<RoomObjectBase>>& DepthCheckObjectList() const { return _depthCheckObjectList; }

    // ---- those who live there ----

    const std::vector<Ref<RoomOperator>>& OperatorList() const { return _operatorList; }
    RoomOperator* AddOperator(RewardInstanceType type, uint64_t id);  // none when nobody has that id
    void RemoveOperator(RewardInstanceType type, uint64_t id);
    void RefreshOperator();  // in step with the records
    void ShowOperator(bool isShow);
    void ResetOverlapOperatorPos();

    // ---- how it is shown ----

    void SetStateType(ShowStateType type);
    ShowStateType CurrentStateType() const { return _currentStateType; }
    void UpdateMyRoomBackground();
    void TimerRefresh();
    void SetTimerRefreshType(TimerRefreshType type) { _currentTimerRefreshType = type; }
    void TouchCheck(int touchId);

    void SetCameraFocusByRoom(uint8_t roomId, float time);
    void MoveCameraByRoom(uint8_t roomId, float time);
    void ZoomCamera(float size, float time, std::function<void()> endAction);
    uint8_t CameraFocusRoomId() const { return _cameraFocusRoomId; }

    // ---- who is told ----

    void SetObjectMakeAction(ObjectAction action) { _objectMakeAction = std::move(action); }
    void SetObjectRemoveAction(ObjectAction action) { _objectRemoveAction = std::move(action); }
    void SetOperatorPlayEmoticonAction(OperatorAction action) { _playEmoticonAction = std::move(action); }
    void SetOperatorEmoticonEndAction(OperatorAction action) { _endEmoticonAction = std::move(action); }
    void TellEmoticon(RoomOperator& operatorObj, bool isPlaying);

    void OnStep() override;

    Child<Object> NAMED(rootObj);                   // switched off with all that is seen of the room
    Child<Object> NAMED(mainObj, Inside(rootObj));  // places are in its axes
    Child<RoomCamera> NAMED(roomCamera, Inside(rootObj));
    Child<RoomBackground> NAMED(background, Inside(rootObj));
    Child<RoomObjectNormal> NAMED(InstallTempObject, Inside(mainObj));  // what is about to be placed

    RoomCells Cells;

  protected:
    virtual void InitDetail() {}
    virtual void InitRoomDetail() {}
    virtual void TimerRefreshDetail() {}
    virtual void TouchCheckDetail(int touchId) {}
    virtual void SetStateTypeDetail() {}

  private:
    void InitRoom();
    void RefreshSpaces(void (RoomSpace::*refresh)());
    void MyRoomObjectRewardStopCheck();
    Routine CoMoveCamera(glm::vec2 to, float time);
    Routine CoZoomCamera(float size, float time, std::function<void()> endAction);

    std::vector<Ref<RoomSpace>> _roomList;  // as in the table
    std::vector<Ref<RoomObjectNormal>> _objectList;
    std::vector<Ref<RoomOperator>> _operatorList;
    std::vector<Ref<RoomObjectBase>> _depthCheckObjectList;
    ShowStateType _currentStateType{};
    bool _areOperatorsShown = true;  // not while something is placed among them
    TimerRefreshType _currentTimerRefreshType{};
    uint8_t _cameraFocusRoomId = 0;
    bool _isInit = false;
    RoutineHandle _coMoveCamera, _coZoomCamera;
    ObjectAction _objectMakeAction, _objectRemoveAction;
    OperatorAction _playEmoticonAction, _endEmoticonAction;
};

}  // namespace vyr
