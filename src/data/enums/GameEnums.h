// The enumerations that tables, records, packets, rules and screens share with the server. Their values stand
// in packets and files, their names in data files, texts and logs: neither may change.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

using namespace engine;

// ---- Goods, currencies and stores ----

// What a reward or a price is made of. A piece of a unit or coach has its kind + 1; the random skill
// piece of tier n is 41 + n.
ENUM(GoodType, int32_t, None, Property, VyrTvProperty, PlayerValue = 7, Unit = 11, UnitPiece, UnitOrPiece,
     UnitFanCoin = 16, Equipment = 21, EquipmentPiece, StackItem = 31, MasterSkillPiece = 40, SkillPiece,
     RandomSkillPiece_T1, RandomSkillPiece_T2, RandomSkillPiece_T3, RandomSkillPiece_T4, Charm = 47,
     Package = 51, StepPackage, RewardGroup = 61, Coach = 71, CoachPiece, CoachOrPiece, GachaCoupon = 81,
     GachaInstant, ActEventGold = 91, RandomEquipment = 101, RandomUnit = 104, RandomUnitPiece,
     RandomUnitOrPiece, RandomUnitNoUnique, RandomUnitPieceNoUnique, RandomUnitOrPieceNoUnique,
     PieceGoldUnit = 111, PieceGoldCoach, ChoiceGood = 121, Emoticon = 131, PlayerTitleItem,
     MyRoomObject = 141, ClanProperty = 151, Billing = 200)
// The currencies and counters of a player. Ruby is not kept itself: it is the free and the paid ones
// together. The souls lie between SOUL_START and SOUL_END.
ENUM(PropertyType, int32_t, None, Gold, RubyFree, RubyPaid, RubyCommon, Ruby = 4, BettingGold = 7,
     LiveCoin = 9, StaminaFree = 11, StaminaPaid, MyRoomCoin = 17, ClanCoin, SkipTicket = 21,
     SkipTicketDailyStage, PvpCoin = 31, GachaMileage = 41, TournamentCoin = 51, RealPvpCoin = 71,
     FanCoin = 81, GachaTicket = 91, SoulSpike = 101, SOUL_START = 101, SoulServe, SoulReceive, SoulSetting,
     SoulBounce, SoulBrain, SoulSpeed, SoulBlock, SOUL_END = 108, Billing = 200)
ENUM(PlayerValueType, int32_t, None, AddExp, AddExpPer, AddPassPoint = 11, AddClanExp = 21)
ENUM(ClanPropertyType, int32_t, None, ClanGold)
ENUM(RewardInstanceType, int32_t, None, Unit, Equipment, StackItem, VyrPass, Coach, Charm, ActEvent, Emoticon,
     GachaBilling, MyRoomInven, MyRoomObject, MyRoom, PlayerTitleItem)
ENUM(BillingGood, int32_t, None, Good, WildSkill, VyrPass, Package, StepPackage, TimeBoxSlot, GachaBuy,
     BundlePackage)
ENUM(StoreType, int32_t, None, Google, Apple, AppleSandbox, GoogleWhiteList, AppleWhiteList, OneStore,
     OneStoreSandBox, OneStoreWhiteList, GalaxyStore = 11, GalaxyStoreSandBox, GalaxyStoreWhiteList,
     GMTool = 99)
// In blocks of ten, one for each store.
ENUM(StoreTabType, int32_t, None, Package, Ruby, Gold, UnitPiece, CoachPiece, Item, Emoticon,
     BettingVyrTvPackage = 11, BettingGoldUse, BettingGoldBuy, BettingVyrTvUnitSell, BettingGoldUse_2,
     BettingGoldUse_3, PvPUnit = 21, PvPEquipment, PvPSkill, PvPItem, PvPProfile, GachaMileageUnit = 31,
     EventPackage = 41, EventUnit, EventEquipment, TournamentUnit = 51, TournamentEquipment, TournamentSkill,
     TournamentProfile, RealPvPUnit = 61, RealPvPEquipment, RealPvPEmoticon, RealPvPProfile, FanPackage = 71,
     FanUnit, FanItem, FanProfile, ClanUnit = 81, ClanItem, ClanItemProfile, MyRoomObject = 91, MyRoomPackage,
     MyRoomItem)
// Which store sells a package. None: it is offered by itself, and then in the main store.
ENUM(PackageGroup, int32_t, None, Store, EventStore, OnAirStore, Draws, FanStore, MyRoomStore)
ENUM(StoreEventType, int32_t, None, BonusCount)

// ---- Units, stats and skills ----

// There is no member 0.
ENUM(UnitType, int32_t, Buff = 1, Special, Iconic, Legend, VyrTV, Normal = 11, Fan)
ENUM(Position, int32_t, None, WS, MB, S, Li)
// Also the index into lists of stats.
ENUM(StatType, int32_t, None = -1, Power, Serve, Receive, Toss, Block, Jump, Agi, Int, Luck, Mental)
// Also the index of the slot.
ENUM(EquipType, int32_t, None = -1, Wrist, Chest, Leg, Knee, Elbow, Foot)
inline constexpr EquipType AllEquipTypes[] = {EquipType::Wrist, EquipType::Chest, EquipType::Leg,
                                              EquipType::Knee,  EquipType::Elbow, EquipType::Foot};
