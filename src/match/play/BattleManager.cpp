// How the scene is set up, and the match in it. Orders stand in BattleOrders.cpp.
#include "match/play/BattleManager.h"

#include "app/GameManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientDailyStageInstance.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/ScreenStyles.h"
#include "client/rules/SquadRules.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/records/EventInstances.h"
#include "data/records/StageInstances.h"
#include "data/records/TournamentInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/BattleRuleInfo.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/StageInfo.h"
#include "engine/Device.h"
#include "engine/Scene.h"
#include "engine/widgets/Panel.h"
#include "engine/world/Camera.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleHitShow.h"
#include "match/court/BattleReferees.h"
#include "match/court/BattleUnit.h"
#include "match/court/camera/BattleCamera.h"
#include "match/court/camera/BattleRotateCamera.h"
#include "match/court/place/CourtBench.h"
#include "match/court/place/CourtFloor.h"
#include "match/court/place/CourtStands.h"
#include "match/hud/BattleAssistSkillContainer.h"
#include "match/hud/BattleAutoButton.h"
#include "match/hud/BattleClearStarChecker.h"
#include "match/hud/BattleDeuceAlarm.h"
#include "match/hud/BattleEmoticon.h"
#include "match/hud/BattleFeverAlarm.h"
#include "match/hud/BattleHudManager.h"
#include "match/hud/BattleMemberChange.h"
#include "match/hud/BattlePlayVideo.h"
#include "match/hud/BattleRealPvPWait.h"
#include "match/hud/BattleScoreBoard.h"
#include "match/hud/BattleScoreShow.h"
#include "match/hud/BattleScreenManager.h"
#include "match/hud/BattleSkillCardShow.h"
#include "match/hud/BattleSkillContainer.h"
#include "match/hud/BattleStageAutoRepeat.h"
#include "match/hud/BattleUnitChangeBoard.h"
#include "match/play/BattleClearReport.h"
#include "match/play/BattleCrowd.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleKickOff.h"
#include "match/play/BattleLoadingManager.h"
#include "match/play/BattleNetwork.h"
#include "match/play/BattleOptions.h"
#include "match/play/BattleReplayManager.h"
#include "match/play/BattleSkillTurns.h"
#include "match/play/BattleStars.h"
#include "net/packets/PvpPackets.h"
#include "story/TutoBattleManager.h"
#include "story/tutorial/TutoChat.h"
#include "ui/InterfaceCamera.h"

COMPONENT(vyr::BattleManager)

namespace vyr {

namespace {

constexpr float interfaceDepth = 8;  // over all that shows the court

// Whom the player meets in a match against a stored squad.
struct StoredOpponent {
    PlayerInstance Player;
    Dict<uint64_t, std::shared_ptr<UnitInstance>> Units{Present};
    Dict<uint64_t, std::shared_ptr<CoachInstance>> Coaches{Present};

