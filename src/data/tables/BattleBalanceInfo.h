// How likely the contested plays of a match end well, and what decides it.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/enums/BattleRecordDataType.h"
#include "data/enums/GameEnums.h"

namespace vyr {

class BattleBalanceInfo {
  public:
    CLASS_ENUM(BattleProbabilityType, int32_t, None, ServeAce, AttackBlock, AttackDig, BlockScore)

    struct ProbabilityResult {
        float Win = 0;
        float Draw = 0;
        float Lose = 0;

        ProbabilityResult(const XElement& e, const std::string& prefix);
        float GetResult(AttributeResult type) const;
    };

    struct StepProbability {
        int32_t Step;  // the smallest difference for which it counts
        ProbabilityResult Stat;
        ProbabilityResult SkillStat;
        ProbabilityResult SkillVs;
        ProbabilityResult SkillAttribute;

        explicit StepProbability(const XElement& e);
    };

    // Factors by the condition of a unit; they stand in for the usual ones.
    struct ConditionData {
        vyr::BattleType BattleType;
        vyr::UnitType UnitType;
        Array<float> UnitConditionFactors;
        Array<float> TargetConditionFactors;

        explicit ConditionData(const XElement& e);
    };

    struct BalanceData {
        BattleProbabilityType Type;
        Array<float> UnitConditionFactors;
        Array<float> TargetConditionFactors;
        Dict<BattleType, Dict<UnitType, ConditionData>> OverrideConditions{Present};
        std::vector<StepProbability> Steps;

        explicit BalanceData(const XElement& e);
        // For the difference of two values; none when it is below the smallest step.
        const StepProbability* GetStepProbability(int32_t value1, int32_t value2) const;
    };

    struct ProbabilityData {  // in percent
        int32_t HardTossProbability = 0;
        int32_t LineOutReceiveProbabilityServe = 0;
        int32_t TossReceiveSuccessProbability = 0;
    };

    struct MvpData {
        int32_t BonusExpPercent = 0;
        Dict<BattleRecordDataType, int32_t> RecordPoints{Present};  // for each recorded action
    };

    struct HealthData {  // thresholds in percent, falling, and the factors that go with each
        Array<int32_t> HealthCheckPercent;
        Array<int32_t> StatFactorPercent;
        Array<int32_t> LuckFactorPercent;
    };

    explicit BattleBalanceInfo(const XElement& category);  // without a document it stays empty

    Dict<BattleProbabilityType, BalanceData> BalanceDatas;
    ProbabilityData Probability;
    MvpData Mvp;
    HealthData Health;
};

}  // namespace vyr
