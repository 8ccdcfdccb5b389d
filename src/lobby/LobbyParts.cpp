#include "lobby/LobbyParts.h"

#include "engine/Scene.h"
#include "lobby/character/detail/LobbyCharacterManager.h"
#include "lobby/character/inven/LobbyCharacterInvenManager.h"
#include "lobby/character/routes/PopupItemGet.h"
#include "lobby/daily/PopupLobbyHomeAttendance.h"
#include "lobby/game/LobbyGameWorldManager.h"
#include "lobby/home/LobbyHomeManager.h"
#include "lobby/mail/PopupLobbyHomeMail.h"
#include "lobby/notice/PopupEventStageBanner.h"
#include "lobby/notice/PopupNotice.h"
#include "lobby/notice/PopupNoticeBanner.h"
#include "lobby/pass/LobbyVyrPassManager.h"
#include "lobby/quest/LobbyGuideQuestManager.h"
#include "lobby/quest/LobbyQuestManager.h"
#include "lobby/stage/LobbyGameStoryManager.h"
#include "lobby/stage/PopupStageReady.h"
#include "lobby/quest/LobbyQuestMissionEventManager.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

void DefineLobbyScreens() {
    Scenes::Define<LobbyGameWorldManager>(EnumName(SceneType::LobbyGameWorld));
    Scenes::Define<LobbyGameStoryManager>(EnumName(SceneType::LobbyGameStory));
    Scenes::Define<LobbyCharacterInvenManager>(EnumName(SceneType::LobbyCharacterInven));
    Scenes::Define<LobbyCharacterManager>(EnumName(SceneType::LobbyCharacter));
    Scenes::Define<LobbyHomeManager>(EnumName(SceneType::LobbyHome));
    Scenes::Define<LobbyQuestManager>(EnumName(SceneType::LobbyQuest));
    Scenes::Define<LobbyVyrPassManager>(EnumName(SceneType::LobbyVyrPass));
    Scenes::Define<LobbyGuideQuestManager>(EnumName(SceneType::LobbyGuideQuest));
    Scenes::Define<LobbyQuestMissionEventManager>(EnumName(SceneType::LobbyQuestMissionEvent));
    PopupManager::Provide<PopupLobbyHomeAttendance>();
    PopupManager::Provide<PopupLobbyHomeMail>();
    PopupManager::Provide<PopupItemGet>();
    PopupManager::Provide<PopupStageReady>();
    PopupManager::Provide<PopupNotice>();
    PopupManager::Provide<PopupNoticeBanner>();
    PopupManager::Provide<PopupEventStageBanner>();
}

}  // namespace vyr
