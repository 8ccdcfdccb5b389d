/*
 * Registers the lobby with the engine in one call: first the screens as scenes, then the popups,
 * and last the chat. A screen is defined under the text that EnumName gives for its SceneType,
 * while a popup is provided by its type alone. Nothing here is kept or handed back, and no line
 * uses the result of another. A new screen needs its header, its SceneType value and a line here;
 * a new popup needs its header and a line.
 */
#include "lobby/LobbyParts.h"

#include "engine/Scene.h"
#include "lobby/battleroom/LobbyGameRoom.h"
#include "lobby/character/coach/LobbyCoachManager.h"
#include "lobby/character/detail/LobbyCharacterManager.h"
#include "lobby/character/gear/PopupEquipmentSimple.h"
#include "lobby/character/book/LobbyCharacterBookManager.h"
#include "lobby/character/book/PopupCoachCustomStat.h"
#include "lobby/character/book/PopupCustomStat.h"
#include "lobby/character/fanclub/LobbyCharacterFanClubManager.h"
#include "lobby/character/inven/LobbyCharacterInvenManager.h"
#include "lobby/character/popups/PopupCharacterRankReward.h"
#include "lobby/character/routes/PopupItemGet.h"
#include "lobby/character/skill/LobbySkillManager.h"
#include "lobby/character/skill/PopupCustomSkill.h"
#include "lobby/character/school/PopupSchoolCollectionDetail.h"
#include "lobby/chat/ChatManager.h"
#include "lobby/chat/PopupChatLockManager.h"
#include "lobby/clan/LobbyClanManager.h"
#include "lobby/daily/PopupLobbyHomeAttendance.h"
#include "lobby/dailymatch/LobbyGameDailyManager.h"
#include "lobby/dailystage/LobbyGameDailyStageManager.h"
#include "lobby/dailystage/PopupDailyStageReady.h"
#include "lobby/dailystage/PopupDailyStageSkipTicket.h"
#include "lobby/friends/LobbyFriendManager.h"
#include "lobby/gacha/history/LobbyGachaLogManager.h"
#include "lobby/gacha/offer/LobbyPackageGachaManager.h"
#include "lobby/gacha/screen/LobbyGachaManager.h"
#include "lobby/game/LobbyGameManager.h"
#include "lobby/game/LobbyGameWorldManager.h"
#include "lobby/game/PopupActEventBonus.h"
#include "lobby/game/PopupBuffCondition.h"
#include "lobby/game/PopupDropEvent.h"
#include "lobby/tournament/LobbyGameTournamentManager.h"
#include "lobby/tournament/PopupTournamentReady.h"
#include "lobby/home/LobbyHomeManager.h"
#include "lobby/home/offers/PopupBundlePackage.h"
#include "lobby/inventory/LobbyMyInvenManager.h"
#include "lobby/level/LobbyLevelRewardManager.h"
#include "lobby/mail/PopupLobbyHomeMail.h"
#include "lobby/myroom/LobbyMyRoomManager.h"
#include "lobby/myroom/deploy/PopupMyRoomDeploy.h"
#include "lobby/myroom/objects/PopupMyRoomObjectBuy.h"
#include "lobby/myroom/objects/PopupMyRoomObjectBuyConfirm.h"
#include "lobby/myroom/objects/PopupMyRoomObjectEffect.h"
#include "lobby/myroom/objects/PopupMyRoomObjectInfo.h"
#include "lobby/myroom/objects/PopupMyRoomObjectInventory.h"
#include "lobby/myroom/objects/PopupMyRoomObjectLevelUp.h"
#include "lobby/myroom/objects/PopupMyRoomObjectSellConfirm.h"
#include "lobby/myroom/objects/PopupMyRoomObjectStoreAll.h"
#include "lobby/myroom/popups/PopupMyRoomBeautyPointReward.h"
#include "lobby/myroom/popups/PopupMyRoomRentalExtension.h"
#include "lobby/myroom/popups/PopupVisitFriendRecord.h"
#include "lobby/myroom/visit/LobbyFriendRoomManager.h"
#include "lobby/myroom/visit/PopupFriendRoomVisit.h"
#include "lobby/notice/PopupEventStageBanner.h"
#include "lobby/notice/PopupNotice.h"
#include "lobby/notice/PopupNoticeBanner.h"
#include "lobby/onair/LobbyOnAirManager.h"
#include "lobby/onair/preview/LobbyOnAirPreviewManager.h"
#include "lobby/pass/LobbyVyrPassManager.h"
#include "lobby/pvp/PopupPvPDefRecords.h"
#include "lobby/pvp/PopupPvPSeasonRanking.h"
#include "lobby/pvp/PopupPvPSeasonReward.h"
#include "lobby/pvp/PopupSeasonReward.h"
#include "lobby/profile/PopupMainCharacterChange.h"
#include "lobby/profile/PopupPlayerProfile.h"
#include "lobby/profile/PopupPlayerProfileChange.h"
#include "lobby/profile/titles/PopupPlayerProfileTitleChange.h"
#include "lobby/profile/titles/PopupPlayerProfileTitleInfo.h"
#include "lobby/profile/titles/PopupPlayerProfileTitleTotalStat.h"
#include "lobby/quest/LobbyGuideQuestManager.h"
#include "lobby/quest/LobbyQuestManager.h"
#include "lobby/quest/LobbyQuestMissionEventManager.h"
#include "lobby/quest/PopupGuideQuestRewardSelect.h"
#include "lobby/realtimepvp/LobbyRealtimePvpManager.h"
#include "lobby/realtimepvp/PopupTimeBox.h"
#include "lobby/realtimepvp/PopupTimeBoxReward.h"
#include "lobby/squad/LobbySquadManager.h"
#include "lobby/squad/PopupDeckCoachSelect.h"
#include "lobby/squad/PopupDeckNameChange.h"
#include "lobby/squad/PopupDeckSchoolSelect.h"
#include "lobby/squad/PopupTrainingReward.h"
#include "lobby/squad/PopupTrainingRewardSimple.h"
#include "lobby/squadbook/LobbySquadBookManager.h"
#include "lobby/stage/LobbyGameDayDungeonManager.h"
#include "lobby/stage/LobbyGameEventManager.h"
#include "lobby/stage/LobbyGameEventStageManager.h"
#include "lobby/stage/LobbyGameStoryManager.h"
#include "lobby/stage/PopupAutoRepeatResult.h"
#include "lobby/stage/PopupBuyTryCountConfirm.h"
#include "lobby/stage/PopupStageAutoSetting.h"
#include "lobby/stage/PopupStageAutoStart.h"
#include "lobby/stage/PopupStageReady.h"
#include "lobby/stage/PopupStaminaUpdate.h"
#include "lobby/store/LobbyStoreManager.h"
#include "lobby/store/PopupBuyConfirm.h"
#include "lobby/store/PopupBuyProperty.h"
#include "lobby/store/goodsmake/LobbyGoodMakeManager.h"
#include "lobby/store/goodsmake/PopupGoodMakeRecipeConfirm.h"
#include "lobby/store/modes/LobbyStoreSpecialManager.h"
#include "lobby/story/LobbyDialogManager.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

