// Records of units, goods, decks and schedules: their bytes and their rules.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/common/JsonFields.h"
#include "core/common/Log.h"
#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/records/ItemInstances.h"
#include "data/records/MailInstance.h"
#include "data/records/OnAirInstances.h"
#include "data/records/PlayerDailyInstance.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/ProjectExtension.h"
#include "data/records/PropertyInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/UnitInstance.h"
#include "data/records/VyrBattleStat.h"
#include "data/records/VyrBattleUnitRecord.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/UnitInfo.h"
#include "tables/LoadTables.h"

using namespace vyr;

namespace {

// gtest builds the fixture anew for each TEST_F, so every Records test starts from freshly loaded
// tables. The tests further down that use plain TEST run without them.
class Records : public ::testing::Test {
  protected:
    LoadTables _tables{"constant",  "unit",     "skill",     "skillgoodtarget", "unitskill",    "school",
                       "equipment", "exptable", "levelstat", "statbalance",     "skilllevelup", "stackitem",
                       "pvpgrade",  "coach",    "charm",     "vyrtvunit"};
};

// Writes the record, reads the bytes into a default-built one and writes that again. Comparing
// bytes spares the records an equality operator, but a field that Serialize leaves out goes
// unnoticed here. The expected size is given by hand, so a field added to both writing and reading
// still shows up.
template <class Record>
void ExpectSameBytesAfterReading(const Record& record, size_t size) {
    std::vector<uint8_t> bytes = ToBytes(record);
    EXPECT_EQ(bytes.size(), size);
    Record again;
    int32_t index = 0;
    again.Deserialize(bytes, index);
    EXPECT_EQ(ToBytes(again), bytes);
}

// The class must be in the unit table: Set throws KeyError for another one, as MakeUnit(12345)
// shows below.
UnitInstance MakeUnit(int32_t classId = 101) {
    UnitInstance unit;
    unit.Set(7, classId);
    return unit;
}

}  // namespace

TEST_F(Records, KeepTheirBytes) {
    UnitInstance unit = MakeUnit();
    // 74 bytes is the length of a unit without skill levels or fan stat levels. Other tests in
    // this file count on the same number.
    ExpectSameBytesAfterReading(unit, 74);
    unit.SetSkillLevel(1, 3);
    unit.SetFanStatLevel(2, 500);
    // Now that levels are set, the size is taken from GetPacketSize, which checks that it agrees
    // with the bytes really written.
    ExpectSameBytesAfterReading(unit, static_cast<size_t>(unit.GetPacketSize()));

    DeckInstance deck;
    deck.SetNew(DeckType::Normal_1);
    deck.SetUnit(3, 99);
    deck.CoachId = 5;
    // The sum is 121 bytes, of which the last 96 are twelve unit slots of 8 bytes.
    ExpectSameBytesAfterReading(deck, 4 + 1 + 4 + 4 + 8 + 4 + 12 * 8);
    // Offset 13 holds the 5 set as CoachId, lowest byte first. The size alone would not tell if
    // the coach had moved behind the units.
    EXPECT_EQ(ToBytes(deck)[4 + 1 + 4 + 4], 5);  // before the units
    ExpectSameBytesAfterReading(PropertyInstance(), 32);
    ExpectSameBytesAfterReading(PlayerDailyInstance(), 28);
    ExpectSameBytesAfterReading(PlayerTitleInstance(), 4 + 1 + 1 + 5 * 4);
    ExpectSameBytesAfterReading(RealPvpHotTimeScheduleInstance(), 33);
    ExpectSameBytesAfterReading(PackageScheduleInstance(), 39);
    ExpectSameBytesAfterReading(VyrBattleUnitRecord(), 26);
}

// A class missing from this program's tables must not stop the reading. The unit is read in full
// and reports itself as not known, and the lookup of its class fails only when something asks for
// it.
TEST_F(Records, AUnitOfAnUnknownClassIsReadToItsEnd) {
    UnitInstance unit = MakeUnit();
    std::vector<uint8_t> bytes = ToBytes(unit);
    // Byte 8 is the lowest byte of the class id, so 101 becomes 255.
    bytes[8] = 0xFF;  // another class
    Log::SetQuiet(true);
    UnitInstance read;
    int32_t index = 0;
    read.Deserialize(bytes, index);
    // The switch belongs to Log itself and not to one object, so it has to be put back for the
    // tests that follow.
    Log::SetQuiet(false);
    // The index must stand behind the whole unit even though its class is unknown. Otherwise
    // whatever follows in the same bytes would be read from the wrong place.
    EXPECT_EQ(index, 74);
    EXPECT_FALSE(read.IsKnown());
    EXPECT_THROW(read.UnitType(), KeyError);
    EXPECT_THROW(MakeUnit(12345), KeyError);
}

