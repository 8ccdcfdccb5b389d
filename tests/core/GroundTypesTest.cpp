/*
 * Checks the ground types that other code builds on: enums with names, strict number parsing,
 * collections, and dates. Failures come in two forms, a Try function that returns nothing or an
 * error whose type tells bad form from a value out of range. Collections keep the order of arrival
 * and tell an absent list from an empty one.
 */
#include <gtest/gtest.h>

#include "core/common/Collections.h"
#include "core/common/DateTime.h"
#include "core/common/Enum.h"
#include "core/common/Errors.h"
#include "core/common/Numbers.h"
#include "core/common/Text.h"

using namespace engine;

namespace {

// Members count on from the one before, so Next is 7. Same repeats the 2 of Apple: it is counted
// among the six members, but the name of the value is the one declared first.
ENUM(StoreType, int32_t, None, Google, Apple = 2, OneStore = 6, Next, Same = Apple)

struct Shop {
    CLASS_ENUM(Mark, uint8_t, Open = 1, Shut = 255)
};

}  // namespace

TEST(Enum, NamesComeFromItsDeclaration) {
    EXPECT_EQ(ParseEnum<StoreType>(" apple "), StoreType::Apple);
    EXPECT_EQ(ParseEnum<StoreType>("7"), StoreType::Next);
    // Names joined by commas are combined as bits: 1 | 2 = 3, which has no name of its own.
    EXPECT_EQ(ParseEnum<StoreType>("Google, Apple"), static_cast<StoreType>(3));
    EXPECT_EQ(EnumName(StoreType::Same), "Apple");
    EXPECT_EQ(EnumName(static_cast<StoreType>(40)), "40");
    EXPECT_EQ(EnumMembers<StoreType>().size(), 6u);
    EXPECT_EQ(EnumName(Shop::Mark::Shut), "Shut");
    for (const char* text : {"", " ", "Appl", "1.5", "Google,,Apple", ","}) {
        EXPECT_FALSE(TryParseEnum<StoreType>(text)) << text;
    }
    // Cut down to eight bits 257 would be 1, so the range has to be checked before the conversion.
    EXPECT_FALSE(TryParseEnum<Shop::Mark>("257"));  // not Open
    EXPECT_THROW(ParseEnum<StoreType>("Pear"), FormatError);
}

TEST(Numbers, BlanksOfAllLanguagesAreTrimmed) {
    EXPECT_EQ(Trim("\u3000 \t배구\u3000팀 \u3000\u3000"), "배구\u3000팀");
    EXPECT_EQ(Trim(" \u3000 "), "");
}

TEST(Numbers, IntegersAreReadStrictly) {
    EXPECT_EQ(ParseInteger<int32_t>(" -12 "), -12);
    EXPECT_EQ(ParseInteger<uint8_t>("+255"), 255);
    // The minus alone is no error for an unsigned type; only a value below zero is.
    EXPECT_EQ(ParseInteger<uint32_t>("-0"), 0u);
    for (const char* text : {"", "12a", "1.0", "1,000", "+-1", "- 1", "0x10"}) {
        EXPECT_THROW(ParseInteger<int32_t>(text), FormatError) << text;
    }
    EXPECT_THROW(ParseInteger<uint8_t>("256"), OverflowError);
    EXPECT_THROW(ParseInteger<uint32_t>("-1"), OverflowError);
}

TEST(Numbers, FloatsAreReadAsPeopleWriteThem) {
    // Commas between digits are skipped without looking at the size of the groups, so 1,5 is
    // fifteen. Brackets or a minus at the end make the number negative. A value too small for a
    // float becomes 0, while one too large throws.
    const std::pair<const char*, float> cases[] = {
        {"1.5", 1.5f}, {"1,5", 15.f}, {"(1,234.5)", -1234.5f}, {" -2e-1 ", -0.2f}, {"3-", -3.f},
        {".5", 0.5f},  {"5.", 5.f},   {"+1E+2", 100.f},        {"1e-60", 0.f}};
    for (auto [text, value] : cases) EXPECT_EQ(ParseFloat<float>(text), value) << text;
    for (const char* text : {"", ".", "-", "1e", "1 2", ",1", "1.2.3", "(-1)", "()", "1f"}) {
        EXPECT_FALSE(TryParseFloat<float>(text)) << text;
    }
    EXPECT_THROW(ParseFloat<float>("1e60"), OverflowError);
    EXPECT_EQ(ParseFloat<float>(ToText(0.1f)), 0.1f);
}

TEST(Numbers, ConversionsTruncateAndNeverOverflow) {
    EXPECT_EQ(Truncate(-2.9), -2);
    // The fraction is cut off before the range is checked, so this still fits.
    EXPECT_EQ(Truncate(2147483647.5), 2147483647);
    EXPECT_EQ(Truncate<uint64_t>(18446744073709549568.0), 18446744073709549568u);
    EXPECT_THROW(Truncate(2147483648.0), OverflowError);
    EXPECT_THROW(Truncate<uint8_t>(-1.0), OverflowError);
    EXPECT_THROW(Truncate(std::nan("")), OverflowError);
    // Halves go to the even neighbour.
    EXPECT_EQ(RoundToInt(0.5), 0);
    EXPECT_EQ(RoundToInt(1.5), 2);
    EXPECT_EQ(RoundToInt(-2.5), -2);
}

