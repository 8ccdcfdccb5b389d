/*
 * Sets up the eight buttons at the foot of the home screen and passes the check for newly opened
 * contents on to them. The table Menu ties each button to its scene by index, and Init must run
 * before the checks, since it gives the buttons their scenes.
 */
#include "lobby/home/LobbyHomeBottomMenu.h"

#include "engine/widgets/Placement.h"
#include "engine/widgets/Widget.h"
#include "lobby/home/LobbyHomeBottomMenuBtn.h"
#include "lobby/shell/LobbyMainMenuBtn.h"
#include "story/tutorial/TutoButton.h"

COMPONENT(vyr::LobbyHomeBottomMenu)

namespace vyr {

// One entry for each of the eight btns, in the order of their places; change both counts together.
constexpr SceneType Menu[] = {SceneType::LobbyHome,  SceneType::LobbyMyRoom, SceneType::LobbyCharacterInven,
                              SceneType::LobbySquad, SceneType::LobbyClan,   SceneType::LobbyGacha,
                              SceneType::LobbyStore, SceneType::LobbyGame};

void LobbyHomeBottomMenu::Init() {
    for (int i = 0; i < btns.Count(); i++) {
        btns[i].Init(Menu[i]);
        btns[i].SetActive(LobbyMainMenuBtn::IsContentOpen(Menu[i]));
        if (Menu[i] == SceneType::LobbyGame)
            TutoButton::InitTutoButton(btns[i].GetObject(), TutoButton::Type::LobbyHomeGame);
        if (Menu[i] == SceneType::LobbyCharacterInven)
            TutoButton::InitTutoButton(btns[i].GetObject(), TutoButton::Type::LobbyCharacterInven);
    }
    // Comes after the loop, once it is settled which buttons are active.
    LayOutAgain(*btnGrid->GetObject());
}

void LobbyHomeBottomMenu::IsShowUnlockEffectCheck() {
    for (LobbyHomeBottomMenuBtn& button : btns) button.IsShowUnlockEffectCheck();
}

bool LobbyHomeBottomMenu::IsShowUnlockEffect() const {
    for (const LobbyHomeBottomMenuBtn& button : btns) {
        // Hidden buttons do not count, even with an effect running.
        if (button.IsActive() && button.IsPlayUnlockEffect()) return true;
    }
    return false;
}

}  // namespace vyr
