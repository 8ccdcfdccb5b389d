/*
 * Pins down how LayOutText breaks, cuts and shrinks a text, and how it treats colour codes, Asian
 * scripts, emoji and broken input. Shown gives the lines back joined by line breaks, so many tests
 * compare whole strings. Limits are mostly measured with WidthOf on a sample text instead of being
 * written as numbers, which ties them to the letters and not to one font's widths.
 */
#include "engine/draw/TextLayout.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

// Measures without a limit at the default font size, so the result only fits styles of that size,
// 20.
float WidthOf(std::string_view text) {
    return LayOutText(text, {.Overflow = TextOverflow::ResizeFreely}).Width;
}

TEST(TextLayout, CodesTakeNoRoomAndColourWhatFollows) {
    // Colours nest: each [-] goes back to the one before, so d is red again and e has the text's
    // own colour. A letter holds an index into Colors, or OwnColor. The last two digits are
    // opacity: 80 is 128 of 255.
    TextLayout layout = LayOutText("a[FF0000]b[00FF0080]c[-]d[-]e", {});
    EXPECT_EQ(layout.Width, WidthOf("abcde"));
    ASSERT_EQ(layout.Letters.size(), 5u);
    EXPECT_EQ(layout.Letters[0].Color, TextLayout::OwnColor);
    EXPECT_EQ(layout.Colors[layout.Letters[1].Color], (Color{1, 0, 0}));
    EXPECT_EQ(layout.Colors[layout.Letters[2].Color], (Color{0, 1, 0, 128 / 255.0f}));
    EXPECT_EQ(layout.Colors[layout.Letters[3].Color], (Color{1, 0, 0}));
    EXPECT_EQ(layout.Letters[4].Color, TextLayout::OwnColor);
    layout = LayOutText("a[b]b[/b]c", {});
    EXPECT_TRUE(layout.Letters[1].IsBold && !layout.Letters[0].IsBold && !layout.Letters[2].IsBold);
    // Brackets that hold no known code are ordinary text and stay.
    EXPECT_EQ(StripMarkup("[b]1[/b] [x] [12] [ff00ff]2[-]"), "1 [x] [12] 2");
}

// What each way of overflowing makes of a text that is too long.
TEST(TextLayout, Overflow) {
    const char* text = "one two three four";
    // A height of 46 holds two lines: 20 for the first and 26 for the next. Three lines need 72.
    TextStyle style{.FontSize = 20, .Width = WidthOf("one two "), .Height = 46};

    style.Overflow = TextOverflow::ResizeFreely;
    EXPECT_EQ(LayOutText(text, style).Lines.size(), 1u);

    style.Overflow = TextOverflow::ResizeHeight;
    TextLayout layout = LayOutText(text, style);
    EXPECT_EQ(layout.Shown(text), "one two\nthree\nfour");
    EXPECT_EQ(layout.Height, 72);  // lines stand 26 apart
    EXPECT_FALSE(layout.IsCut);

    style.Overflow = TextOverflow::ClampContent;
    layout = LayOutText(text, style);
    EXPECT_EQ(layout.Shown(text), "one two\nthree");
    EXPECT_TRUE(layout.IsCut);

    // The letters shrink until the whole text fits the height, so nothing is cut.
    style.Overflow = TextOverflow::ShrinkContent;
    layout = LayOutText(text, style);
    EXPECT_LT(layout.FontSize, 20);
    EXPECT_GE(layout.FontSize, 15);
    EXPECT_LE(layout.Height, 46);
    EXPECT_FALSE(layout.IsCut);

    // Not so small that nobody can read it.
    style.Width = WidthOf("one");
    layout = LayOutText(text, style);
    EXPECT_EQ(layout.FontSize, 15);
    // At the smallest size the text still doesn't fit, so it is cut after all, and the dots appear
    // although the style doesn't ask for them.
    EXPECT_TRUE(layout.IsCut && layout.Shown(text).ends_with("..."));
}

