// Records of progress, clans, rooms, leagues and tournaments: their rules, and their bytes.
#include <gtest/gtest.h>

#include <set>

#include "data/records/ClanInstances.h"
#include "data/records/EventInstances.h"
#include "data/records/FriendInstances.h"
#include "data/records/GachaInstances.h"
#include "data/records/MiniGachaGameInstance.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/OnAirInstances.h"
#include "data/records/Records.h"
#include "data/records/SeasonInstances.h"
#include "data/records/StageInstances.h"
#include "data/records/StoreInstances.h"
#include "data/records/TournamentInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/RealPvpInfo.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/TimeBoxInfo.h"
#include "data/tables/TournamentInfo.h"
#include "data/tables/TrainingInfo.h"
#include "tables/LoadTables.h"

using namespace vyr;

namespace {

// Writes a record, reads it into a new one and writes that again. Bytes are compared, not fields,
// so a record needs no comparison of its own, but a field that is left out of both writing and
// reading goes unnoticed.
template <class Record>
void ExpectSameBytes(const Record& record) {
    std::vector<uint8_t> bytes = ToBytes(record);
    Record again;
    int32_t index = 0;
    again.Deserialize(bytes, index);
    // Deserialize moves the index along. Unless it ends exactly at the last byte, whatever record
    // follows in a longer message would be read from the wrong place.
    EXPECT_EQ(static_cast<size_t>(index), bytes.size());
    EXPECT_EQ(ToBytes(again), bytes);
}

// Puts a table made from a few lines of XML in place of the game's own, so that a test can choose
// its numbers. The table stays in InfoManager for the whole process until it is cleared, which is
// why the tests that use this end with InfoManager::Clear.
template <class Document>
void Replace(const std::string& xml) {
    XDocument document = XDocument::Parse(xml);
    InfoManager::Replace<Document>(std::make_shared<const Document>(document.Root()));
}

// The same for tables of rows, which are found by their ClassId.
template <class Row>
void ReplaceRows(const std::string& xml) {
    XDocument document = XDocument::Parse("<Category>" + xml + "</Category>");
    // The dictionary holds plain pointers to the rows, so it is also given a share in their owner
    // and the rows live as long as it does. Each row sits in its own unique_ptr, because rows
    // stored directly in the vector would move when it grows.
    auto owner = std::make_shared<std::vector<std::unique_ptr<Row>>>();
    auto rows = std::make_shared<InfoDict<Row>>("test", owner);
    for (XElement e : document.Root().Elements()) {
        owner->push_back(std::make_unique<Row>());
        owner->back()->Set(e);
        // The row is filled by Set before this, as its ClassId is known only then.
        rows->Add(owner->back()->ClassId, owner->back().get());
    }
    InfoManager::Replace<InfoDict<Row>>(std::move(rows));
}

}  // namespace

TEST(PlayerInstance, KeepsItsBytesAndStopsAtTheHighestLevel) {
    LoadTables tables({"constant", "exptable", "playerexpreward"});
    PlayerInstance player;
    player.Set(5, "Mina", "key");
    player.Property = std::make_shared<PropertyInstance>();
    player.DailyProperty = std::make_shared<PlayerDailyInstance>();
    // 1 << 30 is far more experience than the table knows of; the level stops at the highest one.
    player.SetTotalExp(1 << 30);
    EXPECT_EQ(player.Level(), ConstantInfo::Player.PlayerMaxLevel);
    ExpectSameBytes(player);
    // From level 5 to level 5 nothing is gained, so there is no bonus.
    EXPECT_EQ(PlayerInstance::GetBonusFreeStaminaForLevelUp(5, 5), 0);
    player.DailyProperty->PvpTryCount = 255;
    // More tries than the day allows leave 0, not a negative number.
    EXPECT_EQ(player.GetLeftPvpTryCountForToday(), 0);
    player.SetNameChangeCount(150);
    // The count of name changes stops at 99.
    EXPECT_EQ(player.NameChangeCount, 99);
}

