/*
 * Holds pictures as premultiplied 32-bit pixels and converts them to and from files and colours.
 * Decode and Load meet in FromSurface, which has SDL bring the file's format to ARGB and then
 * multiply by the opacity; SavePng undoes that multiplication. A texture made of a Drawing starts
 * with an empty pixel vector, and the first access through Drawn() fills it, so pixel code has to
 * go through Row, Pixels or Drawn. Row checks nothing, which is why the block and single-pixel
 * methods call CheckBlock first.
 */
#include "engine/draw/Texture.h"

#include <SDL_image.h>

#include <algorithm>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/draw/Drawing.h"

namespace engine {

static uint32_t ToByte(float part) { return uint32_t(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); }

// Half-opaque red {1, 0, 0, 0.5} becomes 0x80800000: 0.5 * 255 + 0.5 is 128 for the opacity and
// for the red. Parts above 1 are cut before they are multiplied, so no colour byte exceeds the
// opacity byte.
Texture::Pixel Texture::ToPixel(Color color) {
    float a = std::clamp(color.a, 0.0f, 1.0f);
    return ToByte(a) << 24 | ToByte(std::min(color.r, 1.0f) * a) << 16 |
           ToByte(std::min(color.g, 1.0f) * a) << 8 | ToByte(std::min(color.b, 1.0f) * a);
}

Color Texture::ToColor(Pixel pixel) {
    // Dividing by the opacity byte undoes the multiplication: 0x80800000 gives red 128 / 128 = 1
    // and opacity 128 / 255.
    float a = float(pixel >> 24);
    if (a == 0) return {0, 0, 0, 0};
    return {float(pixel >> 16 & 255) / a, float(pixel >> 8 & 255) / a, float(pixel & 255) / a, a / 255};
}

Texture::Texture(int width, int height, Color fill) : _width(width), _height(height) {
    if (width <= 0 || height <= 0 || width > 16384 || height > 16384) {
        throw ArgumentError("a texture of " + std::to_string(width) + " x " + std::to_string(height));
    }
    _pixels.assign(size_t(width) * height + Spare, ToPixel(fill));
}

Texture::Texture(std::shared_ptr<Drawing> drawing, int width, int height)
    : _width(width), _height(height), _drawing(std::move(drawing)) {}

Texture::Texture(std::shared_ptr<Drawing> drawing)
    : Texture(drawing, drawing->Width(), drawing->Height()) {}

// Const because mere looking sets it off. The picture is drawn into a local vector that is moved
// in last: if Draw throws, _pixels is still empty and the next access tries again.
void Texture::DrawNow() const {
    std::vector<Pixel> pixels(size_t(_width) * _height + Spare);
    if (_drawing) _drawing->Draw(pixels.data(), _width, _height);
    _pixels = std::move(pixels);
}

namespace {
struct SurfaceDeleter {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using SdlSurface = std::unique_ptr<SDL_Surface, SurfaceDeleter>;
}  // namespace

static std::shared_ptr<Texture> FromSurface(SdlSurface loaded) {
    if (!loaded) throw DataError(std::string("no picture: ") + IMG_GetError());
    SdlSurface surface(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_ARGB8888, 0));
    if (!surface) throw DataError(std::string("no picture: ") + SDL_GetError());
    auto texture = std::make_shared<Texture>(surface->w, surface->h);
    // The surface's rows may be padded, so its own pitch is used for reading, while the texture's
    // rows follow each other without gaps.
    SDL_PremultiplyAlpha(surface->w, surface->h, SDL_PIXELFORMAT_ARGB8888, surface->pixels, surface->pitch,
                         SDL_PIXELFORMAT_ARGB8888, texture->Pixels(), surface->w * 4);
    return texture;
}

std::shared_ptr<Texture> Texture::Decode(std::string_view fileContents) {
    return FromSurface(
        SdlSurface(IMG_Load_RW(SDL_RWFromConstMem(fileContents.data(), int(fileContents.size())), 1)));
}

std::shared_ptr<Texture> Texture::Load(const std::string& path) {
    std::shared_ptr<Texture> texture;
    try {
        texture = FromSurface(SdlSurface(IMG_Load(path.c_str())));
    } catch (const Error& error) {
        Log::Once(LogLevel::Warning, path + ": " + error.what());
        // Without a slash find_last_of gives npos, and npos + 1 wraps to 0, so the whole path
        // becomes the name.
        return Placeholder(path.substr(path.find_last_of('/') + 1));
    }
    texture->SetName(path);
    return texture;
}

void Texture::CheckBlock(int x, int y, int width, int height) const {
    // Subtracting x from the size, rather than adding the width to x, keeps huge values from
    // overflowing. An empty block right at the edge passes.
    if (x < 0 || y < 0 || width < 0 || height < 0 || width > _width - x || height > _height - y) {
        throw IndexError("a block of " + std::to_string(width) + " x " + std::to_string(height) + " at " +
                         std::to_string(x) + ", " + std::to_string(y) + " of a texture of " +
                         std::to_string(_width) + " x " + std::to_string(_height));
    }
}

std::vector<Texture::Pixel> Texture::GetBlock(int x, int y, int width, int height) const {
    CheckBlock(x, y, width, height);
    std::vector<Pixel> pixels;
    pixels.reserve(size_t(width) * height);
    for (int row = y; row < y + height; row++)
        pixels.insert(pixels.end(), Row(row) + x, Row(row) + x + width);
    return pixels;
}

void Texture::SetBlock(int x, int y, int width, int height, const std::vector<Pixel>& pixels) {
    CheckBlock(x, y, width, height);
    if (pixels.size() != size_t(width) * height) ThrowIndex(pixels.size(), size_t(width) * height);
    for (int row = 0; row < height; row++) {
        std::copy_n(pixels.data() + size_t(row) * width, width, Row(y + row) + x);
    }
}

Color Texture::GetPixel(int x, int y) const {
    CheckBlock(x, y, 1, 1);
    return ToColor(Row(y)[x]);
}

void Texture::SetPixel(int x, int y, Color color) {
    CheckBlock(x, y, 1, 1);
    Row(y)[x] = ToPixel(color);
}

void Texture::Fill(Color color) { std::fill(Drawn().begin(), Drawn().end(), ToPixel(color)); }

std::shared_ptr<Texture> Texture::Placeholder(std::string_view name, int width, int height) {
    auto texture = std::make_shared<Texture>(width, height, Color::FromName(name));
    texture->SetName(std::string(name));
    texture->_isPlaceholder = true;
    return texture;
}

void Texture::SavePng(const std::string& path) const {
    SdlSurface surface(SDL_CreateRGBSurfaceWithFormat(0, _width, _height, 32, SDL_PIXELFORMAT_ARGB8888));
    if (!surface) throw DataError(SDL_GetError());
    for (int y = 0; y < _height; y++) {
        auto* to = reinterpret_cast<Pixel*>(static_cast<char*>(surface->pixels) + size_t(y) * surface->pitch);
        for (int x = 0; x < _width; x++) {
            // PNG stores colours that are not multiplied by the opacity.
            Color color = ToColor(Row(y)[x]);
            to[x] = ToByte(color.a) << 24 | ToByte(color.r) << 16 | ToByte(color.g) << 8 | ToByte(color.b);
        }
    }
    if (IMG_SavePNG(surface.get(), path.c_str()) != 0) throw DataError(path + ": " + IMG_GetError());
}

}  // namespace engine
