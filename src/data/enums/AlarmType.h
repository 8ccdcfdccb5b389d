// The kinds of "new" badges. Callers reckon with the days of the guide: GuideQuestDay1 + day.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

// Values count up from None = 0, which puts GuideQuestDay1 at 32 and GuideQuestDay6 at 37. The day
// that callers add therefore starts at 0 and ends at 5: day 2 gives 34, GuideQuestDay3. A day of 6
// would give 38, GuideQuestFinishReward, which is a different badge. Keep the six days adjacent
// and in order, or the sum picks the wrong member.
ENUM(AlarmType, int32_t, None, LobbyHome, LobbyCharacter, LobbyGacha, LobbyStore, LobbyGame, Mail, Attendance,
     Friend, SquadTeamMaker, SquadLevel, VyrTv, Betting, GoodsMake, StorePackage, SpecialEvent, DailyMatch,
     PVPMatch, QuestDaily, QuestNormal, QuestWeekly, VyrPass, VyrPassSeasonRewards, VyrPassQuestDaily,
     VyrPassQuestSeason, UnitEquipmentTab, UnitRankTab, UnitRankUpBtn, UnitSkillTab, GachaTab, AttendanceTab,
     GuideQuest, GuideQuestDay1, GuideQuestDay2, GuideQuestDay3, GuideQuestDay4, GuideQuestDay5,
     GuideQuestDay6, GuideQuestFinishReward, CoachRankTab, Betting2, UnitWildSkill, StoreRandomEquipment,
     StorePvpRandomEquipment, StoreTournamentRandomEquipment, CoachRankUpBtn, UnitPieceGainBtn,
     CoachPieceGainBtn, Notice, QuestMissionEventTab, LobbyQuestMissionEventIcon, LobbyHomeBundlePackageIcon,
     LobbyClan, LobbyChat, ChatClanTab, ClanManagement, ClanManagementMember, ClanJoinRequestTab,
     ClanDonationTab, ClanDonationButton, ClanMissionTab, ClanMissionButton, LobbyHomeMyRoomIcon,
     MyRoomBeautyPointReward, MyRoomCoin, MyRoomSpecialFurnitureReward, PlayerTitle, LobbyProfile)

}  // namespace vyr
