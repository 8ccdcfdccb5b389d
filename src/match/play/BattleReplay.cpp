// Matches that were played before, and broadcasts: they seem to be live, so who comes late joins them where
// they are now.
#include "app/GameManager.h"
#include "core/common/FormatText.h"
#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleUnit.h"
#include "match/hud/BattleRealPvPWait.h"
#include "match/hud/BattleScoreBoard.h"
#include "match/hud/BattleSkillContainer.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"

namespace vyr {

namespace {

bool IsSetUp(const IBattleActionResult& data) {
    return data.Type() == ActionResultType::InitGame || data.Type() == ActionResultType::InitUnit;
}

// None for what is no play of the ball.
const VyrBattleBallData* BallOf(const IBattleActionResult& data) {
    if (const auto* receive = data.To<VyrBattleActionResultReceive>()) return &receive->Ball;
    if (const auto* toss = data.To<VyrBattleActionResultToss>()) return &toss->Ball;
    const auto* attack = data.To<VyrBattleActionResultAttack>();
    return attack ? &attack->Ball : nullptr;
}

bool IsBroadcast() {
    const BattleEntry& entry = BattleEntry::Now();
    return entry.IsReplayMode && entry.BattleType == BattleType::OnAir;
}

}  // namespace

Routine BattleManager::CoPlayReplay() {
    do {
        co_await PlayNoticeData();
    } while (HasNotice() && std::ranges::all_of(*_noticeQueue[_currentNoticeIndex], IsSetUp));
    while (GameState != BattleGameState::InitGame) co_await NextFrame();
    if (IsBroadcast()) RefreshCurrentTimeReplay();
    StartRoutine(_coPlayNotice, CoPlayNotice());
}

float BattleManager::GetCurrentReplaySeconds() const {
    return static_cast<float>((InfoManager::Steady() - BattleEntry::Now().ReplayStartTime).TotalSeconds());
}

// To the notice that begins nearest to now.
void BattleManager::RefreshCurrentTimeReplay() {
    float now = GetCurrentReplaySeconds();
    size_t nearest = _currentNoticeIndex;
    auto distance = [&](size_t index) { return std::abs(_replayNoticeTimeList[index] - now); };
    for (size_t i = nearest + 1; i < _replayNoticeTimeList.size(); i++) {
        if (distance(i) < distance(nearest)) nearest = i;
    }
    if (GameManager::IsDebug())
        Log::Info(FormatText("---ResetSetCurrentTimeReplay:currentIndex({0}), jumpIndex({1})",
                             _currentNoticeIndex, nearest));
    if (nearest != _currentNoticeIndex) ResetByNoticeIndex(nearest);
}

// Whether there is a later play to go on with: without one, that which has begun goes on.
bool BattleManager::LeapReplay() {
    size_t next = _currentNoticeIndex;
    RefreshCurrentTimeReplay();
    if (_currentNoticeIndex > next) return true;
    _currentNoticeIndex = next;
    _currentNoticeDataIndex = 0;
    return false;
}

// The court as it was then: the latest word on each thing counts. The match goes on with a play that can be
// shown on its own.
void BattleManager::ResetByNoticeIndex(size_t noticeIndex) {
    struct Point {
        size_t Notice = 0;
        int32_t Data = 0;
        const VyrBattleBallData* Ball = nullptr;  // that is in play then
    };
    auto after = [this](Point point) {
        bool isLast = point.Data + 1 >= _noticeQueue[point.Notice]->NoticeCount;
        return isLast ? Point{point.Notice + 1} : Point{point.Notice, point.Data + 1};
    };
    std::optional<Point> resume;
    const VyrBattleActionResultRotate* rotate = nullptr;
    const VyrBattleActionResultReadyServe* readyServe = nullptr;
    const VyrBattleActionResultScore* score = nullptr;
    const VyrBattleActionResultSetResult* setResult = nullptr;
    HashSet<uint32_t> known{Present};  // units whose health is there

    auto visit = [&](const IBattleActionResult& data, Point point) {
        ActionResultType type = data.Type();
        if (!resume && (point.Ball || type == ActionResultType::ReadyServe ||
                        type == ActionResultType::Score || type == ActionResultType::EndGame))
            resume = point;
        if (!rotate && (rotate = data.To<VyrBattleActionResultRotate>())) SetRotate(*rotate);
        if (!readyServe && (readyServe = data.To<VyrBattleActionResultReadyServe>())) {
            if (const BattleUnit* server = GetUnit(readyServe->ServerId))
                scoreBoard->SetServeTeam(server->Team);
        }
        if (!score && !setResult && (score = data.To<VyrBattleActionResultScore>())) {
            Match.Scores = {score->ScoreA, score->ScoreB};
            scoreBoard->SetScore(score->ScoreA, score->ScoreB);
        }
        if (!setResult && (setResult = data.To<VyrBattleActionResultSetResult>())) {
            bool isSetEnd = !score && setResult->SetScoreA + setResult->SetScoreB > 0;
            if (isSetEnd) {  // who comes then sees the next one
                Match.Scores = {};
                scoreBoard->SetScore(0, 0);
                if (!resume) resume = after(point);
            }
            Match.SetResults = {setResult->SetScoreA, setResult->SetScoreB};
            SetReverseCourt(setResult->SetScoreA + setResult->SetScoreB);
            scoreBoard->SetSet(setResult->SetScoreA, setResult->SetScoreB);
            scoreBoard->RefreshReverse();
        }
        const auto* health = data.To<VyrBattleActionResultUnitHealth>();
        if (!health || !known.Add(health->UnitId)) return;
        if (BattleUnit* unit = GetUnit(health->UnitId)) unit->SetHealth(health->Health);
    };
    auto isComplete = [&] {
        return setResult && score && readyServe && rotate && resume && resume->Notice > 0 &&
               known.size() >= Units().size();
    };
    for (size_t i = noticeIndex + 1; i-- > 0 && !isComplete();) {
        const VyrBattleNotice& notice = *_noticeQueue[i];
        for (int32_t k = notice.NoticeCount; k-- > 0;) {
            const IBattleActionResult& data = notice.Datas[static_cast<size_t>(k)];
            visit(data, {i, k, BallOf(data)});
        }
    }
    _currentNoticeIndex = resume ? resume->Notice : 0;
    _currentNoticeDataIndex = resume ? resume->Data : 0;
    RefreshBattleUnitPosition();
    SeatBench();
    _isUnitPosInit = IsInitGame = true;
    IsChangingCourt = false;
    if (resume && resume->Ball) BringBall(resume->Ball->FromUnitId);
}

// To who plays it next: the way there was missed.
void BattleManager::BringBall(uint32_t unitId) {
    const BattleUnit* unit = GetUnit(unitId);
    if (!unit) return;
    glm::vec3 place = unit->ScenePosition() + glm::vec3(0, 2, 0);
    Ball()->Show();
    Ball()->SetBallPosition(place);
    Ball()->StartFlying(place, 0, true);
}

// Who joins a running match comes into the middle of a rally. A broadcast runs a little faster or slower, so
// that it keeps up with the clock.
bool BattleManager::PlayNoticeDataCheck(const IBattleActionResult& data, BattleGameState nextState) {
    if (nextState != BattleGameState::None) {
        skillContainer->Hide();
        if (!realPvPWait->IsWaiting()) realPvPWait->Hide();
    }
    const VyrBattleBallData* ball = BallOf(data);
    if ((ball || nextState == BattleGameState::ReadyServe) && std::exchange(_isBallMissing, false) && ball)
        BringBall(ball->FromUnitId);
    if (!IsBroadcast() || IsSetUp(data)) return true;
    BattleEntry::Now().CatchUpReplay();
    float now = GetCurrentReplaySeconds(), begin = _replayNoticeTimeList.at(_currentNoticeIndex - 1);
    constexpr float farBehind = 20;
    if (now - begin > farBehind && LeapReplay()) return false;
    GameManager::SetTimeScale(now > begin ? 1.12f : 0.88f);
    if (GameManager::IsDebug())
        Log::Info(FormatText("({0}) currentSeconds:{1}, noticeSeconds:{2}, gap:{3}", _currentNoticeIndex, now,
                             begin, std::abs(now - begin)));
    return true;
}

void BattleManager::ReplayEnd() {
    if (BattleEntry::Now().IsOnTop)
        return GameManager::UnLoadScene(SceneType::Battle, SceneType::BattleLoading, nullptr);
    if (BattleEntry::Now().BattleType == BattleType::OnAir)
        GotoLobbyOnAir();
    else
        GotoLobbyHome();
}

}  // namespace vyr
