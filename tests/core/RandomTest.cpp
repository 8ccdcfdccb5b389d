#include <gtest/gtest.h>

#include <set>

#include "core/common/Errors.h"
#include "core/common/QzRandom.h"
#include "core/common/QzRange.h"

using namespace vyr;

// Matches and tournament brackets depend on these very numbers.
TEST(SeededRandom, GivesTheSameDrawsForASeed) {
    SeededRandom zero(0), fortyTwo(42), lowest(INT32_MIN), highest(INT32_MAX), minus(-42);
    for (int32_t expected : {1559595546, 1755192844, 1649316166, 1198642031, 442452829}) {
        EXPECT_EQ(zero.Next(INT32_MAX), expected);
    }
    for (int32_t expected : {66, 14, 12, 52, 16}) EXPECT_EQ(fortyTwo.Next(100), expected);
    for (int32_t expected : {66, 14, 12, 52, 16}) EXPECT_EQ(minus.Next(100, 200), expected + 100);
    for (int i = 0; i < 100; i++) EXPECT_EQ(lowest.Next(1000), highest.Next(1000));
}

TEST(SeededRandom, RefusesRangesWithoutNumbers) {
    SeededRandom random(1);
    EXPECT_THROW(random.Next(-1), ArgumentError);
    EXPECT_THROW(random.Next(3, 2), ArgumentError);
    EXPECT_EQ(random.Next(0), 0);
    EXPECT_EQ(random.Next(3, 3), 3);
}

TEST(QzRange, DrawsBothEndsWithoutOverflow) {
    std::set<int32_t> drawn, without;
    for (int i = 0; i < 200; i++) {
        drawn.insert(QzRangeInt(1, 3).GetRandom());
        without.insert(QzRandom::GetRandom(QzRangeInt(1, 3)));
    }
    EXPECT_EQ(drawn, (std::set<int32_t>{1, 2, 3}));
    EXPECT_EQ(without, (std::set<int32_t>{1, 2}));

    SeededRandom random(7);
    for (int i = 0; i < 100; i++)
        EXPECT_GE(QzRangeInt(INT32_MAX - 1, INT32_MAX).GetRandom(random), INT32_MAX - 1);
    EXPECT_EQ(QzRangeInt(5, 2).GetRandom(), 5);
    EXPECT_EQ(QzRangeFloat(5, 2).GetRandom(), 2);
    EXPECT_EQ(QzRangeInt(0, 10).Lerp(0.55f), 5);
}

TEST(QzRandom, GaussianDrawsStayInRangeAndFavourTheMiddle) {
    std::array<int, 11> counts{};
    for (int i = 0; i < 3000; i++) counts.at(static_cast<size_t>(QzRandom::GetGaussianRandom(0, 10)))++;
    EXPECT_GT(counts[5], counts[1]);
    EXPECT_GT(counts[5], 2 * (counts[0] + counts[10]) / 2);
    EXPECT_EQ(QzRandom::Next(2.f, 2.f), 2);
    EXPECT_EQ(QzRandom::GetRandomString(8).size(), 8u);
    EXPECT_THROW(QzRandom::Next(2, 1), ArgumentError);
}
