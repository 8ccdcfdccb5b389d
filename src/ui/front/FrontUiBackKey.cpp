/*
 * Each step looks for a press of Escape and, unless something blocks it, sends it down one fixed
 * chain in which popup groups and the listeners of BackKey take turns. The first that takes it
 * ends the walk. If nobody does, the player is asked whether to quit.
 */
#include "ui/front/FrontUiBackKey.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/widgets/TextInput.h"
#include "ui/front/BackKey.h"
#include "ui/front/FrontUiLoading.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSleepMode.h"
#include "ui/popup/PopupBase.h"
#include "ui/popup/PopupGroup.h"

COMPONENT(vyr::FrontUiBackKey)

namespace vyr {

// A popup on top counts as having taken the key whatever PressBackKey does; no group, or an empty
// one, lets it go on.
static bool CloseTop(PopupGroup* group) {
    PopupBase* top = group ? group->Top() : nullptr;
    if (top) top->PressBackKey();
    return top;
}

void FrontUiBackKey::OnStep() {
    const FrontUiManager& front = *FrontUiManager::GetInstance();
    bool isIgnored = _isLocked || FrontUiManager::IsScreenLocked() || front.loading->IsActive() ||
                     front.sleepMode->IsShow() || TextInput::IsAnySelected() ||
                     (MyPlayer() && !MyPlayer()->IsEndTutorial());
    if (!isIgnored && Input::WasPressed(Key::Escape)) Press();
}

void FrontUiBackKey::Press() {
    const FrontUiManager& front = *FrontUiManager::GetInstance();
    auto ask = [](BackKeyOrder order) { return BackKey::Ask(order); };
    // || stops at the first true, so the order here is the priority.
    if (CloseTop(front.messages) || ask(BackKeyOrder::Dialogue) || CloseTop(front.popups) ||
        ask(BackKeyOrder::GachaResult) || CloseTop(PopupGroup::Find()) || ask(BackKeyOrder::Lobby) ||
        ask(BackKeyOrder::Battle) || ask(BackKeyOrder::BattleResult))
        return;
    FrontUiManager::ShowCommonPopup(
        "", LanguageManager::GetText(LanguageKey::QuitGame), [] { Engine::GetInstance()->Quit(); }, nullptr);
}

}  // namespace vyr