// Each beats the next one in a circle of three.
ENUM(BattleAttribute, uint8_t, None, Rock, Scissors, Paper)
ENUM(AttributeResult, int32_t, None, Good, Bad)
ENUM(UseType, int32_t, None, Active, Passive, Auto)
ENUM(BattleLineType, int32_t, None, Front, Back)
ENUM(TargetType, int32_t, None, Self, Ally, AllyWithoutSelf, MainTarget, Enemy, Front, Back, Side, Center,
     Cross, MyLine, HasGoodBuff, HasBadBuff, PositionWS, PositionMB, PositionS, PositionLi)
ENUM(PreferTarget, int32_t, None, LowHealth, HighHealth, LowReceive, HighPower)
ENUM(RecommendUnitType, int32_t, Unit, Group)
ENUM(RecommendSquadType, int32_t, None, Attack, Defence)

// ---- Matches ----

ENUM(BattleType, int32_t, None, Tutorial, Story, Pvp, Tournament, DailyMatch, DailyStage, DayDungeon, RealPvp,
     FriendPvp, OnAir, Training)
// The squads that a player keeps.
ENUM(DeckType, int32_t, None, Normal_1 = 11, Normal_2, Normal_3, Normal_4, Normal_5, Normal_6, Normal_7,
     Normal_8, Normal_9, Normal_10, Normal_11, Normal_12, Normal_13, Normal_14, Normal_15, Normal_16,
     Normal_17, Normal_18, Normal_19, Normal_20, AutoTraining, PvpDef = 41, DailyMatch = 51,
     Tournament_1 = 61, Tournament_2, Tournament_3, Tournament_4, Tournament_5, Temp = 200)
ENUM(SelectUnitType, int32_t, None, Serve, Receive, Toss, Attack, Block)
ENUM(GameResultServe, int32_t, None, Failed, FailedNet, FailedHeadShot, SuccessNet, NetIn, ToReceive,
     ToFarReceive, ToFarReceiveOut)
ENUM(GameResultReceive, int32_t, None, Failed, ChanceBall, ToToss, ToJToss, ToHToss, ToFarToss, LineOut)
ENUM(GameResultToss, int32_t, None, Normal, ToReceive, ToFarReceive, Blocked, FailedReceive)
ENUM(GameResultAttack, int32_t, None, Failed, Blocked, ToPerfectReceive, ToReceive, ToFarReceive,
     ToFarReceiveOut, BlockOut)
ENUM(TossCondition, int32_t, None, SideAttack)
ENUM(BallMove, int32_t, Normal, Knuckle)
ENUM(RoomPlayerType, int32_t, None, Player, Watcher)

// ---- Content, schedules and progress ----

ENUM(Difficulty, int32_t, None, Normal, Hard)
// The bit of a weekday is 1 << weekday, Sunday being 0.
ENUM(DayType, int32_t, None, Sunday, Monday, Tuesday = 4, Wednesday = 8, Thursday = 16, Friday = 32,
     Saturday = 64, All = 127)
ENUM(QuestState, int32_t, None, Playing, Finish, EndReward)
ENUM(ResetType, int32_t, None, Daily, Weekly, Monthly, ActEvent)
ENUM(GachaType, int32_t, None, UnitPremium, UnitPickUp, UnitIconic, Equipment, Coach, Skill, TutoGacha)
// Coupons, instant draws and choices bear the number of their GoodType.
ENUM(GachaBuyType, int32_t, None, Once, Tenth, Free, Paid, GachaCoupon = 81, GachaInstant, FinalMileage,
     ChoiceGood = 121)
// Also the index of the counter.
ENUM(PlayerRecord, int32_t, None = -1, UnitLevelUpCnt, UnitRankUpCnt, UnitTierUpCnt, UnitSkillUpCnt,
     PvpWinCnt, PvpNoviceCnt, CoachLevelUpCnt, CoachRankUpCnt, BestSeasonPoint)
ENUM(OpenContentType, int32_t, None, VyrTv, SpecialMission, Tournament, Pvp, DailyMatch, DayDungeon, RealPvp)
ENUM(SystemContent, int32_t, None, RealPvp, SchoolCollection, FanCoin, Clan, MyRoom, PlayerTitle)
ENUM(RankContentType, int32_t, None, Pvp, DailyMatch, RealPvp)
ENUM(PopupTriggerType, int32_t, None, FirstUnit = 11, FirstUnitType, StageClear = 21, StageLose = 31,
     PlayerLevelOver = 41, DecreaseGold = 51, DecreaseSkipTicket, DecreaseStamina, GetUnitType = 61,
     MyRoomObjectLevelOver = 71, PackageBuy = 81)
ENUM(OverrideConstType, int32_t, None, MaxPvpTryCount, FinalSeasonId)
ENUM(AttendanceEventType, int32_t, None, Normal, Return, NewAccount)
ENUM(PlayerBuffType, int32_t, None, AddStageUnitExpPer, AddStageGoldPer, UnitExpPotionPer, FanCoinPer,
     BattleBuffNormalBuffFan, BattleBuffLegendSpecialTv, BattleBuffIconic)
