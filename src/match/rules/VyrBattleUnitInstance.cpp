/*
 * Keeps the state of one unit through a match: its stats, skill levels, skill points, health and
 * fan coins. Set fills it from an argument and ends by working out a level for each skill of the
 * class, which the passive skill checks rely on later. Stats pass through layers: _battleStat
 * computes them, KeepStats copies them into _stats, and KeepBuffedStats derives _buffedStats from
 * that copy. Health changes go through SetHealth, which also picks the condition factors. Recycle
 * has to come before Set when an object is used again, since Set adds to some containers without
 * emptying them.
 */
#include "match/rules/VyrBattleUnitInstance.h"

#include "data/load/InfoManager.h"
#include "data/tables/BattleBalanceInfo.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/LevelStatInfo.h"
#include "data/tables/SkillLevelUpInfo.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr {

// ---- Set-up ----

void VyrBattleUnitInstance::Set(const VyrBattleUnitArg& arg, const VyrBattlePlayerArg* playerArg,
                                const StageInfo::CustomStat* customStat) {
    Id = arg.Id;
    PlayerId = arg.PlayerId;
    DbId = arg.DbId;
    Team = arg.Team;
    Level = arg.Level;
    Rank = arg.Rank;
    Tier = arg.Tier;
    UnitInfo = InfoManager::UnitInfos().At(arg.ClassId);
    ClassSkills = InfoManager::UnitSkillInfo().Find(arg.ClassId);
    // Later code follows ClassSkills without a null check, so a class without skills has to stop
    // here.
    if (!ClassSkills) throw DataError("unit " + std::to_string(arg.ClassId) + " has no skills");
    IsLibero = Position() == vyr::Position::Li;

    _battleStat.SetStat(*UnitInfo, Tier, Rank, Level, arg.Equips, 0, 0, arg.FanStatLevels,
                        playerArg ? playerArg->TitleStatAdds : StatMap<float>());
    // Goes after the general stats and before KeepStats, so that the copy in _stats includes the
    // custom values.
    if (customStat) _battleStat.SetStat(*customStat);
    KeepStats();

    // StartHealth is a percentage of BasicHealth: 100 at 50 percent starts with 50.
    SetHealth(static_cast<float>(UnitInfo->BasicHealth * arg.StartHealth / 100));
    FanCoinTotal = arg.StartFanTotal;
    BuffCondition = arg.BuffCondition;
    _streakConditionFactor = 1;
    _superSkillLevel = arg.SuperSkillLevel;
    _levelSkillPower =
        InfoManager::LevelStatInfos().At(UnitInfo->LevelStat)->GetTotalGrowSkillPowerForCurrentLevel(Level);
    _skillPoints.UnitId = Id;
    // Needs Rank, ClassSkills and _superSkillLevel, so it stays after them.
    SetSkillLevels(arg);
}

// Health and the kept stats are left as they are, because Set writes them again. The rank opens
// and skill points must be emptied here, or the next unit would inherit them.
void VyrBattleUnitInstance::Recycle() {
    Id = PlayerId = TempTargetId = 0;
    DbId = FanCoinTotal = 0;
    Record.Clear();
    RotatePosition = Level = Tier = Rank = BuffCondition = 0;
    WildSkill = AddFanCoinInThisBattle = _superSkillLevel = 0;
    UnitInfo = nullptr;
    ClassSkills = nullptr;
    AvoidSkillCostFactor = false;
    _battleStat.Recycle();
    _skillRankOpens.Clear();
    _skillLevels.clear();
    _skillPoints.SkillPoints.Clear();
    BattleBuff.Clear();
}

// Levels do not change in a match, so they are found out once. Each point skill starts with enough points.
void VyrBattleUnitInstance::SetSkillLevels(const VyrBattleUnitArg& arg) {
    // A unit with a DbId brings its own skill levels and rank opens; one without takes its levels
    // from _superSkillLevel.
    bool isOwned = arg.DbId != 0;
    if (isOwned) {
        for (const auto& [originId, rank] : arg.SkillRankOpens) _skillRankOpens.Set(originId, rank);
        for (const auto& [originId, level] : arg.SkillLevels) {
            const SkillData* skill = level > 0 ? ClassSkills->GetSkill(originId) : nullptr;
            if (skill) AddPointSkill(*skill);
        }
    }
    // An owned unit also gets its free skills here, while an unowned one gets every point skill,
    // but only with a super skill level. Otherwise the points stay empty and
    // HasEnoughPointForSkill lets everything through.
    if (isOwned || _superSkillLevel >= 1) {
        for (const SkillData* skill : ClassSkills->Skills) {
            if (!isOwned || skill->IsFreeSkill()) AddPointSkill(*skill);
        }
    }

    // Filled in the order of ClassSkills->Skills, so both lists share the same index.
    _skillLevels.clear();
    for (const SkillData* skill : ClassSkills->Skills) {
        _skillLevels.push_back(
            FindSkillLevel(*skill, isOwned ? arg.SkillLevels.Find(skill->OriginSkillClassId) : nullptr));
    }
}

