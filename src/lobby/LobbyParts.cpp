#include "lobby/LobbyParts.h"

#include "engine/Scene.h"
#include "lobby/daily/PopupLobbyHomeAttendance.h"
#include "lobby/mail/PopupLobbyHomeMail.h"
#include "lobby/notice/PopupEventStageBanner.h"
#include "lobby/notice/PopupNotice.h"
#include "lobby/notice/PopupNoticeBanner.h"
#include "lobby/quest/LobbyGuideQuestManager.h"
#include "lobby/quest/LobbyQuestManager.h"
#include "lobby/stage/PopupStageReady.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

void DefineLobbyScreens() {
    Scenes::Define<LobbyQuestManager>(EnumName(SceneType::LobbyQuest));
    Scenes::Define<LobbyGuideQuestManager>(EnumName(SceneType::LobbyGuideQuest));
    PopupManager::Provide<PopupLobbyHomeAttendance>();
    PopupManager::Provide<PopupLobbyHomeMail>();
    PopupManager::Provide<PopupStageReady>();
    PopupManager::Provide<PopupNotice>();
    PopupManager::Provide<PopupNoticeBanner>();
    PopupManager::Provide<PopupEventStageBanner>();
}

}  // namespace vyr
