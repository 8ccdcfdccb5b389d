/*
 * Parses small XML rows and checks the values that the table classes derive from them, with
 * expected figures that can be worked out by hand. Rows go through ReadRow, or through
 * XDocument::Parse where a test needs the elements themselves. ConstantInfo holds static state, so
 * the tests that change it reset it before they end.
 */
#include <gtest/gtest.h>

#include "data/tables/BuffInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/StepPackageInfo.h"
#include "data/tables/StoreInfo.h"
#include "tables/ReadRow.h"

namespace vyr {
namespace {

TEST(ExpTableInfo, ClimbsItsCurve) {
    auto table = ReadRow<ExpTableInfo>(
        "<ExpTable ClassId='1'><TotalExp>100</TotalExp><TotalExp>300</TotalExp><TotalExp>600</TotalExp></ExpTable>");
    EXPECT_EQ(table->MaxLevel, 4);
    EXPECT_EQ(table->MaxExp, 600);

    // A level starts at the total that ends the one before, so 350 lies 50 into level 3, which
    // began at 300. Negative experience stays at level 1 without being raised to 0, and from 600
    // on the surplus is dropped.
    struct {
        int32_t Exp, Level, StepExp;
    } points[] = {{-5, 1, -5},  {0, 1, 0},     {99, 1, 99}, {100, 2, 0},    {299, 2, 199},
                  {350, 3, 50}, {599, 3, 299}, {600, 4, 0}, {1000000, 4, 0}};
    for (auto [exp, level, stepExp] : points) {
        EXPECT_EQ(table->GetLevel(exp), level) << exp;
        EXPECT_EQ(table->GetCurrentStepExp(exp), stepExp) << exp;
    }
    // Levels outside 1 to 4 answer like the nearest end. The need is the gap between two totals,
    // 300 - 100 = 200 at level 2, and 0 at the top.
    struct {
        int32_t Level, TotalExp, NeedExp;
    } levels[] = {{0, 0, 100}, {1, 0, 100}, {2, 100, 200}, {3, 300, 300}, {4, 600, 0}, {9, 600, 0}};
    for (auto [level, totalExp, needExp] : levels) {
        EXPECT_EQ(table->LevelToTotalExp(level), totalExp) << level;
        EXPECT_EQ(table->GetStepNeedExp(level), needExp) << level;
    }
    EXPECT_EQ(table->GetCurrentExpProgress(350), 50 / 300.f);
    EXPECT_EQ(table->GetCurrentExpProgress(700), 0);
    EXPECT_THROW(ReadRow<ExpTableInfo>("<ExpTable ClassId='2'/>"), DataError);
}

TEST(GrowableStat, GrowsWithTheLevel) {
    // Level 5 gives 10 + 2.5 * 4 = 20, and the multiplier scales that whole sum to 30. Level 0
    // gives 0, not the base.
    GrowableStat stat(10, 2.5f);
    EXPECT_EQ(stat.GetValue(0), 0);
    EXPECT_EQ(stat.GetValue(1), 10);
    EXPECT_EQ(stat.GetValue(5), 20);
    EXPECT_EQ(stat.GetValue(5, 1.5f), 30);
    // A factor of 0 leaves the multiplier out; otherwise this would be 15.
    EXPECT_EQ(GrowableStat(10, 0).GetValue(5, 1.5f), 10);

    XDocument document = XDocument::Parse("<Row PowerBase='1, 2, 3' PowerFactor='0.5'/>");
    Array<GrowableStat> stats = GrowableStat::ParseArray(document.Root(), "Power");
    ASSERT_EQ(stats.size(), 3u);
    EXPECT_EQ(stats[2].BaseValue, 3);
    EXPECT_EQ(stats[2].LevelFactor, 0.5f);
    stat.SetXElement(document.Root(), "Written");
    EXPECT_EQ(GrowableStat::Parse(document.Root(), "Written").GetValue(5), 20);
}

TEST(ConstantInfo, ReadsEachValueFromTheSectionOfItsType) {
    // Integer text may have spaces around it, but 1.5 reads as 0, as does 300 in a Byte. Names are
    // case-sensitive, the last duplicate wins and unknown names are ignored. The comma in 1,5
    // counts as a digit separator, hence 15.
    XDocument document = XDocument::Parse(R"(<Category>
        <Player>
            <Integer><StaminaRegenSec> 12 </StaminaRegenSec><ExpTableId>1.5</ExpTableId><maxStaminaLimit>9</maxStaminaLimit>
                     <PlayerMaxLevel>3</PlayerMaxLevel><PlayerMaxLevel>4</PlayerMaxLevel><Unknown>1</Unknown></Integer>
            <Integer><NameChangePriceRuby>7</NameChangePriceRuby></Integer>
            <Float><RubyPriceForTimeBoxOneMinute>1,5</RubyPriceForTimeBoxOneMinute></Float>
            <IntArray><VyrPassClassIds/></IntArray>
            <Byte><MiniGameMaxTryCount>300</MiniGameMaxTryCount></Byte>
        </Player>
        <Unit><IntArray><RankTiers>5|-3</RankTiers></IntArray></Unit>
        <Pvp><Integer><MaxPvpTryCount>5</MaxPvpTryCount></Integer></Pvp>
    </Category>)");
    ConstantInfo::Init(document.Root());
    EXPECT_EQ(ConstantInfo::Player.StaminaRegenSec, 12);
    EXPECT_EQ(ConstantInfo::Player.ExpTableId, 0);
    EXPECT_EQ(ConstantInfo::Player.MaxStaminaLimit, 0);
    EXPECT_EQ(ConstantInfo::Player.PlayerMaxLevel, 4);
    EXPECT_EQ(ConstantInfo::Player.NameChangePriceRuby, 0);  // only the first section counts
    EXPECT_EQ(ConstantInfo::Player.RubyPriceForTimeBoxOneMinute, 15);
    EXPECT_TRUE(ConstantInfo::Player.VyrPassClassIds.IsNull());
    EXPECT_EQ(ConstantInfo::Player.MiniGameMaxTryCount, 0);
    EXPECT_EQ(ConstantInfo::Unit.RankTiers, (Array<int32_t>{5, -3}));
    EXPECT_EQ(ConstantInfo::Deck.BaseMaxDeckType, 0);

    EXPECT_EQ(ConstantInfo::GetOverrideConstValue(OverrideConstType::None), 0);
    bool isOverridden = true;
    // The comma expression writes 7 first and then returns isOverridden. The flag is captured by
    // reference, so clearing it later makes the getter drop the 7 and fall back to the loaded 5.
    ConstantInfo::SetGetOverrideConstValue(
        [&](OverrideConstType, int32_t& value) { return value = 7, isOverridden; });
    EXPECT_EQ(ConstantInfo::GetOverrideConstValue(OverrideConstType::MaxPvpTryCount), 7);
    isOverridden = false;
    EXPECT_EQ(ConstantInfo::GetOverrideConstValue(OverrideConstType::MaxPvpTryCount), 5);
    EXPECT_THROW(ConstantInfo::GetOverrideConstValue(static_cast<OverrideConstType>(3)), ArgumentError);
    // The hook refers to a local of this test, so it must be removed before the test returns.
    ConstantInfo::SetGetOverrideConstValue(nullptr);

    // A known name under the wrong type's section is an error, unlike an unknown name.
    XDocument wrong = XDocument::Parse(
        "<Category><Deck><Float><BaseMaxDeckType>1</BaseMaxDeckType></Float></Deck></Category>");
    EXPECT_THROW(ConstantInfo::Init(wrong.Root()), DataError);
    ConstantInfo::Init(XElement());
    EXPECT_EQ(ConstantInfo::Player.StaminaRegenSec, 0);
}

TEST(StoreInfo, RaisesPricesWithTheLevelOfABroadcastUnit) {
    ConstantInfo::Shop.VyrTvLevelPricePercent = 10;
    EXPECT_EQ(StoreInfo::GetVyrTvPropertyPriceCount(1000, 0), 1000);
    EXPECT_EQ(StoreInfo::GetVyrTvPropertyPriceCount(1000, 3), 1300);
    // 15 raised by 10 percent is 16.5, and the fraction is cut off.
    EXPECT_EQ(StoreInfo::GetVyrTvPropertyPriceCount(15, 1), 16);
    ConstantInfo::Init(XElement());
}

TEST(StepPackageInfo, GathersRewardsByTheirStep) {
    auto package = ReadRow<StepPackageInfo>(R"(<StepPackage ClassId="1" PackageType="PlayerLevel">
        <StepReward Step="3" RewardType="Unit" RewardValue="1" RewardCount="1"/>
        <StepReward Step="1" RewardType="Unit" RewardValue="2" RewardCount="1"/>
        <StepReward Step="3" RewardType="Unit" RewardValue="3" RewardCount="1"/>
    </StepPackage>)");
    // Steps come out in ascending order although 3 is written first, while rewards within a step
    // keep their document order.
    ASSERT_EQ(package->StepRewards.size(), 2u);
    EXPECT_EQ(package->StepRewards[0].Step, 1);
    EXPECT_EQ(package->StepRewards[1].Rewards,
              (List<RewardGoodFixed>{{GoodType::Unit, 1, 0, 1}, {GoodType::Unit, 3, 0, 1}}));
}

TEST(BuffInfo, KeepsItsEffectsInOrder) {
    auto buff = ReadRow<BuffInfo>(R"(<Buff ClassId="3" State="badbuff">
        <EffectData Type="Provoke"/><EyeData Time="0.5" EyeId="7"/>
        <EffectData Type="StatPerServe" PowerBase="5" PowerFactor="1"/>
    </Buff>)");
    EXPECT_EQ(buff->State, BuffInfo::BuffState::BadBuff);
    ASSERT_EQ(buff->EffectDatas.size(), 2u);
    // An effect without Power attributes yields 0 at level 9 instead of failing.
    EXPECT_EQ(buff->EffectDatas[0].Power.GetValue(9), 0);
    EXPECT_EQ(buff->EffectDatas[1].Type, BuffInfo::BuffType::StatPerServe);
    EXPECT_EQ(buff->EffectDatas[1].Power.GetValue(2), 6);
    EXPECT_EQ(buff->EyeDatas[0].EyeId, 7);
}

}  // namespace
}  // namespace vyr
