// The schedules of the local server: whatever the day, something of each kind is on, or soon will be.
#include "server/Schedules.h"

#include <gmock/gmock.h>

#include "LoadedLeague.h"
#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/tables/ActEventInfo.h"
#include "data/tables/AttendanceRewardInfo.h"
#include "data/tables/BundlePackageInfo.h"
#include "data/tables/EventStageInfo.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/GoodsMakeInfo.h"
#include "data/tables/PackageInfo.h"
#include "data/tables/QuestMissionEventInfo.h"
#include "data/tables/TitleImgScheduleInfo.h"

using namespace vyr;

namespace {

class SchedulesTest : public LoadedLeague {
  protected:
    // The number of days that nothing of this kind runs, at most.
    template <class S>
    void ExpectGap(int32_t mostDays) {
        // Walks through 2026 at noon and counts closed days in a row; a day with something on sets
        // the count back to 0. With mostDays at 1, a single closed day passes and a second one
        // right after it fails. The ASSERT leaves this helper only, so the test goes on with its
        // next kind.
        int32_t gap = 0;
        for (DateTime day(2026, 1, 1, 12); day < DateTime(2027, 1, 1); day = day.AddDays(1)) {
            bool isOpen = false;
            // Get also gives schedules that have not begun or that only wait for their last
            // rewards, so their presence alone does not mean that something is on.
            for (const auto& schedule : schedules.Get<S>(day))
                isOpen |= schedule->StartDate <= day && day <= schedule->EndDate;
            gap = isOpen ? 0 : gap + 1;
            ASSERT_LE(gap, mostDays) << typeid(S).name() << day.ToString();
        }
    }

    template <class S, class Rows>
    void ExpectRows(const Rows& rows, int32_t S::*classId) {
        // A kind with no schedule at this moment passes without any check.
        for (const auto& schedule : schedules.Get<S>(now))
            EXPECT_TRUE(rows.Find((*schedule).*classId)) << typeid(S).name() << (*schedule).*classId;
    }

