/*
 * Keeps the marks, bubbles and panels that float over the rooms and their objects. Init makes a
 * mark for each room in the table, while object bubbles come and go with their objects and are
 * kept by Seq. ShowRefresh turns the current screen type into two flags, and the refresh and
 * placing loops obey them. OnLateStep puts the visible pieces over their targets again, so they
 * follow the camera. The two panels for closed rooms close when the scale changes, except while
 * the camera is moving to such a room.
 */
#include "lobby/myroom/hud/LobbyMyRoomUiHudManager.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "engine/widgets/Panel.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/LobbyMyRoomManager.h"
#include "lobby/myroom/RoomCamera.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/RoomSpace.h"
#include "lobby/myroom/hud/LobbyMyRoomUiHudObjectObj.h"
#include "lobby/myroom/hud/LobbyMyRoomUiHudRoomObj.h"
#include "lobby/myroom/hud/LobbyMyRoomUiHudRoomOpen.h"
#include "lobby/myroom/hud/LobbyMyRoomUiHudRoomOpenCondition.h"
#include "lobby/myroom/hud/LobbyMyRoomUiHudSelectObject.h"
#include "lobby/myroom/hud/PopupMyRoomImmediateOpenFinish.h"
#include "lobby/myroom/hud/RoomBubbles.h"
#include "lobby/myroom/screen/LobbyMyRoomUi.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyMyRoomUiHudManager)

