/*
 * Shows an attendance record as a row of days and takes the rewards that wait on it. Show picks
 * the record by schedule and builds the days from its reward steps; month and event boards keep
 * separate pools of day objects, while _days lists those on show. CoTakeDays asks the server,
 * waits on _isAsking, which both answers clear, and then stamps the days. It works on the days
 * that Show has laid out, so Show must come first. The gains stay here until TakeGains moves them
 * out.
 */
#include "lobby/daily/AttendanceBoard.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/EventInstances.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/AttendanceRewardInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Scene.h"
#include "engine/Tween.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "net/packets/AttendancePackets.h"
#include "ui/SoundManager.h"

COMPONENT(vyr::AttendanceBoard)

namespace vyr {

namespace {

constexpr size_t DaysInLine = 10;
constexpr int32_t MainDays = 5;  // every fifth one

const std::vector<RewardGoodFixed>& StepsOf(const AttendanceInstance& record) {
    return InfoManager::AttendanceRewardInfos().At(record.ClassId)->RewardSteps;
}

}  // namespace

// That of an event may come before its schedule, or outlive it.
std::shared_ptr<AttendanceInstance> AttendanceBoard::FindRecord(uint32_t scheduleId) {
    if (scheduleId == 0) return MyPlayer()->Attendance;
    const auto* event = MyPlayer()->AttendanceEventList.Find(scheduleId);
    return event && MyPlayer()->AttendanceEventScheduleList.Contains(scheduleId) ? *event : nullptr;
}

bool AttendanceBoard::IsDayWaiting(uint32_t scheduleId) {
    std::shared_ptr<AttendanceInstance> record = FindRecord(scheduleId);
    // RewardStep counts the days taken and Progress the days reached, capped by the length of the
    // board. With 25 steps, progress 7 and 5 taken, days wait; with 25 taken, none do, however far
    // progress goes.
    return record && record->RewardStep < std::min<size_t>(record->Progress, StepsOf(*record).size());
}

void AttendanceBoard::Show(uint32_t scheduleId) {
    // Set before the board goes on, since OnEnable runs ShowStamp, which looks the record up by
    // it.
    _scheduleId = scheduleId;
    On();
    ShowDays();
    scrollView->ResetPosition();
    ShowStamp();
}

void AttendanceBoard::ShowStamp() {
    // The old routine is stopped first, so two of them never swap the sprite at once and a board
    // that is not complete keeps no stamp.
    _allComplete.Stop();
    allCompletePanel->Off();
    std::shared_ptr<AttendanceInstance> record = FindRecord(_scheduleId);
    bool isComplete = record && record->RewardStep >= StepsOf(*record).size();
    if (isComplete && IsActive()) StartRoutine(_allComplete, CoAllComplete());
}

// The stamp moves for as long as the board shows.
Routine AttendanceBoard::CoAllComplete() {
    allCompletePanel->On();
    for (bool isFirst = true;; isFirst = !isFirst) {
        allCompleteStampSprite->SetName(isFirst ? "Attnedance_Stamp_1" : "Attnedance_Stamp_2");
        co_await Seconds(0.4f);
    }
}

static std::string PeriodOf(const AttendanceEventScheduleInstance& schedule) {
    constexpr std::string_view form = "yyyy/MM/dd HH:mm";
    return LanguageManager::GetText(LanguageKey::EventAttendanceTimeText) + ": " +
           schedule.StartDate.Format(form) + " ~ " + schedule.EndDate.Format(form);
}

// The record must exist. With 3 days taken and progress 5, indexes 0 to 2 are Taken, 3 and 4
// Waiting, and those from 5 on Later.
AttendanceDayState AttendanceBoard::StateOf(size_t index) const {
    const AttendanceInstance& record = *FindRecord(_scheduleId);
    if (index < record.RewardStep) return AttendanceDayState::Taken;
    return index < record.Progress ? AttendanceDayState::Waiting : AttendanceDayState::Later;
}

void AttendanceBoard::ShowDays() {
    std::shared_ptr<AttendanceInstance> record = FindRecord(_scheduleId);
    size_t count = record ? StepsOf(*record).size() : 0;
    bool isEvent = IsOfEvent() && count > 0;
    scrollView->SetActive(!isEvent);
    eventObj->SetActive(isEvent);
    if (isEvent) {
        // The last day of an event has its own larger object outside the grid, so the grid gets
        // one day fewer. Appending finalDay makes _days as long as the reward steps again, which
        // ShowDay needs for its index.
        TakeDaysFrom(_eventDays, count - 1);
        _days.push_back(finalDay.Get());
        ShowEvent();
    } else {
        TakeDaysFrom(_monthDays, count);
    }
    for (size_t i = 0; i < count; i++) ShowDay(i, StateOf(i));
}

// The pool only grows: missing days are made, surplus ones are switched off and kept for a longer
// board. _days is replaced by the first count entries.
void AttendanceBoard::TakeDaysFrom(std::vector<Ref<AttendanceDay>>& made, size_t count) {
    Grid& grid = IsOfEvent() ? *eventGrid : *dayGrid;
    while (made.size() < count) {
        AttendanceDay* day = IsOfEvent() ? MakeInstance(eventDayPattern.Get(), grid.GetObject())
                                         : MakeInstance(dayPattern.Get(), grid.GetObject());
        made.push_back(day);
    }
    for (size_t i = 0; i < made.size(); i++) made[i]->SetActive(i < count);
    _days.assign(made.begin(), made.begin() + static_cast<std::ptrdiff_t>(count));
    // Done after the days are switched on or off; ShowEvent then measures their positions to
    // scroll.
    grid.Reposition();
}

// The last two days before today are seen, too.
void AttendanceBoard::ShowEvent() {
    const AttendanceInstance& record = *FindRecord(_scheduleId);
    eventBgSprite->SetName("AttendanceEventBg/attendanceeventbg_" + std::to_string(record.ClassId));
    eventNameLabel->SetText(
        LanguageManager::GetTypeText(LanguageManager::LanguageType::AttendanceRewardName, record.ClassId));
    constexpr int32_t YearDays = 365;  // what takes longer is always there
    const AttendanceEventScheduleInstance& schedule = *MyPlayer()->AttendanceEventScheduleList.At(_scheduleId);
    periodObj->SetActive((schedule.EndDate - schedule.StartDate).Days() <= YearDays);
    eventTimeLabel->SetText(PeriodOf(schedule));
    constexpr float LastIsLarger = 1.43f;
    finalDay->GetObject()->SetLocalScale({LastIsLarger, LastIsLarger, 1});
    auto placeOf = [&](size_t day) { return _days[day]->GetObject()->LocalPosition().x; };
    // With 15 days and progress 10 this gives 7, the index of day 8, so days 8 and 9 stand before
    // day 10. Progress 2 gives 0, and progress 15 is held at 14 and gives 11. The inner max keeps
    // the upper bound from falling below 3 on a short board, which std::clamp does not allow.
    size_t first = std::clamp<size_t>(record.Progress, 3, std::max<size_t>(3, _days.size() - 1)) - 3;
    eventScrollView->Stop();
    eventScrollView->ResetPosition();
    eventScrollView->MoveBy({placeOf(0) - placeOf(first), 0, 0});
    eventScrollView->Restrict();
}

void AttendanceBoard::ShowDay(size_t index, AttendanceDayState state) {
    const AttendanceInstance& record = *FindRecord(_scheduleId);
    const auto& steps = StepsOf(record);
    int32_t day = static_cast<int32_t>(index) + 1;
    bool isEvent = IsOfEvent();
    std::string caption = isEvent ? LanguageManager::GetText(LanguageKey::EventAttendanceDayCount, day)
                                  : FormatText("{0:00}", day);
    // An event stresses only its last day, a month the days 5, 10, 15 and so on.
    bool isMain = isEvent ? index + 1 == steps.size() : day % MainDays == 0;
    _days[index]->Set(day, caption, isMain, isEvent && day == record.Progress, state, steps[index]);
}

// ---- taking ----

Routine AttendanceBoard::CoTakeDays() {
    std::shared_ptr<AttendanceInstance> before = FindRecord(_scheduleId);
    // Read before the request, so the stamps do not depend on what the answer does to the record.
    // With 3 taken and progress 5, the order names step 5 and the days at indexes 3 and 4 are
    // stamped.
    size_t first = before->RewardStep, last = std::min<size_t>(before->Progress, StepsOf(*before).size());
    RequestAttendanceTakeReward order;
    order.EventScheduleId = _scheduleId;
    order.NextRewardStep = static_cast<uint8_t>(last);
    // Both flags are set before asking, so an answer that comes at once is not overwritten and the
    // wait below still ends.
    _isAsking = true;
    _wasRefused = false;
    Ask(this, order, &AttendanceBoard::ResultTake, &AttendanceBoard::RefusedTake);
    while (_isAsking) co_await NextFrame();
    if (_wasRefused) co_return;
    // Only the month's board turns over, and only when its first reward is being taken.
    if (first == 0 && _scheduleId == 0) co_await CoTurnOver();
    co_await Seconds(0.15f);
    for (size_t i = first; i < last && i < _days.size(); i++) _days[i]->Stamp();
    co_await Seconds(0.8f);
}

// A new board turns its days over, one diagonal after the other.
Routine AttendanceBoard::CoTurnOver() {
    constexpr float turn = 0.1f;
    size_t lines = _days.size() / DaysInLine + 1;
    SoundManager::PlaySfxSound(ExceptionSfxType::UiAttendanceShuffle);
    for (size_t diagonal = 0; diagonal < DaysInLine + lines; diagonal++) {
        for (size_t i = 0; i < _days.size(); i++) {
            if (i % DaysInLine + i / DaysInLine != diagonal) continue;
            Object* day = _days[i]->GetObject();
            // The day is made flat first, so that the tween opens it from nothing to full width.
            day->SetLocalScale({0, 1, 1});
            TweenScaleX(day, 1, turn);
        }
        // Half a turn passes between diagonals, so each starts while the one before it is still
        // opening.
        co_await Seconds(turn / 2);
    }
}

void AttendanceBoard::ResultTake(const Gains& gains) {
    _gains = gains;
    // Cleared last, as this lets CoTakeDays go on.
    _isAsking = false;
}

// The next board has its turn.
void AttendanceBoard::RefusedTake(ResultCode code) {
    // Set before the wait can end, since CoTakeDays reads it right after. The wait ends in the
    // callback given to ShowRefusal, which first tests whether the board still exists.
    _wasRefused = true;
    ShowRefusal(code, [life = Ref<AttendanceBoard>(this)] {
        if (life) life->_isAsking = false;
    });
}

}  // namespace vyr
