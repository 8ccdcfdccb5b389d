// How a match begins: its rules, who plays, and who serves first. Ids are given out in the order of the
// set-up.
#include "data/load/InfoManager.h"
#include "data/tables/BattleRuleInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/StageHurdleInfo.h"
#include "data/tables/VirtualBattleInfo.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr {

namespace {

// Stands when neither the rule for the battle type nor the stage names a map.
constexpr int32_t usualMapId = 2;

}  // namespace

// ---- Rules ----

void VyrBattlePlay::InitGameData(DateTime startDate, int32_t stageClassId, vyr::BattleType battleType) {
    // The values are laid down in three layers, each over the one before: the defaults, the rule
    // of the battle type, then the stage. The order matters, since a later layer overwrites
    // without asking.
    _stageClassId = stageClassId;
    _skillCostFactor = 1;
    _finalScore = 25;
    _finalSetScore = 1;
    _useDeuce = false;
    int32_t mapId = usualMapId;
    if (const BattleRuleInfo::Rule* rule = InfoManager::BattleRuleInfo().Rules.Find(battleType)) {
        _finalScore = rule->FinalScore;
        _finalSetScore = rule->FinalSetScore;
        _useDeuce = rule->UseDeuce;
        // An empty list leaves the usual map, as there is nothing to pick from.
        if (!rule->CustomMapIds.empty()) mapId = rule->CustomMapIds[PickFreely(rule->CustomMapIds.Count())];
    }
    // A stage replaces both final scores but says nothing of deuce, which stays as the rule set
    // it. A rule of 25 points with deuce and a stage of 15 give a set to 15 with deuce.
    if (stageClassId > 0) {
        const StageInfo& stage = *InfoManager::StageInfos().At(stageClassId);
        _finalScore = stage.WinScore;
        _finalSetScore = stage.WinSetScore;
        _skillCostFactor = stage.SkillCostFactor;
        if (stage.MapId >= 1) mapId = stage.MapId;
    }
    // Copied once all layers are in, so that _initGame announces the same limits that PlayScore()
    // and PlaySetResult() play by.
    _initGame.StartDate = startDate;
    _initGame.BattleType = battleType;
    _initGame.MapId = mapId;
    _initGame.FinalSetScore = _finalSetScore;
    _initGame.FinalScore = _finalScore;
    Now = startDate;
    IsOnlineBattle = battleType == vyr::BattleType::RealPvp || battleType == vyr::BattleType::FriendPvp;
}

// ---- Who plays ----

VyrBattlePlayerArg& VyrBattlePlay::AddPlayerArg(uint8_t team, int32_t schoolId) {
    VyrBattlePlayerArg& player = _initGame.AddPlayerArg();
    player.Id = GetNewId();
    player.Team = team;
    player.SchoolId = schoolId;
    player.Level = 1;
    return player;
}

void VyrBattlePlay::AddCoachArg(uint8_t team, uint64_t dbId, int32_t coachClassId, int32_t level,
                                uint8_t rank) {
    // Teams are numbered 1 and 2 and the array starts at 0, so the team must be one of these two.
    VyrBattleCoachArg& coach = _initGame.CoachArgs[team - 1];
    coach.Id = GetNewId();
    coach.DbId = dbId;
    coach.CoachClassId = coachClassId;
    coach.Level = level;
    coach.Rank = rank;
}

void VyrBattlePlay::AddCoachArg(uint8_t team, const StageInfo::UnitData& coach) {
    // A coach from the stage data belongs to no stored record, hence the 0 for the database id.
    AddCoachArg(team, 0, coach.UnitClassId, coach.Level, coach.Rank);
}

int32_t VyrBattlePlay::HealthByCondition(uint8_t condition, int32_t health) {
    // Multiplies before dividing so that whole numbers keep their precision: 90 per cent of 85 is
    // 7650 / 100, which becomes 76.
    return ConstantInfo::Battle.TournamentConditionHpPer[condition] * health / 100;
}

// Only ids, team and class are filled in. The caller has to set rank, level, health and the rest
// before it hands the argument to RegisterUnit().
VyrBattleUnitArg& VyrBattlePlay::AddUnitArg(const VyrBattlePlayerArg& player, int32_t unitClassId) {
    VyrBattleUnitArg& arg = _initUnit.AddUnitArg();
    arg.Id = GetNewId();
    arg.PlayerId = player.Id;
    arg.Team = player.Team;
    arg.ClassId = unitClassId;
    return arg;
}

