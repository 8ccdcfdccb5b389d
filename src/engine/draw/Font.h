// The letters of the program's typeface: their measures and their shapes, one atlas for each size. Signs of
// the icon font and colour emoji may stand among them.
//
// Measures depend on nothing but the font file, so a text is as wide without a display as with one. A letter
// is drawn once, when it is first asked for, and kept as long as the program lives.
#pragma once
#include <array>
#include <cstdint>
#include <deque>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

namespace engine {

struct Glyph {
    int16_t Left = 0, Top = 0;  // from the pen to the upper left corner of the shape, upwards
    int16_t Width = 0, Height = 0;
    float Advance = 0;                  // grows evenly with the size, so that texts keep their proportions
    const uint8_t* Coverage = nullptr;  // 0 to 255, row by row
    bool IsEmoji = false;               // a coloured picture, which has no shape here
    const Glyph* Shifted = nullptr;     // of small letters: one, two and three quarters of a pixel further
};

class Font {
  public:
    static constexpr int MaxSize = 200;
    // Small letters stand on quarters of a pixel: on whole ones the gaps between words get lost.
    static constexpr int LargestWithQuarters = 24;
    // Of the font size: small letters stand in the middle of their line
    static constexpr float Ascent = 0.93f;

    // Sizes beyond the limits are cut to them.
    static Font& Get(int size, bool bold = false);
    static Font& Signs(int size);  // the icon font

    int Size() const { return _size; }
    bool HasQuarters() const { return _size <= LargestWithQuarters; }
    const Glyph& Of(char32_t letter, int quarter = 0) {
        const Glyph& glyph = letter < _latin.size() && _latin[letter] ? *_latin[letter] : Find(letter);
        return quarter > 0 && glyph.Shifted ? glyph.Shifted[quarter - 1] : glyph;
    }
    // The shape grown by so many pixels
    const Glyph& OutlineOf(char32_t letter, int pixels, int quarter = 0);

    class Typeface;
    struct Shape;
    Font(Typeface& typeface, int size) : _typeface(typeface), _size(size) {}

  private:
    const Glyph& Find(char32_t letter);
    Glyph Keep(const Shape& shape);
    uint8_t* Allocate(size_t bytes);

    Typeface& _typeface;
    int _size;
    std::array<const Glyph*, 256> _latin{};
    std::unordered_map<uint64_t, Glyph> _glyphs;  // by letter, outline and quarter; never walked
    std::deque<std::array<Glyph, 3>> _shifted;
    std::vector<std::unique_ptr<uint8_t[]>> _pages;
    uint8_t* _next = nullptr;  // the free rest of the last page
    size_t _left = 0;
};

}  // namespace engine
