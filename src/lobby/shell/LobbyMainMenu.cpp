/*
 * Drives the bar of main menu buttons and the change of screen behind them. OnReady binds each
 * button to a scene and to ClickMainMenuBtn, which checks lock, current screen and screen lock
 * before ChangeLobbySceneByMenuBtn does the move; the target waits in a member, because the
 * current screen may ask the player first. Apart from that, SetMenuOn slides the bar between its
 * open place and one lower down, and a routine closes it after two seconds unless it is stopped.
 */
#include "lobby/shell/LobbyMainMenu.h"

#include "app/GameManager.h"
#include "client/PlayerNews.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/shell/LobbyMainMenuBtn.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "ui/SoundManager.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyMainMenu)

namespace vyr {

// The order is that of the buttons in the row: entry i belongs to mainMenuBtns[i], so the number
// of entries must match the eight children declared in the header.
constexpr std::array MainMenu = {
    SceneType::LobbyHome, SceneType::LobbyMyRoom, SceneType::LobbyCharacterInven, SceneType::LobbySquad,
    SceneType::LobbyClan, SceneType::LobbyGacha,  SceneType::LobbyStore,          SceneType::LobbyGame};

constexpr float BarHeight = 120;  // without the handle

static LobbyScene* CurrentScreen() { return LobbyManager::GetInstance()->GetCurrentLobbyScene(); }

void LobbyMainMenu::OnReady() {
    // Noted once, before the bar has moved; SetMenuOn measures both of its places from here, so
    // repeated slides do not add up.
    _openPlace = bottomMenuObj->GetObject()->LocalPosition();
    for (size_t i = 0; i < MainMenu.size(); i++) {
        LobbyMainMenuBtn& button = mainMenuBtns[int(i)];
        button.Init(MainMenu[i], Bound(this, &LobbyMainMenu::ClickMainMenuBtn));
        button.SetActive(LobbyMainMenuBtn::IsContentOpen(MainMenu[i]));
    }
    // Buttons of closed contents have just been turned off, so the row is laid out again without
    // them.
    LayOutAgain(*menuBtnRow->GetObject());
    PlayerNews::Listen(this, {PlayerPart::Level}, &LobbyMainMenu::LockRefreshMainMenu);
}

// ---- its buttons ----

void LobbyMainMenu::LockRefreshMainMenu() {
    for (LobbyMainMenuBtn& button : mainMenuBtns) button.LockRefresh();
}
void LobbyMainMenu::RefreshMenuBtnsFocus() {
    const LobbyScene* screen = CurrentScreen();  // none when one that has just opened leads on at once
    for (LobbyMainMenuBtn& button : mainMenuBtns)
        button.FocusOn(screen && button.SceneType == screen->Type());
}
void LobbyMainMenu::ClearFocus() {
    for (LobbyMainMenuBtn& button : mainMenuBtns) button.FocusOn(false);
}

// Two screens have more than one mode: their button leads back to the usual one.
static bool IsInUsualMode(SceneType scene) {
    if (scene == SceneType::LobbySquad) {
        auto* squad = GetSceneArg<SceneLobbySquadArg>();
        // No argument counts as usual. A squad screen opened for a certain stage does not, even
        // with the story battle type, so its button still leads to the plain squad screen.
        return !squad || (squad->InitBattleType == BattleType::Story && !squad->StageInfoData);
    }
    if (scene == SceneType::LobbyCharacterInven) {
        auto* units = GetSceneArg<SceneLobbyCharacterInvenArg>();
        return !units || units->ModeType == CharacterInvenMode::Upgrade;
    }
    return true;
}

static ISceneArg UsualArgOf(SceneType scene) {
    switch (scene) {
        case SceneType::LobbyCharacterInven:
            return SceneLobbyCharacterInvenArg{CharacterInvenType::Unit, CharacterInvenMode::Upgrade};
        case SceneType::LobbySquad: return SceneLobbySquadArg{.InitBattleType = BattleType::Story};
        case SceneType::LobbyGacha: return SceneLobbyGachaArg{};
        case SceneType::LobbyStore: return SceneLobbyStoreArg{};
        default: return {};
    }
}

static void PlaySoundOf(SceneType scene) {
    using enum ExceptionSfxType;
    if (scene == SceneType::LobbyHome) SoundManager::PlaySfxSound(LobbyHomeBtn);
    if (scene == SceneType::LobbyCharacterInven) SoundManager::PlaySfxSound(LobbyCharacterInvenBtn);
    if (scene == SceneType::LobbySquad) SoundManager::PlaySfxSound(LobbyTeamBtn);
    if (scene == SceneType::LobbyGacha) SoundManager::PlaySfxSound(LobbyGachaBtn);
}

void LobbyMainMenu::ClickMainMenuBtn(SceneType moveSceneType) {
    std::optional<int32_t> level = LobbyMainMenuBtn::NeededLevel(moveSceneType);
    // No level means that the content is switched off for all, so there is no number to tell in a
    // toast and the click does nothing.
    if (!level) return;
    if (LobbyMainMenuBtn::IsLocked(moveSceneType))
        return FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::LockContent, *level));

    if (moveSceneType == GameManager::CurrentScene() && IsInUsualMode(moveSceneType)) return;
    // Must be set before AskBeforeLeaving, since the bound callback takes no argument and reads
    // the target from here.
    _moveSceneType = moveSceneType;
    LobbyScene* screen = CurrentScreen();
    if (screen && screen->IsScreenLock()) return;
    // True means that the screen has taken over and the move is left to the callback; going on
    // here would leave without the answer. The button's sound is then not played.
    if (screen && screen->AskBeforeLeaving(Bound(this, &LobbyMainMenu::ChangeLobbySceneByMenuBtn))) return;
    PlaySoundOf(moveSceneType);
    ChangeLobbySceneByMenuBtn();
}

