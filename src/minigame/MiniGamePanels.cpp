/*
 * Connects the buttons of practice and challenge with MiniGameManager and the popups. Help and
 * options both hold the serve through HoldServe and hand its release to the popup as the close
 * callback, so each pause is paired with a resume.
 */
#include "minigame/MiniGamePanels.h"

#include "engine/input/TouchBox.h"
#include "minigame/MiniGameManager.h"
#include "minigame/PopupMiniGachaGameInfo.h"
#include "minigame/PopupMiniGachaGameSetting.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::MiniGamePractice)
COMPONENT(vyr::MiniGameChallenge)

namespace vyr {

// The ball stands still while a popup is open. What this returns lets it go on.
static std::function<void()> HoldServe(MiniGameManager& manager) {
    manager.Pause(MiniGameManager::PauseReason::Popup);
    // The lambda keeps only a reference to the manager, so it is bound to it.
    return Bound(&manager, [&manager] { manager.Resume(MiniGameManager::PauseReason::Popup); });
}

void MiniGamePractice::ClickBackBtn() { _manager->BackDetail(); }
void MiniGamePractice::ClickHelpBtn() {
    PopupManager::Show<PopupMiniGachaGameInfo>({.close = HoldServe(*_manager)});
}

void MiniGameChallenge::ClickOptionBtn() {
    MiniGameManager* manager = _manager;
    // Read once at opening. It stays right while the popup is open, because the held ball can
    // neither land nor be struck.
    PopupManager::Show<PopupMiniGachaGameSetting>({.isPlaying = manager->IsTossed(),
                                                   .close = HoldServe(*manager),
                                                   .giveUp = Bound(manager, &MiniGameManager::RequestGiveUp),
                                                   .back = Bound(manager, &MiniGameManager::BackDetail)});
}

}  // namespace vyr
