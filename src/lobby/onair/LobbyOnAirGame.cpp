/*
 * Drives one match's panel by the clock. SetGame stores the match with its start and end;
 * TimeCheck then compares the time with them and picks the button's state, which ShowWatchBtn
 * draws and ClickWatch later reads to decide what a press does. While the match runs the score
 * comes from the replay's notices, afterwards from the day's results. The league's info must be
 * there before SetGame is called, with or without a match, as both ways dereference it.
 */
#include "lobby/onair/LobbyOnAirGame.h"

#include "client/rules/OnAirTimes.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "lobby/onair/LobbyOnAirManager.h"
#include "lobby/onair/OnAirTeam.h"
#include "lobby/shell/LobbyManager.h"
#include "match/play/BattleReplayManager.h"
#include "net/packets/OnAirPackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/PickButton.h"

COMPONENT(vyr::LobbyOnAirGame)

namespace vyr {

void LobbyOnAirGame::Init(LobbyOnAirManager* manager) {
    _manager = manager;
    watchButton->Init(0, [this](int) { ClickWatch(); });
}

// ---- which match ----

void LobbyOnAirGame::SetGame(std::shared_ptr<const OnAirGameLeagueInstance> game) {
    _game = std::move(game);
    _live = {};
    _isEndSet = false;
    // None is a state no check picks, so the next ShowWatchBtn draws the button even if the match
    // before had left it in the same state.
    _showState = OnAirShowState::None;
    // ShowWatchBtn still turns this Lock into an opening time before the bets. The two dates keep
    // their old values, which TimeCheck doesn't read without a match.
    if (!_game) return ShowWatchBtn(OnAirShowState::Lock);
    _startDate = OnAirTimes::GetCurrentStartGameDate(*OnAirTimes::CurrentOnAirInfo());
    // The matches of a day share one start and differ only in length: a PlayTime of 600 from
    // 18:00:00 ends at 18:10:00.
    _endDate = _startDate.AddSeconds(_game->PlayTime);
    teams[0].SetSchool(_game->School_1);
    teams[1].SetSchool(_game->School_2);
    for (OnAirTeam& team : teams) {
        team.SetScore(0, 0);
        team.ShowResult(std::nullopt);
    }
}

void LobbyOnAirGame::ShowResult(const OnAirGameResult& result) {
    teams[0].SetSchool(result.School_1);
    teams[1].SetSchool(result.School_2);
    teams[0].SetScore(result.FinalSetScore_1, result.SetScore_1);
    teams[1].SetScore(result.FinalSetScore_2, result.SetScore_2);
    // The sets alone decide: 2 to 1 marks the first school as the winner, whatever the points
    // beside them say.
    bool isFirstWon = result.SetScore_1 > result.SetScore_2;
    teams[0].ShowResult(isFirstWon);
    teams[1].ShowResult(!isFirstWon);
}

// ---- before it, while it runs, after it ----

void LobbyOnAirGame::TimeCheck() {
    const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
    if (!_game || !info) return;
    DateTime now = InfoManager::Now();
    if (now < _startDate) {
        // The very moment of the bets' start still belongs to the day before. ResultsOfBefore and
        // ShowWatchBtn compare with <= too, so list and button change over together.
        bool isOfBefore = now <= OnAirTimes::GetBettingStartTime(*info);
        ShowWatchBtn(isOfBefore ? OnAirShowState::FinishGame : OnAirShowState::Preview);
    } else if (now <= _endDate) {
        ShowWatchBtn(OnAirShowState::Show);
        ShowBroadcast(now);
    } else {
        ShowWatchBtn(OnAirShowState::Lock);
        if (!_isEndSet) ShowEnd();
    }
}

void LobbyOnAirGame::ShowBroadcast(DateTime now) {
    const BattleEntry::Notices* notices = BattleReplayManager::Now().GetOnAirGameData(_game->GameId);
    // Null until the replay's data is there, which CoDownload fetches some seconds after the
    // start; the score stays as it was until then.
    if (!notices) return;
    _live.Follow(*notices, (now - _startDate).TotalSeconds());
    for (size_t i = 0; i < 2; i++) teams[int(i)].SetScore(_live.Points[i], _live.Sets[i]);
}

void LobbyOnAirGame::ShowEnd() {
    const OnAirGameResult* result = LobbyOnAirManager::GetGameResult(_game->GameId);
    // Stays false while the result is missing, so the next TimeCheck looks again. Once it is
    // found, ShowEnd isn't called again for this match, which keeps NoteEnd to a single call.
    _isEndSet = result != nullptr;
    if (!result) {
        for (OnAirTeam& team : teams) team.ClearScore();
        return;
    }
    ShowResult(*result);
    NoteEnd(*result);
}

// ---- its button ----

void LobbyOnAirGame::ShowWatchBtn(OnAirShowState state) {
    // exchange stores the new state and hands back the old one. Equal states leave here, so the
    // check each second doesn't set the button again.
    if (std::exchange(_showState, state) == state) return;
    const ResponseOnAirGetInfo& info = *OnAirTimes::CurrentOnAirInfo();
    bool isUsable = state == OnAirShowState::Show || state == OnAirShowState::Preview;
    // FinishGame and Lock look alike here, but _showState keeps them apart for the toast in
    // ClickWatch.
    if (!isUsable && InfoManager::Now() <= OnAirTimes::GetBettingStartTime(info))
        return ShowOpening(*watchButton, LanguageKey::Watch, OnAirTimes::GetCurrentStartGameDate(info));
    bool isPreview = state == OnAirShowState::Preview;
    watchButton->Set(
        LanguageManager::GetText(isPreview ? LanguageKey::OnAirPreviewCheck1 : LanguageKey::Watch),
        isPreview  ? "kit/icon account-multiple/F00E"
        : isUsable ? "kit/icon eye/F208"
                   : "kit/icon lock/F33E");
    watchButton->SetStyle(isUsable ? "sky button" : "grey button");
}

void LobbyOnAirGame::ShowOpening(PickButton& button, LanguageKey use, DateTime time) {
    // A time of today reads "18:30"; one of another day has its month and day before it.
    bool isToday = time.Date() == InfoManager::Now().Date();
    button.SetStyle("tag");
    button.Set(LanguageManager::GetText(use) + " " + time.Format(isToday ? "HH:mm" : "MM/dd HH:mm"),
               "kit/glyph clock-outline/F150");
}

void LobbyOnAirGame::ClickWatch() {
    // Goes by the state last drawn, not by the clock, so a press does what the button showed.
    switch (_showState) {
        case OnAirShowState::None: return;
        case OnAirShowState::FinishGame:
            return FrontUiManager::ShowToast(LanguageKey::OnAirShowLockGameFinish);
        case OnAirShowState::Lock: return FrontUiManager::ShowToast(LanguageKey::OnAirShowLock);
        case OnAirShowState::Preview: return OpenPreview();
        case OnAirShowState::Show:
            // Ends the fetching of all the day's matches, not of this one alone; CoEnter starts it
            // again after the next CurrentRefresh.
            _manager->StopDownloads();
            return BattleReplayManager::Now().ShowOnAir(_game->GameId);
    }
}

void LobbyOnAirGame::OpenPreview() {
    const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
    if (!info || !info->Season) return;
    BattleReplayManager::Now().OnAirPreviewDataCheck(info->Season->SeasonId, _game->GameId,
                                                     Bound(this, &LobbyOnAirGame::ShowPreviewData));
}

// A refusal was told.
void LobbyOnAirGame::ShowPreviewData(int32_t error) {
    // The answer comes later, when SetGame may have left this panel without a match.
    if (error || !_game) return;
    SceneLobbyOnAirPreviewArg arg{_game->GameId, _game->School_1, _game->School_2};
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyOnAirPreview, arg);
}

}  // namespace vyr
