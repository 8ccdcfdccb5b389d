// Every packet of the catalogue, filled with something, written and read back.
#include <gtest/gtest.h>

#include "Filler.h"
#include "core/common/Log.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/Records.h"
#include "data/records/ScheduleInstances.h"
#include "net/packets/AccountPackets.h"
#include "net/packets/AttendancePackets.h"
#include "net/packets/BattlePackets.h"
#include "net/packets/BattleRoomPackets.h"
#include "net/packets/ClanPackets.h"
#include "net/packets/MyRoomPackets.h"
#include "net/packets/PieceRecyclePackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/PvpPackets.h"
#include "net/packets/UnitPackets.h"
#include "tables/LoadTables.h"

using namespace vyr;

namespace {

// Writes a packet, reads the bytes into a second one from the same maker, and compares the two by
// what they write and show. Passing the maker lets requests and responses share the check.
void ExpectRoundTrip(PacketPtr (*make)(PacketType), PacketType type) {
    PacketPtr packet = make(type);
    SCOPED_TRACE(packet->Name());
    // The bare packet has to come first, because filling changes it in place and the second round
    // goes on with the same object.
    for (bool isFilled : {false, true}) {
        Filler filler;
        if (isFilled) packet->VisitFields(filler);
        std::vector<uint8_t> bytes = ToBytes(*packet);
        PacketPtr copy = make(type);
        int32_t index = 0;
        copy->Deserialize(bytes, index);
        // A field that is written but not read would leave bytes over, even if all the others came
        // out right.
        EXPECT_EQ(static_cast<size_t>(index), bytes.size());
        EXPECT_EQ(ToBytes(*copy), bytes);
        // Catches a filled field that is shown but does not reach the wire: the bytes would agree
        // without it.
        EXPECT_EQ(copy->ToString(), packet->ToString());
    }
}

// For packets whose class the test knows. It uses EXPECT and not ASSERT because GoogleTest's
// ASSERT macros need a function that returns nothing. Returning the copy lets a test look into the
// fields at once.
template <class P>
P ReadBack(const P& packet) {
    std::vector<uint8_t> bytes = ToBytes(packet);
    P copy;
    int32_t index = 0;
    copy.Deserialize(bytes, index);
    EXPECT_EQ(static_cast<size_t>(index), bytes.size());
    return copy;
}

}  // namespace

TEST(PacketCatalogue, EveryPacketMakesTheRoundTrip) {
    LoadTables tables({"constant", "exptable"});
    InitRecords();
    Log::SetQuiet(true);
    int requests = 0, responses = 0;
    for (PacketType type : EnumMembers<PacketType>()) {
        bool isRequest = Packet::MakeRequestPacket(type) != nullptr,
             isResponse = Packet::MakeResponsePacket(type) != nullptr;
        requests += isRequest;
        responses += isResponse;
        // Keeps a packet that throws from ending the loop, so the rest are still tried and the log
        // is switched on again below.
        try {
            if (isRequest) ExpectRoundTrip(Packet::MakeRequestPacket, type);
            // Left out because its first byte must name the kind of its records; it has a test of
            // its own below.
            if (isResponse && type != PacketType::PlayerLoadInstanceList)
                ExpectRoundTrip(Packet::MakeResponsePacket, type);
        } catch (const std::exception& error) {
            ADD_FAILURE() << EnumName(type) << ": " << error.what();
        }
        bool hasNone = type == PacketType::None || type == PacketType::QuestMissionGetEventSchedules;
        // Holds in both directions: a type without any packet fails unless it is one of these two,
        // and these two fail once they get one.
        EXPECT_EQ(isRequest || isResponse, !hasNone) << EnumName(type);
    }
    Log::SetQuiet(false);
    // A type with both a request and a response counts twice. Adding or dropping a packet means
    // changing this number too.
    EXPECT_EQ(requests + responses, 389);
}

TEST(PacketForms, ALoginLoadsRecordsOfOneKindWithoutPresenceBytes) {
    auto item = std::make_shared<EmoticonInstance>();
    item->EmoticonClassId = 101;
    ResponsePlayerLoadInstanceList page(std::vector{item, item});
    // One byte for the kind, four for the count, then the records back to back. A presence byte
    // before each record would make the page two bytes longer.
    EXPECT_EQ(ToBytes(page).size(), 1 + 4 + 2 * ToBytes(*item).size());
    EXPECT_EQ(ToBytes(page)[0], 12);

    int32_t sum = 0;
    auto add = [&](const std::shared_ptr<EmoticonInstance>& one) { sum += one->EmoticonClassId; };
    ReadBack(page).ForEach<EmoticonInstance>(add);
    EXPECT_EQ(sum, 202);
    EXPECT_FALSE(page.Has<UnitInstance>());

    // The kind follows from the type of the vector and not from a record, so a page without any
    // still tells it.
    ResponsePlayerLoadInstanceList empty(std::vector<std::shared_ptr<PlayerTitleItemInstance>>{});
    EXPECT_TRUE(ReadBack(empty).Has<PlayerTitleItemInstance>());
    // The kinds 16 and 0 are refused even with a count of 0; the third page has the good kind 12
    // but a count that reads as -1.
    for (std::vector<uint8_t> bad :
         {std::vector<uint8_t>{16, 0, 0, 0, 0}, {0, 0, 0, 0, 0}, {12, 255, 255, 255, 255}}) {
        int32_t index = 0;
        EXPECT_THROW(page.Deserialize(bad, index), Error);
    }
}

