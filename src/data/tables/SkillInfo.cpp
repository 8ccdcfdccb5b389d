/*
 * Reads skill rows from XML, including parts that depend on the kind of skill, and answers whether
 * one skill counters another. SetData reads the common fields and lets factories choose the class
 * for the kind's data, for the effects of a special and for a passive condition; they give null
 * for a type without a case. Once the rows are loaded, InitStatic numbers the healing effects and
 * indexes them by that number. The category link that IsGoodToTargetSkill needs is set by
 * SkillGoodTargetInfo::InitStatic, which must run before skills are compared.
 */
#include "data/tables/SkillInfo.h"

#include "core/common/XmlDataExtension.h"
#include "data/load/TableIndex.h"
#include "data/tables/SkillGoodTargetInfo.h"

namespace vyr {

namespace {
struct Index {
    Dict<uint32_t, const SkillInfo::SpecialHeal*> Heals;
};
}  // namespace

// ---- What only skills of one kind have ----

std::unique_ptr<SkillInfo::SkillData> SkillInfo::SkillData::MakeData(const XElement& row, SkillType type) {
    // The data sits in a child named after the type, so a Serve skill reads its Serve element and
    // no other kind's. Null tells that the row has no such element.
    XElement e = row.Element(EnumName(type).c_str());
    if (!e) return nullptr;
    switch (type) {
        case SkillType::Serve: return std::make_unique<DataServe>(e);
        case SkillType::Receive: return std::make_unique<DataReceive>(e);
        case SkillType::Toss: return std::make_unique<DataToss>(e);
        case SkillType::Attack: return std::make_unique<DataAttack>(e);
        case SkillType::Block: return std::make_unique<DataBlock>(e);
        case SkillType::Special: return std::make_unique<DataSpecial>(e);
        default: return nullptr;
    }
}

SkillInfo::DataServe::DataServe(const XElement& e)
    : PreferTarget(GetEnum<vyr::PreferTarget>(e, "PreferTarget")), Move(GetEnum<BallMove>(e, "Move")) {}

SkillInfo::DataReceive::DataReceive(const XElement& e) : GoodState(GetEnum<ReceiveState>(e, "GoodState")) {}

// IsTwoAttack is derived from TargetType. Members are initialised in the order of their
// declaration, so TargetType must be declared before it.
SkillInfo::DataToss::DataToss(const XElement& e)
    : UseState(GetEnum<TossState>(e, "UseState")),
      TargetType(GetEnumArray<vyr::TargetType>(e, "TargetType")),
      PreferTarget(GetEnum<vyr::PreferTarget>(e, "PreferTarget")),
      TossDirection(GetInt(e, "TossDirection")),
      TossCondition(GetEnum<vyr::TossCondition>(e, "TossCondition")),
      FinalSlow(GetBool(e, "FinalSlow")),
      OverrideBlock(GetBool(e, "OverrideBlock")),
      ForceAtkUnitGroup(GetInt(e, "ForceAtkUnitGroup")),
      ForceAtkSkillGroups(GetIntArray(e, "ForceAtkSkillGroups", true)),
      IsTwoAttack(TargetType.Contains(vyr::TargetType::Enemy)) {}

// FarToss is refused whatever UseState holds. A TossCondition of None accepts any situation;
// another one must be equal to the one passed in.
bool SkillInfo::DataToss::IsPossibleState(TossState tossState, vyr::TossCondition tossCondition) const {
    if (tossState == TossState::FarToss) return false;
    if (TossCondition != vyr::TossCondition::None && TossCondition != tossCondition) return false;
    // States are compared as bits, and all the asked ones must be in UseState: 1 against 3 gives 1
    // and passes, 4 against 3 gives 0 and fails.
    int32_t asked = static_cast<int32_t>(tossState);
    return (asked & static_cast<int32_t>(UseState)) == asked;
}

SkillInfo::DataAttack::DataAttack(const XElement& e)
    : AttackType(GetEnum<SkillInfo::AttackType>(e, "AttackType")),
      TargetType(GetEnumArray<vyr::TargetType>(e, "TargetType")) {}

SkillInfo::DataBlock::DataBlock(const XElement& e)
    : BlockType(GetEnum<SkillInfo::BlockType>(e, "BlockType")) {}

SkillInfo::DataSpecial::DataSpecial(const XElement& e)
    : PossibleTypes(GetEnumArray<SkillType>(e, "PossibleTypes")),
      SelectTargetType(GetEnumArray<TargetType>(e, "SelectTargetType")) {
    // An empty list and one that starts with None both become null, so that no selection has a
    // single form. The empty test comes first because it guards the access to element 0.
    if (SelectTargetType.empty() || SelectTargetType[0] == TargetType::None) SelectTargetType = nullptr;
    // Parse gives null for an effect without a case and the null is stored, so code that walks
    // Datas must test each entry, as InitStatic does.
    for (XElement effect : e.Elements()) Datas.push_back(SpecialBasic::Parse(effect));
}

// ---- The effects of a special ----

std::unique_ptr<SkillInfo::SpecialBasic> SkillInfo::SpecialBasic::Parse(const XElement& e) {
    switch (GetEnum<SpecialType>(e)) {
        case SpecialType::AddBuff: return std::make_unique<SpecialAddBuff>(e);
        case SpecialType::RemoveBuff: return std::make_unique<SpecialRemoveBuff>(e);
        case SpecialType::Heal: return std::make_unique<SpecialHeal>(e);
        case SpecialType::SpecialAttack: return std::make_unique<SkillInfo::SpecialAttack>(e);
        default: return nullptr;
    }
}

SkillInfo::SpecialAddBuff::SpecialAddBuff(const XElement& e)
    : SpecialBasic(Kind),
      Target(GetEnumArray<TargetType>(e, "Target")),
      MaxTarget(GetInt(e, "MaxTarget")),
      Probability(GrowableStat::Parse(e, "Probability")),
      BuffClassId(GetInt(e, "BuffClassId")),
      BuffLevel(GrowableStat::Parse(e, "BuffLevel")),
      BuffTurn(GrowableStat::Parse(e, "BuffTurn")) {}

SkillInfo::SpecialRemoveBuff::SpecialRemoveBuff(const XElement& e)
    : SpecialBasic(Kind),
      Target(GetEnumArray<TargetType>(e, "Target")),
      MaxTarget(GetInt(e, "MaxTarget")),
      Probability(GrowableStat::Parse(e, "Probability")),
      BuffState(GetEnum<BuffInfo::BuffState>(e, "BuffState")),
      BuffGroupId(GetInt(e, "BuffGroupId")),
      EffectId(GetInt(e, "EffectId")) {}

SkillInfo::SpecialHeal::SpecialHeal(const XElement& e)
    : SpecialBasic(Kind),
      Target(GetEnumArray<TargetType>(e, "Target")),
      PreferTarget(GetEnum<vyr::PreferTarget>(e, "PreferTarget")),
      MaxTarget(GetInt(e, "MaxTarget")),
      AddHealth(GrowableStat::Parse(e, "AddHealth")),
      UnitBoneEffectId(GetInt(e, "UnitBoneEffectId")) {}

SkillInfo::SpecialAttack::SpecialAttack(const XElement& e)
    : SpecialBasic(Kind), ShowType(GetEnum<SpecialShowType>(e, "ShowType")) {
    if (XElement attack = e.Element("Attack")) Attack = DataAttack(attack);
}

SkillInfo::BuffData::BuffData(const XElement& e)
    : Target(GetEnumArray<TargetType>(e, "Target")),
      BuffClassId(GetInt(e, "BuffClassId")),
      BuffLevel(GrowableStat::Parse(e, "BuffLevel")),
      BuffTurn(GrowableStat::Parse(e, "BuffTurn")) {}

// ---- When a passive skill fires ----

std::unique_ptr<SkillInfo::PassiveConditionData> SkillInfo::PassiveConditionData::Parse(
    const XElement& passiveCondition) {
    // Only the first child counts. A missing parent becomes an empty element, so both absences end
    // in the same null below.
    XElement e = passiveCondition ? passiveCondition.FirstElement() : XElement();
    if (!e) return nullptr;
    switch (GetEnum<PassiveConditionType>(e)) {
        case PassiveConditionType::ReceiveFailed:
            // Nothing more is read for this condition, so the base class is enough to carry its
            // type.
            return std::make_unique<PassiveConditionData>(PassiveConditionType::ReceiveFailed);
        case PassiveConditionType::ScoreBlock: return std::make_unique<PassiveConditionScoreBlock>(e);
        default: return nullptr;
    }
}

SkillInfo::PassiveConditionScoreBlock::PassiveConditionScoreBlock(const XElement& e)
    : PassiveConditionData(Kind),
      BlockSkillGroupIds(GetIntArray(e, "BlockSkillGroupIds", true)),
      UnitGroupIds(GetIntArray(e, "UnitGroupIds", true)),
      UnitClassIds(GetIntArray(e, "UnitClassIds", true)) {}

// ---- The row ----

void SkillInfo::SetData(const XElement& e) {
    Rarity = GetByte(e, "Rarity");
    IconId = GetInt(e, "IconId");
    Cost = GetInt(e, "Cost");
    GroupId = GetInt(e, "GroupId");
    UseType = GetEnum<vyr::UseType>(e, "UseType");
    Type = GetEnum<SkillType>(e, "Type");
    LineType = GetEnum<BattleLineType>(e, "LineType");
    ShowProbability = GrowableStat::Parse(e, "ShowProbability");
    BallSpeed = GetFloat(e, "BallSpeed");
    GravityScale = GetFloat(e, "GravityScale", 1);
    BallHeightGuarantee = GetFloat(e, "BallHeightGuarantee");
    UseSpeedScale = GetBool(e, "UseSpeedScale");
    NeedCourtUnit = GetInt(e, "NeedCourtUnit");
    UseLevelUp = GetBool(e, "UseLevelUp");
    LevelStat = GetInt(e, "LevelStat");
    PassiveCondition = PassiveConditionData::Parse(e.Element("PassiveCondition"));
    HitEffectId = GetInt(e, "HitEffectId");
    HitSoundId = GetInt(e, "HitSoundId");
    SkillGoodTarget = GetInt(e, "SkillGoodTarget");
    DirectionId = GetInt(e, "DirectionId");
    // Type must be read by now, since it names the element and picks the class.
    Data = SkillData::MakeData(e, Type);
    for (XElement buff : e.Elements("BuffData")) BuffDatas.emplace_back(buff);
    // Worked out once, after ShowProbability is parsed: a value of 100 or more needs no check, one
    // of 35 does.
    NeedCheckShow = ShowProbability.GetValue(1) < 100.0f;
}

void SkillInfo::ThrowOtherData(SkillType asked) const {
    throw ArgumentError("skill " + std::to_string(ClassId) + " is a " + EnumName(Type) + ", not a " +
                        EnumName(asked));
}

bool SkillInfo::IsGoodToTargetSkill(int32_t targetSkillClassId) const {
    // The zero test comes first, so a skill without a category is answered without looking up the
    // target.
    return SkillGoodTarget != 0 && IsGoodToTargetSkill(*InfoManager::SkillInfos().At(targetSkillClassId));
}

// The relation goes one way: if category 3 lists 5 but 5 does not list 3, a skill of 3 is good
// against one of 5, and the reverse gives false. Category 0 stands for none and matches nothing.
bool SkillInfo::IsGoodToTargetSkill(const SkillInfo& target) const {
    if (SkillGoodTarget == 0 || target.SkillGoodTarget == 0) return false;
    // A category without a linked row is a data error, so it throws and does not pass for a plain
    // no.
    if (!GoodTarget)
        throw KeyError("skill " + std::to_string(ClassId) + " has an unknown category " +
                       std::to_string(SkillGoodTarget));
    return GoodTarget->GoodTargetSkills.Contains(target.SkillGoodTarget);
}

const Dict<uint32_t, const SkillInfo::SpecialHeal*>& SkillInfo::AllSpecialHeals() {
    return IndexOf<Index>().Heals;
}

// The index keeps bare pointers to effects that the skill rows own, so those rows must outlive it.
// Skills that are not specials, and specials without data, are passed over.
void SkillInfo::InitStatic(const InfoDict<SkillInfo>& skills) {
    Index index;
    for (const auto& [id, skill] : skills) {
        const DataSpecial* special =
            skill->Type == SkillType::Special ? skill->GetData<DataSpecial>() : nullptr;
        if (!special) continue;
        for (const auto& effect : special->Datas) {
            const SpecialHeal* heal = effect ? effect->To<SpecialHeal>() : nullptr;
            if (!heal) continue;
            // Ids count from 1 in the order of the walk, so the first heal gets 1, the third gets
            // 3, and 0 is not given out. The id must be set before the next line uses it as the
            // key.
            WhileLoading(heal).HealId = static_cast<uint32_t>(index.Heals.size() + 1);
            index.Heals.Add(heal->HealId, heal);
        }
    }
    ReplaceIndex(std::move(index));
}

}  // namespace vyr
