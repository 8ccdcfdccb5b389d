// What is kept on this device between runs. The names stand in the file of settings and must not change.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(PlayerPrefKey, int32_t, None,
     // The installation
     AssetPassword, LanguageCode, SettingBgm, SettingSfx, SettingVoice, SettingGraphicsQuality,
     SettingFrameRate, SettingShowBattleDebugText, SettingTitleVideo, FirstOnAirBettingOpenCheck,
     TutoSkipCheck, BattleSettingSpeed, BattleSettingAuto, StarReviewCheck, NoticeCheckList, NoticeVerCheck,
     GachaCheckList, TodayPopupNoticeBanner, TodayPopupEventStageBanner, BattlePlayVideoCheck,
     BattlePlayVideoCheckResult,
     // The account that is signed in: see IsAccountPref
     PackagePopupCheck, LastDeckStory, LastDeckPvP, LastDeckTournament, PrologueSeen, LastUseStoryDeck,
     FirstNewHelpCheck, PlayerTitleItemOutline, PlayerTitleItemChatBox, PlayerPackagePopupOpenStore,
     // The account, too, but once the installation: see WasDevicePref
     CustomSquadBook, CustomSquadCoach, VyrTvLastEnterSeasonId, VyrTvUnitLevelUpCheckLevel,
     // Contents whose opening has been shown
     UnlockFanClub, UnlockClan, UnlockMyRoom, UnlockSpecialMissionLobbyGame, UnlockDailyMatchLobbyGame,
     UnlockTournamentLobbyGame, UnlockPvpLobbyGame, UnlockDayDungeonLobbyGame, UnlockRealPvpLobbyGame,
     UnlockVyrTvLobbyHome, UnlockSpecialMissionLobbyHome,
     // Sign-in and start
     AccountId, AccountKey, AccountPlatform, AccountSocialId, TermsAgreed, TitleImgList, AdjustSent,
     // Which notifications the device shows
     NotifyTraining, NotifyStamina, NotifyBroadcast, NotifyTimeBox, NotifyNotice, NotifyEvent)

// Each account on this device has its own.
constexpr bool IsAccountPref(PlayerPrefKey key) {
    return key >= PlayerPrefKey::PackagePopupCheck && key <= PlayerPrefKey::UnlockSpecialMissionLobbyHome;
}
// Earlier versions kept one for all accounts, which belongs to the first that asks.
constexpr bool WasDevicePref(PlayerPrefKey key) {
    return key >= PlayerPrefKey::CustomSquadBook && key <= PlayerPrefKey::UnlockSpecialMissionLobbyHome;
}

}  // namespace vyr
