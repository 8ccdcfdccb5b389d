// What is kept on this device between runs. The names stand in the file of settings and must not change.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(PlayerPrefKey, int32_t, None,
     // The installation
     AssetPassword, LanguageCode, SettingBgm, SettingSfx, SettingVoice, SettingGraphicsQuality,
     SettingFrameRate, SettingShowBattleDebugText, SettingTitleVideo, FirstOnAirBettingOpenCheck,
     TutoSkipCheck, CustomSquadBook, CustomSquadCoach, BattleSettingSpeed, BattleSettingAuto,
     VyrTvLastEnterSeasonId, VyrTvUnitLevelUpCheckLevel, StarReviewCheck, NoticeCheckList, NoticeVerCheck,
     GachaCheckList, LastDeckStory, LastDeckPvP, LastDeckTournament, TodayPopupNoticeBanner,
     TodayPopupEventStageBanner, BattlePlayVideoCheck, BattlePlayVideoCheckResult,
     // Contents whose opening has been shown
     UnlockFanClub, UnlockClan, UnlockMyRoom, UnlockSpecialMissionLobbyGame, UnlockDailyMatchLobbyGame,
     UnlockTournamentLobbyGame, UnlockPvpLobbyGame, UnlockDayDungeonLobbyGame, UnlockRealPvpLobbyGame,
     UnlockVyrTvLobbyHome, UnlockSpecialMissionLobbyHome,
     // The account that is signed in: see IsAccountPref
     PackagePopupCheck, PrologueSeen, LastUseStoryDeck, FirstNewHelpCheck, PlayerTitleItemOutline,
     PlayerTitleItemChatBox, PlayerPackagePopupOpenStore,
     // Sign-in and start
     AccountId, AccountKey, AccountPlatform, AccountSocialId, TermsAgreed, TitleImgList, AdjustSent,
     // Which notifications the device shows
     NotifyTraining, NotifyStamina, NotifyBroadcast, NotifyTimeBox, NotifyNotice, NotifyEvent)

// Each account on this device has its own.
constexpr bool IsAccountPref(PlayerPrefKey key) {
    return key >= PlayerPrefKey::PackagePopupCheck && key <= PlayerPrefKey::PlayerPackagePopupOpenStore;
}

}  // namespace vyr
