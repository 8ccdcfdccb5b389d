// Stages: the fixed matches of the story, of worlds and of events.
#pragma once
#include "core/common/CommonBases.h"
#include "data/load/InfoDict.h"
#include "data/tables/RewardGood.h"
#include "data/tables/StatTypes.h"

namespace vyr {

class ActInfo;
class UnitInfo;

class StageInfo : public CommonInfo {
  public:
    struct SchoolHealth {
        int32_t SchoolId;
        uint8_t StartHealth;  // in percent

        explicit SchoolHealth(const XElement& e);
    };

    struct FirstRewardData {
        std::vector<RewardGoodFixed> OneStarRewards;
        std::vector<RewardGoodFixed> AllStarRewards;
    };

    // A unit or coach that is given by the stage.
    struct UnitData {
        int32_t UnitClassId;
        uint8_t Level;
        uint8_t Rank;
        uint8_t Tier;

        explicit UnitData(const XElement& e);
    };

    struct PlayerUnitData : UnitData {
        uint8_t Position;                     // the place in the squad, from 1 on
        Dict<int32_t, uint8_t> CustomSkills;  // levels by skill; none: the usual ones

        explicit PlayerUnitData(const XElement& e);
    };

    struct CustomStat {
        explicit CustomStat(const XElement& e);
        float GetStat(StatType statType) const;

      private:
        std::array<float, StatTypes.size()> _stats;
    };

    struct EnemyUnitData : UnitData {
        std::optional<StageInfo::CustomStat> CustomStat;  // in place of what its level and rank give

        explicit EnemyUnitData(const XElement& e);
    };

    struct PlayerTeamData {
        int32_t School;
        Dict<uint8_t, PlayerUnitData> Units;  // by position
        std::optional<UnitData> Coach;

        explicit PlayerTeamData(const XElement& e);
    };

    struct EnemyTeamData {
        int32_t School;
        std::vector<EnemyUnitData> Units;
        std::optional<UnitData> Coach;

        explicit EnemyTeamData(const XElement& e);
    };

    int32_t PopupImgId = 0;
    int32_t ShortCutBannerId = 0;
    int32_t StartDialogId = 0;  // before the match; 0: none
    int32_t ClearDialogId = 0;
    int32_t RewardIconId = 0;
    int32_t BgmId = 0;
    Array<int32_t> RecommandUnits;
    Array<int32_t> ExceptUnitGroupIds;  // may not play
    bool IsLockSkipTicket = false;
    int32_t Stamina = 0;
    int32_t ClearPlayerExp = 0;
    int32_t ClearUnitExp = 0;
    int32_t GoldReward = 0;
    bool IsTutoStage = false;  // the player wins it
    uint8_t WinSetScore = 1;
    uint8_t StartSetA = 0;  // A is the player's side
    uint8_t StartSetB = 0;
    uint8_t WinScore = 25;
    uint8_t StartScoreA = 0;
    uint8_t StartScoreB = 0;
    int32_t MapId = 0;            // below 1: the one of the battle rule
    Array<int32_t> ClearStars;    // StageClearStarInfo, in the order of the stars
    Array<int32_t> RewardGroups;  // RewardGroupInfo
    int32_t HurdleAttack = 0;     // the stage's power; if both are 0, the load finds them out
    int32_t HurdleDefence = 0;
    float SkillCostFactor = 1;
    Array<int32_t> SkillCostFactorAvoidUnits;  // these pay the usual costs
    Dict<int32_t, SchoolHealth> SchoolHealths;
    FirstRewardData FirstReward;
    std::optional<PlayerTeamData> PlayerTeam;
    std::optional<EnemyTeamData> EnemyTeam;
    int32_t ActId = 0;
    bool IsHiddenStage = false;

    bool MayPlay(const UnitInfo& unit) const;  // the stage excludes some
    bool IsForFew() const;                     // two or three against as many, without a bench
    int32_t GetEnterStamina() const { return Stamina / 2; }
    int32_t GetClearStamina() const { return Stamina - GetEnterStamina(); }

    static void RefreshActs(const InfoDict<StageInfo>& stageInfos, const InfoDict<ActInfo>& actInfos);
    static void InitStatic(const InfoDict<StageInfo>& stageInfos);

    // Stats are worked out above the tables: to be set before the load.
    struct Power {
        int32_t Attack;
        int32_t Defence;
    };
    static void SetPowerCalculator(Power (*calculator)(const UnitData& unit));

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
