/*
 * Shows the match with its teams, times and bets, and lets the player bet on one side. Refresh
 * sets everything up from the current info, and TimeCheck then brings the clock, the buttons and
 * the bet counts up to date. While results of the match before are held, the teams' records and
 * the bet counts are those of that match. Clearing _lastBettingRateRefresh is how the other
 * methods ask for new counts at the next TimeCheck. Sides are 1 and 2 in the data but 0 and 1 as
 * indexes of buttons and of _winner.
 */
#include "lobby/onair/LobbyOnAirBettingGame.h"

#include "client/Ask.h"
#include "client/rules/OnAirTimes.h"
#include "client/rules/TimeTexts.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/ServerInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/onair/LobbyOnAirManager.h"
#include "lobby/onair/OnAirTeam.h"
#include "lobby/onair/bets/OnAirBetShare.h"
#include "lobby/onair/bets/PopupOnAirBetting.h"
#include "lobby/onair/records/OnAirStandings.h"
#include "lobby/onair/records/PopupOnAirSeasonRecord.h"
#include "match/play/BattleReplayManager.h"
#include "net/packets/OnAirPackets.h"
#include "net/web/OnAirMessages.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/PickButton.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyOnAirBettingGame)

namespace vyr {

// Init reads this by the index of the button, so there must not be more buttons than entries.
constexpr AlarmType BettingAlarms[] = {AlarmType::Betting, AlarmType::Betting2};  // of both sides

// The side that he cheers for in today's match, 1 or 2; 0: none yet.
static uint8_t MyTeamOfToday(const ResponseOnAirGetInfo& info) {
    const OnAirBettingInstance* bet = info.Betting.get();
    // A bet of another day or season may still be in the info and must not count for today.
    bool isOfToday = bet && bet->BettingCount != 0 && bet->SeasonId == info.Season->SeasonId &&
                     bet->DayId == info.CurrentDayId;
    return isOfToday ? bet->SelectTeam : 0;
}

void LobbyOnAirBettingGame::Init(LobbyOnAirManager* manager) {
    LobbyOnAirGame::Init(manager);
    for (int i = 0; i < bettingButtons.Count(); i++) {
        bettingButtons[i].Init(i, [this](int index) { ClickBettingBtn(index); });
        NewAlarmManager::GetInstance().Watch(BettingAlarms[i], bettingButtons[i]);
    }
    // Shown on servers of every type but Release.
    testShowButton->SetActive(InfoManager::BuildInfo().ServerType() != ServerInfo::ServerType::Release);
}

// ---- what it shows ----

void LobbyOnAirBettingGame::Refresh() {
    const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
    if (!info || !info->Season || info->Games.empty()) return;
    // Cleared before ShowTeams, which sets it again through NoteEnd when there is a result.
    _winner.reset();
    // Has to come before ShowTeams, which takes the schools from Game().
    SetGame(info->Games.front());
    ShowTeams(*info);
    ShowMyTeam(*info);
    _lastBettingRateRefresh = {};
    TimeCheck();
}

void LobbyOnAirBettingGame::ShowTeams(const ResponseOnAirGetInfo& info) {
    std::array<int32_t, 2> schools{Game()->School_1, Game()->School_2};
    const WebResponseOnAirGetDayResult* before = LobbyOnAirManager::ResultsOfBefore();
    if (before && !before->GameResults.empty()) {
        const OnAirGameResult& result = *before->GameResults[0];
        // The schools of the finished match replace today's, so that the records below belong to
        // the result shown.
        schools = {result.School_1, result.School_2};
        ShowResult(result);
        NoteEnd(result);
    }
    for (size_t i = 0; i < 2; i++)
        schoolRecordLabels[int(i)].SetText(OnAirStandings::GetRecordText(
            BattleReplayManager::Now().OnAirSchoolRecords(), schools[i]));
}

void LobbyOnAirBettingGame::ShowMyTeam(const ResponseOnAirGetInfo& info) {
    uint8_t team = LobbyOnAirManager::ResultsOfBefore() ? 0 : MyTeamOfToday(info);
    // Team 0 matches no index, so both marks go off.
    for (int i = 0; i < myTeamObjs.Count(); i++) myTeamObjs[i].SetActive(team == i + 1);
}

void LobbyOnAirBettingGame::NoteEnd(const OnAirGameResult& result) {
    // Holds an index, not a side: 3 to 1 gives 0, 1 to 3 gives 1. Equal scores leave it empty.
    if (result.SetScore_1 != result.SetScore_2) _winner = result.SetScore_1 > result.SetScore_2 ? 0 : 1;
    _lastBettingRateRefresh = {};  // the prizes are settled
}

void LobbyOnAirBettingGame::TimeCheck() {
    const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
    if (!Game() || !info || !info->Season) return;
    DateTime now = InfoManager::Now();
    LobbyOnAirGame::TimeCheck();
    ShowTime(now);
    BettingBtnRefresh(*info, now);
    BetCountRefresh(*info, now);
}

void LobbyOnAirBettingGame::ShowTime(DateTime now) {
    // The exact start counts as begun, and the exact end as still running.
    bool isBefore = now < StartDate(), isOver = now > EndDate();
    timeTextLabel->SetText(
        isOver ? ""
               : LanguageManager::GetText(!isBefore ? LanguageKey::OnAirStartAfterTimeText
                                          : LobbyOnAirManager::ResultsOfBefore()
                                              ? LanguageKey::OnAirNextMatchText
                                              : LanguageKey::OnAirStartRemainTimeText));
    timeTextLabel->SetActive(!isOver);
    // Counts down to the start, then up from it.
    timeLabel->SetText(isOver ? LanguageManager::GetText(LanguageKey::End)
                              : TimeTexts::GetTimeString(isBefore ? StartDate() - now : now - StartDate()));
    // The texts above may have changed their width.
    LayOutAgain(*timeObj);
}

// ---- cheering ----

void LobbyOnAirBettingGame::BettingBtnRefresh(const ResponseOnAirGetInfo& info, DateTime now) {
    bool isOpen = OnAirTimes::IsBettingTime(info, now);
    uint8_t team = MyTeamOfToday(info);
    for (AlarmType alarm : BettingAlarms) NewAlarmManager::GetInstance().RefreshAlarmType(alarm);
    DateTime start = OnAirTimes::GetBettingStartTime(info);
    for (int i = 0; i < bettingButtons.Count(); i++) {
        PickButton& button = bettingButtons[i];
        // Until betting opens both buttons show the opening time, and the exact start still
        // belongs to that.
        if (now <= start) {
            ShowOpening(button, LanguageKey::Betting, start);
            continue;
        }
        bool isMine = isOpen && team == i + 1;
        // Open with a bet on side 1, the first button is "main button" with the heart and the
        // second is grey without a sign. Open without a bet, both are "sky button". Once betting
        // is closed, both are grey with the lock.
        std::string style = isMine ? "main button" : isOpen && team == 0 ? "sky button" : "grey button";
        std::string sign = isMine ? "kit/icon heart/F2D1" : isOpen ? "" : "kit/icon lock/F33E";
        // A button that already looks right is left alone, since this runs at each TimeCheck.
        bool isShown = button.StyleName() == style && button.pictureSprite->Name() == sign;
        if (isShown && !button.captionLabel->GetText().empty()) continue;
        button.Set(LanguageManager::GetText(isMine ? LanguageKey::MyBettingTeam : LanguageKey::Betting),
                   sign);
        button.SetStyle(style);
    }
}

// Of today, or of the match of before while that is shown. The popup asks by itself.
void LobbyOnAirBettingGame::BetCountRefresh(const ResponseOnAirGetInfo& info, DateTime now) {
    // The interval depends on whether bets can be placed now.
    int minutes = OnAirTimes::IsBettingTime(info, now) ? InfoRefreshMinutesBettingTime
                                                       : InfoRefreshMinutesNotBettingTime;
    bool isDue = InfoManager::IsOld(_lastBettingRateRefresh, 60 * minutes);
    if (!isDue || PopupManager::IsShowPopup(PopupType::OnAirBetting)) return;
    // Noted when asking, not when the answer comes, so the checks in between do not send the same
    // request again.
    _lastBettingRateRefresh = now;
    RequestOnAirBettingGetRate order;
    order.SeasonId = info.Season->SeasonId;
    order.DayId = static_cast<uint8_t>(info.CurrentDayId);
    if (LobbyOnAirManager::ResultsOfBefore()) {
        // Day 5 asks for day 4 of the same season. Day 1 of season 3 becomes day 0 of season 2.
        order.DayId--;
        if (order.DayId == 0) order.SeasonId--;  // the last day of that season
    }
    Ask(this, order, &LobbyOnAirBettingGame::ResultOnAirBettingGetRate);
}

void LobbyOnAirBettingGame::ResultOnAirBettingGetRate(const ResponseOnAirBettingGetRate& answer) {
    // _winner is empty until a result with a winner has been shown.
    OnAirBetShare::Show(shares, {answer.BettingCnt_1, answer.BettingCnt_2}, _winner);
}

void LobbyOnAirBettingGame::ClickBettingBtn(int index) {
    const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
    DateTime now = InfoManager::Now();
    if (!info || !OnAirTimes::IsBettingTime(*info, now)) {
        // Without info or a season the end is unknown, so the player gets the message for locked
        // betting.
        bool isTooLate = info && info->Season && now >= OnAirTimes::GetBettingEndTime(*info);
        return FrontUiManager::ShowToast(isTooLate ? LanguageKey::OnAirBettingTimeEnd
                                                   : LanguageKey::OnAirBettingLock);
    }
    uint8_t side = static_cast<uint8_t>(index + 1), mine = MyTeamOfToday(*info);
    // A bet on one side shuts out the other, while the player's own side opens the popup again.
    if (mine != 0 && mine != side) return FrontUiManager::ShowToast(LanguageKey::OnAirBettingOnlyOneTeam);
    PopupManager::Show<PopupOnAirBetting>(
        {.team = side,
         .refresh = Bound(this, &LobbyOnAirBettingGame::BettingRefresh),
         .supply = Bound(_manager, &LobbyOnAirManager::ClickSupplyBettingGoldBtn)});
    NewAlarmManager::GetInstance().SetBettingCheck(true);
}

void LobbyOnAirBettingGame::BettingRefresh() {
    // TimeCheck does not touch the team marks, so they are renewed here.
    if (const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo()) ShowMyTeam(*info);
    // While the betting popup is open BetCountRefresh returns before it notes a time. The cleared
    // value therefore lasts, and the first check after the popup closes asks for the counts.
    _lastBettingRateRefresh = {};
    TimeCheck();
}

// ---- other ways ----

// Until the first bets of a new season the last one counts.
void LobbyOnAirBettingGame::ClickSeasonRecordBtn() {
    const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
    if (!info || !info->Season) return;
    PopupManager::Show<PopupOnAirSeasonRecord>(
        {.seasonId = OnAirTimes::GetRecordSeasonId(*info, InfoManager::Now())});
}

void LobbyOnAirBettingGame::ClickTestShowBtn() {
    // Without a game there is no id to show, so the click does nothing.
    if (Game()) BattleReplayManager::Now().ShowOnAirTest(Game()->GameId);
}

}  // namespace vyr