TEST(PlayerInstance, CountsOnlyRunningClanBuffs) {
    ReplaceRows<ClanBuffInfo>(
        "<B ClassId='1' MaxLevel='9' PlayerBuffType='FanCoinPer' BuffPowerBase='2.5' BuffPowerFactor='1'/>");
    DateTime now(2026, 1, 1);
    PlayerInstance::ClanBuffs buffs(Present);
    buffs.Add(1, std::make_shared<ClanBuffInstance>());
    buffs.At(1)->ClanBuffClassId = buffs.At(1)->Level = 1;
    // Makes a slot in which buff 1 runs until the given date.
    auto slotUntil = [](DateTime date) {
        auto slot = std::make_shared<ClanBuffSlotInstance>();
        slot->BuffClassId = 1;
        slot->ExpireDate = date;
        return slot;
    };
    PlayerInstance player;
    // A slot that ends exactly now has already ended. With nothing running, the answer is the far
    // date 2100-01-01, so nobody refreshes again because of it.
    EXPECT_EQ(player.RefreshPlayerBuffs(buffs, buffs, {slotUntil(now)}, nullptr, now), DateTime(2100, 1, 1));
    EXPECT_EQ(player.GetPlayerBuffPower(PlayerBuffType::FanCoinPer, 0), 0);
    // With a running slot the answer is its end, the moment at which the powers have to be worked
    // out anew.
    EXPECT_EQ(player.RefreshPlayerBuffs(buffs, buffs, {slotUntil(now.AddDays(1))}, nullptr, now),
              now.AddDays(1));
    EXPECT_EQ(player.GetPlayerBuffPower(PlayerBuffType::FanCoinPer, 0), 2);  // 2.5 goes to the even neighbour
    InfoManager::Clear();
}

TEST(StageClearInstance, StagesOpenOneAfterAnother) {
    LoadTables tables({"constant", "stage", "act", "skill", "unit", "rewardgroup"});
    StageClearInstance::StageClears clears(Present);
    // The first stage is open to a player who has cleared nothing; the second waits for the first.
    EXPECT_TRUE(StageClearInstance::IsOpenStage(clears, 110101));
    EXPECT_FALSE(StageClearInstance::IsOpenStage(clears, 110102));
    auto clear = std::make_shared<StageClearInstance>();
    clear->Set(110101, StageClearInstance::Star::Star_1);
    clears.Add(110101, clear);
    EXPECT_TRUE(StageClearInstance::IsOpenStage(clears, 110102));
    // Stars are marks of their own, not a number reached: Star_1 and Star_3 make two although
    // Star_2 was not won. AddStar tells whether the star is new, so winning it again changes
    // nothing.
    EXPECT_TRUE(clear->AddStar(StageClearInstance::Star::Star_3));
    EXPECT_FALSE(clear->AddStar(StageClearInstance::Star::Star_3));
    EXPECT_EQ(clear->GetStartCount(), 2);
}

TEST(Seasons, AreCountedFromTheirFirstDay) {
    using enum RankContentType;
    // The first season starts at midnight of its first day, and the minute before it still belongs
    // to season 0, which means none. These calls need no table.
    EXPECT_EQ(SeasonBasicInstance::GetPvpSeasonId(Pvp, DateTime(2023, 1, 28, 23, 59)), 0u);
    EXPECT_EQ(SeasonBasicInstance::GetPvpSeasonId(Pvp, DateTime(2023, 1, 29)), 1u);
    EXPECT_EQ(SeasonBasicInstance::GetPvpSeasonId(DailyMatch, DateTime(2023, 1, 8)), 1u);
    EXPECT_EQ(SeasonBasicInstance::GetSeasonStartTime(Pvp, 1), DateTime(2023, 1, 29));
    // For RealPvp the first day and the length come from the table. With 7 days from January 1,
    // January 8 is already the first day of season 2.
    Replace<RealPvpInfo>("<C><RealPvp SeasonBasicDate='2024-01-01' SeasonDay='7'><League/></RealPvp></C>");
    EXPECT_EQ(SeasonBasicInstance::GetPvpSeasonId(RealPvp, DateTime(2023, 12, 31)), 0u);
    EXPECT_EQ(SeasonBasicInstance::GetPvpSeasonId(RealPvp, DateTime(2024, 1, 8)), 2u);
    EXPECT_EQ(SeasonBasicInstance::GetSeasonStartTime(RealPvp, 1), DateTime(2024, 1, 1));
    InfoManager::Clear();
}