TEST(Collections, AreWalkedInTheOrderOfArrival) {
    Dict<std::string, int> dict;
    EXPECT_TRUE(dict.IsNull());
    for (int i = 0; i < 1000; i++) dict.Add("key" + std::to_string(i), i);
    // Multiples of 3 stay, 334 of them. Setting key1 afterwards puts it at the end, as it had been
    // removed, while key0 is changed where it stands, which makes 335 values.
    for (int i = 0; i < 1000; i++) {
        if (i % 3) EXPECT_TRUE(dict.Remove("key" + std::to_string(i)));
    }
    dict.Set("key1", -1);
    dict.Set("key0", -2);
    std::vector<int> values = dict.Values();
    ASSERT_EQ(values.size(), 335u);
    EXPECT_EQ(values[0], -2);
    EXPECT_EQ(values[1], 3);
    EXPECT_EQ(values.back(), -1);
    EXPECT_EQ(dict.At(std::string_view("key999")), 999);
    EXPECT_EQ(dict.Find("key2"), nullptr);
    EXPECT_THROW(dict.Add("key3", 0), KeyError);
    EXPECT_THROW(dict.At("key2"), KeyError);

    // Small maps have no index and large ones do: both, and the way between them, against a plain list.
    for (int most : {6, 9, 40}) {
        Dict<int, int> map;
        std::vector<std::pair<int, int>> list;
        for (int step = 0; step < 600; step++) {
            // 7 shares no factor with 6, 9 or 40, so every key below most comes up. With 6, keys 0
            // and 3 meet only steps divisible by 3 and stay once added; the others come and go.
            int key = step * 7 % most;
            auto place =
                std::find_if(list.begin(), list.end(), [key](auto& entry) { return entry.first == key; });
            EXPECT_EQ(map.Contains(key), place != list.end());
            if (place == list.end()) {
                map.Add(key, step);
                list.emplace_back(key, step);
            } else if (step % 3 != 0) {
                EXPECT_EQ(map.At(key), place->second);
                EXPECT_TRUE(map.Remove(key));
                list.erase(place);
            }
            EXPECT_EQ((std::vector<std::pair<int, int>>(map.begin(), map.end())), list);
        }
    }

    HashSet<std::pair<int, uint8_t>> set{{1, uint8_t(2)}, {0, uint8_t(1)}, {1, uint8_t(2)}};
    EXPECT_EQ(set.size(), 2u);
    // Order of arrival again: sorted, the pair with 0 would be first.
    EXPECT_EQ(set.begin()->first, 1);
}

TEST(Collections, AreEmptyOnceTheyHaveMoved) {
    Dict<int, int> dict{{1, 1}, {2, 2}}, other = std::move(dict);
    EXPECT_EQ(dict.Count(), 0);
    // A Dict that was moved from can be filled again, and the later assignment replaces that new
    // entry.
    EXPECT_TRUE(dict.TryAdd(1, 5));
    dict = std::move(other);
    EXPECT_EQ(dict.Count(), 2);
    EXPECT_TRUE(other.empty() && !other.Contains(1));
}

TEST(Collections, AbsentIsNotEmpty) {
    List<int> list;
    EXPECT_TRUE(list.IsNull());
    EXPECT_NE(list, List<int>(Present));
    // An absent list can be walked and has no items, but an index into it is a NullError. The
    // first push_back makes it present, and from then on a wrong index is an IndexError.
    EXPECT_THROW(list[0], NullError);
    for (int item : list) FAIL() << item;
    list.push_back(4);
    EXPECT_FALSE(list.IsNull());
    EXPECT_THROW(list[1], IndexError);
    EXPECT_THROW(list[-1], IndexError);
    EXPECT_THROW(Text().Get(), NullError);
    EXPECT_NE(Text(), Text(""));
}

TEST(DateTime, ReadsCountsAndPrints) {
    struct Case {
        const char* Text;
        const char* Result;
    };
    const Case cases[] = {{"2024-03-01 10:00:00", "2024-03-01 10:00:00.0000000"},
                          {"2024/2/29", "2024-02-29 00:00:00.0000000"},
                          {" 2024.12.31T23:59:59.5 ", "2024-12-31 23:59:59.5000000"},
                          {"3/1/2024 12:05 am", "2024-03-01 00:05:00.0000000"}};
    for (const Case& c : cases) {
        ASSERT_TRUE(DateTime::TryParse(c.Text)) << c.Text;
        EXPECT_EQ(DateTime::Parse(c.Text).Format("yyyy-MM-dd HH:mm:ss.fffffff"), c.Result);
    }
    // Refused are days and hours that do not exist, year 0 and mixed separators.
    for (const char* text :
         {"", "2023-02-29", "2024-13-01", "2024-01-01 24:00", "now", "2024-1/1", "0000-01-01"}) {
        EXPECT_FALSE(DateTime::TryParse(text)) << text;
    }
    EXPECT_EQ(DateTime(1970, 1, 1).ToUnixSeconds(), 0);
    EXPECT_EQ(DateTime().DayOfWeek(), DayOfWeek::Monday);
    EXPECT_EQ(DateTime(2026, 12, 31).DayOfWeek(), DayOfWeek::Thursday);
    // February has no day 31, so the day is held at the last one of the month.
    EXPECT_EQ(DateTime(2024, 1, 31).AddMonths(1), DateTime(2024, 2, 29));
    EXPECT_EQ(DateTime::MaxValue().Date(), DateTime(9999, 12, 31));
    EXPECT_THROW(DateTime::MaxValue().AddDays(1), ArgumentError);

    EXPECT_EQ(TimeSpan::TryParse("-1.02:03:04.5")->ToString(), "-1.02:03:04.5000000");
    // A lone number means days, while in a text with a colon the hours must stay below 24.
    EXPECT_EQ(TimeSpan::TryParse("7"), TimeSpan(7, 0, 0, 0));
    EXPECT_FALSE(TimeSpan::TryParse("24:00"));
}
