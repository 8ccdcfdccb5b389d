// Which stage comes after which, where an item can be got, what a skill can rise to, when a quest is open.
#include "client/PlayerFixture.h"
#include "client/records/ClientStoreRandomGoodsInstance.h"
#include "client/rules/ItemRoutes.h"
#include "client/rules/SceneShortcuts.h"
#include "client/rules/StageOrder.h"
#include "client/rules/StoreRules.h"
#include "data/enums/LanguageKey.h"
#include "data/records/ClanInstances.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StageInstances.h"
#include "data/records/StoreInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StoreInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Engine.h"

using namespace vyr;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

using Star = StageClearInstance::Star;

constexpr int32_t item = 5;  // all stages of group 7 give it

// Table names with the rows that the expected numbers below follow from. Act 1101 holds stages 1
// to 5 with the hidden stage 9 beside them, 1201 holds 11 and 2101 holds 12. Reward group 7 gives
// item 5; stages 11, 12 and 21 to 23 have no group, so they cannot turn up as a source of it.
// Stores 3 to 7 and both packages and gachas also give item 5, and differ in tab, group or season
// check.
const std::map<std::string, std::string> worldTables = {
    {"stage", R"(
        <Stage ClassId="1" IsTutoStage="True" RewardGroups="7"/>
        <Stage ClassId="2" RewardGroups="7"/><Stage ClassId="3" RewardGroups="7"/>
        <Stage ClassId="4" RewardGroups="7"/><Stage ClassId="5" RewardGroups="7"/>
        <Stage ClassId="9" RewardGroups="7"/>
        <Stage ClassId="11"/><Stage ClassId="12"/>
        <Stage ClassId="21"/><Stage ClassId="22"/><Stage ClassId="23"/>
        <Stage ClassId="31" RewardGroups="7"/><Stage ClassId="32" RewardGroups="7"/>
        <Stage ClassId="33" RewardGroups="7"/>)"},
    {"act", R"(
        <Act ClassId="1101" HiddenStageClassId="9">
          <ActStage StageClassId="1"/><ActStage StageClassId="2"/><ActStage StageClassId="3"/>
          <ActStage StageClassId="4"/><ActStage StageClassId="5"/>
        </Act>
        <Act ClassId="1201"><ActStage StageClassId="11"/></Act>
        <Act ClassId="2101"><ActStage StageClassId="12"/></Act>)"},
    {"actevent", R"(
        <ActEvent ClassId="1"><EventCategory CategoryId="1">
          <DifficultyGroup><ActGroup><ActStage StageClassId="21"/><ActStage StageClassId="22"/></ActGroup></DifficultyGroup>
          <DifficultyGroup><ActGroup><ActStage StageClassId="23"/></ActGroup></DifficultyGroup>
        </EventCategory></ActEvent>)"},
    {"daydungeon", R"(<DayDungeon ClassId="1" OpenDays="Tuesday" StageIds="31,32,33"/>)"},
    {"rewardgroup", R"(
        <RewardGroup ClassId="7"><Group Probability="1">
          <RewardGood Type="StackItem" TypeValue="5" Count="1"/>
        </Group></RewardGroup>)"},
    {"stagedrop", ""},
    {"gacha", R"(
        <Gacha ClassId="1" GachaType="Equipment"><GroupData Probability="1">
          <Good RewardType="StackItem" RewardValue="5" RewardCount="1"/></GroupData></Gacha>
        <Gacha ClassId="2" GachaType="Equipment"><GroupData Probability="1">
          <Good RewardType="StackItem" RewardValue="5" RewardCount="1"/></GroupData></Gacha>)"},
    {"playerexpreward", R"(
        <PlayerExpReward>
          <StepReward><Content Level="1" OpenType="DayDungeon"/></StepReward>
          <StepStamina Level="1" MaxStamina="50"/>
        </PlayerExpReward>)"},
    {"questmovescene", ""},
    {"quest", R"(
        <Quest ClassId="1" Category="Normal" Type="StageClear" Count="1"/>
        <Quest ClassId="2" Category="Normal" Type="StageClear" Count="1" NeedQuestClear="1"/>)"},
    {"package", R"(
        <Package ClassId="8" GroupId="1"><Good RewardType="StackItem" RewardValue="5"/></Package>
        <Package ClassId="9" GroupId="4"><Good RewardType="StackItem" RewardValue="5"/></Package>)"},
    {"store", R"(
        <Store ClassId="1" TabType="Ruby">
          <Reward RewardType="Property" RewardValue="3" RewardCount="100"/>
          <Reward RewardType="Property" RewardValue="2" RewardCount="20"/>
        </Store>
        <Store ClassId="2" TabType="Item" GroupId="4">
          <Reward RewardType="RandomUnitPiece" RewardValue="1" RewardCount="7"/>
        </Store>
        <Store ClassId="3" TabType="Item" OnAirSeasonCheck="3"><Reward RewardType="StackItem" RewardValue="5"/></Store>
        <Store ClassId="4" TabType="Item"><Reward RewardType="StackItem" RewardValue="5"/></Store>
        <Store ClassId="5" TabType="Item"><Reward RewardType="StackItem" RewardValue="5"/></Store>
        <Store ClassId="6" TabType="RealPvPUnit"><Reward RewardType="StackItem" RewardValue="5"/></Store>
        <Store ClassId="7" TabType="ClanItemProfile"><Reward RewardType="StackItem" RewardValue="5"/></Store>)"}};

// ItemRoutes is not handed a player, yet what a test puts into player changes its lists. So player
// has to be set up before the routes are asked for.
class StagesAndItemsTest : public PlayerFixture {
  protected:
    StagesAndItemsTest() : PlayerFixture(worldTables) {}

    // Starts from Present, so even without stages the result is an empty list and not an absent
    // one. Star::None still writes a record, which lets a test tell a stage that was entered in
    // the list from one that has a star.
    static StageClears::Clears Cleared(std::initializer_list<int32_t> stages, Star star) {
        StageClears::Clears clears(Present);
        for (int32_t id : stages)
            clears.Set(id, Make<StageClearInstance>([&](auto& clear) { clear.Set(id, star); }));
        return clears;
    }
    template <class Routes>
    static std::vector<int32_t> StagesOf(const Routes& routes) {
        std::vector<int32_t> stages;
        for (const auto& route : routes) stages.push_back(route.StageClassId);
        return stages;
    }
    static std::vector<int32_t> StoryRoutes() {
        return StagesOf(ItemRoutes::ItemGetWayStageList(GoodType::StackItem, item, 0));
    }
    // Start and end are both Now, so the schedule covers a single moment, and the gacha list still
    // counts it.
    void AddGacha(uint32_t id, int32_t classId) {
        player->AddGachaSchedule(Make<GachaScheduleInstance>([&](auto& schedule) {
            schedule.Id = id, schedule.ClassId = classId;
            schedule.StartDate = Now, schedule.EndDate = Now;
        }));
    }
    // Collects the ids of schedules and not of gachas, because two schedules can run the same
    // gacha.
    static std::vector<uint32_t> GachaRoutes(GoodType type) {
        std::vector<uint32_t> ids;
        for (const auto& route : ItemRoutes::ItemGetWayGachaList(type, item, 0))
            ids.push_back(route.ScheduleId);
        return ids;
    }
};

}  // namespace

