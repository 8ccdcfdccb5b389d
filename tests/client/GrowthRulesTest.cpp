// How units grow, and what the player needs for it.
#include "PlayerFixture.h"
#include "client/rules/EquipmentRules.h"
#include "client/rules/PotionPlans.h"
#include "client/rules/SkillRules.h"
#include "client/rules/StatLimits.h"
#include "client/rules/UnitOrder.h"
#include "data/records/ClanInstances.h"
#include "data/records/EventInstances.h"
#include "data/records/GachaInstances.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

class GrowthRulesTest : public PlayerFixture {
  protected:
    // The potions 101 to 104 rise in power, and the plans below list their counts in that order. A
    // wrist piece of tier 2 costs 10 pieces of its own plus 3 of the chest and 2 of the leg one
    // tier lower.
    GrowthRulesTest()
        : PlayerFixture(
              {{"stackitem",
                "<StackItem ClassId='101' Type='UnitExpPotion' Power='100' MaxStack='999'/>"
                "<StackItem ClassId='102' Type='UnitExpPotion' Power='500' MaxStack='999'/>"
                "<StackItem ClassId='103' Type='UnitExpPotion' Power='1000' MaxStack='999'/>"
                "<StackItem ClassId='104' Type='UnitExpPotion' Power='5000' MaxStack='999'/>"},
               {"recipe",
                "<Recipe MakeType='Wrist' LowTierPiece_1='Chest' LowTierPiece_2='Leg'/>"
                "<RecipeTier Tier='1' PieceCount='5'/>"
                "<RecipeTier Tier='2' PieceCount='10' LowPieceTier_1='1' LowPieceCount_1='3' "
                "LowPieceTier_2='1' LowPieceCount_2='2'/>"},
               {"piecegold",
                "<PieceGold DataType='Unit'><PriceData UnitType='Normal' NeedPieceForRankUp='5,6'>"
                "<PriceStep Price='10' MaxBuyCount='3'/><PriceStep Price='20' MaxBuyCount='4'/>"
                "</PriceData></PieceGold>"},
               {"unitgrowprice",
                "<UnitGrowPrice><UnitEquip/><TierUpPrice><Price Tier='1' GoldPrice='10'/></TierUpPrice><RankUp><RankUpPrice UnitType='Normal' RankUpGolds='100,200'/></RankUp>"
                "</UnitGrowPrice>"}}) {}

    // Sets the count of each of the four kinds rather than adding to it: a call with 1 after one
    // with 99 leaves one of each, 100 + 500 + 1000 + 5000 = 6600.
    void GivePotions(int32_t count) {
        for (int32_t classId : {101, 102, 103, 104})
            player->AddStackItemList(Make<StackItemInstance>([=](auto& item) { item.Set(classId, count); }));
    }
};

}  // namespace

TEST_F(GrowthRulesTest, PotionsAreChosenWithTheLeastWaste) {
    GivePotions(99);
    // Both plans come to 1200 exactly: 2 x 100 + 1000 takes three potions, while the flag asks for
    // small ones first, 12 x 100.
    EXPECT_THAT(PotionPlans::GetUsePotionCount(1200, false), ElementsAre(2, 0, 1, 0));
    EXPECT_THAT(PotionPlans::GetUsePotionCount(1200, true), ElementsAre(12, 0, 0, 0));
    EXPECT_THAT(PotionPlans::GetUseSmallPotionCountLeastWaste(1200), ElementsAre(12, 0, 0, 0));
    GivePotions(1);  // 6,600 in all
    // Without the potion of 100 the sum would be 6500 and fall short, so all four go and 50 is
    // wasted.
    EXPECT_THAT(PotionPlans::GetUsePotionCount(6550, false), ElementsAre(1, 1, 1, 1));
    // 7000 is more than there is. Without the flag that gives no plan at all, with it everything
    // in stock.
    EXPECT_THAT(PotionPlans::GetUsePotionCount(7000, false), ElementsAre(0, 0, 0, 0));
    EXPECT_THAT(PotionPlans::GetUsePotionCount(7000, true), ElementsAre(1, 1, 1, 1));
}

TEST(PotionPlans, LeaveOutWhatHasNoPower) {
    PlayerWorld world({{"stackitem",
                        "<StackItem ClassId='101' Type='UnitExpPotion' Power='0' MaxStack='999'/>"
                        "<StackItem ClassId='102' Type='UnitExpPotion' Power='500' MaxStack='999'/>"
                        "<StackItem ClassId='103' Type='UnitExpPotion' Power='1000' MaxStack='999'/>"
                        "<StackItem ClassId='104' Type='UnitExpPotion' Power='5000' MaxStack='999'/>"}});
    for (int32_t classId : {101, 102, 103, 104})
        world.player->AddStackItemList(
            PlayerWorld::Make<StackItemInstance>([=](auto& item) { item.Set(classId, 99); }));
    // With the first kind left out, sums go in steps of 500, so 1500 is the nearest that covers
    // 1200: as 500 + 1000, or as three small potions with the flag.
    EXPECT_THAT(PotionPlans::GetUsePotionCount(1200, false), ElementsAre(0, 1, 1, 0));
    EXPECT_THAT(PotionPlans::GetUsePotionCount(1200, true), ElementsAre(0, 3, 0, 0));
    EXPECT_THAT(PotionPlans::GetUseSmallPotionCountLeastWaste(1200), ElementsAre(0, 3, 0, 0));
}