VyrBattleUnitArg& VyrBattlePlay::AddUnitArg(const VyrBattlePlayerArg& player,
                                            const StageInfo::UnitData& unit) {
    VyrBattleUnitArg& arg = AddUnitArg(player, unit.UnitClassId);
    arg.Rank = unit.Rank;
    arg.Level = unit.Level;
    arg.Tier = unit.Tier;
    arg.StartHealth = 100;
    arg.BuffCondition = 2;
    arg.SuperSkillLevel = 1;
    return arg;
}

VyrBattlePlay::Unit& VyrBattlePlay::RegisterUnit(const VyrBattleUnitArg& arg,
                                                 const VyrBattlePlayerArg* playerArg,
                                                 const StageInfo::CustomStat* customStat) {
    auto& units = At(_teamUnits, arg.Team);
    // The units registered so far give the next free place, so the order of the calls is the order
    // of the line-up.
    size_t place = GetTeamUnits(arg.Team).size();
    // Checked before anything is changed, so a team that is already full stays as it was.
    if (place >= units.size()) ThrowIndex(static_cast<long long>(place), MaxTeamUnit);
    Unit& unit = *units[place];
    unit.Set(arg, playerArg, customStat);
    // The line-up looks into the team's array and grows by one with each unit. Reordering the
    // pointers there, as RotateTeam() does, therefore shows in GetTeamUnits() at once.
    At(_lineUps, arg.Team) = {units.data(), place + 1};
    // Keeps the order of the set-up whatever happens on court; StartNewSet() restores the line-ups
    // from it.
    _units.push_back(&unit);
    // The id is the index. Players and coaches take ids from GetNewId() too, so gaps arise and
    // stay null: with 5 places and id 7 the list grows to 8.
    if (_unitsById.size() <= arg.Id) _unitsById.resize(arg.Id + 1);
    _unitsById[arg.Id] = &unit;
    return unit;
}

void VyrBattlePlay::ClearUnits() {
    // Rotations and changes have shuffled the pointers, so each place gets its own stored unit
    // back. The store is one row for both teams: index MaxTeamUnit + 3 goes to place 3 of the
    // second team.
    for (size_t i = 0; i < _unitStore.size(); i++) {
        _unitStore[i].Recycle();
        _teamUnits[i / MaxTeamUnit][i % MaxTeamUnit] = &_unitStore[i];
    }
    _lineUps = {};
    _units.clear();
    _unitsById.clear();
    _initUnit.Clear();
}

// ---- How it begins ----

void VyrBattlePlay::SetInitScore(uint8_t setScoreA, uint8_t setScoreB, uint8_t scoreA, uint8_t scoreB) {
    _setScores = {setScoreA, setScoreB};
    // The starting points are kept aside because ChangeServe() measures against them whether a
    // team has scored since the set-up.
    _initScores = _scores = _totalScores = {scoreA, scoreB};
    // The draw is made only on level scores; otherwise the team in front counts as the last to
    // score.
    if (scoreA == scoreB)
        _lastScoreTeam = static_cast<uint8_t>(NextRand(2) + 1);
    else
        _lastScoreTeam = scoreA > scoreB ? 1 : 2;
    // The first serve goes to the other team: at 3 to 1, team 1 counts as the last scorer and team
    // 2 as the first server.
    _firstServeTeam = Enemy(_lastScoreTeam);
    // Gives positions to the units already registered, so all of them must be in before
    // SetInitScore() is called.
    RefreshRotatePosition(1);
    RefreshRotatePosition(2);
    IsFullAuto = IsFullAutoMode(BattleType());
    SetFanCoinInfos();
}

// A team that is far stronger or weaker may have won before it starts.
void VyrBattlePlay::SetHurdle(int32_t stageHurdle) {
    auto powerOf = [this](uint8_t team) {
        int32_t power = 0;
        for (const Unit* unit : GetTeamUnits(team)) power += unit->BattleStat().GetTotalBattlePower();
        return power;
    };
    const StageHurdleInfo& info = InfoManager::StageHurdleInfo();
    const auto& hurdle = BattleType() == vyr::BattleType::Pvp ? info.PvpHurdle : info.StageHurdle;
    // A hurdle of 0 means that none is set, and the power of team 2 is measured instead.
    const auto& result = hurdle.GetForceResultData(stageHurdle != 0 ? stageHurdle : powerOf(2), powerOf(1));
    // One draw is split into bands. With 10 per cent to win and 20 to lose, 0 to 9 gives team 1,
    // 10 to 29 gives team 2, and from 30 on HiddenWinTeam is left alone.
    int32_t drawn = NextRand(100);
    if (drawn < result.ForceWinPercent)
        HiddenWinTeam = 1;
    else if (drawn < result.ForceWinPercent + result.ForceLosePercent)
        HiddenWinTeam = 2;
}

// ---- Matches without players ----