// Returns 0 for a skill that can't be used. Forms of one skill share the origin's level and rank
// open, and one replaces another: if the next form needs rank 3, a rank open of 2 keeps the first
// form, and 3 gives it 0 and lets the next one take the level.
uint8_t VyrBattleUnitInstance::FindSkillLevel(const SkillData& skill, const uint8_t* ownLevel) const {
    uint8_t rankOpen = GetSkillRankOpen(skill.OriginSkillClassId);
    // Replaced by it
    if (skill.NextSkillClassId > 0 && rankOpen >= GetSkill(skill.NextSkillClassId).NeedRank) return 0;
    if (skill.OriginIndex != skill.Index && rankOpen < skill.NeedRank) return 0;
    if (ownLevel && *ownLevel > 0) return *ownLevel;

    const SkillData& origin = *ClassSkills->Skills[skill.OriginIndex];
    // Without a super skill level, a skill with no own level gets 1 only if its origin is free and
    // Rank reaches the origin's need.
    if (_superSkillLevel < 1) return Rank >= origin.NeedRank && origin.IsFreeSkill() ? 1 : 0;
    if (!origin.Info->UseLevelUp) return 1;
    // A super skill level of 10 with a maximum of 5 for the rarity gives 5.
    return static_cast<uint8_t>(
        std::min(_superSkillLevel, InfoManager::SkillLevelUpInfo().GetSkillMaxLevel(origin.Info->Rarity)));
}

void VyrBattleUnitInstance::AddPointSkill(const SkillData& skill) {
    if (skill.NeedPoint >= 1) _skillPoints.SkillPoints.TryAdd(skill.OriginSkillClassId, skill.NeedPoint);
}

void VyrBattleUnitInstance::ThrowNoSkill(int32_t skillClassId) const {
    throw KeyError("unit " + std::to_string(ClassId()) + " has no skill " + std::to_string(skillClassId));
}

uint8_t VyrBattleUnitInstance::GetSkillRankOpen(int32_t originSkillClassId) const {
    const uint8_t* rank = _skillRankOpens.Find(originSkillClassId);
    return rank ? *rank : 0;
}

// ---- Stats ----

void VyrBattleUnitInstance::KeepStats() {
    // Has to run after each change to _battleStat, or _stats keeps old values. The buffs are
    // marked stale because buffed stats build on this copy.
    for (StatType stat : StatTypes) _stats[static_cast<size_t>(stat)] = _battleStat.GetStat(stat);
    BattleBuff.MarkStale();
}

void VyrBattleUnitInstance::AddRelationData(const RelationInfo::Data& data) {
    _battleStat.AddRelationData(data);
    KeepStats();
}

void VyrBattleUnitInstance::SetSchoolStats(const VyrBattleStat::SchoolStats* schoolStats) {
    _battleStat.SetSchoolStats(schoolStats);
    KeepStats();
}

// Starts from _stats each time, so repeated calls don't stack. The percentage goes before the flat
// add: 100 with 20 percent and 5 gives 125, not 126. The effects must lie in the same order as the
// stats, as both use index i.
void VyrBattleUnitInstance::KeepBuffedStats(const BuffEffects& effects) const {
    for (size_t i = 0; i < _stats.size(); i++) {
        float percent = effects[static_cast<size_t>(BuffInfo::BuffType::StatPerPower) + i];
        float add = effects[static_cast<size_t>(BuffInfo::BuffType::StatAddPower) + i];
        float value = _stats[i];
        if (percent != 0) value = value + value * percent * 0.01f;
        if (add != 0) value = value + add;
        _buffedStats[i] = value;
    }
}

// ---- Skills ----

bool VyrBattleUnitInstance::HasEnoughPointForSkill(const SkillData& skill) const {
    if (_skillPoints.SkillPoints.empty()) return true;
    const int32_t* points = _skillPoints.SkillPoints.Find(skill.OriginSkillClassId);
    // A skill without an entry has no point limit.
    return !points || *points >= skill.NeedPoint;
}

// The price is paid in health and scaled by the factor, but points grow by the unscaled cost. With
// cost 5 and factor 1.2, health 80 drops to 74, the used skill's points fall to 0 and the others
// gain 5. Without a battle only the notices are left out.
void VyrBattleUnitInstance::UseSkill(const SkillData& skill, float skillCostFactor, VyrBattlePlay* battle) {
    int32_t cost = skill.Info->Cost;
    float price = static_cast<float>(cost);
    if (!AvoidSkillCostFactor) price = price * skillCostFactor;
    SetHealth(Health - price);
    if (battle) battle->AddNotice(VyrBattleActionResultUnitHealth{Id, Health});

    if (_skillPoints.SkillPoints.empty()) return;
    for (auto& [originId, points] : _skillPoints.SkillPoints) {
        points = originId == skill.OriginSkillClassId ? 0 : points + cost;
    }
    if (battle) battle->AddNotice(&_skillPoints);
}

