#include "engine/draw/TextLayout.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <optional>
#include <utility>

#include "core/common/Utf8.h"
#include "engine/draw/Font.h"

namespace engine {

namespace {

// One code in brackets, if the text has one at this place.
struct Code {
    enum Kind { Color, Back, Bold, Plain } What;
    engine::Color Value;
    size_t Length;
};

std::optional<Code> ReadCode(std::string_view text) {
    if (text.empty() || text[0] != '[') return std::nullopt;
    size_t end = text.substr(0, 10).find(']');
    if (end == std::string_view::npos) return std::nullopt;
    std::string_view inside = text.substr(1, end - 1);
    if (inside == "-") return Code{Code::Back, {}, end + 1};
    if (inside == "b") return Code{Code::Bold, {}, end + 1};
    if (inside == "/b") return Code{Code::Plain, {}, end + 1};
    if (std::optional<Color> color = Color::TryFromHex(inside)) return Code{Code::Color, *color, end + 1};
    return std::nullopt;
}

// Between letters of Chinese and Japanese a line may end anywhere; Korean has words.
bool MayBreakAfter(char32_t letter) {
    bool isKorean = (letter >= 0xAC00 && letter <= 0xD7A3) || (letter >= 0x3130 && letter <= 0x318F);
    return letter >= 0x2E80 && !isKorean;
}

// What belongs to the letter before it: small kana, signs that end or lengthen, and closing brackets.
bool MayBeginLine(char32_t letter) {
    constexpr std::u32string_view bound =
        U"ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶー、。，．！？」』）】〕〉》］｝";
    return bound.find(letter) == std::u32string_view::npos;
}

bool IsKana(char32_t letter) { return letter >= 0x3040 && letter <= 0x30FF; }

// Japanese words are told by their letters: foreign ones and those of Chinese origin begin one, and what
// bends them or follows them belongs to it, up to a の that joins it to the next. Numbers belong to the name
// before them. Signs that end a part of a sentence, and brackets, part them, too.
bool StartsJapaneseWord(char32_t earlier, char32_t before, char32_t letter) {
    enum Kind { Other, Hiragana, Katakana, Kanji };
    auto kindOf = [](char32_t one) {
        if (one == 0x30FB) return Other;  // a dot between names
        if (IsKana(one)) return one < 0x30A0 ? Hiragana : Katakana;
        return (one >= 0x4E00 && one <= 0x9FFF) || one == 0x3005 ? Kanji : Other;
    };
    constexpr std::u32string_view ends = U"、。！？」）", begins = U"「（";
    if (ends.find(before) != ends.npos || begins.find(letter) != begins.npos) return true;
    Kind last = kindOf(before), next = kindOf(letter);
    if (letter < 128 && std::isalnum(int(letter)))
        return last == Hiragana || (last != Other && !std::isdigit(int(letter)));
    if (next == Hiragana) {
        constexpr std::u32string_view particles = U"はにでもがをみ";  // のは, のに …
        return before == U'の' && kindOf(earlier) >= Katakana && particles.find(letter) == particles.npos;
    }
    return next != Other && last != Other && last != next;
}

// Several emoji can make one picture together: a family, or the two letters of a flag. No font here draws
// them, so the first one stands for all, and for letters a plain flag.
class EmojiGroups {
  public:
    char32_t Shown(char32_t letter) {
        constexpr char32_t joiner = 0x200D, flag = 0x1F3F3;
        bool isJoined = std::exchange(_last, letter) == joiner && letter >= 0x2000;
        bool isFlagLetter = letter >= 0x1F1E6 && letter <= 0x1F1FF;
        _isHalfFlag = isFlagLetter && !_isHalfFlag;
        if (isJoined || (isFlagLetter && !_isHalfFlag)) return joiner;
        return isFlagLetter ? flag : letter;
    }

