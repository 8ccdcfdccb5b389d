/*
 * Serves as the screen for every lobby scene without a definition of its own. DefineMissing
 * registers this one class under each such name, and InitDetail reads the running scene into
 * _type. The surrounding menu parts, the back text and the way back follow from _type, while each
 * button opens another lobby scene on top.
 */
#include "lobby/shell/PlainScreen.h"

#include "app/GameManager.h"
#include "engine/Scene.h"
#include "engine/widgets/Label.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSceneChange.h"

COMPONENT(vyr::PlainScreen)

namespace vyr {

// Counts from LobbyHome, so index 0 is the home screen itself. The buttons depend on the order of
// the enum.
static SceneType SceneOf(int index) {
    return static_cast<SceneType>(static_cast<int32_t>(SceneType::LobbyHome) + index);
}

void PlainScreen::DefineMissing() {
    for (SceneType scene : EnumMembers<SceneType>()) {
        if (scene > SceneType::Lobby && SceneFlow::IsLobbyScene(scene) && !Scenes::IsDefined(EnumName(scene)))
            Scenes::Define<PlainScreen>(EnumName(scene));
    }
}

void PlainScreen::InitDetail() {
    _type = GameManager::CurrentScene();
    titleLabel->SetText(EnumName(_type));
    // Drops the five letters of "Lobby", so "LobbyHome" reads "Home". A name shorter than five
    // would make substr throw.
    for (int i = 0; i < screenLabels.Count(); i++) screenLabels[i].SetText(EnumName(SceneOf(i)).substr(5));
}

ShowLobbyContainerType PlainScreen::ShowLobbyMenuType() const {
    using enum ShowLobbyContainerType;
    if (_type == SceneType::LobbyHome) return Property | Menu | Profile | Quest;
    if (_type == SceneType::LobbyGameStory || _type == SceneType::LobbyGameWorld)
        return Property | Menu | Bottom | Quest;
    return Property | Menu | Bottom;
}
void PlainScreen::SetBaseDetail() {
    if (_type == SceneType::LobbyHome) LobbyManager::GetInstance()->HideBackBtn();
    // The squad screen hides it by itself.
    if (_type == SceneType::LobbySquad) FrontUiManager::GetInstance()->sceneChange->Hide();
}

void PlainScreen::ClickScreen(int index) { LobbyManager::GetInstance()->AddLobbyScene(SceneOf(index)); }

void PlainScreen::BackDetail() {
    // Home is where the others fall back to, so it has nothing to leave for.
    if (_type != SceneType::LobbyHome) LobbyManager::GetInstance()->LeaveLobbyScene(_type);
}

}  // namespace vyr