bool VyrBattleUnitInstance::IsPossiblePassiveSkill(const SkillData& skill,
                                                   SkillInfo::PassiveConditionType type) const {
    if (!skill.Info->IsPassiveType(type) || GetSkillLevel(skill) == 0) return false;
    if (skill.NextSkillClassId < 1) return true;
    const SkillData& next = GetSkill(skill.NextSkillClassId);
    // Once the rank open reaches the next form's need, that form takes over, the same limit as in
    // FindSkillLevel.
    return GetSkillRankOpen(next.OriginSkillClassId) < next.NeedRank;
}

// The first possible skill whose roll succeeds wins, so list order matters. A probability of 30
// succeeds on 29 and fails on 30. Skills that aren't possible take no number from the battle.
const VyrBattleUnitInstance::SkillData* VyrBattleUnitInstance::GetSuccessPassiveSkillReceiveFailed(
    VyrBattlePlay& battle) const {
    for (const SkillData* skill : ClassSkills->GetPassiveSkills(SkillInfo::SkillType::Receive)) {
        if (!IsPossiblePassiveSkill(*skill, SkillInfo::PassiveConditionType::ReceiveFailed)) continue;
        int32_t dice = battle.NextRand(100);
        if (skill->Info->ShowProbability.GetValue(GetSkillLevel(*skill)) > static_cast<float>(dice))
            return skill;
    }
    return nullptr;
}

const VyrBattleUnitInstance::SkillData* VyrBattleUnitInstance::GetSuccessPassiveSkillScoreBlock(
    VyrBattlePlay& battle, const VyrBattleUnitInstance& blocker, const SkillData& blockSkill) const {
    for (const SkillData* skill : ClassSkills->GetPassiveSkills(SkillInfo::SkillType::Special)) {
        if (!IsPossiblePassiveSkill(*skill, SkillInfo::PassiveConditionType::ScoreBlock)) continue;
        // The cast relies on the ScoreBlock check just above.
        const auto& condition =
            static_cast<const SkillInfo::PassiveConditionScoreBlock&>(*skill->Info->PassiveCondition);
        if (!condition.BlockSkillGroupIds.Contains(blockSkill.Info->GroupId)) continue;
        float probability = skill->Info->ShowProbability.GetValue(GetSkillLevel(*skill));
        // Draws a new number at each call, so a blocker matching both class and group gets a
        // second roll when the first fails.
        auto fires = [&] { return probability > static_cast<float>(battle.NextRand(100)); };
        if (condition.UnitClassIds.Contains(blocker.ClassId()) && fires()) return skill;
        if (condition.UnitGroupIds.Contains(blocker.UnitInfo->GroupId) && fires()) return skill;
    }
    return nullptr;
}

// ---- Health and fans ----

void VyrBattleUnitInstance::SetHealth(float health) {
    // Health has a floor of 0 but no ceiling here.
    Health = std::max(health, 0.0f);
    const BattleBalanceInfo::HealthData& bands = InfoManager::BattleBalanceInfo().Health;
    const int32_t* limits = bands.HealthCheckPercent.data();
    int32_t last = bands.HealthCheckPercent.Count() - 1;
    if (last < 0) return;
    // Limits are expected from high to low. With 80, 50 and 0, a health of 60 is below 80 but not
    // 50, so it lands in band 1. The last band takes whatever remains.
    int32_t band = 0;
    while (band < last && Health < static_cast<float>(limits[band])) band++;
    _healthConditionFactor = static_cast<float>(bands.StatFactorPercent[band]) * 0.01f;
    _luckConditionFactor = static_cast<float>(bands.LuckFactorPercent[band]) * 0.01f;
}

void VyrBattleUnitInstance::AddHeal(uint8_t addHeal) {
    // Healing stops at 100, so 95 plus 10 gives 100, while health already above 100 isn't cut
    // down.
    if (Health < 100) SetHealth(std::min(Health + static_cast<float>(addHeal), 100.0f));
}

// Returns what was really added. With a match limit of 100 and 90 already gained, a request for 25
// adds 10. The floor of 0 also keeps a negative number from wrapping in the unsigned total.
int32_t VyrBattleUnitInstance::AddFanCoin(int32_t addFanCoin) {
    int32_t room = InfoManager::FanCoinInfo().BattleFan.MaxAddUnitFanCoinInBattle - AddFanCoinInThisBattle;
    int32_t added = std::max(std::min(addFanCoin, room), 0);
    AddFanCoinInThisBattle += added;
    FanCoinTotal += static_cast<uint64_t>(added);
    return added;
}

}  // namespace vyr
