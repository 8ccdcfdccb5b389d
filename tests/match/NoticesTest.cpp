// How a match is told, sent and kept.
#include <gmock/gmock.h>

#include "match/League.h"
#include "match/rules/VyrBattleOnAirPlay.h"

namespace vyr {
namespace {

using ::testing::HasSubstr;

// Checks the byte form of notices and orders, the time that notices take to show, and the errors
// for bad input. Play supplies real material: it records a seeded match into a buffer of 4 MiB and
// cuts that to BufferLength, so the stream it returns holds nothing but what was recorded. Reading
// and writing share the same manner: each call moves an index forward, so the calls have to follow
// the order of the fields, and the final index tells how many bytes were used. A League has to
// exist before a match is recorded, since it loads the tables.
std::vector<uint8_t> Play(const League& league, int32_t seed) {
    std::vector<uint8_t> buffer(4 << 20);
    VyrBattleOnAirPlay onAir(buffer, seed);
    EXPECT_EQ(
        onAir.MakeRandomReplay(league.School(1), league.School(2), League::Date(), &League::Conditions()),
        std::nullopt);
    EXPECT_GT(onAir.PlayTime, 60);
    buffer.resize(static_cast<size_t>(onAir.BufferLength));
    return buffer;
}

TEST(Notices, AreReadAsTheyWereWritten) {
    League league;
    std::vector<uint8_t> stream = Play(league, 3);
    std::set<ActionResultType> kinds;
    // As long as the stream, so that the comparison at the end covers every byte.
    std::vector<uint8_t> again(stream.size());
    int32_t index = 0;
    auto notices = VyrBattleNotice::GetNoticeList(stream);
    // The stream begins with the number of notices, so this has to be written before the first of
    // them.
    WriteFields(again, index, notices.Count());
    for (const auto& notice : notices) {
        notice->Serialize(again, index);
        EXPECT_FALSE(notice->ToString().empty());
        for (const IBattleActionResult& result : *notice) kinds.insert(result.Type());
    }
    EXPECT_EQ(again, stream);
    EXPECT_GE(kinds.size(), 18u);  // specials, buffs and heals too
}

// What comes from a network or a file may be anything: it is read, or it is an error.
TEST(Notices, SurviveDamage) {
    League league;
    std::vector<uint8_t> stream = Play(league, 3);
    // The count at the start still promises the notices that are cut off here, so a reader that
    // finds nothing else wrong runs out of bytes.
    stream.resize(6000);
    SeededRandom random(1);
    int errors = 0;
    for (int i = 0; i < 2000; i++) {
        std::vector<uint8_t> damaged = stream;
        // The hits fall within the first 4000 of the 6000 bytes. Two may meet in one place, or
        // write the value that was there already, so at most three bytes change.
        for (int k = 0; k < 3; k++)
            damaged[static_cast<size_t>(random.Next(4000))] = static_cast<uint8_t>(random.Next(256));
        // Exceptions derived from std::exception are counted; one of another kind would leave the
        // loop and fail the test.
        try {
            VyrBattleNotice::GetNoticeList(damaged);
        } catch (const std::exception&) {
            errors++;
        }
    }
    EXPECT_EQ(errors, 2000);  // at the latest at the missing end
}

TEST(Notices, RefuseUnknownKinds) {
    for (uint8_t type : {uint8_t{0}, uint8_t{31}, uint8_t{200}}) {
        // Four bytes for a count of 1, the lowest first, then the type of that one result.
        std::vector<uint8_t> bytes = {1, 0, 0, 0, type};
        VyrBattleNotice notice;
        int32_t index = 0;
        try {
            notice.Deserialize(bytes, index);
            ADD_FAILURE();
        } catch (const Error& error) {
            // Type 0 appears in the message by its name, None, the others as numbers such as 31.
            EXPECT_THAT(error.what(),
                        HasSubstr("MakeBattleAction Type Error : " + (type ? std::to_string(type) : "None")));
        }
    }
}

TEST(Notices, SendUnitsInPages) {
    VyrBattleActionResultInitUnit units(24);
    for (uint32_t id = 1; id <= 13; id++) units.AddUnitArg().Id = id;
    EXPECT_EQ(units.TotalPage, 1);
    // Pages count from 0 and hold twelve units: 1 to 12 are on page 0 and 13 is alone on page 1.
    // TotalPage is thus the last page, not the number of pages.
    units.Page = 1;
    std::vector<uint8_t> buffer(4096);
    int32_t length = 0, index = 0;
    units.Serialize(buffer, length);
    VyrBattleActionResultInitUnit read;
    read.Deserialize(buffer, index);
    EXPECT_EQ(index, length);
    ASSERT_EQ(read.Units.size(), 1u);
    EXPECT_EQ(read.Units[0].Id, 13u);
    // This counts the units of all pages, though only one unit came with this page.
    EXPECT_EQ(read.UnitCount, 13);
}

TEST(Notices, RefuseAPageBeyondTheUnits) {
    // With 13 units there are the pages 0 and 1, so 2 is the first beyond them. 200,000,000 times
    // twelve is 2.4 billion, more than an int32_t can hold, so a check that multiplies in that
    // type would overflow.
    for (int32_t page : {2, 200'000'000, INT32_MAX, -1}) {
        SCOPED_TRACE(page);
        std::vector<uint8_t> bytes(12);
        int32_t length = 0, index = 0;
        // The first two fields get the same value and so agree with each other; only the 13 units
        // show that there is no such page.
        WriteFields(bytes, length, page, page, 13);
        VyrBattleActionResultInitUnit units;
        EXPECT_THROW(units.Deserialize(bytes, index), FormatError);
    }
}

TEST(Notices, TakeTimeToShow) {
    // The unit skills are emptied because their usual rows name skills that this table no longer
    // has.
    League league(
        {{"skill",
          "<Skill ClassId='10' Type='Serve' BallSpeed='10'/><Skill ClassId='4' Type='Serve' BallSpeed='4.9'/>"
          "<Skill ClassId='1' Type='Serve' BallSpeed='1.9'/>"},
         {"unitskill", ""}});
    // The ball names its skill, whose BallSpeed affects the time: a serve to the receiver takes
    // 4.5 seconds at speed 10 and 5 at speed 4.9. Skill 0 has no row, and a toss with it takes no
    // time.
    auto ball = [](int32_t skill) { return VyrBattleBallData{1, 2, 0, 0, skill}; };
    const struct {
        IBattleActionResult Result;
        float Seconds;
    } cases[] = {
        {VyrBattleActionResultReadyServe{1}, 2.2f},
        {VyrBattleActionResultServe{GameResultServe::ToReceive, ball(10)}, 4.5f},
        {VyrBattleActionResultServe{GameResultServe::ToReceive, ball(4)}, 5},
        {VyrBattleActionResultReceive{GameResultReceive::ToToss}, 1.5f},
        {VyrBattleActionResultReceive{GameResultReceive::ChanceBall}, 3.5f},
        {VyrBattleActionResultToss{GameResultToss::Normal, {}, 0, 0, 0, 0, ball(10)}, 1},
        {VyrBattleActionResultToss{GameResultToss::Normal, {}, 0, 0, 0, 0, ball(0)}, 0},
        {VyrBattleActionResultAttack{GameResultAttack::ToReceive, 0, 0, 0, 0, ball(10)}, 1.5f},
        {VyrBattleActionResultAttack{GameResultAttack::BlockOut, 0, 0, 0, 0, ball(10)}, 2.5f},
        {VyrBattleActionResultAttack{GameResultAttack::Blocked, 0, 0, 0, 0, ball(10)}, 1},
        {VyrBattleActionResultAttack{GameResultAttack::Blocked, 0, 0, 0, 0, ball(1)}, 4},
        {VyrBattleActionResultScore{1, 0}, 2.1f},
        {VyrBattleActionResultUnitHealth{1, 50}, 0},
    };
    VyrBattleNotice notice(50);
    float sum = 0;
    for (const auto& [result, seconds] : cases) {
        // Emptied for each case, so that the time measured belongs to a single result.
        notice.Clear();
        notice.AddData(result);
        EXPECT_FLOAT_EQ(notice.GetPlayTimeSeconds(), seconds) << result.ToString();
        sum += seconds;
    }
    EXPECT_GT(sum, 0);
}

TEST(Orders, TravelAfterTheirType) {
    // Size includes the byte for the type: SelectCard takes 1 + 4 + 4 + 1 + 1 = 11, for the type,
    // two ids, the skill type and the flag. The largest order, with 13, fits into the buffer of
    // 16.
    const struct {
        IVyrBattleOrder Order;
        size_t Size;
        const char* Text;
    } cases[] = {
        {VyrBattleOrderSelectCard{3, 5, SkillInfo::SkillType::Toss, true}, 11,
         "UnitId:3, SkillClassId:5, SkillType:Toss, IsAutoSelect:True"},
        {VyrBattleOrderSelectSpecial{3, 51, 4}, 13, "UnitId:3, SpecialSkillClassId:51, TargetId:4"},
        {VyrBattleOrderSelectAssist{3, 51}, 9, "UnitId:3, AssistSkillClassId:51"},
        {VyrBattleOrderReady{BattleGameState::Serve}, 2, "GameState:Serve"},
        {VyrBattleOrderChangeUnit{3, 0}, 9, "CourtUnit:3, NextUnit:0"},
        {VyrBattleOrderGiveUp{}, 1, ""},
        {VyrBattleOrderSendEmoticon{7}, 5, "EmoticonId:7"},
        {VyrBattleOrderFindTarget{}, 1, ""},
    };
    for (const auto& [order, size, text] : cases) {
        std::array<uint8_t, 16> buffer{};
        int32_t length = 0, index = 0;
        order.Serialize(buffer, length);
        EXPECT_EQ(static_cast<size_t>(length), size) << text;
        EXPECT_EQ(buffer[0], static_cast<uint8_t>(order.Type()));
        // Not told which order to expect, so it has to find that out from the first byte.
        // Comparing the text then covers the fields.
        IVyrBattleOrder read;
        read.Deserialize(buffer, index);
        EXPECT_EQ(read.ToString(), text);
    }
    EXPECT_THROW(VyrBattleOrder::MakeOrder(static_cast<OrderType>(9)), ArgumentError);
}

TEST(Broadcast, SaysWhatWentWrong) {
    League league;
    std::array<uint8_t, 1000> small;
    // A thousand bytes are too few for a match. The failure comes back as a value, where nullopt
    // would mean success, and a BufferLength of 0 keeps a partial recording from passing for a
    // finished one.
    VyrBattleOnAirPlay onAir(small, 1);
    EXPECT_NE(
        onAir.MakeRandomReplay(league.School(1), league.School(2), League::Date(), &League::Conditions()),
        std::nullopt);
    EXPECT_EQ(onAir.BufferLength, 0);
}

}  // namespace
}  // namespace vyr
