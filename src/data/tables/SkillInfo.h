// Skills: what a unit can do in a match, when, at what cost, and how the ball flies after it.
#pragma once
#include "core/common/CommonBases.h"
#include "data/enums/GameEnums.h"
#include "data/load/InfoDict.h"
#include "data/load/Kinded.h"
#include "data/tables/BuffInfo.h"
#include "data/tables/GrowableStat.h"

namespace vyr {

class SkillGoodTargetInfo;

class SkillInfo : public CommonInfo {
  public:
    CLASS_ENUM(SkillType, int32_t, Serve, Receive, Toss, Attack, Block, Special, Assist)
    CLASS_ENUM(TossState, int32_t, None, Stand, JToss, HToss = 4, JHToss = 6, All = 7, FarToss = 32)  // bits
    CLASS_ENUM(AttackType, int32_t, Normal, AimBlocker, Rebound)
    CLASS_ENUM(BlockType, int32_t, Normal, Soft, NoMark, FrontAll, Quick, TwoAttackMark)
    CLASS_ENUM(ReceiveState, int32_t, None, Perfect, Normal, Far, NoReceive)
    CLASS_ENUM(SpecialType, int32_t, None, AddBuff, RemoveBuff, Heal, SpecialAttack)
    CLASS_ENUM(SpecialShowType, int32_t, None, SideMoveAttack)
    CLASS_ENUM(PassiveConditionType, int32_t, None, ReceiveFailed, ScoreBlock)

    // ---- What only skills of one kind have: GetData<SkillInfo::DataServe>() ----

    struct SkillData {
        virtual ~SkillData() = default;
        static std::unique_ptr<SkillData> MakeData(const XElement& row, SkillType type);
    };

    struct DataServe : SkillData {
        static constexpr SkillType Kind = SkillType::Serve;
        vyr::PreferTarget PreferTarget;
        BallMove Move;

        explicit DataServe(const XElement& e);
    };

    struct DataReceive : SkillData {
        static constexpr SkillType Kind = SkillType::Receive;
        ReceiveState GoodState;  // the ball that it is made for

        explicit DataReceive(const XElement& e);
        bool IsFarReceive() const {
            return GoodState == ReceiveState::Far || GoodState == ReceiveState::NoReceive;
        }
    };

    struct DataToss : SkillData {
        static constexpr SkillType Kind = SkillType::Toss;
        TossState UseState;
        Array<vyr::TargetType> TargetType;  // who may get the ball
        vyr::PreferTarget PreferTarget;
        int32_t TossDirection;
        vyr::TossCondition TossCondition;  // None: any
        bool FinalSlow;
        bool OverrideBlock;                  // the block has to do with this toss in place of the attack
        int32_t ForceAtkUnitGroup;           // above 0: only units of this group may get the ball
        Array<int32_t> ForceAtkSkillGroups;  // if any: who gets the ball needs a skill of one
        bool IsTwoAttack;                    // straight into the other court

        explicit DataToss(const XElement& e);
        bool IsPossibleState(TossState tossState, vyr::TossCondition tossCondition) const;
    };

    struct DataAttack : SkillData {
        static constexpr SkillType Kind = SkillType::Attack;
        SkillInfo::AttackType AttackType{};
        Array<vyr::TargetType> TargetType;

        DataAttack() = default;
        explicit DataAttack(const XElement& e);
    };

    struct DataBlock : SkillData {
        static constexpr SkillType Kind = SkillType::Block;
        SkillInfo::BlockType BlockType;

        explicit DataBlock(const XElement& e);
    };

    struct SpecialBasic;

    struct DataSpecial : SkillData {
        static constexpr SkillType Kind = SkillType::Special;
        Array<SkillType> PossibleTypes;                    // when it may be used
        Array<TargetType> SelectTargetType;                // whom the player may pick for it; none: nobody
        std::vector<std::unique_ptr<SpecialBasic>> Datas;  // its effects; an unknown one is none

        explicit DataSpecial(const XElement& e);
    };

    // ---- The effects of a special: effect->To<SkillInfo::SpecialHeal>() ----

    struct SpecialBasic : Kinded<SpecialType> {
        using Kinded::Kinded;
        static std::unique_ptr<SpecialBasic> Parse(const XElement& e);
    };

    // Probability is in percent. MaxTarget says how many at most; 0: all.
    struct SpecialAddBuff : SpecialBasic {
        static constexpr SpecialType Kind = SpecialType::AddBuff;
        Array<TargetType> Target;
        int32_t MaxTarget;
        GrowableStat Probability;
        int32_t BuffClassId;
        GrowableStat BuffLevel;
        GrowableStat BuffTurn;