TEST(TournamentInstance, FollowsFromItsSeedAlone) {
    ReplaceRows<SchoolInfo>(
        "<S ClassId='1' IsUsable='True'/><S ClassId='2' IsUsable='True'/><S ClassId='3' IsUsable='True'/>");
    // Must follow the line above, since it works on the rows just put in.
    SchoolInfo::InitStatic(InfoManager::SchoolInfos());
    ReplaceRows<TournamentInfo>(
        "<T ClassId='1' TotalRound='4'><UnitGroup UnitClassIds='1,2,3'/><UnitGroup UnitClassIds='1,2,3'/><UnitGroup "
        "UnitClassIds='1,2,3'/><UnitGroup UnitClassIds='1,2,3'/></T>");
    // The seeds include both ends of int32_t. The lowest is written as a difference because
    // 2147483648 alone does not fit into an int.
    for (int32_t seed : {0, 7, 161803500, -2147483647 - 1, 2147483647}) {
        TournamentInstance run;
        run.TournamentLevel = 1;
        run.Seed = seed;
        run.MatchDate = DateTime(2026, 12, 31);
        // The draw is repeated on each call, not stored, so equal seeds have to give equal lists,
        // or a tournament would change while it is being played.
        EXPECT_EQ(run.GetTournamentSchoolClassIds(), run.GetTournamentSchoolClassIds());
        // Four rounds need 2 to the power of 4 = 16 places, halved from round to round: 16, 8, 4,
        // 2. Only three schools exist, so they have to be used several times.
        size_t left = 16;
        for (int32_t round = 0; round < 4; round++, left /= 2) {
            std::vector<int32_t> schools = run.GetRoundSchools(round);
            EXPECT_EQ(schools.size(), left);
            // One place in each round holds -1, which is no school of the table, and the target of
            // the round must not be that one.
            EXPECT_EQ(std::count(schools.begin(), schools.end(), -1), 1);
            int32_t target = run.GetRoundTargetSchoolId(round);
            EXPECT_TRUE(target >= 1 && target <= 3) << target;
            // The fourth place finds its group used up, and ends all the same.
            std::vector<int32_t> units = run.GetTournamentUnitData(round).Units;
            // The four groups offer the same three units, and all three have to appear.
            EXPECT_EQ(std::set<int32_t>(units.begin(), units.end()).size(), 3u);
        }
        // Rounds count from 0, so 4 is past the last one and has no target.
        EXPECT_EQ(run.GetRoundTargetSchoolId(4), 0);
    }
    InfoManager::Clear();
}

