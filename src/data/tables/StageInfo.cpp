/*
 * Reads a stage with its rules, rewards and teams, and completes it in later steps that need other
 * data. RefreshActs gives each stage that an act names the id of that act. InitStatic works out
 * the hurdle values of stages that give none, from the power of their opponents. It gets that
 * power through a function handed to SetPowerCalculator, which therefore has to be called first.
 */
#include "data/tables/StageInfo.h"

#include "core/common/Numbers.h"
#include "core/common/XmlDataExtension.h"
#include "data/tables/ActInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

namespace {

// Null until SetPowerCalculator is called, which InitStatic checks before using it.
StageInfo::Power (*powerCalculator)(const StageInfo::UnitData& unit);

// A team may go without a coach; a missing element gives an empty value and no error.
std::optional<StageInfo::UnitData> ReadCoach(const XElement& e) {
    XElement coach = e.Element("Coach");
    return coach ? std::optional(StageInfo::UnitData(coach)) : std::nullopt;
}

}  // namespace

StageInfo::SchoolHealth::SchoolHealth(const XElement& e)
    : SchoolId(GetInt(e, "SchoolId")), StartHealth(GetByte(e, "StartHealth")) {}

StageInfo::UnitData::UnitData(const XElement& e)
    : UnitClassId(GetInt(e, "UnitClassId")),
      Level(GetByte(e, "Level")),
      Rank(GetByte(e, "Rank")),
      Tier(GetByte(e, "Tier", 1)) {}

StageInfo::PlayerUnitData::PlayerUnitData(const XElement& e) : UnitData(e), Position(GetByte(e, "Position")) {
    for (XElement skill : e.Elements("CustomSkill")) {
        CustomSkills.Add(GetInt(skill, "SkillClassId"), GetByte(skill, "SkillLevel"));
    }
}

StageInfo::CustomStat::CustomStat(const XElement& e) {
    // The name at index i belongs to the StatType of value i, because GetStat uses the enum value
    // as the index. The two orders have to match.
    for (size_t i = 0; i < _stats.size(); i++) _stats[i] = GetFloat(e, StatTypeNames[i].data());
}

float StageInfo::CustomStat::GetStat(StatType statType) const {
    auto at = static_cast<size_t>(statType);
    // A negative value has become a huge one by the cast to size_t, so this single test catches
    // both ends of the range.
    if (at >= _stats.size()) ThrowIndex(static_cast<int64_t>(statType), _stats.size());
    return _stats[at];
}

StageInfo::EnemyUnitData::EnemyUnitData(const XElement& e) : UnitData(e) {
    if (XElement stat = e.Element("CustomStat")) CustomStat.emplace(stat);
}

StageInfo::PlayerTeamData::PlayerTeamData(const XElement& e)
    : School(GetInt(e, "School")), Coach(ReadCoach(e)) {
    // The player's units are stored by Position, while the enemy's are a plain list in file order.
    Units = ReadChildren<PlayerUnitData>(e, "PlayerUnit", &PlayerUnitData::Position);
}

StageInfo::EnemyTeamData::EnemyTeamData(const XElement& e)
    : School(GetInt(e, "School")), Coach(ReadCoach(e)) {
    for (XElement unit : e.Elements("EnemyUnit")) Units.emplace_back(unit);
}

// The ban goes by group, so it covers all units that share the group id.
bool StageInfo::MayPlay(const UnitInfo& unit) const { return !ExceptUnitGroupIds.Contains(unit.GroupId); }

// True for two or three opponents. A stage without an enemy team counts as none and gives false.
// InitStatic uses this to choose the size of the squad.
bool StageInfo::IsForFew() const {
    size_t enemies = EnemyTeam ? EnemyTeam->Units.size() : 0;
    return enemies == 2 || enemies == 3;
}

