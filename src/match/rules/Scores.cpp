// Points, sets, the end of the match, and who stands where.
#include "match/rules/VyrBattlePlay.h"

namespace vyr {

// ---- Points ----

void VyrBattlePlay::AddScore(uint8_t team) {
    At(_scores, team)++;
    At(_totalScores, team)++;
    uint8_t& run = At(_continualScores, team);
    run = _lastScoreTeam == team ? static_cast<uint8_t>(run + 1) : 1;
    At(_bestContinualScores, team) = std::max(At(_bestContinualScores, team), run);
    _lastScoreTeam = team;
    _state = GameState::Score;
}

void VyrBattlePlay::PlayScore() {
    StopFeverMode();
    SetLastAttacker(0, 0);
    AddNotice(VyrBattleActionResultScore{_scores[0], _scores[1]});

    uint8_t team = _lastScoreTeam;
    int32_t lead = At(_scores, team) - At(_scores, Enemy(team));
    if (At(_scores, team) >= _finalScore && (!_useDeuce || std::abs(lead) >= 2)) {
        At(_setScores, team)++;
        _state = GameState::SetResult;
        return;
    }

    bool hasNewLineUp = ChangeUnitOrders();
    if (team != _serveTeam) hasNewLineUp = ChangeServe(team, hasNewLineUp);
    _changeUnitOrders.clear();
    if (hasNewLineUp) SendRotateResult();
    UpdateUnitBuffTurn();
    _state = GameState::ReadyServe;
}

// Answers whether the line-ups are still to be sent. Who did not serve first in the set does not rotate when
// it wins the serve for the first time.
bool VyrBattlePlay::ChangeServe(uint8_t team, bool hasNewLineUp) {
    uint8_t enemy = Enemy(team);
    _serveTeam = team;
    bool isRotating = team == _setFirstServeTeam ? At(_scores, enemy) > At(_initScores, enemy)
                                                 : At(_scores, team) > At(_initScores, team) + 1;
    if (isRotating) {
        RotateTeam(team);
        hasNewLineUp = false;
    } else if (RotateCheckServeLibero()) {
        hasNewLineUp = true;
    }
    return RotateCheckFirstLibero(enemy) || hasNewLineUp;
}

// ---- Sets ----

void VyrBattlePlay::PlaySetResult() {
    uint8_t team = _lastScoreTeam;
    bool isEndGame = At(_setScores, team) >= _finalSetScore;
    AddNotice(VyrBattleActionResultSetResult{_setScores[0], _setScores[1], isEndGame});
    if (isEndGame) return MakeWinTeam(team);

    bool isDecidingSet = _setScores[0] == _finalSetScore - 1 && _setScores[1] == _finalSetScore - 1;
    if (isDecidingSet)
        _serveTeam = static_cast<uint8_t>(NextRand(2) + 1);
    else
        _serveTeam = (_setScores[0] + _setScores[1]) % 2 == 1 ? Enemy(_firstServeTeam) : _firstServeTeam;
    _setFirstServeTeam = _serveTeam;
    StartNewSet();
}

// Both teams line up as at the start of the match.
void VyrBattlePlay::StartNewSet() {
    _scores = {};
    PerTeam<size_t> places{};
    for (Unit* unit : _units) At(_teamUnits, unit->Team)[At(places, unit->Team)++] = unit;
    RefreshRotatePosition(1);
    RefreshRotatePosition(2);
    RotateCheckInitLibero();
    SendRotateResult();
    _state = GameState::ReadyServe;
}

void VyrBattlePlay::MakeWinTeam(uint8_t team) {
    _winTeam = team;
    _state = GameState::GameResult;
    const Unit* mvp = GetMvpUnit();
    _endGame.WinTeam = team;
    _endGame.MvpUnitId = mvp ? mvp->Id : 0;
    _endGame.UnitRecords.clear();
    for (const Unit* unit : _units) _endGame.UnitRecords.push_back(*unit);
    AddNotice(&_endGame);
}

void VyrBattlePlay::ChangeToServe(uint8_t serveTeam, bool useRotate) {
    if (serveTeam != 1 && serveTeam != 2)
        throw DataError("there is no team " + std::to_string(serveTeam) + " to serve");
    _serveTeam = serveTeam;
    if (useRotate) RotateTeam(serveTeam);
    _state = GameState::ReadyServe;
}

// ---- Line-ups ----

void VyrBattlePlay::RotateTeam(uint8_t team) {
    Unit** units = At(_teamUnits, team).data();
    int32_t count = GetTeamUnitCount(team);
    constexpr int32_t bench = VyrBattleFunc::MaxCourtUnit;
    bool usesBench = count > bench && !IsJustOrderedOn(*units[2]);
    if (usesBench && units[bench]->IsLibero) {
        usesBench = count > bench + 1;  // alone there it stays
        if (usesBench) std::swap(units[bench], units[bench + 1]);
    }

    int32_t courtCount = std::min(count, bench);
    if (courtCount > 0) std::rotate(units, units + courtCount - 1, units + courtCount);
    if (usesBench) {  // the one who comes to the front line goes to the end of the bench, and the first one
                      // comes on
        Unit* leaving = units[3];
        units[3] = units[bench];
        std::copy(units + bench + 1, units + count, units + bench);
        units[count - 1] = leaving;
    }
    RefreshRotatePosition(team);
    RotateCheckFirstLibero(Enemy(team));
    SendRotateResult();
}

void VyrBattlePlay::RefreshRotatePosition(uint8_t team) {
    // Nobody on the bench could serve for him.
    Unit** units = At(_teamUnits, team).data();
    int32_t count = GetTeamUnitCount(team);
    if (count > 1 && count <= VyrBattleFunc::MaxCourtUnit && units[0]->IsLibero)
        std::swap(units[0], units[1]);
    std::span<const uint8_t> positions = VyrBattleFunc::GetRotatePositionArray(GetTeamUnitCount(team));
    size_t place = 0;
    for (Unit* unit : GetTeamUnits(team)) unit->RotatePosition = positions[place++];
}

void VyrBattlePlay::RefreshRotateResult() {
    for (uint8_t team : {1, 2}) {
        Array<uint32_t>& ids = team == 1 ? _rotateResult.UnitsTeamA : _rotateResult.UnitsTeamB;
        ids.clear();
        for (const Unit* unit : GetTeamUnits(team)) ids.push_back(unit->Id);
    }
}

void VyrBattlePlay::SendRotateResult() {
    RefreshRotateResult();
    AddNotice(&_rotateResult);
    SendNotice();
}

// ---- Liberos. One never serves, and comes on for the serving place when the other team serves. ----

void VyrBattlePlay::RotateCheckInitLibero() {
    auto& units = At(_teamUnits, _serveTeam);
    if (GetTeamUnitCount(_serveTeam) <= VyrBattleFunc::MaxCourtUnit || !units[0]->IsLibero) return;
    std::swap(units[0], units[VyrBattleFunc::MaxCourtUnit]);
    RefreshRotatePosition(_serveTeam);
}

bool VyrBattlePlay::RotateCheckServeLibero() {
    if (!At(_teamUnits, _serveTeam)[0]->IsLibero) return false;
    return ChangeServerWithBench(_serveTeam);
}

bool VyrBattlePlay::RotateCheckFirstLibero(uint8_t team) {
    const Unit* firstOnBench = At(_teamUnits, team)[VyrBattleFunc::MaxCourtUnit];
    if (GetTeamUnitCount(team) <= VyrBattleFunc::MaxCourtUnit || !firstOnBench->IsLibero) return false;
    if (IsJustOrderedOn(*At(_teamUnits, team)[0])) return false;
    return ChangeServerWithBench(team);
}

// The first one on the bench comes on, and the unit at the serving place goes to the end of the bench.
bool VyrBattlePlay::ChangeServerWithBench(uint8_t team) {
    Unit** units = At(_teamUnits, team).data();
    int32_t count = GetTeamUnitCount(team);
    if (count <= VyrBattleFunc::MaxCourtUnit) return false;
    Unit* server = units[0];
    units[0] = units[VyrBattleFunc::MaxCourtUnit];
    std::copy(units + VyrBattleFunc::MaxCourtUnit + 1, units + count, units + VyrBattleFunc::MaxCourtUnit);
    units[count - 1] = server;
    RefreshRotatePosition(team);
    return true;
}

}  // namespace vyr