        explicit SpecialAddBuff(const XElement& e);
    };

    struct SpecialRemoveBuff : SpecialBasic {
        static constexpr SpecialType Kind = SpecialType::RemoveBuff;
        Array<TargetType> Target;
        int32_t MaxTarget;
        GrowableStat Probability;
        BuffInfo::BuffState BuffState;
        int32_t BuffGroupId;
        int32_t EffectId;

        explicit SpecialRemoveBuff(const XElement& e);
    };

    struct SpecialHeal : SpecialBasic {
        static constexpr SpecialType Kind = SpecialType::Heal;
        Array<TargetType> Target;
        vyr::PreferTarget PreferTarget;
        int32_t MaxTarget;
        GrowableStat AddHealth;
        int32_t UnitBoneEffectId;
        uint32_t HealId = 0;  // 1, 2, 3 ... over the whole table; notices of a match name it

        explicit SpecialHeal(const XElement& e);
    };

    struct SpecialAttack : SpecialBasic {
        static constexpr SpecialType Kind = SpecialType::SpecialAttack;
        SpecialShowType ShowType;
        DataAttack Attack;

        explicit SpecialAttack(const XElement& e);
    };

    struct BuffData {
        Array<TargetType> Target;
        int32_t BuffClassId;
        GrowableStat BuffLevel;
        GrowableStat BuffTurn;

        explicit BuffData(const XElement& e);
    };

    // ---- When a passive skill fires ----

    struct PassiveConditionData : Kinded<PassiveConditionType> {
        using Kinded::Kinded;
        static std::unique_ptr<PassiveConditionData> Parse(const XElement& passiveCondition);
    };

    // A point by a block with one of these skills, by one of these units.
    struct PassiveConditionScoreBlock : PassiveConditionData {
        static constexpr PassiveConditionType Kind = PassiveConditionType::ScoreBlock;
        Array<int32_t> BlockSkillGroupIds;
        Array<int32_t> UnitGroupIds;
        Array<int32_t> UnitClassIds;

        explicit PassiveConditionScoreBlock(const XElement& e);
    };

    // ---- The row ----

    uint8_t Rarity = 0;
    int32_t IconId = 0;
    int32_t Cost = 0;     // health
    int32_t GroupId = 0;  // variants of one skill share it
    vyr::UseType UseType{};
    SkillType Type{};
    BattleLineType LineType{};     // where the user must stand
    GrowableStat ShowProbability;  // in percent: that it fires, or that its card is offered
    float BallSpeed = 0;           // below 1 the court draws one
    float GravityScale = 1;
    float BallHeightGuarantee = 0;
    bool UseSpeedScale = false;  // times the user's own
    int32_t NeedCourtUnit = 0;   // so many of the team must be on court
    bool UseLevelUp = false;
    int32_t LevelStat = 0;                                   // LevelStatInfo
    std::unique_ptr<PassiveConditionData> PassiveCondition;  // none on most
    int32_t HitEffectId = 0;
    int32_t HitSoundId = 0;
    int32_t SkillGoodTarget = 0;                      // its category, SkillGoodTargetInfo; 0: none
    const SkillGoodTargetInfo* GoodTarget = nullptr;  // the row of it
    int32_t DirectionId = 0;                          // SkillDirectionInfo; 0: none
    std::unique_ptr<SkillData> Data;
    std::vector<BuffData> BuffDatas;  // given out after the skill is used
    bool NeedCheckShow = false;       // its ShowProbability at level 1 is below 100

    template <class T>
    const T* GetData() const {
        if (!Data) return nullptr;
        if (Type != T::Kind) ThrowOtherData(T::Kind);
        return static_cast<const T*>(Data.get());
    }
    bool IsGoodBattleLine(BattleLineType battleLine) const {
        return LineType == BattleLineType::None || LineType == battleLine;
    }
    bool IsPassiveType(PassiveConditionType conditionType) const {
        return PassiveCondition && PassiveCondition->Type == conditionType;
    }
    // Whether this skill counters the other one.
    bool IsGoodToTargetSkill(int32_t targetSkillClassId) const;
    bool IsGoodToTargetSkill(const SkillInfo& target) const;

    static const std::vector<SkillType>& AllSkillTypes() { return EnumMembers<SkillType>(); }
    static const Dict<uint32_t, const SpecialHeal*>& AllSpecialHeals();  // by HealId
    static void InitStatic(const InfoDict<SkillInfo>& skills);

  protected:
    void SetData(const XElement& e) override;

  private:
    [[noreturn]] void ThrowOtherData(SkillType asked) const;
};

}  // namespace vyr
