// What is offered for some time only, and the boards of attendance.
#include "client/ClientPlayerInstance.h"
#include "client/answers/Answers.h"
#include "data/records/StoreInstances.h"
#include "net/packets/AccountPackets.h"
#include "net/packets/ActEventPackets.h"
#include "net/packets/AttendancePackets.h"
#include "net/packets/DropEventPackets.h"
#include "net/packets/MiniGachaGamePackets.h"

namespace vyr {

namespace {

using Player = ClientPlayerInstance;

// False when it is none of these.
template <class T, class F>
bool Take(const std::shared_ptr<IScheduleInstance>& schedule, F take) {
    // The cast gives null for another type and also for a null schedule, so take runs only with a
    // record of type T, and the result tells the caller whether to go on trying.
    auto typed = std::dynamic_pointer_cast<T>(schedule);
    if (typed) take(typed);
    return typed != nullptr;
}

// Finds out the real type of a schedule and files it with the player. A schedule of a type not
// listed here, or a null one, passes through without effect, so a new kind needs its own line.
void SetSchedule(Player& player, const std::shared_ptr<IScheduleInstance>& one) {
    // The chain stops at the first type that fits. A package schedule fails three casts, is added
    // by the fourth and is not tried further. If one of these types ever derives from another, the
    // derived one has to stand first, or the base would take its records.
    Take<ActEventScheduleInstance>(one, [&](auto s) { player.AddActEventScheduleList(s); }) ||
        Take<AttendanceEventScheduleInstance>(one,
                                              [&](auto s) { player.UpdateAttendanceEventSchedule(s); }) ||
        Take<EventStageScheduleInstance>(one, [&](auto s) { player.AddEventStageScheduleList(s); }) ||
        Take<PackageScheduleInstance>(one, [&](auto s) { player.AddPackageSchedule(s); }) ||
        Take<BundlePackageScheduleInstance>(one, [&](auto s) { player.UpdateBundlePackageSchedule(s); }) ||
        Take<QuestMissionEventScheduleInstance>(one,
                                                [&](auto s) { player.UpdateQuestMissionEventSchedule(s); }) ||
        Take<RealPvpHotTimeScheduleInstance>(one, [&](auto s) { player.AddRealPvpHotTimeSchedule(s); });
}

void AddAttendance(Answers& all) {
    // The attendance at the login is stored as it comes, even when empty; the later answers keep
    // the held one if they bring none.
    all.On([](const ResponseAccountLoginGetExtra& answer, Player& player) {
        player.SetAttendance(answer.Attendance);
    });
    // The record is that of an event, or of the month.
    all.On([](const ResponseAttendanceTakeReward& answer, Player& player) {
        // The event has to be tried first. Its record is held by the same kind of pointer as the
        // monthly one, so with the order turned round it would replace the attendance of the
        // month.
        if (auto event = std::dynamic_pointer_cast<AttendanceEventInstance>(answer.Attendance))
            player.UpdateAttendanceEvent(event);
        else if (answer.Attendance)
            player.SetAttendance(answer.Attendance);
    });
    all.On([](const ResponseAttendanceTakeContinueReward& answer, Player& player) {
        if (answer.Attendance) player.SetAttendance(answer.Attendance);
    });
    all.On([](const ResponseAttendanceTakeTimeReward& answer, Player& player) {
        // Only this one field is taken over; the rest of the daily record stays as it is, and so
        // does the pointer to it.
        if (answer.PlayerDaily && player.DailyProperty)
            player.DailyProperty->PlayingReward = answer.PlayerDaily->PlayingReward;
    });
    all.Push([](const ResponseAttendanceTimeRewardSchedule& push, Player& player) {
        for (const auto& schedule : push.Schedules) player.UpdateAttendanceTimeRewardSchedule(schedule);
    });
}

}  // namespace

// Entry point for all that runs for a time. Schedules of mixed types come in one packet and are
// sorted out by SetSchedule, while drop events and the small gacha game have packets of their own.
void AddEventAnswers(Answers& all) {
    AddAttendance(all);
    all.Push([](const ResponseAccountLoginGetSchedule& page, Player& player) {
        for (const auto& schedule : page.Schedules) SetSchedule(player, schedule);
    });
    all.On([](const ResponseActEventGetMyInfo& answer, Player& player) {
        if (answer.ActEvent) player.AddActEventList(answer.ActEvent);
    });
    all.Push([](const ResponseDropEventInfo& push, Player& player) {
        // The push replaces the whole list, so events it no longer names disappear, and an empty
        // push leaves none.
        player.DropEventScheduleList.Clear();
        for (const auto& schedule : push.DropEventSchedules) player.UpdateDropEventSchedule(schedule);
    });
    all.Push([](const ResponseMiniGachaGameAddPoint& push, Player& player) {
        player.SetMiniGachaPoint(push.MiniGachaPoint);
    });
    all.Push([](const ResponseMiniGachaGameGetSchedule& push, Player& player) {
        // Nothing is cleared before, so a schedule that is missing from the push stays with the
        // player.
        for (const auto& schedule : push.Schedules) player.UpdateMiniGachaGameSchedule(schedule);
    });
    all.On([](const ResponseMiniGachaGameGetMine& answer, Player& player) {
        // An empty game is stored too, while the answer to a play below changes the game only if
        // it brings one.
        player.SetMiniGachaGame(answer.MiniGame);
    });
    all.On([](const ResponseMiniGachaGamePlay& answer, Player& player) {
        if (answer.MiniGame) player.SetMiniGachaGame(answer.MiniGame);
    });
}

}  // namespace vyr
