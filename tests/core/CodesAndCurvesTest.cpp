/*
 * Checks small value helpers that need no engine: number codes, sorting, curves, progress, level
 * data, shuffling and lenient JSON reading. The tests feed in literal values and compare exact
 * results, with the thrown error types as part of the contract. They share no objects, but
 * QzNumber keeps its base in static state, so a test that changes it has to leave it as it was
 * found.
 */
#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "core/common/QzProgress.h"
#include "core/common/spare/EnumerableExtensions.h"
#include "core/common/spare/JsonFieldExtension.h"
#include "core/common/spare/LevelData.h"
#include "core/common/spare/QzCodeNumber.h"
#include "core/common/spare/QzCurves.h"
#include "core/common/spare/QzSort.h"

using namespace vyr;

TEST(QzCodeNumber, WritesAndReadsInAnyBase) {
    // With seed 0 the digits keep their usual order, so base 10 gives the plain number. In base 62
    // the last digit is Z for 61, and 62 carries over to 10.
    QzCodeNumber ten(10, 0), all(62, 0);
    EXPECT_EQ(ten.GetText(105), "105");
    EXPECT_EQ(ten.MaxDecimalNumber(), 99'999'999'999'999'999);
    EXPECT_EQ(all.GetText(61), "Z");
    EXPECT_EQ(all.GetText(62), "10");
    for (int32_t base : {2, 10, 35, 62}) {
        for (int32_t seed : {0, 1, 77, INT32_MAX}) {
            QzCodeNumber codes(base, seed);
            for (int64_t number : {int64_t{0}, int64_t{1}, int64_t{987654321}, codes.MaxDecimalNumber()}) {
                EXPECT_EQ(codes.GetDecimalNumber(codes.GetText(number)), number) << base << " " << seed;
            }
        }
    }
    // The text depends on base and seed alone, not on the object, so a code can be read by another
    // instance made with the same two numbers.
    EXPECT_EQ(QzCodeNumber(62, 77).GetText(123456789), QzCodeNumber(62, 77).GetText(123456789));
    EXPECT_NE(QzCodeNumber(62, 77).GetText(123456789), QzCodeNumber(62, 78).GetText(123456789));
}

TEST(QzCodeNumber, RefusesWhatHasNoCode) {
    for (int32_t base : {-1, 0, 1, 63}) EXPECT_THROW(QzCodeNumber(base, 0), ArgumentError) << base;
    QzCodeNumber codes(10, 0);
    // The limit in base 10 is seventeen nines. One more is an ArgumentError, while a negative
    // number, an empty text or one of nineteen digits is an IndexError, and a character that is no
    // digit is a KeyError.
    EXPECT_THROW(codes.GetText(codes.MaxDecimalNumber() + 1), ArgumentError);
    for (int64_t number : {-1, -10}) EXPECT_THROW(codes.GetText(number), IndexError) << number;
    EXPECT_THROW(codes.GetDecimalNumber(""), IndexError);
    EXPECT_THROW(codes.GetDecimalNumber("1234567890123456789"), IndexError);
    EXPECT_THROW(codes.GetDecimalNumber("1-2"), KeyError);
}

TEST(QzNumber, KeepsItsTextInASharedBase) {
    EXPECT_EQ(QzNumber(35).ToString(), "10");
    EXPECT_EQ(QzNumber(0).ToString(), "0");
    EXPECT_EQ(QzNumber("10"), 35);
    EXPECT_EQ(QzNumber(QzNumber(INT32_MIN).ToString()), INT32_MIN);
    // The base is held between 2 and 35. Asking for 1 gives 2, so 5 is written as 101; asking for
    // 99 gives 35, which is also the base the test began with.
    QzNumber::SetRange(1);
    EXPECT_EQ(QzNumber(5).ToString(), "101");
    QzNumber::SetRange(99);
    EXPECT_EQ(QzNumber::Range(), 35);
}

TEST(QzSort, SortsAndFindsTheFirstOfEqualNumbers) {
    Array<int32_t> numbers{1, 1, 0, 1, 0, 4, 1};
    // Two of the seven numbers are below 1, so the dividing place is index 2.
    int32_t middle = QzSort::Partition(numbers, 0, 6);
    EXPECT_EQ(middle, 2);
    QzSort::QuickSort(numbers);
    EXPECT_EQ(numbers, (Array<int32_t>{0, 0, 1, 1, 1, 1, 4}));
    EXPECT_EQ(QzSort::FindIndex(numbers, 1), 2);
    EXPECT_EQ(QzSort::FindIndex(numbers, 5), -1);
    QzSort::QuickSortByDescending(numbers);
    EXPECT_EQ(QzSort::FindIndexByDescending(numbers, 0), 5);
    Array<int32_t> none;
    EXPECT_THROW(QzSort::FindIndex(none, 1), NullError);
    // A range whose end lies before its start has to return quietly.
    QzSort::QuickSort(numbers, 2, 1);
}

TEST(QzCurves, PassThroughTheirPoints) {
    QzBezierVec2 curve({0, 0}, {1, 2}, {4, 0});
    EXPECT_EQ(curve.GetValue(0), Vec2(0, 0));
    // Halfway the weights are 0.25, 0.5 and 0.25, so x is 0.5 * 1 + 0.25 * 4 = 1.5 and y is 0.5 *
    // 2 = 1. The middle point only pulls the curve.
    EXPECT_EQ(curve.GetValue(0.5f), Vec2(1.5f, 1));
    EXPECT_EQ(curve.GetValue(1), Vec2(4, 0));

    QzSpline spline(3);
    EXPECT_THROW(spline.GetPoint(1), IndexError);
    // A step time counts from the point before, a total time from the start, so the points lie at
    // 0, 1 and 2. The spline was made for three, and a fourth is refused. Times outside are held
    // at the end points.
    spline.AddPointWithStepTime({1, 1, 1}, 0);
    spline.AddPointWithStepTime({2, 5, 0}, 1);
    spline.AddPointWithTotalTime({3, 0, 0}, 2);
    EXPECT_THROW(spline.AddPointWithStepTime({}, 1), IndexError);
    const std::pair<float, Vec3> cases[] = {
        {-1, {1, 1, 1}}, {0, {1, 1, 1}}, {1, {2, 5, 0}}, {2, {3, 0, 0}}, {9, {3, 0, 0}}};
    for (auto [time, point] : cases) EXPECT_EQ(spline.GetPoint(time), point) << time;
}

TEST(QzProgress, ReportsEachChange) {
    std::vector<float> told;
    // The weights add up to 4. Making the object reports 0, half of the first step gives 0.5 / 4 =
    // 0.125, and its end 0.25. A step value of 2 is held at 1. Calls after the end report 1 again,
    // so a listener must expect repeated values.
    QzProgress progress({1, 3}, [&](float value) { told.push_back(value); });
    progress.SetStepProgress(0.5f);
    progress.NextStep();
    progress.SetStepProgress(2);
    progress.NextStep();
    progress.NextStep();
    progress.SetStepProgress(0.3f);
    EXPECT_EQ(told, (std::vector<float>{0, 0.125f, 0.25f, 1, 1, 1, 1}));
}

TEST(LevelData, TruncatesItsLevelAfterARoundTrip) {
    LevelData written(3.75f, 100, 20, 50), read;
    std::vector<uint8_t> bytes = ToBytes(written);
    int32_t index = 0;
    read.Deserialize(bytes, index);
    // Four fields of four bytes each; index is moved past them, ready for whatever follows.
    EXPECT_EQ(index, 16);
    EXPECT_EQ(read.LevelInt(), 3);
    EXPECT_EQ(read.ToString(), "Level=3.75&TotalExp=100&CurrentExp=20&CurrentMaxExp=50");
}

TEST(EnumerableExtensions, ShufflesTheSameWayWithTheSameGenerator) {
    List<int32_t> numbers{1, 2, 3, 4, 5}, again = numbers;
    SeededRandom first(5), second(5);
    EnumerableExtensions::Shuffle(numbers, &first);
    EnumerableExtensions::Shuffle(again, &second);
    EXPECT_EQ(numbers, again);
    EXPECT_THAT(numbers.Items(), testing::UnorderedElementsAre(1, 2, 3, 4, 5));
    EXPECT_EQ(EnumerableExtensions::GetRandomSelect(List<int32_t>(Present)), 0);
    EXPECT_THROW(EnumerableExtensions::GetRandomSelect(List<int32_t>()), NullError);
}

TEST(JsonFieldExtension, ReadsNumbersWrittenAsTextsToo) {
    nlohmann::ordered_json data = {{"n", 5}, {"t", "-7"}, {"bad", "abc"}, {"f", 1.5}};
    EXPECT_EQ(JsonFieldExtension::GetInt(data, "n", 9), 5);
    EXPECT_EQ(JsonFieldExtension::GetInt(data, "t", 9), -7);
    // The default stands in only for a missing key. A text that is no number gives 0, and so does
    // a negative one read as unsigned.
    EXPECT_EQ(JsonFieldExtension::GetInt(data, "bad", 9), 0);
    EXPECT_EQ(JsonFieldExtension::GetInt(data, "none", 9), 9);
    EXPECT_EQ(JsonFieldExtension::GetUInt(data, "t", 9), 0u);
    EXPECT_EQ(JsonFieldExtension::GetString(data, "f"), "1.5");
    EXPECT_THROW(JsonFieldExtension::GetString(data, "none"), KeyError);
}
