#include <gtest/gtest.h>

#include "core/common/CommonDataTypeExtension.h"
#include "core/common/CommonExtension.h"
#include "core/common/QzMath.h"
#include "core/common/QzText.h"
#include "core/common/Vectors.h"

using namespace vyr;
namespace Common = vyr::CommonExtension;
namespace DataType = vyr::CommonDataTypeExtension;

TEST(QzText, FindsNumbersBetweenWhateverPartsThem) {
    EXPECT_EQ(QzText::ParseIntArray("a1b-2c- 3"), (Array<int32_t>{1, -2, 0}));
    EXPECT_EQ(QzText::ParseIntArray("a1b-2c- 3", true), (Array<int32_t>{1, -2}));
    EXPECT_EQ(QzText::ParseIntArray("99999999999;--5 - "), (Array<int32_t>{0, -5}));
    EXPECT_EQ(QzText::ParseUInt32Array("4000000000|-5"), (Array<uint32_t>{4000000000u, 0}));
    EXPECT_EQ(QzText::ParseFloatArray("1.5, -2, .5"), (Array<float>{1.5f, -2, 5}));
    EXPECT_EQ(QzText::ParseFloatArray("1e3 2.x - 4"), (Array<float>{1, 3, 2, 0}));
    EXPECT_TRUE(QzText::ParseIntArray("").IsNull());
    EXPECT_EQ(QzText::ParseIntArray("x"), Array<int32_t>(Present));
}

TEST(QzText, KeepsWordsWithTheirSpacesTogether) {
    EXPECT_EQ(QzText::ParseStringArray("ab cd, ef"), (Array<std::string>{"ab cd", "ef"}));
    EXPECT_EQ(QzText::ParseStringArray(" ab ,한국_1、é"), (Array<std::string>{"ab ", "한국_1", "é"}));
    EXPECT_TRUE(QzText::ParseStringArray("").IsNull());
}

TEST(QzMath, RoundsHalvesDownAndTurnsOffsets) {
    const std::pair<float, int32_t> cases[] = {{2.5f, 2}, {2.51f, 3},       {3.5f, 3},
                                               {0.4f, 0}, {0.99999994f, 1}, {-1.2f, -1}};
    for (auto [value, rounded] : cases) EXPECT_EQ(QzMath::RoundToInt(value), rounded) << value;
    EXPECT_EQ(QzMath::Cos(360), 1);
    EXPECT_EQ(QzMath::Sin(90), 1);
    EXPECT_THROW(QzMath::Sin(-1), IndexError);
    EXPECT_EQ(QzMath::MaxAbs(-3, 3), -3);
    Vec2 right = QzMath::RelativePosition({1, 0}, {0, 1});
    EXPECT_NEAR(right.x, 1, 1e-6);
    EXPECT_NEAR(right.y, 0, 1e-6);
    EXPECT_EQ(QzMath::RelativePosition({0, -1}, {1, 2}), Vec2(-1, -2));
    EXPECT_TRUE(QzMath::IsPointInTriangle({1, 1}, {0, 0}, {4, 0}, {0, 4}));
    EXPECT_FALSE(QzMath::IsPointInTriangle({3, 3}, {0, 0}, {4, 0}, {0, 4}));
}

TEST(CommonExtension, CountsWrapAroundInTheirOwnWidth) {
    Dict<int32_t, uint8_t> bytes{{1, 250}};
    Common::AddValue(bytes, 1, 10);
    Common::AddValue(bytes, 2, 7);
    EXPECT_EQ(bytes.At(1), 4);
    EXPECT_EQ(bytes.At(2), 7);
    Dict<int32_t, int32_t> ints{{1, INT32_MAX}};
    Common::AddValue(ints, 1, 1);
    EXPECT_EQ(Common::SafeGet(ints, 1), INT32_MIN);
    EXPECT_EQ(Common::SafeGet(ints, 9), 0);
}

