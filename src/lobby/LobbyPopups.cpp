#include "lobby/LobbyPopups.h"

#include "lobby/daily/PopupLobbyHomeAttendance.h"
#include "lobby/mail/PopupLobbyHomeMail.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

void ProvideLobbyPopups() {
    PopupManager::Provide<PopupLobbyHomeAttendance>();
    PopupManager::Provide<PopupLobbyHomeMail>();
}

}  // namespace vyr
