#include "lobby/realtimepvp/LobbyRealtimePvpManager.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "lobby/realtimepvp/LobbyRealtimePvpMain.h"
#include "lobby/shell/LobbyManager.h"

COMPONENT(vyr::LobbyRealtimePvpManager)

namespace vyr {

std::string LobbyRealtimePvpManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::RealTimePvP);
}

void LobbyRealtimePvpManager::InitDetail() {
    realtimePvpMain->Init(this);
    realtimePvpMain->Show();
}

void LobbyRealtimePvpManager::BackDetail() {
    LobbyManager* lobby = LobbyManager::GetInstance();
    lobby->AddSceneDict.Contains(Type()) ? lobby->RemoveLobbyScene(Type()) : lobby->GoToLobbyGame();
}

}  // namespace vyr
