#include "data/tables/Rewards.h"

#include <gtest/gtest.h>

#include "data/tables/RewardGroupInfo.h"
#include "tables/ReadRow.h"

namespace vyr {
namespace {

struct Ball : RewardInstance {
    int32_t Size = 0;
    RewardInstanceType Type() const override { return RewardInstanceType::StackItem; }
    FIELDS(Size)
};

std::shared_ptr<RewardInstance> MakeBall(RewardInstanceType type) {
    return type == RewardInstanceType::StackItem ? std::make_shared<Ball>() : nullptr;
}

TEST(WeightedPick, TakesTheFirstWhoseRunningSumExceedsTheDraw) {
    std::vector<std::pair<char, int>> things = {{'a', 20}, {'b', 50}, {'c', 30}, {'d', 30}};
    WeightedPick pick(things, &std::pair<char, int>::second);
    EXPECT_EQ(pick.Total(), 130);
    std::string drawn;
    for (int32_t r : {0, 49, 50, 79, 80, 110, 129}) drawn += things[static_cast<size_t>(pick.At(r))].first;
    EXPECT_EQ(drawn, "bbccdaa");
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
    for (int i = 0; i < 20; i++) ASSERT_EQ(row->GetRandomGood(), &row->Groups[0].Goods[0]);

    for (std::string nothing : {"", "<Group Probability='1'/>", "<Group Probability='1'><RewardGood Type='None'/></Group>"}) {
        EXPECT_EQ(ReadRow<RewardGroupInfo>("<RewardGroup>" + nothing + "</RewardGroup>")->GetRandomGood(), nullptr);
    }
}

TEST(Rewards, ComeBackAsTheyWereSent) {
    EXPECT_EQ(ToBytes(Rewards()).size(), 36u);

    RewardInstance::SetFactory(&MakeBall);
    Rewards sent;
    sent.SetPlayer(500, DateTime(2030, 1, 2));
    sent.SetProperty(PropertyType::Gold, 1);
    sent.SetProperty(PropertyType::Gold, 20);
    sent.SetPieceGold(GoodType::PieceGoldCoach, UnitType::Legend, 3);
    sent.SetSkillPiece(7, 8, 9);
    sent.SetMasterSkillPiece(4, 5);
    auto ball = std::make_shared<Ball>();
    ball->Size = 6;
    sent.AddGood(ball);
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

    bytes[bytes.size() - 8] = 0;  // the type of the record
    index = 0;
    EXPECT_THROW(got.Deserialize(bytes, index), ArgumentError);
    RewardInstance::SetFactory(nullptr);

    sent.Recycle();
    EXPECT_EQ(ToBytes(sent).size(), 36u);
    EXPECT_EQ(sent.StaminaDate, DateTime(2030, 1, 2));
    EXPECT_THROW(sent.SetPieceGold(GoodType::Unit, UnitType::Fan, 1), ArgumentError);
}

}  // namespace
}  // namespace vyr
