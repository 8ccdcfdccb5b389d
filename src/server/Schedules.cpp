/*
 * Turns the rows of the schedule document into records with dates that fit the given time. Get in
 * the header makes a record for each row of a kind: RowReader fills the fields from the row,
 * GetPeriod works out the dates, and the number of the period goes into the id or, for packages,
 * into BuyVer. Nothing is remembered between calls, so the same row and time give the same period
 * again. Tell sends a player the kinds that go out unasked.
 */
#include "server/Schedules.h"

#include <cmath>

#include "core/common/XmlDataExtension.h"
#include "net/packets/AccountPackets.h"
#include "net/packets/AttendancePackets.h"
#include "net/packets/DropEventPackets.h"
#include "net/packets/MiniGachaGamePackets.h"
#include "net/packets/StorePackets.h"
#include "server/Peer.h"

namespace vyr {

namespace {

// Fields out of the attributes that bear their names. Those of a list stand in the elements below, one each.
class RowReader : public FieldVisitor {
  public:
    explicit RowReader(XElement row) : _row(row) {}

    bool IsReading() const override { return true; }
    bool Field(std::string_view name) override {
        // Kept as a string of its own because the readers below need a name that ends in a null
        // character, which a string_view doesn't promise. A field without attribute or list
        // returns false.
        _name = name;
        return _row.Attribute(_name.c_str()) || (name.ends_with("List") && _row.FirstElement());
    }
    void Value(bool& value) override { value = GetBool(_row, Name()); }
    void Value(int64_t& value) override { value = GetInt64(_row, Name()); }
    void Value(uint64_t& value) override { value = GetUInt(_row, Name()); }
    void Value(float& value) override { value = GetFloat(_row, Name()); }
    void Value(double& value) override { value = GetDouble(_row, Name()); }
    void Value(Text& value) override { value = GetString(_row, Name()); }
    void Value(DateTime& value) override { value = GetDateTime(_row, Name()); }
    void Value(TimeSpan& value) override { value = GetTimeSpan(_row, Name()); }
    void Value(const EnumTable& table, int64_t& value) override {
        value = GetEnumValue(_row, Name(), value, table);
    }

    // Sets the row aside and leaves _row empty, which tells BeginObject to start with the first
    // element. Only one row can be set aside, so a list within a list's element would overwrite
    // it.
    bool BeginList(bool, size_t& count) override {
        _above = _row;
        _row = XElement();
        count = 0;
        for ([[maybe_unused]] XElement item : _above.Elements()) count++;
        return true;
    }
    void EndList() override { _row = _above; }
    // Steps to the next element of the list, or to the first if none was read yet.
    bool BeginObject(bool) override {
        _row = _row ? _row.NextElement() : _above.FirstElement();
        return true;
    }
    // _row has to stay on the element just read, because the next BeginObject goes on from there.
    void EndObject() override {}
    bool BeginMap(bool, size_t&) override { return false; }
    void Key(std::string&) override {}
    void EndMap() override {}

  private:
    const char* Name() const { return _name.c_str(); }

    XElement _row;
    XElement _above;  // whose list is being read
    std::string _name;
};

// Day 0 for all rows. Moving it would shift every repeated period and change the numbers that go
// into the ids.
const DateTime firstMonday(2001, 1, 1);
constexpr int32_t yearsOfPermanentOnes = 200;  // from 50 on screens don't count down

}  // namespace

Schedules::Schedules() : _document(InfoManager::GetServerXmlCategory("schedule")) {}

void Schedules::Tell(Peer& peer, DateTime now) const {
    peer.PushPages(GetForLogin(now), [](auto page, bool isLast) {
        ResponseAccountLoginGetSchedule schedules;
        schedules.IsEndPage = isLast;
        schedules.Schedules = std::move(page);
        return schedules;
    });
    ResponseAttendanceTimeRewardSchedule timeRewards;
    timeRewards.Schedules = Get<AttendanceTimeRewardScheduleInstance>(now);
    peer.Push(timeRewards);
    ResponseDropEventInfo drops;
    drops.DropEventSchedules = Get<DropEventScheduleInstance>(now);
    peer.Push(drops);
    ResponseStoreGetEventSchedule stores;
    stores.StoreEventSchedules = Get<StoreEventScheduleInstance>(now);
    peer.Push(stores);
    ResponseMiniGachaGameGetSchedule serves;
    serves.Schedules = Get<MiniGachaGameScheduleInstance>(now);
    peer.Push(serves);
}

// Holds coming periods as well as running ones, since Get returns a record for each row either
// way.
std::vector<std::shared_ptr<IScheduleInstance>> Schedules::GetForLogin(DateTime now) const {
    std::vector<std::shared_ptr<IScheduleInstance>> all;
    auto add = [&](const auto& schedules) { all.insert(all.end(), schedules.begin(), schedules.end()); };
    add(Get<ActEventScheduleInstance>(now));
    add(Get<PackageScheduleInstance>(now));
    add(Get<EventStageScheduleInstance>(now));
    add(Get<AttendanceEventScheduleInstance>(now));
    add(Get<BundlePackageScheduleInstance>(now));
    add(Get<QuestMissionEventScheduleInstance>(now));
    add(Get<RealPvpHotTimeScheduleInstance>(now));
    return all;
}

void Schedules::ReadFields(XElement row, const std::function<void(FieldVisitor&)>& visit) {
    RowReader reader(row);
    visit(reader);
}

uint32_t Schedules::GetId(XElement row) { return GetUInt(row, "Id"); }
TimeSpan Schedules::GetLateTime(XElement row) { return TimeSpan(GetInt(row, "Late"), 0, 0, 0); }

// Picks the first period that is not yet over, counting the Late days as part of it. With Every
// 28, From 0 and For 14, day 10 gives period 0, while day 20 gives period 1, which starts on day
// 28. With Late 7, day 20 would still give period 0, though its End has passed.
Schedules::Period Schedules::GetPeriod(XElement row, DateTime now) {
    int32_t every = GetInt(row, "Every");
    if (every <= 0) return {firstMonday, firstMonday.AddYears(yearsOfPermanentOnes)};
    int32_t from = GetInt(row, "From"), length = GetInt(row, "For", every), late = GetInt(row, "Late");
    double daysSinceEnd = (now - firstMonday).TotalDays() - from - length - late;
    // Rounding down and adding one gives the period after the last one that ended. Before the
    // first period this can be negative, and 0 is taken instead.
    auto number = std::max(0, static_cast<int32_t>(std::floor(daysSinceEnd / every)) + 1);
    DateTime start = firstMonday.AddDays(static_cast<double>(number) * every + from);
    // One second is taken off because GetOpen counts the End itself as open.
    return {start, start.AddDays(length).AddSeconds(-1), number};
}

}  // namespace vyr
