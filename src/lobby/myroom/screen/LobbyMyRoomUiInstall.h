// The panel for one object: a piece that stands in the room and was tapped, is being moved, comes from the
// storage, or is tried on before it is bought. It offers what can be done with it, and decides where the
// screen goes afterwards. Where things fit knows the room itself (MyRoomPlacement.h). What its buttons do
// stands in LobbyMyRoomUiInstallActions.cpp.
#pragma once
#include <vector>

#include "data/tables/MyRoomInfo.h"
#include "lobby/myroom/screen/LobbyMyRoomUiInstallBtn.h"
#include "ui/Rows.h"

namespace engine {
class Picture;
class Timeline;
}  // namespace engine

namespace vyr {

class LobbyMyRoom;
class LobbyMyRoomUi;
class LobbyMyRoomUiRoomTabs;
class MyRoomInvenInstance;
class MyRoomObjectInstance;
class RoomSpace;
class StoreInfo;
struct Gains;

class LobbyMyRoomUiInstall : public Component {
  public:
    CLASS_ENUM(ShowType, int32_t, None, Info, Buy, Move, Install)
    using BtnType = LobbyMyRoomUiInstallBtn::BtnType;
    using BtnLockType = LobbyMyRoomUiInstallBtn::BtnLockType;

    void Init(LobbyMyRoomUi& manager);
    void Show(uint64_t seq, int32_t classId, ShowType type);
    void TimerRefresh();
    void BackAction();
    void ClickMyRoomSpace(RoomSpace& space);
    void MoveObject(bool isMove);  // it follows a finger, or has been let go

  private:
    using ObjectType = MyRoomObjectInfo::ObjectType;

    // ---- the room ----
    LobbyMyRoom& Room() const;
    const MyRoomInfo::RoomData& FocusedRoom() const;
    void PrepareRoom();
    void StartPlacing();
    void EnterRoom(uint8_t roomId);

    // ---- what it says ----
    const MyRoomInvenInstance* Item() const;  // none for what was never stored
    int32_t Level() const;
    void RefreshName();
    void RefreshText();
    std::string RewardText(const MyRoomObjectInstance& object) const;

    // ---- buttons ----
    std::vector<BtnType> GetBtnTypes() const;
    void RefreshBtn();
    void RefreshBtnText();
    void RefreshBtnLock();
    BtnLockType FindLock(BtnType type) const;
    BtnLockType FindPlaceLock() const;
    void ClickBtn(BtnType type);
    void ClickShowTypeBtn();
    void SetShowAll(bool isShow);

    // ---- what they do ----
    void FlipObject();
    void Install();
    void PutAway(ObjectType type);
    void InstallComplete();
    void BuyOne();
    void BuyInstall();
    void RequestStoreBuy(int32_t storeClassId, int32_t buyCount);
    void ResultStoreBuy(const Gains& gains);
    void BuyInstallComplete();
    bool CanBuyNext() const;
    void StoreObject();
    void ShowLevelUp();

    Ref<LobbyMyRoomUi> _manager;
    Ref<Timeline> _showTimeline;
    uint64_t _seq = 0;  // 0 for what does not stand in the room yet
    int32_t _classId = 0;
    const MyRoomObjectInfo* _info = nullptr;
    ShowType _currentShowType{};
    bool _isBuyInstall = false;
    Rows<LobbyMyRoomUiInstallBtn> _btns;

    Child<Picture> NAMED(objectTexture);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(textLabel);
    Child<LobbyMyRoomUiRoomTabs> NAMED(roomTabs);
    Click NAMED(showObjectBtn, &LobbyMyRoomUiInstall::ClickShowTypeBtn);
    Child<Sprite> NAMED(showObjectBtnSprite, Inside(showObjectBtn));
    Child<Object> NAMED(btnGrid);
    Template<LobbyMyRoomUiInstallBtn> NAMED(btnPattern, Inside(btnGrid));
};

}  // namespace vyr