TEST(TextLayout, LineLimitAndEllipsis) {
    TextStyle style{.UseEllipsis = true,
                    .Overflow = TextOverflow::ResizeHeight,
                    .Width = WidthOf("one two "),
                    .MaxLines = 2};
    // The dots stand for the dropped "four". The next text fits into two lines and gets none.
    EXPECT_EQ(LayOutText("one two three four", style).Shown("one two three four"), "one two\nthree...");
    EXPECT_EQ(LayOutText("one two three", style).Shown("one two three"), "one two\nthree");
    style.MaxLines = 1;
    TextLayout layout = LayOutText("one two three", style);
    // The dots count towards the width, so letters have to make way for them.
    EXPECT_LE(layout.Width, style.Width);
    EXPECT_TRUE(layout.Shown("one two three").ends_with("..."));
}

TEST(TextLayout, BreaksBetweenAsianCharactersAndCutsLongWords) {
    TextStyle style{.Overflow = TextOverflow::ResizeHeight, .Width = WidthOf("배구배")};
    // The first word is wider than a line, so it is cut after three syllables. The space takes
    // part of the second line, which leaves room for only one more character.
    EXPECT_EQ(LayOutText("배구배구 バレー", style).Shown("배구배구 バレー"), "배구배\n구 バ\nレー");
    style.Width = WidthOf("선수 레벨");
    // "선수 레벨" would fit, but the second word can stand whole on a line of its own, so it moves
    // down undivided.
    EXPECT_EQ(LayOutText("선수 레벨업", style).Shown("선수 레벨업"), "선수\n레벨업");
    style.Width = WidthOf("mmmm");
    // Two line breaks in a row keep an empty line between them.
    EXPECT_EQ(LayOutText("mmmmmm\n\nm", style).Shown("mmmmmm\n\nm"), "mmmm\nmm\n\nm");
}

TEST(TextLayout, KeepsJapaneseWordsTogether) {
    // Pairs of a text and its expected lines. A word wider than the line is still torn, as in
    // スカウトパック. A zero-width space offers a place to break and doesn't show up in the result.
    const std::pair<const char*, const char*> cases[] = {
        {"オールスター週間", "オールスター\n週間"},
        {"象徴の招待状を見る", "象徴の招待状を\n見る"},
        {"デイリーをクリアする", "デイリーを\nクリアする"},
        {"スカウトパック", "スカウトパッ\nク"},
        {"ピョ・テハのかけら", "ピョ・テハの\nかけら"},
        {"ウィークリー\u200Bミッション", "ウィークリー\nミッション"},
        {"リアルタイムPvP", "リアルタイム\nPvP"},
        {"ステージに1回", "ステージに\n1回"},
        {"集めて、使う", "集めて、\n使う"},
        {"大会名（仮）", "大会名\n（仮）"},
        {"日本語日本語の日本語日", "日本語日本語の\n日本語日"}};
    for (auto [text, lines] : cases) {
        // The room is the width of the expected first line, with 1 to spare for rounding. The
        // position counts bytes, which is also what the std::string constructor takes.
        size_t first = std::string_view(lines).find('\n');
        TextStyle style{.Overflow = TextOverflow::ResizeHeight,
                        .Width = WidthOf(std::string(lines, first)) + 1};
        EXPECT_EQ(LayOutText(text, style).Shown(text), lines);
    }
    // Also where that takes a further line, if there is room for it.
    const char* text = "週間ミッション一覧";
    TextStyle narrow{
        .Overflow = TextOverflow::ClampContent, .Width = WidthOf("ミッション") + 1, .Height = 72};
    EXPECT_EQ(LayOutText(text, narrow).Shown(text), "週間\nミッション\n一覧");
    // With room for two lines only, whole words would lose the end of the text, so the break falls
    // within ミッション.
    narrow.Height = 46;
    EXPECT_EQ(LayOutText(text, narrow).Shown(text), "週間ミッ\nション一覧");
}

