// What is offered for some time only: draws, packages, events, hot times. The server's schedule document
// tells them as rows that bear the fields of their records, and when each one runs:
//
//   <Gacha Id="2" ClassId="2" Priority="90" Every="28" From="0" For="14"/>
//
// That draw opens every 28 days for 14 days. The days are counted from a Monday, so with multiples of 7 the
// periods begin on the same day of the week. Without Every it is always open.
#pragma once
#include "core/common/Collections.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"

namespace vyr {

class Peer;

class Schedules {
  public:
    Schedules();  // reads the document

    // Of each row of this kind the period that runs then, or else the next one.
    template <class S>  // S: PackageScheduleInstance
    List<std::shared_ptr<S>> Get(DateTime now) const {
        List<std::shared_ptr<S>> schedules(Present);
        for (XElement row : _document.Elements(RowName(static_cast<S*>(nullptr))))
            schedules.push_back(Make<S>(row, now));
        return schedules;
    }

    // Those that run then.
    template <class S>
    std::vector<std::shared_ptr<S>> GetOpen(DateTime now) const {
        std::vector<std::shared_ptr<S>> open;
        for (const std::shared_ptr<S>& schedule : Get<S>(now)) {
            if (schedule->StartDate <= now && now <= schedule->EndDate) open.push_back(schedule);
        }
        return open;
    }

    // The one with this id, if it runs then.
    template <class S>
    std::shared_ptr<S> FindOpen(uint32_t id, DateTime now) const {
        for (const std::shared_ptr<S>& schedule : GetOpen<S>(now)) {
            if (IdOf(*schedule) == id) return schedule;
        }
        return nullptr;
    }

    struct Period {
        DateTime Start;
        DateTime End;
        int32_t Number = 0;  // of the periods of its row
    };
    static Period GetPeriod(XElement row, DateTime now);

    // What comes again gets another id each time.
    static uint32_t IdOfPeriod(uint32_t id, int32_t period) {
        constexpr uint32_t maxPeriods = 10000;
        return id * maxPeriods + static_cast<uint32_t>(period);
    }

    // Sends all that a game does not ask for: after the login, and when a day begins.
    void Tell(Peer& peer, DateTime now) const;

  private:
    std::vector<std::shared_ptr<IScheduleInstance>> GetForLogin(DateTime now) const;

#define ROW(Kind) \
    static const char* RowName(const Kind##ScheduleInstance*) { return #Kind; }
    ROW(ActEvent)
    ROW(AttendanceEvent)
    ROW(AttendanceTimeReward)
    ROW(BundlePackage)
    ROW(DropEvent)
    ROW(EventStage)
    ROW(Gacha)
    ROW(GoodsMake)
    ROW(MiniGachaGame)
    ROW(Package)
    ROW(QuestMissionEvent)
    ROW(RealPvpHotTime)
    ROW(StoreEvent)
    ROW(TitleImage)
#undef ROW

    template <class S>
    static uint32_t IdOf(const S& schedule) {
        if constexpr (requires { schedule.ScheduleId; })
            return schedule.ScheduleId;
        else if constexpr (requires { schedule.PackageId; })
            return static_cast<uint32_t>(schedule.PackageId);
        else if constexpr (requires { schedule.HotTimeId; })
            return schedule.HotTimeId;
        else
            return schedule.Id;
    }

    // What players do in a period is kept under its number, so each one gets its own. A package keeps its
    // number and counts the purchases anew.
    template <class S>
    static void SetId(S& schedule, uint32_t id, int32_t period) {
        uint32_t periodId = IdOfPeriod(id, period);
        if constexpr (requires { schedule.ScheduleId; }) {
            schedule.ScheduleId = periodId;
        } else if constexpr (requires { schedule.PackageId; }) {
            schedule.PackageId = static_cast<int32_t>(id);
            schedule.BuyVer = period;
        } else if constexpr (requires { schedule.HotTimeId; }) {
            schedule.HotTimeId = static_cast<uint8_t>(id);
        } else {
            schedule.Id = periodId;
        }
    }

    template <class S>
    static std::shared_ptr<S> Make(XElement row, DateTime now) {
        auto schedule = std::make_shared<S>();
        ReadFields(row, [&](FieldVisitor& visitor) { schedule->VisitFields(visitor); });
        Period period = GetPeriod(row, now);
        schedule->StartDate = period.Start;
        schedule->EndDate = period.End;
        if constexpr (requires { schedule->LimitDate; }) schedule->LimitDate = period.End + GetLateTime(row);
        SetId(*schedule, GetId(row), period.Number);
        return schedule;
    }

    static void ReadFields(XElement row, const std::function<void(FieldVisitor&)>& visit);
    static TimeSpan GetLateTime(XElement row);
    static uint32_t GetId(XElement row);

    XCategory _document;
};

}  // namespace vyr
