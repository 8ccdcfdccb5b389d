/*
 * Leads the player through the daily match, from loading its data to the start of a battle. On
 * entry three requests run one after another; then UpdateState shows one of three screens at a
 * time. The way on leads from the division to the choice of a school, to the ranking and to the
 * squad screen, and skips the choice if a school is set. The squad screen gets GameStart as its
 * action, and the answer to that request fills in the opponent before the battle begins.
 */
#include "lobby/dailymatch/LobbyGameDailyManager.h"

#include "app/GameManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/BattleForm.h"
#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/dailymatch/LobbyGameDailyRanking.h"
#include "lobby/dailymatch/LobbyGameDailySelectDivision.h"
#include "lobby/dailymatch/LobbyGameDailySelectTeam.h"
#include "lobby/pvp/PopupSeasonReward.h"
#include "lobby/pvp/SeasonEnd.h"
#include "lobby/shell/LobbyManager.h"
#include "net/packets/DailyMatchPackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Countdown.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/BattlePort.h"

COMPONENT(vyr::LobbyGameDailyManager)

namespace vyr {

std::string LobbyGameDailyManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::DailyMatch);
}

void LobbyGameDailyManager::InitDetail() {
    // The division screen goes on through the same handler as nextButton, which is hidden there.
    selectDivision->Init(Bound(this, &LobbyGameDailyManager::ClickNextBtn));
    selectTeam->Init(this);
    ranking->Init();
    nextButton->Off();
    remainTimeObj->Off();
    StepCheck();
}

// ---- the entry: each step goes on to the next one ----

void LobbyGameDailyManager::StepCheck() {
    ClientRankContentDailyMatchInstance& daily = *MyPlayer()->DailyMatch;
    auto next = Bound(this, &LobbyGameDailyManager::RefreshResultStepCheck);
    // The counter goes up before the request is sent, so each successful answer brings StepCheck
    // to the next case. The rank comes after the season because it needs the season's id. Past the
    // third request the first screen opens.
    switch (_stepCheck++) {
        case 0: return daily.RefreshDailyMatchInfoCheck(next);
        case 1: return daily.RefreshCurrentSeason(next);
        case 2: return daily.RefreshMyRank(daily.GetSeason()->SeasonId, next);
        default: break;
    }
    UpdateState(SceneState::SelectDivision);
    PopupSeasonReward::ShowWaiting(this, daily, [] {});
}

void LobbyGameDailyManager::RefreshResultStepCheck(bool isSuccess) {
    if (isSuccess) return StepCheck();
    // A failed step isn't tried again; the popup leads to a restart of the game.
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::CheckNetwork),
                                    GameManager::RestartGame);
}

// ---- what it shows ----

void LobbyGameDailyManager::UpdateState(SceneState state) {
    _state = state;
    selectDivision->Hide();
    selectTeam->Hide();
    ranking->Hide();
    if (state == SceneState::SelectDivision) selectDivision->Show();
    if (state == SceneState::SelectTeam) selectTeam->Show();
    if (state == SceneState::Ranking) ranking->Show();
    // An id of 0 means that no school was chosen yet. Only the school screen locks the button for
    // it.
    bool isLocked = state == SceneState::SelectTeam && MyPlayer()->DailyMatch->SelectSchoolId == 0;
    nextButton->SetActive(state != SceneState::SelectDivision);
    nextButton->SetEnabled(!isLocked);
    nextLockObj->SetActive(isLocked);
    LayOutAgain(*nextButton->GetObject());
    remainTimeObj->SetActive(state != SceneState::Ranking);
    ResetRemainTimeCheck();
}

// To the end of the day, and on to the next one.
void LobbyGameDailyManager::ResetRemainTimeCheck() {
    // Both labels are set, as they belong to different screens. When the day ends, either one
    // starts both again, now towards the end of the next day.
    for (Countdown* label : {remainTimeLabel.Get(), ranking->remainTimeLabel.Get()}) {
        label->Write = [](TimeSpan left) {
            return FormatText("{0} : {1}", LanguageManager::GetText(LanguageKey::LeftTimeText),
                              TimeTexts::GetTimeString(left));
        };
        label->Start(TimeTexts::GetNextDay(InfoManager::Now()),
                     Bound(this, &LobbyGameDailyManager::ResetRemainTimeCheck));
    }
}

// ---- the way on and back ----

void LobbyGameDailyManager::ClickNextBtn() {
    if (_state == SceneState::SelectDivision && MyPlayer()->DailyMatch->SelectSchoolId == 0)
        return UpdateState(SceneState::SelectTeam);
    if (_state != SceneState::Ranking) return UpdateState(SceneState::Ranking);
    SceneLobbySquadArg squad;
    squad.InitBattleType = BattleType::DailyMatch;
    squad.GameStartAction = Bound(this, &LobbyGameDailyManager::GameStart);
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbySquad, squad,
                                               Bound(this, &LobbyGameDailyManager::ResetRemainTimeCheck));
}

void LobbyGameDailyManager::BackDetail() {
    // Back from the school screen or the ranking leads to the division, even if another screen
    // came between; from the division it leaves the scene.
    if (_state != SceneState::SelectDivision) return UpdateState(SceneState::SelectDivision);
    LobbyManager::GetInstance()->LeaveLobbyScene(Type(), SceneType::LobbyGame);
}

// From the squad screen, which waits for it.
void LobbyGameDailyManager::GameStart() {
    // Closed first, so that the loading view is gone before the season notice or the request.
    FrontUiManager::CloseLoading();
    if (SeasonEnd::IsLocked(RankContentType::DailyMatch)) return SeasonEnd::Tell();
    RequestDailyMatchStart order;
    order.Now = InfoManager::Now();
    order.UseDeckType = DeckType::DailyMatch;
    Ask(this, order, &LobbyGameDailyManager::ResultDailyMatchStart, &BattleForm::ErrorBattleStart);
}

void LobbyGameDailyManager::ResultDailyMatchStart(const ResponseDailyMatchStart& answer) {
    // Stored before the battle is started, so that the opponent is in place by then. The braces
    // fill by position, so the order of the values matters.
    MyPlayer()->DailyMatch->TargetData = {answer.TargetPlayerName, answer.TargetPlayerTotalExp,
                                          answer.TargetDeck, answer.TargetCoach, answer.TargetUnits};
    BattleStartPort::Get().StartBattle({.BattleType = BattleType::DailyMatch, .IsSetPacketListener = true});
}

}  // namespace vyr