// A plain list that runs from top to bottom without conditions. Nothing is caught here, so an
// exception from one line would leave all lines below it undone, the chat included.
void DefineLobbyScreens() {
    // Type and scene are paired by hand in each line, and the name reaches Define as an ordinary
    // argument. Two scenes swapped by mistake would give each the other's screen, so check both
    // halves when adding or copying a line.
    Scenes::Define<LobbyGachaManager>(EnumName(SceneType::LobbyGacha));
    // Three gacha scenes with three types of their own: the screen, its log and the package offer.
    // Their headers lie in the sibling folders screen, history and offer.
    Scenes::Define<LobbyGachaLogManager>(EnumName(SceneType::LobbyGachaLog));
    Scenes::Define<LobbyPackageGachaManager>(EnumName(SceneType::LobbyPackageGacha));
    Scenes::Define<LobbyGameManager>(EnumName(SceneType::LobbyGame));
    Scenes::Define<LobbyGameWorldManager>(EnumName(SceneType::LobbyGameWorld));
    // This is the scene of story stages, from the stage folder. LobbyDialog further down is
    // another scene, whose type comes from the story folder.
    Scenes::Define<LobbyGameStoryManager>(EnumName(SceneType::LobbyGameStory));
    Scenes::Define<LobbyGameDayDungeonManager>(EnumName(SceneType::LobbyGameDayDungeon));
    // LobbyGameDaily and LobbyGameDailyStage are easy to mix up: the first comes from the
    // dailymatch folder, the second from dailystage.
    Scenes::Define<LobbyGameDailyManager>(EnumName(SceneType::LobbyGameDaily));
    Scenes::Define<LobbyGameDailyStageManager>(EnumName(SceneType::LobbyGameDailyStage));
    Scenes::Define<LobbyGameTournamentManager>(EnumName(SceneType::LobbyGameTournament));
    // The same goes for the event and the event stage: they are separate scenes, though both types
    // come from the stage folder.
    Scenes::Define<LobbyGameEventManager>(EnumName(SceneType::LobbyGameEvent));
    Scenes::Define<LobbyGameEventStageManager>(EnumName(SceneType::LobbyGameEventStage));
    // LobbyCharacterInven and LobbyMyInven below are two scenes with types from different folders,
    // character/inven and inventory.
    Scenes::Define<LobbyCharacterInvenManager>(EnumName(SceneType::LobbyCharacterInven));
    Scenes::Define<LobbyCharacterManager>(EnumName(SceneType::LobbyCharacter));
    Scenes::Define<LobbyCoachManager>(EnumName(SceneType::LobbyCoach));
    Scenes::Define<LobbySkillManager>(EnumName(SceneType::LobbySkill));
    Scenes::Define<LobbyCharacterBookManager>(EnumName(SceneType::LobbyCharacterBook));
    Scenes::Define<LobbyCharacterFanClubManager>(EnumName(SceneType::LobbyCharacterFanClub));
    Scenes::Define<LobbyMyInvenManager>(EnumName(SceneType::LobbyMyInven));
    Scenes::Define<LobbyLevelRewardManager>(EnumName(SceneType::LobbyLevelReward));
    Scenes::Define<LobbyHomeManager>(EnumName(SceneType::LobbyHome));
    Scenes::Define<LobbyClanManager>(EnumName(SceneType::LobbyClan));
    Scenes::Define<LobbyFriendManager>(EnumName(SceneType::LobbyFriend));
    // Three scenes end in Room: MyRoom and FriendRoom belong to the myroom folder, while
    // LobbyGameRoom comes from battleroom.
    Scenes::Define<LobbyMyRoomManager>(EnumName(SceneType::LobbyMyRoom));
    Scenes::Define<LobbyFriendRoomManager>(EnumName(SceneType::LobbyFriendRoom));
    // The one screen type here whose name doesn't end in Manager, so a search for that ending
    // misses it.
    Scenes::Define<LobbyGameRoom>(EnumName(SceneType::LobbyGameRoom));
    // LobbySquad and LobbySquadBook are separate scenes from separate folders, squad and
    // squadbook.
    Scenes::Define<LobbySquadManager>(EnumName(SceneType::LobbySquad));
    Scenes::Define<LobbyOnAirManager>(EnumName(SceneType::LobbyOnAir));
    Scenes::Define<LobbyOnAirPreviewManager>(EnumName(SceneType::LobbyOnAirPreview));
    Scenes::Define<LobbySquadBookManager>(EnumName(SceneType::LobbySquadBook));
    // The quest folder brings three scenes: quests, guide quests and mission events.
    Scenes::Define<LobbyQuestManager>(EnumName(SceneType::LobbyQuest));
    Scenes::Define<LobbyVyrPassManager>(EnumName(SceneType::LobbyVyrPass));
    Scenes::Define<LobbyGuideQuestManager>(EnumName(SceneType::LobbyGuideQuest));
    Scenes::Define<LobbyQuestMissionEventManager>(EnumName(SceneType::LobbyQuestMissionEvent));
    // Store and special store are two scenes; the second type comes from the folder store/modes.
    Scenes::Define<LobbyStoreManager>(EnumName(SceneType::LobbyStore));
    Scenes::Define<LobbyStoreSpecialManager>(EnumName(SceneType::LobbyStoreSpecial));
    Scenes::Define<LobbyRealtimePvpManager>(EnumName(SceneType::LobbyRealtimePvp));
    Scenes::Define<LobbyGoodMakeManager>(EnumName(SceneType::LobbyGoodMake));
    Scenes::Define<LobbyDialogManager>(EnumName(SceneType::LobbyDialog));
    // From here on no name is given, so a popup can be told apart only by its type. Renaming a
    // popup class needs no other change in this list, whereas a screen also hangs on its
    // SceneType.
    PopupManager::Provide<PopupBuyConfirm>();
    PopupManager::Provide<PopupBuyProperty>();
    PopupManager::Provide<PopupGoodMakeRecipeConfirm>();
    PopupManager::Provide<PopupLobbyHomeAttendance>();
    PopupManager::Provide<PopupBundlePackage>();
    PopupManager::Provide<PopupLobbyHomeMail>();
    PopupManager::Provide<PopupFriendRoomVisit>();
    // Comes from character/routes, though its name says nothing of characters.
    PopupManager::Provide<PopupItemGet>();
    PopupManager::Provide<PopupEquipmentSimple>();
    PopupManager::Provide<PopupCustomSkill>();
    // Two types with nearly the same name, both from character/book: this one and the one for
    // coaches in the next line.
    PopupManager::Provide<PopupCustomStat>();
    PopupManager::Provide<PopupCoachCustomStat>();
    PopupManager::Provide<PopupSchoolCollectionDetail>();
    PopupManager::Provide<PopupCharacterRankReward>();
    PopupManager::Provide<PopupMainCharacterChange>();
    PopupManager::Provide<PopupPlayerProfile>();
    // Four popups begin with PopupPlayerProfile and go on with Change or Title; the ones with
    // Title come from the folder profile/titles.
    PopupManager::Provide<PopupPlayerProfileChange>();
    PopupManager::Provide<PopupPlayerProfileTitleChange>();
    PopupManager::Provide<PopupPlayerProfileTitleInfo>();
    PopupManager::Provide<PopupPlayerProfileTitleTotalStat>();
    PopupManager::Provide<PopupGuideQuestRewardSelect>();
    PopupManager::Provide<PopupStageReady>();
    PopupManager::Provide<PopupBuyTryCountConfirm>();
    PopupManager::Provide<PopupDeckCoachSelect>();
    PopupManager::Provide<PopupDeckSchoolSelect>();
    PopupManager::Provide<PopupDeckNameChange>();
    // The full and the simple form are types of their own, so each needs its line.
    PopupManager::Provide<PopupTrainingReward>();
    PopupManager::Provide<PopupTrainingRewardSimple>();
    PopupManager::Provide<PopupStageAutoSetting>();
    PopupManager::Provide<PopupStageAutoStart>();
    PopupManager::Provide<PopupActEventBonus>();
    PopupManager::Provide<PopupAutoRepeatResult>();
    PopupManager::Provide<PopupStaminaUpdate>();
    PopupManager::Provide<PopupBuffCondition>();
    PopupManager::Provide<PopupDropEvent>();
    PopupManager::Provide<PopupTournamentReady>();
    PopupManager::Provide<PopupDailyStageReady>();
    PopupManager::Provide<PopupDailyStageSkipTicket>();
    // These three come from the notice folder, also the event stage banner, which one might look
    // for among the stages.
    PopupManager::Provide<PopupNotice>();
    PopupManager::Provide<PopupNoticeBanner>();
    PopupManager::Provide<PopupEventStageBanner>();
    // A popup in spite of its ending, so it is provided like the others and not defined as a
    // scene.
    PopupManager::Provide<PopupChatLockManager>();
    PopupManager::Provide<PopupMyRoomDeploy>();
    // The popups for room objects come from myroom/objects. Buying and its confirmation are two
    // types, and selling has only a confirmation in this list.
    PopupManager::Provide<PopupMyRoomObjectBuy>();
    PopupManager::Provide<PopupMyRoomObjectBuyConfirm>();
    PopupManager::Provide<PopupMyRoomObjectEffect>();
    PopupManager::Provide<PopupMyRoomObjectInfo>();
    PopupManager::Provide<PopupMyRoomObjectInventory>();
    PopupManager::Provide<PopupMyRoomObjectLevelUp>();
    PopupManager::Provide<PopupMyRoomObjectSellConfirm>();
    PopupManager::Provide<PopupMyRoomObjectStoreAll>();
    PopupManager::Provide<PopupMyRoomBeautyPointReward>();
    PopupManager::Provide<PopupMyRoomRentalExtension>();
    PopupManager::Provide<PopupVisitFriendRecord>();
    PopupManager::Provide<PopupPvPDefRecords>();
    PopupManager::Provide<PopupPvPSeasonRanking>();
    // Not the same as PopupSeasonReward in the next line: both are types of the pvp folder and
    // both must be listed.
    PopupManager::Provide<PopupPvPSeasonReward>();
    PopupManager::Provide<PopupSeasonReward>();
    // The time box and its reward come from the realtimepvp folder, not from pvp like the lines
    // above.
    PopupManager::Provide<PopupTimeBox>();
    PopupManager::Provide<PopupTimeBoxReward>();
    // The instance that comes back is dropped, so the call is here only for what it does. It
    // stands last, when all scenes and popups above are registered.
    ChatManager::GetInstance();
}

}  // namespace vyr