// Letters get a little smaller rather than that a short text is torn within a word.
TEST(TextLayout, ShrinksForWholeWords) {
    struct Case {
        // Room is a sample whose width becomes the limit. The height holds two lines unless a row
        // gives another.
        const char *Text, *Room, *Shown;
        float Height = 46;
    };
    // In the first row eight letters must go where six fit at size 20, so the size falls to about
    // three quarters.
    for (auto [text, room, shown, height] :
         {Case{"スポーツドリンク", "スポーツドリ", "スポーツドリンク"},
          Case{"休日のトーナメント", "トーナメン", "休日の\nトーナメント"},
          Case{"今日の試合に勝つとトーナメントに出られる", "トーナメント",
               "今日の試合に\n勝つと\nトーナメントに\n出られる", 100},
          Case{"今日の勝負、スパイクを見よう。", "今日の勝負、ス", "今日の勝負、\nスパイクを見よう。"},
          Case{"Cheondung", "Cheondu", "Cheondung"}}) {
        TextLayout layout = LayOutText(text, {.Width = WidthOf(room), .Height = height});
        EXPECT_EQ(layout.Shown(text), shown);
        EXPECT_LT(layout.FontSize, 20);
    }
    // Here eight letters would have to go where four fit. Half the size is too small, so the
    // letters keep theirs and the word is torn.
    EXPECT_EQ(LayOutText("スポーツドリンク", {.Width = WidthOf("スポーツ"), .Height = 46}).FontSize, 20)
        << "it can't be whole";
}

TEST(TextLayout, NoJapaneseLineBeginsWithWhatEndsAnother) {
    // The room is three letters. 勝った would fit, but then 。 would begin the next line, so た moves
    // down with it. In the last row 二。」」 is itself too long for a line, so one 」 has to begin a
    // line after all.
    const std::pair<const char*, const char*> cases[] = {{"勝った。次だ", "勝っ\nた。次\nだ"},
                                                         {"一二三」四", "一二\n三」四"},
                                                         {"一二。」」四", "一\n二。」\n」四"}};
    TextStyle style{.Overflow = TextOverflow::ResizeHeight, .Width = WidthOf("一二三") + 1};
    for (auto [text, lines] : cases) EXPECT_EQ(LayOutText(text, style).Shown(text), lines);
}

// Signs are as wide as high; what only says how an emoji is meant takes no room.
TEST(TextLayout, SignsAndEmojiStandAmongLetters) {
    EXPECT_NEAR(WidthOf("\uF33E"), 20, 1);
    for (const char* emoji : {"\U0001F381", "\u2764", "\u26A1"}) EXPECT_NEAR(WidthOf(emoji), 25, 1) << emoji;
    EXPECT_EQ(WidthOf("\U0001F39F\uFE0F"), WidthOf("\U0001F39F"));
    // A family of three, and two flags
    EXPECT_NEAR(WidthOf("\U0001F468\u200D\U0001F469\u200D\U0001F467"), 25, 1);
    // Two of these letters make one flag, so four of them give 2 x 25.
    EXPECT_NEAR(WidthOf("\U0001F1F0\U0001F1F7\U0001F1EF\U0001F1F5"), 50, 1);
}

TEST(TextLayout, HindiWritesAShortIBeforeItsConsonants) {
    std::u32string shown;
    float end = 0;
    for (const TextLayout::Letter& letter : LayOutText("हिन्दि", {}).Letters) {
        shown += letter.Code;
        // std::exchange returns the previous X while storing this one, so the letters must come
        // from left to right.
        EXPECT_GE(letter.X, std::exchange(end, letter.X));
    }
    // The second vowel sign moves in front of the whole joined group न्द, not just in front of the
    // consonant it follows in the text.
    EXPECT_EQ(shown, U"\u093F\u0939\u093F\u0928\u094D\u0926");
}

TEST(TextLayout, TakesAnyBytes) {
    // Holds bytes that aren't UTF-8, codes that never close, closing codes without an opening one,
    // and vowel signs without a consonant. Even the empty text gives one line.
    for (std::string_view text : {"", "\xff\xfe", "[", "[FF00", "\n", " ", "\xEB", "[-][-]", "ि्ि्ि"}) {
        for (TextOverflow overflow : EnumMembers<TextOverflow>()) {
            TextLayout layout =
                LayOutText(text, {.Overflow = overflow, .Width = 1, .Height = 1, .MaxLines = 1});
            EXPECT_GE(layout.Lines.size(), 1u);
        }
    }
}

}  // namespace
