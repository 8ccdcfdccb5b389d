/*
 * Checks the stage, act, event, drop, hurdle, daily and tutorial tables, both as they are read and
 * in the lookups built on them. Tables that stand alone are parsed from inline XML, while those
 * that refer to other tables go through LoadTables, which fills InfoManager. Some stage values are
 * derived after reading: loading the acts marks the stages they name, and StageInfo::InitStatic
 * fills in the hurdle powers. The last test runs the same steps over named tables instead of
 * inline rows.
 */
#include <gtest/gtest.h>

#include "data/records/Records.h"
#include "data/tables/ActEventInfo.h"
#include "data/tables/DailyStageInfo.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/EventStageInfo.h"
#include "data/tables/StageClearStarInfo.h"
#include "data/tables/StageDropInfo.h"
#include "data/tables/StageHurdleInfo.h"
#include "data/tables/StageInfo.h"
#include "data/tables/TutorialInfo.h"
#include "data/tables/VirtualBattleInfo.h"
#include "tables/LoadTables.h"
#include "tables/ReadRow.h"

namespace vyr {
namespace {

TEST(StageInfo, ReadsRulesTeamsAndRewards) {
    auto plain = ReadRow<StageInfo>("<Stage/>");
    EXPECT_EQ(plain->WinSetScore, 1);
    EXPECT_EQ(plain->WinScore, 25);
    EXPECT_EQ(plain->SkillCostFactor, 1);
    EXPECT_TRUE(plain->ClearStars.IsNull());
    EXPECT_TRUE(plain->FirstReward.OneStarRewards.empty());
    EXPECT_FALSE(plain->PlayerTeam || plain->EnemyTeam);

    auto stage = ReadRow<StageInfo>(R"(<Stage Stamina="7"><SchoolHealth SchoolId="2" StartHealth="50"/>
        <FirstReward><OneStarReward RewardType="Unit" RewardValue="3" RewardCount="1"/></FirstReward>
        <PlayerTeam School="2"><PlayerUnit Position="4" UnitClassId="9"><CustomSkill SkillClassId="5" SkillLevel="6"/></PlayerUnit></PlayerTeam>
        <EnemyTeam><EnemyUnit UnitClassId="8"><CustomStat Block="1.5"/></EnemyUnit><EnemyUnit/><Coach UnitClassId="7"/></EnemyTeam></Stage>)");
    // The odd stamina of 7 is split so that no point is lost: 3 on entering and 4 on clearing.
    EXPECT_EQ(stage->GetEnterStamina(), 3);
    EXPECT_EQ(stage->GetClearStamina(), 4);
    EXPECT_EQ(stage->SchoolHealths.At(2).StartHealth, 50);
    EXPECT_EQ(stage->FirstReward.OneStarRewards[0].TypeValue, 3);
    // Player units are looked up by Position, here 4, whereas enemy units are reached by their
    // order in the XML. The uint8_t literal matches the key type.
    EXPECT_EQ(stage->PlayerTeam->Units.At(uint8_t{4}).CustomSkills.At(5), 6);
    EXPECT_EQ(stage->PlayerTeam->Units.At(uint8_t{4}).Tier, 1);
    EXPECT_EQ(stage->EnemyTeam->Units[0].CustomStat->GetStat(StatType::Block), 1.5f);
    EXPECT_FALSE(stage->EnemyTeam->Units[1].CustomStat);
    EXPECT_EQ(stage->EnemyTeam->Coach->UnitClassId, 7);

    // Neither pair gives the attribute that serves as key, so both elements fall on the same
    // default key. A repeated key is refused instead of replacing the first entry.
    for (std::string repeated :
         {"<SchoolHealth/><SchoolHealth/>", "<PlayerTeam><PlayerUnit/><PlayerUnit/></PlayerTeam>"}) {
        EXPECT_THROW(ReadRow<StageInfo>("<Stage>" + repeated + "</Stage>"), KeyError);
    }
}

TEST(StageInfo, IsAsStrongAsASquadOfItsAverageOpponents) {
    // Four units of level 250 and one of level 1 make the average fractional, 1001 / 5 = 200.2,
    // which shows where rounding takes place.
    std::string team =
        "<EnemyTeam><EnemyUnit Level='250'/><EnemyUnit Level='250'/><EnemyUnit Level='250'/>"
        "<EnemyUnit Level='250'/><EnemyUnit Level='1' Rank='10'/></EnemyTeam></Stage>";
    LoadTables tables(
        {}, {{"stage", "<Stage ClassId='1'>" + team + "<Stage ClassId='2' HurdleDefence='500'>" + team +
                           "<Stage ClassId='3'/><Stage ClassId='4'><EnemyTeam><EnemyUnit Level='250'/>"
                           "<EnemyUnit Level='1' Rank='10'/></EnemyTeam></Stage>"}});
    StageInfo::SetPowerCalculator([](const StageInfo::UnitData& unit) {
        return StageInfo::Power{unit.Level, unit.Rank};
    });
    StageInfo::InitStatic(InfoManager::StageInfos());
    // Stage 1 gives 200.2 * 12 = 2402.4 for attack, cut to 2402, and 10 / 5 * 12 = 24 for defence.
    // Cutting the average to 200 first would give 2400. Stage 2 has a defence of its own, which
    // turns the calculation off, so its attack stays 0. Stage 3 has no enemies, and the two units
    // of stage 4 are simply added up, 250 + 1 = 251.
    struct {
        int32_t Stage, Attack, Defence;
    } cases[] = {{1, 2402, 24}, {2, 0, 500}, {3, 0, 0}, {4, 251, 10}};
    for (auto [id, attack, defence] : cases) {
        EXPECT_EQ(InfoManager::StageInfos().At(id)->HurdleAttack, attack) << id;
        EXPECT_EQ(InfoManager::StageInfos().At(id)->HurdleDefence, defence) << id;
    }
}

TEST(ActInfo, CountsTheStagesOfItsWorldAndMarksThem) {
    // An act id holds its season in the thousands and its difficulty in the hundreds, so 2203 is
    // season 2, Hard, world 2200. The ExWorld of a Hard world is the Normal one of the same
    // season, 2100. That of a Normal world is the Normal one a season earlier, so 3100 also gives
    // 2100, and 1100 gives 100, for which no special case is made.
    struct {
        int32_t Act, World, Season, ExWorld;
        Difficulty Level;
    } ids[] = {{1101, 1100, 1, 100, Difficulty::Normal},
               {1201, 1200, 1, 1100, Difficulty::Hard},
               {2203, 2200, 2, 2100, Difficulty::Hard},
               {3105, 3100, 3, 2100, Difficulty::Normal}};
    for (auto [act, world, season, exWorld, level] : ids) {
        EXPECT_EQ(ActInfo::GetWorldId(act), world);
        EXPECT_EQ(ActInfo::GetSeasonId(act), season);
        EXPECT_EQ(ActInfo::GetExWorldId(act), exWorld);
        EXPECT_EQ(ActInfo::GetDifficulty(act), level);
    }

    // Act 1102 is written before 1101, so the last act of the world can't simply be the last row
    // read. The acts name four stages, counting the hidden one, yet the expected count is 3.
    LoadTables tables(
        {}, {{"stage",
              "<Stage ClassId='1' IsTutoStage='True'/><Stage ClassId='2'/><Stage ClassId='3'/>"
              "<Stage ClassId='4'/><Stage ClassId='5'/>"},
             {"act",
              "<Act ClassId='1102' HiddenStageClassId='4'><ActStage StageClassId='3'/></Act>"
              "<Act ClassId='1101'><ActStage StageClassId='1'/><ActStage StageClassId='2'/></Act>"}});
    EXPECT_EQ(ActInfo::WorldLastActClassId().At(1100), 1102);
    EXPECT_EQ(ActInfo::WorldDifficultyStageCounts().At(1100).At(Difficulty::Normal), 3);
    // Stage 4 gets its act through HiddenStageClassId alone and is marked hidden. No act names
    // stage 5, so its ActId stays 0.
    struct {
        int32_t Stage, Act;
        bool IsHidden;
    } stages[] = {{1, 1101, false}, {3, 1102, false}, {4, 1102, true}, {5, 0, false}};
    for (auto [stage, act, isHidden] : stages) {
        EXPECT_EQ(InfoManager::StageInfos().At(stage)->ActId, act) << stage;
        EXPECT_EQ(InfoManager::StageInfos().At(stage)->IsHiddenStage, isHidden) << stage;
    }
    // An act that names a stage absent from the stage table makes the load itself fail.
    EXPECT_THROW(
        LoadTables({}, {{"stage", ""}, {"act", "<Act ClassId='5'><ActStage StageClassId='9'/></Act>"}}),
        Error);
}

// Stages 1 to 4 are spread over two difficulty groups and three act groups, so a search or a
// flattened list has to go through both levels. Two tests share this text.
const std::string difficulties = R"(
    <DifficultyGroup><ActGroup><ActStage StageClassId="1"/><ActStage StageClassId="2"/></ActGroup>
                     <ActGroup><ActStage StageClassId="3"/></ActGroup></DifficultyGroup>
    <DifficultyGroup><ActGroup><ActStage StageClassId="4"/></ActGroup></DifficultyGroup>)";

TEST(ActEventInfo, FindsTheCategoryAndBonusOfAStage) {
    std::string category = "<EventCategory CategoryId='7'>" + difficulties +
                           "<UnitBonus UnitClassId='5' BonusPercents='10,20,30'/></EventCategory>";
    auto event = ReadRow<ActEventInfo>("<ActEvent>" + category + "</ActEvent>");
    const ActEventInfo::EventCategory* found = event->GetEventCategoryFromStageClassId(3);
    ASSERT_TRUE(found);
    EXPECT_EQ(found->CategoryId, 7);
    // An unknown stage gives a null pointer, so callers have to check the result before using it.
    EXPECT_EQ(event->GetEventCategoryFromStageClassId(9), nullptr);
    EXPECT_TRUE(event->PackageIds.IsNull());
    // Rank 1 takes the first percentage, and ranks past the end of the list keep the last one, so
    // 5 still gives 30. Rank 0 has no entry and throws, while a unit without a bonus gives 0.
    for (auto [rank, bonus] : {std::pair(1, 10), {3, 30}, {5, 30}}) {
        EXPECT_EQ(found->GetActEventGoldBonusByUnit(5, static_cast<uint8_t>(rank)), bonus) << rank;
    }
    EXPECT_EQ(found->GetActEventGoldBonusByUnit(6, 1), 0);
    EXPECT_THROW(found->GetActEventGoldBonusByUnit(5, 0), IndexError);
    // The second category has no id of its own but repeats the stages of the first. A stage may
    // belong to one category only, or the lookup by stage would be ambiguous.
    EXPECT_THROW(ReadRow<ActEventInfo>("<ActEvent>" + category + "<EventCategory>" + difficulties +
                                       "</EventCategory></ActEvent>"),
                 KeyError);
}

TEST(EventStageInfo, ListsAllItsStages) {
    auto event = ReadRow<EventStageInfo>("<EventStage>" + difficulties + "</EventStage>");
    // Joining the ids into one string checks their number and their document order at once.
    std::string stages;
    for (const ActInfo::ActStage& stage : event->Stages) stages += std::to_string(stage.StageClassId);
    EXPECT_EQ(stages, "1234");
    EXPECT_EQ(event->DifficultyGroups.size(), 2u);
}

TEST(StageClearStarInfo, HasAListOrANumber) {
    auto schools = ReadRow<StageClearStarInfo>(
        "<StageClearStar Type='UseUnitSchool' TypeValue='0,5,6' TypeValue2='2'/>");
    // For this type the text is a list, from which the 0 is dropped, and TypeValue stays 0. For
    // OverAssist it is the other way round: a plain number and a null list.
    EXPECT_EQ(schools->GetCustomTypeValue(), Array<int32_t>({5, 6}));
    EXPECT_EQ(schools->TypeValue, 0);
    auto assists = ReadRow<StageClearStarInfo>("<StageClearStar Type='OverAssist' TypeValue='3'/>");
    EXPECT_EQ(assists->TypeValue, 3);
    EXPECT_TRUE(assists->GetCustomTypeValue().IsNull());
}

TEST(StageDropInfo, GathersTheGoodsOfAGroup) {
    XDocument document = XDocument::Parse(R"(<Category>
        <StageDrop StageClassId="1" DropGroup="3" ProbabilityPer="30" RewardValue="1"/><StageDrop StageClassId="1" ProbabilityPer="5"/>
        <StageDrop StageClassId="1" DropGroup="3" ProbabilityPer="20" RewardValue="2"/><StageDrop StageClassId="1"/></Category>)");
    StageDropInfo drops(document.Root());
    const std::vector<StageDropInfo::DropGroup>& groups = drops.DropDatas.At(1);
    // The two rows of DropGroup 3 merge into one group, which keeps the place of the first of
    // them. Rows without a DropGroup are not merged with each other, so four rows make three
    // groups.
    ASSERT_EQ(groups.size(), 3u);
    // The later row's 20 is expected here, neither the first row's 30 nor their sum of 50.
    EXPECT_EQ(groups[0].ProbabilityPer, 20);
    ASSERT_EQ(groups[0].Goods.size(), 2u);
    EXPECT_EQ(groups[0].Goods[1].TypeValue, 2);
    EXPECT_TRUE(StageDropInfo(XElement()).DropDatas.empty());
}

TEST(StageHurdleInfo, FindsTheResultThatAPowerReaches) {
    XDocument document = XDocument::Parse(R"(<Category>
        <StageHurdle Type="Percent"><ForceResult OverPower="100"/><ForceResult OverPower="120"/><ForceResult OverPower="80"/></StageHurdle>
        <PvpHurdle Type="Absolute"><ForceResult OverPower="-100"/><ForceResult OverPower="200"/></PvpHurdle></Category>)");
    StageHurdleInfo info(document.Root());
    EXPECT_EQ(info.StageHurdle.LeastPower, 80);
    // Percent compares the deck as a share of the stage, so 1100 against 1000 is 110 and reaches
    // 100 but not 120. Absolute takes the difference, so 1250 - 1000 = 250 reaches 200. A power
    // below every threshold gets the lowest result, as with 50 percent or -1000. A stage power of
    // 0 gets the lowest one too, so it must not be divided by.
    struct {
        const StageHurdleInfo::HurdleData& Hurdle;
        int32_t Stage, Deck, OverPower;
    } cases[] = {{info.StageHurdle, 1000, 1100, 100}, {info.StageHurdle, 1000, 500, 80},
                 {info.StageHurdle, 0, 500, 80},      {info.PvpHurdle, 1000, 1150, -100},
                 {info.PvpHurdle, 1000, 1250, 200},   {info.PvpHurdle, 1000, 0, -100}};
    for (const auto& [hurdle, stage, deck, overPower] : cases) {
        EXPECT_EQ(hurdle.GetForceResultData(stage, deck).OverPower, overPower) << stage << " " << deck;
    }
}

TEST(VirtualBattleInfo, KeepsTheLiberoInTheBackLine) {
    // The units must be loaded first, because reading a team looks up the position of each unit by
    // its id. An id that is not in the table, such as 3 below, throws KeyError.
    LoadTables tables({}, {{"unit", "<Unit ClassId='1' Position='S'/><Unit ClassId='2' Position='Li'/>"}});
    auto team = [](std::initializer_list<int32_t> ids) {
        std::string units;
        for (int32_t id : ids) units += "<Unit UnitClassId='" + std::to_string(id) + "'/>";
        XDocument document =
            XDocument::Parse("<VirtualBattle ClassId='5'><Team>" + units + "</Team></VirtualBattle>");
        return VirtualBattleInfo(document.Root());
    };
    VirtualBattleInfo battle = team({1, 1, 2, 1});
    EXPECT_EQ(battle.ClassId, 5);
    EXPECT_EQ(battle.TeamDatas[0].Units.size(), 4u);
    EXPECT_FALSE(battle.TeamDatas[0].Coach);
    // The libero is accepted as third unit above but refused as seventh.
    EXPECT_THROW(team({1, 1, 1, 1, 1, 1, 2}), DataError);
    EXPECT_THROW(team({3}), KeyError);
}

TEST(DailyStageInfo, ReadsLeaguesDivisionsAndSchools) {
    // Only the units of the school's group vary between calls, so a failure of the second call
    // comes from them and not from the rest of the document.
    auto read = [](const std::string& units) {
        XDocument document = XDocument::Parse(R"(<Category><DailyStage><BasicRule StartDate="2030-01-02"/>
            <MatchSchoolLeague MinPlayerLevel="30"/><MatchSchoolLeague MinPlayerLevel="1"><MatchSchool School_1="3" School_2="4"/></MatchSchoolLeague>
            <Division NeedBattleAtk="5"><Stage HurdleAttack="6"><StageUnit UnitType="Fan"/></Stage></Division>
            <School SchoolId="3"><UnitGroup>)" +
                                              units + R"(</UnitGroup>
                <DivisionReward DivisionIndex="1"><WinReward WinStep="2"><Reward RewardCount="9"/></WinReward></DivisionReward></School>
            </DailyStage></Category>)");
        return DailyStageInfo(document.Root());
    };
    DailyStageInfo info = read("<Unit UnitType='Normal' UnitClassId='8'/>");
    EXPECT_EQ(info.BasicRule.StartDate, DateTime(2030, 1, 2));
    EXPECT_TRUE(info.BasicRule.ExtraJoinRubyPrices.IsNull());
    // The league for level 1 comes first although it is written after the one for level 30.
    EXPECT_EQ(info.MatchLeagues[0].Matches[0].School_2, 4);
    EXPECT_EQ(info.Divisions[0].StageDatas[0].StageUnits[0].UnitType, UnitType::Fan);
    EXPECT_EQ(info.Schools.At(3).UnitGroups[0].UnitClassIds.At(UnitType::Normal), 8);
    EXPECT_EQ(info.Schools.At(3).DivisionRewards.At(1).WinRewards[0].Rewards[0].Count, 9);
    // A Fan without a class id is accepted in the division's stage above, but not as the sole unit
    // of a school's group.
    EXPECT_THROW(read("<Unit UnitType='Fan'/>"), DataError);
}