  private:
    char32_t _last = 0;
    bool _isHalfFlag = false;
};

class Typesetter {
  public:
    // With whole Japanese words a line only ends within one that is longer than the line.
    Typesetter(std::string_view text, const TextStyle& style, int fontSize, bool keepsJapaneseWords = false)
        : _text(text),
          _style(style),
          _regular(Font::Get(fontSize)),
          _bold(Font::Get(fontSize, true)),
          _keepsWords(keepsJapaneseWords) {
        _layout.FontSize = fontSize;
        _layout.LineHeight = std::round(float(fontSize) * 1.3f) + style.LineSpacing;
        _isBold = style.IsBold;
        _wrapWidth = style.Overflow == TextOverflow::ResizeFreely ? 0 : style.Width;
        _maxLines = style.MaxLines;
        if (style.Overflow == TextOverflow::ClampContent && style.Height > 0) {
            float further = (style.Height - float(fontSize)) / std::max(1.0f, _layout.LineHeight);
            int fitting = 1 + std::max(0, int(further));
            _maxLines = _maxLines > 0 ? std::min(_maxLines, fitting) : fitting;
        }
    }

    TextLayout Run() {
        size_t at = 0;
        while (at < _text.size() && !_layout.IsCut) {
            if (_style.UseMarkup) {
                if (std::optional<Code> code = ReadCode(_text.substr(at))) {
                    at += code->Length;
                    Apply(*code);
                    continue;
                }
            }
            size_t from = at;
            std::string_view rest = _text.substr(at);
            char32_t letter = TakeCharacter(rest);
            at = _text.size() - rest.size();
            if (letter == '\r') continue;
            if (letter == '\n') {
                EndLine(_layout.Letters.size(), from, at);
            } else {
                Put(_emoji.Shown(letter), from, at);
            }
        }
        if (!_layout.IsCut) EndLine(_layout.Letters.size(), _text.size(), _text.size());
        if (_layout.IsCut && _style.UseEllipsis) AddEllipsis();
        Measure();
        return std::move(_layout);
    }

  private:
    void Apply(const Code& code) {
        switch (code.What) {
            case Code::Color:
                _layout.Colors.push_back(code.Value);
                _colors.push_back(
                    uint16_t(std::min<size_t>(_layout.Colors.size() - 1, TextLayout::OwnColor - 1)));
                break;
            case Code::Back:
                if (!_colors.empty()) _colors.pop_back();
                break;
            case Code::Bold: _isBold = true; break;
            case Code::Plain: _isBold = _style.IsBold; break;
        }
    }

    float Advance(char32_t letter, bool isBold) const {
        return (isBold ? _bold : _regular).Of(letter).Advance + _style.LetterSpacing;
    }

    void Put(char32_t letter, size_t from, size_t to) {
        constexpr char32_t mayBreakHere = 0x200B;  // between two foreign words written as one
        size_t count = _layout.Letters.size();
        if (letter == mayBreakHere) {
            _break = {count, count, from, to};
            return;
        }
        float advance = Advance(letter, _isBold);
        if (!MayBeginLine(letter) && _break.NextStart == count) _break = _earlierBreak;
        if (_keepsWords && count > _first && MayBeginLine(letter) &&
            StartsJapaneseWord(count > _first + 1 ? _layout.Letters[count - 2].Code : 0,
                               _layout.Letters.back().Code, letter))
            _break = {count, count, from, from};
        if (_wrapWidth > 0 && _pen + advance - _style.LetterSpacing > _wrapWidth &&
            _layout.Letters.size() > _first) {
            if (letter == ' ') {  // the space itself becomes the break
                EndLine(_layout.Letters.size(), from, to);
                return;
            }
            Wrap(letter, from);
            if (_layout.IsCut) return;
        }
        _layout.Letters.push_back(
            {letter, _pen, _colors.empty() ? TextLayout::OwnColor : _colors.back(), _isBold});
        _sources.push_back(uint32_t(from));
        _pen += advance;
        if (letter == 0x93F) PutShortIFirst();
        if (letter == ' ') {
            _break = {_layout.Letters.size() - 1, _layout.Letters.size(), from, to};
        } else if (!_keepsWords && MayBreakAfter(letter)) {
            _earlierBreak = _break;
            _break = {_layout.Letters.size(), _layout.Letters.size(), to, to};
        }
    }

