/*
 * Plays a match that is reckoned separately from its presentation. CoLocalUpdate steps the local
 * VyrBattlePlay, whose notices come in through NoticeAction, are copied and queued, and are then
 * taken by CoPlayNotice, which runs the handler of each entry in turn. _currentNoticeIndex points
 * to the next notice in the queue and ties both sides together; ObjOn and SkipToEnd move it to
 * replay or skip. Both routines are started and stopped as a pair, and playback is stopped before
 * the queue, the index or the ball is changed from outside.
 */
#include "match/play/BattleBase.h"

#include "app/GameManager.h"
#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "engine/Clock.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/draw/Texture.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleUnit.h"
#include "match/court/place/BattleNet.h"
#include "story/TutoBattleManager.h"

COMPONENT(vyr::BattleBase)

namespace vyr {

namespace {

constexpr float matchStepSeconds = 0.08f;  // of real time, however fast the frames are

}  // namespace

BattleBase::BattleBase() = default;
BattleBase::~BattleBase() = default;

// ---- Life ----

void BattleBase::Init(std::function<void()> initEndAction) {
    VyrBattleFunc::SetDebugAction(nullptr);
    _initEndAction = std::move(initEndAction);
    // Registered before CoPlayLoading starts the playback, which looks the handlers up by type.
    AddNoticeActions();
    _rand = SeededRandom(static_cast<int32_t>(Clock::UtcNow().Ticks() % 1000000));
    IsChangingCourt = true;
    BallTexture = BattleBall::MakePicture();
    BallMatCap = Texture::Placeholder("MatCap/matcap_ball");
    InitDetail();
    // The ball must exist before the playback starts, because CoPlayNotice and SkipToEnd use it
    // without a check.
    InitForObjects();
    StartRoutine(CoPlayLoading());
}

void BattleBase::InitForObjects() {
    MakeBall();
    _battleNet = MakeInstance(GetTemplate<BattleNet>(), obj);
}

void BattleBase::MakeBall() {
    _ball = MakeInstance(GetTemplate<BattleBall>(), obj);
    _ball->Init(*this, [this](BattleUnit& unit, const SkillInfo& skill) { BattleBallHit(unit, skill); });
    _ball->Set();
}

void BattleBase::ResetGame() {
    // Comes first, so that no routine still plays a notice or watches the ball while both are
    // thrown away. The net stays; the ball is made anew.
    StopPlayback();
    DropBoneEffects();
    ForgetTeams();
    ForgetMatch();
    if (_ball) _ball->GetObject()->Destroy();
    MakeBall();
    StartRoutine(CoPlayLoading());
}

void BattleBase::ForgetMatch() {
    _noticeQueue.clear();
    // These count positions in the queue, so they must return to 0 together with it.
    _currentNoticeIndex = _playedNoticeCount = 0;
    _unitSelectSkillClassIds.Clear();
    _scoreBlockSkillList.clear();
    _scoreBlockHealList.clear();
    _myUnitFanList.Clear();
    _delayShowAddFanCoinList.clear();
    _currentTotalAddFan = 0;
    _lastServeUnitId = _forceSkillUnitId = _specialAttackSkillUnitId = 0;
    _specialAttackSkillClassId = LastSkillClassId = 0;
    _isUnitPosInit = _isWaitingSelect = _isChangingOrder = _isRotating = _isServeLeft = false;
    _inUnit = _outUnit = nullptr;
    IsReverseCourt = IsInitGame = IsBlockReceive = IsChangingLock = false;
    IsChangingCourt = true;
    FeverState = {};
    FeverProgress = 0;
    LastScoreData = {};
    TempTossData.Clear();
    TempBlockData.Clear();
    LatestAttackCardArg = LatestBlockCardArg = {};
}

void BattleBase::ObjOff() {
    ObjOffDetail();
    SetPause(true);
    StopPlayback();
    if (_ball) _ball->StopCoPlay();
    if (_battleNet) _battleNet->StopNet();
    obj->Off();
}

// What only goes with a play, such as a chosen card: the match waits for no end of it.
static bool IsAside(const VyrBattleNotice& notice) {
    // Relies on the order of ActionResultType: what comes after SetResult is aside, except
    // ChangeUnit and EndGame. One other entry makes the whole notice count as a play; an empty
    // notice is aside.
    return std::ranges::all_of(notice, [](const IBattleActionResult& data) {
        ActionResultType type = data.Type();
        return type > ActionResultType::SetResult && type != ActionResultType::ChangeUnit &&
               type != ActionResultType::EndGame;
    });
}

// With the last play. Within a rally that begins with its serve: ball and units are no longer where the play
// found them.
void BattleBase::ObjOn() {
    obj->On();
    SetPause(false);
    StopPlayback();
    // Notices below this index were begun before the object went off. Until the replay has caught
    // up with it, CoPlayNotice waits for the ball between them.
    _playedNoticeCount = _currentNoticeIndex;
    // The index already points past the notice that was playing, so one step back finds it. Take
    // ReadyServe at 0, Serve at 1, Attack at 2 and an aside at 3, with the index at 4: it goes to
    // 3, past the aside to 2, and then back to 0, from where the rally is replayed.
    if (_currentNoticeIndex > 0) _currentNoticeIndex--;
    auto isNow = [this](ActionResultType from, ActionResultType to) {
        return std::ranges::any_of(*_noticeQueue[_currentNoticeIndex], [=](const IBattleActionResult& data) {
            return data.Type() >= from && data.Type() <= to;
        });
    };
    while (_currentNoticeIndex > 0 && IsAside(*_noticeQueue[_currentNoticeIndex])) _currentNoticeIndex--;
    // HasNotice guards the lookup, as the queue may still be empty.
    if (HasNotice() && isNow(ActionResultType::Serve, ActionResultType::Attack)) {
        while (_currentNoticeIndex > 0 && !isNow(ActionResultType::ReadyServe, ActionResultType::ReadyServe))
            _currentNoticeIndex--;
        StopUnits();
    }
    StartPlayback();
}

void BattleBase::SkipToEnd() {
    StopPlayback();
    // The ball and the units are stopped by hand, since stopping the routines does not end their
    // movements.
    _ball->StopCoPlay();
    StopUnits();
    _isWaitingSelect = false;
    auto isEnd = [](const IBattleActionResult& data) { return data.Type() == ActionResultType::EndGame; };
    if (_currentNoticeIndex > 0) _currentNoticeIndex--;  // the end may stand in the one that was left
    // Stops on the notice with the end, or behind the last one if none has come yet; the playback
    // then waits there for new notices. The handlers of skipped notices do not run.
    while (HasNotice() && std::ranges::none_of(*_noticeQueue[_currentNoticeIndex], isEnd))
        _currentNoticeIndex++;
    StartPlayback();
}

void BattleBase::SetPause(bool isPause) {
    // A call with false does not resume the match as long as IsHeld says otherwise.
    IsPause = isPause || IsHeld();
    SetPauseDetail();
}

void BattleBase::StopUnits() {
    SetShowUnit(nullptr);
    for (const auto& [id, unit] : _units) unit->Stop(false);
}

void BattleBase::StartPlayback() {
    StartRoutine(_coPlayNotice, CoPlayNotice());
    // Goes on with the existing match. CoLocalPlay would make a new one.
    StartRoutine(_coLocalUpdate, CoLocalUpdate());
}

void BattleBase::StopPlayback() {
    _coPlayNotice.Stop();
    _coLocalUpdate.Stop();
    // The list is swapped out before its passes are stopped, so the loop walks over its own copy
    // and the member is empty at once.
    for (RoutineHandle pass : std::exchange(_noticePasses, {})) pass.Stop();
    _useSpecialActionList.clear();  // nobody presents them any more
    EndBulletTime(0);
}

// ---- Notices come in ----

void BattleBase::NoticeAction(const VyrBattleNotice& notice, uint32_t) {
    // The queue outlives this call, so it gets a copy of its own, made by writing the notice to
    // bytes and reading them back.
    int32_t length = 0;
    while (true) {
        try {
            notice.Serialize(_tempBuffer, length);
            break;
        } catch (const IndexError&) {
            // Too small: double the buffer and write again from the start. With 1024 bytes, a
            // notice of 3000 fails at 1024 and 2048 and fits at 4096. The size is kept for later
            // notices. The buffer must not start empty, as twice 0 stays 0.
            _tempBuffer.resize(_tempBuffer.size() * 2);
            length = 0;
        }
    }
    auto copy = std::make_shared<VyrBattleNotice>();
    int32_t index = 0;
    // Only the bytes just written are read, since the buffer may hold the rest of a longer notice
    // behind them.
    copy->Deserialize(ConstBytes(_tempBuffer).first(static_cast<size_t>(length)), index);
    AddNotice(std::move(copy));
}

void BattleBase::AddNotice(std::shared_ptr<const VyrBattleNotice> notice) {
    // Runs as soon as the notice arrives, for each entry, while its handler waits until the notice
    // is played.
    for (const IBattleActionResult& data : *notice) DirectNoticeAction(data);
    _noticeQueue.push_back(std::move(notice));
}

// ---- and are played ----

template <class Record>
void BattleBase::AddNoticeAction(Routine (BattleBase::*handler)(Record)) {
    // An empty Record is made just to learn which type it stands for, so the key follows from the
    // parameter of the handler and need not be named.
    _noticeActions.Set(
        IBattleActionResult(Record{}).Type(), [this, handler](const IBattleActionResult& data) {
            // A handler that takes a pointer gets the entry itself; any other gets a copy, which
            // lives in its routine for as long as it runs.
            if constexpr (std::is_pointer_v<Record>) {
                return (this->*handler)(data.To<std::remove_cv_t<std::remove_pointer_t<Record>>>());
            } else {
                return (this->*handler)(*data.To<Record>());
            }
        });
}

// A kind of entry that is not registered here is logged as an error by PlayNoticeData and skipped,
// so a new kind needs a line and a handler.
void BattleBase::AddNoticeActions() {
    AddNoticeAction(&BattleBase::NoticeActionInitGame);
    AddNoticeAction(&BattleBase::NoticeActionInitUnit);
    AddNoticeAction(&BattleBase::NoticeActionInitSchool);
    AddNoticeAction(&BattleBase::NoticeActionRotate);
    AddNoticeAction(&BattleBase::NoticeActionReadyServe);
    AddNoticeAction(&BattleBase::NoticeActionServe);
    AddNoticeAction(&BattleBase::NoticeActionReceive);
    AddNoticeAction(&BattleBase::NoticeActionToss);
    AddNoticeAction(&BattleBase::NoticeActionAttack);
    AddNoticeAction(&BattleBase::NoticeActionScore);
    AddNoticeAction(&BattleBase::NoticeActionSetResult);
    AddNoticeAction(&BattleBase::NoticeActionReserveChange);
    AddNoticeAction(&BattleBase::NoticeActionChangeUnit);
    AddNoticeAction(&BattleBase::NoticeActionUnitHealth);
    AddNoticeAction(&BattleBase::NoticeActionAddBuff);
    AddNoticeAction(&BattleBase::NoticeActionResetBuff);
    AddNoticeAction(&BattleBase::NoticeActionRemoveBuff);
    AddNoticeAction(&BattleBase::NoticeActionSkillPoint);
    AddNoticeAction(&BattleBase::NoticeActionFinishSelect);
    AddNoticeAction(&BattleBase::NoticeActionUseSpecial);
    AddNoticeAction(&BattleBase::NoticeActionEndGame);
    AddNoticeAction(&BattleBase::NoticeActionSendEmoticon);
    AddNoticeAction(&BattleBase::NoticeActionWarning);
    AddNoticeAction(&BattleBase::NoticeActionOnlinePlayer);
    AddNoticeAction(&BattleBase::NoticeActionFindTarget);
    AddNoticeAction(&BattleBase::NoticeActionFeverMode);
    AddNoticeAction(&BattleBase::NoticeActionAddFanCoin);
    AddNoticeAction(&BattleBase::NoticeActionHealUnit);
    AddNoticeAction(&BattleBase::NoticeActionStartSpecialAttack);
    AddNoticeAction(&BattleBase::NoticeActionUnitFan);
}

Routine BattleBase::CoPlayNotice() {
    while (true) {
        co_await PlayNoticeData();
        do {
            // At least one frame passes after each notice. Without it an empty queue would keep
            // the loop turning and the frame would not end.
            co_await NextFrame();
        } while (_currentNoticeIndex < _playedNoticeCount && _ball->IsPlaying());
    }
}

// What a play means for the rally; None for what is none.
static BattleGameState GetNextState(const IBattleActionResult& data) {
    switch (data.Type()) {
        case ActionResultType::ReadyServe: return BattleGameState::ReadyServe;
        case ActionResultType::Serve: return BattleGameState::Serve;
        case ActionResultType::Attack: return BattleGameState::Attack;
        case ActionResultType::Score: return BattleGameState::Score;
        // Receive and Toss split further by how well they went, which is read from their record.
        case ActionResultType::Receive:
            switch (data.To<VyrBattleActionResultReceive>()->ReceiveState) {
                case SkillInfo::ReceiveState::Perfect: return BattleGameState::PerfectReceive;
                case SkillInfo::ReceiveState::Far: return BattleGameState::FarReceive;
                case SkillInfo::ReceiveState::NoReceive: return BattleGameState::FarReceiveOut;
                default: return BattleGameState::Receive;
            }
        case ActionResultType::Toss:
            switch (data.To<VyrBattleActionResultToss>()->TossState) {
                case SkillInfo::TossState::JToss: return BattleGameState::JToss;
                case SkillInfo::TossState::HToss: return BattleGameState::HToss;
                case SkillInfo::TossState::FarToss: return BattleGameState::FarToss;
                default: return BattleGameState::Toss;
            }
        default: return BattleGameState::None;
    }
}

Routine BattleBase::PlayNoticeData() {
    if (!HasNotice()) co_return;
    // Kept here: a handler may begin a new match, which empties the queue.
    std::shared_ptr<const VyrBattleNotice> notice = _noticeQueue[_currentNoticeIndex++];
    // Begins at the stored entry and clears it in the same step, so a resumed position counts for
    // one notice only.
    for (int32_t i = std::exchange(_currentNoticeDataIndex, 0); i < notice->NoticeCount; i++) {
        const IBattleActionResult& data = notice->Datas[static_cast<size_t>(i)];
        std::string kind = EnumName(data.Type());
        if (IsShowLog() && GameManager::IsDebug()) {
            Log::Info("NoticeAction : (" + std::to_string(i + 1) + "/" + std::to_string(notice->NoticeCount) +
                      ") " + kind + " " + data.ToString());
        }
        BattleGameState nextState = GetNextState(data);
        // A new step of the rally ends the choice of a card and the slow motion before its handler
        // starts. Other entries leave the state as it is.
        if (nextState != BattleGameState::None) {
            GameState = nextState;
            _isWaitingSelect = false;
            EndBulletTime(0);
        }
        const CoNoticeAction* action = _noticeActions.Find(data.Type());
        if (!action) {
            Log::Error("Not find NoticeActions Key : Type " + kind);
            continue;
        }
        // A false ends the notice here: the entries after this one are not played by this pass.
        if (!PlayNoticeDataCheck(data, nextState)) co_return;
        // The next entry waits until this handler has finished.
        co_await CoLogErrors((*action)(data), kind);
    }
}

// One play that fails must not stop the match.
Routine BattleBase::CoLogErrors(Routine routine, std::string what) {
    // Routine and text are taken by value, so they stay alive while this waits. After an exception
    // it ends normally and the caller goes on with the next entry.
    try {
        co_await std::move(routine);
    } catch (...) {
        Engine::LogException(Path() + " " + what);
    }
}

// ---- A match of its own ----

Routine BattleBase::CoPlayLoading() {
    StartRoutine(_coPlayNotice, CoPlayNotice());
    // The same handle as in StartPlayback, so StopPlayback also ends a match that is still
    // starting.
    StartRoutine(_coLocalUpdate, CoLocalPlay());
    SendOrder(VyrBattleOrderReady{BattleGameState::Loading});
    co_return;
}

Routine BattleBase::CoLocalPlay() {
    // Replaces the match of an earlier round, and its notices go straight into NoticeAction.
    _localBattlePlay = std::make_unique<VyrBattlePlay>(
        _rand.Next(1, 100000),
        [this](const VyrBattleNotice& notice, uint32_t target) { NoticeAction(notice, target); });
    SetLocalPlayDetail(*_localBattlePlay);
    _localBattlePlay->StartPlaying();
    // Three frames pass between StartPlaying and the first Update.
    for (int i = 0; i < 3; i++) co_await NextFrame();
    co_await CoLocalUpdate();
}

Routine BattleBase::CoLocalUpdate() {
    while (_localBattlePlay && _localBattlePlay->IsPlaying()) {
        // A paused match is not stepped, but the routine stays alive and looks again in the next
        // frame.
        if (IsPause) {
            co_await NextFrame();
            continue;
        }
        try {
            _localBattlePlay->Update(InfoManager::Now());
        } catch (...) {
            Engine::LogException(Path() + " match");
            // Marks the match as failed, so that an exception in a step does not leave this
            // routine.
            _localBattlePlay->SetError();
            NoteBrokenOff();
        }
        // Counts real frame times down from 0.08 seconds. At 60 frames a second that takes five
        // frames, as four make only 0.067; what runs over is not carried into the next step.
        for (float left = matchStepSeconds; left > 0;) {
            left -= Clock::RealDelta();
            co_await NextFrame();
        }
    }
}

}  // namespace vyr
