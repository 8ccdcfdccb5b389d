/*
 * Fills a ring while a touch holds an object, and reports the object if the touch lasts long
 * enough. Show keeps the object and the callback and starts CoPlayTimer, which ends with the ring
 * off whether or not the hold succeeded.
 */
#include "lobby/myroom/hud/LobbyMyRoomUiHudSelectObject.h"

#include "core/client/QzInputManager.h"
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/widgets/ProgressBar.h"
#include "lobby/myroom/RoomManager.h"
#include "lobby/myroom/RoomObjectNormal.h"

COMPONENT(vyr::LobbyMyRoomUiHudSelectObject)

namespace vyr {

void LobbyMyRoomUiHudSelectObject::Show(RoomObjectNormal& object, int touchId,
                                        std::function<void(RoomObjectNormal&)> selected) {
    constexpr float growTime = 0.1f;
    _object = &object;
    _selected = std::move(selected);
    On();
    Tween::CancelAll(scaleObj);
    scaleObj->SetLocalScale({0, 0, 1});
    TweenScale(scaleObj, {1, 1, 1}, growTime).Ease(EaseType::easeOutBack);
    StartRoutine(_coPlayTimer, CoPlayTimer(touchId));
}

Routine LobbyMyRoomUiHudSelectObject::CoPlayTimer(int touchId) {
    constexpr float fullTime = 0.5f;
    bool isHeld = true;
    // The touch is checked in each frame before the ring is drawn. At 0.25 of the 0.5 seconds it
    // is half full; letting go breaks out at once.
    for (float timer = 0; timer <= fullTime; timer += Clock::Delta()) {
        isHeld = !QzInputManager::EndTouch(touchId);
        if (!isHeld) break;
        progressSprite->SetValue(timer / fullTime);
        co_await NextFrame();
    }
    // Both are taken into locals first, so that a callback that calls Show again cannot overwrite
    // the function that is running.
    auto selected = std::exchange(_selected, nullptr);
    Ref<RoomObjectNormal> object = _object;
    Off();
    if (isHeld && object && selected) selected(*object);
}

}  // namespace vyr
