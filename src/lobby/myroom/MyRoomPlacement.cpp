/*
 * Lets the player drag one object, the ghost InstallTempObject, over a grid and tells whether it
 * may stand there. ShowInstallTempObject has to fill the ghost before the state turns to Install,
 * because CoUpdateInstall lays the grid for the ghost's kind and ends at once without one. From
 * then on CoDrag turns the finger into cells inside the focused room, and CoUpdateInstall sees the
 * change and runs RefreshInstallTempObject. That colours the cells and sets the two flags that
 * IsMyRoomObjectMakeArea reads. A place on a wall has -1 in x for the right wall, or in y for the
 * left.
 */
#include "lobby/myroom/MyRoomPlacement.h"

#include <algorithm>
#include <cmath>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/client/QzInputManager.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "engine/Scene.h"
#include "engine/Tween.h"
#include "engine/world/Camera.h"
#include "lobby/myroom/LobbyMyRoomCellBase.h"
#include "lobby/myroom/RoomCamera.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/RoomPictures.h"
#include "lobby/myroom/RoomSpace.h"

COMPONENT(vyr::MyRoomPlacement)

namespace vyr {

namespace {

using Cover = LobbyMyRoomCellBase::CoverType;
using MyRoom = RoomRules::MyRoom;
using ShowType = RoomObjectNormal::ShowType;

constexpr float LiftedHeight = 9000, LiftedDepth = 10000, GhostAlpha = 0.7f;

bool Covers(const RoomObjectNormal& object, const LobbyMyRoomCellBase& cell) {
    const QzRect& rect = object.ObjectRect();
    float x = float(cell.X), y = float(cell.Y);
    // The far edge lies one past the last cell: with xMin 3 and xMax 5 the cells 3 and 4 are
    // covered and 5 is not.
    if (x < rect.xMin() || x > rect.xMax() - 1 || y < rect.yMin() || y > rect.yMax() - 1) return false;
    // On a wall the steps count too: from Height 2 with a HeightLength of 3 it takes steps 2, 3
    // and 4.
    return !RoomPlaces::IsWallObject(object.Info().Type) ||
           (cell.Height >= object.Height() && cell.Height < object.Height() + object.Info().HeightLength);
}

// Moves a row of cells that ends at `last` into the room.
float Clamp(float last, float length, float roomStart, float roomLength) {
    // Take a length of 3 in a room from 10 to 17: a last cell of 19 becomes 17, and one of 10
    // becomes 12, so that cells 10 to 12 are taken. The lower bound is applied last and wins, so a
    // thing longer than the room begins at its start and sticks out at the far end.
    return std::max(std::min(last, roomStart + roomLength - 1), roomStart + length - 1);
}

// How many whole cells along a wall
float StepsAlong(float x) { return std::max(std::ceil(x / RoomGeometry::MoveVectorY.x) - 1, 0.0f); }

}  // namespace

// ---- what is being placed ----

void MyRoomPlacement::ShowInstallTempObject(const MyRoomObjectInstance& record) {
    InstallTempObject->Set(record);
    PrepareInstallTempObject();
    LiftInstallTempObject();
}

void MyRoomPlacement::ShowInstallTempObject(int32_t objectClassId) {
    // Needed here already, since a surface leaves before PrepareInstallTempObject, and the ghost
    // would go on blinking from what was placed before.
    Tween::CancelAll(InstallTempObject->GetObject());
    InstallTempObject->Set(objectClassId);
    if (IsSurface(InstallTempObject->Info().Type)) return InstallTempObject->SetShowType(ShowType::Hide);
    InstallTempObject->SetFlip(false);
    PrepareInstallTempObject();
    ShowInitInstallTempObject();
}

void MyRoomPlacement::PrepareInstallTempObject() {
    Tween::CancelAll(InstallTempObject->GetObject());
    _isMyRoomObjectInstallFirstCheck = true;
    InstallTempObject->SetShowType(ShowType::Show);
    InstallTempObject->HideEffect();
    InstallTempObject->SetColor({1, 1, 1, GhostAlpha});
    InstallTempObject->SetDepthPoint(LiftedDepth);
    for (const Ref<RoomObjectNormal>& object : ObjectList()) object->HideEffect();
}

void MyRoomPlacement::ShowInitInstallTempObject() {
    const RoomSpace* space = GetSpace(CameraFocusRoomId());
    if (!space || !InstallTempObject->HasInfo()) return;
    const MyRoomObjectInfo& info = InstallTempObject->Info();
    const QzRect& room = space->SpaceRect();
    Vec2 middle(std::floor(room.xMid()), std::floor(room.yMid()));
    float halfLength = float(info.Length / 2);
    InstallTempObject->SetShowType(ShowType::Show);
    if (!RoomPlaces::IsWallObject(info.Type)) {
        // The position is the far cell of the object, hence half its size is added. With a middle
        // of 5 and a width of 3, 5 + 1 = 6 and the cells 4 to 6 are taken.
        InstallTempObject->SetPosition(middle + Vec2(float(info.Width / 2), halfLength), 0);
    } else if (space->HasRightWall()) {
        InstallTempObject->SetFlip(false);
        InstallTempObject->SetPosition({-1, middle.y + halfLength}, int16_t(info.HeightBase));
    } else if (space->HasLeftWall()) {
        InstallTempObject->SetFlip(true);
        InstallTempObject->SetPosition({middle.x + halfLength, -1}, int16_t(info.HeightBase));
    } else {
        return InstallTempObject->SetShowType(ShowType::Hide);
    }
    LiftInstallTempObject();
}

void MyRoomPlacement::HideInstallTempObject() {
    Tween::CancelAll(InstallTempObject->GetObject());
    InstallTempObject->SetShowType(ShowType::Hide);
}

void MyRoomPlacement::LiftInstallTempObject() {
    glm::vec3 place = InstallTempObject->GetObject()->LocalPosition();
    InstallTempObject->GetObject()->SetLocalPosition({place.x, LiftedHeight, place.z});
}

// White to green where it may stand, white to red elsewhere.
void MyRoomPlacement::Blink(bool isMakeAble) {
    Tween::CancelAll(InstallTempObject->GetObject());
    TweenValue(InstallTempObject->GetObject(), 1, 0, 0.5f, [this, isMakeAble](float white) {
        InstallTempObject->SetColor(isMakeAble ? Color{white, 1, white, GhostAlpha}
                                               : Color{1, white, white, GhostAlpha});
    }).ThereAndBack(Tween::Forever);
}

// ---- may it stand there? ----

bool MyRoomPlacement::IsMyRoomObjectMakeArea() const {
    return _isMyRoomObjectInstallAble && !_isMyRoomObjectInstallOutSpace;
}

bool MyRoomPlacement::IsMyRoomObjectMakeLimit() const {
    if (!InstallTempObject->HasInfo()) return false;
    ObjectType type = InstallTempObject->Info().Type;
    const MyRoomObjectInstance* record = InstallTempObject->Obj();
    // A surface replaces another, and an object moved within its own room is counted there
    // already, so neither adds one. Moved in from another room, it counts like a new one.
    if (IsSurface(type) || (record && record->RoomId == CameraFocusRoomId())) return false;
    const MyRoomInfo::RoomData* room = InfoManager::MyRoomInfo().RoomDatas.Find(CameraFocusRoomId());
    return !room ||
           MyPlayer()->GetRoomObjectTypeCount(CameraFocusRoomId(), type) >= room->GetInstallLimitCount(type);
}

bool MyRoomPlacement::IsNotOpenRoom(uint8_t roomId) const {
    const auto* room = Records().Rooms.Find(roomId);
    return !room || (*room)->State != MyRoomInstance::OpenState::Open;
}

bool MyRoomPlacement::IsMyRoomObjectMakeAble() const {
    return IsMyRoomObjectMakeArea() && !IsMyRoomObjectMakeLimit() && !IsNotOpenRoom(CameraFocusRoomId());
}

void MyRoomPlacement::RefreshInstallTempObject() {
    const RoomSpace* space = GetSpace(CameraFocusRoomId());
    if (!space || !InstallTempObject->HasInfo()) return;
    const RoomObjectNormal& ghost = *InstallTempObject;
    bool isOnWall = RoomPlaces::IsWallObject(ghost.Info().Type);
    ObjectLayerType layer = GetObjectLayerType(ghost.Info().Type);
    _isMyRoomObjectInstallAble = true;
    _isMyRoomObjectInstallOutSpace =
        !isOnWall && !RoomPlaces::IsInside(ghost.ObjectRect(), space->SpaceRect());
    for (const Ref<LobbyMyRoomCellBase>& cell : _showCellList) {
        // A cell is taken by what is on the same side, wall or floor, and in the same layer as the
        // ghost. An object set to Except doesn't count, and so doesn't block its own old cells.
        bool isTaken = std::ranges::any_of(ObjectList(), [&](const Ref<RoomObjectNormal>& object) {
            return object->CurrentShowType() != ShowType::Except &&
                   RoomPlaces::IsWallObject(object->Info().Type) == isOnWall &&
                   GetObjectLayerType(object->Info().Type) == layer && Covers(*object, *cell);
        });
        bool isMine = Covers(ghost, *cell);
        cell->Show(isTaken && isMine ? Cover::Overlap : (isTaken || isMine ? Cover::Exist : Cover::Empty));
        if (isTaken && isMine) _isMyRoomObjectInstallAble = false;
    }
    bool isMakeAble = IsMyRoomObjectMakeAble();
    bool isFirst = std::exchange(_isMyRoomObjectInstallFirstCheck, false);
    // The exchange stores the new result and gives back the old one, so the blinking starts anew
    // just when the answer changes or the ghost is new, and not at each step of a drag.
    if (std::exchange(_isMyRoomObjectInstallExMakeAble, isMakeAble) != isMakeAble || isFirst)
        Blink(isMakeAble);
}

// ---- the grid ----

void MyRoomPlacement::SetShowAllObject(bool isShow, bool isIgnoreExcept) {
    _isShowAllObject = isShow;
    for (const Ref<RoomObjectNormal>& object : ObjectList()) {
        if (isIgnoreExcept && object->CurrentShowType() == ShowType::Except) continue;
        object->SetShowType(isShow ? ShowType::Show : ShowType::Hide);
    }
}

void MyRoomPlacement::SetStateTypeDetail() {
    HideCells();
    // The false brings back excepted objects too, so whoever excepts one for a move has to do it
    // after the state is set.
    SetShowAllObject(true, false);
    _coUpdateInstall.Stop();
    if (CurrentStateType() == ShowStateType::Install) StartRoutine(_coUpdateInstall, CoUpdateInstall());
    if (CurrentStateType() == ShowStateType::Normal) SetCameraFocusByRoom(0, 0);
}

// Once, when something is placed for the first time.
void MyRoomPlacement::MakeCells() {
    if (!_floorCellList.empty()) return;
    auto make = [this]<class Cell>(int count, auto findSprite, std::vector<Ref<LobbyMyRoomCellBase>>& cells,
                                   Cell* pattern) {
        for (int i = 0; i < count; i++) {
            Cell* cell = MakeInstance(pattern, cellObj);
            cell->Init(findSprite("cell"), findSprite("cell_cover"));
            cells.push_back(cell);
        }
    };
    // As many as can be needed at once: a whole floor, or both walls at full height. If LineCount
    // were 4 and LineHeightCount 3, that would be 16 floor and 24 wall cells.
    make(MyRoom::LineCount * MyRoom::LineCount, RoomPictures::GetObjectSprite, _floorCellList,
         GetTemplate<LobbyMyRoomCellFloor>());
    make(2 * MyRoom::LineCount * MyRoom::LineHeightCount, RoomPictures::GetWallSprite, _wallCellList,
         GetTemplate<LobbyMyRoomCellWall>());
}

void MyRoomPlacement::HideCells() {
    for (const Ref<LobbyMyRoomCellBase>& cell : _showCellList) cell->Hide();
    // The length of this list is the index of the next free cell in LayCells, so it has to be
    // empty before cells are laid again, or the index would run past the end.
    _showCellList.clear();
}

void MyRoomPlacement::LayCells(const RoomSpace& space) {
    MakeCells();
    const QzRect& room = space.SpaceRect();
    bool isOnWall = RoomPlaces::IsWallObject(InstallTempObject->Info().Type);
    for (int32_t i = 0; i < MyRoom::LineCount; i++) {
        for (int32_t j = 0; isOnWall && j < MyRoom::LineHeightCount; j++) {
            if (space.HasLeftWall()) LayWallCell(room, i, j, true);
            if (space.HasRightWall()) LayWallCell(room, i, j, false);
        }
        for (int32_t j = 0; !isOnWall && j < MyRoom::LineCount; j++) {
            LobbyMyRoomCellBase& cell = *_floorCellList[_showCellList.size()];
            cell.SetPosition(int32_t(room.x) + i, int32_t(room.y) + j);
            glm::vec3 place = GetWorldPosition(float(cell.X), float(cell.Y));
            cell.GetObject()->SetLocalPosition({place.x, 0.5f, place.z});
            _showCellList.push_back(&cell);
        }
    }
}

void MyRoomPlacement::LayWallCell(const QzRect& room, int32_t along, int32_t step, bool isLeftWall) {
    LobbyMyRoomCellBase& cell = *_wallCellList[_showCellList.size()];
    isLeftWall ? cell.SetPosition(int32_t(room.x) + along, -1)
               : cell.SetPosition(-1, int32_t(room.y) + along);
    // Heights count from 1 while steps count from 0. The half step added below puts the picture in
    // the middle of its square: step 0 at 0.5, step 1 at 1.5 times OneHeight.
    cell.SetHeight(int16_t(step + 1));
    cell.SetFlip(isLeftWall);
    glm::vec3 place = GetWallWorldPosition(float(cell.X), float(cell.Y));
    cell.GetObject()->SetLocalPosition({place.x, -0.8f, place.z + OneHeight * (float(step) + 0.5f)});
    _showCellList.push_back(&cell);
}

Routine MyRoomPlacement::CoUpdateInstall() {
    // Set before the way out below: a surface has no cells to test, and with these values
    // MyRoomObjectInstall finds its area good.
    _isMyRoomObjectInstallAble = true;
    _isMyRoomObjectInstallOutSpace = false;
    const RoomSpace* space = GetSpace(CameraFocusRoomId());
    if (!space || !InstallTempObject->HasInfo() || IsSurface(InstallTempObject->Info().Type)) co_return;
    LayCells(*space);
    for (const Ref<RoomObjectNormal>& object : ObjectList()) {
        object->SetColliderEnabled(false);
        const MyRoomObjectInstance* record = object->Obj();
        if (record && record->RoomId == space->RoomId()) object->SetColor({1, 1, 1, GhostAlpha});
    }
    ShowOperator(false);
    auto placeNow = [this] {
        const RoomObjectNormal& ghost = *InstallTempObject;
        return std::tuple(ghost.Pos().x, ghost.Pos().y, ghost.Height(), ghost.IsFlip());
    };
    for (auto shown = placeNow();; shown = placeNow()) {
        RefreshInstallTempObject();
        // Waits until cell, height or flip has changed, since the test goes through all shown
        // cells and objects. The loop has no end of its own; SetStateTypeDetail stops it.
        co_await Until([=] { return placeNow() != shown; });
    }
}

// ---- the drag ----

bool MyRoomPlacement::IsDraggable(const RoomObjectNormal& object) const {
    return &object == InstallTempObject.Get() && !IsSurface(object.Info().Type);
}

Vec2 MyRoomPlacement::GetMyRoomObjectPos(const RoomObjectNormal& object) const {
    Vec2 focus = GetFocusPos(object.Info(), object.IsFlip());
    glm::vec3 place = object.GetObject()->LocalPosition();
    float x = focus.x + place.x;
    if (!RoomPlaces::IsWallObject(object.Info().Type))
        return GetCoordinatePosition({x, 0, focus.y + place.z});
    // The side is chosen by place.x without the focus, as in MoveInstallTempObject, so that flip
    // and wall agree. Were MoveVectorY.x 2, an x of 5 would give ceil(2.5) - 1 = 2.
    return place.x >= 0 ? Vec2(-1, StepsAlong(x)) : Vec2(StepsAlong(-x), -1);
}

Routine MyRoomPlacement::CoDrag(int touchId) {
    roomCamera->StopAction();
    // However it ends: buttons wait for it.
    struct End {
        // Holds a copy, so the one who was told true is told false, even if the action is set anew
        // during the drag.
        std::function<void(bool)> Tell;
        ~End() {
            if (Tell) Tell(false);
        }
    } end{_objectMoveAction};
    if (_objectMoveAction) _objectMoveAction(true);
    glm::vec2 point;
    while (QzInputManager::GetTouchPosition(touchId, point)) {
        glm::vec3 place = mainObj->ToLocal(roomCamera->camera->FromScreen({point, 0}));
        MoveInstallTempObject({place.x, LiftedHeight, place.z});
        co_await NextFrame();
    }
}

void MyRoomPlacement::MoveInstallTempObject(glm::vec3 place) {
    const RoomSpace* space = GetSpace(CameraFocusRoomId());
    if (!space) return;
    RoomObjectNormal& ghost = *InstallTempObject;
    bool isOnWall = RoomPlaces::IsWallObject(ghost.Info().Type);
    bool isLeft = place.x < 0;
    // Over a side without a wall the ghost stays where it last was.
    if (isOnWall && !(isLeft ? space->HasLeftWall() : space->HasRightWall())) return;
    // The flip comes first, as focus and rect both take it into account, and then the raw place,
    // from which PutOnWall and PutOnFloor read the cell before SetPosition writes the final one.
    if (isOnWall && ghost.IsFlip() != isLeft) ghost.SetFlip(isLeft);
    ghost.GetObject()->SetLocalPosition(place);
    isOnWall ? PutOnWall(space->SpaceRect()) : PutOnFloor(space->SpaceRect());
    LiftInstallTempObject();
}

void MyRoomPlacement::PutOnWall(const QzRect& room) {
    RoomObjectNormal& ghost = *InstallTempObject;
    const MyRoomObjectInfo& info = ghost.Info();
    Vec2 pos = GetMyRoomObjectPos(ghost);
    QzRect rect = GetObjectRect(info, pos, ghost.IsFlip());
    float up = GetFocusPos(info, ghost.IsFlip()).y + ghost.GetObject()->LocalPosition().z -
               GetWallWorldPosition(pos.x, pos.y).z;
    // Steps count from 1, and the top is kept inside the wall: with 6 steps and a HeightLength of
    // 2, the highest start is 5, for steps 5 and 6. An up of 2.3 times OneHeight gives step 3.
    int32_t step = std::min(int32_t(up / OneHeight) + 1, MyRoom::LineHeightCount - info.HeightLength + 1);
    if (info.HeightLimit > 0) step = std::min(step, info.HeightLimit);
    if (pos.x == -1)
        pos.y = Clamp(pos.y, rect.height, room.y, room.height);
    else
        pos.x = Clamp(pos.x, rect.width, room.x, room.width);
    // With the finger below the foot of the wall, step can come out under 1; this lower bound is
    // applied last, so it wins over the two limits above.
    ghost.SetPosition(pos, int16_t(std::max(step, 1)));
}

void MyRoomPlacement::PutOnFloor(const QzRect& room) {
    RoomObjectNormal& ghost = *InstallTempObject;
    Vec2 pos = GetMyRoomObjectPos(ghost);
    QzRect rect = GetObjectRect(ghost.Info(), pos, ghost.IsFlip());
    ghost.SetPosition(
        {Clamp(pos.x, rect.width, room.x, room.width), Clamp(pos.y, rect.height, room.y, room.height)}, 1);
}

}  // namespace vyr
