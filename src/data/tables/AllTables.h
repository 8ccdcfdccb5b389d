// Every table that the load knows, each as soon as it is written.
#pragma once
#if __has_include("data/tables/AchievementInfo.h")
#include "data/tables/AchievementInfo.h"
#endif
#if __has_include("data/tables/ActEventInfo.h")
#include "data/tables/ActEventInfo.h"
#endif
#if __has_include("data/tables/ActInfo.h")
#include "data/tables/ActInfo.h"
#endif
#if __has_include("data/tables/AttendanceInfo.h")
#include "data/tables/AttendanceInfo.h"
#endif
#if __has_include("data/tables/AttendanceRewardInfo.h")
#include "data/tables/AttendanceRewardInfo.h"
#endif
#if __has_include("data/tables/BattleBalanceInfo.h")
#include "data/tables/BattleBalanceInfo.h"
#endif
#if __has_include("data/tables/BattleMapInfo.h")
#include "data/tables/BattleMapInfo.h"
#endif
#if __has_include("data/tables/BattleRuleInfo.h")
#include "data/tables/BattleRuleInfo.h"
#endif
#if __has_include("data/tables/BillingInfo.h")
#include "data/tables/BillingInfo.h"
#endif
#if __has_include("data/tables/BuffInfo.h")
#include "data/tables/BuffInfo.h"
#endif
#if __has_include("data/tables/BundlePackageInfo.h")
#include "data/tables/BundlePackageInfo.h"
#endif
#if __has_include("data/tables/CharmGroupInfo.h")
#include "data/tables/CharmGroupInfo.h"
#endif
#if __has_include("data/tables/CharmInfo.h")
#include "data/tables/CharmInfo.h"
#endif
#if __has_include("data/tables/CharmLevelUpInfo.h")
#include "data/tables/CharmLevelUpInfo.h"
#endif
#if __has_include("data/tables/ChoiceGoodInfo.h")
#include "data/tables/ChoiceGoodInfo.h"
#endif
#if __has_include("data/tables/ClanBuffInfo.h")
#include "data/tables/ClanBuffInfo.h"
#endif
#if __has_include("data/tables/ClanDonationInfo.h")
#include "data/tables/ClanDonationInfo.h"
#endif
#if __has_include("data/tables/ClanInfo.h")
#include "data/tables/ClanInfo.h"
#endif
#if __has_include("data/tables/ClanMarkInfo.h")
#include "data/tables/ClanMarkInfo.h"
#endif
#if __has_include("data/tables/ClientConstantInfo.h")
#include "data/tables/ClientConstantInfo.h"
#endif
#if __has_include("data/tables/CoachBackInfo.h")
#include "data/tables/CoachBackInfo.h"
#endif
#if __has_include("data/tables/CoachInfo.h")
#include "data/tables/CoachInfo.h"
#endif
#if __has_include("data/tables/CommonAniEffectInfo.h")
#include "data/tables/CommonAniEffectInfo.h"
#endif
#if __has_include("data/tables/CommonAniInfo.h")
#include "data/tables/CommonAniInfo.h"
#endif
#if __has_include("data/tables/ConstantInfo.h")
#include "data/tables/ConstantInfo.h"
#endif
#if __has_include("data/tables/CoolTimeRewardInfo.h")
#include "data/tables/CoolTimeRewardInfo.h"
#endif
#if __has_include("data/tables/DailyMatchInfo.h")
#include "data/tables/DailyMatchInfo.h"
#endif
#if __has_include("data/tables/DailyStageInfo.h")
#include "data/tables/DailyStageInfo.h"
#endif
#if __has_include("data/tables/DayDungeonInfo.h")
#include "data/tables/DayDungeonInfo.h"
#endif
#if __has_include("data/tables/EffectInfo.h")
#include "data/tables/EffectInfo.h"
#endif
#if __has_include("data/tables/EffectTextInfo.h")
#include "data/tables/EffectTextInfo.h"
#endif
#if __has_include("data/tables/EmoticonInfo.h")
#include "data/tables/EmoticonInfo.h"
#endif
#if __has_include("data/tables/EquipmentInfo.h")
#include "data/tables/EquipmentInfo.h"
#endif
#if __has_include("data/tables/EventStageInfo.h")
#include "data/tables/EventStageInfo.h"
#endif
#if __has_include("data/tables/ExpTableInfo.h")
#include "data/tables/ExpTableInfo.h"
#endif
#if __has_include("data/tables/ExtraUnitModelInfo.h")
#include "data/tables/ExtraUnitModelInfo.h"
#endif
#if __has_include("data/tables/FanCoinInfo.h")
#include "data/tables/FanCoinInfo.h"
#endif
#if __has_include("data/tables/FanCoinStatInfo.h")
#include "data/tables/FanCoinStatInfo.h"
#endif
#if __has_include("data/tables/FontInfo.h")
#include "data/tables/FontInfo.h"
#endif
#if __has_include("data/tables/FurnitureInfo.h")
#include "data/tables/FurnitureInfo.h"
#endif
#if __has_include("data/tables/GachaInfo.h")
#include "data/tables/GachaInfo.h"
#endif
#if __has_include("data/tables/GachaTextInfo.h")
#include "data/tables/GachaTextInfo.h"
#endif
#if __has_include("data/tables/GoodsMakeInfo.h")
#include "data/tables/GoodsMakeInfo.h"
#endif
#if __has_include("data/tables/GuideQuestInfo.h")
#include "data/tables/GuideQuestInfo.h"
#endif
#if __has_include("data/tables/HelpInfo.h")
#include "data/tables/HelpInfo.h"
#endif
#if __has_include("data/tables/HitEffectInfo.h")
#include "data/tables/HitEffectInfo.h"
#endif
#if __has_include("data/tables/LevelStatInfo.h")
#include "data/tables/LevelStatInfo.h"
#endif
#if __has_include("data/tables/LobbyBannerInfo.h")
#include "data/tables/LobbyBannerInfo.h"
#endif
#if __has_include("data/tables/MiniGachaGameInfo.h")
#include "data/tables/MiniGachaGameInfo.h"
#endif
#if __has_include("data/tables/MiniGameInfo.h")
#include "data/tables/MiniGameInfo.h"
#endif
#if __has_include("data/tables/MyHomeInfo.h")
#include "data/tables/MyHomeInfo.h"
#endif
#if __has_include("data/tables/MyRoomFloorImgInfo.h")
#include "data/tables/MyRoomFloorImgInfo.h"
#endif
#if __has_include("data/tables/MyRoomInfo.h")
#include "data/tables/MyRoomInfo.h"
#endif
#if __has_include("data/tables/MyRoomObjectInfo.h")
#include "data/tables/MyRoomObjectInfo.h"
#endif
#if __has_include("data/tables/MyRoomObjectThemaInfo.h")
#include "data/tables/MyRoomObjectThemaInfo.h"
#endif
#if __has_include("data/tables/MyRoomOperatorTextInfo.h")
#include "data/tables/MyRoomOperatorTextInfo.h"
#endif
#if __has_include("data/tables/PackageGachaInfo.h")
#include "data/tables/PackageGachaInfo.h"
#endif
#if __has_include("data/tables/PackageInfo.h")
#include "data/tables/PackageInfo.h"
#endif
#if __has_include("data/tables/PackageQuickMoveInfo.h")
#include "data/tables/PackageQuickMoveInfo.h"
#endif
#if __has_include("data/tables/PieceGoldInfo.h")
#include "data/tables/PieceGoldInfo.h"
#endif
#if __has_include("data/tables/PieceRecycleInfo.h")
#include "data/tables/PieceRecycleInfo.h"
#endif
#if __has_include("data/tables/PlayerExpRewardInfo.h")
#include "data/tables/PlayerExpRewardInfo.h"
#endif
#if __has_include("data/tables/PlayerTitleInfo.h")
#include "data/tables/PlayerTitleInfo.h"
#endif
#if __has_include("data/tables/PlayerTitleItemInfo.h")
#include "data/tables/PlayerTitleItemInfo.h"
#endif
#if __has_include("data/tables/PlayerTitleStatInfo.h")
#include "data/tables/PlayerTitleStatInfo.h"
#endif
#if __has_include("data/tables/PvpGradeInfo.h")
#include "data/tables/PvpGradeInfo.h"
#endif
#if __has_include("data/tables/PvpInfo.h")
#include "data/tables/PvpInfo.h"
#endif
#if __has_include("data/tables/QuestCategoryInfo.h")
#include "data/tables/QuestCategoryInfo.h"
#endif
#if __has_include("data/tables/QuestInfo.h")
#include "data/tables/QuestInfo.h"
#endif
#if __has_include("data/tables/QuestMissionEventInfo.h")
#include "data/tables/QuestMissionEventInfo.h"
#endif
#if __has_include("data/tables/QuestMoveSceneInfo.h")
#include "data/tables/QuestMoveSceneInfo.h"
#endif
#if __has_include("data/tables/RandomSkillInfo.h")
#include "data/tables/RandomSkillInfo.h"
#endif
#if __has_include("data/tables/RandomUnitPieceInfo.h")
#include "data/tables/RandomUnitPieceInfo.h"
#endif
#if __has_include("data/tables/RealPvpInfo.h")
#include "data/tables/RealPvpInfo.h"
#endif
#if __has_include("data/tables/RecipeInfo.h")
#include "data/tables/RecipeInfo.h"
#endif
#if __has_include("data/tables/RecommendSquadInfo.h")
#include "data/tables/RecommendSquadInfo.h"
#endif
#if __has_include("data/tables/RelationInfo.h")
#include "data/tables/RelationInfo.h"
#endif
#if __has_include("data/tables/RewardGroupInfo.h")
#include "data/tables/RewardGroupInfo.h"
#endif
#if __has_include("data/tables/SchoolCollectionInfo.h")
#include "data/tables/SchoolCollectionInfo.h"
#endif
#if __has_include("data/tables/SchoolInfo.h")
#include "data/tables/SchoolInfo.h"
#endif
#if __has_include("data/tables/SfxSoundInfo.h")
#include "data/tables/SfxSoundInfo.h"
#endif
#if __has_include("data/tables/SkillDirectionInfo.h")
#include "data/tables/SkillDirectionInfo.h"
#endif
#if __has_include("data/tables/SkillGoodTargetInfo.h")
#include "data/tables/SkillGoodTargetInfo.h"
#endif
#if __has_include("data/tables/SkillInfo.h")
#include "data/tables/SkillInfo.h"
#endif
#if __has_include("data/tables/SkillLevelUpInfo.h")
#include "data/tables/SkillLevelUpInfo.h"
#endif
#if __has_include("data/tables/SkillSpriteInfo.h")
#include "data/tables/SkillSpriteInfo.h"
#endif
#if __has_include("data/tables/SkillTimeLineInfo.h")
#include "data/tables/SkillTimeLineInfo.h"
#endif
#if __has_include("data/tables/SkillVoiceInfo.h")
#include "data/tables/SkillVoiceInfo.h"
#endif
#if __has_include("data/tables/SoundInfo.h")
#include "data/tables/SoundInfo.h"
#endif
#if __has_include("data/tables/SquadInfo.h")
#include "data/tables/SquadInfo.h"
#endif
#if __has_include("data/tables/StackItemInfo.h")
#include "data/tables/StackItemInfo.h"
#endif
#if __has_include("data/tables/StageClearStarInfo.h")
#include "data/tables/StageClearStarInfo.h"
#endif
#if __has_include("data/tables/StageDropInfo.h")
#include "data/tables/StageDropInfo.h"
#endif
#if __has_include("data/tables/StageHurdleInfo.h")
#include "data/tables/StageHurdleInfo.h"
#endif
#if __has_include("data/tables/StageInfo.h")
#include "data/tables/StageInfo.h"
#endif
#if __has_include("data/tables/StatBalanceInfo.h")
#include "data/tables/StatBalanceInfo.h"
#endif
#if __has_include("data/tables/StepPackageInfo.h")
#include "data/tables/StepPackageInfo.h"
#endif
#if __has_include("data/tables/StoreEquipmentInfo.h")
#include "data/tables/StoreEquipmentInfo.h"
#endif
#if __has_include("data/tables/StoreInfo.h")
#include "data/tables/StoreInfo.h"
#endif
#if __has_include("data/tables/StoryReplayInfo.h")
#include "data/tables/StoryReplayInfo.h"
#endif
#if __has_include("data/tables/TimeBoxInfo.h")
#include "data/tables/TimeBoxInfo.h"
#endif
#if __has_include("data/tables/TipInfo.h")
#include "data/tables/TipInfo.h"
#endif
#if __has_include("data/tables/TitleImgScheduleInfo.h")
#include "data/tables/TitleImgScheduleInfo.h"
#endif
#if __has_include("data/tables/TossDirectionInfo.h")
#include "data/tables/TossDirectionInfo.h"
#endif
#if __has_include("data/tables/TournamentInfo.h")
#include "data/tables/TournamentInfo.h"
#endif
#if __has_include("data/tables/TrainingInfo.h")
#include "data/tables/TrainingInfo.h"
#endif
#if __has_include("data/tables/TutorialInfo.h")
#include "data/tables/TutorialInfo.h"
#endif
#if __has_include("data/tables/UiEtcInfo.h")
#include "data/tables/UiEtcInfo.h"
#endif
#if __has_include("data/tables/UiTimelineInfo.h")
#include "data/tables/UiTimelineInfo.h"
#endif
#if __has_include("data/tables/UnitBackInfo.h")
#include "data/tables/UnitBackInfo.h"
#endif
#if __has_include("data/tables/UnitBoneEffectInfo.h")
#include "data/tables/UnitBoneEffectInfo.h"
#endif
#if __has_include("data/tables/UnitDetailImgInfo.h")
#include "data/tables/UnitDetailImgInfo.h"
#endif
#if __has_include("data/tables/UnitGrowPriceInfo.h")
#include "data/tables/UnitGrowPriceInfo.h"
#endif
#if __has_include("data/tables/UnitInfo.h")
#include "data/tables/UnitInfo.h"
#endif
#if __has_include("data/tables/UnitModelInfo.h")
#include "data/tables/UnitModelInfo.h"
#endif
#if __has_include("data/tables/UnitSkillInfo.h")
#include "data/tables/UnitSkillInfo.h"
#endif
#if __has_include("data/tables/VyrLeagueBettingInfo.h")
#include "data/tables/VyrLeagueBettingInfo.h"
#endif
#if __has_include("data/tables/VyrLeagueInfo.h")
#include "data/tables/VyrLeagueInfo.h"
#endif
#if __has_include("data/tables/VyrPassInfo.h")
#include "data/tables/VyrPassInfo.h"
#endif
#if __has_include("data/tables/VyrTvUnitInfo.h")
#include "data/tables/VyrTvUnitInfo.h"
#endif
#if __has_include("data/tables/VyrTvUnitSellPriceInfo.h")
#include "data/tables/VyrTvUnitSellPriceInfo.h"
#endif
#if __has_include("data/tables/WaterMelGameInfo.h")
#include "data/tables/WaterMelGameInfo.h"
#endif
