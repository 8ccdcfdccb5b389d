// Tables that answer with a price, a reward or a probability by steps.
#include <gtest/gtest.h>

#include "core/common/XElement.h"
#include "data/tables/BattleBalanceInfo.h"
#include "data/tables/ClanBuffInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/FanCoinInfo.h"
#include "data/tables/FanCoinStatInfo.h"
#include "data/tables/MyRoomInfo.h"
#include "data/tables/PieceGoldInfo.h"
#include "data/tables/PieceRecycleInfo.h"
#include "data/tables/PlayerExpRewardInfo.h"
#include "data/tables/VyrLeagueBettingInfo.h"
#include "data/tables/VyrLeagueInfo.h"
#include "data/tables/VyrPassInfo.h"

using namespace vyr;

// Steps lie at 5 and 10. Values that are 4 apart reach neither and get null, 9 apart get step 5,
// and exactly 10 apart already get step 10, so a step counts from its own value on.
TEST(BattleBalanceInfo, TheStepBelowTheDifferenceCounts) {
    XDocument document = XDocument::Parse(
        "<BalanceData Type='ServeAce'><StepProbability Step='5' StatWin='1'/><StepProbability Step='10' StatWin='2' StatDraw='3' "
        "StatLose='4'/></BalanceData>");
    BattleBalanceInfo::BalanceData data(document.Root());
    EXPECT_EQ(data.GetStepProbability(4, 0), nullptr);
    EXPECT_EQ(data.GetStepProbability(0, 9)->Stat.Win, 1);
    // The two ends of int32_t are 4294967295 apart, which does not fit into 32 bits; the
    // difference has to be formed in a wider type to reach step 10.
    EXPECT_EQ(data.GetStepProbability(-2147483648, 2147483647)->Stat.Win, 2);
    // The result None reads StatDraw, here 3, and Bad reads StatLose, here 4.
    EXPECT_EQ(data.GetStepProbability(0, 10)->Stat.GetResult(AttributeResult::None), 3);
    EXPECT_EQ(data.GetStepProbability(0, 10)->Stat.GetResult(AttributeResult::Bad), 4);
}

TEST(PieceGoldInfo, PiecesGrowDearer) {
    // This constant is part of the limit on pieces: 40 + 60 for the ranks and 50 beyond them make
    // 150.
    ConstantInfo::Shop.MaxRankPieceBuyCount = 50;
    XDocument document = XDocument::Parse(
        "<Category><PieceGold DataType='Unit'><PriceData UnitType='Normal' NeedPieceForRankUp='40,60'><PriceStep Price='10' "
        "MaxBuyCount='5'/><PriceStep Price='20' MaxBuyCount='10'/></PriceData></PieceGold></Category>");
    PieceGoldInfo info(document.Root());
    const PieceGoldInfo::PriceData& data = info.GetPriceData(RewardInstanceType::Unit, UnitType::Normal);
    struct Case {
        int32_t Bought, Price, Left;
    };
    // The count left is what can still be bought at the current price. The first 5 pieces cost 10,
    // the next 10 cost 20, so after 14 only 1 is left in that step. From 15 on the last price
    // stays and the limit counts: 150 - 15 = 135. Past the limit the count turns negative, 150 -
    // 160 = -10, so callers must not take it for a mere amount.
    for (Case c : {Case{0, 10, 5}, Case{5, 20, 10}, Case{14, 20, 1}, Case{15, 20, 135}, Case{150, 20, 0},
                   Case{160, 20, -10}}) {
        EXPECT_EQ(data.GetCurrentPiecePrice(c.Bought), c.Price) << c.Bought;
        EXPECT_EQ(data.GetCurrentPossibleBuyPieceCount(c.Bought), c.Left) << c.Bought;
    }
    // The table has prices for units alone; asking for another type throws instead of giving a
    // price of 0.
    EXPECT_THROW(info.GetPriceData(RewardInstanceType::Coach, UnitType::Normal), KeyError);
    PieceRecycleInfo recycle;
    // A row that holds only its type is refused while it is read, not later when it is used.
    EXPECT_THROW(recycle.Set(XDocument::Parse("<PieceRecycle RecycleType='Unit'/>").Root()), DataError);
}

