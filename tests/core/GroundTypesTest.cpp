#include <gtest/gtest.h>

#include "core/common/Enum.h"
#include "core/common/Errors.h"
#include "core/common/Numbers.h"

using namespace engine;

namespace {

ENUM(StoreType, int32_t, None, Google, Apple = 2, OneStore = 6, Next, Same = Apple)

struct Shop {
    CLASS_ENUM(Mark, uint8_t, Open = 1, Shut = 255)
};

}  // namespace

TEST(Enum, NamesComeFromItsDeclaration) {
    EXPECT_EQ(ParseEnum<StoreType>(" apple "), StoreType::Apple);
    EXPECT_EQ(ParseEnum<StoreType>("7"), StoreType::Next);
    EXPECT_EQ(ParseEnum<StoreType>("Google, Apple"), static_cast<StoreType>(3));
    EXPECT_EQ(EnumName(StoreType::Same), "Apple");
    EXPECT_EQ(EnumName(static_cast<StoreType>(40)), "40");
    EXPECT_EQ(EnumMembers<StoreType>().size(), 6u);
    EXPECT_EQ(EnumName(Shop::Mark::Shut), "Shut");
    for (const char* text : {"", " ", "Appl", "1.5", "Google,,Apple", ","}) {
        EXPECT_FALSE(TryParseEnum<StoreType>(text)) << text;
    }
    EXPECT_THROW(ParseEnum<StoreType>("Pear"), FormatError);
}

TEST(Numbers, IntegersAreReadStrictly) {
    EXPECT_EQ(ParseInteger<int32_t>(" -12 "), -12);
    EXPECT_EQ(ParseInteger<uint8_t>("+255"), 255);
    EXPECT_EQ(ParseInteger<uint32_t>("-0"), 0u);
    for (const char* text : {"", "12a", "1.0", "1,000", "+-1", "- 1", "0x10"}) {
        EXPECT_THROW(ParseInteger<int32_t>(text), FormatError) << text;
    }
    EXPECT_THROW(ParseInteger<uint8_t>("256"), OverflowError);
    EXPECT_THROW(ParseInteger<uint32_t>("-1"), OverflowError);
}

TEST(Numbers, FloatsAreReadAsPeopleWriteThem) {
    const std::pair<const char*, float> cases[] = {{"1.5", 1.5f},     {"1,5", 15.f},   {"(1,234.5)", -1234.5f}, {" -2e-1 ", -0.2f},
                                                   {"3-", -3.f},      {".5", 0.5f},    {"5.", 5.f},             {"+1E+2", 100.f},
                                                   {"1e-60", 0.f}};
    for (auto [text, value] : cases) EXPECT_EQ(ParseFloat<float>(text), value) << text;
    for (const char* text : {"", ".", "-", "1e", "1 2", ",1", "1.2.3", "(-1)", "()", "1f"}) {
        EXPECT_FALSE(TryParseFloat<float>(text)) << text;
    }
    EXPECT_THROW(ParseFloat<float>("1e60"), OverflowError);
    EXPECT_EQ(ParseFloat<float>(ToText(0.1f)), 0.1f);
}

TEST(Numbers, ConversionsTruncateAndNeverOverflow) {
    EXPECT_EQ(Truncate(-2.9), -2);
    EXPECT_EQ(Truncate(2147483647.5), 2147483647);
    EXPECT_EQ(Truncate<uint64_t>(18446744073709549568.0), 18446744073709549568u);
    EXPECT_THROW(Truncate(2147483648.0), OverflowError);
    EXPECT_THROW(Truncate<uint8_t>(-1.0), OverflowError);
    EXPECT_THROW(Truncate(std::nan("")), OverflowError);
    EXPECT_EQ(RoundToInt(0.5), 0);
    EXPECT_EQ(RoundToInt(1.5), 2);
    EXPECT_EQ(RoundToInt(-2.5), -2);
}
