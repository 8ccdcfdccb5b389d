/*
 * Drives a match step by step: a state names the play that comes next, and playing it fills the
 * notice and moves the state on. Update is the live path; it takes orders, waits until the players
 * have seen the last play, then plays one step and sends the notice. SimulateImmediately and
 * PlayAutoMatch run the same steps without waiting. WaitPlayers opens a wait, SetReady collects
 * the confirmations, and IsWaitingForReady closes it.
 */
#include "match/rules/VyrBattlePlay.h"

#include "core/common/QzRandom.h"
#include "data/load/InfoManager.h"
#include "data/records/ObjectPool.h"
#include "data/tables/ConstantInfo.h"

namespace vyr {

namespace {

constexpr double allSilentSeconds = 20;
constexpr double latePlayerSeconds = 10;  // behind the first one who is ready

}  // namespace

VyrBattlePlay::VyrBattlePlay(int32_t seed, NoticeAction noticeAction, DisconnectAction disconnectAction)
    : _rand(seed), _noticeAction(std::move(noticeAction)), _disconnectAction(std::move(disconnectAction)) {
    ClearUnits();
}

// The generator and the callbacks are left alone, and so is _state, which StartPlaying sets again.
void VyrBattlePlay::Recycle() {
    _initScores = _setScores = _scores = _totalScores = {};
    _bestContinualScores = _continualScores = _continualNotSelectCards = _warnings = {};
    _playerReadys = _onlinePlayers = {};
    _changeUnitCounts = _changeLiberoUnitCounts = {};
    for (VyrBattleUnitRecordTeam& record : _teamRecords) record.Clear();
    for (std::vector<const SkillInfo*>& skills : _usedSkills) skills.clear();
    _fanCoinPercents = _leftTeamAddFans = {};
    _fanExtraAdds = {};
    TeamSpecialAttacks = {};
    ClearUnits();
    for (VyrBattleStat::SchoolStats& stats : _initSchool.SchoolStats) VyrBattlePool::ReturnToPool(stats);

    for (PlayerBonuses& bonuses : _playerBonuses) {
        bonuses.Buffs.Clear();
        bonuses.RoomObjects.clear();
    }
    _initGame.Clear();
    _notice.Clear();
    _selectCards = {};
    _tempUnitActions.clear();
    _selectAssistList.clear();
    _changeUnitOrders.clear();
    _tutoForceSkills.Clear();
    TempBlockData.Clear();
    TempTossData.Clear();
    {
        // Orders can arrive from another thread even now; the block releases the lock right after
        // clearing.
        std::lock_guard lock(_orderLock);
        _orderQueue.clear();
    }

    _serveTeam = _setFirstServeTeam = _winTeam = HiddenWinTeam = 0;
    _playerCount = _stageClassId = 0;
    _waitingState = GameState::None;
    _tempId = 0;
    _skillCostFactor = 1;
    _finalSetScore = 1;
    SetLastAttacker(0, 0);
    IsFullAuto = IsOnlineBattle = _isTimeless = false;
    TossCondition = vyr::TossCondition::None;
    TutoData = nullptr;
    _teamReceiveContinue = _feverModePercent = _fanHotTimePercent = 0;
}

void VyrBattlePlay::SetClientFunctions(std::function<bool()> isAutoPlay, std::function<bool()> isFastMode,
                                       std::function<int32_t()> getCameraIndex) {
    _isAutoPlay = std::move(isAutoPlay);
    _isFastMode = std::move(isFastMode);
    _getCameraIndex = std::move(getCameraIndex);
}

// Stays away from _rand on purpose: a draw from it here would shift the chances that client and
// server must share.
int32_t VyrBattlePlay::PickFreely(int32_t count) const {
    return _freeChoice ? _freeChoice(count) : QzRandom::Next(count);
}

std::string VyrBattlePlay::GetScoreText() const {
    return std::to_string(_scores[0]) + " : " + std::to_string(_scores[1]);
}

// ---- Steps ----

void VyrBattlePlay::StartPlaying() {
    _serveTeam = _setFirstServeTeam = _firstServeTeam;
    _state = GameState::Loading;
    // Both players count as heard from now, so ReportLatePlayers does not measure from an earlier
    // time.
    _lastOrderTimes = {Now, Now};
    WaitPlayers(GameState::Loading);
}

void VyrBattlePlay::Update(DateTime now) {
    // Time does not run backwards for the match: if the clock is set back, it creeps on by
    // FrameTerm per update until the clock has caught up.
    Now = now < Now ? Now.AddSeconds(FrameTerm) : now;
    if (IsOnlineBattle) CheckDisconnected();
    UpdateOrder();
    // Cards of disconnected players are chosen even while the others are still being waited for.
    PlayAutoSelectCard(true);
    if (IsWaitingForReady()) {
        if (_state == GameState::Serve && ChangeUnitOrders()) {  // the new server is asked for its serve
            // The awaited contacts belong to the server that has just been replaced.
            _tempUnitActions.clear();
            PlayReadyServe();
            return;
        }
        ReportLatePlayers();
    } else {
        // Nobody is waited for any more, so the match now chooses for whoever has not.
        PlayAutoSelectCard(false);
        // Kept because playing moves _state on: after a serve the players confirm Serve, not the
        // receive that follows. The range test relies on the order of the enum and leaves out
        // Loading and the results.
        GameState played = _state;
        PlayGameState();
        if (played >= GameState::InitGame && played <= GameState::Score) WaitPlayers(played);
        // WaitPlayers has done this already for most states; here it also covers those without a
        // wait.
        _selectCards = {};
    }
    // Has to follow WaitPlayers, which sets the forced waiting time to Now; sending then extends
    // it by the play time of the notice.
    SendNotice();
}

// Goes to the end in one call. Notices leave whenever AddNotice finds the batch full, and the rest
// is sent after the loop.
void VyrBattlePlay::SimulateImmediately() {
    if (_serveTeam == 0) StartPlaying();
    _isTimeless = true;
    PlayInitGame();
    while (IsPlaying()) PlayGameState();
    SendNotice();
}

// Sends a notice after each round, and the first round only leads from Loading to InitGame. The
// limit turns a match that does not end into a DataError; one that ends in the very last round
// still passes.
void VyrBattlePlay::PlayAutoMatch() {
    constexpr int32_t maxRound = 10001;
    StartPlaying();
    _isTimeless = true;
    for (int32_t round = 0; round < maxRound; round++) {
        if (!IsPlaying()) return;
        PlayAutoSelectCard(false);
        PlayGameState();
        _selectCards = {};
        SendNotice();
    }
    if (IsPlaying()) throw DataError("PlayAutoMatch : " + std::to_string(maxRound));
}

// Plays exactly one step. Finished and failed matches fall to the default and stay as they are.
void VyrBattlePlay::PlayGameState() {
    switch (_state) {
        case GameState::Loading: _state = GameState::InitGame; break;
        case GameState::InitGame: PlayInitGame(); break;
        case GameState::ReadyServe: PlayReadyServe(); break;
        case GameState::Serve: PlayServe(); break;
        case GameState::PerfectReceive:
        case GameState::Receive:
        case GameState::FarReceive:
        case GameState::FarReceiveOut: PlayReceive(VyrBattleFunc::GameStateToReceiveState(_state)); break;
        case GameState::Toss:
        case GameState::JToss:
        case GameState::HToss:
        case GameState::FarToss: PlayToss(VyrBattleFunc::GameStateToTossState(_state)); break;
        case GameState::Attack: PlayAttack(); break;
        case GameState::Score: PlayScore(); break;
        case GameState::SetResult: PlaySetResult(); break;
        default: break;
    }
}

// ---- Waiting for the players ----

void VyrBattlePlay::CheckDisconnected() {
    double loseTime = ConstantInfo::Pvp.RealPvpDisconnectLoseTime;
    for (int32_t i = 0; i < _playerCount; i++) {
        size_t player = static_cast<size_t>(i);
        // The limit itself still counts as in time: with 30 seconds, a player gone at 12:00:00
        // loses at the first update after 12:00:30.
        if (_onlinePlayers[player] || _disconnectingTimes[player].AddSeconds(loseTime) >= Now) continue;
        GiveUp(_initGame.PlayerArgs[i].DbId);
        // Only one may give up; if both are away too long, it is the first in the list.
        return;
    }
}

void VyrBattlePlay::WaitPlayers(GameState state) {
    _selectCards = {};
    _waitingState = state;
    _forceWaitingTime = Now;
    _playerReadys = {};
    _isWatcherReady = false;
}

void VyrBattlePlay::SetReady(GameState state, uint32_t senderDbId) {
    // A late confirmation of an earlier play must not count for the current one.
    if (state != _waitingState) return;
    int32_t player = GetPlayerIndexByDbId(senderDbId);
    if (player >= 0)
        _playerReadys[static_cast<size_t>(player)] = true;
    else
        _isWatcherReady = true;
}

bool VyrBattlePlay::IsWaitingFor(uint32_t senderDbId) const {
    int32_t player = GetPlayerIndexByDbId(senderDbId);
    return _waitingState != GameState::None && player >= 0 && !_playerReadys[static_cast<size_t>(player)];
}

// Asking also closes the wait: once nobody is missing, the waiting state becomes None and later
// calls return false until WaitPlayers opens a new one. Offline players do not hold it up.
bool VyrBattlePlay::IsWaitingForReady() {
    if (_waitingState == GameState::None) return false;
    bool isAnybodyOnline = false;
    for (size_t i = 0; i < static_cast<size_t>(_playerCount); i++) {
        if (_onlinePlayers[i] && !_playerReadys[i]) return true;
        isAnybodyOnline = isAnybodyOnline || _onlinePlayers[i];
    }
    // Without players the last notice still takes its time.
    if (!isAnybodyOnline && (IsWatched ? !_isWatcherReady : _forceWaitingTime > Now)) return true;
    _waitingState = GameState::None;
    return false;
}

// Runs in every update that waits. If one player is ready, the others have 10 seconds from that
// player's last order: ready at second 30, they are reported after second 40.
void VyrBattlePlay::ReportLatePlayers() {
    if (!_disconnectAction) return;
    size_t count = static_cast<size_t>(_playerCount);
    size_t first = 0;
    while (first < count && !(_onlinePlayers[first] && _playerReadys[first])) first++;
    // When all are silent, the end of what they were shown counts.
    DateTime limit = first < count ? _lastOrderTimes[first].AddSeconds(latePlayerSeconds)
                                   : std::max({_forceWaitingTime, _lastOrderTimes[0], _lastOrderTimes[1]})
                                         .AddSeconds(allSilentSeconds);
    if (limit >= Now) return;
    // The action is called again in each update while a player stays late, so the host must bear
    // repeats.
    for (size_t i = 0; i < count; i++) {
        if (_onlinePlayers[i] && !_playerReadys[i]) _disconnectAction(static_cast<int32_t>(i));
    }
}

void VyrBattlePlay::SendNotice() {
    if (_notice.IsEmpty()) return;
    // The time is needed when no player is online to confirm; a match played at once has no use
    // for it.
    if (!_isTimeless) _forceWaitingTime = Now.AddSeconds(_notice.GetPlayTimeSeconds());
    if (_noticeAction) _noticeAction(_notice, 0);
    // The receiver only borrows the notice, whose room is used again from here on.
    _notice.Clear();
}

}  // namespace vyr
