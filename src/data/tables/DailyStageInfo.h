// The daily stage: each day two schools meet, and the player leads one of them through a run of matches.
#pragma once
#include "data/tables/RewardGood.h"

namespace vyr {

class DailyStageInfo {
  public:
    struct BasicRuleData {
        int32_t MaxDailyTryCount;  // free ones
        DateTime StartDate;        // from which the days of a league are counted
        Array<int32_t> ExtraJoinRubyPrices;
        Array<GoodType> ShowRewardTypes;

        explicit BasicRuleData(const XElement& e);
    };

    struct StageUnit {  // an opponent's unit
        uint8_t UnitLevel;
        vyr::UnitType UnitType;
        uint8_t UnitTier;
        uint8_t UnitRank;
        uint8_t UnitSkillLevel;

        explicit StageUnit(const XElement& e);
    };

    struct StageData {
        std::vector<StageUnit> StageUnits;  // by place in the line-up
        int32_t HurdleAttack;
        int32_t HurdleDefence;

        explicit StageData(const XElement& e);
    };

    struct DivisionData {
        int32_t DivisionIndex;
        int32_t NeedBattleAtk;  // who has both goes on to the next division
        int32_t NeedBattleDef;
        std::vector<StageData> StageDatas;  // by win step

        explicit DivisionData(const XElement& e);
    };

    struct MatchSchoolData {
        int32_t School_1;
        int32_t School_2;
    };

    struct MatchSchoolLeague {
        int32_t MinPlayerLevel;
        std::vector<MatchSchoolData> Matches;  // one a day, then from the start again

        explicit MatchSchoolLeague(const XElement& e);
    };

    struct SchoolUnitGroup {
        int32_t UnitGroupId;
        int32_t ReplaceGroup;  // may stand in; 0: none
        Dict<UnitType, int32_t> UnitClassIds;

        explicit SchoolUnitGroup(const XElement& e);
    };

    struct WinRewardData {
        int32_t WinStep;
        std::vector<RewardGoodFixed> Rewards;
    };

    struct SchoolDivisionReward {
        int32_t DivisionIndex;
        std::vector<WinRewardData> WinRewards;

        explicit SchoolDivisionReward(const XElement& e);
    };

    struct SchoolData {
        int32_t SchoolId;
        std::vector<SchoolUnitGroup> UnitGroups;  // by place in the line-up
        int32_t CoachClassId;
        Dict<int32_t, SchoolDivisionReward> DivisionRewards;

        explicit SchoolData(const XElement& e);
    };

    explicit DailyStageInfo(const XElement& category);
    const DivisionData* FindDivision(int32_t index) const;  // none: there is no such

    BasicRuleData BasicRule;
    std::vector<DivisionData> Divisions;          // from the weakest on
    std::vector<MatchSchoolLeague> MatchLeagues;  // by level
    Dict<int32_t, SchoolData> Schools;
};

}  // namespace vyr