TEST(MyRoom, MakesCoinsHourByHour) {
    Replace<MyRoomInfo>(
        "<C><MyRoom MaxSaveCoins='60' UseHealthForOneHour='2'><ObjectBonusSchool/><UnitRoomCoinFactor UnitType='Normal' "
        "LevelFactor='2.5'/><RoomData RoomId='1' MakeCoinPerHour='10'/><RoomData RoomId='2' MakeCoinPerHour='10' OpenHours='24' "
        "ReadyForOpenHours='1' FinishPreparePriceForOneMinute='3'/></MyRoom></C>");
    DateTime start(2026, 1, 1);
    auto room = std::make_shared<MyRoomInstance>();
    room->RoomId = 1;
    room->SetPrepare(start);
    // Room 1 has neither ReadyForOpenHours nor OpenHours, so preparing it opens it at once and its
    // end is the far date 2100-01-01.
    EXPECT_EQ(room->State.Get(), MyRoomInstance::OpenState::Open);
    EXPECT_EQ(room->GetExpireDate(), DateTime(2100, 1, 1));
    // Ids and types of the operators are two lists that belong together by position, so both are
    // filled with one entry.
    room->SetOperatorIds = {7};
    room->SetOperatorTypes = {RewardInstanceType::Unit};
    ExpectSameBytes(*room);
    // A charm cannot run a room; the type is refused before it could get into the records.
    EXPECT_THROW(room->SetOperator(1, 7, RewardInstanceType::Charm), ArgumentError);

    std::vector<std::shared_ptr<MyRoomInstance>> rooms = {room};
    // Operator 7 is in neither dictionary, so the room makes just its own 10 coins an hour.
    Dict<uint64_t, std::shared_ptr<UnitInstance>> units(Present), coaches(Present);
    MyRoomProperty property;
    property.LatestRewardTimeId = MyRoomProperty::GetTimeId(start);
    DateTime later = start.AddHours(5.5);
    EXPECT_TRUE(property.RefreshMyRoomSaveCoins(rooms, later, units, coaches, {}));
    // Only whole hours pay: 5.5 hours count as 5 and bring 50 coins. Asking again at the same
    // moment finds no new hour and returns false.
    EXPECT_EQ(property.SaveCoin, 50);
    EXPECT_FALSE(property.RefreshMyRoomSaveCoins(rooms, later, units, coaches, {}));
    EXPECT_TRUE(property.RefreshMyRoomSaveCoins(rooms, start.AddDays(9), units, coaches, {}));
    // Nine days would bring 2160 more coins, but the store is full at MaxSaveCoins.
    EXPECT_EQ(property.SaveCoin, 60);
    // The time moves on although most of the coins were lost to the limit. If it stayed behind,
    // hours already counted would pay again as soon as the store was emptied.
    EXPECT_EQ(property.LatestRewardTimeId, MyRoomProperty::GetTimeId(start.AddDays(9)));

    room->RoomId = 2;
    room->SetPrepare(start);
    // Each minute begun costs 3: with 61 seconds left, two minutes are paid, which makes 6. Once
    // the hour is over it costs nothing.
    EXPECT_EQ(room->GetImmediateFinishPrepareRubyPrice(start.AddSeconds(3600 - 61)), 6);
    EXPECT_EQ(room->GetImmediateFinishPrepareRubyPrice(start.AddHours(1)), 0);
    room->SetOpen(start);
    room->ExtensionCnt = 2;
    // Each extension adds the opening time once more: 24 * (1 + 2) = 72 hours.
    EXPECT_EQ(room->GetExpireDate(), start.AddHours(72));
    InfoManager::Clear();
}

TEST(ClanRecords, KnowRightsAndRewards) {
    using P = ClanPermission;
    // Permissions are single bits, so two of them can be asked for in one question; the enum has
    // to be cast to join them.
    auto both = static_cast<P>(static_cast<int32_t>(P::AcceptJoin) | static_cast<int32_t>(P::InviteJoin));
    EXPECT_TRUE(ClanInstance::HasPermission(ClanMember::Special, both));
    EXPECT_FALSE(ClanInstance::HasPermission(ClanMember::Special, P::KickMember));
    // Asking for no permission is granted even to a normal member.
    EXPECT_TRUE(ClanInstance::HasPermission(ClanMember::Normal, P::None));
    EXPECT_TRUE(ClanInstance::HasPermission(ClanMember::SubMaster, P::ChangeMemberType));

    ClanMemoInstance memo;
    memo.Type = ClanMemoInstance::MemoType::Normal;
    memo.Memo = R"({"PlayerName":"Mina","Text":"Hi"})";
    // The type of a memo decides into which class its JSON is read. The result is kept in a
    // variable, since the reference taken from it below must not outlive it.
    auto normal = memo.GetMemoClass();
    // A cast to a reference throws on the wrong class, so the test fails there instead of
    // following a null pointer.
    EXPECT_EQ(dynamic_cast<ClanMemoInstance::MemoNormal&>(*normal).Text, Text("Hi"));
    memo.Type = ClanMemoInstance::MemoType::None;
    EXPECT_THROW(memo.GetMemoClass(), ArgumentError);
    // Records as they are first made, with nothing filled in, must also survive being written and
    // read.
    ExpectSameBytes(ClanMemberInstance());
    ExpectSameBytes(ClanInstance());
}

