/*
 * Draws from small reward tables and checks the odds, the avoidance of repeats, the turns of the
 * favoured goods and the refusals. Each table is built from an XML text, which is read first and
 * then has the weights of its favourites charged; draws come after both steps. Goods are told
 * apart by their RewardValue, which a draw returns as TypeValue.
 */
#include "data/tables/GachaInfo.h"

#include <gtest/gtest.h>

#include "core/common/SeededRandom.h"
#include "core/common/XElement.h"

using namespace vyr;

namespace {

GachaInfo MakeGacha(const std::string& content) {
    XDocument document =
        XDocument::Parse("<Gacha ClassId='7' OncePrice='10' TenthPrice='90'>" + content + "</Gacha>");
    GachaInfo info;
    info.Set(document.Root());
    info.ChargePickUps();
    return info;
}

std::string Good(const char* name, int32_t coin, const std::string& more = "") {
    return "<" + std::string(name) + " RewardType='Property' RewardValue='" + std::to_string(coin) +
           "' RewardCount='1' " + more + "/>";
}

// Ruby is favoured: its weight of 5 comes out of the group of 30.
GachaInfo MakePickUpGacha() {
    // The group weights add up to 100, so they read as percentages. The two empty groups give the
    // favourites three turns, with indexes 0 to 2.
    return MakeGacha(
        "<GroupData Probability='20'>" + Good("Good", 1) + "</GroupData><GroupData Probability='50'>" +
        Good("Good", 7) + "</GroupData><GroupData Probability='30'>" + Good("Good", 2) + Good("Good", 3) +
        "</GroupData><PickUpData PickUpMinutes='60'><PickUpGroup>" +
        Good("PickUpGood", 2, "Probability='5'") + "</PickUpGroup><PickUpGroup/><PickUpGroup/></PickUpData>");
}

}  // namespace

TEST(GachaInfo, FavouredGoodsTakeTheirWeightFromTheirGroup) {
    GachaInfo info = MakePickUpGacha();
    Dict<int32_t, int32_t> counts;
    constexpr int32_t Draws = 20000;
    for (int32_t i = 0; i < Draws; i++) counts.GetOrAdd(info.MakeGachaResult(false, 0, nullptr).TypeValue)++;
    // Without a list the rest of the group of 30 avoids the favoured good.
    const std::pair<int32_t, double> shares[] = {{2, 0.05}, {7, 0.50}, {3, 0.25}, {1, 0.20}};
    for (auto [coin, share] : shares) EXPECT_NEAR(counts.At(coin) / double(Draws), share, 0.02) << coin;
}

TEST(GachaInfo, OnePurchaseAvoidsTheSameGoodTwice) {
    std::string goods;
    for (int32_t coin = 1; coin <= 10; coin++) goods += Good("Good", coin);
    GachaInfo info =
        MakeGacha("<GroupData Probability='10'>" + goods + "</GroupData><PickUpData><PickUpGroup>" +
                  Good("PickUpGood", 3, "Probability='5'") + "</PickUpGroup></PickUpData>");
    for (int32_t i = 0; i < 50; i++) {
        // The set carries what was drawn from one call to the next, so each purchase needs a new
        // one.
        HashSet<RewardType> drawn;
        HashSet<int32_t> coins;
        for (int32_t k = 0; k < 10; k++) coins.Add(info.MakeGachaResult(false, 0, &drawn).TypeValue);
        EXPECT_EQ(coins.size(), 10u);
        // When all are used up one comes again.
        info.MakeGachaResult(false, 0, &drawn);
        EXPECT_EQ(drawn.size(), 10u);
    }
}

TEST(GachaInfo, FavouritesTakeTurns) {
    GachaInfo info = MakePickUpGacha();
    DateTime start(2026, 1, 1);
    // A turn lasts 60 minutes: 180 / 60 = 3 wraps round to 0 among three groups, and a time before
    // the start has no favourite, hence -1.
    const std::pair<double, int32_t> cases[] = {{0, 0}, {59.99, 0}, {60, 1}, {180, 0}, {-90, -1}};
    for (auto [minutes, index] : cases)
        EXPECT_EQ(info.GetPickUpIndex(start, start.AddMinutes(minutes)), index) << minutes;
    EXPECT_EQ(info.GetNextPickUpChangeTime(start, start.AddMinutes(60)), start.AddMinutes(120));
    EXPECT_EQ(MakeGacha("").GetPickUpIndex(start, start), -1);
}

TEST(GachaInfo, RefusesWhatCannotBeDrawn) {
    EXPECT_THROW(
        MakeGacha("<GroupData><Good RewardType='Property' RewardValue='1' RewardCount='2'/></GroupData>"),
        DataError);
    EXPECT_THROW(MakeGacha("").MakeGachaResult(false, -1, nullptr), DataError);
    EXPECT_THROW(MakePickUpGacha().MakeGachaResult(false, 3, nullptr), IndexError);
    GachaInfo info =
        MakeGacha("<MileageCycle Cycle='0'/><MileageCycle Cycle='1'><MileageStep/></MileageCycle>");
    // The step stands under Cycle 1 yet is returned for 0; the other two arguments get an empty
    // list, not null.
    EXPECT_EQ(info.GetMileageSteps(0)->size(), 1u);
    EXPECT_EQ(info.GetMileageSteps(1)->size(), 0u);
    EXPECT_EQ(info.GetMileageSteps(255)->size(), 0u);
    EXPECT_EQ(info.GetPrice(GachaBuyType::Free), 0);
}
