/*
 * Shows one scene of the home menu, with its name, icon, alarm mark and lock. For scenes in the
 * table Unlocks the lock depends on two things: the level, and a locally stored flag that the
 * opening was shown. Init draws that state, and IsShowUnlockEffectCheck later plays the effect
 * once and sets the flag.
 */
#include "lobby/home/LobbyHomeBottomMenuBtn.h"

#include "app/GameManager.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/home/ContentUnlock.h"
#include "lobby/shell/LobbyMainMenu.h"
#include "lobby/shell/LobbyMainMenuBtn.h"
#include "lobby/shell/LobbyManager.h"

COMPONENT(vyr::LobbyHomeBottomMenuBtn)

namespace vyr {

namespace {

// What opens with the team's level, and whether the player has seen that.
struct Unlock {
    SceneType Scene;
    PlayerPrefKey Shown;
    int32_t Effect;
};
// Scenes that are not listed here never show a lock on this button.
constexpr Unlock Unlocks[] = {{SceneType::LobbyMyRoom, PlayerPrefKey::UnlockMyRoom, 90376},
                              {SceneType::LobbyClan, PlayerPrefKey::UnlockClan, 90360}};

const Unlock* FindUnlock(SceneType scene) {
    for (const Unlock& unlock : Unlocks) {
        if (unlock.Scene == scene) return &unlock;
    }
    return nullptr;
}
bool IsShown(const Unlock& unlock) { return GameManager::GetLocalBool(unlock.Shown, false); }

}  // namespace

void LobbyHomeBottomMenuBtn::Init(vyr::SceneType sceneType) {
    SceneType = sceneType;
    // An effect still running from before would otherwise take away the lock that is set below.
    _coUnlock.Stop();
    std::string name = EnumName(sceneType);
    nameLabel->SetText(LanguageManager::TryParseGetText("LobbyMainMenu" + name));
    iconSprite->SetName("MainBottomButton_" + name);
    focusSprite->SetActive(sceneType == vyr::SceneType::LobbyHome);
    // The label lies inside lockObj, so the 0 for scenes without a needed level goes unseen while
    // there is no lock.
    openConditionLabel->SetText(LanguageManager::GetText(
        LanguageKey::OpenContentLevelLobby, LobbyMainMenuBtn::NeededLevel(sceneType).value_or(0)));
    const Unlock* unlock = FindUnlock(sceneType);
    // With the level reached but the flag unset the button still looks locked, which leaves a lock
    // for the effect to remove.
    ShowLock(unlock && (LobbyMainMenuBtn::IsLocked(sceneType) || !IsShown(*unlock)));
    if (sceneType != vyr::SceneType::LobbyHome)  // all that waits here can be seen
        NewAlarmManager::GetInstance().Watch(LobbyMainMenuBtn::AlarmOf(sceneType), *iconSprite, unlock);
}

void LobbyHomeBottomMenuBtn::ShowLock(bool isLocked) {
    iconSprite->SetGrey(isLocked);
    lockObj->SetActive(isLocked);
}

void LobbyHomeBottomMenuBtn::IsShowUnlockEffectCheck() {
    const Unlock* unlock = FindUnlock(SceneType);
    if (!unlock || LobbyMainMenuBtn::IsLocked(SceneType)) return;
    // Asked for whenever the level suffices, also when the effect was seen long ago.
    NewAlarmManager::GetInstance().ShowAlarmType(LobbyMainMenuBtn::AlarmOf(SceneType));
    if (IsShown(*unlock)) return;
    // Stored before the effect starts: if the player leaves amid it, it is not repeated, and the
    // next Init shows the button open.
    GameManager::SetLocalValue(unlock->Shown, true);
    StartRoutine(_coUnlock, CoPlayUnlock(unlock->Effect, iconSprite->GetObject(), [this] { ShowLock(false); }));
}

void LobbyHomeBottomMenuBtn::ClickSelf() {
    // Goes through the main menu, so a click here is handled just as one there.
    LobbyManager::GetInstance()->mainMenu->ClickMainMenuBtn(SceneType);
}

}  // namespace vyr