TEST(TrainingInstance, EarnsStepByStep) {
    Replace<TrainingInfo>(
        "<C><Training MinRewardMinutes='10'><StepData Minutes='60' GoldPerMinute='1.5' AddExpPerMinute='0.5' "
        "AddRewardCountPerMinute='0.1'/><StepData Minutes='120' GoldPerMinute='1' AddRewardCountPerMinute='0.05'/></Training></C>");
    TrainingInstance training;
    EXPECT_FALSE(training.IsPlayingTraining());
    DateTime start(2026, 1, 1);
    training.StartDate = start;
    struct {
        int32_t Minutes, Exp, Gold, Groups;
    } times[] = {{9, 0, 0, 0}, {11, 5, 16, 1}, {60, 30, 90, 6}, {79, 30, 109, 6}, {9999, 30, 210, 12}};
    // After 11 minutes 16.5 gold and 5.5 experience are cut to 16 and 5. Minutes of a step count
    // from its own start: 79 minutes are 60 * 1.5 + 19 * 1 = 109 gold. Past both steps, after 180
    // minutes, it stays at 90 + 120 = 210. The second step brings no experience, so that stays at
    // 30.
    for (auto [minutes, exp, gold, groups] : times) {
        // These are left without a value on purpose of nothing but the call: it has to set all
        // three, also when it returns false below 10 minutes.
        int32_t gotExp, gotGold, gotGroups;
        EXPECT_EQ(training.GetCurrentSaveReward(start.AddMinutes(minutes), gotExp, gotGold, gotGroups),
                  minutes >= 10);
        EXPECT_EQ(std::tuple(gotExp, gotGold, gotGroups), std::tuple(exp, gold, groups)) << minutes;
    }
    InfoManager::Clear();
}

TEST(PlayerDayDungeonInstance, SellsFurtherTries) {
    ReplaceRows<DayDungeonInfo>(
        "<D ClassId='1' MaxTryCount='2' MaxExtraTryCount='2' ExtraTryPrices='10,20'/>");
    PlayerDayDungeonInstance tries;
    struct {
        uint8_t Tries, Bought;
        int32_t Price;
    } cases[] = {{2, 0, 0}, {3, 1, 20}, {3, 2, 0}, {4, 2, -1}};
    for (auto [count, bought, price] : cases) {
        tries.DungeonTryCounts.Set(1, count);
        tries.ExtraBuyCounts.Set(1, bought);
        EXPECT_EQ(tries.GetNextTryPrice(1), price) << int(count) << " " << int(bought);
    }
    // Four tries against two free ones leave 0, not -2.
    EXPECT_EQ(tries.GetLeftFreeTryCount(1), 0);
    InfoManager::Clear();
}

TEST(PlayerGachaInstance, PointsLastForTheirPeriod) {
    GachaScheduleInstance schedule;
    schedule.StartDate = DateTime(2026, 1, 1);
    schedule.EndDate = DateTime(2026, 2, 1);
    schedule.PointResetDay = 7;
    PlayerGachaInstance gacha;
    gacha.SetBuyDate(schedule, DateTime(2026, 1, 3, 15));
    gacha.Point = 30;
    // A second purchase within the period does not move its end, which is counted from the date of
    // the first without its time: January 3 + 7 days. The points stay too.
    gacha.SetBuyDate(schedule, DateTime(2026, 1, 5));
    EXPECT_EQ(gacha.GetNextPointResetDate(schedule), DateTime(2026, 1, 10));
    // At the end of the period itself the points still count; the smallest step after it takes
    // them away.
    gacha.RefreshPoint(&schedule, DateTime(2026, 1, 10));
    EXPECT_EQ(gacha.Point, 30);
    gacha.RefreshPoint(&schedule, DateTime(2026, 1, 10) + TimeSpan(1));
    EXPECT_EQ(gacha.Point, 0);
    // The choice is made after the old period has run out, and the refresh that follows must not
    // clear it.
    gacha.SetCustomPickUp(2, DateTime(2026, 1, 11));  // paid before the next draw
    gacha.RefreshPoint(&schedule, DateTime(2026, 1, 11, 1));
    EXPECT_EQ(gacha.CustomPickUpIndex, 2);
    schedule.PointResetDay = 0;
    // With 0 days there is no period of its own, and the points last as long as the schedule.
    EXPECT_EQ(gacha.GetNextPointResetDate(schedule), schedule.EndDate);
}

