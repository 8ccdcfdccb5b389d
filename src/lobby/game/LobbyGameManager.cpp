/*
 * Sets up the screen of game modes and times its effects. InitDetail readies the six mode cards
 * and the event slider, then starts the edge sparkle and a loop that keeps the hot time mark up to
 * date. TimeLineEndAction relies on that set-up, since it asks each card whether it has newly
 * opened and plays the unlock effect for those that have. A daily reset does not redraw the cards
 * in place but goes to the scene again.
 */
#include "lobby/game/LobbyGameManager.h"

#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/OnAirTimes.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/game/LobbyGameContentBtn.h"
#include "lobby/game/LobbyGameMirel.h"
#include "lobby/game/LobbyGameSlideEventBtn.h"
#include "lobby/shell/LobbyManager.h"
#include "story/tutorial/TutoButton.h"
#include "ui/effect/CommonEffect.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyGameManager)

namespace vyr {

ShowLobbyContainerType LobbyGameManager::ShowLobbyMenuType() const {
    using enum ShowLobbyContainerType;
    return Property | Menu | Bottom;
}

std::string LobbyGameManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::LobbyMainMenuLobbyGame);
}

// The slider keeps its two event cards in a list of its own. Both are taken, also the one that is
// turned away, so an unlock reaches them together.
std::vector<LobbyGameContentBtn*> LobbyGameManager::AllButtons() const {
    std::vector<LobbyGameContentBtn*> buttons;
    for (LobbyGameContentBtn& button : btns) buttons.push_back(&button);
    for (LobbyGameContentBtn& page : slideEventBtn->objList) buttons.push_back(&page);
    return buttons;
}

void LobbyGameManager::InitDetail() {
    constexpr float RoomForMascot = 1700;
    // The mascot stands in the same row as the cards, so it is left out at a width of 1700 or
    // less, and the row is laid out after that choice.
    mirelObj->SetActive(modeRow->Width() > RoomForMascot);
    LayOutAgain(*modeRow->GetObject());
    for (LobbyGameContentBtn& button : btns) {
        button.Init();
        if (button.contentType == LobbyGameContentBtn::ContentType::Story)
            TutoButton::InitTutoButton(button.GetObject(), TutoButton::Type::LobbyGameStory);
    }
    slideEventBtn->Init();
    StartRoutine(CoShowHotTime());
    StartRoutine(CoPlayDecoration());
}

// It sparkles along both edges as the screen opens.
Routine LobbyGameManager::CoPlayDecoration() {
    constexpr int32_t TopEffect = 90009, BottomEffect = 90007;
    CommonEffect::Make(bottomContainer, BottomEffect)->Play();
    co_await Seconds(0.25f);
    CommonEffect::Make(topContainer, TopEffect)->Play();
}

Routine LobbyGameManager::CoShowHotTime() {
    while (true) {
        // Asked anew in each round, so the loop also pauses if the login is lost later on.
        co_await Until(SignManager::IsLoginComplete);
        realPvpHotTimeSprite->SetActive(OnAirTimes::IsRealPvpHotTime());
        co_await RealSeconds(1);
    }
}

// Each day has other events and bonuses.
Routine LobbyGameManager::CoBeginAnew() {
    // A reset that comes at a busy moment waits here until IsFree allows the change of scene.
    co_await Until([this] { return IsFree(); });
    LobbyManager::GetInstance()->GoToLobbyGame();
}

// What has opened since the last visit is shown once.
void LobbyGameManager::TimeLineEndAction() {
    std::vector<Ref<LobbyGameContentBtn>> unlocked;
    for (LobbyGameContentBtn* button : AllButtons()) {
        if (button->IsUnlockToShow()) unlocked.push_back(button);
    }
    // Marked only after all cards were asked: the two event cards share one content type, so
    // marking the first inside the loop above could hide the second.
    for (const Ref<LobbyGameContentBtn>& button : unlocked) MyPlayer()->SetUnlock(Type(), button->OpenType());
    if (!unlocked.empty()) StartRoutine(CoDelayUnlock(std::move(unlocked)));
}

Routine LobbyGameManager::CoDelayUnlock(std::vector<Ref<LobbyGameContentBtn>> unlocked) {
    // It lives as long as the routine, so the lock covers the effect, the wait and the change of
    // colour.
    ScreenLock lock;
    for (const Ref<LobbyGameContentBtn>& button : unlocked) button->PlayUnlockEffect();
    co_await Seconds(2);
    for (const Ref<LobbyGameContentBtn>& button : unlocked) button->ShowUnlocked();
    // The slider stands still while its content is not marked as shown, so it gets another start
    // after the unlock.
    slideEventBtn->Play();
}

void LobbyGameManager::BackDetail() { LobbyManager::GetInstance()->GoToLobbyHome(); }

}  // namespace vyr
