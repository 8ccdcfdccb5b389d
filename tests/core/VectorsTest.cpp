/*
 * Tries the plane geometry and the packed cell coordinates on small cases worked out by hand, with
 * stress on borders: segments that merely touch, limits of a cell, edges of a rectangle.
 */
#include "core/common/Vectors.h"

#include <gtest/gtest.h>

using namespace vyr;

TEST(Vectors, SegmentsMeetAlsoOnOneLine) {
    struct Case {
        Vec2 A, B, C, D;
        bool Meet;
    };
    // Touching counts as meeting: the third pair shares only (1, 0), the fourth only the end (2,
    // 0). The fifth lies on one line but leaves a gap from x 2 to 3.
    const Case cases[] = {{{0, 0}, {2, 2}, {0, 2}, {2, 0}, true},  {{0, 0}, {1, 1}, {2, 0}, {3, 1}, false},
                          {{0, 0}, {2, 0}, {1, 0}, {1, 5}, true},  {{0, 0}, {2, 0}, {2, 0}, {5, 0}, true},
                          {{0, 0}, {2, 0}, {3, 0}, {5, 0}, false}, {{3, 3}, {1, 1}, {2, 2}, {9, 9}, true}};
    for (const Case& c : cases)
        EXPECT_EQ(Vec2::SementIntersects(c.A, c.B, c.C, c.D), c.Meet) << c.B.ToString() << c.C.ToString();
    Vec2 near;
    // The foot of the perpendicular would be (3, 0), beyond the end (2, 0), so the end is nearest:
    // 1 * 1 + 4 * 4 = 17.
    EXPECT_EQ(Vec2::GetDistSqBetweenPointAndLine({3, 4}, {0, 0}, {2, 0}, near), 17);
    EXPECT_EQ(near, Vec2(2, 0));
    EXPECT_EQ(Vec2(0.00005f, 0).normalized(), Vec2());
    EXPECT_FALSE(Vec2(1, 1) < Vec2(2, 1));
}

TEST(Vectors, CellsKnowTheirNeighboursAndLimits) {
    // X takes the upper 16 bits and Y the lower 16, so -1 becomes FFFF and must not borrow from X.
    EXPECT_EQ(PosStruct(1, -1).ToInt(), 0x0001FFFF);
    EXPECT_EQ(PosStruct::FromInt(static_cast<int32_t>(0xFFFE0003)), PosStruct(-2, 3));
    EXPECT_TRUE(PosStruct(2, 2).IsNearByPos({3, 3}));
    EXPECT_FALSE(PosStruct(2, 2).IsNearByPos({2, 2}));
    EXPECT_FALSE(PosStruct(2, 2).IsNearByPos({4, 2}));
    EXPECT_EQ(PosStruct().GetDistance({2, -3}), 5);
    try {
        PosStruct(9999, 0).Right();
        FAIL();
    } catch (const ArgumentError& error) {
        EXPECT_STREQ(error.what(), "PosStruct : X is too big. Must be smaller then 10000. x : 10000");
    }
}

TEST(Vectors, RectanglesIncludeTheirEdges) {
    QzRect rect(0, 0, 10, 5);
    EXPECT_TRUE(rect.IsInRect(10, 5));
    EXPECT_EQ(rect.GetFitPos({12, -1}), Vec2(10, 0));
    // The arguments are x, y, width and height: the other one spans x 5 to 15 and y -5 to 0, which
    // makes the union 15 wide and 10 high.
    EXPECT_EQ(rect.Combine({5, -5, 10, 5}).ToString(), "Rect:(0,-5,15,10)");
    for (int i = 0; i < 100; i++) EXPECT_TRUE(rect.IsInRect(rect.GetRandomPos()));
}