TEST_F(StagesAndItemsTest, StagesFollowEachOther) {
    // Stage 5 ends act 1101. By default the search passes over 11 in act 1201 and takes 12 in act
    // 2101; with false it takes 11, from the act that follows in the table.
    EXPECT_EQ(StageOrder::GetNextStage(5), 12);  // rather one of the same difficulty
    EXPECT_EQ(StageOrder::GetNextStage(5, false), 11);
    EXPECT_EQ(StageOrder::GetNextStage(11), 12);
    // 0 means that no stage follows.
    EXPECT_EQ(StageOrder::GetNextStage(12), 0);
    EXPECT_EQ(StageOrder::GetNextStage(9), 0);  // a hidden one stands beside the way
    // Stage 22 ends the first difficulty group, and the step goes on into the second.
    EXPECT_EQ(StageOrder::GetNextActEventStage(1, 22), 23);

    // Both lists have a record for stage 21 and differ only in its star: the one without a star
    // leaves 22 closed. A null list counts as nothing cleared, and the first stage is open even
    // then.
    StageClears::Clears without = Cleared({21}, Star::None), with = Cleared({21}, Star::Star_1);
    EXPECT_TRUE(StageOrder::IsOpenActEventStage(1, nullptr, 21));
    EXPECT_FALSE(StageOrder::IsOpenActEventStage(1, nullptr, 22));
    EXPECT_FALSE(StageOrder::IsOpenActEventStage(1, &without, 22));
    EXPECT_TRUE(StageOrder::IsOpenActEventStage(1, &with, 22));
}