TEST(VyrLeagueBettingInfo, PrizesLieOnALineBetweenTwoPoints) {
    // The points are deliberately out of order, since a prize can be found between neighbours only
    // once they are sorted by BetRatio.
    XDocument document = XDocument::Parse(
        "<Category><VyrLeagueBetting><Rate><WinRate BetRatio='2000' Prize='300'/><WinRate BetRatio='8000' Prize='110'/><WinRate "
        "BetRatio='5000' Prize='150'/></Rate></VyrLeagueBetting></Category>");
    VyrLeagueBettingInfo info(document.Root());
    // 6500 lies halfway between 5000 and 8000, so its prize is halfway between 150 and 110, which
    // is 130. Ratios outside the points take the prize of the nearest end, 300 below 2000 and 110
    // above 8000. At 7999 the line gives a little over 110, and the fraction is dropped.
    const std::pair<int32_t, int32_t> cases[] = {{9000, 110}, {8000, 110}, {6500, 130},
                                                 {5000, 150}, {1000, 300}, {7999, 110}};
    for (auto [ratio, prize] : cases)
        EXPECT_EQ(VyrLeagueBettingInfo::GetPrize(info.WinRates, ratio), prize) << ratio;
}

TEST(VyrLeagueInfo, OnlyWholeWeightsCount) {
    VyrLeagueInfo league;
    XDocument document = XDocument::Parse(
        "<VyrLeague><ConditionGroup Condition='1' Probability='0.5'/><ConditionGroup Condition='4' Probability='2'/></VyrLeague>");
    league.Set(document.Root());
    // The weight 0.5 counts as 0, which leaves condition 4 alone. If it counted in full, condition
    // 1 would come up in one draw of five, and 50 draws would miss it only about once in 70,000
    // runs.
    for (int32_t i = 0; i < 50; i++) EXPECT_EQ(league.GetRandomCondition(), 4);
    // A league without any groups still answers, with condition 2.
    EXPECT_EQ(VyrLeagueInfo().GetRandomCondition(), 2);
}

TEST(MyRoomInfo, SchoolsTakeTurnsAlsoBeforeTheFirstDay) {
    MyRoomInfo::ObjectBonusSchoolData schools(
        XDocument::Parse("<S BasicDate='2023-01-02' RotationDays='7' SchoolIds='101,102,103'/>").Root());
    // The turn is the number of days since BasicDate divided by 7 and cut toward zero. January 20
    // is 18 days on, turn 2, school 103; January 23 is turn 3 and starts again with 101. December
    // 27 is 6 days before, still turn 0. December 25 is 8 days before, turn -1, which must wrap
    // round to the last school, as a plain remainder would be negative in C++.
    const std::pair<DateTime, int32_t> cases[] = {{DateTime(2023, 1, 20, 12), 103},
                                                  {DateTime(2023, 1, 23), 101},
                                                  {DateTime(2023, 1, 1, 12), 101},
                                                  {DateTime(2022, 12, 27), 101},
                                                  {DateTime(2022, 12, 25), 103}};
    for (auto [now, school] : cases) EXPECT_EQ(schools.GetCurrentSchoolId(now), school) << now.ToString();
    EXPECT_EQ(schools.GetNextChangeDateTime(DateTime(2023, 1, 20)), DateTime(2023, 1, 23));
}

TEST(FanCoinInfo, StatsGrowInThousandths) {
    FanCoinStatInfo info;
    info.Set(XDocument::Parse(
                 "<F><StatUp StatId='1' AddLevelStat='0.0125'/><StatUp StatId='2' AddLevelStat='-0.5'/></F>")
                 .Root());
    // Three levels of 0.0125 make 0.0375 and give 0; a hundred make 1.25 and give 1. The cut goes
    // toward zero, so -1.5 gives -1 and not -2.
    EXPECT_EQ(info.StatUps.At(uint8_t{1}).GetAddStat(3), 0);
    EXPECT_EQ(info.StatUps.At(uint8_t{1}).GetAddStat(100), 1);
    EXPECT_EQ(info.StatUps.At(uint8_t{2}).GetAddStat(3), -1);
    FanCoinInfo::BallAction action(
        XDocument::Parse(
            "<B><ActionResult ActionId='1' Probability='10'/><ActionResult ActionId='2' Probability='60'/></B>")
            .Root());
    // The likelier action is put first although it comes second in the XML, and SumProbability
    // runs on in the new order: 60, then 60 + 10 = 70.
    EXPECT_EQ(action.ActionDetails[0].ActionId, 2);
    EXPECT_EQ(action.ActionDetails[1].SumProbability, 70);
    FanCoinInfo::UnitStatLevelUp levelUp(
        XDocument::Parse("<U><LevelUpPrice Price='100'/><LevelUpPrice Price='300'/></U>").Root());
    // Levels past the end of the list keep paying its last price, but level 0 has none and throws.
    EXPECT_EQ(levelUp.GetLevelUpPrice(7), 300);
    EXPECT_THROW(levelUp.GetLevelUpPrice(0), IndexError);
}