TEST_F(Records, ListsLeaveOutUnitsOfUnknownClasses) {
    Log::SetQuiet(true);
    UnitInstance unit = MakeUnit();
    List<std::shared_ptr<UnitInstance>> units = {std::make_shared<UnitInstance>(unit),
                                                 std::make_shared<UnitInstance>(unit)};
    // Four bytes for the count, then for both units one leading byte and 74 bytes of their own:
    // 154 in all.
    std::vector<uint8_t> bytes(4 + 2 * (1 + 74));
    int32_t index = 0;
    SerializeData::Serialize(bytes, index, units);
    // Skips the count, the first unit's leading byte and the 8 bytes before its class, so the
    // first unit loses its class and the second stays whole.
    bytes[4 + 1 + 8] = 0xFF;
    index = 0;
    // Reads into the list that still holds the two old units. A size of 1 afterwards shows that
    // they are replaced, not added to.
    SerializeData::Deserialize(bytes, index, units);
    EXPECT_EQ(index, static_cast<int32_t>(bytes.size()));
    EXPECT_EQ(units.size(), 1u);

    // The room's short form.
    std::vector<uint8_t> room(4 + 2 * 24);
    // The count is written by hand, lowest byte first, and the units start behind it at index 4.
    room[0] = 2;
    index = 4;
    // Only the first of the two announced entries is filled. The second stays zero, has no known
    // class and is left out, so one unit comes back.
    unit.SerializeMyRoom(room, index);
    EXPECT_EQ(UnitInstance::GetMyRoomUnitList(room).size(), 1u);
    // Three units of 24 bytes would need 76 bytes and there are 52. A count that does not fit
    // gives a null list, which is not the same as an empty one.
    room[0] = 3;
    EXPECT_TRUE(UnitInstance::GetMyRoomUnitList(room).IsNull());
    EXPECT_TRUE(UnitInstance::GetMyRoomUnitList({}).IsNull());
    Log::SetQuiet(false);
}

TEST_F(Records, ComeAsJsonToo) {
    CoachInstance coach;
    // Two billion still fits into int32_t but lies beyond the highest level. No setter is called
    // here, so the reading itself has to cut the experience down.
    ReadJson(R"({"Id":3,"ClassId":1,"TotalExp":2000000000,"Rank":2})", coach);
    EXPECT_EQ(coach.Level(), ConstantInfo::Coach.MaxLevel);
    EXPECT_LT(coach.TotalExp, 2000000000);
    OnAirGameSeasonUnitRecord record;
    ReadJson(R"({"School":1,"Record":{"Datas":[0,0,0,0,7]}})", record);
    // Datas is read by position: the fifth entry, index 4, is the count of ScoreAttack.
    EXPECT_EQ(record.Record->GetCount(BattleRecordDataType::ScoreAttack), 7);
}

TEST_F(Records, NobodyComesTired) {
    CoachInstance coach;
    // Health must start full in both ways of making a member, SetNewCoach for coaches and Set for
    // units, and not at the zero of an unset field.
    coach.SetNewCoach(1, true);
    EXPECT_EQ(coach.MyRoomHealth(), 100);
    EXPECT_EQ(MakeUnit().MyRoomHealth(), 100);
}

TEST_F(Records, ExperienceStopsAtTheHighestLevel) {
    UnitInstance unit = MakeUnit();
    EXPECT_EQ(unit.Level(), 1);
    // 1 << 30 is more than the highest level needs. The surplus is cut from TotalExp too, so the
    // stored experience and the level keep agreeing.
    unit.SetTotalExp(1 << 30);
    EXPECT_EQ(unit.Level(), ConstantInfo::Unit.MaxLevel);
    EXPECT_LT(unit.TotalExp, 1 << 30);
    // The second argument is a lower limit for the level. The same amount now takes the unit from
    // the highest level down to 2, so SetTotalExp replaces the experience and does not add to it.
    unit.SetTotalExp(1 << 30, 2);
    EXPECT_EQ(unit.Level(), 2);
}

