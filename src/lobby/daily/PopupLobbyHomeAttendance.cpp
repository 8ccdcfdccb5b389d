/*
 * Runs the popup with the attendance boards, the streak reward and the tab for played time.
 * InitDetail wires the tabs and icons, and ShowDetail builds the list of boards. Once the popup is
 * open, CoTakeDays goes through that list, takes what waits and shows the gains together. A
 * streak's reward is left to a click on its icon. Two callbacks tell the caller about the end:
 * finished runs after the gains if no streak waits, or else at closing, and closed runs at
 * closing.
 */
#include "lobby/daily/PopupLobbyHomeAttendance.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/InterfaceMarks.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/EventInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/AttendanceInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/daily/PlayTimeRewards.h"
#include "net/packets/AttendancePackets.h"
#include "ui/effect/CommonEffect.h"
#include "ui/figure/CommonUnitAnimatorIcon.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::PopupLobbyHomeAttendance)

namespace vyr {

namespace {

constexpr int DailyTab = 0, TimeTab = 1;
// A streak is three days long, and one request takes at most ten streak rewards.
constexpr int32_t StreakDays = 3, MostStreaksAtOnce = 10;
constexpr int32_t StreakGlow = 90089;  // an effect

// The record is missing when the server refused it at the login.
int32_t WaitingStreaks() {
    const std::shared_ptr<AttendanceInstance>& record = MyPlayer()->Attendance;
    return record ? record->ContinueReward : 0;
}

}  // namespace

// Board 0 is the month's; the others go by the keys of their events. Streak and played time don't
// count here.
bool PopupLobbyHomeAttendance::IsAnythingWaiting() {
    return AttendanceBoard::IsDayWaiting(0) ||
           std::ranges::any_of(MyPlayer()->AttendanceEventList.Keys(), AttendanceBoard::IsDayWaiting);
}

// Handlers are added here and not in ShowDetail, which can run again while the popup is open and
// would add them twice.
void PopupLobbyHomeAttendance::InitDetail() {
    tabs->SetTabs({LanguageManager::GetText(LanguageKey::DailyReward),
                   LanguageManager::GetText(LanguageKey::TimeReward)});
    tabs->Chosen.Add(this, &PopupLobbyHomeAttendance::ShowTab);
    NewAlarmManager::GetInstance().Watch(AlarmType::AttendanceTab, (*tabs)[TimeTab]);
    boardTabs->Chosen.Add(this, &PopupLobbyHomeAttendance::ShowBoard);
    for (int i = 0; i < streakLabels.Count(); i++)
        streakLabels[i].SetText(LanguageManager::GetText(LanguageKey::ContinueDaily, i + 1));
    _streakIcon = MakeIcon<CommonItemIcon>(streakIconObj, 10, 0.45f,
                                           std::function<bool()>([this] { return TakeStreak(); }), false);
    _streakGlow = CommonEffect::Make(streakIconObj, StreakGlow);
    character->Init(5, 1.45f);
}

void PopupLobbyHomeAttendance::ShowDetail() {
    const ClientPlayerInstance& player = *MyPlayer();
    _boards = {0};
    // An event without a record gets no board, so the lookup of its ClassId below finds one.
    for (uint32_t schedule : player.AttendanceEventList.Keys()) {
        if (AttendanceBoard::FindRecord(schedule)) _boards.push_back(schedule);
    }
    std::vector<std::string> names;
    for (uint32_t schedule : _boards) {
        int32_t classId = schedule == 0 ? 1 : AttendanceBoard::FindRecord(schedule)->ClassId;
        names.push_back(LanguageManager::GetTypeText(LanguageType::AttendanceRewardName, classId));
    }
    boardTabs->SetTabs(names);
    boardTabs->SetActive(_boards.size() > 1);

    // Without a known leader the first unit of the list stands in; with no unit either, the figure
    // is left as it is.
    const UnitInfo* leader = InfoManager::UnitInfos().Find(player.LeaderUnitClassId);
    if (!leader && !player.UnitList.empty()) leader = player.UnitList.begin()->second->Info;
    if (leader) character->Set(leader, true);
    ShowStreak();
    NewAlarmManager::GetInstance().RefreshAlarmType(AlarmType::AttendanceTab);  // it comes with the time
    tabs->Select(DailyTab);
    ShowTab(DailyTab);
    ShowBoard(0);
}

void PopupLobbyHomeAttendance::ShowTab(int index) {
    dailyObj->SetActive(index == DailyTab);
    timeRewards->SetActive(index != DailyTab);
    if (index != DailyTab) InterfaceMarks::ShowFirstHelpCheck(HelpType::TimeReward, 0, nullptr);
}

void PopupLobbyHomeAttendance::ShowBoard(int index) {
    uint32_t schedule = _boards.at(static_cast<size_t>(index));
    // An event's record can be gone by the time its tab is chosen. ShowDetail then rebuilds the
    // list and comes back with index 0, which never counts as over, so this goes no deeper.
    bool isOver = schedule != 0 && !AttendanceBoard::FindRecord(schedule);
    if (isOver) return ShowDetail();
    boardTabs->Select(index);
    infoLabel->SetText(schedule == 0 ? LanguageManager::GetText(LanguageKey::DailyRewardInfo) : "");
    board->Show(schedule);
}

// ---- the days ----

void PopupLobbyHomeAttendance::ShowCompleteDetail() { StartRoutine(CoTakeDays()); }

Routine PopupLobbyHomeAttendance::CoTakeDays() {
    Gains gains;
    {
        // Held through the waits of the loop and released at the end of the block, before the
        // reward popup is shown.
        ScreenLock lock;
        // Walks by index, as ShowBoard may rebuild _boards on the way.
        for (size_t i = 0; i < _boards.size(); i++) {
            if (!AttendanceBoard::IsDayWaiting(_boards[i])) continue;
            ShowBoard(static_cast<int>(i));
            co_await board->CoTakeDays();
            gains.AddGoods(board->TakeGains().Goods);
        }
    }
    if (gains.Goods.empty()) InterfaceMarks::ShowFirstHelpCheck(HelpType::Attendance, 0, nullptr);
    // What follows would replace this popup. A streak's reward is taken first, or left by closing it.
    auto next = [this] {
        // With a streak still waiting nothing is reported yet; CloseDetail does it later.
        if (WaitingStreaks() == 0) Finish();
    };
    FrontUiManager::ShowCommonReward(gains, Bound(this, next), PopupRewardType::Attendance);
}

void PopupLobbyHomeAttendance::Finish() {
    // Emptied before the call, so finished runs once although both the reward popup and
    // CloseDetail lead here.
    if (auto finished = std::exchange(_values.finished, nullptr)) finished();
}

// ---- days in a row ----

void PopupLobbyHomeAttendance::ShowStreak() {
    const std::shared_ptr<AttendanceInstance>& known = MyPlayer()->Attendance;
    const AttendanceInstance& record = known ? *known : AttendanceInstance();
    // Counts within the running streak: 3 gives 3, 4 starts again at 1, and 0 stays 0.
    int32_t days = record.ContinueCount == 0 ? 0 : (record.ContinueCount - 1) % StreakDays + 1;
    streakProgress->SetValue(static_cast<float>(days) / StreakDays);
    streakProgressLabel->SetText(std::to_string(days) + "/" + std::to_string(StreakDays));
    for (int i = 0; i < streakLabels.Count(); i++)
        streakLabels[i].SetColor(i < days ? Color{1, 0.83f, 0.36f} : Color{0.7f, 0.75f, 0.85f});
    RewardGoodFixed reward = InfoManager::AttendanceInfo().ContinueReward;
    // Shows the sum of what waits, or a single reward as a preview when none does.
    reward.Count *= std::max<int32_t>(1, record.ContinueReward);
    _streakIcon->Set(reward);

    Object* icon = streakIconObj.Get();
    // ShowStreak runs again after each taking, so the endless tween of the last run is stopped and
    // the scale set back before a new one starts.
    Tween::CancelAll(icon);
    icon->SetLocalScale({1, 1, 1});
    _streakGlow->Hide();
    if (record.ContinueReward == 0) return;
    TweenScale(icon, {1.08f, 1.08f, 1}, 0.4f).ThereAndBack(Tween::Forever);
    _streakGlow->Play();
}

// Otherwise the icon tells what there will be.
bool PopupLobbyHomeAttendance::TakeStreak() {
    int32_t waiting = WaitingStreaks();
    if (waiting == 0) return false;
    RequestAttendanceTakeContinueReward order;
    // With 12 waiting, 10 are asked for and 2 stay for the next click.
    order.TakeCnt = std::min(waiting, MostStreaksAtOnce);
    Ask(this, order, &PopupLobbyHomeAttendance::ResultTakeStreak);
    return true;
}

void PopupLobbyHomeAttendance::ResultTakeStreak(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    ShowStreak();
}

void PopupLobbyHomeAttendance::ClickHelp() {
    FrontUiManager::ShowHelpPopup(tabs->Selected() == DailyTab ? HelpType::Attendance : HelpType::TimeReward);
}

void PopupLobbyHomeAttendance::CloseDetail() {
    Finish();
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

}  // namespace vyr
