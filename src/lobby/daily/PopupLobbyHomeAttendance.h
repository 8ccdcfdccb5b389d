// The rewards for coming back: the boards of days, three days in a row, and the time played today. What
// waits on the boards is taken when the popup has opened.
#pragma once
#include "lobby/daily/AttendanceBoard.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class ProgressBar;
}

namespace vyr {

class CommonUnitAnimatorIcon;
class PlayTimeRewards;
class TabRow;

class PopupLobbyHomeAttendance : public PopupBase {
  public:
    struct Values {
        std::function<void()> closed;
        std::function<void()> finished;  // all that waited was taken and shown
    };
    static bool IsAnythingWaiting();  // on a board

    void SetDetail(const Values& values) { _values = values; }
    void InitDetail() override;
    void ShowDetail() override;
    void ShowCompleteDetail() override;
    void CloseDetail() override;

  private:
    void ShowTab(int index);
    void ShowBoard(int index);
    void ShowStreak();
    Routine CoTakeDays();
    void Finish();
    bool TakeStreak();
    void ResultTakeStreak(const Gains& gains);
    void ClickHelp();

    Values _values;
    std::vector<uint32_t> _boards;  // by their schedules; the month's is the first
    Ref<CommonItemIcon> _streakIcon;
    Ref<CommonEffect> _streakGlow;  // while one waits

    Child<CommonUnitAnimatorIcon> NAMED(character);
    Child<TabRow> NAMED(tabs);
    Click NAMED(helpButton, &PopupLobbyHomeAttendance::ClickHelp);
    Click NAMED(closeButton, &PopupLobbyHomeAttendance::Close);

    Child<Object> NAMED(dailyObj);
    Child<ProgressBar> NAMED(streakProgress, Inside(dailyObj));
    Children<Label> NAMED(streakLabels, 3, Inside(dailyObj));
    Child<Label> NAMED(streakProgressLabel, Inside(dailyObj));
    Child<Object> NAMED(streakIconObj, Inside(dailyObj));
    Child<TabRow> NAMED(boardTabs, Inside(dailyObj));
    Child<Label> NAMED(infoLabel, Inside(dailyObj));
    Child<AttendanceBoard> NAMED(board, Inside(dailyObj));

    Child<PlayTimeRewards> NAMED(timeRewards);
};

}  // namespace vyr
