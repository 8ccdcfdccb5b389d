/*
 * Hands the lobby's attendance, mail, notice and banner popup types to PopupManager. The type
 * argument alone says which popup is meant, so their headers have to be included here.
 */
#include "lobby/LobbyPopups.h"

#include "lobby/daily/PopupLobbyHomeAttendance.h"
#include "lobby/mail/PopupLobbyHomeMail.h"
#include "lobby/notice/PopupEventStageBanner.h"
#include "lobby/notice/PopupNotice.h"
#include "lobby/notice/PopupNoticeBanner.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

void ProvideLobbyPopups() {
    PopupManager::Provide<PopupLobbyHomeAttendance>();
    PopupManager::Provide<PopupLobbyHomeMail>();
    PopupManager::Provide<PopupNotice>();
    PopupManager::Provide<PopupNoticeBanner>();
    PopupManager::Provide<PopupEventStageBanner>();
}

}  // namespace vyr