TEST_F(GrowthRulesTest, RanksNeedPiecesThatCanBeBoughtForAWhile) {
    ConstantInfo::Shop.MaxRankPieceBuyCount = 0;  // so all 11 pieces are sold, and no more
    auto unit = MakeUnit(1, 101);
    EXPECT_EQ(player->GetNeedPieceGold(*unit, 5), 3 * 10 + 2 * 20);
    // The second step lists just four pieces, yet its price goes on for the remaining eight. One
    // piece beyond the 11 that the ranks need gives -1, not a price.
    EXPECT_EQ(player->GetNeedPieceGold(*unit, 11), 3 * 10 + 8 * 20);
    EXPECT_EQ(player->GetNeedPieceGold(*unit, 12), -1);

    // The rank takes 5 pieces and 100 gold. With 3 pieces the two missing ones cost 20 piece gold,
    // and 19 is not enough; the gold is still needed beside it. With nothing missing the check
    // with buying is false, even if the rank can be reached.
    struct {
        int32_t Piece, Gold, PieceGold;
        bool CanRankUp, CanWithBuying;
    } cases[] = {{5, 100, 99, true, false},
                 {5, 99, 99, false, false},
                 {3, 100, 20, false, true},
                 {3, 100, 19, false, false},
                 {3, 99, 20, false, false}};
    for (const auto& one : cases) {
        unit->Piece = one.Piece;
        player->Property->SetProperty(PropertyType::Gold, one.Gold);
        player->Property->SetPieceGold(GoodType::PieceGoldUnit, UnitType::Normal, one.PieceGold);
        EXPECT_EQ(player->IsCanRankUpCheck(*unit), one.CanRankUp) << one.Piece << " " << one.Gold;
        EXPECT_EQ(player->IsCanRankUpBuyPieceCheck(*unit), one.CanWithBuying)
            << one.Piece << " " << one.Gold << " " << one.PieceGold;
    }
}

TEST_F(GrowthRulesTest, TheNextTierNeedsItsRank) {
    player->Property->SetProperty(PropertyType::Gold, 1000);
    auto unit = MakeUnit(1, 101);
    for (EquipType type : AllEquipTypes) unit->Equip(type);
    EXPECT_FALSE(player->IsCanTierUpCheck(*unit));
    unit->SetRank(2);
    EXPECT_TRUE(player->IsCanTierUpCheck(*unit));
}

TEST(GrowthChecks, AWildSkillHasItsPrice) {
    // A world of its own, since the fixture takes no further documents. The price is met by
    // exactly 100 gold, and 99 falls one short.
    PlayerWorld world({{"unitskill",
                        "<UnitSkill UnitClassId='101' SkillClassId='1' SkillType='Wild' PriceType='Gold' "
                        "PriceCount='100' IsEnable='1'/>"}});
    auto unit = world.MakeUnit(1, 101);
    for (int32_t gold : {99, 100}) {
        world.player->Property->SetProperty(PropertyType::Gold, gold);
        EXPECT_EQ(world.player->IsCanSkillOpenCheck(*unit), gold == 100);
    }
}

// PotionPlans says no with one potion of each kind and yes with two, while the player's own check
// already counts the single ones. A caller must not swap one check for the other.
TEST_F(GrowthRulesTest, TheLastPotionOfAKindIsKept) {
    player->SetTotalExp(900);
    auto unit = MakeUnit(1, 101);
    GivePotions(1);
    EXPECT_FALSE(PotionPlans::IsCanLevelUp(*unit));
    EXPECT_TRUE(player->IsCanLevelUpCheck(*unit));
    GivePotions(2);
    EXPECT_TRUE(PotionPlans::IsCanLevelUp(*unit));
    // A unit can't be raised beyond the experience of the player, so at 900 of 900 the potions in
    // stock don't help.
    unit->SetTotalExp(900);  // as far as the player
    EXPECT_FALSE(PotionPlans::IsCanLevelUp(*unit));
}

TEST_F(GrowthRulesTest, TiersOfEquipmentAreRaritiesWithStars) {
    // Tier 0 counts as tier 1. Rarities span different numbers of tiers: rarity 1 ends with tier
    // 2, so tier 3 starts rarity 2 and tier 5 is its third star; rarity 6 starts at 17, which
    // makes 20 its fourth.
    struct {
        int32_t Tier, Rarity, Stars;
    } cases[] = {{0, 1, 1},  {1, 1, 1},  {2, 1, 2},  {3, 2, 1}, {5, 2, 3},
                 {12, 4, 4}, {16, 5, 4}, {17, 6, 1}, {20, 6, 4}};
    for (auto [tier, rarity, stars] : cases) {
        EXPECT_EQ(EquipmentRules::GetEquipmentRarity(tier), rarity) << tier;
        EXPECT_EQ(EquipmentRules::GetEquipmentStarValue(tier), stars) << tier;
    }
}

