#include "tools/GoTo.h"

#include "app/GameManager.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

void GoTo::Set(const std::string& scene, const std::string& popup) {
    _scene = TryParseEnum<SceneType>(scene);
    _popup = TryParseEnum<PopupType>(popup);
    if (!_scene || !SceneFlow::IsLobbyScene(*_scene)) throw ArgumentError("there is no screen " + scene);
    if (!_popup && !popup.empty()) throw ArgumentError("there is no popup " + popup);
}

void GoTo::OnTouches() {
    if (!_scene || _hasArrived) return;
    if (Object* start = Scenes::FindObject("StartManager/startButton"); start && start->IsActive()) {
        TouchBox* button = start->GetComponent<TouchBox>();
        return button->Clicked.Run(*button);
    }
    LobbyManager* lobby = LobbyManager::GetInstance();
    LobbyScene* screen = lobby ? lobby->GetCurrentLobbyScene() : nullptr;
    if (!screen || !screen->IsTimelineEnd()) return;
    if (screen->Type() == *_scene) {
        _hasArrived = true;
        if (_popup) PopupManager::Show(*_popup);
    } else if (!std::exchange(_isOnWay, true)) {
        lobby->AddLobbyScene(*_scene);
    }
}

}  // namespace vyr
