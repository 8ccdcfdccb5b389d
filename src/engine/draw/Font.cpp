/*
 * Turns letters into bitmaps of coverage and keeps them. A Typeface opens the font files and owns
 * a Font for each size; when a letter is first wanted, Find gets its Shape from there and copies
 * it into the Font's own pages as a Glyph. Small sizes are rendered four times as wide and
 * narrowed to four positions, a quarter of a pixel apart. OutlineOf derives its glyphs from these.
 * Glyphs hold bare pointers into the pages, so a page must stay in place as long as they are used.
 */
#include "engine/draw/Font.h"

#include <SDL_ttf.h>

#include <algorithm>

#include "core/common/Log.h"
#include "engine/draw/Emoji.h"

namespace engine {

// A letter on its way from the font file to a Glyph. Coverage has Width * Height bytes, row by row
// from the top. Left runs from the pen to the first column, Top from the baseline up to the first
// row. While the shape is wide, Left and Width count quarters of a pixel, but Top, Height and
// Advance whole ones.
struct Font::Shape {
    int Left = 0, Top = 0, Width = 0, Height = 0;
    float Advance = 0;
    std::vector<uint8_t> Coverage;
    bool IsEmoji = false;
    bool IsWide = false;  // four times: small letters can stand on quarters of a pixel

    // In its own width, so many quarters further right.
    Shape Narrowed(int quarter) const;
};

namespace {

constexpr size_t PageSize = 1 << 16;

constexpr const char* SignFile =
    "/usr/share/fonts/truetype/materialdesignicons-webfont/materialdesignicons-webfont.ttf";

// The first that has a letter draws it. The last two have those of names and chats from all over the world,
// but no colours for emoji.
constexpr const char* LastFile = "/usr/share/fonts/truetype/freefont/FreeSerif.ttf";
// From this place in the list on, a letter that also exists as an emoji becomes the emoji. The
// files before it win over emoji.
constexpr size_t FirstWithoutColours = 2;
const std::vector<std::string> regularFiles = {"/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc",
                                               SignFile, "/usr/share/fonts/truetype/freefont/FreeSans.ttf",
                                               LastFile};
const std::vector<std::string> boldFiles = {"/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc", SignFile,
                                            "/usr/share/fonts/truetype/freefont/FreeSansBold.ttf", LastFile};
const std::vector<std::string> signFiles = {SignFile};

// Advances are read at this size: at small ones they are rounded.
constexpr int MeasuredSize = 128;

constexpr char32_t FirstEmoji = 0x1F000;

// Say how the emoji before them is meant, and are none themselves.
bool IsEmojiMark(char32_t letter) {
    return letter == 0xFE0F || letter == 0x200D || (letter >= 0x1F3FB && letter <= 0x1F3FF) ||
           (letter >= 0xE0020 && letter <= 0xE007F);
}

// Their letters change with their neighbours, which no font here can do.
bool IsArabic(char32_t letter) {
    return (letter >= 0x600 && letter <= 0x77F) || (letter >= 0x8A0 && letter <= 0x8FF) ||
           (letter >= 0xFB50 && letter <= 0xFDFF) || (letter >= 0xFE70 && letter <= 0xFEFE);
}

// Stands for a letter that no font file has.
Font::Shape EmptyBox(int size) {
    // At size 24 this is a frame of 12 x 18 pixels, 2 to the right of the pen, with an advance of
    // 14.4.
    Font::Shape box{size / 12, size * 3 / 4, size / 2, size * 3 / 4, float(size) * 0.6f, {}};
    box.Coverage.assign(size_t(box.Width) * box.Height, 0);
    for (int y = 0; y < box.Height; y++) {
        for (int x = 0; x < box.Width; x++) {
            bool isEdge = x == 0 || y == 0 || x == box.Width - 1 || y == box.Height - 1;
            if (isEdge) box.Coverage[size_t(y) * box.Width + x] = 160;
        }
    }
    return box;
}

// The part of a drawn letter that is not empty. Where it lies the measures of the font tell.
Font::Shape CutOut(const SDL_Surface& surface) {
    // The letter is rendered in white, so its opacity alone, the fourth byte of a pixel, is the
    // coverage. Rows are pitch bytes apart, which may be more than the width needs.
    auto coverage = [&](int x, int y) {
        return static_cast<const uint8_t*>(surface.pixels)[size_t(y) * surface.pitch + size_t(x) * 4 + 3];
    };
    int left = surface.w, right = 0, top = surface.h, bottom = 0;
    for (int y = 0; y < surface.h; y++) {
        for (int x = 0; x < surface.w; x++) {
            if (coverage(x, y) == 0) continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = std::max(bottom, y + 1);
        }
    }
    Font::Shape shape;
    // For a surface without any ink, such as that of a space, the bounds are still crossed; the
    // size becomes 0 and the loops below don't run.
    shape.Width = std::max(0, right - left), shape.Height = std::max(0, bottom - top);
    for (int y = top; y < bottom; y++) {
        for (int x = left; x < right; x++) shape.Coverage.push_back(coverage(x, y));
    }
    return shape;
}

}  // namespace

// Adds up four columns for each pixel. Left 5, Width 6 and quarter 1 give first = 6 and last = 12:
// the result starts at pixel 1 and is 2 wide. Its first pixel gets only columns 0 and 1, as its
// left half lies before the letter, the second gets columns 2 to 5.
Font::Shape Font::Shape::Narrowed(int quarter) const {
    Shape narrow = *this;
    int first = Left + quarter, last = first + Width;
    // Shifting rounds down for negative values too, where a division would round towards 0 and
    // move letters that start left of the pen.
    narrow.Left = first >> 2;
    narrow.Width = Width > 0 ? ((last + 3) >> 2) - narrow.Left : 0;
    narrow.Coverage.assign(size_t(narrow.Width) * Height, 0);
    for (int y = 0; y < Height; y++) {
        for (int x = 0; x < narrow.Width; x++) {
            int from = (narrow.Left + x) * 4 - first, sum = 0;
            for (int column = std::max(from, 0); column < std::min(from + 4, Width); column++)
                sum += Coverage[size_t(y) * Width + column];
            narrow.Coverage[size_t(y) * narrow.Width + x] = uint8_t((sum + 2) / 4);
        }
    }
    return narrow;
}

// The files of one style in order of preference, and the Fonts made from them. Each file is open
// twice: one handle changes its size with the letters drawn, the other stays at MeasuredSize for
// the advances. A file that can't be opened is left out and the next ones fill in.
class Font::Typeface {
  public:
    explicit Typeface(const std::vector<std::string>& paths) {
        TTF_Init();
        for (const std::string& path : paths) {
            TTF_Font* file = TTF_OpenFont(path.c_str(), 16);
            if (!file) {
                Log::Once(LogLevel::Warning, "font " + path + " is missing: " + TTF_GetError());
                continue;
            }
            TTF_SetFontHinting(file, TTF_HINTING_LIGHT);
            _files.push_back({file, TTF_OpenFont(path.c_str(), MeasuredSize)});
        }
    }
    ~Typeface() {
        for (File& file : _files) {
            TTF_CloseFont(file.Drawn);
            TTF_CloseFont(file.Measured);
        }
        TTF_Quit();
    }
    Typeface(const Typeface&) = delete;

