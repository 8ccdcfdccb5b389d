/*
 * Builds a room from its records and keeps spaces, furniture and figures in step with them. Spaces
 * come first, as pieces take their tint from them; open spaces and the rects of the pieces then
 * decide which cells are free, and the free cells decide which figures can walk about and where.
 * So a change of records or of lock states runs through the same chain: tint, depth order, cells,
 * figures. Camera moves and zooms run as routines beside this, at most one of each kind.
 */
#include "lobby/myroom/RoomManager.h"

#include <algorithm>

#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/UnitInstance.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/Scene.h"
#include "lobby/myroom/RoomBackground.h"
#include "lobby/myroom/RoomCamera.h"
#include "lobby/myroom/RoomDepth.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/RoomOperator.h"
#include "lobby/myroom/RoomSpace.h"

COMPONENT(vyr::RoomManager)

namespace vyr {

namespace {

using OpenState = MyRoomInstance::OpenState;
using ShowType = RoomObjectNormal::ShowType;

// All that live or work in a room, and where they work.
struct Resident {
    RewardInstanceType Type;
    uint64_t Id, ObjectSeq = 0;

    bool Is(const RoomOperator& figure) const { return figure.Is(Type, Id); }
};

// Rooms are read before objects, so that someone who is named by both ends up once in the list,
// with the object as the place of work. Read the other way round, the room's entry would set
// ObjectSeq back to 0.
std::vector<Resident> ResidentsOf(const RoomRecords& records) {
    std::vector<Resident> residents;
    auto add = [&](Resident resident) {
        // Id 0 stands for an empty place.
        if (resident.Id == 0) return;
        auto same = std::ranges::find_if(residents, [&](const Resident& other) {
            return other.Type == resident.Type && other.Id == resident.Id;
        });
        same == residents.end() ? residents.push_back(resident) : void(same->ObjectSeq = resident.ObjectSeq);
    };
    for (const auto& [roomId, room] : records.Rooms) {
        for (int32_t i = 0; i < room->SetOperatorIds.Count(); i++)
            add({room->SetOperatorTypes[i], room->SetOperatorIds[i]});
    }
    for (const auto& [seq, object] : records.Objects) add({object->OperatorType, object->OperatorId, seq});
    return residents;
}

// A record that the server could not have made: it names something unknown, or a place before the first cell.
bool IsSound(const MyRoomObjectInstance& record, const MyRoomObjectInfo* info) {
    if (!info) return false;
    // On a wall one of the two may be -1: (-1, 4) passes, (-1, -1) doesn't. On the floor both
    // start at 0.
    int least = RoomPlaces::IsWallObject(info->Type) ? -1 : 0;
    return record.PosX >= least && record.PosY >= least && (record.PosX >= 0 || record.PosY >= 0);
}

}  // namespace

// ---- set-up ----

void RoomManager::Init() {
    for (Object* object : {GetObject(), rootObj.Get(), mainObj.Get()}) object->ResetPlace();
    GetObject()->SetLayerOfAll(RoomCamera::Layer);
    InitDetail();
    background->Init();
    InstallTempObject->Init(*this);
    InitRoom();
    RefreshTotalCell();
    RefreshOperator();
    roomCamera->Init(*this);
    // Set last, as OnStep moves nobody before it.
    _isInit = true;
}

void RoomManager::InitRoom() {
    int32_t last = 0;
    for (const auto& [roomId, data] : InfoManager::MyRoomInfo().RoomDatas) {
        // The grid is square and must reach the furthest room on either axis: with 2 as the
        // greatest index it is 3 * LineCount cells long.
        last = std::max({last, int32_t(data.Pos.x), int32_t(data.Pos.y)});
        RoomSpace* space = MakeInstance(GetTemplate<RoomSpace>(), mainObj);
        space->Init(*this, data);
        _roomList.push_back(space);
    }
    Cells.SetSize(RoomRules::MyRoom::LineCount * (last + 1));
    InitRoomDetail();
    // The spaces must be there by now, since the tint of a piece is looked up through its room.
    for (const auto& [seq, record] : Records().Objects) MakeObject(*record);
    RefreshMyRoomObjectLockStateColor();
    RefreshShowDepth();
}

void RoomManager::SetPlayer() {
    RoomRecords records = Records();
    // RemoveObject erases from _objectList, so the loop runs over a copy. A piece whose record is
    // gone has no Obj().
    for (const Ref<RoomObjectNormal>& object : std::vector(_objectList)) {
        if (!object->Obj()) RemoveObject(object->Seq());
    }
    for (const auto& [seq, record] : records.Objects) {
        RoomObjectNormal* object = GetObject(seq);
        object ? object->Set(*record) : void(MakeObject(*record));
    }
    RefreshSpaceAll();
    // Done whether or not a space has changed, as RefreshSpaceAll stops early when all states are
    // the same. Set has also put the depth of each piece it touched back to its start, so the
    // order must be made anew.
    RefreshMyRoomObjectLockStateColor();
    RefreshShowDepth();
    RefreshTotalCell();
    // After the pieces and the cells: figures are tied to pieces by seq, and walkers are spread
    // over the free cells.
    RefreshOperator();
    UpdateMyRoomBackground();
}

// ---- spaces ----

RoomSpace* RoomManager::GetSpace(int32_t roomId) const {
    auto space =
        std::ranges::find_if(_roomList, [=](const auto& space) { return space->RoomId() == roomId; });
    return space != _roomList.end() ? space->Get() : nullptr;
}

void RoomManager::RefreshSpaceAll() { RefreshSpaces(&RoomSpace::Refresh); }
void RoomManager::SpaceLockCheck() { RefreshSpaces(&RoomSpace::RefreshLockState); }

// What has opened or closed changes where people can walk, and what can be seen.
void RoomManager::RefreshSpaces(void (RoomSpace::*refresh)()) {
    // Takes the method to run on each space, and does the costly rest only if at least one state
    // differs afterwards.
    bool hasChanged = false;
    for (const Ref<RoomSpace>& space : _roomList) {
        OpenState before = space->CurrentOpenState();
        (space.Get()->*refresh)();
        hasChanged |= before != space->CurrentOpenState();
    }
    if (!hasChanged) return;
    RefreshMyRoomObjectLockStateColor();
    RefreshShowDepth();
    RefreshTotalCell();
    ResetOverlapOperatorPos();
}

void RoomManager::RefreshMyRoomObjectLockStateColor() {
    for (const Ref<RoomObjectNormal>& object : _objectList) {
        const MyRoomObjectInstance* record = object->Obj();
        const RoomSpace* space = record ? GetSpace(record->RoomId) : nullptr;
        // A piece without a record or a known room keeps the tint it has.
        if (space) object->SetColor(RoomSpace::TintOf(space->CurrentOpenState()));
    }
}

// ---- objects ----

RoomObjectNormal* RoomManager::GetObject(uint64_t seq) const {
    auto object = std::ranges::find_if(_objectList, [=](const auto& object) { return object->Seq() == seq; });
    return object != _objectList.end() ? object->Get() : nullptr;
}

RoomObjectNormal* RoomManager::MakeObject(const MyRoomObjectInstance& record) {
    const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(record.ClassId);
    // IsSound comes first because it is what rules out a null info.
    if (!IsSound(record, info) || IsSurface(info->Type)) return nullptr;
    RoomObjectNormal* object = MakeInstance(GetTemplate<RoomObjectNormal>(), mainObj);
    object->Init(*this);
    // InitDetail has hidden the piece, so it has to be switched on here.
    object->SetShowType(ShowType::Show);
    object->Set(record);
    _objectList.push_back(object);
    if (_objectMakeAction) _objectMakeAction(*object);
    return object;
}

void RoomManager::RemoveObject(uint64_t seq) {
    RoomObjectNormal* object = GetObject(seq);
    if (!object) return;
    // Told first, while the piece is still in the list and can be asked for its data.
    if (_objectRemoveAction) _objectRemoveAction(*object);
    std::erase(_objectList, Ref(object));
    // The depth list holds the piece too, and must let go of it before the object is destroyed.
    std::erase_if(_depthCheckObjectList, [=](const auto& other) { return other.Get() == object; });
    object->GetObject()->Destroy();
}

void RoomManager::RefreshTotalCell() {
    // Starts with everything locked, opens the open spaces in all three layers, then locks what
    // the pieces cover. The order matters: opening a space after the pieces were entered would
    // free the cells under them.
    Cells.LockAll();
    for (const Ref<RoomSpace>& space : _roomList) {
        if (space->CurrentOpenState() != OpenState::Open) continue;
        for (ObjectLayerType layer :
             {ObjectLayerType::Floor, ObjectLayerType::Carpet, ObjectLayerType::Object})
            Cells.SetLockCell(layer, space->SpaceRect(), false);
    }
    // Locked in the piece's own layer only, so a carpet doesn't take the cell in the Object layer
    // above it.
    for (const Ref<RoomObjectNormal>& object : _objectList)
        Cells.SetLockCell(GetObjectLayerType(object->Info().Type), object->ObjectRect(), true);
    Cells.CollectEmpty();
    for (const Ref<RoomSpace>& space : _roomList) Cells.CollectEmpty(space->RoomId(), space->SpaceRect());
    // The number of free cells may have changed, and with it how many walkers can be shown.
    ShowOperator(_areOperatorsShown);
}

void RoomManager::RefreshShowDepth() {
    _depthCheckObjectList.clear();
    for (const Ref<RoomSpace>& space : _roomList) {
        if (space->FloorObject->GetObject()->IsActiveSelf())
            _depthCheckObjectList.push_back(space->FloorObject.Get());
    }
    for (const Ref<RoomObjectNormal>& object : _objectList) {
        // Carpets and what hangs on walls stay out, and keep the fixed depth below 0 that they got
        // from their type.
        if (GetObjectLayerType(object->Info().Type) == ObjectLayerType::Object)
            _depthCheckObjectList.push_back(object);
    }
    // Clears what an earlier order has left before the points are counted again.
    for (const Ref<RoomObjectBase>& object : _depthCheckObjectList) object->SetDepthPoint(0);
    OrderByDepth(_depthCheckObjectList);
}

// ---- those who live there ----

RoomOperator* RoomManager::AddOperator(RewardInstanceType type, uint64_t id) {
    RoomOperator* figure = MakeInstance(GetTemplate<RoomOperator>(), mainObj);
    figure->Init(*this);
    // An unknown person is destroyed again before getting into the list, so the list holds only
    // figures that were set.
    if (!figure->Set(type, id)) return figure->GetObject()->Destroy(), nullptr;
    _operatorList.push_back(figure);
    return figure;
}

void RoomManager::RemoveOperator(RewardInstanceType type, uint64_t id) {
    auto figure =
        std::ranges::find_if(_operatorList, [=](const auto& figure) { return figure->Is(type, id); });
    if (figure == _operatorList.end()) return;
    // Keeps hold of the figure, as the iterator is no use after the erase. Listeners are told of
    // the end of its emoticon before it goes.
    Ref<RoomOperator> gone = *figure;
    TellEmoticon(*gone, false);
    _operatorList.erase(figure);
    gone->GetObject()->Destroy();
}

void RoomManager::RefreshOperator() {
    std::vector<Resident> residents = ResidentsOf(Records());
    // A copy again, because RemoveOperator changes the list. Those who are still named keep their
    // figure and so their place.
    for (const Ref<RoomOperator>& figure : std::vector(_operatorList)) {
        if (std::ranges::none_of(residents, [&](const Resident& resident) { return resident.Is(*figure); }))
            RemoveOperator(figure->Type(), figure->Id());
    }
    for (const Resident& resident : residents) {
        auto known =
            std::ranges::find_if(_operatorList, [&](const auto& figure) { return resident.Is(*figure); });
        RoomOperator* figure =
            known != _operatorList.end() ? known->Get() : AddOperator(resident.Type, resident.Id);
        // Null both for those without work and for a piece that MakeObject turned down; either way
        // the figure then counts as a walker.
        RoomObjectNormal* object = resident.ObjectSeq != 0 ? GetObject(resident.ObjectSeq) : nullptr;
        if (figure) figure->SetMyRoomObject(object);
    }
    ResetOverlapOperatorPos();
    MyRoomObjectRewardStopCheck();
}

// Whoever walks about needs a free cell.
void RoomManager::ShowOperator(bool isShow) {
    _areOperatorsShown = isShow;
    int32_t places = Cells.GetEmptyCellCount();
    for (const Ref<RoomOperator>& figure : _operatorList) {
        // places is counted down only for walkers, as the test stops at SetObject(). With 2 free
        // cells and 3 walkers the first two in the list are shown and the third is hidden; whoever
        // works at a piece needs no cell.
        bool isShown = isShow && (figure->SetObject() || places-- > 0);
        isShown ? figure->Show() : figure->Hide();
    }
}

void RoomManager::ResetOverlapOperatorPos() {
    // Each walker claims a cell from this copy. One whose cell is still in it stays there; one
    // whose cell is locked, or was claimed by a figure earlier in the list, is put on a random
    // cell that is left. When none is left it stays where it is.
    std::vector<Vec2> free = Cells.Empty();
    for (const Ref<RoomOperator>& figure : _operatorList) {
        if (figure->SetObject()) continue;
        // Someone on a seat that is still there claims no cell and isn't moved.
        if (figure->IsSitting() && figure->Seat()->IsThere()) continue;
        Vec2 cell = GetCoordinatePosition(figure->GetObject()->LocalPosition());
        auto own = std::ranges::find(free, cell);
        if (own == free.end() && !free.empty()) {
            own = free.begin() + Random::Below(int(free.size()));
            figure->ForceResetPosition(*own);
        }
        if (own != free.end()) free.erase(own);
    }
    ShowOperator(_areOperatorsShown);
}

void RoomManager::TellEmoticon(RoomOperator& figure, bool isPlaying) {
    const OperatorAction& action = isPlaying ? _playEmoticonAction : _endEmoticonAction;
    if (action) action(figure);
}

// ---- how it is shown ----

void RoomManager::SetStateType(ShowStateType type) {
    // Stored before the rest, since the choice of background below depends on it. The derived
    // class has its turn last and can change what was set here.
    _currentStateType = type;
    RefreshSpaceAll();
    RefreshMyRoomObjectLockStateColor();
    for (const Ref<RoomObjectNormal>& object : _objectList) object->SetColliderEnabled(true);
    ShowOperator(true);
    UpdateMyRoomBackground();
    SetStateTypeDetail();
}

void RoomManager::UpdateMyRoomBackground() {
    RoomRecords records = Records();
    // The later choice wins: the base background, then the one in the records, then the one being
    // tried on while installing. If the table doesn't know the id, the picture stays as it was.
    int32_t classId = InfoManager::MyRoomInfo().BaseBackgroundClassId;
    if (records.Property && records.Property->BackGround > 0) classId = records.Property->BackGround;
    const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(classId);
    bool isTriedOn = _currentStateType == ShowStateType::Install && InstallTempObject->HasInfo() &&
                     InstallTempObject->Info().Type == ObjectType::Background;
    if (isTriedOn) info = &InstallTempObject->Info();
    if (info) background->Show(info->ImgId);
}

void RoomManager::TimerRefresh() {
    // The records get their new state first, so that the check of the spaces below can notice a
    // difference.
    for (const auto& [roomId, room] : Records().Rooms) room->RefreshOpenState(InfoManager::Now());
    auto isChecked = [this](TimerRefreshType type) {
        // Counted from 0, the two checks are 1 and 2 and All is 3, so All has the bits of both. A
        // new kind of check would need a bit of its own, and a new value for All.
        return (int32_t(_currentTimerRefreshType) & int32_t(type)) == int32_t(type);
    };
    if (isChecked(TimerRefreshType::SpaceLockCheck)) SpaceLockCheck();
    if (isChecked(TimerRefreshType::MyRoomObjectRewardStopCheck)) MyRoomObjectRewardStopCheck();
    TimerRefreshDetail();
}

void RoomManager::MyRoomObjectRewardStopCheck() {
    for (const Ref<RoomObjectNormal>& object : _objectList) object->SleepEffectCheck();
    RoomRecords records = Records();
    for (const Ref<RoomOperator>& figure : _operatorList) {
        const IUnit* person = figure->Operator();
        const MyRoomObjectInstance* work = figure->SetObject() ? figure->SetObject()->Obj() : nullptr;
        // Without a piece to work at nothing can be stopped, and only the person's own health
        // counts.
        bool isStopped = work && RoomRules::IsCoolTimeRewardStop(*work, GetMyRoomCoin(), records.Units,
                                                                 records.Coaches, records.Rooms);
        // The figure knows just two states here: 0 for stopped, missing or exhausted people,
        // otherwise 100, whatever the exact health is.
        figure->SetHealth(isStopped || !person || person->MyRoomHealth() == 0 ? 0 : 100);
    }
}

void RoomManager::TouchCheck(int touchId) {
    if (touchId < 0) return;
    roomCamera->TouchStart(touchId);
    TouchCheckDetail(touchId);
}

void RoomManager::OnStep() {
    if (!_isInit || !rootObj->IsActive()) return;
    // Runs over a copy, so that a figure added or removed during a step doesn't upset the loop.
    for (const Ref<RoomOperator>& figure : std::vector(_operatorList)) figure->UpdateMove(Clock::Delta());
}

// ---- the camera ----

void RoomManager::SetCameraFocusByRoom(uint8_t roomId, float time) {
    _cameraFocusRoomId = roomId;
    // Centre and limits are refreshed after the room is stored and before the move starts, so that
    // the move ends within the new limits.
    roomCamera->RefreshCenter();
    roomCamera->RefreshLimit();
    MoveCameraByRoom(roomId, time);
}

void RoomManager::MoveCameraByRoom(uint8_t roomId, float time) {
    // Stopped even if the room isn't found, so an old move never pulls against a new one or an
    // immediate jump.
    _coMoveCamera.Stop();
    RoomSpace* space = GetSpace(roomId);
    if (!space) return;
    space->Refresh();
    roomCamera->StopAction();
    glm::vec3 to = space->GetObject()->LocalPosition();
    // The pair holds x and z; in CoMoveCamera to.y is therefore the world's z.
    if (time > 0)
        StartRoutine(_coMoveCamera, CoMoveCamera({to.x, to.z}, time));
    else
        roomCamera->SetPosition(to.x, to.z);
}

Routine RoomManager::CoMoveCamera(glm::vec2 to, float time) {
    Object* eye = roomCamera->GetObject();
    glm::vec3 start = eye->LocalPosition();
    for (float timer = 0; timer < time; timer += Clock::Delta()) {
        // The limits are asked for in each frame, so one that changes on the way is followed. The
        // start stays fixed: after 0.1 of 0.25 seconds the camera has gone 40% of the way.
        glm::vec3 end(roomCamera->GetLimitX(to.x), start.y, roomCamera->GetLimitZ(to.y));
        eye->SetLocalPosition(glm::mix(start, end, timer / time));
        co_await NextFrame();
    }
    // The loop ends before the fraction reaches 1, so the last bit is set here.
    roomCamera->SetPosition(to.x, to.y);
}

void RoomManager::ZoomCamera(float size, float time, std::function<void()> endAction) {
    _coZoomCamera.Stop();
    // A time of 0 must not get into the routine's division; it is done at once instead, and
    // endAction runs before this returns.
    if (time > 0) return StartRoutine(_coZoomCamera, CoZoomCamera(size, time, std::move(endAction)));
    roomCamera->SetCameraSize(size);
    if (endAction) endAction();
}

Routine RoomManager::CoZoomCamera(float size, float time, std::function<void()> endAction) {
    float start = roomCamera->CameraSize();
    for (float timer = 0; timer < time; timer += Clock::Delta()) {
        // Linear: from 5 to 3 the size is 4 after half the time.
        roomCamera->SetCameraSize(start + timer / time * (size - start));
        co_await NextFrame();
    }
    roomCamera->SetCameraSize(size);
    if (endAction) endAction();
}

}  // namespace vyr