TEST(DayDungeonInfo, OpensOnItsDays) {
    auto dungeon = ReadRow<DayDungeonInfo>("<DayDungeon OpenDays='Monday,Thursday'/>");
    EXPECT_EQ(dungeon->OpenDays, Array<DayOfWeek>({DayOfWeek::Monday, DayOfWeek::Thursday}));
    // A day name that can't be read leaves the whole list null and doesn't throw.
    EXPECT_TRUE(ReadRow<DayDungeonInfo>("<DayDungeon OpenDays='Noday'/>")->OpenDays.IsNull());
}

TutorialInfo ReadTutorial(const std::string& steps) {
    XDocument document = XDocument::Parse("<Category>" + steps + "</Category>");
    return TutorialInfo(document.Root());
}

TEST(TutorialInfo, FollowsStagesAndButtons) {
    using Button = TutorialInfo::TutoButtonType;
    TutorialInfo info = ReadTutorial(R"(
        <Tuto ProgressRangeMin="0" ProgressRangeMax="3" NextProgress="5"><Scene TargetScene="LobbyHome">
            <Chat ButtonType="LobbyMail" ChatIds="10,0,11"><ChatNormal><BlindRect Size="1,2"/></ChatNormal></Chat><Image/>
            <Chat ButtonType="MailGacha" ChatType="Dialogue"><ChatDialogue UnitClassId="4"/></Chat><Clear/></Scene></Tuto>
        <Tuto ProgressRangeMin="2" ProgressRangeMax="5" NextProgress="6"><Scene><Chat ButtonType="MailGacha"><ChatNormal/></Chat></Scene></Tuto>
        <Tuto ProgressRangeMin="7" ProgressRangeMax="7"><Scene><Chat ButtonType="LobbyBack"><ChatNormal/></Chat></Scene></Tuto>
        <Tuto NextProgress="9"><Battle StageClassId="3"><Serve ServeTeam="2" DetailResult="Success"><ScoreData Score_2="24"/>
            <UnitData><EnemyUnit UnitClassId="1"/></UnitData><BattleAction><ChatNormal/></BattleAction></Serve><Block/></Battle></Tuto>)");
    // Both ends of a progress range count. At 3 the first two tutorials match and the earlier one
    // wins with 5, while at 4 only the second fits and gives 6. LobbyMail gives 0 because a later
    // chat of the same scene waits for MailGacha, and only the last button finishes the scene. At
    // 7 the button fits, but that tutorial has no NextProgress.
    struct {
        int32_t Progress;
        Button Pressed;
        int32_t Next;
    } cases[] = {{0, Button::MailGacha, 5}, {3, Button::MailGacha, 5}, {4, Button::MailGacha, 6},
                 {6, Button::MailGacha, 0}, {0, Button::LobbyMail, 0}, {7, Button::LobbyBack, 0}};
    for (auto [progress, pressed, next] : cases) {
        EXPECT_EQ(info.GetNextTutoProgressAfterClickButton(static_cast<uint8_t>(progress), pressed), next)
            << progress << EnumName(pressed);
    }
    // A battle is found by its StageClassId, whatever the progress, and 0 again means that nothing
    // follows.
    EXPECT_EQ(info.GetNextTutoProgressAfterClearStage(3), 9);
    EXPECT_EQ(info.GetNextTutoProgressAfterClearStage(4), 0);
    // The mark depends on the place in the list, not on a missing NextProgress, which the third
    // tutorial lacks as well.
    EXPECT_FALSE(info.Tutos[2].IsLastData);
    EXPECT_TRUE(info.Tutos[3].IsLastData);

    const auto* chat = info.Tutos[0]
                           .Data->To<TutorialInfo::TutoDataScene>()
                           ->Actions[0]
                           ->To<TutorialInfo::SceneActionChat>();
    // The 0 between the two chat ids is dropped, as in the list of the clear stars.
    EXPECT_EQ(chat->Chat->ChatIds, Array<int32_t>({10, 11}));
    EXPECT_EQ(chat->Chat->To<TutorialInfo::TutoChatNormal>()->BlindRect->Size, Vec2(1, 2));
    const auto& plays = info.Tutos[3].Data->To<TutorialInfo::TutoDataBattle>()->BattleDatas;
    EXPECT_EQ(plays[0]->To<TutorialInfo::TutoBattleDetailServe>()->ServeTeam, 2);
    EXPECT_EQ(plays[0]->ScoreData->Score_2, 24);
    EXPECT_EQ(plays[0]->UnitData->EnemyUnits.size(), 1u);
    // A play without a DetailResult reads as None.
    EXPECT_EQ(plays[1]->DetailResult, TutorialInfo::TutoDetailResult::None);
}