void VyrBattlePlay::SetRandomMatch(const VyrLeagueInfo::SchoolData& school1,
                                   const VyrLeagueInfo::SchoolData& school2, DateTime startDate,
                                   const PerTeam<std::vector<uint8_t>>* unitConditions) {
    InitGameData(startDate, 0, vyr::BattleType::OnAir);
    for (uint8_t team : {1, 2}) {
        const VyrLeagueInfo::SchoolData& school = team == 1 ? school1 : school2;
        const VyrBattlePlayerArg& player = AddPlayerArg(team, school.SchoolId);
        if (school.Coach)
            AddCoachArg(team, 0, school.Coach->ClassId, school.Coach->Level, school.Coach->Rank);
        for (size_t i = 0; i < school.Units.size(); i++) {
            const VyrLeagueInfo::UnitData& unit = school.Units[i];
            VyrBattleUnitArg& arg = AddUnitArg(player, unit.ClassId);
            arg.Rank = unit.Rank;
            arg.Level = unit.Level;
            arg.Tier = 1;
            // Given conditions are matched to the units by place, and at() throws if there are
            // fewer of them than units. Without them each unit gets a random one.
            arg.BuffCondition =
                unitConditions
                    ? At(*unitConditions, team).at(i)
                    : InfoManager::VyrLeagueInfos().At(VyrLeagueInfo::LeagueClassId)->GetRandomCondition();
            int32_t basicHealth = InfoManager::UnitInfos().At(unit.ClassId)->BasicHealth;
            // Uses the condition set just above, so the two lines cannot change places.
            arg.StartHealth = static_cast<uint8_t>(HealthByCondition(arg.BuffCondition, basicHealth));
            // Comes last because the unit is set from the argument at this moment.
            RegisterUnit(arg);
        }
    }
    // Has to follow both teams, since it places the units in their positions.
    SetInitScore(0, 0, 0, 0);
}

void VyrBattlePlay::SetVirtualBattle(const VirtualBattleInfo& data, DateTime startDate) {
    InitGameData(startDate, 0, vyr::BattleType::Pvp);
    for (uint8_t team : {1, 2}) {
        const VirtualBattleInfo::TeamData& side = data.TeamDatas.at(team - 1u);
        const VyrBattlePlayerArg& player = AddPlayerArg(team, side.SchoolId);
        for (const StageInfo::UnitData& unit : side.Units) RegisterUnit(AddUnitArg(player, unit), &player);
        if (side.Coach) AddCoachArg(team, *side.Coach);
    }
    SetInitScore(0, 0, 0, 0);
}

// ---- Tutorials ----

void VyrBattlePlay::SetTutoBattleData(const TutorialInfo::TutoBattleDetail& detail) {
    // A block is chosen while the toss that it waits for is still to be played.
    if (detail.Type != TutorialInfo::TutoBattleDetailType::Block) TutoData = &detail;
    // New units replace both teams at once, so the old ones are cleared first; without that the
    // new ones would be added behind them.
    if (detail.UnitData) {
        ClearUnits();
        _changeUnitOrders.clear();  // they name units that are gone
        for (uint8_t team : {1, 2}) {
            VyrBattlePlayerArg player;  // the stage itself may have no opponents
            if (team <= PlayerArgs().size()) player = PlayerArgs()[team - 1];
            player.Team = team;
            const auto& units = team == 1 ? detail.UnitData->PlayerUnits : detail.UnitData->EnemyUnits;
            for (const StageInfo::UnitData& unit : units) RegisterUnit(AddUnitArg(player, unit), &player);
        }
        // SetInitScore() is not called on this path, so the positions of the new units have to be
        // given here.
        RefreshRotatePosition(1);
        RefreshRotatePosition(2);
    }
    if (detail.ScoreData) {
        _setScores = {detail.ScoreData->SetScore_1, detail.ScoreData->SetScore_2};
        // Sets the scores alone. The last scorer, the first server and the starting points stay as
        // they were, unlike in SetInitScore().
        _scores = _totalScores = {detail.ScoreData->Score_1, detail.ScoreData->Score_2};
    }
    // Comes after units and scores, so that the serve, and the rotation if the script forces one,
    // work on the new line-up.
    if (const auto* serve = detail.To<TutorialInfo::TutoBattleDetailServe>()) {
        ChangeToServe(serve->ServeTeam, serve->ForceRotate);
        // Relies on ChangeToServe() having just set the serving team and the state ReadyServe.
        PlayReadyServeWithoutNotice();
    }
}

void VyrBattlePlay::SetTutoAiForceSkillClassId(SkillType type, int32_t skillClassId) {
    _tutoForceSkills.Set(type, skillClassId);
}

}  // namespace vyr