TEST_F(Records, AUnitThatIsGivenUpKeepsItsPieces) {
    UnitInstance unit = MakeUnit();
    unit.SetBorned(true);
    unit.SetRank(2);
    unit.Piece = 9;
    unit.SetSkillLevel(1, 3);
    unit.IsLocked = true;
    // A locked unit cannot be given up. The call throws before it changes anything, as IsBorned
    // still being true shows.
    EXPECT_THROW(unit.SetBorned(false), ArgumentError);
    EXPECT_TRUE(unit.IsBorned());
    unit.IsLocked = false;
    unit.SetBorned(false);
    unit.SetRank(1);
    EXPECT_EQ(unit.Piece, 9);
    // BestRank remembers the highest rank reached and does not follow SetRank downwards.
    EXPECT_EQ(unit.BestRank, 2);
    EXPECT_TRUE(unit.SkillLevels.empty());
}

TEST_F(Records, FullEquipmentLetsAUnitRiseATier) {
    UnitInstance unit = MakeUnit();
    // CanTierUp is asked before each piece goes on, so a unit that still lacks even the last type
    // must be refused.
    for (EquipType type : AllEquipTypes) {
        EXPECT_FALSE(unit.CanTierUp());
        unit.Equip(type);
    }
    EXPECT_TRUE(unit.CanTierUp());
    EXPECT_EQ(unit.GetCharmLevel(0), 0);
    EXPECT_EQ(unit.GetCharmLevel(5), 1);
    EXPECT_EQ(unit.GetModelId(), unit.Info->ModelIds[0]);
}

TEST_F(Records, StatsAddUpLowerTiersAndTheWornPieces) {
    UnitInstance unit = MakeUnit();
    float power = unit.Info->GetGrowableStat(StatType::Power, 1, 1, 0);
    VyrBattleStat stat;
    stat.SetStat(unit);
    EXPECT_EQ(stat.GetStat(StatType::Power), power);

    unit.SetTier(2);
    unit.Equip(EquipType::Leg);
    StatMap<float> titles;
    titles.Set(StatType::Power, 2.5f);
    // The expected sum below has the unit's power once, so nothing from the first SetStat may be
    // left when the same object is filled again.
    stat.Recycle();
    stat.SetStat(unit, titles);
    float worn = 0;
    // Builds the expected sum from the table. At tier 2 the pieces of tier 1 count for all types,
    // worn or not, while of tier 2 only the leg piece put on above counts.
    for (EquipType type : AllEquipTypes) {
        for (int32_t tier : {1, 2}) {
            if (tier == 2 && type != EquipType::Leg) continue;
            for (const auto& data : EquipmentInfo::GetInfoByTypeTier(type, tier)->Stats) {
                if (data.StatType == StatType::Power) worn += data.StatPower;
            }
        }
    }
    EXPECT_EQ(stat.GetStat(StatType::Power), power + 2.5f + worn);

    // A collection of all schools and one of the unit's own both count.
    VyrBattleStat::SchoolStats schools;
    // 100 is the key for all schools. The foreign school 77 carries 1000 instead of 10, so adding
    // it by mistake could not be overlooked: the right gain is 10 + 10 = 20.
    for (int32_t school : {100, unit.School(), 77}) {
        auto collection = std::make_unique<VyrBattleSchoolStat>();
        StatMap<int32_t> add;
        add.Set(StatType::Power, school == 77 ? 1000 : 10);
        collection->AddStats(add);
        schools.Add(school, std::move(collection));
    }
    float before = stat.GetStat(StatType::Power);
    stat.SetSchoolStats(&schools);
    EXPECT_EQ(stat.GetStat(StatType::Power), before + 20);
}

