// What the player's state answers about its records.
#include "PlayerFixture.h"
#include "data/records/ClanInstances.h"
#include "data/records/EventInstances.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/StageInstances.h"
#include "data/records/StoreInstances.h"
#include "data/records/VyrPassInstance.h"

namespace vyr {
using ::testing::ElementsAre;

namespace {

// Tables this small let the expected numbers be worked out from the rows: three units and one
// coach of school 1, two school collections, one clan buff, and one act with a single stage.
class PlayerRecordsTest : public PlayerFixture {
  protected:
    PlayerRecordsTest()
        : PlayerFixture(
              {{"unitskill", ""},
               {"unit",
                "<Unit ClassId='101' GroupId='101' School='1' Position='WS' Type='Normal' IsUsable='True' IsShowBook='True'/>"
                "<Unit ClassId='102' GroupId='102' School='1' Position='S' Type='Iconic' IsUsable='True' IsShowBook='True'/>"
                "<Unit ClassId='103' GroupId='103' School='1' Position='MB' Type='Legend' IsUsable='True' IsShowBook='True'/>"},
               {"coach",
                "<Coach ClassId='1' Type='Normal' GroupId='1' School='1' IsUsable='True' IsShowBook='True'/>"},
               {"schoolcollection",
                "<SchoolCollection ClassId='100'><Collect Type='SchoolRank'><Step Percent='1' Stat='Serve' "
                "AddStat='2'/></Collect></SchoolCollection>"
                "<SchoolCollection ClassId='1'><Collect Type='SchoolRank'><Step Percent='1' Stat='Serve' "
                "AddStat='5'/></Collect></SchoolCollection>"},
               {"clanbuff", "<ClanBuff ClassId='1' PlayerBuffType='AddStageGoldPer' BuffPowerBase='10'/>"},
               {"act", "<Act ClassId='1101'><ActStage StageClassId='110101'/></Act>"}}) {}

