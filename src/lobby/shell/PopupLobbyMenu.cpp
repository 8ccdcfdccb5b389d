/*
 * Leads from the menu to popups and screens. Settings and help are shown directly, whereas GoTo
 * only stores the scene and closes; AfterCloseDetail then adds that screen.
 */
#include "lobby/shell/PopupLobbyMenu.h"

#include "app/settings/PopupLobbyHomeSetting.h"
#include "engine/input/TouchBox.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/PopupHelpList.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupLobbyMenu)

namespace vyr {

void PopupLobbyMenu::ClickOptionBtn() { PopupManager::Show<PopupLobbyHomeSetting>(); }
void PopupLobbyMenu::ClickHelpBtn() { PopupManager::Show<PopupHelpList>(); }

void PopupLobbyMenu::GoTo(SceneType scene) {
    _nextScene = scene;
    Close();
}

void PopupLobbyMenu::AfterCloseDetail() {
    // Resets the choice as it is read, so a later close without one goes nowhere.
    SceneType scene = std::exchange(_nextScene, SceneType::FirstDummy);
    if (scene != SceneType::FirstDummy) LobbyManager::GetInstance()->AddLobbyScene(scene);
}

}  // namespace vyr
