// The kinds of popups. The timeline table names them.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

// There is no None: 0 is LoginPlatform, so a zeroed variable names a real popup. Explicit numbers
// restart the count and leave gaps: ChatLockManager is 57 and DailyMatchSeasonReward is 62, so 58
// to 61 have no name. A member added before such a number moves only those between it and that
// number. Up to four fit after ChatLockManager; a fifth would also be 62 and share its value with
// DailyMatchSeasonReward. Because the table refers to members by name, a rename, even of
// CustomSqaudCoachSelect, has to be made there as well.
ENUM(PopupType, int32_t, LoginPlatform, CreateAccount, StageReady, StageSkipTicket, StageSkipTicketResult,
     CharacterRankUp, CharacterFilter, EquipmentSimple, EquipmentEquip, EquipmentGet, ItemGet, LobbyHomeMail,
     LobbyHomeAttendance, ContactUs, HelpList, LobbyHomeSetting, LobbyMenu, Notice, Chat, NoticeBanner,
     NickNameChange, BuyConfirm, EventStageBanner, BuyUnitPieceConfirm, BuyUnitPiecePrice, OnAirBetting,
     AddFriend, PickUpChange, BattleMemberChange, CustomStat, CustomSkill, SkillLevelUp, CharacterRankReward,
     CharacterStatDetail, StaminaUpdate, DeckSchoolSelect, OnAirMatchRecord, OnAirBettingReward,
     OnAirSeasonRecord, DeckCoachSelect, CoachRankUp, BattlePvPResult, PvPDefRecords, TierUpPlay,
     TrainingReward, BattleSkillDetail, SkillLevelUpEffect, PvPSeasonReward, PvPSeasonRanking,
     TournamentReady, LobbyHomeSettingSelect, LobbyMyInvenShowTypeTab, MainCharacterChange, DeckNameChange,
     OverallMakeWarning, VyrTvUnitLevelUp, LobbyMyInvenOrderTypeTab, ChatLockManager,
     DailyMatchSeasonReward = 62, GachaProbability, LobbyHomeCoolTimeRewardInfo, CoachCustomStat,
     SeasonReward, StepPackage, GuideQuestRewardSelect = 69, WildSkillList = 72, WildSkillEquipConfirm,
     WildSkillBuyConfirm, CharmList, StageAutoSetting = 77, StageAutoStart, RecycleMaterialSelect,
     GachaConfirm = 81, CustomSqaudCoachSelect, MiniGachaGameInfo, DropEvent = 85, BettingConfirm,
     DailyStageSkipTicket, BuyStoreConfirm, BuyProperty, TrainingRewardSimple, ActEventBonus, BuffCondition,
     BattleSetting, StatDetail = 95, DailyStageReady, TierUpConfirm = 98, AutoLevelUpConfirm,
     MailRewardChoice, RecyclePoint, BattleResultMvp, PackagePopup, AutoRepeatResult, RealtimePvPLoading,
     RoomJoin, BuyTryCountConfirm, TimeBox, MiniGachaGameReward, MiniGachaGamePointGetWay,
     MiniGachaGameSetting, MiniGachaGameRewardInfo, GoodMakeRecipeConfirm, StoreMove,
     SchoolCollectionDetail = 116, AvoidSkillCostUnit, BattleResultFanCoin, MasterSkillPieceUseConfirm,
     ClanJoin = 122, ClanFind, ClanBuffBuy, ClanBuffStudy, ClanBuffStudyingHelp, ClanInfo, BundlePackage,
     ChangeClanMemberType = 131, ClanInviteFriend, ClanMark, ClanBuffClear, ClanBuffManageLevelUp,
     ClanDonateConfirm, ClanDonationList, ClanLevelUp, WatchingList, BattleSimpleResult, MyRoomDeploy,
     MyRoomObjectBuy, MyRoomObjectEffect, MyRoomImmediateOpenFinish, MyRoomObjectInventory,
     MyRoomObjectLevelUp, MyRoomBeautyPointReward, MyRoomObjectInfo, MyRoomObjectBuyConfirm,
     MyRoomObjectStoreAll, UnitSkillLevelUpAutoConfirm, MyRoomObjectSellConfirm, MyRoomRentalExtension,
     PlayerProfile, PlayerProfileChange, PlayerProfileTitleChange, PlayerProfileTitleInfo,
     PlayerProfileTitleTotalStat, FriendRoomVisit, VisitFriendRecord, SkillReset, LevelReset,
     TimeBoxReward)

}  // namespace vyr
