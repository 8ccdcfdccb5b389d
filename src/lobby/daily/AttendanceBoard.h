// The days that a player has come, with a reward for each: the board of the month, and those of events. The
// popup takes what waits on one after the other.
#pragma once
#include "client/Gains.h"
#include "data/enums/ResultCode.h"
#include "lobby/daily/AttendanceDay.h"

namespace engine {
class Grid;
class Label;
class Panel;
class ScrollView;
class Sprite;
}  // namespace engine

namespace vyr {

struct AttendanceInstance;

class AttendanceBoard : public Component {
  public:
    // As the player's record has it now. Schedule 0 is the month's.
    void Show(uint32_t scheduleId);
    Routine CoTakeDays();  // until the last stamp has dried
    Gains TakeGains() { return std::exchange(_gains, {}); }

    static std::shared_ptr<AttendanceInstance> FindRecord(uint32_t scheduleId);
    static bool IsDayWaiting(uint32_t scheduleId);

    void OnEnable() override { ShowStamp(); }

  private:
    bool IsOfEvent() const { return _scheduleId != 0; }
    void ShowDays();
    void TakeDaysFrom(std::vector<Ref<AttendanceDay>>& made, size_t count);
    void ShowEvent();
    void ShowDay(size_t index, AttendanceDayState state);
    AttendanceDayState StateOf(size_t index) const;
    Routine CoTurnOver();
    void ShowStamp();
    Routine CoAllComplete();
    void ResultTake(const Gains& gains);
    void RefusedTake(ResultCode code);

    uint32_t _scheduleId = 0;
    std::vector<Ref<AttendanceDay>> _days;  // those that show
    std::vector<Ref<AttendanceDay>> _monthDays, _eventDays;
    Gains _gains;
    RoutineHandle _allComplete;
    bool _isAsking = false, _wasRefused = false;

    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(dayGrid, Inside(scrollView));
    Template<AttendanceDay> NAMED(dayPattern);
    Child<Object> NAMED(eventObj, StartsOff);
    Child<Sprite> NAMED(eventBgSprite, Inside(eventObj));
    Child<Label> NAMED(eventNameLabel, Inside(eventObj));
    Child<Object> NAMED(periodObj, Inside(eventObj));
    Child<Label> NAMED(eventTimeLabel, Inside(periodObj));
    Child<ScrollView> NAMED(eventScrollView, Inside(eventObj));
    Child<Grid> NAMED(eventGrid, Inside(eventScrollView));
    Template<AttendanceEventDay> NAMED(eventDayPattern);
    Child<AttendanceEventDay> NAMED(finalDay, Inside(eventObj));
    Child<Panel> NAMED(allCompletePanel, StartsOff);  // over a board that has nothing left to give
    Child<Sprite> NAMED(allCompleteStampSprite, Inside(allCompletePanel));
};

}  // namespace vyr
