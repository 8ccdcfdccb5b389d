/*
 * Checks how FormatText fills numbered places in a pattern. A place may carry a format after a
 * colon; doubled braces become single ones, and a place that names no given value stays as written
 * instead of failing.
 */
#include "core/common/FormatText.h"

#include <gtest/gtest.h>

#include "core/common/DateTime.h"

namespace engine {
namespace {

TEST(FormatText, PutsValuesInTheirPlaces) {
    EXPECT_EQ(FormatText("{1} beats {0}", "Mina", std::string("Joon")), "Joon beats Mina");
    EXPECT_EQ(FormatText("{0}{0} {{0}} }}", 7), "77 {0} }");
    // An enum value is written by its name, and an absent Text as nothing.
    EXPECT_EQ(FormatText("{0} {1}", DayOfWeek::Friday, Text()), "Friday ");
    // What names no value stays as it is.
    EXPECT_EQ(FormatText("{2} {} {x} %s {-1} {0", 1), "{2} {} {x} %s {-1} {0");
    EXPECT_EQ(FormatText("{99999999999999999999}", 1), "{99999999999999999999}");
    EXPECT_EQ(FormatText("no places"), "no places");
}

TEST(FormatText, WritesNumbersAsTheyAreAskedFor) {
    // Halves round away from zero, as -999.5 to -1,000 and 0.125 to 0.13, and a result of zero
    // loses its minus. A format with a bar picks the singular for 1 only, so 21 takes the second
    // form, where # stands for the number. Formats for numbers leave words and infinity alone.
    struct {
        const char* Pattern;
        FormatArgument Value;
        const char* Text;
    } cases[] = {
        {"{0}", 1234567, "1234567"},
        {"{0}", 0.1f, "0.1"},
        {"{0}", 1e20, "100000000000000000000"},
        {"{0}", -0.0f, "0"},
        {"{0:n0}", 1234567, "1,234,567"},
        {"{0:n0}", -999.5f, "-1,000"},
        {"{0:N}", 1234.5, "1,234.50"},
        {"{0:D2}", 7, "07"},
        {"{0:match|matches}", 1, "match"},
        {"{0:match|matches}", 21, "matches"},
        {"{0:once|# times}", 1, "once"},
        {"{0:once|# times}", 12, "12 times"},
        {"{0:00}", 123, "123"},
        {"{0:0.0#}", 1.0f, "1.0"},
        {"{0:0.0#}", 0.125f, "0.13"},
        {"{0:0.0#}", 2.5f, "2.5"},
        {"{0:0.##}", 3.0, "3"},
        {"{0:0.##}", -0.004, "0"},
        {"{0:#.##}", 0.5, ".5"},
        {"{0:0.00%}", 0.12345, "12.35%"},
        {"{0:0%}", 1, "100%"},
        {"{0:0}", 9.5, "10"},
        {"{0:0.000}", 9.9996, "10.000"},
        {"{0:#,0}", 1234, "1,234"},
        {"{0:n0}", "words", "words"},
        {"{0:n0}", std::numeric_limits<float>::infinity(), "inf"},
    };
    for (const auto& [pattern, value, text] : cases) EXPECT_EQ(FormatText(pattern, value), text) << pattern;
}

}  // namespace
}  // namespace engine
