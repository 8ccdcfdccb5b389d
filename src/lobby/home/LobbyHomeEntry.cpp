#include "lobby/home/LobbyHomeEntry.h"

#include "app/FirebaseManager.h"
#include "app/GameManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/InterfaceMarks.h"
#include "lobby/home/LobbyHomeBottomMenu.h"
#include "lobby/home/LobbyHomeBtns.h"
#include "lobby/home/LobbyHomeManager.h"
#include "lobby/home/LobbyHomeTraining.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/Finished.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiQuestProgress.h"

COMPONENT(vyr::LobbyHomeEntry)

namespace vyr {

void LobbyHomeEntry::Start() {
    _coPlay.Stop();
    StartRoutine(_coPlay, CoPlay());
}

Routine LobbyHomeEntry::CoPlay() {
    _home->RefreshDropEvent();
    for (Step step : {&LobbyHomeEntry::StartTraining, &LobbyHomeEntry::AcceptInvitation,
                      &LobbyHomeEntry::ShowNewContents, &LobbyHomeEntry::ShowFirstHelp}) {
        co_await Until([this] { return IsHomeOpen(); });
        co_await Finished([this, step](Action end) { (this->*step)(std::move(end)); });
    }
    FrontUiManager::GetInstance()->questProgress->SetShowLock(false);
}

// The player may have gone to another screen meanwhile; there nothing opens by itself.
bool LobbyHomeEntry::IsHomeOpen() const {
    LobbyManager* lobby = LobbyManager::GetInstance();
    return lobby && lobby->GetCurrentLobbyScene() == _home.Get();
}

// ---- the steps ----

void LobbyHomeEntry::StartTraining(Action end) { _home->training->StartCheck(std::move(end)); }

void LobbyHomeEntry::AcceptInvitation(Action end) { FirebaseManager::ProcessReceivedToken(std::move(end)); }

void LobbyHomeEntry::ShowNewContents(Action end) { StartRoutine(CoShowNewContents(std::move(end))); }

Routine LobbyHomeEntry::CoShowNewContents(Action end) {
    {
        ScreenLock lock;
        _home->btns->IsShowUnlockEffectCheck();
        _home->bottomMenu->IsShowUnlockEffectCheck();
        co_await Until([this] {
            return !_home->btns->IsShowUnlockEffectPlaying && !_home->bottomMenu->IsShowUnlockEffect();
        });
    }
    end();
}

void LobbyHomeEntry::ShowFirstHelp(Action end) {
    if (!MyPlayer()->IsEndTutorial()) return end();
    InterfaceMarks::ShowFirstHelpCheck(HelpType::Home, 0, std::move(end));
}

}  // namespace vyr
