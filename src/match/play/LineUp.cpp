// Who plays, and where everybody stands: the set-up of a match, rotations, substitutions and changes of ends.
#include "app/GameManager.h"
#include "data/load/InfoManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleUnit.h"
#include "match/play/BattleBase.h"
#include "ui/figure/UnitAnimator.h"

namespace vyr {

namespace {

constexpr float longestWalk = 1.1f;      // seconds to a place in the line-up
constexpr float courtOutWalk = 1.8f;  // off the court
constexpr int32_t courtPlaces = 6;    // of a line-up; the bench follows

// World position of the middle of a court cell. The callers pass rotation counted from 1, not an
// array index.
glm::vec3 CellCenter(uint8_t team, int32_t rotation, bool isReverseCourt) {
    return BattleBase::GetBattlePosToWorldPos(
        BattleGround::GetPositionRect(team, rotation, isReverseCourt).center());
}

}  // namespace

// ---- The set-up ----

Routine BattleBase::NoticeActionInitGame(const VyrBattleActionResultInitGame* data) {
    _isEndGame = false;
    _isFirstServe = true;
    _playerList.assign(data->PlayerArgs.begin(), data->PlayerArgs.end());
    for (const VyrBattlePlayerArg& player : _playerList) {
        if (IsSignedIn(&player)) _myPlayerId = player.Id;
    }
    // Copies no more coaches than the fixed array can hold.
    std::copy_n(data->CoachArgs.begin(), std::min(data->CoachArgs.size(), _coachArgs.size()),
                _coachArgs.begin());
    IsFullAutoMode = VyrBattlePlay::IsFullAutoMode(data->BattleType);
    // Makes the next SetRotate decide who is visible. When logging in to a running battle this is
    // left out.
    if (!_isBattleLogin) _isFirstRotate = true;
    co_await NoticeActionInitGameDetail(data);
}

Routine BattleBase::NoticeActionInitUnit(const VyrBattleActionResultInitUnit* data) {
    // The player list must already be filled by NoticeActionInitGame, since the owner decides the
    // school and whether a unit is the signed-in player's.
    for (const VyrBattleUnitArg& arg : data->Units) AddUnit(arg, FindPlayer(arg.PlayerId));
    // After a login to a running battle the set-up counts as done here; otherwise
    // CoRefreshPositions says so once the first walk is over.
    if (_isBattleLogin) IsInitGame = true;
    co_await NoticeActionInitUnitDetail(data);
    SendBattleOrderReady(*data);
    // Units can come in several pages. Page 1 of 2 only adds its units; page 2 also sends the
    // ready order and runs the end action.
    if (data->Page >= data->TotalPage && _initEndAction) _initEndAction();
}

void BattleBase::SendBattleOrderReady(const VyrBattleActionResultInitUnit& data) {
    if (data.Page < data.TotalPage) return;
    SendOrder(VyrBattleOrderReady{BattleGameState::InitGame});
    GameState = BattleGameState::InitGame;
}

Routine BattleBase::NoticeActionInitSchool(const VyrBattleActionResultInitSchool* data) {
    // Teams are numbered 1 and 2, arrays from 0.
    for (const auto& [id, unit] : _units)
        unit->BattleStat.SetSchoolStats(&data->SchoolStats[unit->Team - 1u]);
    co_await NoticeActionInitSchoolDetail(data);
}

bool BattleBase::IsSignedIn(const VyrBattlePlayerArg* player) const {
    // An id of 0 for the signed-in player matches nobody, or else any player with DbId 0 would
    // pass for them.
    return player && GameManager::MyPlayerId() != 0 && player->DbId == GameManager::MyPlayerId();
}

// Whether one of the second team would look like one of the first.
bool BattleBase::IsAway(const UnitInfo& unit) const {
    // Reads both players, so the caller has to make sure there are two. AddUnit tests the size
    // first.
    return _playerList[0].SchoolId == _playerList[1].SchoolId || unit.Position == Position::Li;
}

void BattleBase::AddUnit(const VyrBattleUnitArg& arg, const VyrBattlePlayerArg* playerArg) {
    auto& slots = _teamUnits[arg.Team - 1u];
    int32_t& count = _teamUnitCounts[arg.Team - 1u];
    BattleUnit* unit = GetUnit(arg.Id);
    // A unit that is already known keeps its object and slot and is only set again, so a repeated
    // notice makes no duplicate.
    if (!unit) {
        // Tested before anything is made, so a full team throws without leaving a stray unit
        // behind.
        if (count >= VyrBattlePlay::MaxTeamUnit) ThrowIndex(count, VyrBattlePlay::MaxTeamUnit);
        unit = MakeInstance(GetTemplate<BattleUnit>(), obj);
        unit->Init(*this);
        _units.Add(arg.Id, unit);
        slots[static_cast<size_t>(count++)] = unit;
    }
    const VyrBattlePlayerArg* owner = FindPlayer(arg.PlayerId);
    // The owner's school comes first; without an owner, or with school 0, the unit's own school
    // from the table is used.
    int32_t school =
        owner && owner->SchoolId != 0 ? owner->SchoolId : InfoManager::UnitInfos().At(arg.ClassId)->School;
    bool isAway =
        arg.Team == 2 && _playerList.size() >= 2 && IsAway(*InfoManager::UnitInfos().At(arg.ClassId));
    unit->Set(arg, playerArg, &BackgroundData, school, IsSignedIn(owner), isAway);

    // Small teams get their real places with the first rotation.
    int32_t place = static_cast<int32_t>(std::ranges::find(slots, unit) - slots.begin());
    // The place is an index from 0 here: 0 to 5 stand on the court, 6 and up wait hidden at the
    // entry. CellCenter wants place + 1, GetRotatePositionByArrayIndex the index itself.
    unit->IsPlayingBattle = place < courtPlaces;
    if (unit->IsPlayingBattle) {
        unit->SetScenePosition(CellCenter(arg.Team, place + 1, IsReverseCourt));
        unit->RotatePosition = GetRotatePositionByArrayIndex(arg.Team, place);
    } else {
        unit->SetScenePosition(GetEntryPlace(*unit, IsReverseCourt));
        unit->Hide();
    }
    unit->ResetRotation();
    unit->Move().RemoveWaitTime();
}

// ---- Rotations ----

uint8_t BattleBase::GetRotatePositionByArrayIndex(uint8_t team, int32_t unitArrayIndex) const {
    // The order of rotation places depends on the size of the team. A negative index turns into a
    // huge one in the cast and so throws as well.
    std::span<const uint8_t> positions = VyrBattleFunc::GetRotatePositionArray(GetTeamUnitCount(team));
    if (static_cast<size_t>(unitArrayIndex) >= positions.size())
        ThrowIndex(unitArrayIndex, static_cast<long long>(positions.size()));
    return positions[static_cast<size_t>(unitArrayIndex)];
}

Routine BattleBase::NoticeActionRotate(const VyrBattleActionResultRotate* data) {
    // The detail runs to its end first and still finds the old line-up.
    co_await NoticeActionPrevRotateDetail(data);
    SetRotate(*data);
}

void BattleBase::SetRotate(const VyrBattleActionResultRotate& data) {
    for (uint8_t team : {1, 2}) {
        const Array<uint32_t>& ids = team == 1 ? data.UnitsTeamA : data.UnitsTeamB;
        for (int32_t i = 0; i < ids.Count(); i++) {
            BattleUnit* unit = _units.At(ids[i]);
            // The order of the ids becomes the order of the slots, and with it decides who counts
            // as on court and who as bench.
            _teamUnits[team - 1u].at(static_cast<size_t>(i)) = unit;
            unit->Stop(false);
            unit->RotatePosition = GetRotatePositionByArrayIndex(unit->Team, i);
            // Only the first rotation switches units on or off. Later ones leave this to the
            // substitutions, which let a unit walk off before it is gone.
            if (_isFirstRotate) unit->SetActive(unit->RotatePosition <= courtPlaces);
        }
    }
    // Cleared after both teams, or the second would miss its first rotation.
    _isFirstRotate = false;
}

Routine BattleBase::NoticeActionChangeUnit(VyrBattleActionResultChangeUnit data) {
    co_await NoticeActionChangeUnitDetail(data);
    if (data.CourtUnitId == data.NextUnitId) co_return;  // how many there have been, for who joins again
    BattleUnit* out = _units.At(data.CourtUnitId);
    BattleUnit* in = _units.At(data.NextUnitId);
    std::span<BattleUnit* const> onCourt = GetCourtTeamUnits(out->Team);
    if (std::ranges::count(onCourt, out)) {  // else it is played again
        // The two trade rotation place and slot. If B leaves and G comes on, A B C D E F G becomes
        // A G C D E F B. One pass handles each slot once, so a swapped unit isn't swapped back.
        std::swap(out->RotatePosition, in->RotatePosition);
        for (BattleUnit*& unit : _teamUnits[out->Team - 1u]) {
            if (unit == in)
                unit = out;
            else if (unit == out)
                unit = in;
        }
    }
    // If the server leaves, the newcomer takes over the serve, so the walk below sends that unit
    // to the serving place.
    if (_lastServeUnitId == out->Id) _lastServeUnitId = in->Id;
    if (FocusUnit.Get() == out) FocusUnit = nullptr;
    co_await CoRefreshPositions(_lastServeUnitId);
    // Reset only after everybody has arrived, since the line above waits for the walks.
    _isChangingOrder = false;
}

// ---- Places ----

glm::vec3 BattleBase::GetEntryPlace(const BattleUnit& unit, bool isReverseCourt) const {
    return BattleGround::GetInOutPosition(unit.Team, isReverseCourt);
}

template <class Place>
void BattleBase::ForLineUps(Place place) {
    // Visits both teams in slot order and counts places from 1, so places 1 to 6 are the court and
    // 7 onwards the bench. That is why the callers compare with <= courtPlaces.
    for (uint8_t team : {1, 2}) {
        int32_t at = 0;
        for (BattleUnit* unit : GetTeamUnits(team)) place(*unit, ++at);
    }
}

// Sets the flag and the visibility together. CoRefreshPositions clears the flag alone for a unit
// that still has to walk off.
void BattleBase::SetOnCourt(BattleUnit& unit, bool isOnCourt) {
    unit.IsPlayingBattle = isOnCourt;
    unit.SetActive(isOnCourt);
}

void BattleBase::RefreshBattleUnitPosition() {
    ForLineUps([this](BattleUnit& unit, int32_t place) {
        // Puts the units down at once, without a walk. Those on the bench keep their position and
        // are only switched off.
        if (place <= courtPlaces) unit.SetScenePosition(CellCenter(unit.Team, place, IsReverseCourt));
        unit.ResetRotation();
        SetOnCourt(unit, place <= courtPlaces);
    });
}

void BattleBase::InitBattleUnitPosition() {
    ForLineUps([this](BattleUnit& unit, int32_t place) {
        bool isOnCourt = place <= courtPlaces;
        glm::vec3 entry = GetEntryPlace(unit, IsReverseCourt);
        std::optional<glm::vec3> shown = isOnCourt ? GetPresentationPlace(unit, place) : std::nullopt;
        // Normally the court units begin at their presentation place, or at the entry if they have
        // none. After a login to a running battle they go straight to their cells, and the bench
        // isn't moved.
        if (!_isBattleLogin)
            unit.SetScenePosition(shown.value_or(entry));
        else if (isOnCourt)
            unit.SetScenePosition(CellCenter(unit.Team, place, IsReverseCourt));
        SetOnCourt(unit, isOnCourt);
        if (shown && !_isBattleLogin) unit.SetLookRotation(180);
    });
}

void BattleBase::MoveBattleUnitCourtOut(bool isEndGame) {
    if (isEndGame) FocusUnit = nullptr;
    ForLineUps([&](BattleUnit& unit, int32_t place) {
        // Between sets they come on again at the other end.
        glm::vec3 exit = GetEntryPlace(unit, isEndGame ? IsReverseCourt : !IsReverseCourt);
        if (place > courtPlaces) {
            unit.SetScenePosition(exit);
            SetOnCourt(unit, false);
            return;
        }
        if (isEndGame && IsStayingAfterMatch(unit)) {
            // Only a unit that is waiting gets the emote, so an animation in progress isn't cut
            // short.
            if (unit.UnitAnimator()->IsWaiting()) unit.PlayAni(UnitAniType::EmoteGreat);
            return;
        }
        // If WalkToOtherEnd returns true, it has taken care of this unit and the walk to the exit
        // is skipped.
        if (!isEndGame && WalkToOtherEnd(unit, place)) return;
        // The walk takes 1.8 seconds whatever the distance, so all who leave this way arrive
        // together.
        unit.Move().ForceMoveTime(exit, courtOutWalk);
        unit.LookAt(exit);
        SetOnCourt(unit, true);
        unit.PlayAni(UnitAniType::Run);
    });
}

void BattleBase::MoveCourtOutBattleUnitChangeCourt() {
    ForLineUps([this](BattleUnit& unit, int32_t place) {
        glm::vec3 entry = GetEntryPlace(unit, IsReverseCourt);
        if (place > courtPlaces)
            unit.SetScenePosition(entry);
        else if (!GetPresentationPlace(unit, place))
            unit.Move().ForceMoveTime(entry, 0.1f);
    });
}

float BattleBase::WalkTo(BattleUnit& unit, glm::vec3 target, bool isServer) {
    // Distance over basic speed, cut off at 1.1 seconds: a walk that would take 2 seconds is done
    // in 1.1, faster than normal. The time is returned so that the caller can wait for the longest
    // one.
    float time =
        std::min(GetDistance(unit.ScenePosition(), target) / BattleGround::BasicSpeed(), longestWalk);
    unit.ReleaseRotation();
    unit.ResetRotation();
    unit.ForceMoveLimitTime(target, isServer, time, 1, true);
    unit.Move().UpdateCurrentPosition();
    return time;
}

// Brings everybody to the places of the current line-up and returns when they are there. Comparing
// the slot with IsPlayingBattle, which still tells who was on court before, shows who leaves and
// who comes on. The slots must therefore be changed before this is called, and the flags must not.
Routine BattleBase::CoRefreshPositions(uint32_t serveUnitId) {
    float leftTime = 0;
    Ref<BattleUnit> server;
    std::vector<Ref<BattleUnit>> comingOn;
    ForLineUps([&](BattleUnit& unit, int32_t place) {
        glm::vec3 entry = GetEntryPlace(unit, IsReverseCourt);
        if (place > courtPlaces) {
            if (!unit.IsPlayingBattle) return;
            // Only the flag is cleared. SetOnCourt would also switch the unit off, and its walk to
            // the exit wouldn't be seen.
            unit.IsPlayingBattle = false;
            _outUnit = &unit;
            leftTime = std::max(leftTime, WalkTo(unit, entry, false));
            return;
        }
        if (!unit.IsPlayingBattle) {
            // Moved to the entry before being switched on, so that the unit doesn't appear at its
            // old position first.
            unit.SetScenePosition(entry);
            SetOnCourt(unit, true);
            _inUnit = &unit;
            comingOn.push_back(&unit);
        }
        bool isServer = unit.Id == serveUnitId;
        // The server goes to the serving place, the others to the cell of their rotation place,
        // which need not equal their slot.
        glm::vec3 target =
            isServer ? GetBattlePosToWorldPos(BattleGround::GetServePosition(unit.Team, IsReverseCourt))
                     : CellCenter(unit.Team, unit.RotatePosition, IsReverseCourt);
        leftTime = std::max(leftTime, WalkTo(unit, target, isServer));
        if (!isServer) return;
        server = FocusUnit = &unit;
        // The server's rotation stays locked on the target until the loop below finds the walk
        // finished.
        unit.SetLockRotation();
        unit.LookAt(unit.ToPos());
    });
    // A first line-up or a plain rotation may have nobody on one side, and then there is no change
    // to show.
    if (_inUnit && _outUnit) ShowUnitChangeBoard();

    // Waits for the longest walk and also for the server to stand still. With walks of 0.4 and 1.1
    // seconds it lasts 1.1, or longer if the server is still moving. If nobody walks and there is
    // no server, it ends at once.
    while (leftTime > 0 || server) {
        if (server && !server->Move().IsMoving()) {
            server->ReleaseRotation();
            server->ResetRotation();
            server = nullptr;
        }
        co_await NextFrame();
        leftTime -= Clock::Delta();
    }

    // Before the first serve all on court turn to their normal direction; later only those who
    // have just come on. The exchange makes sure the first case happens once in a match.
    if (std::exchange(_isFirstServe, false)) {
        for (uint8_t team : {1, 2}) {
            for (BattleUnit* unit : GetCourtTeamUnits(team)) unit->ResetRotation();
        }
    } else {
        for (const Ref<BattleUnit>& unit : comingOn) {
            if (unit) unit->ResetRotation();
        }
    }
    if (!_isBattleLogin) IsInitGame = true;
    IsChangingCourt = false;
}

}  // namespace vyr
