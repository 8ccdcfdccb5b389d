/*
 * Shows the rewards for today's played time as steps and lets the player take those that are due.
 * A routine started in OnEnable redraws the panel about once a second, so progress and buttons
 * follow the clock. Refresh compares how many steps the time has reached with how many the daily
 * record says were taken. Both kinds of click end in RequestTake, and its answer redraws at once.
 */
#include "lobby/daily/PlayTimeRewards.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "net/packets/AttendancePackets.h"
#include "ui/effect/RewardBtnGlow.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PlayTimeRewards)

namespace vyr {

namespace {

const std::vector<AttendanceInfo::TimeReward>& Steps() { return InfoManager::AttendanceInfo().TimeRewards; }
// Needs a player; CoCount tests for one before each Refresh.
const PlayerDailyInstance& Day() { return *MyPlayer()->DailyProperty; }
int32_t PlayedSeconds() { return static_cast<int32_t>(Day().GetPlayingSeconds(InfoManager::Now())); }

}  // namespace

void PlayTimeRewards::OnEnable() { StartRoutine(CoCount()); }

Routine PlayTimeRewards::CoCount() {
    while (true) {
        if (MyPlayer()) Refresh();
        co_await RealSeconds(1);
    }
}

// The count also serves as the index of the first step still ahead, so the table must rise by
// NeedMinutes. With steps at 10, 30 and 60 minutes, 2400 seconds give 2.
int32_t PlayTimeRewards::ReachedSteps() const {
    return static_cast<int32_t>(std::ranges::count_if(
        Steps(), [](const auto& step) { return PlayedSeconds() >= step.NeedMinutes * 60; }));
}

void PlayTimeRewards::Refresh() {
    const auto& steps = Steps();
    int32_t seconds = PlayedSeconds(), reached = ReachedSteps(), taken = Day().PlayingReward;
    totalPlayTimeLabel->SetText(LanguageManager::GetText(
        LanguageKey::TodayUserPlayTime,
        TimeTexts::GetTimeStringFormatOne(TimeSpan::FromSeconds(std::max(1, seconds)))));
    int32_t scale = ShowBonus();
    // Rows are made once and kept; later passes only fill them.
    for (size_t i = _steps.size(); i < steps.size(); i++) {
        _steps.push_back(MakeInstance(stepPattern.Get(), stepRow.Get()));
        _steps[i]->Init(static_cast<int32_t>(i), Bound(this, &PlayTimeRewards::ClickStep));
        if (i + 1 == steps.size()) LayOutAgain(*stepRow);
    }
    for (size_t i = 0; i < steps.size(); i++) {
        int32_t index = static_cast<int32_t>(i);
        auto state = index < reached ? AttendanceDayState::Waiting : AttendanceDayState::Later;
        if (index < taken) state = AttendanceDayState::Taken;
        // Progress covers the stretch from the previous threshold: at 2400 seconds the step from
        // 1800 to 3600 stands at a third. The max keeps equal thresholds from dividing by zero.
        int32_t from = i == 0 ? 0 : steps[i - 1].NeedMinutes * 60, to = steps[i].NeedMinutes * 60;
        float progress = static_cast<float>(seconds - from) / static_cast<float>(std::max(1, to - from));
        _steps[i]->Set(steps[i], state, scale, progress);
        // Must follow Set, which writes the same label.
        if (index == reached) _steps[i]->ShowTimeLeft(to - seconds);
    }
    takeAllButton->SetActive(reached > taken);
    RewardBtnGlow::Show(*takeAllButton, reached > taken);
}

// The first schedule running now decides both the label and the scale; 0 means no bonus.
int32_t PlayTimeRewards::ShowBonus() {
    DateTime now = InfoManager::Now();
    for (const auto& [id, schedule] : MyPlayer()->AttendanceTimeRewardScheduleList) {
        if (!TimeTexts::IsInTime(now, schedule->StartDate, schedule->EndDate)) continue;
        bonusLabel->SetText(LanguageManager::GetText(LanguageKey::AttendanceTimeRewardRemain) + ": " +
                            TimeTexts::GetRemainTimeString(schedule->EndDate - now));
        bonusLabel->On();
        return schedule->Scale;
    }
    bonusLabel->Off();
    return 0;
}

void PlayTimeRewards::ClickStep(int32_t index) {
    // Steps go in order: with 1 taken, only index 1 passes, and it asks for a total of 2.
    if (index != Day().PlayingReward)
        return FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::TimeRewardStepError));
    RequestTake(index + 1);
}

void PlayTimeRewards::ClickTakeAll() { RequestTake(ReachedSteps()); }

void PlayTimeRewards::RequestTake(int32_t steps) {
    RequestAttendanceTakeTimeReward order;
    order.NextPlayingReward = static_cast<uint8_t>(steps);
    Ask(this, order, &PlayTimeRewards::ResultTake);
}

void PlayTimeRewards::ResultTake(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    Refresh();
}

}  // namespace vyr