TEST(PacketForms, TheKindOfARecordFollowsFromAnEarlierField) {
    ResponseAttendanceTakeReward attendance;
    attendance.Attendance = std::make_shared<AttendanceInstance>();
    // With the schedule's id left at its default, the reader makes the plain record.
    EXPECT_EQ(std::dynamic_pointer_cast<AttendanceEventInstance>(ReadBack(attendance).Attendance), nullptr);
    auto event = std::make_shared<AttendanceEventInstance>();
    // The packet's own id decides which class is read, and the record's id shows that its contents
    // came through, so both must be set.
    event->EventScheduleId = attendance.EventScheduleId = 9;
    attendance.Attendance = event;
    EXPECT_EQ(
        std::dynamic_pointer_cast<AttendanceEventInstance>(ReadBack(attendance).Attendance)->EventScheduleId,
        9u);

    ResponsePvpGetInfo info;
    auto season = std::make_shared<SeasonRealPvpInstance>();
    season->TierPoint = -4;
    // Whoever fills the packet has to keep this in step with the class of the record: the reader
    // goes by this field alone.
    info.ContentType = RankContentType::RealPvp;
    info.SeasonPvp = season;
    EXPECT_EQ(std::dynamic_pointer_cast<SeasonRealPvpInstance>(ReadBack(info).SeasonPvp)->TierPoint, -4);
    info.ContentType = RankContentType::DailyMatch;
    info.SeasonPvp = std::make_shared<SeasonPvpInstance>();
    EXPECT_NE(std::dynamic_pointer_cast<SeasonPvpInstance>(ReadBack(info).SeasonPvp), nullptr);
    info.SeasonPvp = nullptr;
    EXPECT_EQ(ReadBack(info).SeasonPvp, nullptr);
}

TEST(PacketForms, ListsOfAnyKindsTellEachRecordsType) {
    LoadTables tables({"constant", "stackitem"});
    InitRecords();
    ResponseAccountLoginGetSchedule schedules;
    auto package = std::make_shared<PackageScheduleInstance>();
    schedules.Schedules = {std::make_shared<ActEventScheduleInstance>(), package};
    // Asking for the second record also shows that the first one was read to its proper end.
    EXPECT_EQ(ReadBack(schedules).Schedules[1]->ScheduleType(), ScheduleType::Package);
    std::vector<uint8_t> bytes = ToBytes(schedules);
    // The first record's type stands after one single byte and a count of four, at index 5. 99 is
    // no type of schedule.
    bytes[1 + 4] = 99;
    int32_t index = 0;
    EXPECT_THROW(schedules.Deserialize(bytes, index), DataError);

    ResponseMyRoomRefresh rooms;
    // Two records go out and one comes back: one that cannot be resolved is dropped without
    // spoiling the page or its neighbour.
    rooms.ChangeInstanceList = {std::make_shared<EmoticonInstance>(), std::make_shared<StackItemInstance>()};
    EXPECT_EQ(ReadBack(rooms).ChangeInstanceList.Count(), 1);  // the tables lack the item
    rooms.ChangeInstanceList.pop_back();
    rooms.MyRoomProperty = std::make_shared<MyRoomProperty>();
    size_t middle = ToBytes(rooms).size();
    EXPECT_EQ(ReadBack(rooms).MyRoomProperty, nullptr);  // only the last page has it
    rooms.IsEndPage = true;
    // A presence byte alone would make up for a growth of one, so more than that means that the
    // record itself is there.
    EXPECT_GT(ToBytes(rooms).size(), middle + 1);
    EXPECT_NE(ReadBack(rooms).MyRoomProperty, nullptr);
}

TEST(PacketForms, HaveTheirOwnOrderOnTheWire) {
    RequestBattleRoomOrderJoin join;
    join.UseDeckType = DeckType::Normal_1;
    EXPECT_EQ(ToBytes(join)[0], 11);
    ResponseClanGetQuestList quests;
    quests.IsEndPage = true;
    quests.QuestList = {nullptr, nullptr};
    // The count 2 comes first with its low byte in front, then the mark of the last page, then a 0
    // for each missing quest.
    EXPECT_EQ(ToBytes(quests), (std::vector<uint8_t>{2, 0, 0, 0, 1, 0, 0}));
    ResponsePlayerGetSkillPiece pieces;
    pieces.SkillPieces = {{{3, 4}, 5}};
    // The count 1, then both halves of the key, 3 and 4, and the value 5, each in four bytes.
    EXPECT_EQ(ToBytes(pieces), (std::vector<uint8_t>{1, 0, 0, 0, 3, 0, 0, 0, 4, 0, 0, 0, 5, 0, 0, 0}));
    // An empty page counts 0
    EXPECT_EQ(ToBytes(ResponseUnitGetBuffCondition()), std::vector<uint8_t>(1 + 4));
    EXPECT_EQ(ToBytes(RequestPieceRecyclePlay()), std::vector<uint8_t>(4 + 4));
    RequestBattleOrder giveUp;
    giveUp.OrderData = VyrBattleOrderGiveUp();
    // The kind of the order leads the packet and tells the reader which one follows.
    EXPECT_EQ(ToBytes(giveUp)[0], 5);
    std::vector<uint8_t> noOrder{9};
    int32_t index = 0;
    EXPECT_THROW(giveUp.Deserialize(noOrder, index), Error);
}
