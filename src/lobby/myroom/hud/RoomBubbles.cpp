/*
 * Keeps a set of bubbles and lends them to the people in the room. Init hands Play and End to the
 * room, which reports through them when somebody starts and stops showing something. Play takes a
 * free bubble or makes one, End lets it shrink, and OnLateStep keeps those in use over their
 * people.
 */
#include "lobby/myroom/hud/RoomBubbles.h"

#include <algorithm>

#include "engine/Bound.h"
#include "engine/Scene.h"
#include "lobby/myroom/RoomCamera.h"
#include "lobby/myroom/RoomManager.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/RoomOperator.h"
#include "lobby/myroom/hud/LobbyMyRoomUiHudOperatorObj.h"

COMPONENT(vyr::RoomBubbles)

namespace vyr {

constexpr glm::vec3 OverPerson{0.05f, 0, 1.25f};  // above the feet, in the room's units

void RoomBubbles::Init(RoomManager& room) {
    _room = &room;
    room.SetOperatorPlayEmoticonAction(Bound(this, &RoomBubbles::Play));
    room.SetOperatorEmoticonEndAction(Bound(this, &RoomBubbles::End));
}

// Hiding drops the bubbles at once, without the shrink. Showing again does not bring them back; it
// only lets Play work from then on.
void RoomBubbles::SetShown(bool isShown) {
    _isShown = isShown;
    for (const auto& bubble : _bubbles) {
        if (!isShown) bubble->Hide();
    }
}

void RoomBubbles::SetScale(float scale) {
    _scale = scale;
    for (const auto& bubble : _bubbles) bubble->GetObject()->SetLocalScale({scale, scale, 1});
}

void RoomBubbles::Play(RoomOperator& person) {
    if (!_isShown) return;
    // A bubble that still shrinks counts as shown and is passed over. The list grows only when
    // none is free, so it gets as long as the most bubbles ever needed at once.
    auto free = std::ranges::find_if(_bubbles, [](const auto& bubble) { return !bubble->IsShow(); });
    LobbyMyRoomUiHudOperatorObj* bubble = free != _bubbles.end() ? free->Get() : nullptr;
    if (!bubble) {
        bubble = MakeInstance(GetTemplate<LobbyMyRoomUiHudOperatorObj>(), GetObject());
        _bubbles.push_back(bubble);
    }
    bubble->Play(person);
    // A bubble made just now was not there for the last SetScale, so it gets the kept scale here.
    bubble->GetObject()->SetLocalScale({_scale, _scale, 1});
}

void RoomBubbles::End(RoomOperator& person) {
    for (const auto& bubble : _bubbles) {
        // The bubble keeps its person until the shrink is over, so OnLateStep still follows him
        // meanwhile.
        if (bubble->Operator() == &person) bubble->HideStart();
    }
}

void RoomBubbles::OnLateStep() {
    for (const auto& bubble : _bubbles) {
        // The place is worked out anew in each late step, as both the person and the camera can
        // move.
        if (_room && bubble->IsShow() && bubble->Operator())
            _room->roomCamera->PutOver(*bubble, bubble->Operator()->GetObject()->Position() + OverPerson);
    }
}

}  // namespace vyr