// Free stamina grows by one per StaminaRegenSec, up to a limit that the paid stamina also fills.
// StaminaDate moves on by whole periods, so that the time already waited in the current one is not
// lost.
TEST_F(Records, StaminaKeepsTheBrokenPeriod) {
    PropertyInstance property;
    DateTime start(2026, 1, 1);
    int32_t regen = ConstantInfo::Player.StaminaRegenSec;
    property.StaminaDate = start;
    // Exactly one period gives nothing yet; it has to be exceeded. The date stays at the start, so
    // this period still counts in the next call.
    property.UpdateStamina(start.AddSeconds(regen), 10);
    EXPECT_EQ(property.GetProperty(PropertyType::StaminaFree), 0);
    // Three periods and 100 seconds give 3. The date goes to the end of the third period and the
    // 100 seconds remain to be counted.
    property.UpdateStamina(start.AddSeconds(3 * regen + 100), 10);
    EXPECT_EQ(property.GetProperty(PropertyType::StaminaFree), 3);
    EXPECT_EQ(property.StaminaDate, start.AddSeconds(3 * regen));
    property.UpdateStamina(start, 10);  // a clock that went back
    EXPECT_EQ(property.StaminaDate, start.AddSeconds(3 * regen));
    property.SetProperty(PropertyType::StaminaPaid, 5);
    DateTime later = start.AddDays(9);
    property.UpdateStamina(later, 10);
    // Of the limit of 10 the paid stamina takes 5, which leaves 5 for the free one. Once full
    // there is no broken period to keep, so the date becomes the current time.
    EXPECT_EQ(property.GetProperty(PropertyType::StaminaFree), 5);
    EXPECT_EQ(property.StaminaDate, later);

    property.PvpCoinCoolTimeDate = start;
    // 59 minutes are too short for a coin, 125 minutes give two, and thirty days stop at the limit
    // of 10. The result tells whether anything was gained.
    EXPECT_FALSE(property.UpdatePvpCoolTimeDate(start.AddMinutes(59), 0));
    EXPECT_TRUE(property.UpdatePvpCoolTimeDate(start.AddMinutes(125), 0));
    EXPECT_EQ(property.PvpCoinStackCount, 2);
    EXPECT_TRUE(property.UpdatePvpCoolTimeDate(start.AddDays(30), 0));
    EXPECT_EQ(property.PvpCoinStackCount, 10);
}

TEST_F(Records, RubiesOfBothOriginsCountTogether) {
    PropertyInstance property;
    property.SetProperty(PropertyType::RubyFree, 5);
    property.SetProperty(PropertyType::RubyPaid, 7);
    EXPECT_EQ(property.GetProperty(PropertyType::RubyCommon), 12);
    // RubyCommon is no store of its own: reading it gives free plus paid, 5 + 7 = 12. Writing it
    // replaces the free part and leaves the paid one, so 3 + 7 = 10.
    property.SetProperty(PropertyType::RubyCommon, 3);
    EXPECT_EQ(property.GetProperty(PropertyType::RubyCommon), 10);
    EXPECT_THROW(property.SetPieceGold(GoodType::Unit, UnitType::Normal, 1), ArgumentError);
}

TEST(DeckInstance, HasOneLiberoAndOneOfEachGroup) {
    auto make = [](Position position, int32_t group, bool isUnique = false) {
        UnitInfo info;
        info.Position = position;
        info.GroupId = group;
        info.IsUnique = isUnique;
        return info;
    };
    // The last three share group 3, and only one of them is unique. That makes the unique flag the
    // deciding point in the group checks below.
    const UnitInfo libero = make(Position::Li, 1), other = make(Position::Li, 2),
                   spiker = make(Position::WS, 3), same = make(Position::MB, 3),
                   unique = make(Position::MB, 3, true);
    auto check = [](std::vector<const UnitInfo*> units) { return DeckInstance::IsPossibleDeck(units); };
    // A null pointer is an empty slot, and a deck of empty slots is allowed.
    EXPECT_EQ(check({nullptr, nullptr}), ResultCode::Success);
    EXPECT_EQ(check({&libero, &spiker, nullptr, nullptr, nullptr, nullptr, nullptr, &other}),
              ResultCode::DeckLiberoInUnits);
    EXPECT_EQ(check({&spiker, nullptr, nullptr, nullptr, &libero}), ResultCode::DeckLiberoWrongPosition);
    EXPECT_EQ(check({&spiker, &same}), ResultCode::DeckUnitGroupDuplicated);
    // A unique unit may stand beside an ordinary one of its group. Both orders are tried, since
    // the answer must not depend on which of them comes first.
    EXPECT_EQ(check({&spiker, &unique}), ResultCode::Success);
    EXPECT_EQ(check({&unique, &spiker}), ResultCode::Success);
    // The overload for ids looks the units up in the dictionary. Id 5 is not in the empty one, so
    // the deck is refused.
    EXPECT_EQ(DeckInstance::IsPossibleDeck({0, 5}, Dict<uint64_t, std::shared_ptr<UnitInstance>>()),
              ResultCode::DeckUnitIdError);
}

