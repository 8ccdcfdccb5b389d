/*
 * Checks the chances that GachaRules works out for the goods of a gacha. Small builders write the
 * table row as XML, Chances parses it and turns the result into lines, and the tests compare these
 * with percentages worked out by hand. The order of the lines counts as well.
 */
#include <gmock/gmock.h>

#include "client/rules/GachaRules.h"
#include "core/common/XElement.h"
#include "data/tables/GachaInfo.h"

namespace vyr {
namespace {

// Goods are coins: "7,2" are two of them.
std::string Goods(const char* name, const std::string& coins, const std::string& more = "") {
    std::string out;
    // Takes one character for each coin, so coins have a single digit; "12" would be the coins 1
    // and 2.
    for (char coin : coins) {
        if (coin != ',')
            out += "<" + std::string(name) + " RewardType='Property' RewardValue='" + coin +
                   "' RewardCount='1' " + more + "/>";
    }
    return out;
}
std::string Group(int weight, const std::string& coins) {
    return "<GroupData Probability='" + std::to_string(weight) + "'>" + Goods("Good", coins) + "</GroupData>";
}

struct Line {
    int32_t Coin;
    bool IsPickUp;
    double Percent;
    bool operator==(const Line&) const = default;
    friend void PrintTo(const Line& line, std::ostream* out) {
        *out << line.Coin << (line.IsPickUp ? " picked up " : " ") << line.Percent << " %";
    }
};

std::vector<Line> Chances(const std::string& content, int32_t pickUpIndex = -1) {
    XDocument document =
        XDocument::Parse("<Gacha ClassId='7' GachaType='Equipment' PriceType='Gold'>" + content + "</Gacha>");
    GachaInfo gacha;
    gacha.Set(document.Root());
    // Has to follow Set, which reads the pick-ups from the row, and come before the chances are
    // asked for.
    gacha.ChargePickUps();
    std::vector<Line> lines;
    for (const auto& [good, chance] : GachaRules::MakeAllProbabilityPercents(gacha, pickUpIndex)) {
        lines.push_back({good.typeValue, chance.IsPickUp, chance.Percent});
    }
    return lines;
}

TEST(GachaChances, ShareTheWeightOfAGroup) {
    // The 90 of the first group are shared by three goods, 30 each, and the 10 of the second by
    // two, 5 each.
    EXPECT_EQ(
        Chances(Group(90, "1,2,3") + Group(10, "4,5")),
        (std::vector<Line>{{1, false, 30}, {2, false, 30}, {3, false, 30}, {4, false, 5}, {5, false, 5}}));
    EXPECT_EQ(Chances(""), std::vector<Line>());
    EXPECT_EQ(Chances(Group(2, "1") + Group(1, "2"))[1].Percent, 100.0F / 3);  // in single precision
}

TEST(GachaChances, CountAGoodOfTwoGroupsInTheFirst) {
    // Coin 2 gets 60 / 2 = 30 from the first group and is left out of the second, where coin 3
    // then has all 40 to itself instead of 20.
    EXPECT_EQ(Chances(Group(60, "1,2") + Group(40, "2,3")),
              (std::vector<Line>{{1, false, 30}, {2, false, 30}, {3, false, 40}}));
    // With its one good already counted, the second group has nobody to give its 40 to, and the
    // sum stays at 60.
    EXPECT_EQ(Chances(Group(60, "1") + Group(40, "1")), (std::vector<Line>{{1, false, 60}}));
}

TEST(GachaChances, TakeAPickUpOutOfItsGroup) {
    std::string gacha = Group(90, "1,2,3") + Group(10, "4") +
                        "<PickUpData PickUpMinutes='60'><PickUpGroup/><PickUpGroup>" +
                        Goods("PickUpGood", "2", "Probability='5'") + "</PickUpGroup></PickUpData>";
    // Index 1 is the second PickUpGroup. Its coin 2 takes 5 out of the 90 of its group and comes
    // first; coins 1 and 3 share the remaining 85, 42.5 each, and the other group keeps its 10.
    EXPECT_EQ(Chances(gacha, 1),
              (std::vector<Line>{{2, true, 5}, {1, false, 42.5}, {3, false, 42.5}, {4, false, 10}}));
    // With -1 no pick-up applies, and coin 2 is an ordinary third of its group again.
    EXPECT_EQ(Chances(gacha, -1),
              (std::vector<Line>{{1, false, 30}, {2, false, 30}, {3, false, 30}, {4, false, 10}}));
}

}  // namespace
}  // namespace vyr