void StageInfo::SetData(const XElement& e) {
    PopupImgId = GetInt(e, "PopupImgId");
    ShortCutBannerId = GetInt(e, "ShortCutBannerId");
    StartDialogId = GetInt(e, "StartDialogId");
    ClearDialogId = GetInt(e, "ClearDialogId");
    RewardIconId = GetInt(e, "RewardIconId");
    BgmId = GetInt(e, "BgmId");
    RecommandUnits = GetIntArray(e, "RecommandUnits");
    ExceptUnitGroupIds = GetIntArray(e, "ExceptUnitGroupIds");
    IsLockSkipTicket = GetBool(e, "IsLockSkipTicket");
    Stamina = GetInt(e, "Stamina");
    ClearPlayerExp = GetInt(e, "ClearPlayerExp");
    ClearUnitExp = GetInt(e, "ClearUnitExp");
    GoldReward = GetInt(e, "GoldReward");
    IsTutoStage = GetBool(e, "IsTutoStage");
    WinSetScore = GetByte(e, "WinSetScore", 1);
    StartSetA = GetByte(e, "StartSetA");
    StartSetB = GetByte(e, "StartSetB");
    WinScore = GetByte(e, "WinScore", 25);
    StartScoreA = GetByte(e, "StartScoreA");
    StartScoreB = GetByte(e, "StartScoreB");
    MapId = GetInt(e, "MapId");
    ClearStars = GetIntArray(e, "ClearStars");
    RewardGroups = GetIntArray(e, "RewardGroups");
    HurdleAttack = GetInt(e, "HurdleAttack");
    HurdleDefence = GetInt(e, "HurdleDefence");
    SkillCostFactor = GetFloat(e, "SkillCostFactor", 1);
    SkillCostFactorAvoidUnits = GetIntArray(e, "SkillCostFactorAvoidUnits", true);
    SchoolHealths = ReadChildren<SchoolHealth>(e, "SchoolHealth", &SchoolHealth::SchoolId);
    if (XElement first = e.Element("FirstReward")) {
        FirstReward = {RewardGoodFixed::ParseArray(first, "OneStarReward"),
                       RewardGoodFixed::ParseArray(first, "AllStarReward")};
    }
    // Either team may be absent, so code that uses one has to test for it, as IsForFew and
    // InitStatic do.
    if (XElement team = e.Element("PlayerTeam")) PlayerTeam.emplace(team);
    if (XElement team = e.Element("EnemyTeam")) EnemyTeam.emplace(team);
}

void StageInfo::RefreshActs(const InfoDict<StageInfo>& stageInfos, const InfoDict<ActInfo>& actInfos) {
    for (const auto& [id, act] : actInfos) {
        // The link is stored in the act and copied to the stage here. A stage listed by several
        // acts keeps the one visited last.
        for (const ActInfo::ActStage& stage : act->ActStages)
            WhileLoading(stageInfos.At(stage.StageClassId)).ActId = id;
        // An id below 1 means that the act has no hidden stage.
        if (act->HiddenStageClassId < 1) continue;
        // The hidden stage has its own field in the act, so the loop above doesn't reach it
        // through that field and its ActId is set here.
        StageInfo& hidden = WhileLoading(stageInfos.At(act->HiddenStageClassId));
        hidden.ActId = id;
        hidden.IsHiddenStage = true;
    }
}

void StageInfo::SetPowerCalculator(Power (*calculator)(const UnitData& unit)) {
    powerCalculator = calculator;
}

// A stage is as strong as a whole squad, with its bench, of the average of its opponents.
void StageInfo::InitStatic(const InfoDict<StageInfo>& stageInfos) {
    for (const auto& [id, stage] : stageInfos) {
        // One value other than 0 is enough to keep both as the table gives them, even if the other
        // is 0.
        bool isGiven = stage->HurdleAttack != 0 || stage->HurdleDefence != 0;
        if (isGiven || !stage->EnemyTeam || stage->EnemyTeam->Units.empty()) continue;
        // Checked only once a stage needs it: a table where no value has to be worked out loads
        // without a calculator.
        if (!powerCalculator) throw ArgumentError("nothing is there to work out the power of stages");
        int64_t attack = 0, defence = 0;
        for (const EnemyUnitData& unit : stage->EnemyTeam->Units) {
            Power power = powerCalculator(unit);
            attack += power.Attack;
            defence += power.Defence;
        }
        auto count = static_cast<int64_t>(stage->EnemyTeam->Units.size());
        // Six opponents with a total attack of 6000 give 6000 * 12 / 6 = 12000. Three with a total
        // of 3000 count as they are: 3000 * 3 / 3 = 3000.
        int64_t squad = stage->IsForFew() ? count : 12;
        // Multiplying first loses less to whole-number division: a total of 1000 from 7 opponents
        // gives 12000 / 7 = 1714, but 142 * 12 would be 1704.
        WhileLoading(stage).HurdleAttack = Truncate(attack * squad / count);
        WhileLoading(stage).HurdleDefence = Truncate(defence * squad / count);
    }
}

}  // namespace vyr
