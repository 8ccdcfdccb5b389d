/*
 * Builds one room out of flat pictures, a tile mesh and colliders, and keeps it in step with the
 * player's records. Init lays everything out once and ends with Refresh, which picks floor and
 * wall and then calls RefreshLockState and ShowPrepareEffect. RefreshLockState compares the old
 * _openState with the new one, and from that change come the fade to full brightness and the hop
 * of the sign. It can also be called alone, but then relies on the _isExistObject that the last
 * Refresh found.
 */
#include "lobby/myroom/RoomSpace.h"

#include <cmath>

#include "data/enums/TagType.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/tables/MyRoomFloorImgInfo.h"
#include "engine/world/BoxCollider.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"
#include "lobby/myroom/RoomManager.h"
#include "lobby/myroom/RoomMeshFloor.h"
#include "lobby/myroom/RoomObjectBase.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/RoomPicture.h"
#include "lobby/myroom/RoomPictures.h"
#include "lobby/myroom/RoomSignText.h"
#include "ui/effect/CommonEffect.h"

COMPONENT(vyr::RoomSpace)

namespace vyr {

namespace {

using MyRoom = RoomRules::MyRoom;

// 0.005 is half of 0.01, the scale used for WallHeight: a floor 1000 wide gives a HalfWidth of 5.
constexpr float HalfWidth = MyRoom::FloorWidth * 0.005f, HalfHeight = MyRoom::FloorHeight * 0.005f;
constexpr float WallX = 3.7f, WallHeight = MyRoom::WallHeight * 0.01f;
// From the back to the front; wall things, carpets and all else lie above 0 of these.
constexpr float SlabDepth = -9, FloorDepth = -8, WallDepth = -7, ShadeDepth = -6;
constexpr float ClosedTone = 176 / 255.0f;
constexpr float SignUp = 0.45f;  // its picture is so much higher than the floor

// Across the floor, which is half as deep as wide.
void LayCollider(BoxCollider& box) {
    box.GetObject()->SetLocalAngles({0, 45, 0});
    // A square turned by 45 degrees is as wide as its diagonal: with HalfWidth 5 the side is 7.07
    // and the diagonal 10, the full width. The parent floorObj then flattens it to the floor's
    // height, which works because a parent's scale applies after the child's turn.
    float side = HalfWidth * std::sqrt(2.0f);
    box.Size = {side, 0, side};
}

// Along the wall's slope.
void LayWallCollider(BoxCollider& box, float side) {
    // The wall is a slanted shape with upright ends; this is a turned rectangle of the same area.
    // If HalfHeight / HalfWidth is 0.5, the angle is 26.6 degrees. With HalfWidth 5 the box is
    // then 5.59 long, and 0.894 of WallHeight deep, which is the gap between the two sloping
    // edges.
    float angle = std::atan(HalfHeight / HalfWidth);
    box.GetObject()->SetLocalPosition({side * HalfWidth / 2, -10, HalfHeight / 2 + WallHeight / 2});
    box.GetObject()->SetLocalAngles({0, glm::degrees(angle) * side, 0});
    box.Size = {HalfWidth / std::cos(angle), 0, WallHeight * std::cos(angle)};
}

void Lay(RoomPicture& picture, float depth) {
    picture.GetObject()->SetLocalAngles({90, 0, 0});
    picture.Depth = depth;
}

}  // namespace

void RoomSpace::Init(RoomManager& manager, const MyRoomInfo::RoomData& data) {
    _manager = &manager;
    // Just the address is kept, so data must outlive the room.
    _roomData = &data;
    // Counted in cells: with 19 to a side, Pos (1, 2) starts at (19, 38), and its middle cell is
    // (28, 47), where the object is put.
    _spaceRect = {data.Pos.x * MyRoom::LineCount, data.Pos.y * MyRoom::LineCount, MyRoom::LineCount,
                  MyRoom::LineCount};
    constexpr int32_t Middle = MyRoom::LineCount / 2;
    GetObject()->SetLocalPosition(
        RoomGeometry::GetWorldPosition(_spaceRect.x + Middle, _spaceRect.y + Middle));

    floorObj->SetLocalScale({1, 1, HalfHeight / HalfWidth});
    LayCollider(*floorCollider);
    LayWallCollider(*leftWallCollider, -1);
    LayWallCollider(*rightWallCollider, 1);
    for (BoxCollider* box : {floorCollider.Get(), leftWallCollider.Get(), rightWallCollider.Get()})
        box->GetObject()->SetTag(EnumName(TagType::MyRoomSpace));

    Lay(*slabRenderer, SlabDepth);
    Lay(*floorRenderer, FloorDepth);
    Lay(*leftWall, WallDepth);
    Lay(*leftWallShade, ShadeDepth);
    Lay(*rightWall, WallDepth);
    tileRenderer->GetObject()->SetLocalAngles({90, 0, 0});
    tileRenderer->GetObject()->SetLocalScale({2 * HalfWidth, 2 * HalfHeight, 1});
    // The tile mesh is no RoomPicture with a Depth to set, so it gets the floor's queue and depth
    // through its material.
    tileRenderer->OwnMaterial().Queue = floorRenderer->Queue;
    tileRenderer->OwnMaterial().SetFloat("_Depth", FloorDepth);
    slabRenderer->SetPicture(RoomPictures::GetExtra("room_slab"));
    leftWallShade->SetPicture(RoomPictures::GetExtra("left_wall_shade"));
    for (RoomPicture* wall : {leftWall.Get(), leftWallShade.Get()}) {
        wall->Pivot = {0, 0};
        wall->GetObject()->SetLocalPosition({-WallX, 0, 0});
        wall->SetActive(HasLeftWall());
    }
    rightWall->Pivot = {1, 0};
    rightWall->IsFlipped = true;
    rightWall->GetObject()->SetLocalPosition({WallX, 0, 0});
    rightWall->SetActive(HasRightWall());
    leftWallCollider->SetActive(HasLeftWall());
    rightWallCollider->SetActive(HasRightWall());

    FloorObject->Init(manager);
    FloorObject->SetObjectRect(_spaceRect);
    FloorObject->GetObject()->SetLocalPosition({0, 0, SignUp});
    bool isForRent = data.OpenHours >= 1;
    FloorObject->spriteRenderer->SetPicture(RoomPictures::GetSign(isForRent));
    signText->WriteOn(*FloorObject->spriteRenderer, isForRent);
    Refresh();
}

void RoomSpace::Refresh() {
    auto imageOf = [](int32_t classId) {
        const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(classId);
        return info ? info->ImgId : 0;
    };
    // What comes later wins: the base of the room, then what is placed in it, then what is being
    // tried on. With base wall 3, a placed 7 and a tried 9 it shows 9, and 7 again when the trial
    // is over.
    int32_t floor = imageOf(_roomData->BaseFloorClassId), wall = imageOf(_roomData->BaseWallClassId);
    auto take = [&](const MyRoomObjectInfo& info) {
        if (info.Type == MyRoomObjectInfo::ObjectType::Floor) floor = info.ImgId;
        if (info.Type == MyRoomObjectInfo::ObjectType::Wall) wall = info.ImgId;
    };
    _isExistObject = false;
    for (const auto& [seq, record] : _manager->Records().Objects) {
        if (record->RoomId != RoomId()) continue;
        // Set even if the object has no table row. RefreshLockState reads it for the sign, so this
        // loop has to run before.
        _isExistObject = true;
        if (const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(record->ClassId))
            take(*info);
    }
    bool isTriedOn = _manager->CurrentStateType() == RoomManager::ShowStateType::Install &&
                     _manager->CameraFocusRoomId() == RoomId();
    if (isTriedOn && _manager->InstallTempObject->HasInfo()) take(_manager->InstallTempObject->Info());

    SetTile(floor);
    for (RoomPicture* picture : {leftWall.Get(), rightWall.Get()})
        picture->SetPicture(RoomPictures::GetWallSprite(std::to_string(wall)));
    RefreshLockState();
    ShowPrepareEffect();
}

void RoomSpace::SetTile(int32_t floorImgId) {
    const MyRoomFloorImgInfo* info = InfoManager::MyRoomFloorImgInfos().Find(floorImgId);
    auto texture = RoomPictures::GetFloorTexture(floorImgId);
    bool isWhole = !info || info->TileCount <= 1;
    floorRenderer->SetPicture(isWhole ? texture : nullptr);
    tileRenderer->SetActive(!isWhole);
    if (isWhole) return;
    // One mesh is made for the first tiled floor and kept; later floors just change its tile
    // count.
    if (!tileRenderer->Mesh) tileRenderer->Mesh = RoomMeshFloor::MakeFloorMesh(info->TileCount);
    RoomMeshFloor::ChangeTileCnt(*tileRenderer->Mesh, info->TileCount);
    tileRenderer->OwnMaterial().SetMainTexture(texture);
}

void RoomSpace::ShowPrepareEffect() {
    if (_openState != OpenState::Prepare) {
        if (_prepareEffect) _prepareEffect->Hide();
        return;
    }
    if (!_prepareEffect) {
        _prepareEffect = CommonEffect::Make(GetObject(), UIEffect::UIMyRoomExpand);
        _prepareEffect->GetObject()->SetLocalScale(glm::vec3(0.005f));
        _prepareEffect->GetObject()->SetLocalAngles({90, 0, 0});
    }
    if (!_prepareEffect->IsPlaying()) _prepareEffect->Play();
}

void RoomSpace::RefreshLockState() {
    const auto* record = _manager->Records().Rooms.Find(RoomId());
    // A room without a record counts as closed.
    OpenState before = std::exchange(_openState, record ? OpenState((*record)->State) : OpenState::Close);
    bool isOwn = _manager->Records().Inventory;  // nobody opens a friend's room
    ShowSign(isOwn && _openState == OpenState::Close && !_isExistObject,
             isOwn && before == OpenState::Close && _openState != before);

    constexpr float OpenSeconds = 0.4f;
    if (_openState != OpenState::Open) _brightening.Cancel();
    // From None there is no fade; the tint is set at once.
    if (_openState == OpenState::Open && before != OpenState::Open && before != OpenState::None)
        _brightening = TweenValue(GetObject(), ClosedTone, 1, OpenSeconds,
                                  [this](float tone) { SetTint(Color::Grey(tone)); });
    // While the fade runs it alone sets the tint; otherwise a refresh halfway would jump to full
    // brightness.
    if (!_brightening.IsActive()) SetTint(TintOf(_openState));
}

// Once the room is sold it hops out.
void RoomSpace::ShowSign(bool isShown, bool isSold) {
    constexpr float HopSeconds = 0.3f;
    Object* picture = FloorObject->spriteRenderer->GetObject();
    if (isSold && FloorObject->IsActive()) {
        _signHop = TweenScale(picture, glm::vec3(0), HopSeconds).Ease(EaseType::easeInBack);
        _signHop.Then([this] { FloorObject->Off(); });
    }
    // The hop ends with Off by itself, so a refresh halfway must not cut it short.
    if (!isShown && _signHop.IsActive()) return;
    _signHop.Cancel();
    // A cancelled hop leaves the picture at whatever size it had reached, so the full size is put
    // back.
    picture->SetLocalScale(glm::vec3(1));
    FloorObject->SetActive(isShown);
}

void RoomSpace::SetTint(Color tint) {
    for (RoomPicture* picture : {slabRenderer.Get(), floorRenderer.Get(), leftWall.Get(), rightWall.Get()})
        picture->Tint = tint;
    tileRenderer->OwnMaterial().SetColor("_TintColor", tint);
}

Color RoomSpace::TintOf(OpenState state) { return Color::Grey(state == OpenState::Open ? 1 : ClosedTone); }

}  // namespace vyr