    // The size is used as the index, so callers must clamp it to 0 to MaxSize first.
    Font& Of(int size) {
        std::unique_ptr<Font>& font = _sizes[size];
        if (!font) font = std::make_unique<Font>(*this, size);
        return *font;
    }

    // Tries the files in order, then the emoji, then falls back to an empty box. Marks and Arabic
    // letters give an empty shape without advance, so they leave no trace in a line.
    Shape Draw(char32_t letter, int size) {
        if (IsEmojiMark(letter) || IsArabic(letter)) return {};
        const bool isWide = size <= LargestWithQuarters;
        for (size_t i = 0; i < _files.size(); i++) {
            if (letter >= FirstEmoji || (i >= FirstWithoutColours && Emoji{letter}.Picture(size))) break;
            File& file = _files[i];
            if (!TTF_GlyphIsProvided32(file.Drawn, letter)) continue;
            // 288 against 72 dots per inch makes the letters four times as wide at the same
            // height. Width depends on the size alone, so comparing sizes is enough to know
            // whether the handle is already set.
            if (file.Size != size) TTF_SetFontSizeDPI(file.Drawn, file.Size = size, isWide ? 288 : 72, 72);
            int left = 0, top = 0, advance = 0;
            if (TTF_GlyphMetrics32(file.Drawn, letter, &left, nullptr, nullptr, &top, nullptr) != 0) continue;
            TTF_GlyphMetrics32(file.Measured, letter, nullptr, nullptr, nullptr, nullptr, &advance);
            Shape shape;
            if (SDL_Surface* surface = TTF_RenderGlyph32_Blended(file.Drawn, letter, {255, 255, 255, 255})) {
                shape = CutOut(*surface);
                SDL_FreeSurface(surface);
            }
            shape.Left = left, shape.Top = top, shape.IsWide = isWide;
            // An advance of 70 at size 128 becomes 70 * 20 / 128 = 10.94 at size 20, where the
            // font itself would give a whole number. It is set even if rendering failed, so the
            // following letters keep their places.
            shape.Advance = float(advance) * float(size) / MeasuredSize;
            return shape;
        }
        // Control characters, such as a line break, must not show up as boxes.
        if (letter < 32) return {};
        if (std::shared_ptr<const Texture> picture = Emoji{letter}.Picture(size)) {
            // Only a placeholder of one empty pixel: IsEmoji tells that the picture has to come
            // from Emoji. The width of 1 keeps it from counting as a letter without ink.
            return {
                .Width = 1, .Height = 1, .Advance = float(size) * 1.25f, .Coverage = {0}, .IsEmoji = true};
        }
        return EmptyBox(size);
    }

