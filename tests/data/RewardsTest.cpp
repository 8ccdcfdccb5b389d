/*
 * Checks how rewards are drawn by weight, sent as bytes and narrowed from an open good, such as a
 * random unit, to a fixed one. Draws are random, so the tests either give a draw one possible
 * outcome, accept a small set, or hand the result to IsPossibleFixedType, which must agree with
 * GetFixedRewardType. Reading reward records back goes through a factory set on RewardInstance,
 * which is shared state and has to be set before the reading and cleared after it. Some tests
 * bring rows of their own and others use the real tables.
 */
#include "data/tables/Rewards.h"

#include <gmock/gmock.h>

#include "data/tables/RewardGroupInfo.h"
#include "tables/LoadTables.h"
#include "tables/ReadRow.h"

namespace vyr {
namespace {

// The smallest record a Rewards can carry: a type and one field. Size is the value followed
// through bytes and text below.
struct Ball : RewardInstance {
    int32_t Size = 0;
    RewardInstanceType Type() const override { return RewardInstanceType::StackItem; }
    FIELDS(Size)
};

// Gives null for other types, which is how Deserialize comes to meet a record it cannot make.
std::shared_ptr<RewardInstance> MakeBall(RewardInstanceType type) {
    return type == RewardInstanceType::StackItem ? std::make_shared<Ball>() : nullptr;
}

TEST(WeightedPick, TakesTheFirstWhoseRunningSumExceedsTheDraw) {
    std::vector<std::pair<char, int>> things = {{'a', 20}, {'b', 50}, {'c', 30}, {'d', 30}};
    WeightedPick pick(things, &std::pair<char, int>::second);
    EXPECT_EQ(pick.Total(), 130);
    std::string drawn;
    // The draws show the order used inside: heaviest first, equal weights as given. So b covers 0
    // to 49, c 50 to 79, d 80 to 109 and a 110 to 129, while At still answers with the index in
    // the original list.
    for (int32_t r : {0, 49, 50, 79, 80, 110, 129}) drawn += things[static_cast<size_t>(pick.At(r))].first;
    EXPECT_EQ(drawn, "bbccdaa");
    // The total itself is already out of range. Both this and a draw from an empty pick give -1,
    // which must not be used as an index.
    EXPECT_EQ(pick.At(130), -1);
    EXPECT_EQ(WeightedPick().Draw(), -1);
}

TEST(RewardGroupInfo, DrawsTheRowsOwnGoods) {
    auto row = ReadRow<RewardGroupInfo>(R"(<RewardGroup ClassId="1">
        <Group Probability="0.9"><RewardGood Type="Unit" TypeValue="1"/></Group>
        <Group Probability="12.7"><RewardGood Type="Coach" TypeValue="2" CountMin="3" CountMax="4"/></Group>
    </RewardGroup>)");
    EXPECT_EQ(row->Groups[0].Probability, 120000);
    EXPECT_EQ(row->Groups[1].Probability, 0);  // never drawn
    // One group has the whole weight, so twenty random draws must agree. The address is compared,
    // so the good has to be the row's own and not a copy.
    for (int i = 0; i < 20; i++) ASSERT_EQ(row->GetRandomGood(), &row->Groups[0].Goods[0]);

    // No group, a group without goods and a good of type None all have nothing to give. The answer
    // is null, and callers have to expect it.
    for (std::string nothing :
         {"", "<Group Probability='1'/>", "<Group Probability='1'><RewardGood Type='None'/></Group>"}) {
        EXPECT_EQ(ReadRow<RewardGroupInfo>("<RewardGroup>" + nothing + "</RewardGroup>")->GetRandomGood(),
                  nullptr);
    }
}

TEST(Rewards, ComeBackAsTheyWereSent) {
    EXPECT_EQ(ToBytes(Rewards()).size(), 36u);

    // Set on the class and so shared by the whole program. It is cleared again below, so that
    // later tests do not make a Ball.
    RewardInstance::SetFactory(&MakeBall);
    Rewards sent;
    sent.SetPlayer(500, DateTime(2030, 1, 2));
    sent.SetProperty(PropertyType::Gold, 1);
    // A second value for the same property replaces the first: the text below has Gold:20, not 21.
    sent.SetProperty(PropertyType::Gold, 20);
    sent.SetPieceGold(GoodType::PieceGoldCoach, UnitType::Legend, 3);
    sent.SetSkillPiece(7, 8, 9);
    sent.SetMasterSkillPiece(4, 5);
    auto ball = std::make_shared<Ball>();
    ball->Size = 6;
    sent.AddGood(ball);
    // The same object again is not added twice, as the single StackItem line in the text shows.
    sent.AddGood(ball);
    std::vector<uint8_t> bytes = ToBytes(sent);

    Rewards got;
    int32_t index = 0;
    got.Deserialize(bytes, index);
    EXPECT_EQ(index, static_cast<int32_t>(bytes.size()));
    EXPECT_EQ(got.ToString(),
              "[Rewards]TotalPlayerExp:500, StaminaDate:2030-01-02 00:00:00\nChangeProperties:(Gold:20)\n"
              "ChangePieceGoldCoach:(Legend:3)\nSkillPieces:(7-8:9)\nMasterSkillPieces:(4, 5) \n"
              "[StackItem] {Size: 6}\n[/Rewards]");
    EXPECT_THAT(LogText::Of(got), testing::HasSubstr("{Type: StackItem, Size: 6}"));

    // The record comes last with 4 bytes of type and 4 of Size, so its type starts 8 bytes before
    // the end. With another type the factory gives null, and reading throws instead of skipping
    // the record.
    bytes[bytes.size() - 8] = 0;  // the type of the record
    index = 0;
    EXPECT_THROW(got.Deserialize(bytes, index), ArgumentError);
    RewardInstance::SetFactory(nullptr);

    sent.Recycle();
    EXPECT_EQ(ToBytes(sent).size(), 36u);
    // Recycle empties the contents back to 36 bytes but keeps StaminaDate.
    EXPECT_EQ(sent.StaminaDate, DateTime(2030, 1, 2));
    EXPECT_THROW(sent.SetPieceGold(GoodType::Unit, UnitType::Fan, 1), ArgumentError);
}

// Units 1 to 3 are of school 7: normal, normal and unique, legend. Unit 4 is a normal one of school 8.
struct FixedRewards : testing::Test {
    // No table is read from the files; these few rows are all there is. That fixes the answers:
    // school 7 has skill 50 through its units, and store row 9 offers equipment 31 and 32 for it.
    LoadTables tables{
        {},
        {{"unit", R"(<Unit ClassId="1" Type="Normal" School="7"/>
                                       <Unit ClassId="2" Type="Normal" School="7" IsUnique="true"/>
                                       <Unit ClassId="3" Type="Legend" School="7"/>
                                       <Unit ClassId="4" Type="Normal" School="8"/>)"},
         {"skill", R"(<Skill ClassId="50" Type="Serve" Rarity="2"><Serve/></Skill>)"},
         {"storeequipment", R"(<StoreEquipment ClassId="9" SchoolIds="7" EquipmentIds="31,32"/>)"}}};
};

// For random units the first value is the unit type and the second the school, with 0 for any
// school. Unit 1 is a normal one of school 7, so it fits a random normal unit but not one of
// school 8. Unit 2 is unique and drops out wherever the type says NoUnique.
TEST_F(FixedRewards, AreAmongWhatAnOpenGoodCanGive) {
    using enum GoodType;
    constexpr int32_t normal = static_cast<int32_t>(UnitType::Normal),
                      legend = static_cast<int32_t>(UnitType::Legend);
    // For RandomEquipment the first value is the type of good that comes out and the second the
    // store row. Row 9 can therefore give equipment 32 of school 7, but not its pieces.
    constexpr int32_t equipment = static_cast<int32_t>(Equipment);
    // From is the open good and To the candidate. A second value of -1 is still open and may
    // become 3, but 3 may not go back to -1. The skill piece tiers must match the rarity: skill 50
    // has rarity 2, so T2 fits and T1 does not.
    struct {
        RewardType From, To;
        bool IsPossible;
    } cases[] = {
        {{Charm, 1, 2}, {Charm, 1, 2}, true},
        {{Charm, 1, 2}, {Charm, 1, 0}, false},
        // units, both ways
        {{RandomUnit, normal, 0}, {Unit, 1, 0}, true},
        {{Unit, 1, 0}, {RandomUnit, normal, 0}, true},
        {{Unit, 1, 0}, {RandomUnit, legend, 0}, false},
        {{Unit, 1, 0}, {RandomUnit, normal, 8}, false},
        {{Unit, 1, 0}, {RandomUnitPiece, normal, 0}, false},
        {{Unit, 2, 0}, {RandomUnit, normal, 7}, true},
        {{Unit, 2, 0}, {RandomUnitNoUnique, normal, 7}, false},
        {{RandomUnitNoUnique, normal, 0}, {Unit, 2, 0}, false},
        {{RandomUnitPiece, normal, 8}, {UnitPiece, 4, 0}, true},
        {{RandomUnitPiece, normal, 8}, {UnitPiece, 1, 0}, false},
        {{RandomUnitOrPiece, legend, 8}, {UnitPiece, 3, 0}, true},  // its second value is no school
        {{RandomUnitOrPieceNoUnique, normal, 0}, {Unit, 2, 0}, false},
        {{RandomUnitOrPiece, normal, 0}, {UnitOrPiece, 1, 0}, false},
        {{UnitOrPiece, 1, 20}, {RandomUnitOrPiece, normal, 8}, true},
        // a school or unit group that is still open
        {{Equipment, 5, -1}, {Equipment, 5, 3}, true},
        {{Equipment, 5, 3}, {Equipment, 5, -1}, false},
        {{SkillPiece, 50, -1}, {SkillPiece, 50, 1}, true},
        // random skill pieces
        {{RandomSkillPiece_T2, 7, 0}, {SkillPiece, 50, 1}, true},
        {{RandomSkillPiece_T1, 7, 0}, {SkillPiece, 50, 1}, false},
        {{RandomSkillPiece_T2, 8, 0}, {SkillPiece, 50, 1}, false},
        {{RandomSkillPiece_T2, 0, 3}, {SkillPiece, 50, 1}, false},
        {{RandomSkillPiece_T2, 0, 1}, {RandomSkillPiece_T2, 7, 0}, true},
        {{RandomSkillPiece_T2, 0, 1}, {RandomSkillPiece_T2, 8, 0}, false},
        {{RandomSkillPiece_T2, 7, 0}, {RandomSkillPiece_T2, 8, 0}, false},
        {{RandomSkillPiece_T2, 7, 0}, {RandomSkillPiece_T3, 7, 0}, false},
        // random equipment
        {{RandomEquipment, equipment, 9}, {Equipment, 32, 7}, true},
        {{RandomEquipment, equipment, 9}, {Equipment, 32, 8}, false},
        {{RandomEquipment, equipment, 9}, {EquipmentPiece, 32, 7}, false},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(Rewards::IsPossibleFixedType(c.From, c.To), c.IsPossible)
            << c.From.ToString() << " -> " << c.To.ToString();
    }
}

TEST_F(FixedRewards, AreDrawnOnlyWhereTheGoodIsOpen) {
    using enum GoodType;
    // Nothing is left open here, so the good comes back unchanged. RandomUnitOrPiece also comes
    // back as it is and is not drawn at this stage.
    EXPECT_EQ(Rewards::GetFixedRewardType(Equipment, 5, 3), RewardType(Equipment, 5, 3));
    EXPECT_EQ(Rewards::GetFixedRewardType(RandomUnitOrPiece, 3, 0), RewardType(RandomUnitOrPiece, 3, 0));
    RewardType drawn = Rewards::GetFixedRewardType(RandomEquipment, static_cast<int32_t>(EquipmentPiece), 9);
    EXPECT_EQ(drawn.type, EquipmentPiece);
    // Either id of the store row may be drawn, so both are accepted. The school is certain,
    // because the row names just one.
    EXPECT_TRUE(drawn.typeValue == 31 || drawn.typeValue == 32);
    EXPECT_EQ(drawn.typeValue2, 7);

    // The last argument decides between pieces and the whole. With pieces, the 20 for one unit are
    // multiplied by the count of 2, which gives 40; otherwise 2 units remain.
    EXPECT_EQ(Rewards::GetFinalUnitOrPiece(UnitOrPiece, 1001, 20, 2, true),
              RewardGoodFixed(UnitPiece, 1001, 0, 40));
    EXPECT_EQ(Rewards::GetFinalUnitOrPiece(UnitOrPiece, 1001, 20, 2, false),
              RewardGoodFixed(Unit, 1001, 0, 2));
    EXPECT_EQ(Rewards::GetFinalUnitOrPiece(CoachOrPiece, 7, 5, 1, true),
              RewardGoodFixed(CoachPiece, 7, 0, 5));
    EXPECT_THROW(Rewards::GetFinalUnitOrPiece(Coach, 7, 5, 1, true), ArgumentError);
}

TEST(FixedRewardsOfTables, AreWhatTheTablesHave) {
    LoadTables tables(
        {"unit", "skill", "unitskill", "school", "levelstat", "randomskill", "randomunitpiece"});
    RewardType piece = Rewards::GetFixedRewardType(GoodType::RandomSkillPiece_T1, 1, 0);
    EXPECT_EQ(piece.type, GoodType::SkillPiece);
    // The drawn skill cannot be known beforehand, so it is checked with the function that judges
    // such pairs. This keeps drawing and judging in step on the real tables.
    EXPECT_TRUE(Rewards::IsPossibleFixedType({GoodType::RandomSkillPiece_T1, 1, 0}, piece));
    RewardType open(GoodType::RandomUnit, static_cast<int32_t>(UnitType::Normal), 2);
    EXPECT_TRUE(Rewards::IsPossibleFixedType(
        open, Rewards::GetFixedRewardType(open.type, open.typeValue, open.typeValue2)));
    // The open -1 has to be filled in by the draw, with a unit group for skill pieces and a school
    // for equipment.
    EXPECT_GE(Rewards::GetFixedRewardType(GoodType::SkillPiece, 1, -1).typeValue2, 101);
    EXPECT_GE(Rewards::GetFixedRewardType(GoodType::Equipment, 1, -1).typeValue2, 1);
}

}  // namespace
}  // namespace vyr
