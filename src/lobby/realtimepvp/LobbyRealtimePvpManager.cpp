/*
 * Switches the scene between its main view and the friendship view, and decides where the back
 * button leads. InitDetail prepares the main view and enters the Main state; later changes go
 * through UpdateSceneState.
 */
#include "lobby/realtimepvp/LobbyRealtimePvpManager.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Sprite.h"
#include "lobby/battleroom/LobbyRealtimePvpFriendship.h"
#include "lobby/realtimepvp/LobbyRealtimePvpMain.h"
#include "lobby/shell/LobbyManager.h"

COMPONENT(vyr::LobbyRealtimePvpManager)

namespace vyr {

std::string LobbyRealtimePvpManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::RealTimePvP);
}

void LobbyRealtimePvpManager::InitDetail() {
    // Must come before UpdateSceneState, which already calls Show on the main view.
    realtimePvpMain->Init(this);
    UpdateSceneState(SceneState::Main);
}

void LobbyRealtimePvpManager::UpdateSceneState(SceneState state) {
    _currentSceneState = state;
    bool isMain = state == SceneState::Main;
    groundSprite->SetName(isMain ? "main/arena_dim" : "main/arena_ground");
    realtimePvpFriendship->SetActive(!isMain);
    isMain ? realtimePvpMain->Show() : realtimePvpMain->Hide();
}

void LobbyRealtimePvpManager::BackDetail() {
    // Back from friendship stays in this scene; only from Main is the scene left.
    if (_currentSceneState == SceneState::Friendship) return UpdateSceneState(SceneState::Main);
    LobbyManager* lobby = LobbyManager::GetInstance();
    // A scene that was added on top is removed; otherwise the way leads to the lobby.
    lobby->AddSceneDict.Contains(Type()) ? lobby->RemoveLobbyScene(Type()) : lobby->GoToLobbyGame();
}

}  // namespace vyr
