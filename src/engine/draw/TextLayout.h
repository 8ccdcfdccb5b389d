// Sets a text into lines and measures it.
//
// Markup: [RRGGBB] or [RRGGBBAA] colours what follows, [-] goes back to the colour before, [b] and [/b] make
// letters bold. Codes take no room. Anything else in brackets is text.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "core/common/Enum.h"
#include "engine/draw/Color.h"

namespace engine {

// What happens when a text does not fit into the size that was given.
ENUM(TextOverflow, int32_t,
     ShrinkContent,  // letters get smaller by up to a quarter, for whole words, too; what does not fit then is
                     // cut, with "..."
     ClampContent,   // what does not fit is not shown
     ResizeFreely,   // the size follows the text, which has only its own line breaks
     ResizeHeight)   // the width stays, and the height follows the text

struct TextStyle {
    int FontSize = 20;
    bool IsBold = false;
    bool UseMarkup = true;
    bool UseEllipsis = false;  // "..." ends a text that is cut
    TextOverflow Overflow = TextOverflow::ShrinkContent;
    float Width = 0, Height = 0;  // 0: no limit
    int MaxLines = 0;             // 0: no limit
    float LetterSpacing = 0, LineSpacing = 0;

    friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

struct TextLayout {
    static constexpr uint16_t OwnColor = 0xFFFF;

    struct Letter {
        char32_t Code;
        float X;         // from the start of the line
        uint16_t Color;  // place in Colors, or OwnColor
        bool IsBold;
    };
    struct Line {
        uint32_t First, Count;      // letters
        uint32_t TextFrom, TextTo;  // bytes of the text
        float Width;
    };

    std::vector<Letter> Letters;
    std::vector<Line> Lines;
    std::vector<Color> Colors;
    int FontSize = 0;  // smaller than asked for when it had to shrink
    float LineHeight = 0;
    float Width = 0, Height = 0;
    bool IsCut = false;  // some of the text is not shown
    bool HasEllipsis = false;
    bool BreaksWord = false;  // a line ends within a word

    // The text as it is shown: a line break wherever a line ends, nothing of what was cut.
    std::string Shown(std::string_view text) const;
};

TextLayout LayOutText(std::string_view text, const TextStyle& style);

// The text without its codes.
std::string StripMarkup(std::string_view text);

}  // namespace engine
