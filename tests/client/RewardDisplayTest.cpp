/*
 * A list of rewards is shortened for display by folding a complete set into one entry: all gear
 * pieces of a tier, or piece gold of all unit types. Incomplete sets are shown piece by piece.
 * Folding removes the goods from the caller's list, so each check fills it anew.
 */
#include "client/rules/RewardDisplay.h"

#include <gmock/gmock.h>

#include "tables/LoadTables.h"

namespace vyr {

using testing::ElementsAre;

class RewardDisplayTest : public testing::Test {
  protected:
    // Six rows, one for each EquipType, make up the whole of tier 5.
    LoadTables tables{{}, {{"equipment", R"(<Equipment ClassId="50" EquipType="Wrist" Tier="5"/>
                                        <Equipment ClassId="51" EquipType="Chest" Tier="5"/>
                                        <Equipment ClassId="52" EquipType="Leg" Tier="5"/>
                                        <Equipment ClassId="53" EquipType="Knee" Tier="5"/>
                                        <Equipment ClassId="54" EquipType="Elbow" Tier="5"/>
                                        <Equipment ClassId="55" EquipType="Foot" Tier="5"/>)"}}};

    static std::vector<RewardGoodFixed> Gear(int32_t first, int32_t last, int32_t school = -1) {
        std::vector<RewardGoodFixed> goods;
        for (int32_t id = first; id <= last; ++id) goods.push_back({GoodType::EquipmentPiece, id, school, 3});
        return goods;
    }
};

TEST_F(RewardDisplayTest, GearOfAWholeTierIsOneEntry) {
    std::vector<RewardGoodFixed> goods = Gear(50, 55);
    // Placed amid the gear to show that the set need not be contiguous. The folded entry carries
    // the tier, 5, in place of a class id, and counts are shown as 0.
    goods.insert(goods.begin() + 2, {GoodType::Property, 1, 0, 500});
    EXPECT_THAT(RewardDisplay::GetShowRewardList(goods),
                ElementsAre(RewardGoodFixed(GoodType::Property, 1, 0, 0),
                            RewardGoodFixed(GoodType::EquipmentPiece, 5, -1, 0)));
    EXPECT_EQ(goods.size(), 1u) << "they are taken out of the list";

    goods = Gear(50, 54);
    EXPECT_EQ(RewardDisplay::GetShowRewardList(goods).size(), 5u);
    goods = Gear(50, 54);
    // All six ids are present, but one has school 2 instead of -1, so nothing is folded.
    goods.push_back({GoodType::EquipmentPiece, 55, 2, 1});
    EXPECT_EQ(RewardDisplay::GetShowRewardList(goods).size(), 6u) << "one of a certain school";
}

TEST_F(RewardDisplayTest, PieceGoldOfAllKindsIsOneEntry) {
    std::vector<RewardGoodFixed> goods;
    // Running over the enum keeps the set complete when a unit type is added.
    for (UnitType type : EnumMembers<UnitType>())
        goods.push_back({GoodType::PieceGoldUnit, int32_t(type), 0, 1});
    EXPECT_THAT(RewardDisplay::GetShowRewardList(goods),
                ElementsAre(RewardGoodFixed(GoodType::PieceGoldUnit, RewardDisplay::PieceGoldAllId, 0, 0)));
    EXPECT_EQ(RewardDisplay::GetGoodImgName(GoodType::PieceGoldCoach, 100, 0),
              "piece_gold_PieceGoldCoach_All");
    EXPECT_EQ(RewardDisplay::GetGoodImgName(GoodType::PieceGoldUnit, 3, 0),
              "piece_gold_PieceGoldUnit_Iconic");
}

}  // namespace vyr