    // Hindi writes a short i before the consonants after which it is spoken.
    void PutShortIFirst() {
        constexpr char32_t joiner = 0x94D;
        auto& letters = _layout.Letters;
        size_t last = letters.size() - 1, first = last;
        if (first > _first && letters[first - 1].Code >= 0x915 && letters[first - 1].Code <= 0x939) first--;
        while (first > _first + 1 && letters[first - 1].Code == joiner) first -= 2;
        float x = letters[first].X;
        std::rotate(letters.begin() + ptrdiff_t(first), letters.begin() + ptrdiff_t(last), letters.end());
        for (size_t i = first; i <= last; i++) {
            letters[i].X = x;
            x += Advance(letters[i].Code, letters[i].IsBold);
        }
    }

    // Ends the line at the last place where it may end, and takes what stands behind it to the next one.
    void Wrap(char32_t next, size_t from) {
        size_t count = _layout.Letters.size();
        bool mayEndHere = !_keepsWords && MayBreakAfter(next) && MayBeginLine(next);
        if (_break.LineEnd <= _first || mayEndHere) {
            _layout.BreaksWord |= !mayEndHere;
            _break = {count, count, from, from};
        }
        Break at = _break;
        if (!EndLine(at.LineEnd, at.TextEnd, at.TextNext)) return;
        _layout.Letters.erase(_layout.Letters.begin() + at.LineEnd, _layout.Letters.begin() + at.NextStart);
        _sources.erase(_sources.begin() + at.LineEnd, _sources.begin() + at.NextStart);
        if (at.LineEnd == _layout.Letters.size()) return;
        float shift = _layout.Letters[at.LineEnd].X;
        for (size_t i = at.LineEnd; i < _layout.Letters.size(); i++) _layout.Letters[i].X -= shift;
        const TextLayout::Letter& last = _layout.Letters.back();
        _pen = last.X + Advance(last.Code, last.IsBold);
    }

    // False when there is no room for a further line: then the rest of the text is cut.
    bool EndLine(size_t end, size_t textEnd, size_t textNext) {
        float width = 0;
        if (end > _first) {
            const TextLayout::Letter& last = _layout.Letters[end - 1];
            width = last.X + Advance(last.Code, last.IsBold) - _style.LetterSpacing;
        }
        _layout.Lines.push_back(
            {uint32_t(_first), uint32_t(end - _first), uint32_t(_textFrom), uint32_t(textEnd), width});
        _first = end;
        _textFrom = textNext;
        _pen = 0;
        _break = _earlierBreak = {};
        bool isLast = _maxLines > 0 && int(_layout.Lines.size()) >= _maxLines;
        if (isLast && textNext < _text.size()) {
            _layout.IsCut = true;
            _layout.Letters.resize(end);
            _sources.resize(end);
        }
        return !_layout.IsCut;
    }

    void AddEllipsis() {
        TextLayout::Line& line = _layout.Lines.back();
        float dot = Advance('.', _isBold);
        float room = _wrapWidth > 0 ? _wrapWidth - 3 * dot : line.Width;
        while (line.Count > 0 && line.Width > room) {
            line.Count--;
            line.Width = _layout.Letters.back().X;
            line.TextTo = _sources.back();
            _layout.Letters.pop_back();
            _sources.pop_back();
        }
        uint16_t color = line.Count > 0 ? _layout.Letters.back().Color : TextLayout::OwnColor;
        for (int i = 0; i < 3; i++, line.Count++, line.Width += dot) {
            _layout.Letters.push_back({'.', line.Width, color, _isBold});
        }
        _layout.HasEllipsis = true;
    }

