/*
 * Checks the tables of units, coaches, school collections and random pieces, from the lists built
 * at loading to the values worked out on request. The tests fill the tables through LoadTables,
 * mostly with short XML rows of their own, and then ask InfoManager or the static lists of the
 * info classes. Since those are static, the LoadTables object stays in scope while a test asks.
 * The expected numbers follow from the rows in the same test, so the two have to be changed
 * together.
 */
#include <gtest/gtest.h>

#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/OverrideInfoUnit.h"
#include "data/tables/RandomSkillInfo.h"
#include "data/tables/RandomUnitPieceInfo.h"
#include "data/tables/RewardGood.h"
#include "data/tables/SchoolCollectionInfo.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "tables/LoadTables.h"
#include "tables/ReadRow.h"

namespace vyr {
namespace {

// Joins the ids in the order of the list, so a comparison checks the order, too. Each id is
// followed by a blank, also the last one, which is why the expected strings end in one.
template <class Info>
std::string Ids(const std::vector<const Info*>& rows) {
    std::string ids;
    for (const Info* row : rows) ids += std::to_string(row->ClassId) + " ";
    return ids;
}

// Makes a row with both flags set. Rows that lack one of them are written out in the tests.
std::string Unit(int32_t id, std::string_view more) {
    return "<Unit ClassId='" + std::to_string(id) + "' IsUsable='True' IsShowBook='True' " +
           std::string(more) + "/>";
}

TEST(UnitTables, LoadTheFrozenSet) {
    LoadTables tables({"unit", "skill", "skillgoodtarget", "school", "equipment", "relation", "coach",
                       "charm", "charmgroup", "levelstat", "schoolcollection", "statbalance", "recipe",
                       "skilllevelup", "unitskill", "unitgrowprice", "charmlevelup", "randomskill",
                       "randomunitpiece"});
    // With an empty table the loop below would pass without checking anything.
    EXPECT_GT(InfoManager::UnitInfos().Count(), 0);
    for (const auto& [id, unit] : InfoManager::UnitInfos()) {
        EXPECT_GT(unit->GetGrowableStat(StatType::Power, 1, 1, 0), 0);
        EXPECT_FALSE(InfoManager::UnitSkillInfo().GetAllSkills(id).empty()) << id;
    }
}

TEST(UnitInfo, StandsInTheListsThatItsFlagsAllow) {
    // Units 1 to 3 have both flags, unit 4 is only usable and unit 5 is only shown in the book.
    // The usable list therefore has 1 to 4, while UnitGroupList needs both flags and has an order
    // of its own.
    LoadTables tables({}, {{"unit", Unit(1, "GroupId='7' School='2' Position='S' Type='Normal'") +
                                        Unit(2, "GroupId='7' School='2' Position='S' Type='Legend'") +
                                        Unit(3, "GroupId='7' School='3' Position='Li' Type='Normal'") +
                                        "<Unit ClassId='4' GroupId='7' IsUsable='True'/>"
                                        "<Unit ClassId='5' GroupId='7' IsShowBook='True'/>"}});
    EXPECT_EQ(Ids(UnitInfo::UsableUnitGroupList().At(7)), "1 2 3 4 ");
    EXPECT_EQ(Ids(UnitInfo::UnitGroupList().At(7)), "3 1 2 ");
    EXPECT_EQ(Ids(UnitInfo::SchoolUnitList().At(2).At(Position::S)), "1 2 ");
    // School 100 stands for all schools: unit 3 of school 3 is found there. A position without
    // units has an empty list there, not a missing entry.
    EXPECT_EQ(Ids(UnitInfo::SchoolUnitList().At(100).At(Position::Li)), "3 ");
    EXPECT_EQ(UnitInfo::SchoolUnitList().At(100).At(Position::WS).size(), 0u);

    // The clock stands exactly at the start of the first override, which already counts, while the
    // second starts a day later. The override for unit 99, which has no row, does no harm.
    OverrideInfoUnit hide, later, unknown;
    hide.ClassId = 1;
    later.ClassId = 2;
    unknown.ClassId = 99;
    hide.StartDate = DateTime(2030, 1, 1);
    later.StartDate = DateTime(2030, 1, 2);
    InfoManager::SetNow(DateTime(2030, 1, 1));
    UnitInfo::SetOverrideInfos({unknown, hide, later});
    // The lists are built in advance, so they have to be built again before they show the
    // override. IsShowBookTool of unit 1 stays true in spite of it.
    UnitInfo::InitStatic(InfoManager::UnitInfos());
    EXPECT_EQ(Ids(UnitInfo::UnitGroupList().At(7)), "3 2 ");
    EXPECT_TRUE(InfoManager::UnitInfos().At(1)->IsShowBookTool());
    InfoManager::SetNow(DateTime(2030, 1, 2));
    // Only the clock has moved since the last check. The unit itself compares the dates when asked
    // and needs no new InitStatic, unlike the lists.
    EXPECT_FALSE(InfoManager::UnitInfos().At(2)->IsShowBook());
    UnitInfo::SetOverrideInfos({});
    EXPECT_TRUE(InfoManager::UnitInfos().At(1)->IsShowBook());

    EXPECT_THROW(LoadTables({}, {{"unit", Unit(1, "Type='Normal'")}}), DataError);  // no position
}

TEST(UnitInfo, GrowsWithLevelRankAndBroadcastLevel) {
    // Unit 3 names a level table that does not exist. That does not stop the loading and shows
    // only when its stat is asked for.
    LoadTables tables(
        {}, {{"unit",
              "<Unit ClassId='1' Type='VyrTV' LevelStat='1' Power='10.7' Block='-2.7'/>"
              "<Unit ClassId='2' Type='Normal' LevelStat='1' Power='10.7'/>"
              "<Unit ClassId='3' LevelStat='9'/>"},
             {"levelstat", "<LevelStat ClassId='1'><LevelUp Power='1'/><LevelUp Power='2'/></LevelStat>"},
             {"statbalance",
              "<RankData Step='1' Power='10'/><RankData Step='3' Power='20'/>"
              "<VyrTvLevelData Step='2' Power='100'/><UnitRecycle/><CoachRecycle/>"}});
    // Unit 1 starts at 10.7 and the fraction is cut at the end. Level 3 adds both level rows, 10.7
    // + 1 + 2 = 13.7, so 13. A rank adds each step it has reached: rank 2 only the 10 of step 1,
    // rank 5 both, 10.7 + 10 + 20 = 40.7, so 40. TV level 9 adds 100 for the VyrTV unit and
    // nothing for the Normal one.
    struct {
        int32_t Unit;
        uint8_t Rank;
        int32_t Level, TvLevel, Power;
    } cases[] = {{1, 0, 1, 0, 10}, {1, 0, 3, 0, 13}, {1, 1, 1, 0, 20},  {1, 2, 1, 0, 20},
                 {1, 5, 1, 0, 40}, {1, 0, 1, 1, 10}, {1, 0, 1, 9, 110}, {2, 0, 1, 9, 10}};
    for (auto [unit, rank, level, tvLevel, power] : cases) {
        EXPECT_EQ(InfoManager::UnitInfos().At(unit)->GetGrowableStat(StatType::Power, rank, level, tvLevel),
                  power)
            << unit << " " << int(rank) << " " << level << " " << tvLevel;
    }
    const UnitInfo* unit = InfoManager::UnitInfos().At(1);
    // The cut goes towards zero: -2.7 becomes -2, not -3.
    EXPECT_EQ(unit->GetGrowableStat(StatType::Block, 0, 1, 0), -2);
    EXPECT_THROW(unit->GetGrowableStat(StatType::None, 0, 1, 0), IndexError);
    // Two LevelUp rows lead from level 1 to level 3, so level 4 is out of range.
    EXPECT_THROW(unit->GetGrowableStat(StatType::Power, 0, 4, 0), IndexError);
    EXPECT_THROW(InfoManager::UnitInfos().At(3)->GetGrowableStat(StatType::Power, 0, 1, 0), KeyError);
}

TEST(CoachInfo, GivesABuffAndStandsInItsGroup) {
    auto coach = ReadRow<CoachInfo>("<Coach BuffLvBase='1' BuffLvLevelFactor='0.1' BuffLvRankFactor='1'/>");
    EXPECT_EQ(coach->GetBuffLevel(1, 1), 1);
    // Level and rank count from one, so at level 1 and rank 1 only the base is left. Here it is 1
    // + 29 * 0.1 + 2 * 1 = 5.9, which is cut to 5.
    EXPECT_EQ(coach->GetBuffLevel(30, 3), 5);

    LoadTables tables({}, {{"coach",
                            "<Coach ClassId='1' Type='Iconic' GroupId='7' School='1' IsUsable='True'/>"
                            "<Coach ClassId='2' Type='Normal' GroupId='7' School='1' IsUsable='True'/>"
                            "<Coach ClassId='3' Type='Special' GroupId='7' School='2' IsUsable='True'/>"
                            "<Coach ClassId='4' Type='Normal' GroupId='7' School='100' IsUsable='True'/>"
                            "<Coach ClassId='5' Type='Normal' GroupId='7' School='1'/>"}});
    // Coach 5 is not usable and is missing. The order is not that of the ids: the Normal coaches 4
    // and 2 come first, then the Special and the Iconic one.
    EXPECT_EQ(Ids(CoachInfo::CoachGroupList().At(7)), "4 2 3 1 ");
    EXPECT_EQ(Ids(CoachInfo::SchoolCoachList().At(1)), "1 2 ");
    // A usable coach is entered under its own school and under 100. For coach 4 these are the
    // same, so it is there twice.
    EXPECT_EQ(Ids(CoachInfo::SchoolCoachList().At(100)), "1 2 3 4 4 ");
}

// This and OwnedCoach have just the members that GetMyCollectionStar reads. Its list types are
// open, so a test needs no real player data.
struct OwnedUnit {
    int32_t Class;
    int32_t BestRank;
    int32_t ClassId() const { return Class; }
};
struct OwnedCoach {
    int32_t Class;
    int32_t Stars;
    bool IsOwned;
    int32_t ClassId() const { return Class; }
    int32_t Rank() const { return Stars; }
    bool IsBorned() const { return IsOwned; }
};

TEST(SchoolCollectionInfo, CountsStarsAndGivesWhatTheyAreWorth) {
    // Unit 4 is in school 1 but not shown in the book, so it must not count in any number below.
    // The steps of the collection are out of order, so the sums cannot rely on the order of the
    // rows.
    LoadTables tables({"constant"},
                      {{"unit", Unit(1, "School='1' Position='WS' Type='Normal'") +
                                    Unit(2, "School='1' Position='S' Type='Normal'") +
                                    Unit(3, "School='2' Position='WS' Type='Normal'") +
                                    "<Unit ClassId='4' School='1' Position='WS' IsUsable='True'/>"},
                       {"coach", "<Coach ClassId='1' Type='Normal' School='1' IsUsable='True'/>"},
                       {"schoolcollection", R"(
        <SchoolCollection ClassId="1"><Collect Type="SchoolRank">
            <Step Percent="60" Stat="Power" AddStat="5"/><Step Percent="100" Stat="Block" AddStat="10"/>
            <Step Percent="30" Stat="Power" AddStat="5"/></Collect></SchoolCollection>
        <SchoolCollection ClassId="100"/><SchoolCollection ClassId="3"/>)"}});
    using Type = SchoolCollectionInfo::CollectType;
    const SchoolCollectionInfo& school = *InfoManager::SchoolCollectionInfos().At(1);
    const SchoolCollectionInfo& all = *InfoManager::SchoolCollectionInfos().At(100);

    const SchoolCollectionInfo::CollectData& worth = school.CollectDatas.At(Type::SchoolRank);
    // Below the lowest step, 30 percent, there is no sum at all but a null pointer, which callers
    // have to check.
    EXPECT_EQ(worth.GetSumAddStats(10), nullptr);
    // At 75 percent the steps 30 and 60 are reached, 5 + 5 = 10. A step counts from exactly its
    // percentage on, so Block comes with 100 and not with 99.
    EXPECT_EQ(worth.GetSumAddStats(75)->Get(StatType::Power), 10);
    EXPECT_FALSE(worth.GetSumAddStats(99)->Contains(StatType::Block));
    EXPECT_EQ(worth.GetSumAddStats(100)->Get(StatType::Power), 10);
    EXPECT_EQ(worth.GetSumAddStats(100)->Get(StatType::Block), 10);

    int32_t rank = ConstantInfo::Unit.MaxRank;
    // With a rank of 0 the products below would all be 0 and prove nothing.
    EXPECT_GT(rank, 0);
    // Units 1 and 2 and the coach make three. The coach counts for SchoolRank but not for the
    // ranks of a position, so WsRank has only unit 1.
    EXPECT_EQ(school.GetMaxStar(Type::SchoolRank), 3 * rank);
    EXPECT_EQ(school.GetMaxStar(Type::WsRank), rank);
    EXPECT_EQ(school.GetMaxStar(Type::MbRank), 0);
    EXPECT_EQ(school.GetMaxStar(Type::None), 0);
    EXPECT_EQ(all.GetMaxStar(Type::WsRank), 2 * rank);
    EXPECT_EQ(InfoManager::SchoolCollectionInfos().At(3)->GetMaxStar(Type::SchoolRank), 0);

    // The stars are chosen so that each sum shows who was counted: 5 + 30 + 7 = 42 for school 1,
    // and 200 more for all schools. The 1000 of the hidden unit and the 7000 of the coach not
    // owned would stand out.
    OwnedUnit units[] = {{1, 5}, {2, 30}, {3, 200}, {4, 1000}};
    OwnedCoach coaches[] = {{1, 7, true}, {1, 7000, false}};
    std::vector<OwnedUnit*> myUnits;
    std::vector<OwnedCoach*> myCoaches;
    for (OwnedUnit& unit : units) myUnits.push_back(&unit);
    for (OwnedCoach& coach : coaches) myCoaches.push_back(&coach);
    EXPECT_EQ(school.GetMyCollectionStar(myUnits, myCoaches, Type::SchoolRank), 42);
    EXPECT_EQ(school.GetMyCollectionStar(myUnits, myCoaches, Type::WsRank), 5);
    EXPECT_EQ(school.GetMyCollectionStar(myUnits, myCoaches, Type::None), 0);
    EXPECT_EQ(all.GetMyCollectionStar(myUnits, myCoaches, Type::SchoolRank), 242);
}

// Group 1: skills of rarity 1 and 4, group 2: of rarity 3. Skill 9 cannot be raised, skill 8 is the stronger
// form of another.
const std::string pieceUnits = Unit(1, "GroupId='1' School='1' Position='S' Type='Normal'") +
                               Unit(2, "GroupId='2' School='2' Position='S' Type='Normal' IsUnique='True'") +
                               "<Unit ClassId='3' GroupId='3' School='3' IsUsable='True'/>";
const std::string pieceSkills =
    "<Skill ClassId='1' Rarity='1' UseLevelUp='True'/><Skill ClassId='4' Rarity='4' UseLevelUp='True'/>"
    "<Skill ClassId='3' Rarity='3' UseLevelUp='True'/><Skill ClassId='9' Rarity='2'/>"
    "<Skill ClassId='8' Rarity='2' UseLevelUp='True'/>";
// Unit 1 is left with skills 1 and 4 to draw from. Skill 3 belongs to units 2 and 3, but unit 3 is
// not shown in the book, so a draw of that skill has to name group 2.
const std::string pieceUnitSkills =
    "<UnitSkill IsEnable='1' UnitClassId='1' SkillClassId='1' NextSkillClassId='8'/>"
    "<UnitSkill IsEnable='1' UnitClassId='1' SkillClassId='8'/><UnitSkill IsEnable='1' UnitClassId='1' "
    "SkillClassId='4'/>"
    "<UnitSkill IsEnable='1' UnitClassId='1' SkillClassId='9'/><UnitSkill IsEnable='1' UnitClassId='2' "
    "SkillClassId='3'/>"
    "<UnitSkill IsEnable='1' UnitClassId='3' SkillClassId='3'/>";

TEST(RandomSkillInfo, FallsBackToTheNextLowerRarity) {
    LoadTables tables({"skilllevelup", "levelstat", "randomskill"},
                      {{"unit", pieceUnits},
                       {"skill", pieceSkills},
                       {"unitskill", pieceUnitSkills},
                       {"school",
                        "<School ClassId='1' IsUsable='True'/><School ClassId='2' IsUsable='True'/>"
                        "<School ClassId='3' IsUsable='True'/>"}});
    // A school or group of 0 sets no limit. T3 in group 1 finds no skill of rarity 3 or 2 and
    // gives skill 1. Group 2 has nothing but rarity 3, so T1 and T2 give skill 3 there.
    struct {
        GoodType Tier;
        int32_t School, Group, Skill, SkillGroup;
    } cases[] = {{GoodType::RandomSkillPiece_T3, 0, 1, 1, 1}, {GoodType::RandomSkillPiece_T4, 0, 1, 4, 1},
                 {GoodType::RandomSkillPiece_T1, 0, 2, 3, 2}, {GoodType::RandomSkillPiece_T3, 1, 0, 1, 1},
                 {GoodType::RandomSkillPiece_T2, 2, 0, 3, 2}, {GoodType::RandomSkillPiece_T3, 0, 0, 3, 2},
                 {GoodType::RandomSkillPiece_T4, 0, 0, 4, 1}};
    const RandomSkillInfo& random = InfoManager::RandomSkillInfo();
    for (auto [tier, school, group, skill, skillGroup] : cases) {
        // The result is drawn by chance, but the rows leave one possible answer per case, so
        // repeated draws have to agree.
        for (int i = 0; i < 5; i++) {
            ASSERT_EQ(random.MakeRandomSkillPieceResult(tier, school, group),
                      RewardType(GoodType::SkillPiece, skill, skillGroup))
                << EnumName(tier) << " " << school << " " << group;
        }
    }
    EXPECT_FALSE(random.SchoolUnitGroupIds.Contains(3));
    // Without a school or group there is no other rarity to fall back on: skills 8 and 9 are the
    // only ones of rarity 2, and both are shut out.
    EXPECT_THROW(random.MakeRandomSkillPieceResult(GoodType::RandomSkillPiece_T2, 0, 0), DataError);
    // School 3 has a row, but its only unit cannot be drawn, so it has no groups.
    EXPECT_THROW(random.MakeRandomSkillPieceResult(GoodType::RandomSkillPiece_T2, 3, 0), KeyError);
    EXPECT_THROW(random.MakeRandomSkillPieceResult(GoodType::SkillPiece, 0, 0), ArgumentError);
}

TEST(RandomUnitPieceInfo, DrawsUnitsOfATypeAndSchool) {
    LoadTables tables({"randomunitpiece"}, {{"unit", pieceUnits}});
    const RandomUnitPieceInfo& random = InfoManager::RandomUnitPieceInfo();
    auto normal = static_cast<int32_t>(UnitType::Normal);
    std::set<int32_t> drawn;
    // Unit 2 is unique, and the last argument leaves such units out, so the draw with true can
    // only give unit 1. The draws without it are collected, and a hundred of them give both units
    // time to turn up.
    for (int i = 0; i < 100; i++) {
        drawn.insert(random.MakeRandomUnit(normal, 0, false).typeValue);
        ASSERT_EQ(random.MakeRandomUnitPiece(normal, 0, true), RewardType(GoodType::UnitPiece, 1, 0));
        ASSERT_EQ(random.MakeRandomUnit(normal, 2, false), RewardType(GoodType::Unit, 2, 0));
    }
    EXPECT_EQ(drawn, (std::set<int32_t>{1, 2}));
    // The only unit of school 2 is unique, so nothing is left to draw from. For a type without
    // units, as in the next line, the error is a different one.
    EXPECT_THROW(random.MakeRandomUnit(normal, 2, true), IndexError);
    EXPECT_THROW(random.GetRandomUnitInfo(UnitType::Fan, false), KeyError);
}

}  // namespace
}  // namespace vyr
