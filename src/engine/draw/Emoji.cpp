/*
 * Draws emoji from a colour font, recolours them and scales them down. Emoji::Picture keeps two
 * maps: the whole picture of each emoji with its colour settings, and the result for each size
 * made from that. The font is thus asked and the hue turned once, however many sizes follow. What
 * can't be drawn is kept as an empty pointer, so it isn't tried again either.
 */
#include "engine/draw/Emoji.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <cmath>
#include <map>

#include "core/common/Log.h"
#include "engine/draw/Texture.h"

namespace engine {

static const char* const fontFile = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";

namespace {

// The font has its pictures in one size.
class EmojiFont {
  public:
    EmojiFont() {
        // SDL_ttf counts these calls; each needs its TTF_Quit, which comes after the font is
        // closed.
        TTF_Init();
        _font = TTF_OpenFont(fontFile, Emoji::MaxSize);
        if (!_font)
            Log::Once(LogLevel::Warning, std::string("font ") + fontFile + " is missing: " + TTF_GetError());
    }
    ~EmojiFont() {
        if (_font) TTF_CloseFont(_font);
        TTF_Quit();
    }
    EmojiFont(const EmojiFont&) = delete;

    std::shared_ptr<Texture> Draw(char32_t code) const {
        if (!_font || !TTF_GlyphIsProvided32(_font, code)) return nullptr;
        SDL_Surface* surface = TTF_RenderGlyph32_Blended(_font, code, {255, 255, 255, 255});
        if (!surface) return nullptr;
        auto picture = std::make_shared<Texture>(surface->w, surface->h);
        // SDL renders colours that are not multiplied by the opacity, while those of a Texture
        // are.
        SDL_PremultiplyAlpha(surface->w, surface->h, surface->format->format, surface->pixels, surface->pitch,
                             SDL_PIXELFORMAT_ARGB8888, picture->Pixels(), surface->w * 4);
        SDL_FreeSurface(surface);
        return picture;
    }

  private:
    TTF_Font* _font;
};

// Turned about the grey axis, so that it stays as bright as it is.
Color TurnHue(Color color, float degrees) {
    float c = std::cos(degrees * 0.017453293f), s = std::sin(degrees * 0.017453293f);
    // Each new channel is a weighted sum of the old three. At 0 degrees c = 1 and s = 0, so red
    // gets the weights 0.213 + 0.787, 0.715 - 0.715 and 0.072 - 0.072: it stays as it was. The
    // weights in along and across add up to 0, so greys don't change at any angle. Strong colours
    // can leave the range, hence the clamp.
    auto part = [&](Color own, Color along, Color across) {
        Color by = own + along * c + across * s;
        return std::clamp(color.r * by.r + color.g * by.g + color.b * by.b, 0.0f, 1.0f);
    };
    constexpr Color Brightness{0.213f, 0.715f, 0.072f};
    return {part(Brightness, {0.787f, -0.715f, -0.072f}, {-0.213f, -0.715f, 0.928f}),
            part(Brightness, {-0.213f, 0.285f, -0.072f}, {0.143f, 0.140f, -0.283f}),
            part(Brightness, {-0.213f, -0.715f, 0.928f}, {-0.787f, 0.715f, 0.072f}), color.a};
}

void Recolor(Texture& picture, const Emoji& emoji) {
    // Spares the unchanged ones the way through Color and back.
    if (emoji.HueTurn == 0 && !emoji.IsGrey) return;
    for (int i = 0; i < picture.Width() * picture.Height(); i++) {
        Color color = Texture::ToColor(picture.Pixels()[i]);
        if (emoji.HueTurn != 0) color = TurnHue(color, float(emoji.HueTurn));
        if (emoji.IsGrey) color = color.ToGrey();
        picture.Pixels()[i] = Texture::ToPixel(color);
    }
}

// Each pixel is the mean of those that it covers.
std::shared_ptr<Texture> Shrink(const Texture& from, int width, int height) {
    auto to = std::make_shared<Texture>(width, height);
    float stepX = float(from.Width()) / float(width), stepY = float(from.Height()) / float(height);
    for (int y = 0; y < height; y++) {
        for (int x = 0; x < width; x++) {
            // The area of the source under this pixel, with fractions. From 5 columns to 2 a step
            // is 2.5: the first pixel takes columns 0 and 1 whole and half of column 2.
            float left = float(x) * stepX, top = float(y) * stepY, right = left + stepX, bottom = top + stepY;
            float sums[4] = {};
            for (int row = int(top); row < std::min(from.Height(), int(std::ceil(bottom))); row++) {
                float high = std::min(bottom, float(row + 1)) - std::max(top, float(row));
                for (int column = int(left); column < std::min(from.Width(), int(std::ceil(right)));
                     column++) {
                    float part = high * (std::min(right, float(column + 1)) - std::max(left, float(column)));
                    Texture::Pixel pixel = from.Row(row)[column];
                    // All four bytes are averaged alike. As colours are multiplied by the opacity,
                    // transparent pixels add no colour to the edges.
                    for (int i = 0; i < 4; i++) sums[i] += part * float(pixel >> (8 * i) & 255);
                }
            }
            Texture::Pixel mean = 0;
            for (int i = 0; i < 4; i++)
                mean |= uint32_t(std::min(sums[i] / (stepX * stepY) + 0.5f, 255.0f)) << (8 * i);
            to->Row(y)[x] = mean;
        }
    }
    return to;
}

struct KeptEmoji {
    EmojiFont Font;
    std::map<Emoji, std::shared_ptr<Texture>> Whole;
    std::map<std::pair<Emoji, int>, std::shared_ptr<Texture>> Sizes;
};

}  // namespace

std::shared_ptr<const Texture> Emoji::Picture(int size) const {
    // As letters, they never change, and outlive programs that are built and dropped.
    static KeptEmoji kept;
    // Before the lookup, so that all sizes above the largest share one entry.
    size = std::clamp(size, 1, MaxSize);
    auto [entry, isNew] = kept.Sizes.try_emplace({*this, size});
    if (!isNew) return entry->second;
    auto [whole, isFirst] = kept.Whole.try_emplace(*this);
    if (isFirst) {
        whole->second = kept.Font.Draw(Code);
        if (whole->second) Recolor(*whole->second, *this);
    }
    if (whole->second && size < MaxSize) {
        auto scaled = [&](int length) {
            // Lengths keep their proportion to the font's size: a picture 136 wide becomes 136 *
            // 20 / 109 = 24.95, so 25, at size 20. At least one pixel is left.
            return std::max(1, int(std::lround(float(length * size) / MaxSize)));
        };
        entry->second =
            Shrink(*whole->second, scaled(whole->second->Width()), scaled(whole->second->Height()));
    } else {
        // At the full size both maps share one texture; without a picture this stores the empty
        // pointer.
        entry->second = whole->second;
    }
    return entry->second;
}

}  // namespace engine
