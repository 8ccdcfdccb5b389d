/*
 * Keeps the one icon that stands for a carried player: SetUnit fills it and SetIconPos puts it
 * under the finger.
 */
#include "lobby/squad/LobbySquadUnitPressSelect.h"

#include "engine/input/Input.h"
#include "engine/widgets/Panel.h"
#include "lobby/squad/LobbySquadUnitIcon.h"

COMPONENT(vyr::LobbySquadUnitPressSelect)

namespace vyr {

void LobbySquadUnitPressSelect::Init(LobbySquadManager* manager) {
    icon->Init(manager, -1, nullptr, 0, 0.6f);
    // With touches on, the icon under the finger would itself be found as the target.
    icon->SetTouchable(false);
    Off();
}

void LobbySquadUnitPressSelect::SetUnit(std::shared_ptr<const UnitInstance> unit, int32_t schoolClassId) {
    icon->Set(std::move(unit), schoolClassId);
}

void LobbySquadUnitPressSelect::SetIconPos(glm::vec2 finger) {
    icon->GetObject()->SetLocalPosition(glm::vec3(Input::PlaceOn(*GetObject(), finger), 0));
}

}  // namespace vyr