TEST_F(StagesAndItemsTest, StagesHaveTheirNumbers) {
    using Number = std::pair<int32_t, int32_t>;
    // The pair is act number and stage number. Tutorial stage 1 goes to act 0 and is not counted
    // in act 1, so stage 3, third in its row, is 1-2. The hidden stage has number 0, and its text
    // is a word from the language table instead of 1-0.
    EXPECT_EQ(StageOrder::GetActStageNumByStageClassId(1), Number(0, 1));
    EXPECT_EQ(StageOrder::GetActStageNumByStageClassId(3), Number(1, 2));
    EXPECT_EQ(StageOrder::GetActStageNumByStageClassId(9), Number(1, 0));
    EXPECT_EQ(StageOrder::GetStageTextByStageClassId(3), "1-2");
    EXPECT_EQ(StageOrder::GetStageTextByStageClassId(9), LanguageManager::GetText(LanguageKey::HiddenStage));
    EXPECT_EQ(StageOrder::GetStageTextByStageClassId(98), "");

    const ActEventInfo& event = *InfoManager::ActEventInfo().Find(1);
    EXPECT_EQ(StageOrder::GetActEventStageDifficulty(event, 23), Difficulty::Hard);
    EXPECT_EQ(StageOrder::GetActEventStageStageNum(event, 22), 2);
    // The fallback 1 is also the number of a real first stage, so a caller cannot learn from it
    // whether the stage belongs to the event.
    EXPECT_EQ(StageOrder::GetActEventStageStageNum(event, 98), 1);  // not in the event at all
}

TEST_F(StagesAndItemsTest, ItemsAreLookedForInTheLastOpenStages) {
    // Stage 1 has reward group 7 as well but is missing here; it is the one marked as a tutorial.
    EXPECT_THAT(StoryRoutes(), ElementsAre(2, 3, 4, 5, 9));  // closed ones are all shown
    // Once 1 to 5 are cleared, 2 and 3 drop out, and the latest two stay beside the hidden 9.
    player->StageClearList = Cleared({1, 2, 3, 4, 5}, Star::Star_All);
    EXPECT_THAT(StoryRoutes(), ElementsAre(4, 5, 9));

    auto dungeon = [] {
        return StagesOf(ItemRoutes::ItemGetWayDayDungeonList(GoodType::StackItem, item, 0));
    };
    EXPECT_THAT(dungeon(), ElementsAre(33, 32, 31));
    // This replaces the whole list of clears. With 31 cleared the dungeon no longer offers it, and
    // the rest keep their order from last to first.
    player->StageClearList = Cleared({31}, Star::Star_1);
    EXPECT_THAT(dungeon(), ElementsAre(33, 32));
}

TEST_F(StagesAndItemsTest, EachOpenTabOfTheStoresIsListedOnce) {
    engine::Engine engine;  // keeps what is known of the league
    // Package 9 is added before 8, yet only 8 is listed below: coming first does not win a package
    // its place.
    for (int32_t package : {9, 8}) {
        player->AddPackageSchedule(Make<PackageScheduleInstance>([&](auto& schedule) {
            schedule.PackageId = schedule.PackageClassId = package;
            schedule.StartDate = Now, schedule.EndDate = Now;
        }));
    }
    auto targets = [] {
        std::vector<int32_t> rows;
        for (const auto& route : ItemRoutes::ItemGetWayStoreList(GoodType::StackItem, item, 0))
            rows.push_back(route.TargetStoreClassId);
        return rows;
    };
    // Stores 4 and 5 share the Item tab, and 4 stands for both. Store 3 is in that tab too, but
    // has a season check and is passed over. The 8 is the ClassId of a package, since no store row
    // has that number.
    EXPECT_THAT(targets(), ElementsAre(4, 8));
    // Store 7 is in a clan tab and joins the list as soon as the player has a clan, even one
    // without data.
    player->PlayerClan = std::make_shared<ClanInstance>();
    EXPECT_THAT(targets(), ElementsAre(4, 7, 8));
}