    const DateTime now{2026, 12, 31, 18};
    const Schedules schedules;
};

TEST_F(SchedulesTest, SomethingOfEachKindIsOnOrSoonWillBe) {
    ExpectGap<GachaScheduleInstance>(0);
    ExpectGap<PackageScheduleInstance>(0);
    ExpectGap<GoodsMakeScheduleInstance>(0);
    ExpectGap<RealPvpHotTimeScheduleInstance>(0);
    ExpectGap<BundlePackageScheduleInstance>(1);
    ExpectGap<EventStageScheduleInstance>(1);
    ExpectGap<MiniGachaGameScheduleInstance>(1);
    ExpectGap<AttendanceEventScheduleInstance>(0);
    ExpectGap<ActEventScheduleInstance>(3);
    ExpectGap<StoreEventScheduleInstance>(4);
    ExpectGap<AttendanceTimeRewardScheduleInstance>(5);
    ExpectGap<QuestMissionEventScheduleInstance>(7);
    ExpectGap<TitleImageScheduleInstance>(21);
    // Runs from midnight of 31 December to midnight of 7 January, thus over eight days and every
    // weekday. Drop events can depend on the weekday as well, so IsOnSchedule decides here rather
    // than a comparison of dates.
    for (DateTime day = now.Date(); day < now.AddDays(7); day = day.AddDays(1)) {
        EXPECT_TRUE(std::ranges::any_of(schedules.Get<DropEventScheduleInstance>(day),
                                        [&](const auto& event) { return event->IsOnSchedule(day); }));
    }
    // front() is read only when the check fails, and then there is a line to read.
    EXPECT_TRUE(Log::Lines().empty()) << Log::Lines().front().Text;
}

TEST_F(SchedulesTest, EachOneLeadsToARowOfItsTable) {
    ExpectRows(InfoManager::GachaInfos(), &GachaScheduleInstance::ClassId);
    ExpectRows(InfoManager::PackageInfos(), &PackageScheduleInstance::PackageClassId);
    ExpectRows(InfoManager::BundlePackageInfos(), &BundlePackageScheduleInstance::BundlePackageClassId);
    ExpectRows(InfoManager::ActEventInfo(), &ActEventScheduleInstance::ActEventClassId);
    ExpectRows(InfoManager::EventStageInfos(), &EventStageScheduleInstance::EventStageClassId);
    ExpectRows(InfoManager::QuestMissionEventInfos(), &QuestMissionEventScheduleInstance::EventIndex);
    ExpectRows(InfoManager::GoodMakeInfos(), &GoodsMakeScheduleInstance::GoodsMakeClassId);
    ExpectRows(InfoManager::AttendanceRewardInfos(), &AttendanceEventScheduleInstance::AttendanceIndex);
}

TEST_F(SchedulesTest, PeriodsFollowEachOther) {
    auto event = [&](DateTime day) { return schedules.Get<QuestMissionEventScheduleInstance>(day).front(); };
    auto first = event({2001, 1, 1});
    EXPECT_EQ(first->StartDate, DateTime(2001, 1, 4));
    EXPECT_EQ(first->EndDate, DateTime(2001, 1, 10, 23, 59, 59));
    // It runs for seven days, keeps its rewards for three more and returns 14 days after its
    // start. From 11 to 17 January nothing of it is on, which makes the seven days that the gap
    // test allows.
    EXPECT_EQ(first->LimitDate, first->EndDate.AddDays(3));
    // It is told until its last rewards are gone.
    EXPECT_EQ(event(first->LimitDate)->ScheduleId, first->ScheduleId);
    // A second past the limit, on 14 January, Get already tells of the one that starts on the
    // 18th.
    auto next = event(first->LimitDate.AddSeconds(1));
    EXPECT_EQ(next->StartDate, first->StartDate.AddDays(14));
    EXPECT_NE(next->ScheduleId, first->ScheduleId);

    // FindOpen is stricter than Get: it gives nothing before the start, and nothing at the limit,
    // where Get still tells of the event.
    EXPECT_FALSE(schedules.FindOpen<QuestMissionEventScheduleInstance>(first->ScheduleId, {2001, 1, 3}));
    EXPECT_TRUE(schedules.FindOpen<QuestMissionEventScheduleInstance>(first->ScheduleId, {2001, 1, 4}));
    EXPECT_FALSE(schedules.FindOpen<QuestMissionEventScheduleInstance>(first->ScheduleId, first->LimitDate));

    // A package keeps its number: what was bought of it is counted anew.
    auto package = [&](DateTime day) { return schedules.Get<PackageScheduleInstance>(day)[2]; };
    // The same place in the list is compared a month apart, so this relies on the packages keeping
    // their order.
    EXPECT_EQ(package({2001, 1, 1})->PackageId, package({2001, 2, 1})->PackageId);
    EXPECT_NE(package({2001, 1, 1})->BuyVer, package({2001, 2, 1})->BuyVer);
}

TEST_F(SchedulesTest, FieldsStandInTheDocument) {
    auto drops = schedules.Get<DropEventScheduleInstance>(now).front();
    EXPECT_EQ(drops->Mode, DropEventScheduleInstance::ModeType::Stage);
    // Guards the index below, since a shorter list would be read past its end.
    ASSERT_EQ(drops->DropBonusList.size(), 3U);
    EXPECT_EQ(drops->DropBonusList[2]->RewardType, GoodType::StackItem);
    EXPECT_EQ(drops->DropBonusList[2]->RewardValue, 103);
    EXPECT_TRUE(drops->IsMatchingDay(DayOfWeek::Sunday));
    EXPECT_FALSE(drops->IsMatchingDay(DayOfWeek::Tuesday));
    EXPECT_EQ(schedules.Get<RealPvpHotTimeScheduleInstance>(now).back()->StartTime, TimeSpan(19, 0, 0));
    EXPECT_TRUE(schedules.Get<GachaScheduleInstance>(now).front()->OneDayFree);
}

}  // namespace
