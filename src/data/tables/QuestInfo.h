// Quests of every kind: what is counted, up to where, what opens them, and what they give.
#pragma once
#include "core/common/CommonBases.h"
#include "data/enums/GameEnums.h"
#include "data/load/InfoManager.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class QuestInfo : public CommonInfo {
  public:
    CLASS_ENUM(QuestCategory, int32_t, None, Daily, Weekly, Normal, PassDaily, PassSeason, GuideQuest = 7,
               EventQuest, ClanQuest, TitleQuest)
    // Those that end in State count what the player has reached, not what was done.
    CLASS_ENUM(QuestType, int32_t, None, StageClear, DayDungeonClear, ActEventClear, UseExpPotion,
               UseHealthPotion, MakeEquipment, DailyQuestClear, WeeklyQuestClear, ClanQuestClear, GachaUnit,
               GachaEquipment, GachaCoach, GachaSkill, TryPvp, TryTournament, TryDailyMatch, TryDailyStage,
               TryAutoTraining, TryVyrTvCheer, TryDailyLogin, TryUnitLock, TryDeckSchoolChange,
               TrySkillCounter, TryDeckChange, TryRealPvp, WinPvp, WinTournament, WinDailyMatch,
               WinDailyStage, WinRealPvp, UnitLevelUp, UnitSkillUp, UnitRankUp, UnitEquip, UnitTierUp,
               CoachLevelUp, CoachRankUp, TakePvpCoolTimeReward, TakePvpDailyReward,
               TakeDailyMatchDailyReward, TakeCoolTimeReward, ClanBuyMemberBuff, ClanHelpBuff, ClanDonate,
               ClanUseMemberCoin, MyRoomSetUnit, MyRoomTakeCoin, UseMyRoomCoin, ContinueDailyLogin,
               ClientOpenHelp, ClientEnterBook, StageState, UnitLevelState, UnitRankState, UnitTierState,
               UnitSkillState, PlayerLevelState, UnitLevelUpState, UnitRankUpState, UnitTierUpState,
               UnitSkillUpState, CoachLevelUpState, CoachRankUpState, CoachRankState, RecommendSquadState,
               TotalFanState, SeasonClearState, SocialLinkState, TimeConnectionState, TotalLoginDayState,
               StageStarState, PvpWinState, SquadRewardStep, ExSeasonRealPvpRank)

    QuestCategory Category{};
    QuestType Type{};
    int32_t TypeValue = 0;  // their meaning depends on the type
    int32_t TypeValue2 = 0;
    int32_t Count = 0;
    int32_t NeedPlayerLevel = 0;  // 0: none, here and below
    int32_t NeedQuestClear = 0;
    int32_t NeedStageClear = 0;
    std::vector<RewardGoodFixed> Rewards;
    std::vector<RewardGoodFixed> OverLevelRewards;  // for players at the highest levels

    const std::vector<RewardGoodFixed>& GetRewards(int32_t playerLevel) const;

    static bool IsClientCheckQuest(QuestType questType);  // the client itself finds out about these

    using Quests = Dict<int32_t, const QuestInfo*>;
    static const Quests& DailyQuests();
    static const Quests& WeeklyQuests();
    static const Quests& NormalQuests();
    static const Quests& TitleQuests();
    static const std::vector<const QuestInfo*>& FirstNormalQuests();  // open from the start
    static void InitStatic(const InfoDict<QuestInfo>& infos);

    // ---- nobody uses these so far ----

    static const std::vector<QuestCategory>& AllQuestCategories() { return EnumMembers<QuestCategory>(); }
    static QuestType GetQuestTypeFromGachaType(GachaType gachaType);

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
