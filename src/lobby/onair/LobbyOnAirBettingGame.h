// The day's main match, on which the player cheers for one of the two schools: how both stand in the season,
// how many cheer for each, and what that brings. Until the bets begin it shows the match of the day before.
#pragma once
#include "lobby/onair/LobbyOnAirGame.h"

namespace engine {
class Label;
}

namespace vyr {

class OnAirBetShare;
struct OnAirBettingInstance;
struct ResponseOnAirBettingGetRate;
struct ResponseOnAirGetInfo;

class LobbyOnAirBettingGame : public LobbyOnAirGame {
  public:
    void Init(LobbyOnAirManager* manager);
    void Refresh();
    void TimeCheck() override;

  private:
    void ShowTeams(const ResponseOnAirGetInfo& info);
    void ShowMyTeam(const ResponseOnAirGetInfo& info);
    void ShowTime(DateTime now);
    void NoteEnd(const OnAirGameResult& result) override;

    void BettingBtnRefresh(const ResponseOnAirGetInfo& info, DateTime now);
    void BetCountRefresh(const ResponseOnAirGetInfo& info, DateTime now);
    void ResultOnAirBettingGetRate(const ResponseOnAirBettingGetRate& answer);

    void ClickBettingBtn(int index);
    void BettingRefresh();
    void ClickSeasonRecordBtn();
    void ClickTestShowBtn();

    // Minutes between two questions for the bets of all players.
    int InfoRefreshMinutesBettingTime = Authored("minutesOfBets", 1);
    int InfoRefreshMinutesNotBettingTime = Authored("minutesWithoutBets", 60);

    DateTime _lastBettingRateRefresh;
    std::optional<int> _winner;  // 0 or 1, when it is over

    Child<Object> NAMED(timeObj);
    Child<Label> NAMED(timeTextLabel, Inside(timeObj));
    Child<Label> NAMED(timeLabel, Inside(timeObj));
    Children<Label> NAMED(schoolRecordLabels, 2);
    Children<Object> NAMED(myTeamObjs, 2, StartsOff);
    Children<OnAirBetShare> NAMED(shares, 2);
    Children<PickButton> NAMED(bettingButtons, 2);
    Click NAMED(seasonRecordButton, &LobbyOnAirBettingGame::ClickSeasonRecordBtn);
    Click NAMED(testShowButton, &LobbyOnAirBettingGame::ClickTestShowBtn);
};

}  // namespace vyr
