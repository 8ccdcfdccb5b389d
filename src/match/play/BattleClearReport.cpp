/*
 * Reports a finished match with the request that fits its kind and, once an answer has come, hands
 * the outcome to the result page. Report first notes how the stages stand, because the stage
 * answers compare that note with the player's data afterwards to find a first clear and newly
 * opened stages. The requests draw on the match that the court runs itself, on the standing in the
 * manager and on the player's deck. Accepted reports go on to ShowResult; refusals go to Refused,
 * which leads out without a result. ShowResult itself turns off to LeaveWith if the event or the
 * dungeon's day has passed meanwhile.
 */
#include "match/play/BattleClearReport.h"

#include "app/AdjustManager.h"
#include "app/GameManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientDailyStageInstance.h"
#include "client/rules/BattleForm.h"
#include "client/rules/SquadRules.h"
#include "client/rules/StageOrder.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ActInfo.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/widgets/Panel.h"
#include "match/court/BattleUnit.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "match/play/BattleNetwork.h"
#include "match/play/BattleReplayManager.h"
#include "match/play/BattleStars.h"
#include "match/result/BattleResultManager.h"
#include "net/NetworkManager.h"
#include "net/packets/DailyMatchPackets.h"
#include "net/packets/DailyStagePackets.h"
#include "net/packets/DayDungeonPackets.h"
#include "net/packets/PvpPackets.h"
#include "net/packets/StagePackets.h"
#include "net/packets/TournamentPackets.h"
#include "story/TutoBattleManager.h"
#include "ui/InterfaceCamera.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiQuestProgress.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::BattleClearReport)

