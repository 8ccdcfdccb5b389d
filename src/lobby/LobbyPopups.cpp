#include "lobby/LobbyPopups.h"

#include "lobby/daily/PopupLobbyHomeAttendance.h"
#include "lobby/mail/PopupLobbyHomeMail.h"
#include "lobby/stage/PopupStageReady.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

void ProvideLobbyPopups() {
    PopupManager::Provide<PopupLobbyHomeAttendance>();
    PopupManager::Provide<PopupLobbyHomeMail>();
    PopupManager::Provide<PopupStageReady>();
}

}  // namespace vyr
