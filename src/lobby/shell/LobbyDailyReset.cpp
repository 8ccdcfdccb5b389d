/*
 * Runs an endless check, about once a second while online, that compares the player's reset date
 * with today. On a new day it requests the reset, waits for the answer and for any gacha show or
 * dialogue to end, and then tells the screens. A clock that has leapt restarts the game instead
 * and ends the check.
 */
#include "lobby/shell/LobbyDailyReset.h"

#include "app/GameManager.h"
#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "net/NetworkManager.h"
#include "ui/Finished.h"
#include "ui/front/FrontUiManager.h"
#include "ui/ports/ShowPorts.h"

COMPONENT(vyr::LobbyDailyReset)

namespace vyr {

static bool IsOnline() {
    return SignManager::IsLoginComplete() && NetworkManager::GetInstance()->State() == SocketState::Connected;
}
static bool IsNewDay() { return MyPlayer()->ResetDate.Date() != InfoManager::Now().Date(); }

// Everything here is reckoned from a clock that was wrong, if it is set by more than a journey or a long
// sleep would explain.
bool LobbyDailyReset::HasClockLeapt() {
    // The first look has nothing to compare with and never counts as a leap. After a look on
    // Monday at 10:00, 07:59 that day is a leap and so is Friday, but Thursday is not.
    DateTime now = InfoManager::Now(), last = std::exchange(_lastLook, now);
    return last != DateTime() && (now < last.AddHours(-2) || now.Date() > last.Date().AddDays(3));
}

Routine LobbyDailyReset::CoDailyResetCheck() {
    constexpr float Term = 1, TermAfterFailure = 60;
    while (true) {
        co_await Until(IsOnline);
        if (HasClockLeapt()) co_return GameManager::RestartGame();
        MyPlayer()->DropEndedBuffs();
        if (!IsNewDay()) {
            co_await RealSeconds(Term);
            continue;
        }
        // Shared, because the callback writes it and the routine reads it later.
        auto type = std::make_shared<DailyResetType>(DailyResetType::None);
        co_await Finished([type](std::function<void()> end) {
            MyPlayer()->RequestDailyReset([type, end = std::move(end)](DailyResetType result) {
                *type = result;
                end();
            });
        });
        // None means no reset came of it, so the next try waits a minute.
        if (*type == DailyResetType::None) {
            co_await RealSeconds(TermAfterFailure);
            continue;
        }
        // The player sees what he has drawn, and reads a story to its end.
        co_await While([] { return GachaShowPort::Get().IsShow() || DialoguePort::Get().IsPlaying(); });
        TellScreens(*type);
    }
}

void LobbyDailyReset::TellScreens(DailyResetType type) {
    LobbyManager& lobby = *LobbyManager::GetInstance();
    for (SceneType scene : lobby.OpenScenes()) {
        if (!SceneFlow::IsDailyResetScene(scene, type)) continue;
        // One such scene is enough: the way home replaces telling the screens, and DailyReset
        // isn't called on them.
        return lobby.LeadHome({.text = LanguageManager::GetText(LanguageKey::DailyUpdate),
                               .sign = "kit/icon:sun weather-sunset-up/F59C",
                               .order = 2});
    }
    // Walks over a copy, so a screen may change the list from within DailyReset.
    for (const Ref<LobbyScene>& screen : std::vector(lobby.TotalLobbySceneList)) {
        if (screen) screen->DailyReset();
    }
    if (LobbyScene* screen = lobby.GetCurrentLobbyScene()) lobby.ShowDropEvent(screen->Type());
}

}  // namespace vyr