TEST(CommonExtension, FindsThePlaceInAFallingList) {
    List<int32_t> list{10, 8, 6, 4, 2};
    const std::pair<int32_t, int32_t> cases[] = {{5, 3}, {10, 1}, {11, 0}, {2, 5}, {1, 5}};
    for (auto [value, index] : cases) EXPECT_EQ(Common::FindOrderIndex(list, value), index) << value;
    List<std::string> texts{"ccc", "bb"};
    auto length = [](const std::string& text) { return static_cast<int32_t>(text.size()); };
    EXPECT_EQ(Common::FindOrderIndex(texts, std::string("aa"), length), 2);

    // Equal keys change places in a fixed way: "b" and "c" of 1 are turned round.
    List<std::pair<int32_t, char>> marks{{1, 'b'}, {1, 'c'}, {2, 'a'}};
    Common::ReOrderList(marks, [](const auto& mark) { return mark.first; });
    EXPECT_EQ(marks, (List<std::pair<int32_t, char>>{{2, 'a'}, {1, 'c'}, {1, 'b'}}));
}

TEST(CommonExtension, WritesCollectionsForTheLog) {
    EXPECT_EQ(Common::ToArrayString(Array<int32_t>{0, 5, 0, 7}, true), "5, 7");
    EXPECT_EQ(Common::ToArrayString(List<bool>{true, false}), "True, False");
    EXPECT_EQ(Common::ToArrayString(Array<Text>{"a", nullptr}), "a, null");
    EXPECT_EQ(Common::ToArrayString(Array<int32_t>()), "");
    EXPECT_EQ(Common::ToDictionaryString(Dict<int32_t, int32_t>{{1, 2}, {3, 4}}), "(1, 2) (3, 4) ");
    EXPECT_EQ(Common::ToDictionaryString(Dict<int32_t, float>{{1, 2.5f}, {3, 4.f}}), "(1:2.5), (3:4)");
}

TEST(CommonExtension, WeeksBeginOnSunday) {
    DateTime saturday(2024, 3, 2, 23), sunday(2024, 3, 3, 10), nextSaturday(2024, 3, 9);
    EXPECT_FALSE(Common::IsSameWeek(saturday, sunday));
    EXPECT_TRUE(Common::IsSameWeek(sunday, nextSaturday));
    EXPECT_TRUE(Common::IsSameWeek(DateTime(), DateTime()));
    EXPECT_EQ(Common::GetNearestFutureSunday(saturday), DateTime(2024, 3, 3));
    EXPECT_EQ(Common::GetNearestFutureSunday(sunday), DateTime(2024, 3, 10));
    EXPECT_EQ(Common::GetDiffDay(DateTime(2000, 1, 3, 23), DateTime(2000, 1, 1, 1)), 2);
    EXPECT_EQ(Common::GetDiffDay(DateTime(1999, 12, 31, 12), DateTime(2000, 1, 1)), 0);
}

TEST(CommonDataTypeExtension, ConvertsLeniently) {
    EXPECT_EQ(DataType::ToInt("12a"), 0);
    EXPECT_EQ(DataType::ToInt(" 12 "), 12);
    EXPECT_EQ(DataType::ToByte("256"), 0);
    EXPECT_EQ(DataType::ToEnum<engine::DayOfWeek>("friday"), DayOfWeek::Friday);
    EXPECT_THROW(DataType::ToEnum<engine::DayOfWeek>("noday"), ArgumentError);
    EXPECT_EQ(DataType::MakeNotBeZero({0, 0.005f, -0.2f}), Vec3(-0.01f, 0.01f, -0.2f));
}

TEST(CommonDataTypeExtension, PicksByWeight) {
    Dict<std::string, int32_t> weights{{"A", 0}, {"B", 5}, {"C", 0}};
    for (int i = 0; i < 50; i++) EXPECT_EQ(DataType::GetKeyByProbability(weights), "B");
    EXPECT_EQ(DataType::GetKeyByProbability(Dict<std::string, int32_t>{{"A", 0}}), "");

    List<int32_t> list{1, 2, 3};
    int32_t sum =
        DataType::PickRandomOne(list) + DataType::PickRandomOne(list) + DataType::PickRandomOne(list);
    EXPECT_EQ(sum, 6);
    EXPECT_THROW(DataType::PickRandomOne(list), IndexError);
    EXPECT_THROW(DataType::GetRandomOne(list), IndexError);
    EXPECT_EQ(Common::GetRandomOne(list), 0);
}