namespace vyr {

using Star = StageClearInstance::Star;

// ---- By the kind of match ----

void BattleClearReport::Report() {
    // These three kinds ask for no clear here, so they leave before the stages are noted and the
    // quest display is locked.
    const BattleEntry& entry = BattleEntry::Now();
    if (entry.IsOnlineMode) return;
    if (entry.IsOnTop) return _manager->GiveUpGame();
    if (entry.IsReplayMode) return (void)StartRoutine(CoEndBroadcast());
    // Has to be read before the request goes out: once the answer is in, the state from before can
    // no longer be told from the player's data.
    _before = LookAtStages();
    FrontUiManager::GetInstance()->questProgress->SetShowLock(true);  // until the result has been seen
    switch (entry.BattleType) {
        // A tutorial is reported as a stage; ResultStage then also finishes TutoBattle.
        case BattleType::Tutorial:
        case BattleType::Story: return ReportStage();
        case BattleType::DayDungeon: return ReportDayDungeon();
        case BattleType::Pvp: return ReportPvp();
        case BattleType::Tournament: return ReportTournament();
        case BattleType::DailyMatch: return ReportDailyMatch();
        case BattleType::DailyStage: return ReportDailyStage();
        default: return;
    }
}

// Who writes in its chat finishes his sentence.
Routine BattleClearReport::CoEndBroadcast() {
    co_await While([] { return PopupManager::IsShowPopup(PopupType::Chat); });
    ShowResult();
}

// The flag has to stand before Report, because stars, win and best unit are read while the request
// is built. It stays set, as IsWinForResult asks for it again after the answer.
void BattleClearReport::ReportForcedWin() {
    _isForcedWin = true;
    Report();
}

// A match that was given up is reported as well, with Star 0; the cheat match alone leaves without
// a request.
void BattleClearReport::ReportStage() {
    const BattleEntry& entry = BattleEntry::Now();
    if (entry.IsCheatBattle) return GoBackToSquad(entry.StageClassId);
    RequestStageClear order;
    order.StageClassId = entry.StageClassId;
    order.Star = static_cast<Star>(GetStars());
    order.DeckType = _manager->UsedDeckType();
    order.MyMvpUnitId = GetMvpUnitId();
    // Needs a match that the court runs itself: LocalBattlePlay gives none on other courts.
    order.TotalSkillCounter = _manager->LocalBattlePlay()->GetTotalSkillCounter(_manager->Match.MyTeam);
    order.ActEventScheduleId = entry.ActEventId;
    order.EventStageScheduleId = entry.EventStageId;
    order.AddUnitFanCoins = GetAddUnitFanCoins();
    Ask(this, order, &BattleClearReport::ResultStage, &BattleClearReport::Refused);
}

// A match of the developers counts for nothing.
void BattleClearReport::GoBackToSquad(int32_t stageClassId) {
    // The squad page is reached through the lobby, so its argument travels inside the lobby's.
    SceneLobbySquadArg squad{.InitBattleType = BattleType::Story,
                             .StageInfoData = InfoManager::StageInfos().Find(stageClassId)};
    GameManager::ChangeScene(SceneType::Lobby, SceneLobbyArg{SceneType::LobbySquad, squad});
}

void BattleClearReport::ReportDayDungeon() {
    const BattleEntry& entry = BattleEntry::Now();
    RequestDayDungeonStageClear order;
    order.DungeonId = entry.DayDungeonId;
    order.StageClassId = entry.StageClassId;
    order.ClearStar = static_cast<Star>(GetStars());
    order.DeckType = _manager->UsedDeckType();
    order.MyMvpUnitId = GetMvpUnitId();
    order.TotalSkillCounter = _manager->LocalBattlePlay()->GetTotalSkillCounter(_manager->Match.MyTeam);
    order.AddUnitFanCoins = GetAddUnitFanCoins();
    Ask(this, order, &BattleClearReport::ResultDayDungeon, &BattleClearReport::Refused);
}

// Fills the fields that the requests of Pvp and daily match have in common. The type cannot be
// deduced from arguments, so callers name it; it must have all the fields set here.
template <class Order>
Order BattleClearReport::ReportOfSeason() const {
    const ClientPlayerInstance& player = *MyPlayer();
    const DeckInstance& deck = *player.DeckList.At(_manager->UsedDeckType());
    const StatMap<float>& titleStats = player.TitleStatAdds;
    const VyrBattlePlay& battle = *_manager->LocalBattlePlay();
    auto best = SquadRules::GetBestUnit(deck, titleStats);
    Order order;
    order.SeasonId = BattleEntry::Now().SeasonId;
    order.IsWin = IsWin();
    order.MyDeckAtk = SquadRules::GetAtk(deck, nullptr, titleStats);
    order.MyDeckDef = SquadRules::GetDef(deck, nullptr, titleStats);
    // A deck without a best unit is told as 0.
    order.MyBestUnitId = best ? best->Id() : 0;
    order.TotalSkillCounter = battle.GetTotalSkillCounter(_manager->Match.MyTeam);
    // The sides are taken by fixed index, as in IsWin: 0 is the player's, 1 the opponent's.
    order.MyTotalScore = battle.TotalScores()[0];
    order.TargetTotalScore = battle.TotalScores()[1];
    return order;
}

// Its result comes unasked: see BattleNetwork.
void BattleClearReport::ReportPvp() {
    auto order = ReportOfSeason<RequestPvpMatchClear>();
    // Match.Scores are the points of the last set, which ShowResult passes on as LastSetScores;
    // the totals are already in the order.
    order.MyLastScore = _manager->Match.Scores[0];
    order.TargetLastScore = _manager->Match.Scores[1];
    order.AddUnitFanCoins = GetAddUnitFanCoins();
    // Tell takes no handlers, so a refusal can only come in through this listener. It is set
    // before the order goes out, lest an early refusal be missed, and dropped in ShowResult and
    // Refused, so that errors of later requests are not taken for this one's.
    _pvpError = NetworkManager::GetInstance()->SetErrorListener([this](ResultCode code) { Refused(code); });
    Tell(order);
}

void BattleClearReport::ReportTournament() {
    RequestTournamentMatchClear order;
    order.IsWin = IsWin();
    order.UnitHealth = GetDeckUnitHealth();
    order.AddUnitFanCoins = GetAddUnitFanCoins();
    // The win is copied into the handler, because the order is gone when the answer comes.
    Ask(
        this, order,
        [this, isWin = order.IsWin](const ResponseTournamentMatchClear&, const Gains& gains) {
            MyPlayer()->SetShowTournamentProgress(isWin);
            ShowResult(gains);
        },
        [this](ResultCode code) { Refused(code); });
}

void BattleClearReport::ReportDailyMatch() {
    auto order = ReportOfSeason<RequestDailyMatchClear>();
    order.UnitHealth = GetDeckUnitHealth();
    Ask(this, order, &BattleClearReport::ResultMatch, &BattleClearReport::Refused);
}

void BattleClearReport::ReportDailyStage() {
    // Unlike a cheat match of a stage, this one still gets its result, only without a request.
    if (BattleEntry::Now().IsCheatBattle) return ShowResult();
    RequestDailyStageClear order;
    order.SelectedSchool = ClientDailyStageInstance::BattleSchoolId;
    order.IsWin = IsWin();
    order.AddUnitFanCoins = GetAddUnitFanCoins();
    Ask(this, order, &BattleClearReport::ResultMatch, &BattleClearReport::Refused);
}

// ---- What is told ----

bool BattleClearReport::IsWin() const {
    // More sets than the opponent are needed: 2:1 wins, 1:1 does not. Giving up loses even at 2:1,
    // but a forced win overrides both.
    const BattleManager::Standing& match = _manager->Match;
    return _isForcedWin || (match.SetResults[0] > match.SetResults[1] && !match.IsGiveUp);
}

// The order of the tests counts: a forced win gets all stars even if the match was given up or its
// event is over. Without an event, ActEventId is 0 and the schedule is not asked.
uint8_t BattleClearReport::GetStars() const {
    if (_isForcedWin) return static_cast<uint8_t>(Star::Star_All);
    if (_manager->Match.IsGiveUp) return 0;
    if (uint32_t event = BattleEntry::Now().ActEventId) {  // that may have ended meanwhile
        // The schedule must be the very one that the match was entered with: entered under 7, with
        // 8 running now, it gives no stars.
        auto schedule = MyPlayer()->GetActEventSchedule(InfoManager::Now());
        if (!schedule || schedule->Id != event) return 0;
    }
    return static_cast<uint8_t>(_manager->LocalBattlePlay()->GetStageClearStar());
}

// The match knows its best unit by the id on the court, while the request wants the DbId. 0 stands
// for none: the unit is missing, belongs to the other team, or the match was forced or given up.
uint64_t BattleClearReport::GetMvpUnitId() const {
    const BattleUnit* unit = _manager->GetUnit(_manager->Match.MvpUnitId);
    bool isMine = unit && unit->Team == _manager->Match.MyTeam;
    return isMine && !_isForcedWin && !_manager->Match.IsGiveUp ? unit->DbId : 0;
}

Dict<uint64_t, int32_t> BattleClearReport::GetAddUnitFanCoins() const {
    Dict<uint64_t, int32_t> coins(Present);
    if (_manager->IsWatcher(GameManager::MyPlayerId())) return coins;
    for (const VyrBattlePlay::Unit* unit :
         _manager->LocalBattlePlay()->GetTeamUnits(_manager->Match.MyTeam)) {
        // Units without a DbId and units that gained nothing are left out: of gains 3 and 0, and 5
        // for a unit with DbId 0, only the 3 is told.
        if (unit->DbId != 0 && unit->AddFanCoinInThisBattle > 0)
            coins.Set(unit->DbId, unit->AddFanCoinInThisBattle);
    }
    return coins;
}

// In percent; the player's units keep it for the next match of the day.
Dict<uint64_t, uint8_t> BattleClearReport::GetDeckUnitHealth() const {
    Dict<uint64_t, uint8_t> healths(Present);
    BattleType type = BattleEntry::Now().BattleType;
    const DeckInstance& deck = *MyPlayer()->DeckList.At(_manager->UsedDeckType());
    for (const VyrBattlePlay::Unit* unit :
         _manager->LocalBattlePlay()->GetTeamUnits(_manager->Match.MyTeam)) {
        // A unit may play on the team without being in the deck; such a unit has no health to
        // carry over.
        if (unit->DbId == 0 || !SquadRules::IsExistUnit(deck, unit->DbId)) continue;
        int32_t max = BattleForm::GetMaxHealth(type, *unit, deck.School);
        // Multiplied before it is divided, since whole numbers would lose the fraction: 45 of 60
        // gives 4500 / 60 = 75, while 45 / 60 would be 0. Fractions are cut, so 59.9 of 60 gives
        // 98. A maximum of 0 would divide by zero and counts as no health.
        int32_t health = max == 0 ? 0 : Truncate(unit->Health) * 100 / max;
        if (const auto* owned = MyPlayer()->UnitList.Find(unit->DbId)) {
            // Tournament and daily match each keep a health of their own, so a match of one does
            // not tire the unit for the other.
            if (type == BattleType::Tournament) (*owned)->SetHealthTournament(health);
            if (type == BattleType::DailyMatch) (*owned)->SetHealthDaily(health);
        }
        healths.Set(unit->DbId, static_cast<uint8_t>(health));
    }
    return healths;
}

// ---- What a stage opens ----

bool BattleClearReport::IsCleared() const {
    const BattleEntry& entry = BattleEntry::Now();
    return MyPlayer()->IsClearStage(entry.StageClassId, entry.ActEventId, entry.EventStageId);
}

// The first kind that fits decides: day dungeon, act event, event stage, then the ordinary order.
// An event id that is not in the player's list, such as 0, falls through to the next kind.
int32_t BattleClearReport::GetNextStage() const {
    const BattleEntry& entry = BattleEntry::Now();
    const ClientPlayerInstance& player = *MyPlayer();
    if (entry.DayDungeonId > 0 && entry.BattleType == BattleType::DayDungeon)
        return StageOrder::GetNextDayDungeonStage(entry.DayDungeonId, entry.StageClassId);
    if (const auto* event = player.ActEventScheduleList.Find(entry.ActEventId))
        return StageOrder::GetNextActEventStage((*event)->ActEventClassId, entry.StageClassId);
    if (const auto* event = player.EventStageScheduleList.Find(entry.EventStageId))
        return StageOrder::GetNextEventStage((*event)->EventStageClassId, entry.StageClassId);
    return StageOrder::GetNextStage(entry.StageClassId);
}

// Has to choose the kind in the same order as GetNextStage, whose stage it is asked about. Each
// kind is judged by the clear list that belongs to it.
bool BattleClearReport::IsOpen(int32_t stageClassId) const {
    const BattleEntry& entry = BattleEntry::Now();
    const ClientPlayerInstance& player = *MyPlayer();
    // A next stage of 0 counts as open already in the first look, so NoteOpenedStages cannot take
    // it for newly opened.
    if (stageClassId == 0) return true;
    if (entry.BattleType == BattleType::DayDungeon)
        return StageOrder::IsOpenDayDungeonStage(entry.DayDungeonId, &player.StageClearList, stageClassId);
    if (const auto* event = player.ActEventScheduleList.Find(entry.ActEventId)) {
        return StageOrder::IsOpenActEventStage(
            (*event)->ActEventClassId, player.GetActEventStageClearList(entry.ActEventId), stageClassId);
    }
    if (const auto* event = player.EventStageScheduleList.Find(entry.EventStageId)) {
        return StageOrder::IsOpenEventStage((*event)->EventStageClassId,
                                            player.GetEventStageClearList(entry.EventStageId), stageClassId);
    }
    return StageClearInstance::IsOpenStage(player.StageClearList, stageClassId);
}

// Searches the stages of the acts one by one; a stage that belongs to no act gives nullptr, which
// callers must expect.
static const ActInfo* FindAct(int32_t stageClassId) {
    for (const auto& [id, act] : InfoManager::ActInfos()) {
        if (std::ranges::count(act->ActStages, stageClassId, &ActInfo::ActStage::StageClassId)) return act;
    }
    return nullptr;
}

BattleClearReport::Before BattleClearReport::LookAtStages() const {
    const BattleEntry& entry = BattleEntry::Now();
    // Without a stage both looks give the same default, and so no change is found.
    if (entry.StageClassId < 1) return {};
    const ActInfo* act = FindAct(entry.StageClassId);
    // With no act the hidden stage counts as open, so it cannot seem newly opened later.
    return {IsCleared(), IsOpen(GetNextStage()),
            !act || StageClearInstance::IsOpenedHiddenStage(MyPlayer()->StageClearList, act->ClassId)};
}

// Only a change from closed to open is noted, so playing a cleared stage again announces nothing.
// The player's clear lists must hold the answer by now, or both looks would be alike.
void BattleClearReport::NoteOpenedStages() {
    Before after = LookAtStages();
    if (after.IsNextOpen && !_before.IsNextOpen) _openStageClassId = GetNextStage();
    const ActInfo* act = FindAct(BattleEntry::Now().StageClassId);
    if (act && after.IsHiddenOpen && !_before.IsHiddenOpen) _openHiddenStageClassId = act->HiddenStageClassId;
}

// ---- Answers ----

void BattleClearReport::ResultStage(const ResponseStageClear&, const Gains& gains) {
    // Has to come before ShowResult, which copies the opened stages into the outcome.
    NoteOpenedStages();
    int32_t stageId = BattleEntry::Now().StageClassId;
    // Cleared now but not in the first look; a repeated clear sends no Adjust event and shows no
    // dialog.
    bool isFirstClear = !_before.IsCleared && IsCleared();
    if (isFirstClear && stageId == 111306)
        AdjustManager::AdjustCheck(NationInfo::AdjustEventType::Stage_111306_Clear);
    if (isFirstClear && stageId == 110107)
        AdjustManager::AdjustCheck(NationInfo::AdjustEventType::Stage_110107_Clear);
    // Asks whether the stage is cleared, not whether for the first time, so a tutorial whose stage
    // was cleared earlier is finished too.
    if (_manager->TutoBattle && IsCleared()) _manager->TutoBattle->Finish();
    const StageInfo* stage = _manager->Stage();
    ShowResult(gains, isFirstClear && stage ? stage->ClearDialogId : 0);
}

void BattleClearReport::ResultDayDungeon(const ResponseDayDungeonStageClear&, const Gains& gains) {
    NoteOpenedStages();
    ShowResult(gains);
}

// Ends all refused reports, those of the Pvp listener included. A season that has changed gets its
// own text; other codes are shown as refusals. Both ways lead to the lobby home.
void BattleClearReport::Refused(ResultCode code) {
    _pvpError = nullptr;
    if (code == ResultCode::PvpSeasonNotCurrent) return LeaveWith(LanguageKey::SeasonChange);
    ShowRefusal(code, Bound(_manager.Get(), &BattleManager::GotoLobbyHome));
}

// Leaves without a result in three steps, each begun by the one before: the text, the gains, the
// lobby home. The gains are copied into the callback, as the popup closes long after this call has
// returned.
void BattleClearReport::LeaveWith(LanguageKey text, const Gains& gains) {
    auto showGains = [this, gains] {
        FrontUiManager::ShowCommonReward(gains, Bound(_manager.Get(), &BattleManager::GotoLobbyHome));
    };
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(text), Bound(this, showGains));
}