TEST(Schedules, OpenAndCloseInTheirWindows) {
    DropEventScheduleInstance schedule;
    DateTime thursday(2026, 12, 31);
    auto set = [&](bool daily, int32_t days, TimeSpan from, TimeSpan to) {
        schedule.Set(daily, static_cast<DayType>(days), from, to, thursday, thursday.AddDays(30));
    };
    // A zero From or To leaves that side open. The closing second counts in full: a fraction after
    // ten is still open, 10:00:01 is not. A window from 22:00 to 2:00 does not reach over
    // midnight, so 23:00 is closed.
    struct Case {
        TimeSpan From, To, Time;
        bool IsOpen;
    };
    const TimeSpan none, ten(10, 0, 0), night(22, 0, 0), two(2, 0, 0);
    for (const Case& c :
         {Case{ten, none, TimeSpan(9, 59, 59), false}, Case{ten, none, night, true},
          Case{none, ten, ten + TimeSpan(9'000'000), true}, Case{none, ten, TimeSpan(10, 0, 1), false},
          Case{night, two, TimeSpan(23, 0, 0), false}}) {
        set(false, 0, c.From, c.To);
        EXPECT_EQ(schedule.IsOnSchedule(thursday + c.Time), c.IsOpen) << c.Time.ToString();
    }
    EXPECT_FALSE(schedule.IsOnSchedule(thursday.AddSeconds(-1)));

    set(true, 2 + 4 + 8 + 16 + 32, none, none);  // Monday to Friday
    // Thursday and Friday adjoin, so midnight between them is no closing. The window ends when
    // Saturday, 2 January, begins.
    EXPECT_EQ(schedule.NextCloseDate(thursday.AddHours(5)), DateTime(2027, 1, 2));
    EXPECT_EQ(schedule.NextOpenDate(DateTime(2027, 1, 2, 7)), DateTime(2027, 1, 4));
    set(true, 0, none, none);
    // With no day chosen the schedule does not open again, and this far date is the answer instead
    // of an error.
    EXPECT_EQ(schedule.NextOpenDate(thursday), DateTime(2100, 1, 1));

    DateTime change;
    std::vector<DropEventScheduleInstance*> all = {&schedule};
    set(false, 0, none, none);
    EXPECT_EQ(ScheduleBasic::GetCurrentScheduleList(all, thursday, change).size(), 1u);
    // The list also reports when it will next change, which here is the end date of the one open
    // schedule.
    EXPECT_EQ(change, thursday.AddDays(30));

    // Must run before ScheduleTypes is read. The map holds functions that make a schedule, and the
    // last check compares the type of what is made with its key.
    ScheduleInstance::InitStatic();
    EXPECT_EQ(ScheduleInstance::ScheduleTypes().size(), 7u);
    EXPECT_EQ(ScheduleInstance::ScheduleTypes().At(ScheduleType::Package)()->ScheduleType(),
              ScheduleType::Package);
}