void LobbyMainMenu::ChangeLobbySceneByMenuBtn() {
    // The screen being left gets its own step back before the manager replaces it.
    if (LobbyScene* screen = CurrentScreen()) screen->LobbyButtonBackDetail();
    LobbyManager::GetInstance()->ChangeLobbyScene(_moveSceneType, UsualArgOf(_moveSceneType));
}

// ---- the bar ----

void LobbyMainMenu::SetMenuOn(bool isOn, bool isUseTween) {
    constexpr float Seconds = 0.25f;
    _isMenuOn = isOn;
    Object* panel = bottomMenuObj->GetObject();
    Tween::CancelAll(panel);
    menuOnOffSprite->GetObject()->SetLocalAngles({0, 0, isOn ? 0 : 180});
    glm::vec3 place = _openPlace;
    // Closed is 120 units below open: an open place at y = 0 gives -120, which leaves the handle
    // in view.
    if (!isOn) place.y -= BarHeight;
    // The row has to be on before it slides up, but goes off only at the end of the way down, or
    // the buttons would vanish before the bar has moved.
    if (isOn) menuBtnRow->On();
    // Reads the member when the slide ends, not the isOn of this call.
    auto end = [this] { menuBtnRow->SetActive(_isMenuOn); };
    if (isUseTween) {
        TweenPosition(panel, place, Seconds)
            .Ease(isOn ? EaseType::easeOutBack : EaseType::easeInBack)
            .Then(end);
    } else {
        panel->SetLocalPosition(place);
        end();
    }
}

void LobbyMainMenu::InitMenu(bool isOn) {
    SetMenuOn(isOn, false);
    StopDelayMenuOnOff();
    // The countdown is started only while the menu itself is active; an open bar is otherwise left
    // as it is.
    if (isOn && IsActive()) StartRoutine(_coDelayMenuOnOff, CoDelayMenuOff());
}

void LobbyMainMenu::StopDelayMenuOnOff() { _coDelayMenuOnOff.Stop(); }

Routine LobbyMainMenu::CoDelayMenuOff() {
    constexpr float ShowTime = 2;
    co_await Seconds(ShowTime);
    SetMenuOn(false, true);
}

void LobbyMainMenu::ClickMenuOnOffBtn() {
    if (CurrentScreen() && CurrentScreen()->IsScreenLock()) return;
    LobbyManager::GetInstance()->RefreshNewIcons();
    SetMenuOn(!_isMenuOn, true);
    // The old countdown is dropped in both directions, so that each opening gets its full two
    // seconds.
    StopDelayMenuOnOff();
    if (_isMenuOn) StartRoutine(_coDelayMenuOnOff, CoDelayMenuOff());
}

}  // namespace vyr
