/*
 * Checks the tables that govern growth, such as level curves, equipment, recipes, rank bonuses and
 * prices. Some rows and tables are read straight from XML texts, whereas lookups through static
 * methods first need their table installed by a LoadTables object. Much of it pins down the edges,
 * where a gap may give zero, null, a fallback or an exception depending on the table.
 */
#include <gtest/gtest.h>

#include "data/tables/CharmInfo.h"
#include "data/tables/CharmLevelUpInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/LevelStatInfo.h"
#include "data/tables/RecipeInfo.h"
#include "data/tables/RelationInfo.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/StatBalanceInfo.h"
#include "data/tables/UnitGrowPriceInfo.h"
#include "tables/LoadTables.h"
#include "tables/ReadRow.h"

namespace vyr {
namespace {

// T needs a constructor that takes the root element. The document ends with this call, so the
// result has to stand without it; errors of the constructor pass through to the caller.
template <class T>
T ReadTable(const std::string& content) {
    XDocument document = XDocument::Parse("<Category>" + content + "</Category>");
    return T(document.Root());
}

TEST(LevelStatInfo, AddsUpItsSteps) {
    // Three steps make four levels, since step n leads from level n to n + 1. Level 4 has 5 - 1 =
    // 4 Power and 2 + 4 = 6 SkillPower. Level 0 has the same zeros as level 1, and level 5 is out
    // of range.
    auto curve = ReadRow<LevelStatInfo>(
        "<LevelStat><LevelUp Power='5' SkillPower='2'/><LevelUp Serve='3'/><LevelUp Power='-1' "
        "SkillPower='4'/></LevelStat>");
    struct {
        int32_t Level, Power, Serve, SkillPower;
    } totals[] = {{0, 0, 0, 0}, {1, 0, 0, 0}, {2, 5, 0, 2}, {3, 5, 3, 2}, {4, 4, 3, 6}};
    for (auto [level, power, serve, skillPower] : totals) {
        EXPECT_EQ(curve->GetTotalGrowStatsForCurrentLevel(StatType::Power, level), power) << level;
        EXPECT_EQ(curve->GetTotalGrowStatsForCurrentLevel(StatType::Serve, level), serve) << level;
        EXPECT_EQ(curve->GetTotalGrowSkillPowerForCurrentLevel(level), skillPower) << level;
    }
    EXPECT_THROW(curve->GetTotalGrowSkillPowerForCurrentLevel(5), IndexError);

    // Only the second and third steps lie between levels 2 and 4, so the Power of 5 from the first
    // is left out.
    StatMap<int32_t> grown = curve->GetGrowStatsByLevelUp(2, 4);
    EXPECT_EQ(grown.size(), 2u);
    EXPECT_EQ(grown.Get(StatType::Power), -1);
    EXPECT_EQ(grown.Get(StatType::Serve), 3);
    EXPECT_EQ(curve->GetGrowSkillPowerByLevelUp(2, 4), 4);
    EXPECT_TRUE(curve->GetGrowStatsByLevelUp(3, 3).empty());
}

TEST(CharmInfo, GrowsByAPartOfItsPower) {
    auto charm = ReadRow<CharmInfo>("<Charm StatPower='10' LevelFactor='0.1'/>");
    EXPECT_EQ(charm->GetFinalPower(1), 10);
    // Each level above 1 adds a tenth: 10 * (1 + 0.1 * 4) = 14. Level 0 loses a tenth in the same
    // way and gives 9.
    EXPECT_EQ(charm->GetFinalPower(5), 14);
    EXPECT_EQ(charm->GetFinalPower(0), 9);
    EXPECT_EQ(ReadTable<CharmLevelUpInfo>("").MaxLevel, 0);
    EXPECT_EQ(
        ReadTable<CharmLevelUpInfo>("<CharmLevelUp MaxLevel='2'><PriceData NeedGold='5'/></CharmLevelUp>")
            .PriceDatas[0]
            .NeedGold,
        5);
}

TEST(EquipmentInfo, HasOnePieceForEachSlotAndTier) {
    LoadTables tables(
        {}, {{"equipment",
              "<Equipment ClassId='101' EquipType='Chest' Tier='3' Power='0.01' Block='-0.02' Luck='0.011'/>"
              "<Equipment ClassId='205' EquipType='Chest' Tier='3'/>"}});
    // Two rows share slot and tier; the first is kept and the second leaves a log entry with both
    // ids.
    const EquipmentInfo* piece = EquipmentInfo::GetInfoByTypeTier(EquipType::Chest, 3);
    EXPECT_EQ(piece->ClassId, 101);
    EXPECT_TRUE(Log::Contains("Equipment Tire Error : 205 , 101"));
    ASSERT_EQ(piece->Stats.size(), 2u);
    EXPECT_EQ(piece->Stats[0].StatType, StatType::Block);
    EXPECT_THROW(EquipmentInfo::GetInfoByTypeTier(EquipType::Chest, 4), KeyError);
    EXPECT_THROW(LoadTables({}, {{"equipment", "<Equipment EquipType='None'/>"}}), DataError);
}

TEST(RecipeInfo, TakesTheHighestTierThatIsReached) {
    auto recipes = ReadTable<RecipeInfo>(
        "<RecipeTier Tier='5'/><RecipeTier Tier='1'/><RecipeTier Tier='3' PieceCount='1'/>"
        "<RecipeTier Tier='3' PieceCount='2'/><Recipe MakeType='Leg' LowTierPiece_1='Knee'/>");
    // The rows are out of order: for 4 the highest tier not above it is 3, and of its two rows the
    // later one counts. Below the lowest tier the answer is null.
    EXPECT_EQ(recipes.GetRecipeTierData(4)->PieceCount, 2);
    EXPECT_EQ(recipes.GetRecipeTierData(5)->Tier, 5);
    EXPECT_EQ(recipes.GetRecipeTierData(0), nullptr);
    EXPECT_EQ(recipes.RecipeDatas.At(EquipType::Leg).LowTierPiece_2, EquipType::Wrist);
    EXPECT_THROW(ReadTable<RecipeInfo>("<Recipe MakeType='Leg'/><Recipe MakeType='Leg'/>"), KeyError);
}

TEST(RelationInfo, GivesWhatOneGroupAddsToAnother) {
    LoadTables tables(
        {},
        {{"relation",
          "<Relation ClassId='1'><Data SubUnitGroupId='2' AddPower='5' AddServe='0.01' PerServe='-0.005'/>"
          "<Data SubUnitGroupId='3' PerServe='-0.02'/></Relation>"}});
    const RelationInfo::Data* data = RelationInfo::GetRelationData(1, 2);
    // AddServe of 0.01 and PerServe of -0.005 are dropped as too small, while the -0.02 of the
    // other row is kept.
    EXPECT_EQ(data->AddStats.size(), 1u);
    EXPECT_EQ(data->AddStats.Get(StatType::Power), 5);
    EXPECT_TRUE(data->PerStats.empty());
    EXPECT_EQ(RelationInfo::GetRelationData(1, 3)->PerStats.Get(StatType::Serve), -0.02f);
    EXPECT_EQ(RelationInfo::GetRelationData(1, 4), nullptr);
    EXPECT_EQ(RelationInfo::GetRelationData(2, 1), nullptr);
}

TEST(SchoolInfo, ReadsColoursAndListsTheUsableOnes) {
    auto school = ReadRow<SchoolInfo>("<School HomeBgRgba='FF000080' AwayBgRgba='ff0000' NumRgba='fff'/>");
    // Eight digits end in the alpha, here 0x80 = 128; with six it is 1. A missing colour is opaque
    // white.
    EXPECT_EQ(school->HomeBgRgba, Vec4(1, 0, 0, 128 / 255.0f));
    EXPECT_EQ(school->AwayBgRgba, Vec4(1, 0, 0, 1));
    EXPECT_EQ(school->NumRgba, Vec4(1, 1, 1, 1));
    EXPECT_EQ(school->WinBgRgba, Vec4(1, 1, 1, 1));

    LoadTables tables({}, {{"school", "<School ClassId='9' IsUsable='True'/><School ClassId='8'/>"}});
    EXPECT_EQ(SchoolInfo::ActivateIds(), std::vector<int32_t>{9});
    // The addresses are compared: both calls return the same list, not equal copies.
    EXPECT_EQ(&SchoolInfo::TournamentSchoolIds(), &SchoolInfo::ActivateIds());
    EXPECT_EQ(SchoolInfo::GetRandomSchoolId(), 9);
}

TEST(StatBalanceInfo, AddsUpInTheOrderOfTheDocument) {
    auto balance = ReadTable<StatBalanceInfo>(R"(
        <RankData Step="3" AddOverall="5" Power="1"/><RankData Step="1" Power="2" Luck="4"/><RankData Step="2" AddOverall="7"/>
        <UnitRecycle><PointForPiece UnitType="Normal" Point="9"/></UnitRecycle><CoachRecycle/>
        <SkillRecycle><PointForPiece Rarity="1" Point="10"/><PointForPiece Rarity="3" Point="30"/><PointForPiece Rarity="5" Point="50"/></SkillRecycle>)");
    // Totals run in document order, not by Step: 3 comes first with 5, 1 adds nothing, and 2 adds
    // 7 to reach 12.
    EXPECT_EQ(balance.RankDatas.At(3).TotalAddOverall, 5);
    EXPECT_EQ(balance.RankDatas.At(1).TotalAddOverall, 5);
    EXPECT_EQ(balance.RankDatas.At(2).TotalAddOverall, 12);
    EXPECT_EQ(balance.RankDatas.At(2).TotalStats.Get(StatType::Power), 3);
    EXPECT_EQ(balance.OverallRatio.LevelRatio, 0);
    EXPECT_EQ(balance.UnitRecycle.GetPointForPiece(UnitType::Fan), 9);
    // The highest rarity not above the one asked for decides, so 2 gets the 10 of rarity 1 and 4
    // the 30 of rarity 3.
    for (auto [rarity, point] : {std::pair(1, 10), {2, 10}, {4, 30}, {7, 50}}) {
        EXPECT_EQ(balance.SkillRecycle.GetPointForPiece(static_cast<uint8_t>(rarity)), point) << rarity;
    }
    EXPECT_THROW(balance.EquipmentRecycle.GetPointForPiece(1), KeyError);
    EXPECT_THROW(ReadTable<StatBalanceInfo>("<CoachRecycle/>"), NullError);
    // Both rows lack a Step and so collide on the same key.
    EXPECT_THROW(ReadTable<StatBalanceInfo>("<RankData/><RankData/><UnitRecycle/><CoachRecycle/>"), KeyError);
}

TEST(UnitGrowPriceInfo, PricesByTierAndRank) {
    auto prices = ReadTable<UnitGrowPriceInfo>(R"(<UnitGrowPrice>
        <UnitEquip><UnitEquipPrice CheckTier="7" EquipGold="800"/><UnitEquipPrice CheckTier="1" EquipGold="100"/>
                   <UnitEquipPrice CheckTier="4" EquipGold="300"/></UnitEquip>
        <RankUp><RankUpPrice UnitType="Normal" RankUpGolds="5,6"/></RankUp>
        <TierUpPrice><Price Tier="1" GoldPrice="10"/><Price Tier="3" GoldPrice="30"/></TierUpPrice></UnitGrowPrice>)");
    struct {
        uint8_t Tier;
        int32_t Equip, TierUp;
    } cases[] = {{0, 0, 0}, {2, 300, 10}, {5, 900, 30}, {7, 2400, 30}};
    for (auto [tier, equip, tierUp] : cases) {
        // The price is that of the highest CheckTier reached, times 3: tier 5 uses CheckTier 4, so
        // 300 * 3 = 900. The tier is cast because a uint8_t would print as a character.
        EXPECT_EQ(prices.GetUnitEquipGoldPrice(tier, 3), equip) << int(tier);
        EXPECT_EQ(prices.TierUpPrice.GetTierUpGoldPrice(tier), tierUp) << int(tier);
    }
    EXPECT_EQ(prices.GetRankUpGoldPrice(UnitType::Normal, 2), 6);
    // Ranks count from 1: rank 2 takes the second price, and 0 is out of range.
    EXPECT_THROW(prices.GetRankUpGoldPrice(UnitType::Normal, 0), IndexError);
    EXPECT_THROW(prices.GetRankUpGoldPrice(UnitType::Fan, 1), KeyError);
    // An absent UnitGrowPrice element means a price of 0, but an empty one is refused.
    EXPECT_EQ(ReadTable<UnitGrowPriceInfo>("").GetUnitEquipGoldPrice(5, 1), 0);
    EXPECT_THROW(ReadTable<UnitGrowPriceInfo>("<UnitGrowPrice/>"), NullError);
}

}  // namespace
}  // namespace vyr
