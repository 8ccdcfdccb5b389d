/*
 * Takes the game from the title to a wanted screen, one step per call of OnTouches. Set stores the
 * goal; OnTouches then presses the start button, waits for a lobby screen to finish its entry,
 * asks once for the goal, and opens the popup on arrival.
 */
#include "tools/GoTo.h"

#include "app/GameManager.h"
#include "client/Ask.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "match/play/BattleEntry.h"
#include "net/packets/StagePackets.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

// A short stage of the story.
static void EnterMatch() {
    constexpr int32_t stageId = 110104;
    RequestStageEnter enter;
    enter.StageClassId = stageId;
    enter.DeckType = DeckType::Normal_1;
    Ask(enter,
        [] { BattleEntry::Now().StartBattle({.BattleType = BattleType::Story, .StageClassId = stageId}); });
}

void GoTo::Set(const std::string& scene, const std::string& popup) {
    _scene = TryParseEnum<SceneType>(scene);
    _popup = TryParseEnum<PopupType>(popup);
    // Only lobby screens and the match can be goals; other scenes end in the error, even when
    // their name parses.
    bool isThere = _scene && (SceneFlow::IsLobbyScene(*_scene) || *_scene == SceneType::Battle);
    if (!isThere) throw ArgumentError("there is no screen " + scene);
    if (!_popup && !popup.empty()) throw ArgumentError("there is no popup " + popup);
}

void GoTo::OnTouches() {
    if (!_scene || _hasArrived) return;
    if (Object* start = Scenes::FindObject("StartManager/startButton"); start && start->IsActive()) {
        TouchBox* button = start->GetComponent<TouchBox>();
        // Runs the button's own click handlers, without a touch, and leaves the rest to a later
        // call.
        return button->Clicked.Run(*button);
    }
    LobbyManager* lobby = LobbyManager::GetInstance();
    LobbyScene* screen = lobby ? lobby->GetCurrentLobbyScene() : nullptr;
    if (!screen || !screen->IsTimelineEnd()) return;
    if (screen->Type() == *_scene) {
        _hasArrived = true;
        // The exchange lets the request go out once, though this branch may be reached again
        // before the screen changes.
        if (_popup) PopupManager::Show(*_popup);
    } else if (!std::exchange(_isOnWay, true)) {
        *_scene == SceneType::Battle ? EnterMatch() : lobby->AddLobbyScene(*_scene);
    }
}

}  // namespace vyr