namespace vyr {

// Above the feet of what they belong to, in the room's units.
constexpr glm::vec3 OverObject{0, 0, 0.5f}, OverHeld{0, 0, 0.7f};

void LobbyMyRoomUiHudManager::Init(LobbyMyRoomManager& manager) {
    _manager = &manager;
    for (const auto& [roomId, room] : InfoManager::MyRoomInfo().RoomDatas) {
        auto* mark = MakeInstance(GetTemplate<LobbyMyRoomUiHudRoomObj>(), hudPanel1->GetObject());
        mark->Init(*this, roomId);
        _rooms.push_back(mark);
    }
    // The panel only reports the room id; the opening itself is done by the room object, which
    // gets the manager's refresh as its callback.
    roomOpen->Init(Bound(&manager, [&manager](uint8_t roomId) {
        manager.MyRoomObj().RoomOpen(roomId, Bound(&manager, &LobbyMyRoomManager::TimerRefresh));
    }));
}

// ---- which pieces show ----

void LobbyMyRoomUiHudManager::InitShow() {
    // Both go off together, so ShowRoomBubble can turn one on without leaving the other open for a
    // different room.
    roomOpenCondition->Off();
    roomOpen->Off();
}

void LobbyMyRoomUiHudManager::ShowRefresh() {
    using ShowType = LobbyMyRoomUi::ShowType;
    ShowType type = _manager->myRoomUi->CurrentShowType();
    // Room marks belong to the normal screen only, object bubbles to the deco screen as well. The
    // flags are stored because bubbles made later and the timer need them too.
    _isShowMyRoomHud = type == ShowType::Normal;
    _isShowMyRoomObjectHud = type == ShowType::Normal || type == ShowType::Deco;
    // Cleared in case the zoom begun by ShowRoomBubble has not reported its end; left set, it
    // would keep the panels open through later zooming.
    _isIgnoreZoomInit = false;
    InitShow();
    for (const auto& mark : _rooms) mark->SetActive(_isShowMyRoomHud);
    for (const auto& [seq, bubble] : _objects) bubble->SetShown(_isShowMyRoomObjectHud);
    bubbles->SetShown(type == ShowType::Normal);
    // Has to follow the flags, and brings up to date what TimerRefresh skipped while it was
    // hidden.
    TimerRefresh();
}

void LobbyMyRoomUiHudManager::TimerRefresh() {
    for (const auto& mark : _rooms) {
        if (_isShowMyRoomHud) mark->Refresh();
    }
    for (const auto& [seq, bubble] : _objects) {
        if (_isShowMyRoomObjectHud) bubble->Refresh();
    }
}

void LobbyMyRoomUiHudManager::SetHudScale(float scale) {
    // Kept for bubbles that are made after this call.
    _hudScale = scale;
    auto resize = [scale](const auto& piece) { piece->GetObject()->SetLocalScale({scale, scale, 1}); };
    for (const auto& mark : _rooms) resize(mark);
    for (const auto& [seq, bubble] : _objects) resize(bubble);
    bubbles->SetScale(scale);
    resize(selectObject);
    // While the flag is set, the scale changes come from the zoom of ShowRoomBubble, and closing
    // here would take away the panel it has just opened.
    if (!_isIgnoreZoomInit) InitShow();
}

// ---- objects ----

// Only what makes something, or can get better, ever has something to say.
void LobbyMyRoomUiHudManager::MakeMyRoomObjectHud(RoomObjectNormal& object) {
    const MyRoomObjectInfo& info = object.Info();
    // One bubble for each Seq, so a second call for the same object changes nothing.
    if (_objects.Contains(object.Seq()) || (!info.CoolTimeReward && info.LevelUps.empty())) return;
    auto* bubble = MakeInstance(GetTemplate<LobbyMyRoomUiHudObjectObj>(), hudPanel1->GetObject());
    bubble->Init(object, Bound(_manager->myRoomUi.Get(), &LobbyMyRoomUi::ClickMyRoomObject));
    // SetHudScale reaches only bubbles that already exist; without this line a new one would keep
    // the template's size until the next zoom.
    bubble->GetObject()->SetLocalScale({_hudScale, _hudScale, 1});
    _objects.Add(object.Seq(), bubble);
    bubble->SetShown(_isShowMyRoomObjectHud);
}

void LobbyMyRoomUiHudManager::RemoveMyRoomObjectHud(RoomObjectNormal& object) {
    const Ref<LobbyMyRoomUiHudObjectObj>* bubble = _objects.Find(object.Seq());
    // Quite normal: objects with nothing to say never got a bubble.
    if (!bubble) return;
    (*bubble)->GetObject()->Destroy();
    // The entry must go along with the bubble. Left behind, it would still be refreshed and
    // placed, and would keep a new bubble from being made for this Seq.
    _objects.Remove(object.Seq());
}

void LobbyMyRoomUiHudManager::SelectObject(RoomObjectNormal& object, int touchId) {
    selectObject->Show(object, touchId, Bound(_manager->myRoomUi.Get(), &LobbyMyRoomUi::MyRoomObjectMove));
}

// ---- closed rooms ----

void LobbyMyRoomUiHudManager::ShowRoomBubble(uint8_t roomId) {
    constexpr float near = 3.5f, seconds = 0.25f;
    InitShow();
    if (MyPlayer()->IsMyRoomOpenAble(roomId))
        roomOpen->Show(roomId);
    else
        roomOpenCondition->Show(roomId);
    // Set before the zoom starts, so that its first change of scale already finds it.
    _isIgnoreZoomInit = true;
    LobbyMyRoom& room = _manager->MyRoomObj();
    // Zoom and move get the same 0.25 seconds, so that they run side by side; the end of the zoom
    // lets scale changes close the panels again.
    room.ZoomCamera(near, seconds, Bound(this, [this] { _isIgnoreZoomInit = false; }));
    room.MoveCameraByRoom(roomId, seconds);
}

void LobbyMyRoomUiHudManager::ClickPrepareStateBtn(uint8_t roomId) {
    const auto* record = MyPlayer()->MyRoomList.Find(roomId);
    if (!record) return;
    auto refresh = Bound(this, &LobbyMyRoomUiHudManager::TimerRefresh);
    // With 0 seconds left the room is finished at once; with 30 left the popup for finishing early
    // opens instead. Both paths end in the same refresh.
    if ((*record)->GetLeftSecondsToFinishPrepare(InfoManager::Now()) < 1)
        return _manager->MyRoomObj().RoomOpenFinish(roomId, refresh);
    PopupManager::Show<PopupMyRoomImmediateOpenFinish>({.roomId = roomId, .refresh = refresh});
}

// ---- where they stand ----

glm::vec3 LobbyMyRoomUiHudManager::PlaceOf(uint8_t roomId) const {
    return _manager->MyRoomObj().GetSpace(roomId)->GetObject()->Position();
}

// The front room reaches below the lower bar: there the mark stands beside the sign, not at its foot.
glm::vec3 LobbyMyRoomUiHudManager::MarkPlaceOf(uint8_t roomId) const {
    constexpr glm::vec3 besideSign{0.95f, 0, 0.55f};
    const RoomSpace& space = *_manager->MyRoomObj().GetSpace(roomId);
    // A room without a wall on either side counts as the front one, and its mark moves by 0.95
    // along x and 0.55 along z. One wall is enough to keep the mark at the room's own place.
    return PlaceOf(roomId) + (space.HasLeftWall() || space.HasRightWall() ? glm::vec3(0) : besideSign);
}

void LobbyMyRoomUiHudManager::OnLateStep() {
    constexpr float conditionDown = 70, openDown = 200;
    // Steps may come before Init or while there is no room, and the camera below is reached
    // through the room.
    if (!_manager || !_manager->HasRoom()) return;
    const RoomCamera& camera = *_manager->MyRoomObj().roomCamera;
    for (const auto& mark : _rooms) {
        if (_isShowMyRoomHud) camera.PutOver(*mark, MarkPlaceOf(mark->RoomId()));
    }
    for (const auto& [seq, bubble] : _objects) {
        // A bubble without a target has no position to follow and stays where it was.
        if (bubble->IsActive() && bubble->Target())
            camera.PutOver(*bubble, bubble->Target()->GetObject()->Position() + OverObject);
    }
    // The panels stand at the room's plain place, without the shift of the front mark, and pass a
    // further offset of their own: 70 here, 200 for the opening panel.
    if (roomOpenCondition->IsActive())
        camera.PutOver(*roomOpenCondition, PlaceOf(roomOpenCondition->RoomId()), conditionDown);
    if (roomOpen->IsActive()) camera.PutOver(*roomOpen, PlaceOf(roomOpen->RoomId()), openDown);
    if (selectObject->IsActive() && selectObject->Target())
        camera.PutOver(*selectObject, selectObject->Target()->GetObject()->Position() + OverHeld);
}

}  // namespace vyr
