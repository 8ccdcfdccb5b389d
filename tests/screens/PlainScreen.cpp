/*
 * Lets one class serve all lobby scenes that are not defined: InitDetail takes the type from the
 * current scene, and BackDetail leaves by that type.
 */
#include "PlainScreen.h"

#include "app/GameManager.h"
#include "engine/Scene.h"
#include "lobby/shell/LobbyManager.h"

COMPONENT(vyr::PlainScreen)

namespace vyr {

void PlainScreen::DefineMissing() {
    for (SceneType scene : EnumMembers<SceneType>()) {
        // Screens that are already defined are kept.
        if (scene > SceneType::Lobby && SceneFlow::IsLobbyScene(scene) && !Scenes::IsDefined(EnumName(scene)))
            Scenes::Define<PlainScreen>(EnumName(scene));
    }
}

void PlainScreen::InitDetail() { _type = GameManager::CurrentScene(); }

ShowLobbyContainerType PlainScreen::ShowLobbyMenuType() const {
    using enum ShowLobbyContainerType;
    return Property | Menu | Bottom;
}

void PlainScreen::BackDetail() { LobbyManager::GetInstance()->LeaveLobbyScene(_type); }

}  // namespace vyr