TEST_F(GrowthRulesTest, EquipmentIsMadeOfPieces) {
    auto show = [](int32_t classId) {
        std::vector<std::pair<int32_t, int32_t>> out;
        for (const auto& piece : EquipmentRules::GetEquipmentRecipeMaterialList(classId, 1))
            out.emplace_back(piece.TypeValue, piece.Count);
        return out;
    };
    using Piece = std::pair<int32_t, int32_t>;
    EXPECT_THAT(show(10), ElementsAre(Piece(10, 5)));
    EXPECT_THAT(show(20), ElementsAre(Piece(20, 10), Piece(11, 3), Piece(12, 2)));

    auto unit = MakeUnit(1, 101);
    player->UpdateUnit(unit);
    auto [wanted, school] = unit->GetEquipTierClassKey(EquipType::Wrist);
    EXPECT_TRUE(EquipmentRules::IsEquipmentPieceNeeded(wanted, school));
    // Five pieces are the PieceCount of tier 1, so the need ends there. The init captures turn the
    // structured binding into ordinary variables, because not every compiler lets a lambda capture
    // a binding by name.
    player->AddEquipmentList(Make<EquipmentInstance>([=, w = wanted, s = school](auto& equipment) {
        equipment.SetNew(w, static_cast<uint8_t>(s), 0, 5);
    }));
    EXPECT_FALSE(EquipmentRules::IsEquipmentPieceNeeded(wanted, school));
    EXPECT_TRUE(player->IsExistEquipmentRecipe(wanted, school));
    EXPECT_FALSE(EquipmentRules::IsEquipmentPieceNeeded(98765, 1));
}

TEST_F(GrowthRulesTest, ListsKeepTheOrderOfEqualUnits) {
    std::vector<const UnitInfo*> rows;
    for (const auto& [classId, unit] : InfoManager::UnitInfos()) rows.push_back(unit);
    auto show = [&](CharacterOrderType order, bool isDescending, const UnitOrder::Filters& filters = {}) {
        std::vector<int32_t> out;
        for (const UnitInfo* unit : UnitOrder::GetOrderAndFilterUnitList(rows, order, isDescending, filters))
            out.push_back(unit->ClassId);
        return out;
    };
    auto strong = MakeUnit(5, 103), favorite = MakeUnit(9, 102);
    strong->SetTotalExp(500);
    favorite->IsFavorite = true;
    player->UpdateUnit(strong);
    player->UpdateUnit(favorite);

    EXPECT_EQ(show(CharacterOrderType::Level, true).front(), 103);
    EXPECT_EQ(show(CharacterOrderType::Favorite, true).front(), 102);
    EXPECT_EQ(show(CharacterOrderType::Favorite, false).back(), 102);
    // The unit with id 9 counts as newer than the one with id 5. Unit 101, which the player
    // doesn't own, comes after both, whichever way the list is sorted.
    auto byDate = show(CharacterOrderType::GetDate, true);
    EXPECT_THAT(std::vector(byDate.begin(), byDate.begin() + 3), ElementsAre(102, 103, 101));
    byDate = show(CharacterOrderType::GetDate, false);
    EXPECT_THAT(std::vector(byDate.begin(), byDate.begin() + 3), ElementsAre(103, 102, 101));
    // Sorting upwards and then reversing would turn units with equal values round, so the
    // direction has to go into the comparison.
    EXPECT_EQ(show(CharacterOrderType::GroupId, true), show(CharacterOrderType::GroupId, false));
    // A unit has to pass each filter; the empty one for the attribute lets everybody through
    // instead of nobody.
    EXPECT_THAT(show(CharacterOrderType::Count, false,
                     {{CharacterFilterType::School, {1}},
                      {CharacterFilterType::Position, {static_cast<int32_t>(Position::S)}},
                      {CharacterFilterType::Attribute, {}}}),
                ElementsAre(101));
    EXPECT_EQ(UnitOrder::GetFirstOrderType(false), CharacterOrderType::Favorite);
    EXPECT_EQ(UnitOrder::GetFirstOrderType(true), CharacterOrderType::Type);
}

TEST_F(GrowthRulesTest, ValuesAreJudgedByTheHighest) {
    EXPECT_EQ(StatLimits::GetOverallColor(30, 100), Color::FromHex("F79C00"));
    EXPECT_EQ(StatLimits::GetOverallColor(75, 100), StatLimits::Unit::DefPowerColor);
    // A highest value of 0 has no ratio to judge, so the default colour is the answer.
    EXPECT_EQ(StatLimits::GetOverallColor(1, 0), StatLimits::Unit::DefPowerColor);
    EXPECT_GE(StatLimits::GetStatMaxValue(StatType::Power), 50);
    EXPECT_GT(StatLimits::Unit::MaxStatOverall(), 0);
    EXPECT_EQ(StatLimits::Game::MaxEquipmentTier(), 2);
}

}  // namespace vyr