TEST_F(StagesAndItemsTest, ANewerGachaTakesThePlaceOfAnOlderOne) {
    AddGacha(11, 2);
    AddGacha(12, 1);
    EXPECT_THAT(GachaRoutes(GoodType::StackItem), ElementsAre(11u, 12u));
    // Schedule 13 runs gacha 2, just as 11 does, but it is 12 that leaves. So a newcomer does not
    // simply push out the schedule with its own ClassId. All three are of type Equipment, and the
    // list stays at two.
    AddGacha(13, 2);
    EXPECT_THAT(GachaRoutes(GoodType::StackItem), ElementsAre(11u, 13u));
    EXPECT_THAT(GachaRoutes(GoodType::UnitPiece), IsEmpty());
}

TEST_F(StagesAndItemsTest, AQuestWaitsForOneThatThePlayerDoesNotHave) {
    const QuestInfo& second = *InfoManager::QuestInfos().Find(2);
    QuestLists::Quests quests(Present);
    // A needed quest without any record counts as not finished, so an empty list locks quest 2.
    EXPECT_TRUE(SceneShortcuts::IsQuestLock(quests, second));
    int32_t reasons = 0;
    SceneShortcuts::CheckQuestLock(quests, second, [&](const std::string&) { reasons++; });
    EXPECT_EQ(reasons, 1);
    quests.Set(1, Make<QuestInstance>([](auto& quest) { quest.State = QuestState::Finish; }));
    EXPECT_FALSE(SceneShortcuts::IsQuestLock(quests, second));
}

TEST_F(StagesAndItemsTest, StoresShowWhatTheirRowsGive) {
    // The row gives two Property rewards with different values, which are merged into one count:
    // 100 + 20 = 120.
    RewardGoodFixed rubies = StoreRules::GetFixedReward(*InfoManager::StoreInfos().Find(1), false);
    EXPECT_EQ(rubies.Count, 120);
    // The key is the ClassId of the store. Its row only says RandomUnitPiece and a count of 7; the
    // drawn record supplies 101 and 3, and the result turns into a plain UnitPiece that keeps the
    // 7.
    player->StoreRandomGoods->RandomGoodList.Set(
        2, Make<StoreRandomGoodsInstance>([](auto& goods) { goods.TypeValue1 = 101, goods.TypeValue2 = 3; }));
    RewardGoodFixed drawn = StoreRules::GetFixedReward(*InfoManager::StoreInfos().Find(2), false);
    EXPECT_EQ(drawn, (RewardGoodFixed{GoodType::UnitPiece, 101, 3, 7}));
}

TEST_F(StagesAndItemsTest, SkillsRiseOneAfterAnotherWhileTheGoldLasts) {
    auto unit = MakeUnit(1, 101);
    unit->SetSkillLevel(1, 1);
    unit->SetSkillLevel(2, 1);
    player->UnitList.Set(1, unit);
    player->Property = std::make_shared<PropertyInstance>();
    // Unit 9 is not in UnitList, and the answer is an absent Dict rather than an empty plan.
    EXPECT_TRUE(player->GetSkillLevelUpAutoDict(9).IsNull());
    EXPECT_TRUE(player->CanSkillLevelUpLevel(1));
    EXPECT_FALSE(player->CanSkillLevelUpPiece(1));

    // Pieces are kept by skill number and unit group, not by the id of the single unit.
    for (int32_t skill : {1, 2}) player->SkillPieceList.Set({skill, unit->Info->GroupId}, 5);
    EXPECT_TRUE(player->CanSkillLevelUpPiece(1));
    EXPECT_FALSE(player->CanSkillLevelUpGold(1));
    EXPECT_TRUE(player->GetSkillLevelUpAutoDict(1).empty());

    player->Property->SetProperty(PropertyType::Gold, 30);  // three steps
    // The plan maps a skill to the level it reaches, not to the steps taken. Skill 1 uses two
    // steps to go from 1 to 3, and the third step lifts skill 2 from 1 to 2, which uses up the
    // gold.
    Dict<int32_t, uint8_t> plan = player->GetSkillLevelUpAutoDict(1);
    EXPECT_THAT(plan.Keys(), ElementsAre(1, 2));
    EXPECT_EQ(plan.At(1), 3);  // as far as it goes
    EXPECT_EQ(plan.At(2), 2);
}