    // Builds a new record on each call in which only the named contents are set to true. The enum
    // value, narrowed to a byte, is the key.
    void OpenContents(std::initializer_list<SystemContent> contents) {
        player->SetContentOpen(Make<ContentsOpenInstance>([&](auto& open) {
            for (SystemContent content : contents)
                open.ContentsOpens.Set(static_cast<uint8_t>(content), true);
        }));
    }
    // SchoolCollection is left out of the list on purpose: the collection test opens it, and it
    // must not be named as open for whatever runs next.
    void TearDown() override {  // the switches are those of the whole program
        OpenContents(
            {SystemContent::FanCoin, SystemContent::Clan, SystemContent::MyRoom, SystemContent::PlayerTitle});
    }
};

}  // namespace

TEST_F(PlayerRecordsTest, UnitsHaveTheirCondition) {
    // Ids 1, 2 and 3 take classes 101, 102 and 103, so they are the Normal, the Iconic and the
    // Legend unit of the table.
    for (int32_t i : {1, 2, 3}) player->UpdateUnit(MakeUnit(static_cast<uint64_t>(i), 100 + i));
    auto condition = [&](BuffConditionType type, uint64_t id, int32_t school) {
        return int(player->GetUnitBuffCondition(type, id, school));
    };
    EXPECT_EQ(condition(BuffConditionType::Normal, 1, 1), 2);  // nothing was told yet
    player->AddEventBuffCondition(BuffConditionType::Normal, {{1, 4}, {2, 0}, {3, 0}});
    // Batches are merged by unit id: unit 1 goes from 4 to 3, while units 2 and 3 keep what the
    // first batch told.
    player->AddEventBuffCondition(BuffConditionType::Normal, {{1, 3}});  // a page may repeat one
    EXPECT_EQ(condition(BuffConditionType::Normal, 1, 1), 3);
    // Unit 2 was told 0, which reads as the default 2 in a foreign school but as 4 in school 1.
    // Unit 3 was told 0 as well and belongs to school 1, yet stays at 2, so being at home is not
    // enough by itself.
    EXPECT_EQ(condition(BuffConditionType::Normal, 2, 1), 4);  // at home in its school
    EXPECT_EQ(condition(BuffConditionType::Normal, 2, 2), 2);
    EXPECT_EQ(condition(BuffConditionType::Normal, 3, 1), 2);
    // An id that no unit has must get the default, not an error.
    EXPECT_EQ(condition(BuffConditionType::Normal, UINT64_MAX, 1), 2);
    // Normal and Daily conditions are separate lists, so the clearing below names the one it
    // empties, and unit 1 falls back to the default 2.
    player->AddEventBuffCondition(BuffConditionType::Daily, {{3, 1}});
    EXPECT_EQ(condition(BuffConditionType::Daily, 3, 1), 1);
    player->ClearEventBuffCondition(BuffConditionType::Normal);
    EXPECT_EQ(condition(BuffConditionType::Normal, 1, 1), 2);
}

TEST_F(PlayerRecordsTest, CollectionsAddToTheStatsOfTheirSchool) {
    // School 9 has no collection row of its own, so its value shows what the shared row gives by
    // itself.
    auto stats = [&] {
        return std::array{player->GetSchoolStat(StatType::Serve, 1),
                          player->GetSchoolStat(StatType::Serve, 9)};
    };
    player->UpdateUnit(MakeUnit(1, 101));
    player->LoginCompleteInit();
    EXPECT_THAT(stats(), ElementsAre(0, 0));  // the content is closed

    // Opening the content is followed by another LoginCompleteInit, since that is the step that
    // works out the sums.
    OpenContents({SystemContent::SchoolCollection});
    player->LoginCompleteInit();
    // Row 100 adds 2 for both schools and row 1 adds 5 for school 1 only: 2 + 5 = 7, and 2 for
    // school 9.
    EXPECT_THAT(stats(), ElementsAre(7, 2));
    // With no units left, the refresh has to take the sums back to 0 instead of leaving the
    // earlier 7 and 2.
    player->UnitList.Clear();
    player->RefreshSchoolCollectionStat();
    EXPECT_THAT(stats(), ElementsAre(0, 0));
}

TEST_F(PlayerRecordsTest, GoodsAreCounted) {
    // Free and paid rubies are kept apart but counted as one good, so the first case below expects
    // 5 + 3 = 8.
    player->Property->SetProperty(PropertyType::RubyFree, 5);
    player->Property->SetProperty(PropertyType::RubyPaid, 3);
    player->Property->SetPieceGold(GoodType::PieceGoldCoach, UnitType::Normal, 4);
    player->UpdateUnit(MakeUnit(1, 101, 6));
    // Class id 0 stands for no equipment: although 9 is stored here, the case for Equipment 0
    // expects a count of 0.
    player->AddEquipmentList(Make<EquipmentInstance>([](auto& equipment) { equipment.SetNew(0, 1, 9, 9); }));
    // One record answers two kinds of good: 2 as Equipment and 7 as EquipmentPiece. Both values
    // must match, so asking for 10 with 2 instead of 1 finds nothing.
    player->AddEquipmentList(Make<EquipmentInstance>([](auto& equipment) { equipment.SetNew(10, 1, 2, 7); }));
    player->SetVyrPass(Make<VyrPassInstance>([](auto& pass) { pass.Point = 30; }));
    struct {
        GoodType Type;
        int32_t Value1, Value2, Count;
    } cases[] = {{GoodType::Property, 3, 0, 8},        {GoodType::Property, 1, 0, 0},
                 {GoodType::UnitPiece, 101, 0, 6},     {GoodType::UnitPiece, 102, 0, 0},
                 {GoodType::Equipment, 10, 1, 2},      {GoodType::EquipmentPiece, 10, 1, 7},
                 {GoodType::Equipment, 10, 2, 0},      {GoodType::Equipment, 0, 1, 0},
                 {GoodType::PieceGoldCoach, 11, 0, 4}, {GoodType::PieceGoldUnit, 11, 0, 0},
                 {GoodType::PlayerValue, 11, 0, 30},   {GoodType::Package, 1, 1, 0}};
    // Kinds that share a value must not mix: 11 gives 4 for PieceGoldCoach, 0 for PieceGoldUnit
    // and the 30 points of the pass for PlayerValue. The message names the case that failed.
    for (const auto& [type, value1, value2, count] : cases) {
        EXPECT_EQ(player->GetGoodCount(type, value1, value2), count) << EnumName(type) << " " << value1;
    }
    // Owning exactly the wanted number is enough: 6 pieces satisfy 6 but not 7.
    EXPECT_TRUE(player->IsExistGood({GoodType::UnitPiece, 101, 0, 6}));
    EXPECT_FALSE(player->IsExistGood({GoodType::UnitPiece, 101, 0, 7}));
    EXPECT_EQ(player->GetStackItemCount(98765), 0);
}

TEST_F(PlayerRecordsTest, DrawsOfWhatIsOwnedBringPieces) {
    player->UpdateUnit(MakeUnit(1, 101));
    auto pieces = MakeUnit(2, 102);
    // A unit that is not borned is on the list without being owned, so drawing it still brings the
    // unit itself the first time.
    pieces->SetBorned(false);
    player->UpdateUnit(pieces);
    // Earlier draws of the same batch count as owned. Index 1 is unit 101, owned before; index 3
    // repeats the 102 of index 0; index 5 repeats the coach of index 4. Index 2 shares the number
    // 101 but is a stack item, so it stays as it is.
    EXPECT_THAT(player->GetGachaChangeRewardIndex({{GoodType::Unit, 102, 0, 1},
                                                   {GoodType::Unit, 101, 0, 1},
                                                   {GoodType::StackItem, 101, 0, 1},
                                                   {GoodType::Unit, 102, 0, 1},
                                                   {GoodType::Coach, 1, 0, 1},
                                                   {GoodType::Coach, 1, 0, 1}}),
                ElementsAre(1, 3, 5));
}

TEST_F(PlayerRecordsTest, SchedulesRunFromTheirStartToTheirEnd) {
    // The end is inclusive: the schedule still runs at the very second of EndDate and is over one
    // second later.
    player->AddActEventScheduleList(Make<ActEventScheduleInstance>([&](auto& schedule) {
        schedule.Id = 1;
        schedule.StartDate = Now.AddDays(-1);
        schedule.EndDate = Now;
    }));
    // Start is inclusive as well, and here LimitDate rather than EndDate closes the schedule, so
    // it is still found a day after the event itself ended.
    player->UpdateQuestMissionEventSchedule(Make<QuestMissionEventScheduleInstance>([&](auto& schedule) {
        schedule.ScheduleId = 2;
        schedule.StartDate = Now;
        schedule.EndDate = Now.AddDays(1);
        schedule.LimitDate = Now.AddDays(2);
    }));
    EXPECT_TRUE(player->GetActEventSchedule(Now));
    EXPECT_FALSE(player->GetActEventSchedule(Now.AddSeconds(1)));
    EXPECT_TRUE(player->GetQuestMissionEventSchedule(Now));
    EXPECT_TRUE(player->GetQuestMissionEventSchedule(Now.AddDays(2)));  // rewards can still be taken
    EXPECT_FALSE(player->GetQuestMissionEventSchedule(Now.AddSeconds(-1)));

    // Handed over out of order to show that the list sorts itself. Id and hour are the same
    // number, so ascending keys also mean that the popup which expires first comes first.
    for (int32_t hour : {10, 9, 11}) {
        player->UpdatePackagePopup(Make<PackagePopupInstance>([&](auto& popup) {
            popup.PackageClassId = hour;
            popup.ExpireDate = DateTime(2024, 3, 6, hour);
        }));
    }
    EXPECT_THAT(player->PackagePopupList.Keys(), ElementsAre(9, 10, 11));

    // Stores an attendance event and, if an end is given, the schedule that goes with it by id.
    auto attend = [&](uint32_t id, std::optional<DateTime> end) {
        player->UpdateAttendanceEvent(
            Make<AttendanceEventInstance>([&](auto& event) { event.EventScheduleId = id; }));
        if (!end) return;
        player->UpdateAttendanceEventSchedule(Make<AttendanceEventScheduleInstance>([&](auto& schedule) {
            schedule.ScheduleId = id;
            schedule.StartDate = Now.AddDays(-3);
            schedule.EndDate = *end;
        }));
    };
    attend(1, Now);
    attend(2, Now.AddSeconds(-1));
    attend(3, {});
    // The refresh drops events that are over or have no schedule. Event 1 ends exactly now and
    // stays, event 2 ended a second ago, and event 3 was given no schedule.
    player->RefreshAttendanceEvent();
    EXPECT_THAT(player->AttendanceEventList.Keys(), ElementsAre(1));
}

TEST_F(PlayerRecordsTest, ClearsRaiseTheLatestActOnlyWithAStar) {
    using Star = StageClearInstance::Star;
    auto clear = [&](Star star) {
        player->AddStageClearList(Make<StageClearInstance>([&](auto& one) { one.Set(110101, star); }));
    };
    // A stage that was played without earning a star is stored, but must not move the player on to
    // its act.
    clear(Star::None);
    EXPECT_EQ(player->LatestActId, 0);
    clear(Star::Star_All);
    // The act is looked up from the stage: the act table lists stage 110101 under 1101.
    EXPECT_EQ(player->LatestActId, 1101);
    EXPECT_EQ(player->GetAllStageStarCount(), 3);
    EXPECT_TRUE(player->IsClearStage(110101, 0, 0));
    // Clears are kept per event, with 0 for the ordinary stages, so the same stage id has to be
    // cleared again inside event 5.
    EXPECT_FALSE(player->IsClearStage(110101, 5, 0));  // not in that event
    player->ActEventStageClearList.GetOrAdd(5);        // its clears were fetched
    player->AddActEventStageClearList(
        5, Make<StageClearInstance>([](auto& one) { one.Set(110101, Star::Star_1); }));
    EXPECT_TRUE(player->IsClearStage(110101, 5, 0));
}

TEST_F(PlayerRecordsTest, AnOlderRoomPropertyDoesNotTakeTheCoinsBack) {
    // The time id tells which of two records is newer; coins and beauty differ in each call so
    // that the origin of each value can be seen.
    auto property = [](uint32_t timeId, int32_t coins, int32_t beauty) {
        return Make<MyRoomProperty>([&](auto& one) {
            one.LatestRewardTimeId = timeId;
            one.SaveCoin = coins;
            one.BestBeautyPoint = beauty;
        });
    };
    player->SetMyRoomProperty(property(5, 100, 1));
    // Time id 4 is older than 5, so its 0 coins are ignored, while its beauty of 2 is taken all
    // the same.
    player->SetMyRoomProperty(property(4, 0, 2));
    EXPECT_EQ(player->MyRoomProperty->SaveCoin, 100);
    EXPECT_EQ(player->MyRoomProperty->BestBeautyPoint, 2);
    // An equal time id is not older: its 7 coins replace the 100.
    player->SetMyRoomProperty(property(5, 7, 3));
    EXPECT_EQ(player->MyRoomProperty->SaveCoin, 7);
}

TEST_F(PlayerRecordsTest, BuffsOfTheClanBeginTheDayAfterJoining) {
    player->SetPlayerClan(std::make_shared<ClanInstance>());
    // The pointer is kept because the loop below moves the join date of this same member.
    auto member = std::make_shared<ClanMemberInstance>();
    player->SetPlayerClanMemberMine(member);
    player->UpdateClanBuff(Make<ClanBuffInstance>([](auto& buff) { buff.ClanBuffClassId = 1; }));
    // The slot runs until tomorrow, so nothing but the member's date can hold the buff back.
    player->UpdateClanBuffSlot(Make<ClanBuffSlotInstance>([&](auto& slot) {
        slot.BuffClassId = 1;
        slot.ExpireDate = Now.AddDays(1);
    }));
    // The day serves as both input and expected count: joined today gives 0 buffs, joined
    // yesterday gives 1.
    for (int32_t day : {0, 1}) {
        member->UpdateDate = Now.AddDays(-day);
        player->RefreshClanBuffs();
        EXPECT_EQ(player->GetPlayerBuffs().Count(), day);
    }
    // Any value other than -1 will do; it makes the reset on leaving the clan visible.
    player->ClanLastHelpVer = player->ClanDonationLastCheckVer = 8;
    player->SetPlayerClanMemberMine(nullptr);  // a new day tells of it before anything else
    player->SetPlayerClan(nullptr);
    EXPECT_EQ(player->GetPlayerBuffs().Count(), 0);
    EXPECT_EQ(player->ClanLastHelpVer, -1);
    EXPECT_EQ(player->ClanDonationLastCheckVer, -1);
}

TEST_F(PlayerRecordsTest, PagesOfClanQuestsBeginAnew) {
    auto page = [](int32_t classId) {
        return Array<std::shared_ptr<QuestInstance>>{
            Make<QuestInstance>([=](auto& one) { one.ClassId = classId; })};
    };
    player->TakeClanQuests(page(1), true);
    player->TakeClanQuests(page(2), true);  // a single one only adds
    EXPECT_THAT(player->ClanQuestList.Keys(), ElementsAre(1, 2));
    // False means that more pages follow. The first such page drops 1 and 2, but the next one must
    // keep 3, so the player has to remember that a run of pages has begun. Page 5, marked true,
    // still belongs to that run.
    player->TakeClanQuests(page(3), false);
    player->TakeClanQuests(page(4), false);
    player->TakeClanQuests(page(5), true);
    EXPECT_THAT(player->ClanQuestList.Keys(), ElementsAre(3, 4, 5));
}

}  // namespace vyr