TEST(PlayerExpRewardInfo, LevelsBringMore) {
    XDocument document = XDocument::Parse(
        "<Category><PlayerExpReward><StepReward><Good Level='5'/><deck Level='10' AddDeckCount='1'/><Good Level='20'/><Deck Level='20' "
        "AddDeckCount='2'/><Content Level='7' OpenType='Pvp'/></StepReward><StepStamina Level='10' MaxStamina='60'/><StepStamina "
        "Level='1' MaxStamina='50'/></PlayerExpReward></Category>");
    PlayerExpRewardInfo info(document.Root());
    // Only goods are looked at, and only above the given level: the deck at 10 and the content at
    // 7 are passed over on the way from 5 to 20.
    EXPECT_EQ(info.GetNextStepReward(5)->Level, 20);
    EXPECT_EQ(info.GetNextStepReward(20), nullptr);
    // The steps stand in falling order in the XML, yet the highest one not above the level counts.
    // Below the first step there is no stamina at all.
    EXPECT_EQ(info.GetMaxStamina(0), 0);
    EXPECT_EQ(info.GetMaxStamina(9), 50);
    EXPECT_EQ(info.GetMaxStamina(10), 60);
    EXPECT_EQ(info.GetAddDeckCount(15), 1);
    // Decks add up over the levels, 1 + 2 = 3. The element written "deck" counts as well, so the
    // case of the name does not matter.
    EXPECT_EQ(info.GetAddDeckCount(25), 3);
    EXPECT_EQ(info.GetStepRewardDeck(2), nullptr);
    EXPECT_EQ(info.GetContentOpenLevel(OpenContentType::Pvp), 7);
    EXPECT_EQ(info.GetContentOpenLevel(OpenContentType::VyrTv), 0);
    XDocument odd = XDocument::Parse(
        "<Category><PlayerExpReward><StepReward><Gift/></StepReward></PlayerExpReward></Category>");
    // An element of an unknown kind stops the reading instead of being skipped.
    EXPECT_THROW(PlayerExpRewardInfo(odd.Root()), DataError);
}

TEST(ClanBuffInfo, CostsNothingOutsideItsLevels) {
    ClanBuffInfo buff;
    buff.Set(
        XDocument::Parse("<ClanBuff MaxLevel='5' LevelUpPriceBase='10.5' LevelUpPriceFactor='2'/>").Root());
    // Level 3 costs 10.5 + 2 * 2 = 14.5, which gives 14. Level 0 and level 6, one above MaxLevel,
    // cost 0, so a price of 0 does not mean that the level can be bought.
    const std::pair<uint8_t, int32_t> cases[] = {{0, 0}, {1, 10}, {3, 14}, {5, 18}, {6, 0}};
    // The cast is for the message only; a uint8_t would be printed as a character.
    for (auto [level, price] : cases) EXPECT_EQ(buff.GetLevelUpPrice(level), price) << int(level);
}

TEST(VyrPassInfo, NeedsItsQuests) {
    VyrPassInfo pass;
    pass.Set(
        XDocument::Parse(
            "<V StepPoint='100' MaxExtraPoint='300' DailyQuests='1,2' SeasonQuests='none'><FreeStep/><FreeStep/></V>")
            .Root());
    // The 300 extra points and one StepPoint of 100 make 400, although there are two steps.
    EXPECT_EQ(pass.MaxPoint, 400);
    EXPECT_TRUE(pass.IsContainQuestClassId(2));
    VyrPassInfo without;
    // A list of quests may be "none", as SeasonQuests above, but a row without that attribute
    // throws.
    EXPECT_THROW(without.Set(XDocument::Parse("<V DailyQuests='1'/>").Root()), NullError);
}