TEST(TutorialInfo, RefusesWhatItDoesNotKnow) {
    // These are, in order, no tutorial at all, one without content, and unknown or incomplete
    // elements at each level below. The last has two battles without a StageClassId, which would
    // both answer for the same stage. EXPECT_THROW also accepts classes derived from Error, so the
    // exact kind is left open.
    for (std::string steps :
         {"", "<Tuto/>", "<Tuto><Song/></Tuto>", "<Tuto><Scene><Song/></Scene></Tuto>",
          "<Tuto><Scene><Chat/></Scene></Tuto>", "<Tuto><Scene><Effect/></Scene></Tuto>",
          "<Tuto><Battle><Song/></Battle></Tuto>", "<Tuto><Battle/></Tuto><Tuto><Battle/></Tuto>"}) {
        EXPECT_THROW(ReadTutorial(steps), Error) << steps;
    }
}

TEST(StageTables, LoadTheFrozenSet) {
    LoadTables tables({"act", "actevent", "eventstage", "stage", "stageclearstar", "stagedrop", "stagehurdle",
                       "dailystage", "daydungeon", "tutorial", "unit", "levelstat", "statbalance",
                       "equipment"});
    // The records and the loaded stages have to be in place before InitStatic, which works out the
    // powers that the loop checks.
    InitRecords();
    StageInfo::InitStatic(InfoManager::StageInfos());
    for (const auto& [id, stage] : InfoManager::StageInfos()) {
        // A stage without enemies, or with just one hurdle value of its own, would keep a 0 and
        // fail here.
        EXPECT_GT(stage->HurdleAttack, 0) << id;
        EXPECT_GT(stage->HurdleDefence, 0) << id;
    }
}

}  // namespace
}  // namespace vyr
