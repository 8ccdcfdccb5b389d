// What is counted in a match, who was its best unit, and which stars of a stage it earned.
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/StageClearStarInfo.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr {

// ---- Counting ----

void VyrBattlePlay::AddRecordPoint(uint32_t unitId, BattleRecordDataType type) {
    // An id of 0 stands for no unit, so a caller with nobody to credit can pass it on and neither
    // count changes.
    if (unitId == 0) return;
    Unit& unit = NeedUnit(unitId);
    // The unit's own count and its team's rise together. GetMvpUnit reads the first and the star
    // conditions read the second, so a point added to one alone would make them disagree.
    unit.Record.AddCount(type);
    At(_teamRecords, unit.Team).AddCount(type);
}

// Files a score under the skill's good target. A target of 0 or less gets no entry, so SumCounts
// finds nothing for it later.
void VyrBattlePlay::AddTeamRecordScoreSkillGoodTarget(uint8_t team, const SkillInfo& skill) {
    if (skill.SkillGoodTarget > 0) At(_teamRecords, team).AddScoreSkillGoodTarget(skill.SkillGoodTarget);
}

void VyrBattlePlay::AddRecordCounterSkill(const Unit& unit, const SkillInfo& skill, const Unit& target,
                                          const SkillInfo& targetSkill) {
    // The result is seen from the side of the first skill: Good credits its unit, Bad credits the
    // unit it was used against, and any other result credits nobody. One call therefore adds at
    // most one counter.
    AttributeResult result = VyrBattleFunc::GetSkillGoodResult(skill, targetSkill);
    if (result == AttributeResult::Good) AddRecordPoint(unit.Id, BattleRecordDataType::SkillCounter);
    if (result == AttributeResult::Bad) AddRecordPoint(target.Id, BattleRecordDataType::SkillCounter);
}

// ---- Reading ----

const VyrBattlePlay::PerTeam<VyrBattleUnitRecordTeam>& VyrBattlePlay::TeamRecords() const {
    // Used skills are only queued while the match runs and are turned into tallies here, on
    // reading. The queue is cleared straight after, so a second call adds nothing twice. This is
    // why a const method changes both members.
    for (size_t i = 0; i < _teamRecords.size(); i++) {
        for (const SkillInfo* skill : _usedSkills[i]) {
            if (skill->SkillGoodTarget > 0) _teamRecords[i].AddUseSkillGoodTarget(skill->SkillGoodTarget);
            // Target and group are tallied separately: a skill with both raises two tallies, and
            // one with neither is dropped from the queue without a trace.
            if (skill->GroupId > 0) _teamRecords[i].AddUseSkillGroup(skill->GroupId);
        }
        _usedSkills[i].clear();
    }
    return _teamRecords;
}

// Reads the counts as they stand and leaves queued skills alone. Whoever needs the tallies of used
// skills has to go through TeamRecords().
int32_t VyrBattlePlay::GetTeamRecord(uint8_t team, BattleRecordDataType type) const {
    return At(_teamRecords, team).GetCount(type);
}

uint16_t VyrBattlePlay::GetTotalSkillCounter(uint8_t team) const {
    uint16_t sum = 0;
    for (const Unit* unit : GetTeamUnits(team)) {
        sum = static_cast<uint16_t>(sum + unit->Record.GetCount(BattleRecordDataType::SkillCounter));
    }
    return sum;
}

// Of the winning team: the one with the most points, then the one with more power, then the first.
const VyrBattlePlay::Unit* VyrBattlePlay::GetMvpUnit() const {
    // Without a winner there is no best unit; MakeWinTeam therefore sets _winTeam before it calls
    // this.
    if (_winTeam == 0) return nullptr;
    const Unit* best = nullptr;
    int32_t bestPoint = 0;
    for (const Unit* unit : GetTeamUnits(_winTeam)) {
        int32_t point = unit->Record.GetMvpPoint();
        // The test on best lets the first unit in even with 0 points or fewer, as bestPoint starts
        // at 0. Both comparisons are strict, so a full tie keeps the earlier unit. With points 12,
        // 12 and powers 900, 950 the second unit takes over; with 900, 900 the first one stays.
        bool isBetter = !best || point > bestPoint ||
                        (point == bestPoint &&
                         unit->BattleStat().GetTotalBattlePower() > best->BattleStat().GetTotalBattlePower());
        if (!isBetter) continue;
        best = unit;
        bestPoint = point;
    }
    return best;
}

// ---- Stars ----

StageClearInstance::Star VyrBattlePlay::GetStageClearStar() const {
    using Star = StageClearInstance::Star;
    // Matches outside a stage carry a class id of 0 and have no conditions to look up.
    if (_stageClassId <= 0) return Star::None;
    const Array<int32_t>& conditions = InfoManager::StageInfos().At(_stageClassId)->ClearStars;
    // Bit i stands for condition i. If the first and third are met and the second is not, the
    // value is 1 | 4 = 5, so a missed later star does not cost the ones after it.
    int32_t stars = 0;
    for (int32_t i = 0; i < conditions.Count(); i++) {
        const StageClearStarInfo& condition = *InfoManager::StageClearStarInfos().At(conditions[i]);
        // Unless team 1 has won, a first condition other than Always ends the matter here, even if
        // its own test, such as a number of blocks, would pass. Later conditions get no such check
        // and must ask for the win themselves.
        if (i == 0 && _winTeam != 1 && condition.Type != StageClearStarInfo::ClearStarType::Always)
            return Star::None;
        if (IsClearStar(condition))
            stars |= 1 << i;
        else if (i == 0)
            return Star::None;  // without the first star there is none
    }
    return static_cast<Star>(stars);
}

namespace {

// These four give different fields the one signature of ValueOf, so that CountUnits and
// CountValues work for all of them.
int32_t AttributeOf(const UnitInfo& unit) { return static_cast<int32_t>(unit.Attribute); }
int32_t SchoolOf(const UnitInfo& unit) { return unit.School; }
int32_t GroupOf(const UnitInfo& unit) { return unit.GroupId; }
int32_t PositionOf(const UnitInfo& unit) { return static_cast<int32_t>(unit.Position); }

using Infos = std::vector<const UnitInfo*>;
using ValueOf = int32_t (*)(const UnitInfo&);

// How many of the units have one of the values.
int32_t CountUnits(const Infos& units, ValueOf valueOf, const Array<int32_t>& values) {
    // Counts units, so two units with the same value count twice. For units with schools 1, 1, 2
    // and the list {1} this gives 2, where CountValues gives 1.
    return static_cast<int32_t>(
        std::ranges::count_if(units, [&](const UnitInfo* unit) { return values.Contains(valueOf(*unit)); }));
}

// How many of the values some unit has.
int32_t CountValues(const Infos& units, ValueOf valueOf, const Array<int32_t>& values) {
    // Counts entries of the list, each at most once however many units match it. Comparing the
    // result with list.Count() thus asks whether every entry is covered.
    return static_cast<int32_t>(std::ranges::count_if(values, [&](int32_t value) {
        return std::ranges::any_of(units, [=](const UnitInfo* unit) { return valueOf(*unit) == value; });
    }));
}

// A key without an entry adds nothing, so a target or group that was not used counts as 0.
int32_t SumCounts(const Dict<int32_t, uint8_t>& counts, const Array<int32_t>& keys) {
    int32_t sum = 0;
    for (int32_t key : keys) {
        if (const uint8_t* count = counts.Find(key)) sum += *count;
    }
    return sum;
}

}  // namespace

bool VyrBattlePlay::IsClearStar(const StageClearStarInfo& condition) const {
    using StarType = StageClearStarInfo::ClearStarType;
    const Array<int32_t>& list = condition.GetCustomTypeValue();
    // Goes through TeamRecords() and not _teamRecords, so that skills still in the queue are
    // counted for the conditions on used skills.
    const VyrBattleUnitRecordTeam& record = TeamRecords()[0];
    int32_t value = condition.TypeValue, value2 = condition.TypeValue2;
    bool isWon = _winTeam == 1;

    Infos units;  // of team 1, in the order of the set-up
    for (const Unit* unit : _units) {
        if (unit->Team == 1) units.push_back(unit->UnitInfo);
    }
    // Taken from the order of the set-up, so later rotations and changes do not alter who counts
    // as a starter. The minimum keeps the range valid for a team smaller than the court.
    Infos starters(units.begin(),
                   units.begin() + std::min<std::ptrdiff_t>(VyrBattleFunc::MaxCourtUnit, std::ssize(units)));
    auto sumStats = [&](auto stat) {
        int32_t sum = 0;
        for (const Unit* unit : GetTeamUnits(1)) sum += (unit->BattleStat().*stat)();
        return sum;
    };

    switch (condition.Type) {
        case StarType::Always: return true;
        case StarType::SetWin: return isWon;
        // Looks at the points of the current set and does not ask for the win.
        case StarType::FinalScore: return _scores[0] >= _finalScore;
        case StarType::UseGroupCoach: {
            int32_t coach = _initGame.CoachArgs[0].CoachClassId;
            // Class id 0 means that team 1 has no coach; testing it first avoids a look-up for
            // nobody.
            return coach != 0 && list.Contains(InfoManager::CoachInfos().At(coach)->GroupId);
        }
        // Every listed group must be present. An empty list is met at once, since 0 == 0.
        case StarType::UseGroupUnit: return CountValues(units, GroupOf, list) == list.Count();
        case StarType::UseUnitAttribute: return CountUnits(units, AttributeOf, list) >= value2;
        case StarType::UseUnitSchool: return CountUnits(units, SchoolOf, list) >= value2;
        case StarType::UseKeyUnitGroup:
            return std::min(CountValues(units, GroupOf, list), VyrBattleFunc::MaxCourtUnit) >= value2;
        case StarType::UseKeyUnitAttribute: return CountUnits(starters, AttributeOf, list) >= value2;
        case StarType::UseKeyUnitSchool: return CountUnits(starters, SchoolOf, list) >= value2;
        // The totals run over all sets. With a gap of 5, totals of 25 and 20 pass, since 25 - 5 >=
        // 20, while 25 and 21 do not.
        case StarType::WinWithScoreGap: return isWon && _totalScores[0] - value >= _totalScores[1];
        case StarType::WinWithLostPoint: return isWon && _totalScores[1] <= value;
        case StarType::OverServiceAce: return record.GetCount(BattleRecordDataType::ScoreService) >= value;
        case StarType::OverBlockSuccess: return record.GetCount(BattleRecordDataType::ScoreBlock) >= value;
        case StarType::OverReceiveSuccess: return record.GetCount(BattleRecordDataType::Receive) >= value;
        case StarType::OverAssist: return record.GetCount(BattleRecordDataType::AssistToss) >= value;
        case StarType::OverContinualScore: return GetBestContinualScore(1) >= value;
        case StarType::OverHeadShot: return record.GetCount(BattleRecordDataType::FaultHeadShot) >= value;
        case StarType::OnlyUnitAttribute:
            // The check for an empty list matters for a team without units, where 0 == 0 would
            // otherwise earn the star.
            return !list.empty() && CountUnits(units, AttributeOf, list) == std::ssize(units);
        case StarType::OnlyUnitSchool:
            return !list.empty() && CountUnits(units, SchoolOf, list) == std::ssize(units);
        case StarType::OverScoreUseSkillGoodTarget:
            return SumCounts(record.ScoreSkillGoodTargets, list) >= value2;
        case StarType::OverUseSkillGoodTarget: return SumCounts(record.UseSkillGoodTargets, list) >= value2;
        case StarType::OverUseSkillGroup: return SumCounts(record.UseSkillGroups, list) >= value2;
        case StarType::OverChangeUnit:
            return record.GetCount(VyrBattleUnitRecordTeam::TeamDataType::ChangeUnit) >= value;
        case StarType::ExceptPositions: return CountUnits(units, PositionOf, list) == 0;
        case StarType::IncludePositions: return CountValues(units, PositionOf, list) == list.Count();
        case StarType::IncludeUnitType:
            return std::ranges::count(units, static_cast<UnitType>(value), &UnitInfo::Type) >= value2;
        case StarType::DifferentSchoolUnit: {
            HashSet<int32_t> schools;
            for (const UnitInfo* unit : units) schools.Add(unit->School);
            return schools.Count() >= value;
        }
        case StarType::OverTeamAtk: return sumStats(&VyrBattleStat::GetTotalAtk) >= value;
        case StarType::OverTeamDef: return sumStats(&VyrBattleStat::GetTotalDef) >= value;
        // The three callbacks may be unset; the star is then not earned, and no empty function is
        // called.
        case StarType::ClearWithAutoPlay: return _isAutoPlay && _isAutoPlay();
        case StarType::ClearWithFastMode: return _isFastMode && _isFastMode();
        case StarType::ClearWithCameraIndex: return _getCameraIndex && _getCameraIndex() == value;
        // A type without a case here counts as not met, which as first condition costs all the
        // stars.
        default: return false;
    }
}

}  // namespace vyr
