// The sounds that the interface plays by name.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

// There is no None: 0 is Ground, a real sound, so a zeroed variable does not mean silence. Since
// sounds are found by name, the spelling of a member matters as it stands, UiBattleResultThumnail
// included, and renaming one changes what is looked up. The digits in names are no guide to
// values: UiGacha02 is 7 and UiGacha03 is 8, but UiGacha02_2 is 28.
ENUM(ExceptionSfxType, int32_t, Ground, RefereeWhistle01, RefereeWhistle02, ChickPeep01, CardShuffle,
     UiRewardCollect02, UiGacha01, UiGacha02, UiGacha03, BattleStart, BattleResultStart01,
     BattleResultStart02, UiBattleResultSlide, UiBattleResultThumnail, UiBattleResultExpUp,
     UiBattleResultGoldUp, OverallChangeShow, IncreaseNum, TierUp, PopupOpen, PopupClose, TournamentConfetti,
     TournamentWinnerWing, MinigameCoinSpread, MinigameCollectCoin, BattleShowCard, BattleShowCardS,
     BattleShowCardBroken, UiGacha02_2, UiQuestNotify01, UiSkipResult01, UiPvpWin01, UiPvpLose01,
     UiBattleWin01, UiBattleLose01, GachaUpgradeUnitBuff, GachaUpgradeUnitIconic, DialogueIntro,
     UiAttendanceShuffle, UiShuffle01, UiShuffle02, UiMatch01, UiBag01, UiBag02, UiBagSwish01, LobbyHomeBtn,
     LobbyCharacterInvenBtn, LobbyTeamBtn, LobbyGachaBtn, LobbyVyrTvBtn, SquadSelectGlow,
     UiLobbyStoryModeUnlock, MiniGameCountUp, MiniGameHitMiss, MiniGameHitBad, MiniGameHitGreat,
     MiniGameHitExcellent, MiniGameBallMiss, MiniGameBallFail, MiniGameBallHit, MiniGameBallPerfectHit,
     MiniGameBallHitTarget, MiniGameBallBounce, MiniGameSlotStart, MiniGameSlotLoop, ClanLevelUp,
     SkillLevelUpFinish)

}  // namespace vyr
