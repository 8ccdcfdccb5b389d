// A unit in a match: who it is, what it can do now, and what it did.
#pragma once
#include "data/records/VyrBattleStat.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "match/rules/VyrBattleAction.h"
#include "match/rules/VyrBattleBuffUnit.h"

namespace vyr {

// The skill questions of the rules may be asked about any unit that can say this much of itself.
template <class T>
concept IVyrBattleUnit = requires(const T& unit, const UnitSkillInfo::SkillData& skill) {
    { unit.Id } -> std::convertible_to<uint32_t>;
    { unit.Team } -> std::convertible_to<uint8_t>;
    { unit.RotatePosition } -> std::convertible_to<uint8_t>;  // 1 to 6 on court
    { unit.Health } -> std::convertible_to<float>;
    { unit.WildSkill } -> std::convertible_to<int32_t>;
    { unit.TempTargetId } -> std::convertible_to<uint32_t>;
    { unit.UnitInfo } -> std::convertible_to<const UnitInfo*>;
    { unit.ClassSkills } -> std::convertible_to<const UnitSkillInfo::UnitSkill*>;
    { unit.GetSkillLevel(skill) } -> std::convertible_to<uint8_t>;
    { unit.HasEnoughPointForSkill(skill) } -> std::convertible_to<bool>;
    { unit.HasBuffState(BuffInfo::BuffState::GoodBuff) } -> std::convertible_to<bool>;
};

// Where a match is passed, it tells what happens to the unit. Skills are rows of the unit's own class.
class VyrBattleUnitInstance : public VyrBattleUnitBasic {
  public:
    using SkillData = UnitSkillInfo::SkillData;

    uint8_t Team = 0;            // 1 or 2
    uint8_t RotatePosition = 0;  // 1 to 6 on court, from 7 on the bench; 0 before the match
    uint8_t Level = 0;
    uint8_t Tier = 0;
    uint8_t Rank = 0;
    uint8_t BuffCondition = 0;
    bool IsLibero = false;
    bool AvoidSkillCostFactor = false;  // pays the plain cost of its skills
    float Health = 0;                   // changed by SetHealth
    uint32_t TempTargetId = 0;          // chosen with its special, for its next card
    int32_t WildSkill = 0;              // not used in a match
    int32_t AddFanCoinInThisBattle = 0;
    const vyr::UnitInfo* UnitInfo = nullptr;
    const UnitSkillInfo::UnitSkill* ClassSkills = nullptr;
    uint64_t DbId = 0;  // 0 for a unit that is nobody's
    uint32_t PlayerId = 0;
    VyrBattleBuffUnit BattleBuff{*this};

    VyrBattleUnitInstance() = default;
    VyrBattleUnitInstance(const VyrBattleUnitInstance&) = delete;

    void Set(const VyrBattleUnitArg& arg, const VyrBattlePlayerArg* playerArg = nullptr,
             const StageInfo::CustomStat* customStat = nullptr);
    void Recycle();

    int32_t ClassId() const { return UnitInfo ? UnitInfo->ClassId : 0; }
    vyr::Position Position() const { return UnitInfo->Position; }
    const SkillData& GetSkill(int32_t skillClassId) const {  // one that the class lacks is a KeyError
        const SkillData* skill = ClassSkills ? ClassSkills->GetSkill(skillClassId) : nullptr;
        if (!skill) ThrowNoSkill(skillClassId);
        return *skill;
    }

    // ---- Stats ----

    const VyrBattleStat& BattleStat() const { return _battleStat; }
    void AddRelationData(const RelationInfo::Data& data);
    void SetSchoolStats(const VyrBattleStat::SchoolStats* schoolStats);
    void SetStreakConditionFactor(float factor) { _streakConditionFactor = factor; }

    float GetStat(StatType type) const {
        BattleBuff.RefreshBuffStats();
        return InCondition(type, _buffedStats);
    }
    float GetPlainStat(StatType type) const { return InCondition(type, _stats); }  // without buffs
    void KeepBuffedStats(const BuffEffects& effects) const;                        // called by the buffs
    float GetSkillStat(StatType type, const SkillData& skill) const {
        return skill.GetStat(type, GetSkillLevel(skill));
    }
    float GetFinalStat(StatType type, const SkillData& skill) const {
        return GetStat(type) + GetSkillStat(type, skill);
    }
    int32_t GetFinalSkillPower(const SkillData& skill) const {
        return skill.GetSkillPower(GetSkillLevel(skill)) + _levelSkillPower;
    }

    // ---- Skills ----

    // 0: cannot use it.
    uint8_t GetSkillLevel(const SkillData& skill) const {
        return _skillLevels[static_cast<size_t>(skill.Index)];
    }
    uint8_t GetSkillLevel(int32_t skillClassId) const { return GetSkillLevel(GetSkill(skillClassId)); }
    uint8_t GetSkillRankOpen(int32_t originSkillClassId) const;
    bool HasEnoughPointForSkill(const SkillData& skill) const;
    // As they are at any time.
    const VyrBattleActionResultSkillPoint& GetCurrentSkillPoints() const {
        return _skillPoints;
    }
    void UseSkill(const SkillData& skill, float skillCostFactor, VyrBattlePlay* battle = nullptr);

    // The passive skill that fires; none when none does.
    const SkillData* GetSuccessPassiveSkillReceiveFailed(VyrBattlePlay& battle) const;
    const SkillData* GetSuccessPassiveSkillScoreBlock(VyrBattlePlay& battle,
                                                      const VyrBattleUnitInstance& blocker,
                                                      const SkillData& blockSkill) const;

    // ---- Health, buffs and fans ----

    void SetHealth(float health);
    float HealthConditionFactor() const { return _healthConditionFactor; }  // of all stats but luck
    void AddHeal(uint8_t addHeal);
    bool HasBuffState(BuffInfo::BuffState buffState) const { return BattleBuff.HasBuffState(buffState); }
    int32_t AddFanCoin(int32_t addFanCoin);  // how many it took

  private:
    using Stats = std::array<float, StatTypes.size()>;

    float InCondition(StatType type, const Stats& stats) const {
        float factor = type == StatType::Luck ? _luckConditionFactor : _healthConditionFactor;
        return _streakConditionFactor * (factor * stats[static_cast<size_t>(type)]);
    }
    [[noreturn]] void ThrowNoSkill(int32_t skillClassId) const;
    void SetSkillLevels(const VyrBattleUnitArg& arg);
    uint8_t FindSkillLevel(const SkillData& skill, const uint8_t* ownLevel) const;
    void AddPointSkill(const SkillData& skill);
    bool IsPossiblePassiveSkill(const SkillData& skill, SkillInfo::PassiveConditionType type) const;
    void KeepStats();

    VyrBattleStat _battleStat;
    Stats _stats{};                // those of _battleStat
    mutable Stats _buffedStats{};  // with buffs
    float _streakConditionFactor = 1;
    float _healthConditionFactor = 1;
    float _luckConditionFactor = 1;
    int32_t _levelSkillPower = 0;                     // what the unit's level adds to all its skills
    int32_t _superSkillLevel = 0;                     // of the skills of a unit without levels of its own
    Dict<int32_t, uint8_t> _skillRankOpens{Present};  // by origin skill
    std::vector<uint8_t> _skillLevels;                // by the place of the skill in its class
    VyrBattleActionResultSkillPoint _skillPoints;     // gathered by the unit's point skills
};

}  // namespace vyr
