/*
 * Walks through two versions of a text side by side and copies the first, adding the gain behind
 * each percentage that is higher in the second. Both need the same wording, since they are matched
 * by position.
 */
#include "lobby/character/skill/SkillGainText.h"

#include <charconv>

#include "core/common/FormatText.h"

namespace vyr {
using namespace engine;

// Takes the number at the start of a text; the text stays as it is when there is none.
static float TakeNumber(std::string_view& text) {
    float value = 0;
    const char* end =
        std::from_chars(text.data(), text.data() + text.size(), value, std::chars_format::fixed).ptr;
    text.remove_prefix(static_cast<size_t>(end - text.data()));
    return value;
}

static bool IsDigit(char letter) { return letter >= '0' && letter <= '9'; }

std::string MarkGains(std::string_view now, std::string_view next) {
    struct Percent {
        std::string_view Sign;
        const char* Mark;
    };
    constexpr Percent Percents[] = {{"%", "%[7CFFB6](+{0:0.0##}%)[-]"},
                                    {"％", "％[7CFFB6]（+{0:0.0##}％）[-]"}};
    std::string marked;
    while (!now.empty()) {
        // Outside a pair of numbers both texts move on by one byte.
        if (!IsDigit(now[0]) || next.empty() || !IsDigit(next[0])) {
            marked += now[0];
            now.remove_prefix(1);
            if (!next.empty()) next.remove_prefix(1);
            continue;
        }
        std::string_view number = now;
        // The gain is next minus now: "14%" and "16%" give 2, shown as +2.0%.
        float gain = -TakeNumber(now);
        gain += TakeNumber(next);
        // Copied from the text, so the number keeps its own spelling.
        marked += number.substr(0, number.size() - now.size());
        for (const Percent& percent : Percents) {
            // A number that does not rise, or has no percent sign, gets no mark.
            if (gain <= 0 || !now.starts_with(percent.Sign) || !next.starts_with(percent.Sign)) continue;
            marked += FormatText(percent.Mark, gain);
            // The mark brings its own sign, so the one in the text is skipped.
            now.remove_prefix(percent.Sign.size());
            next.remove_prefix(percent.Sign.size());
        }
    }
    return marked;
}

}  // namespace vyr
