// The scenes. A member bears the name of the scene that is loaded; Lobby to LobbyQuestMissionEvent are
// screens of the lobby.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(SceneType, int32_t, FirstDummy, Start, Lobby, LobbyHome, LobbyCharacterBook, LobbyCharacterFanClub,
     LobbyCharacterInven, LobbyCharacter, LobbyCoach, LobbySquad, LobbyGacha, LobbyStore, LobbyStoreSpecial,
     LobbyClan, LobbyGame, LobbyGameStory, LobbyGameDaily, LobbyGameDailyStage, LobbyGameTournament,
     LobbyGameEvent, LobbyGameRoom, LobbyGoodMake, LobbySkill, LobbySquadBook, LobbyMyInven, LobbyDialog,
     LobbyOnAir, LobbyOnAirPreview, LobbyLevelReward, LobbyFriend, LobbyVyrPass, LobbyQuest, LobbyGuideQuest,
     LobbyRealtimePvp, LobbyPackageGacha, LobbyGameWorld, LobbyGameDayDungeon, LobbyGachaLog,
     LobbyGameEventStage, LobbyMyRoom, LobbyFriendRoom, LobbyQuestMissionEvent, Battle, BattleResult,
     BattleLoading, MiniGame, TestUnitList)

}  // namespace vyr