  private:
    struct File {
        TTF_Font *Drawn, *Measured;
        int Size = 0;  // of the letters drawn last
    };
    std::vector<File> _files;
    std::array<std::unique_ptr<Font>, Font::MaxSize + 1> _sizes;
};

Font& Font::Get(int size, bool bold) {
    // What a letter looks like never changes, so the shapes outlive programs that are built and dropped.
    static Typeface typefaces[] = {Typeface(regularFiles), Typeface(boldFiles)};
    // False and true pick the first and the second typeface.
    return typefaces[bold].Of(std::clamp(size, 1, MaxSize));
}

Font& Font::Signs(int size) {
    static Typeface signs(signFiles);
    return signs.Of(std::clamp(size, 1, MaxSize));
}

// Hands out pieces of large pages one after the other. If a piece doesn't fit, a new page is begun
// and the rest of the old one stays unused: with 100 bytes left, a request for 300 opens a page of
// 65536. A larger request gets a page of exactly its size. Pieces are not given back one by one.
uint8_t* Font::Allocate(size_t bytes) {
    if (bytes > _left) {
        _left = std::max(bytes, PageSize);
        _pages.push_back(std::make_unique<uint8_t[]>(_left));
        _next = _pages.back().get();
    }
    _left -= bytes;
    return std::exchange(_next, _next + bytes);
}

// Expects a shape in whole pixels: a wide one has to go through Narrowed first, as a Glyph does
// not say that its columns are quarters.
Glyph Font::Keep(const Shape& shape) {
    uint8_t* coverage = Allocate(shape.Coverage.size());
    std::copy(shape.Coverage.begin(), shape.Coverage.end(), coverage);
    return {int16_t(shape.Left), int16_t(shape.Top), int16_t(shape.Width), int16_t(shape.Height),
            shape.Advance,       coverage,           shape.IsEmoji};
}

// The entry is made before the letter is drawn, so each letter is drawn once, even if nothing
// comes of it. _latin and Shifted keep addresses of elements, so _glyphs and _shifted must not
// move theirs when they grow.
const Glyph& Font::Find(char32_t letter) {
    auto [entry, isNew] = _glyphs.try_emplace(letter);
    Glyph& glyph = entry->second;
    if (isNew) {
        Shape shape = _typeface.Draw(letter, _size);
        glyph = Keep(shape.IsWide ? shape.Narrowed(0) : shape);
        // The unshifted form is the glyph itself, the other three lie in Shifted. Letters without
        // ink need none.
        if (shape.IsWide && shape.Width > 0) {
            std::array<Glyph, 3>& shifted = _shifted.emplace_back();
            for (int i = 0; i < 3; i++) shifted[size_t(i)] = Keep(shape.Narrowed(i + 1));
            glyph.Shifted = shifted.data();
        }
        if (letter < _latin.size()) _latin[letter] = &glyph;
    }
    return glyph;
}

// Stamps the letter at every offset within a round brush and keeps the strongest coverage. The
// result includes the letter's own area, not just a rim around it.
const Glyph& Font::OutlineOf(char32_t letter, int pixels, int quarter) {
    const Glyph& inner = Of(letter, quarter);
    // Outlines share the map with the letters: the letter takes the lower 32 bits, the thickness
    // the next 8, the quarter those above. A thickness of 256 or more would run into the quarter.
    auto [entry, isNew] = _glyphs.try_emplace(uint64_t(quarter) << 40 | uint64_t(pixels) << 32 | letter);
    Glyph& glyph = entry->second;
    if (!isNew || inner.Width == 0 || inner.IsEmoji) return glyph;
    // Grows by the thickness on each side: with 2 pixels, a letter of 10 x 14 becomes 14 x 18 and
    // starts 2 further left and 2 higher.
    glyph = {int16_t(inner.Left - pixels),
             int16_t(inner.Top + pixels),
             int16_t(inner.Width + 2 * pixels),
             int16_t(inner.Height + 2 * pixels),
             inner.Advance,
             nullptr};
    uint8_t* coverage = Allocate(size_t(glyph.Width) * glyph.Height);
    std::fill_n(coverage, size_t(glyph.Width) * glyph.Height, 0);
    glyph.Coverage = coverage;
    for (int dy = -pixels; dy <= pixels; dy++) {
        for (int dx = -pixels; dx <= pixels; dx++) {
            // Towards its corners the brush fades out, which makes them round.
            float reach = float(pixels + 1) - std::sqrt(float(dx * dx + dy * dy));
            if (reach <= 0) continue;
            // In 256ths, so that full strength leaves 255 unchanged after the shift by 8. With 2
            // pixels, the offset (2, 0) has a reach of 1 and counts fully, while (2, 2) has 3 -
            // 2.83 = 0.17 and gives 43.
            uint32_t part = uint32_t(std::min(reach, 1.0f) * 256);
            for (int y = 0; y < inner.Height; y++) {
                const uint8_t* from = inner.Coverage + size_t(y) * inner.Width;
                uint8_t* to = coverage + size_t(y + pixels + dy) * glyph.Width + pixels + dx;
                // The maximum and not the sum: overlapping stamps would otherwise overflow the
                // byte and harden the soft edges.
                for (int x = 0; x < inner.Width; x++) to[x] = std::max(to[x], uint8_t(from[x] * part >> 8));
            }
        }
    }
    return glyph;
}

}  // namespace engine