// ---- To the result ----

// A stage is won with its first star.
bool BattleClearReport::IsWinForResult() const {
    const BattleManager::Standing& match = _manager->Match;
    BattleType type = BattleEntry::Now().BattleType;
    if (_isForcedWin) return true;
    if (BattleEntry::Now().IsReplayMode) return match.WinTeam == match.MyTeam;
    if (match.IsGiveUp && !_manager->IsRealPvp) return false;
    if (type == BattleType::Story || type == BattleType::DayDungeon) return GetStars() > 0;
    return match.WinTeam == match.MyTeam;
}

// Copies the values, so that the outcome does not depend on the units of the court.
static BattleResultUnit ValuesOf(const BattleUnit& unit) {
    return {.Id = unit.Id,
            .DbId = unit.DbId,
            .PlayerId = unit.PlayerId,
            .ClassId = unit.ClassId(),
            .CustomModelId = unit.CustomModelId,
            .SchoolId = unit.SchoolId,
            .Team = unit.Team,
            .Level = unit.Level,
            .Rank = unit.Rank,
            .Tier = unit.Tier,
            .RotatePosition = unit.RotatePosition,
            .Power = unit.BattleStat.GetTotalBattlePower()};
}

void BattleClearReport::ShowResult(const Gains& gains, int32_t showDialogId) {
    BattleEntry& entry = BattleEntry::Now();
    _pvpError = nullptr;
    entry.ResetRequestBattleReconnect();
    // Saved before the checks below, so that a match whose event has ended is recorded all the
    // same.
    if (entry.IsRecord)
        BattleReplayManager::Now().SaveReplay(entry.BattleType, entry.StageClassId, _manager->Notices());

    DateTime now = InfoManager::Now();
    if (entry.ActEventId != 0) {
        // The same test as in GetStars, made again because the event may have ended while the
        // answer was on its way. The gains are still shown.
        auto schedule = MyPlayer()->GetActEventSchedule(now);
        if (!schedule || schedule->Id != entry.ActEventId)
            return LeaveWith(LanguageKey::ActEventScheduleEnd, gains);
    }
    const DayDungeonInfo* dungeon = entry.BattleType == BattleType::DayDungeon
                                        ? InfoManager::DayDungeonInfos().Find(entry.DayDungeonId)
                                        : nullptr;
    // A dungeon open only on Mondays, entered at 23:58 and reported at 00:03, finds Tuesday here
    // and leaves. Both checks stand before the interface camera goes off, since LeaveWith brings
    // no result that would draw that layer.
    if (dungeon && !dungeon->OpenDays.Contains(now.DayOfWeek()))
        return LeaveWith(LanguageKey::ChangeDay, gains);

    // The result draws the layer of the interface itself.
    _manager->uiCamera->Off();
    _manager->rootPanel->GetObject()->SetLayerOfAll(GameManager::GetLayer(CameraLayer::BattleAfterUi));
    const BattleManager::Standing& match = _manager->Match;
    BattleOutcome outcome;
    outcome.Battle = entry;
    outcome.IsWin = IsWinForResult();
    outcome.IsGiveUp = match.IsGiveUp;
    outcome.MyTeam = match.MyTeam;
    outcome.MvpUnitId = match.MvpUnitId;
    outcome.SetResults = match.SetResults;
    outcome.LastSetScores = match.Scores;
    outcome.WhyEnded = _manager->network->WhyEnded();
    outcome.Gains = gains;
    outcome.StageClearProgress = _manager->stars->Progress();
    outcome.OpenStageClassId = _openStageClassId;
    outcome.OpenHiddenStageClassId = _openHiddenStageClassId;
    outcome.ShowDialogId = showDialogId;
    outcome.Players = _manager->Players();
    // Units of both teams go along, not only the player's.
    for (const auto& [id, unit] : _manager->Units()) outcome.Units.push_back(ValuesOf(*unit));
    outcome.UnitRecords = match.UnitRecords;
    BattleResultManager::ShowResult(std::move(outcome));
}

}  // namespace vyr
