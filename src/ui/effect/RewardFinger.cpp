/*
 * Makes the finger at the first call and moves that same one at later calls.
 */
#include "ui/effect/RewardFinger.h"

#include "data/enums/UIEffect.h"
#include "ui/effect/CommonEffect.h"

namespace vyr {

void PointFinger(Ref<CommonEffect>& finger, Object* target, glm::vec3 place) {
    constexpr float Scale = 0.65f, Turn = 134;
    if (!finger) finger = CommonEffect::Make(target, UIEffect::UiLobbySquadPickFinger);
    Object* object = finger->GetObject();
    // The finger may still hang below an earlier target. Place, scale and angles are local, so
    // they count from this parent.
    object->SetParent(target);
    object->SetLocalPosition(place);
    object->SetLocalScale({Scale, Scale, Scale});
    object->SetLocalAngles({0, 0, Turn});
    finger->Play();
}

}  // namespace vyr
