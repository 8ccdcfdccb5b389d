// One of the player's rooms: 19 x 19 cells with a floor, and with walls along the back edges of the house.
#pragma once
#include "data/records/MyRoomInstances.h"
#include "data/tables/MyRoomInfo.h"
#include "engine/Component.h"
#include "engine/Tween.h"
#include "engine/draw/Color.h"
#include "lobby/myroom/RoomGeometry.h"

namespace engine {
class BoxCollider;
class MeshRenderer;
}  // namespace engine

namespace vyr {

class CommonEffect;
class RoomManager;
class RoomObjectBase;
class RoomPicture;
class RoomSignText;

class RoomSpace : public Component {
  public:
    using OpenState = MyRoomInstance::OpenState;

    void Init(RoomManager& manager, const MyRoomInfo::RoomData& data);
    void Refresh();           // its floor, walls and state
    void RefreshLockState();  // closed ones are darker, with a sign that says how they open

    const MyRoomInfo::RoomData& RoomData() const { return *_roomData; }
    uint8_t RoomId() const { return _roomData->RoomId; }
    const QzRect& SpaceRect() const { return _spaceRect; }
    OpenState CurrentOpenState() const { return _openState; }
    bool HasLeftWall() const { return _roomData->Pos.y == 0; }   // along x; things on it are flipped
    bool HasRightWall() const { return _roomData->Pos.x == 0; }  // along y

    static Color TintOf(OpenState state);  // of all that stands in it

    Child<RoomObjectBase> NAMED(FloorObject);  // the sign

  private:
    void SetTile(int32_t floorImgId);
    void ShowPrepareEffect();
    void ShowSign(bool isShown, bool isSold);
    void SetTint(Color tint);

    Child<Object> NAMED(floorObj);
    Child<BoxCollider> NAMED(floorCollider, Inside(floorObj));
    Child<BoxCollider> NAMED(leftWallCollider);
    Child<BoxCollider> NAMED(rightWallCollider);
    Child<RoomPicture> NAMED(floorRenderer);
    Child<MeshRenderer> NAMED(tileRenderer);  // for floors from tiles
    Child<RoomPicture> NAMED(slabRenderer);
    Child<RoomPicture> NAMED(leftWall);
    Child<RoomPicture> NAMED(leftWallShade);
    Child<RoomPicture> NAMED(rightWall);
    Child<RoomSignText> NAMED(signText);

    Ref<RoomManager> _manager;
    const MyRoomInfo::RoomData* _roomData = nullptr;
    QzRect _spaceRect;
    OpenState _openState{};
    bool _isExistObject = false;
    Ref<CommonEffect> _prepareEffect;
    Tween _brightening, _signHop;  // while it opens
};

}  // namespace vyr