    void Measure() {
        for (const TextLayout::Line& line : _layout.Lines)
            _layout.Width = std::max(_layout.Width, line.Width);
        // The last line needs no room below it.
        _layout.Height = float(_layout.Lines.size() - 1) * _layout.LineHeight + float(_layout.FontSize);
        if (_layout.Letters.empty() && _layout.Lines.size() == 1) _layout.Height = 0;
    }

    struct Break {
        size_t LineEnd = 0, NextStart = 0;  // letters: a space between them goes
        size_t TextEnd = 0, TextNext = 0;   // bytes
    };

    std::string_view _text;
    const TextStyle& _style;
    Font& _regular;
    Font& _bold;
    bool _keepsWords;
    float _wrapWidth;
    int _maxLines;

    TextLayout _layout;
    std::vector<uint32_t> _sources;  // where each letter stands in the text
    std::vector<uint16_t> _colors;
    EmojiGroups _emoji;
    bool _isBold;
    float _pen = 0;
    size_t _first = 0, _textFrom = 0;  // of the line that is being filled
    Break _break, _earlierBreak;       // the last places where the line may end
};

bool HasKana(const TextLayout& layout) {
    return std::ranges::any_of(layout.Letters,
                               [](const TextLayout::Letter& one) { return IsKana(one.Code); });
}

// Whole words where there is room for the lines that they take.
TextLayout SetText(std::string_view text, const TextStyle& style, int fontSize) {
    TextLayout layout = Typesetter(text, style, fontSize).Run();
    if (layout.Lines.size() < 2 || layout.IsCut || !HasKana(layout)) return layout;
    TextLayout whole = Typesetter(text, style, fontSize, true).Run();
    bool hasRoom = whole.Lines.size() == layout.Lines.size() ||
                   style.Overflow == TextOverflow::ResizeHeight || whole.Height <= style.Height;
    if (!whole.IsCut && !whole.BreaksWord && hasRoom) return whole;
    layout.BreaksWord = true;
    return layout;
}

bool Fits(const TextLayout& layout, const TextStyle& style) {
    return !layout.IsCut && (style.Width <= 0 || layout.Width <= style.Width) &&
           (style.Height <= 0 || layout.Height <= style.Height);
}

}  // namespace

TextLayout LayOutText(std::string_view text, const TextStyle& style) {
    int size = std::clamp(style.FontSize, 1, Font::MaxSize);
    TextLayout layout = SetText(text, style, size);
    if (style.Overflow != TextOverflow::ShrinkContent || (Fits(layout, style) && !layout.BreaksWord))
        return layout;
    int smallest = (size * 3 + 3) / 4;
    auto largest = [&](auto isGood) {
        int good = smallest - 1, tooLarge = size;
        while (tooLarge - good > 1) {
            int middle = (good + tooLarge) / 2;
            (isGood(middle) ? good : tooLarge) = middle;
        }
        return good;
    };
    int whole = largest([&](int smaller) {
        TextLayout tried = SetText(text, style, smaller);
        return Fits(tried, style) && !tried.BreaksWord;
    });
    if (whole >= smallest) return SetText(text, style, whole);
    if (Fits(layout, style)) return layout;
    int fits = largest([&](int smaller) { return Fits(Typesetter(text, style, smaller).Run(), style); });
    if (fits >= smallest) return SetText(text, style, fits);
    TextStyle cut = style;
    cut.Overflow = TextOverflow::ClampContent;
    cut.UseEllipsis = true;
    return Typesetter(text, cut, smallest).Run();
}

std::string TextLayout::Shown(std::string_view text) const {
    std::string shown;
    for (const Line& line : Lines) {
        if (!shown.empty() || &line != &Lines.front()) shown += '\n';
        shown += text.substr(line.TextFrom, line.TextTo - line.TextFrom);
    }
    if (HasEllipsis) shown += "...";
    return shown;
}

std::string StripMarkup(std::string_view text) {
    std::string plain;
    for (size_t at = 0; at < text.size();) {
        if (std::optional<Code> code = ReadCode(text.substr(at))) {
            at += code->Length;
        } else {
            plain += text[at++];
        }
    }
    return plain;
}

}  // namespace engine