ENUM(ScheduleType, int32_t, None, ActEvent, Package, EventStage, AttendanceEvent, BundlePackage,
     QuestMissionEvent, RealPvpHotTime)

// ---- Clans ----

ENUM(ClanMember, uint8_t, None, Normal, Special, SubMaster, Master)
// Rights as bits, with the sets of the ranks at the end.
ENUM(ClanPermission, int32_t, None, AcceptJoin, DenyJoin, ClanLevelUp = 4, ClanLevelUpBuffManage = 8,
     ClanChangeInfo = 16, ChangeMemberType = 32, KickMember = 64, InviteJoin = 128, ClanBuffLevelUp = 256,
     ClanBuffRequestHelp = 512, ClanBuffBuy = 1024, Normal = 0, Special = 131, SubMaster = 2047,
     MasterPermission = 2047)

// ---- Accounts, sign-in and logs ----

ENUM(LoginPlatformType, int32_t, None, Google, Facebook, Apple, Line)
ENUM(LoginType, int32_t, None, Login, ReconnectLogin, MoveServer, BattleReconnect, PatchMiniGameCheck = 11)
ENUM(OnlineState, int32_t, None, Offline, Normal)
// Player actions as they stand in logs, in blocks of a hundred, one for each feature.
ENUM(LogActionType, int32_t, None, Login = 101, CreateFirstReward, PlayerNameChange = 204, PlayerLevelReward,
     ClanCreate = 901, ClanJoin = 903, ClanLeft, ClanKick, ClanRequestJoin, ClanInviteJoin, ClanMemberBuffBuy,
     ClanBuffStartLevelUp, ClanBuffFinishLevelUp, ClanBuffBuy, ClanMemberBuffStartLevelUp,
     ClanMemberBuffFinishLevelUp, ClanTakeWeekReward, ClanBuffManageLevelUp, ClanDonation, ClanHelpBuff,
     ClanMemberHelpBuff, ClanBuffHelpRequest, ClanMemberBuffHelpRequest, EquipmentEquip = 1101, EquipmentMake,
     StageEnter = 1201, StageClear, StageSkipTicket, ActEventUnitMake = 1301, UnitUseHealthPotion = 1501,
     UnitTierUp = 1503, UnitExpUp, UnitSkillUp, UnitRankUp, UnitPieceBuy, UnitSkillBuy, UnitMakePlay,
     UnitCharmLevelUp, UnitFanCoinStatUp = 1513, UnitSkillUpAuto, UnitLevelReset, UnitSkillReset,
     CoachRankUp = 1551, CoachExpUp, CoachPieceBuy, QuestReward = 1702, MailReward = 1802,
     PvpDailyReward = 1903, PvpShopBuy, PvpResult = 1906, PvpDefReward, PvpSeasonReward, PvpCoolTimeReward,
     PvpForceChangeTargets, DailyMatchResult = 2001, DailyMatchReward, DailyMatchSeasonReward,
     TournamentResult = 2101, AttendanceTakeReward = 2201, AttendanceTakeContinueReward,
     AttendanceTakeTimeReward = 2204, GachaBuy = 2301, GachaMileageReward, GachaPickUpChange,
     SquadReward = 2501, VyrPassStepReward = 2601, VyrPassSeasonEnd, VyrPassExSeasonGold, BillingBuy = 2701,
     GuideQuestFinish = 2801, OnAirBettingAsk = 2901, OnAirBettingRewardWin, OnAirBettingRewardLose,
     OnAirTvUnitSell, StoreBuy = 3001, StorePackageBuy, StoreForceChangeRandomGoods, TrainingReward = 3201,
     TrainingCoolTimeReward, PieceRecycleReward = 3301, GoodsMakePlay = 3401, StepPackageReward = 3501,
     RealPvpSeasonReward = 3601, RealPvpResult, RealPvpNewBoxSlotBuy, RealPvpTierStepReward,
     RealPvpTimeBoxReward, MiniGameFinish = 3701, DailyStageJoin = 3801, DailyStageClear,
     DayDungeonEnter = 4101, DayDungeonClear, DayDungeonSkipTicket, DayDungeonBuyExtraCnt,
     MiniGachaGameStart = 4201, MiniGachaGamePlay, QuestMissionEventFinish = 4301, MyRoomTakeCoins = 4401,
     MyRoomBuyOpen, MyRoomBuyOpenFinish, MyRoomTakeObjectReward, MyRoomSellInventory, MyRoomInvenLevelUp,
     MyRoomTakeBeautyReward, MyRoomSaveCoin, MyRoomSetObjectUnit, MyRoomUpdateObjects, MyRoomTakeFirstReward,
     MyRoomObjectInstall, MyRoomObjectRemove, MyRoomGiveLike, MyRoomHelpObject, BundlePackageBuy = 4601,
     Cheat = 9001, GMTool = 9999)

}  // namespace vyr
