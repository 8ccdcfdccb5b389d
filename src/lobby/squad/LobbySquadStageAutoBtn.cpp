/*
 * Runs the switch for automatic repeat on the squad screen. Show turns it on and Refresh redraws
 * it from the player's StageAutoRepeat record, which holds whether the repeat is on, while the
 * lock is worked out anew from the stars of the stage. A click goes by the lock of the last
 * Refresh, so the stars must be known to the manager before that.
 */
#include "lobby/squad/LobbySquadStageAutoBtn.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientStageAutoRepeatInstance.h"
#include "data/enums/LanguageKey.h"
#include "data/records/StageInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/squad/LobbySquadManager.h"
#include "lobby/stage/PopupStageAutoSetting.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbySquadStageAutoBtn)

namespace vyr {

void LobbySquadStageAutoBtn::OnWake() {
    _touches->Clicked.Add([this](TouchBox&) { ClickSelf(); });
}

void LobbySquadStageAutoBtn::Init(LobbySquadManager* manager) {
    _manager = manager;
    Off();
}

void LobbySquadStageAutoBtn::Show() {
    On();
    Refresh();
}

void LobbySquadStageAutoBtn::Refresh() {
    ClientStageAutoRepeatInstance& repeat = *MyPlayer()->StageAutoRepeat;
    _isStageClearLock =
        _manager->StageClearStar() != static_cast<int32_t>(StageClearInstance::Star::Star_All);
    // A stage without all its stars can't keep a repeat that was switched on before, so merely
    // showing the button ends it.
    if (_isStageClearLock && repeat.IsAutoRepeat) repeat.SetAutoRepeat(false);
    lockSprite->SetActive(_isStageClearLock);
    bgObj->SetAlpha(_isStageClearLock ? 0.5f : 1);
    stateSprite->SetName(repeat.IsAutoRepeat ? "auto_tex_on" : "auto_tex_off");
    stateLabel->SetText(LanguageManager::GetText(LanguageKey::RepeatText) +
                        (repeat.IsAutoRepeat ? " ON" : " OFF"));
}

void LobbySquadStageAutoBtn::ClickSelf() {
    if (_isStageClearLock) return FrontUiManager::ShowToast(LanguageKey::AutoRepeatNeed3Star);
    // Switching on goes through the popup, which gets Refresh as its callback; switching off
    // happens at once.
    if (!MyPlayer()->StageAutoRepeat->IsAutoRepeat)
        return PopupManager::Show<PopupStageAutoSetting>(
            {.started = Bound(this, &LobbySquadStageAutoBtn::Refresh)});
    MyPlayer()->StageAutoRepeat->SetAutoRepeat(false);
    Refresh();
}

}  // namespace vyr
