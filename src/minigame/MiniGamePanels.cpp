#include "minigame/MiniGamePanels.h"

#include "engine/input/TouchBox.h"
#include "minigame/MiniGameManager.h"
#include "minigame/PopupMiniGachaGameInfo.h"
#include "minigame/PopupMiniGachaGameSetting.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::MiniGamePractice)
COMPONENT(vyr::MiniGameChallenge)

namespace vyr {

void MiniGamePractice::ClickBackBtn() { _manager->BackDetail(); }
void MiniGamePractice::ClickHelpBtn() { PopupManager::Show<PopupMiniGachaGameInfo>(); }

// The ball stands still meanwhile.
void MiniGameChallenge::ClickOptionBtn() {
    MiniGameManager* manager = _manager;
    manager->Pause(MiniGameManager::PauseReason::Popup);
    PopupManager::Show<PopupMiniGachaGameSetting>(
        {.isPlaying = manager->IsTossed(),
         .close = Bound(manager, [manager] { manager->Resume(MiniGameManager::PauseReason::Popup); }),
         .giveUp = Bound(manager, &MiniGameManager::RequestGiveUp),
         .back = Bound(manager, &MiniGameManager::BackDetail)});
}

}  // namespace vyr