TEST(ProjectExtension, CountersBeginAnewWithTheirPeriod) {
    using namespace ProjectExtension;
    struct Case {
        ResetType Type;
        DateTime Bought, Now;
        bool IsOver;
    };
    // One minute lies between the two, yet it crosses both a day and a week, since weeks begin on
    // Sunday. Periods follow the calendar and not the time elapsed: from 0:00 to 23:59 of one day
    // nothing is reset.
    const DateTime saturday(2026, 12, 26, 23, 59), sunday(2026, 12, 27);
    for (const Case& c : {Case{ResetType::Daily, saturday, sunday, true},
                          Case{ResetType::Daily, DateTime(2026, 12, 26), saturday, false},
                          Case{ResetType::Weekly, saturday, sunday, true},
                          Case{ResetType::Weekly, sunday, DateTime(2027, 1, 2), false},
                          Case{ResetType::Monthly, DateTime(2026, 12, 31), DateTime(2027, 1, 1), true},
                          Case{ResetType::None, saturday, DateTime(2030, 1, 1), false}}) {
        EXPECT_EQ(IsNeedToReset(c.Bought, c.Now, c.Type), c.IsOver) << EnumName(c.Type) << c.Now.ToString();
    }
    // A time that is itself the start of a week gives the following Sunday, not the same moment
    // again.
    EXPECT_EQ(GetNextResetDateTime(sunday, ResetType::Weekly), DateTime(2027, 1, 3));
    EXPECT_EQ(GetNextResetDateTime(DateTime(2026, 12, 15, 12), ResetType::Monthly), DateTime(2027, 1, 1));

    auto event = std::make_shared<ActEventScheduleInstance>();
    event->StartDate = sunday;
    event->EndDate = DateTime(2026, 12, 30);
    // An event resets what was bought before its start, and its end date still belongs to it. A
    // day later it no longer does, and a purchase made during the event keeps its counter.
    EXPECT_TRUE(IsNeedToReset(saturday, DateTime(2026, 12, 30), ResetType::ActEvent, {event}));
    EXPECT_FALSE(IsNeedToReset(saturday, DateTime(2026, 12, 31), ResetType::ActEvent, {event}));
    EXPECT_FALSE(IsNeedToReset(DateTime(2026, 12, 28), DateTime(2026, 12, 29), ResetType::ActEvent, {event}));
}

TEST(SmallRecords, FollowTheirRules) {
    EquipmentInstance equipment;
    equipment.SetCount(12000);
    equipment.SetPiece(-5);
    // Counts and pieces are held between 0 and 9999 instead of being refused.
    EXPECT_EQ(equipment.Count, 9999);
    EXPECT_EQ(equipment.Piece, 0);

    VyrBattleUnitRecord record;
    record.SetCount(BattleRecordDataType::Fault, 65535);
    record.AddCount(BattleRecordDataType::Fault);
    // The counter has 16 bits, so 65535 and one more comes round to 0.
    EXPECT_EQ(record.GetCount(BattleRecordDataType::Fault), 0);
    VyrBattleUnitRecordTeam team;
    team.AddUseSkillGroup(4);
    team.AddTeamRecord(VyrBattleUnitRecordTeam::TeamDataType::ChangeUnit, 3);
    team.Clear();
    EXPECT_TRUE(team.UseSkillGroups.empty());
    EXPECT_EQ(team.GetCount(VyrBattleUnitRecordTeam::TeamDataType::ChangeUnit), 0);

    EXPECT_TRUE(
        MailInstance::IsGoodTypeForTakeAll(GoodType::Property, static_cast<int32_t>(PropertyType::Gold)));
    EXPECT_FALSE(MailInstance::IsGoodTypeForTakeAll(GoodType::Property,
                                                    static_cast<int32_t>(PropertyType::StaminaFree)));
    EXPECT_FALSE(MailInstance::IsGoodTypeForTakeAll(GoodType::Package, 0));

    SocialLink link;
    link.SetSocialId(LoginPlatformType::Line, "x");
    link.SetSocialId(LoginPlatformType::Apple, "y");
    // A link holds one platform at a time, so setting Apple drops the Line id.
    EXPECT_TRUE(link.GetSocialId(LoginPlatformType::Line).IsNull());
    EXPECT_EQ(link.GetSocialId(LoginPlatformType::Apple), Text("y"));

    PlayerDailyInstance daily;
    DateTime now(2026, 1, 1, 12);
    daily.LoginDate = now.AddSeconds(-30);
    daily.PlayingSecondsBefore = 90;
    // 90 seconds from before plus 30 since the login are 120, which is two full minutes.
    EXPECT_EQ(daily.GetPlayingMinutes(now), 2);
    daily.SetPvpRewardStep(RankContentType::RealPvp, 3);
    // RealPvp has no reward step in this record: setting one has no effect and reading gives 0.
    EXPECT_EQ(daily.GetPvpRewardStep(RankContentType::RealPvp), 0);
}