    template <class Data>
    explicit StoredOpponent(const Data& data) {
        // Works for any data with these target fields, which both the Pvp and the daily match data
        // have. The opponent gets player id 0. The deck is not kept here; the caller passes it
        // from the data itself.
        Player.Set(0, data.TargetPlayerName, nullptr);
        Player.SetTotalExp(data.TargetPlayerTotalExp);
        for (const auto& unit : data.TargetUnits) Units.Set(unit->Id(), unit);
        // The coach is optional; without one the dictionary stays empty.
        if (data.TargetCoach) Coaches.Set(data.TargetCoach->Id(), data.TargetCoach);
    }
};

const EventBuffConditionInstance* EventBuff(BuffConditionType type) {
    // Find gives a pointer to the stored smart pointer, or null if the player has no such buff;
    // callers pass that null on as "no buff".
    const auto* buff = MyPlayer()->EventBuffConditionList.Find(type);
    return buff ? buff->get() : nullptr;
}

}  // namespace

void BattleManager::DefineScenes() {
    BattleEntry::Now();  // from now on matches can be started
    BattleReplayManager::Now();
    Scenes::Define<BattleLoadingManager>(EnumName(SceneType::BattleLoading));
    Scenes::Define<BattleManager>(EnumName(SceneType::Battle));
}

// ---- Life ----

BattleManager* BattleManager::GetInstance() { return static_cast<BattleManager*>(BattlePort::GetInstance()); }

void BattleManager::OnWake() {
    Open();
    // OnDestroy puts the usual sleep time back through ScreenStyles.
    Engine::Get<Device>().SetSleepTimeout(Device::NeverSleep);  // it can be watched without a touch
    Init();
    Scenes::ReturnMemory();  // of the lobby
}

void BattleManager::OnDestroy() {
    Clear();
    Scenes::ReturnMemory();
    ScreenStyles::SetScreenSleepTime();
}

// Reached from both DestroySelf and OnDestroy, so it can run twice for one match and its steps
// have to bear that. With IsPlaying off, SetTimeScale ignores further calls.
void BattleManager::Clear() {
    Match.IsPlaying = false;
    if (TutoChat* chat = TutoBattle ? TutoChat::Find() : nullptr) chat->Hide();
    Close();
}

void BattleManager::DestroySelf() {
    // Clears at once instead of leaving it to the destruction of the object, so the match counts
    // as ended and the port is closed before Destroy is called.
    Clear();
    GetObject()->Destroy();
}

// ---- Set-up ----

void BattleManager::InitDetail() {
    const BattleEntry& entry = BattleEntry::Now();
    BattleGround::SetBattleData();
    IsFastMode = false;
    UseShow = entry.BattleType != BattleType::OnAir;
    UseVoice = true;
    IsPointAtLanding = !entry.IsOnlineMode;
    IsBallKept = true;
    // Covers matches against friends too, so it is wider than the battle type of the same name.
    IsRealPvp = entry.BattleType == BattleType::RealPvp || entry.BattleType == BattleType::FriendPvp;
    _isBattleLogin = entry.IsBattleLogin;
    // Joining a running match raises all three flags together. InitForObjects reads _isBattleLogin
    // to skip the ball's movement, so this has to run before it.
    _isBattleLoginDeuceAlarmCheck = _isBallMissing = _isBattleLogin;

    ClientPlayerInstance* player = MyPlayer();
    if (entry.BattleType == BattleType::Pvp) player->PvP->SetPvPTargetsData(nullptr);
    if (const auto* content = player->ClientRankContentList.Find(entry.BattleType)) {
        (*content)->SetMyRank(nullptr);
        (*content)->ClearRankingList();
    }
    // Set for tutorials only; Clear looks for a tutorial chat only when this is set.
    if (entry.BattleType == BattleType::Tutorial)
        TutoBattle = TutoBattleManager::GetTutoBattle(player->Tutorial);
}

void BattleManager::InitForObjects() {
    BattleBase::InitForObjects();
    const BattleEntry& entry = BattleEntry::Now();
    bool isOnline = entry.IsOnlineMode;

    floor->GetObject()->SetLayerOfAll(GameManager::GetLayer(CameraLayer::BattleMap));
    // The interface camera draws the UI layer alone, so these panels and what is in them must be
    // on it to be seen.
    for (Panel* panel :
         std::initializer_list<Panel*>{rootPanel, battleLoadingPanel, popupPanel1, popupPanel2})
        panel->GetObject()->SetLayerOfAll(GameManager::GetLayer(CameraLayer::UI));
    rootPanel->SetAlpha(0);  // until it begins
    // Without a background of its own the camera leaves the court visible beneath the interface.
    uiCamera->Background.reset();
    uiCamera->Depth = interfaceDepth;
    uiCamera->Layers = LayerBit(CameraLayer::UI);

    turns->Init(*this);
    stars->Init(*this);
    kickOff->Init(*this);
    clearReport->Init(*this);
    battleVideo->Init(*this);
    skillContainer->Init(*this);
    // Comes before hudManager, which is handed this camera's main camera.
    battleCamera->Init(BackgroundData, BattleCameraData());
    hudManager->Init(this, *uiCamera, *battleCamera->mainCamera);
    clearStarChecker->Init(*this);
    // Passed as a function so that the current speed is read at the time of the call. It reads
    // from options, which is initialised only further down, so it should not be called during this
    // set-up.
    screenManager->Init([this] { return GetSpeedModeTimeScale(); });
    rotateCamera->Init(*this);
    skillCardShow->Init(*this);
    memberChange->Init(*this);
    stageAutoRepeat->Init(*this);
    deuceAlarm->Init(*this);
    assistSkillContainer->Init(*this);
    realPvPWait->Init(*this, isOnline);
    emoticon->Init(*this);
    feverAlarm->Init(entry.BattleType);
    options->Init(*this);
    RefreshFeverPercent();
    options->SetSleepMode();
    // Needs options and stageAutoRepeat initialised: it locks buttons of the first, may show the
    // second, and ends in RefreshAutoPlay, which asks whether a repeating run is on.
    SetLocks();
    if (_isBattleLogin) Ball()->SetSkipBallMoving(true);
    options->SetBloom(true);
}

void BattleManager::SetLocks() {
    using Button = BattleOptions::ButtonType;
    const BattleEntry& entry = BattleEntry::Now();
    // The speed can be changed only where this device sets the pace: not online, and not in a
    // broadcast.
    options->SetLock(Button::Speed, entry.IsOnlineMode || entry.BattleType == BattleType::OnAir);
    bool isStage = entry.BattleType == BattleType::Tutorial || entry.BattleType == BattleType::Story ||
                   entry.BattleType == BattleType::DayDungeon;
    // Stage() is null without a stage id, so that is checked along with the kind. A tutorial stage
    // locks three buttons; any other offline stage offers the repeat control instead.
    if (const StageInfo* stage = Stage(); stage && isStage && !entry.IsOnlineMode) {
        if (stage->IsTutoStage) {
            for (Button button : {Button::Speed, Button::Camera, Button::Option})
                options->SetLock(button, true);
        } else {
            stageAutoRepeat->Show();
        }
    }
    RefreshAutoPlay();
}

// It opens with a stage of the story. A run that repeats its stage plays itself all the same.
void BattleManager::RefreshAutoPlay() {
    using Lock = BattleAutoButton::LockType;
    const BattleEntry& entry = BattleEntry::Now();
    const auto* clear = MyPlayer()->StageClearList.Find(ClientConstantInfo::Battle.EnableAutoStageClassId);
    // A clear record alone is not enough: one whose star is None still counts as not cleared.
    bool isOpen = clear && (*clear)->ClearStar != StageClearInstance::Star::None;
    bool isBroadcast = entry.BattleType == BattleType::OnAir, isRun = stageAutoRepeat->IsRepeating();
    // Online matches and replayed broadcasts report the stage as unable to use auto play. A live
    // broadcast falls through to the next line and gets NotOpen, even during a repeating run.
    if (entry.IsOnlineMode || (isBroadcast && entry.IsReplayMode))
        return autoButton->SetLock(Lock::UnableStage);
    autoButton->SetLock((isOpen || isRun) && !isBroadcast ? Lock::Unlock : Lock::NotOpen);
    if (!autoButton->IsLock())
        autoButton->SetAuto(isRun || GameManager::GetLocalBool(PlayerPrefKey::BattleSettingAuto, false));
}

Routine BattleManager::CoPlayLoading() {
    // There is no co_await or co_return here, so this runs as a plain function: everything happens
    // during the call, the started routines do the lasting work, and the returned Routine is
    // empty.
    const BattleEntry& entry = BattleEntry::Now();
    network->Init(*this);
    if (entry.IsReplayMode) {
        _noticeQueue = entry.ReplayNotices;
        // Sums the durations so that each entry is the start of the notice with the same index.
        // Notices of 2, 3 and 1.5 seconds give 0, 2 and 5. Both lists must stay in step, and the
        // time list is expected to be empty before.
        float time = 0;
        for (const auto& notice : _noticeQueue) {
            _replayNoticeTimeList.push_back(time);
            time += notice->GetPlayTimeSeconds();
        }
        StartRoutine(_coPlayNotice, CoPlayReplay());
        // A replay stops here: it starts no simulation and sends no ready order.
        return {};
    }
    StartRoutine(_coPlayNotice, CoPlayNotice());
    if (!entry.IsOnlineMode) StartRoutine(_coLocalUpdate, CoLocalPlay());
    // Sent last, once the notice routine and, offline, the local simulation have been started.
    SendOrder(VyrBattleOrderReady{BattleGameState::Loading});
    return {};
}

// ---- A match that this device decides ----

void BattleManager::SetLocalPlayDetail(VyrBattlePlay& battlePlay) {
    const BattleEntry& entry = BattleEntry::Now();
    const ClientPlayerInstance& player = *MyPlayer();
    DateTime now = InfoManager::Now();
    // Handed over as functions, so the simulation sees changes of auto play, fast mode and camera
    // during the match. They capture this and must not be called once the manager is gone.
    battlePlay.SetClientFunctions([this] { return IsAuto(); }, [this] { return IsFastMode; },
                                  [this] { return options->CameraIndex(); });
    // Built only when a case calls it. The daily stage never does, so that kind of match does not
    // need the deck which At looks up here.
    auto squad = [&]() -> VyrBattlePlay::Squad {
        return {player, player.UnitList, player.CoachList, *player.DeckList.At(UsedDeckType())};
    };
    switch (entry.BattleType) {
        case BattleType::Tutorial:
            // Unlike the other stages, a tutorial gets no event buff and only the date of the
            // current time.
            battlePlay.SetStage(squad(), *Stage(), nullptr, now.Date(), entry.BattleType);
            break;
        case BattleType::Story:
        case BattleType::DayDungeon:
            battlePlay.SetStage(squad(), *Stage(), EventBuff(BuffConditionType::Normal), now,
                                entry.BattleType);
            break;
        case BattleType::Pvp: {
            const auto& data = *player.PvP->BattleTargetData;
            // A named local, so the player, units and coaches built from the stored data live
            // until the call below has returned.
            StoredOpponent target(data);
            battlePlay.SetPvp(squad(), EventBuff(BuffConditionType::Normal),
                              {target.Player, target.Units, target.Coaches, *data.TargetDeck}, now,
                              data.StreakFactor);
            break;
        }
        case BattleType::Tournament:
            battlePlay.SetTournament(squad(), EventBuff(BuffConditionType::Normal), *player.Tournament, now);
            break;
        case BattleType::DailyMatch: {
            const GameStartTargetData& data = player.DailyMatch->TargetData;
            StoredOpponent target(data);
            battlePlay.SetDailyMatch(squad(), EventBuff(BuffConditionType::Daily),
                                     {target.Player, target.Units, target.Coaches, *data.TargetDeck}, now);
            break;
        }
        case BattleType::DailyStage: {
            // Keyed by class id, not by the id of the single unit or coach as in StoredOpponent.
            // Only those for which IsBorned holds are entered, and no deck takes part in the
            // choice.
            DailyStageInstance::UnitsByClass units;
            DailyStageInstance::CoachesByClass coaches;
            DateTime date = ClientDailyStageInstance::BattleDate;
            for (const auto& [id, unit] : player.UnitList) {
                if (unit->IsBorned()) units.Set(unit->ClassId(), unit);
            }
            for (const auto& [id, coach] : player.CoachList) {
                if (coach->IsBorned()) coaches.Set(coach->ClassId(), coach);
            }
            // A default DateTime means that no battle date was chosen, and the current time is
            // used instead.
            battlePlay.SetDailyStage(player, units, coaches, *player.DailyStage->Instance,
                                     ClientDailyStageInstance::BattleSchoolId, date == DateTime() ? now : date);
            break;
        }
        default: break;
    }
    // Follows the switch so that the star checker receives the play after its squads have been
    // set.
    clearStarChecker->SetBattlePlay(battlePlay);
}

DeckType BattleManager::UsedDeckType() const {
    BattleType type = BattleEntry::Now().BattleType;
    const StageInfo* stage = Stage();
    bool hasOwnSquad = MyPlayer()->DeckList.Contains(DeckType::Temp);  // made before the match
    // The temporary deck needs all three: a stage, such a deck in the list, and a stage that
    // allows it. One left in the list is otherwise ignored.
    if (stage && hasOwnSquad && SquadRules::IsUseTempDeck(*stage)) return DeckType::Temp;
    bool isStage = type == BattleType::Tutorial || type == BattleType::DayDungeon;
    // Tutorials and day dungeons share the deck choice of the story; other kinds, the story
    // included, use their own. A DayDungeon match therefore asks for the last deck type of Story.
    return GameManager::GetLastDeckType(isStage ? BattleType::Story : type);
}

// ---- How it stands ----

const StageInfo* BattleManager::Stage() const {
    int32_t stageId = BattleEntry::Now().StageClassId;
    // Ids of 0 or below mean no stage and skip the lookup. An id without a table row gives null as
    // well, so callers must check unless the kind of match guarantees a stage.
    return stageId > 0 ? InfoManager::StageInfos().Find(stageId) : nullptr;
}

bool BattleManager::IsUseDeuce() const {
    const BattleRuleInfo::Rule* rule =
        InfoManager::BattleRuleInfo().Rules.Find(BattleEntry::Now().BattleType);
    // A battle type without a rule entry plays without deuce.
    return rule && rule->UseDeuce;
}

bool BattleManager::IsWatcher(uint32_t playerDbId) const {
    // With an empty player list this is true for anyone, so the answer means something only once
    // the players are known.
    return std::ranges::none_of(Players(), [=](const auto& player) { return player.DbId == playerDbId; });
}

bool BattleManager::IsMeWatching() const {
    return BattleEntry::Now().IsOnlineMode && IsWatcher(GameManager::MyPlayerId());
}

BattleUnit* BattleManager::GetUnitByRotatePosition(uint8_t team, uint8_t rotatePosition) const {
    std::span<BattleUnit* const> units = GetTeamUnits(team);
    // Positions count from 1: with six units, 1 gives index 0 and 6 gives index 5, while 0 and 7
    // give null.
    return rotatePosition >= 1 && rotatePosition <= units.size() ? units[rotatePosition - 1u] : nullptr;
}

// A stage may begin with sets that were played before.
void BattleManager::SetReverseCourt(int32_t totalSetScore) {
    // Only sets played in this match change ends. If a stage starts at 1:1, a total of 3 leaves 1
    // and the court is reversed; a total of 2 leaves 0 and it is not.
    if (const StageInfo* stage = Stage()) totalSetScore -= stage->StartSetA + stage->StartSetB;
    IsReverseCourt = totalSetScore % 2 != 0;
    floor->bench->SetReverse(IsReverseCourt);
    floor->stands->SetReverse(IsReverseCourt);
    for (const auto& [coach, x] : _coaches) {
        // Mirrors the stored x instead of the present position, so a second call with the same
        // score does not flip anyone back. Height and depth stay as they are.
        if (coach) coach->SetPosition({IsReverseCourt ? -x : x, coach->Position().y, coach->Position().z});
    }
}

void BattleManager::DestroyAllUnits() {
    // The objects go first, then all the lookups are emptied together, so that no team list still
    // points to a destroyed unit.
    for (const auto& [id, unit] : _units) unit->GetObject()->Destroy();
    _units.Clear();
    _teamUnits = {};
    _teamUnitCounts = {};
}

// The gauge moves on with each ball, up to the share that the next good receive will have.
void BattleManager::RefreshFeverPercent() {
    int32_t needed = InfoManager::FanCoinInfo().BattleFan.FeverModeReceive;
    _feverLimitPercent = _feverAddPercent = _feverShowPercent = 0;
    // Leaves all three at zero, and keeps the divisions below from dividing by zero.
    if (needed <= 0) return;
    _feverShowPercent = FeverProgress * 100 / needed;
    // With 5 needed and 2 reached, 40 is shown, the limit is 60 and a step is 20 / 3 = 6, so three
    // steps reach 58 and stay within the limit. Once 5 are reached, shown and limit are both 100
    // and the step is 0.
    _feverLimitPercent = (FeverProgress < needed ? FeverProgress + 1 : FeverProgress) * 100 / needed;
    _feverAddPercent = (_feverLimitPercent - _feverShowPercent) / 3;
}

// ---- Handed on to its parts ----

bool BattleManager::IsAuto() const { return autoButton->IsAuto(); }
float BattleManager::GetSpeedModeTimeScale() const { return options->GetSpeedModeTimeScale(); }

void BattleManager::SetTimeScale(float scale) {
    // Before the kick-off and after the end a new scale is dropped, not stored for later.
    if (!Match.IsPlaying) return;
    BattleBase::SetTimeScale(scale);
    options->RefreshTimeScale();
}

void BattleManager::SetPauseDetail() {
    screenManager->SetPause(IsPause);
    battleCamera->SetPause(IsPause);
    options->RefreshTimeScale();
}

bool BattleManager::IsHeld() const { return network->IsLineLost(); }

void BattleManager::SetUnitSkillCard(BattleUnit& unit, float showTime, SkillInfo::SkillType type,
                                     SkillInfo::TossState tossState, SkillInfo::ReceiveState receiveState,
                                     TossCondition tossCondition) {
    // May be null when no unit is known for the last ball. The skill id then goes out as 0, the
    // same as when the ball came from the own team.
    const BattleUnit* last = GetUnit(LastBallUnitId);
    bool isOpponents = last && last->Team != unit.Team;  // the own team's skill is nothing to be countered
    turns->Start({.Unit = &unit,
                  .Type = type,
                  .Ball = {receiveState, tossState, tossCondition},
                  .LastSkillClassId = isOpponents ? LastSkillClassId : 0,
                  .ShowTime = showTime});
}

void BattleManager::SendBattleOrderReady(const VyrBattleActionResultInitUnit& data) {
    // Units arrive in pages, and only the last one opens the versus screen: of three pages, 1 and
    // 2 do nothing here and 3 calls ShowVersus.
    if (data.Page >= data.TotalPage) kickOff->ShowVersus();
}

void BattleManager::ClearStarCheck(std::span<const StageClearStarInfo::ClearStarType> exceptions) {
    stars->Check(exceptions);
}

void BattleManager::PlayReferee(BattleReferee::RefereeType type, RefereeAniType aniType) {
    referees->PlayReferee(type, aniType);
}

}  // namespace vyr
