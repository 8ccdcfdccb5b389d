// How it is shown and touched. Its requests stand in LobbyMyRoomRequests.cpp.
#include "lobby/myroom/LobbyMyRoom.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/client/QzInputManager.h"
#include "data/enums/TagType.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "data/tables/MyRoomOperatorTextInfo.h"
#include "engine/Random.h"
#include "engine/Scene.h"
#include "engine/media/Media.h"
#include "engine/world/BoxCollider.h"
#include "engine/world/Camera.h"
#include "lobby/myroom/RoomCamera.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/RoomOperator.h"
#include "lobby/myroom/RoomSpace.h"
#include "lobby/myroom/RoomTouch.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"

COMPONENT(vyr::LobbyMyRoom)

namespace vyr {

using Emoticon = RoomOperator::EmoticonKind;

// Made without a parent and kept when scenes change, so it lives until DestroySelf.
LobbyMyRoom* LobbyMyRoom::MakeNew() {
    LobbyMyRoom* room = MakeInstance(GetTemplate<LobbyMyRoom>(), nullptr);
    room->GetObject()->KeepAcrossScenes();
    return room;
}

// Hands out pointers into the player's own data, not copies, so they are good only while the
// player keeps that data.
RoomRecords LobbyMyRoom::Records() const {
    const ClientPlayerInstance& player = *MyPlayer();
    return {player.MyRoomProperty.get(), player.MyRoomList, player.MyRoomObjectList,
            &player.MyRoomInventoryList, player.UnitList,   player.CoachList};
}

int32_t LobbyMyRoom::GetMyRoomCoin() const {
    // Counts as 0 while the player has no property record.
    return MyPlayer()->Property ? MyPlayer()->Property->GetProperty(PropertyType::MyRoomCoin) : 0;
}

// ---- shown and hidden ----

void LobbyMyRoom::ObjOn() {
    rootObj->On();
    // An opening effect from before would otherwise show again together with the room.
    if (_roomOpenEffect) _roomOpenEffect->Hide();
}
void LobbyMyRoom::ObjOff() { rootObj->Off(); }
void LobbyMyRoom::DestroySelf() { GetObject()->Destroy(); }

void LobbyMyRoom::MySpaceRefresh(uint8_t roomId) {
    if (RoomSpace* space = GetSpace(roomId)) space->Refresh();
    // Runs also when no space has this id, since the locks concern more than the one space.
    SpaceLockCheck();
}

void LobbyMyRoom::UpdateAllObject() {
    for (const Ref<RoomObjectNormal>& object : ObjectList()) object->SleepEffectCheck();
}

// Picks the open space nearest to the camera on the ground; height is left out, so a camera at (0,
// 10, 0) is 5 away from a space at (3, 0, 4). Both positions are local and must be measured in the
// same frame. With no open space the answer is room 1.
uint8_t LobbyMyRoom::GetRoomIdFromCurrentCamera() const {
    glm::vec3 eye = roomCamera->GetObject()->LocalPosition();
    const RoomSpace* nearest = nullptr;
    auto distanceOf = [eye](const RoomSpace& space) {
        glm::vec3 place = space.GetObject()->LocalPosition();
        return glm::distance(glm::vec2(place.x, place.z), glm::vec2(eye.x, eye.z));
    };
    for (const Ref<RoomSpace>& space : RoomList()) {
        if (space->CurrentOpenState() != RoomSpace::OpenState::Open) continue;
        if (!nearest || distanceOf(*space) < distanceOf(*nearest)) nearest = space;
    }
    return nearest ? nearest->RoomId() : 1;
}

int32_t LobbyMyRoom::GetRoomSetOperatorCount(const MyRoomInstance& room) {
    // An id of 0 is an empty place: the ids 7, 0 and 9 count as two operators.
    return int32_t(std::ranges::count_if(room.SetOperatorIds, [](uint64_t id) { return id != 0; }));
}

// ---- touches ----

void LobbyMyRoom::TouchCheckDetail(int touchId) {
    // Only one touch is followed at a time; a new one ends the click, press or drag that was
    // waiting.
    _coTouch.Stop();
    glm::vec2 point;
    if (!QzInputManager::GetTouchPosition(touchId, point)) return;
    constexpr float Reach = 11000;
    const Camera& camera = *roomCamera->camera;
    RayHit hit = RayHit::Cast(camera.RayThrough({point, 0}), Reach, camera.Layers);
    if (!hit) return;
    // Objects are looked for first and end the search, so touching furniture does not also click
    // the space it stands in.
    if (auto* object = hit.Target->GetComponentInParents<RoomObjectNormal>())
        return TouchObject(*object, touchId);
    auto* figure = hit.Target->GetComponentInParents<RoomOperator>();
    auto* space = hit.Target->GetComponentInParents<RoomSpace>();
    // Runs later, from the touch routine, when figure or space may be gone; the Refs are therefore
    // tested again. When both were found, the figure reacts and the space is clicked as well.
    auto click = [this, figure = Ref(figure), space = Ref(space)] {
        if (figure) PlayOperatorEmoticon(*figure);
        if (space && _spaceClickAction) _spaceClickAction(*space);
    };
    if (figure || space) StartRoutine(_coTouch, CoRoomTouch(touchId, click));
}

void LobbyMyRoom::TouchObject(RoomObjectNormal& object, int touchId) {
    // While installing, a touch can only drag: click and press actions stay silent, also for
    // objects that cannot be moved.
    if (CurrentStateType() == ShowStateType::Install) {
        if (IsDraggable(object)) StartRoutine(_coTouch, CoDrag(touchId));
        return;
    }
    // Shared by click and press: it tests that the object still lives and the action is set, and
    // passes on what else the action needs, here the touch id for a press.
    auto call = [life = Ref(&object)](const auto& action, auto... more) {
        if (life && action) action(*life, more...);
    };
    StartRoutine(_coTouch, CoRoomTouch(
                               touchId, [this, call] { call(_objectClickAction); },
                               [this, call, touchId] { call(_objectPressAction, touchId); }));
}

// ---- what they say ----

// How long it takes; 0 when there is nothing to hear.
static float PlayTextVoice(int32_t textId) {
    const MyRoomOperatorTextInfo* text = InfoManager::MyRoomOperatorTextInfos().Find(textId);
    // A text without a voice file is still shown; the caller then picks the time.
    if (!text || text->VoiceFile.empty()) return 0;
    SoundManager::PlayVoice(text->VoiceFile);
    return Engine::Get<Media>().GetLengths().Seconds(LengthKind::Voice, text->VoiceFile);
}

void LobbyMyRoom::PlayOperatorEmoticon(RoomOperator& target) {
    const IUnit* person = target.Operator();
    // An emoticon that is running is not started over by another touch.
    if (!person || target.EmoticonType() != Emoticon::None) return;
    // Needs a text and health other than 0, and even then speaks only about every second time;
    // otherwise a random emoticon is chosen.
    bool speaks = target.TextId() >= 1 && person->MyRoomHealth() != 0 && Random::Below(2) == 0;
    target.SetEmoticonType(speaks ? Emoticon::Text : RoomOperator::GetRandomEmoticonType(*person));
    float voice = speaks ? PlayTextVoice(target.TextId()) : 0;
    // The bubble lasts as long as the voice: a line of 3.5 seconds keeps it for 3.5, and without a
    // voice it stays for 2.
    target.PlayEmoticon(voice > 0 ? voice : 2);

    // Who stands close to it is quiet: their bubbles would lie over each other.
    glm::vec3 place = target.GetObject()->LocalPosition();
    for (const Ref<RoomOperator>& other : OperatorList()) {
        glm::vec3 apart = glm::abs(other->GetObject()->LocalPosition() - place);
        // Both distances must be small: 1.5 in x and 0.5 in z silences the other, while exactly 1
        // in z does not. Height does not count, and the target is left out because its distance to
        // itself is 0.
        if (other.Get() != &target && other->EmoticonType() != Emoticon::None && apart.x < 2 && apart.z < 1)
            other->StopEmoticon();
    }
}

}  // namespace vyr