TEST(TimeBoxSlotInstance, CostsARubyForEachMinuteBegun) {
    ReplaceRows<TimeBoxInfo>("<T ClassId='1' OpenMinutes='60'/>");
    ConstantInfo::Player.RubyPriceForTimeBoxOneMinute = 1;
    DateTime start(2026, 1, 1);
    TimeBoxSlotInstance slot;
    slot.SetNewBox(1);
    // As long as opening has not started, the whole 60 minutes are left, whatever the time is.
    EXPECT_EQ(slot.GetLeftOpenSeconds(start), 3600);
    slot.OpenStartDate = start;
    // 60 seconds are one minute and 61 are already two. After the end, also 5 seconds late, both
    // the time left and the price are 0.
    for (auto [left, price] : {std::pair{30, 1}, {60, 1}, {61, 2}, {0, 0}, {-5, 0}}) {
        DateTime now = start.AddSeconds(3600 - left);
        EXPECT_EQ(slot.GetLeftOpenSeconds(now), std::max(0, left));
        EXPECT_EQ(slot.GetRubyPriceForBuyNow(now), price) << left;
    }
    // The price was written straight into the shared constants; filling them anew from an empty
    // element keeps the 1 from reaching later tests.
    ConstantInfo::Init(XElement());
    InfoManager::Clear();
}

TEST(SmallProgressRecords, FollowTheirRules) {
    RoomPlayerInstance seat;
    // A seat without a player can be written too, and takes 3 bytes.
    EXPECT_EQ(ToBytes(seat).size(), 3u);
    seat.Player = std::make_shared<PlayerSimpleInstance>();
    ExpectSameBytes(seat);

    OnAirGameSeasonInstance season;
    season.StartDate = DateTime(2026, 1, 1);
    season.EndDate = DateTime(2026, 1, 8);
    // Days count from 1, and the moment of EndDate still belongs to the season as day 8. Outside
    // the season the answer is 0, so 0 must not be used as a day.
    EXPECT_EQ(season.GetDayId(season.StartDate.AddHours(23.9)), 1);
    EXPECT_EQ(season.GetDayId(season.EndDate), 8);
    EXPECT_EQ(season.GetDayId(season.EndDate + TimeSpan(1)), 0);
    OnAirGameSeasonSchoolRecord record;
    record.AddData(2, 1, 50, 44);
    record.AddData(1, 2, 50, 44);
    // The two matches, one 2:1 and one 1:2, bring 3 points together.
    EXPECT_EQ(record.Point, 3);

    BundlePackageInstance bundle;
    bundle.SetBought(8);
    // Goods of the bundle are marked one by one: buying 8 leaves 0 unmarked. 9 is out of range and
    // throws instead of answering false.
    EXPECT_TRUE(bundle.IsBought(8));
    EXPECT_FALSE(bundle.IsBought(0));
    EXPECT_THROW(bundle.IsBought(9), ArgumentError);
    bundle.ResetDate = DateTime(2026, 1, 1, 23, 59);
    // One minute has passed, but a new day has begun, and that alone clears the marks.
    bundle.Refresh(DateTime(2026, 1, 2));
    EXPECT_FALSE(bundle.IsBought(8));

    AttendanceEventScheduleInstance back;
    back.EventType = AttendanceEventType::Return;
    back.EventValue = 7;
    DateTime last(2026, 1, 1, 23, 59);
    // Days away are counted by date, not in spans of 24 hours. From January 1, 23:59, to January
    // 8, 0:00, is little more than 6 full days, yet it counts as 7; a minute earlier it is still
    // 6.
    EXPECT_TRUE(AttendanceEventInstance::CanStart(back, {}, last, DateTime(2026, 1, 8)));
    EXPECT_FALSE(AttendanceEventInstance::CanStart(back, {}, last, DateTime(2026, 1, 7, 23, 59)));

    QzRankPlayer first, second;
    first.Ver = 3;
    second.Ver = 7;
    // With equal points the lower Ver comes first. Points are compared before that, and more of
    // them come first, so a single point puts second ahead in spite of its higher Ver.
    EXPECT_LT(first.CompareTo(&second), 0);
    second.Point = 1;
    EXPECT_GT(first.CompareTo(&second), 0);

    // Has to run before records are made by their type.
    InitRecords();
    // Goes through the whole enum, so a new type fails here until MakeInstance knows a class for
    // it whose Type answers the same value. None has no class and must throw.
    for (RewardInstanceType type : EnumMembers<RewardInstanceType>()) {
        if (type == RewardInstanceType::None)
            EXPECT_THROW(RewardInstance::MakeInstance(type), ArgumentError);
        else
            EXPECT_EQ(RewardInstance::MakeInstance(type)->Type(), type);
    }
}
