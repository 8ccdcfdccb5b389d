/*
 * Switches between two panels, the choice of a cup and the match, and keeps the countdown to the
 * next try. InitDetail picks the first panel from the player's Tournament; after that the panels
 * call UpdateState themselves. A new tournament runs through StartTournamentEffect, which restarts
 * the countdown, plays the opening and only then shows the match. The limit of one try a day rests
 * on MatchDate, read through HasBegunToday.
 */
#include "lobby/tournament/LobbyGameTournamentManager.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/TournamentInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/tournament/LobbyGameTournamentLevel.h"
#include "lobby/tournament/LobbyGameTournamentMatch.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Countdown.h"

COMPONENT(vyr::LobbyGameTournamentManager)

namespace vyr {

// From the next day on there may be another one.
static bool HasBegunToday() {
    const auto& tournament = MyPlayer()->Tournament;
    return tournament && InfoManager::Now() < TimeTexts::GetNextDay(tournament->MatchDate);
}

std::string LobbyGameTournamentManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::Tournament);
}

std::string LobbyGameTournamentManager::ChallengeCountText() {
    // Tries left, out of one a day.
    return LanguageManager::GetText(LanguageKey::TournamentChallengeCount, HasBegunToday() ? 0 : 1, 1);
}

void LobbyGameTournamentManager::InitDetail() {
    resetRemainTimeLabel->Write = [](TimeSpan left) {
        return LanguageManager::GetText(LanguageKey::ResetRemainTime, TimeTexts::GetRemainTimeString(left));
    };
    // Both panels need their manager before UpdateState shows one of them.
    selectLevel->Init(this);
    match->Init(this);
    const auto& tournament = MyPlayer()->Tournament;
    const auto* arg = GetSceneArg<SceneLobbyGameTournament>();
    // A cup won yesterday makes room for a new choice, while one won today stays in view. Coming
    // back from the last battle with IsShowWinScreen keeps the match even past midnight, or the
    // victory would go unseen.
    bool isOver = tournament && tournament->IsAllClear() && !HasBegunToday() && !(arg && arg->IsShowWinScreen);
    UpdateState(!tournament || isOver ? State::SelectLevel : State::Match);
    StartRemainTimeCheck();
}

void LobbyGameTournamentManager::UpdateState(State state) {
    // Match without a tournament falls back to the choice of cups, as the title below and the
    // match panel need one.
    bool isMatch = state == State::Match && MyPlayer()->Tournament;
    groundSprite->SetName(isMatch ? "main/cup_hall" : "main/cup_ground");  // with banners and cups
    // Both go off first, so just one is on afterwards, whichever was shown before.
    selectLevel->Hide();
    match->Hide();
    titleLabel->SetText(isMatch ? LanguageManager::GetTypeText(LanguageType::TournamentName,
                                                               MyPlayer()->Tournament->TournamentLevel)
                                : LanguageManager::GetText(LanguageKey::Tournament));
    isMatch ? match->Show() : selectLevel->Show();
}

void LobbyGameTournamentManager::StartRemainTimeCheck() {
    resetRemainTimeLabel->SetActive(HasBegunToday());
    // The title and the countdown share titleObj, so switching the label changes the room they
    // take.
    LayOutAgain(*titleObj);
    match->ResetCheck();
    if (HasBegunToday())
        resetRemainTimeLabel->Start(TimeTexts::GetNextDay(MyPlayer()->Tournament->MatchDate),
                                    Bound(this, &LobbyGameTournamentManager::StartRemainTimeCheck));
}

void LobbyGameTournamentManager::StartTournamentEffect() { StartRoutine(CoTournamentEffect()); }

Routine LobbyGameTournamentManager::CoTournamentEffect() {
    constexpr int32_t OpenEffect = 90082;
    // A local of the routine, so it lasts through both waits, until the match is in view.
    ScreenLock lock;
    StartRemainTimeCheck();
    CommonEffect::Make(rootObj, OpenEffect)->Play();
    co_await Seconds(1.5f);
    // The panels change while the effect is under way, 1.5 seconds in.
    UpdateState(State::Match);
    co_await Seconds(1);
}

void LobbyGameTournamentManager::TimeLineEndAction() { match->ShowWinnerEffect(); }

void LobbyGameTournamentManager::ClickStoreBtn() {
    SceneLobbyStoreSpecialArg store;
    store.InitModeType = ModeStoreType::Tournament;
    // RefreshProperty reads the coins again, which a purchase may have changed.
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyStoreSpecial, store,
                                               Bound(match.Get(), &LobbyGameTournamentMatch::RefreshProperty));
}

void LobbyGameTournamentManager::BackDetail() {
    // The first step back only closes the champion's show, if it is up; the next one leaves the
    // scene.
    if (match->CloseWin()) return;
    LobbyManager::GetInstance()->LeaveLobbyScene(Type(), SceneType::LobbyGame);
}

}  // namespace vyr
