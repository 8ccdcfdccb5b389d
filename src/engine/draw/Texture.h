// A picture in memory: loaded, drawn into, read back, saved.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Color.h"

namespace engine {

class Drawing;

class Texture {
  public:
    // 0xAARRGGBB, colours multiplied by the opacity.
    using Pixel = uint32_t;
    static constexpr size_t Spare = 16;  // behind the last row: they are read and written by fours and eights
    static Pixel ToPixel(Color color);
    static Color ToColor(Pixel pixel);

    Texture(int width, int height, Color fill = {0, 0, 0, 0});
    // Of a vector file: drawn as soon as somebody looks at its pixels.
    Texture(std::shared_ptr<Drawing> drawing, int width, int height);
    explicit Texture(std::shared_ptr<Drawing> drawing);
    // PNG or JPEG. What is missing is logged once, and a placeholder stands for it.
    static std::shared_ptr<Texture> Load(const std::string& path);
    static std::shared_ptr<Texture> Decode(std::string_view fileContents);  // DataError when it is no picture
    static std::shared_ptr<Texture> Placeholder(std::string_view name, int width = 128, int height = 128);

    int Width() const { return _width; }
    int Height() const { return _height; }
    const std::string& Name() const { return _name; }
    // Widgets show it by its name, as they do sprites.
    bool IsPlaceholder() const { return _isPlaceholder; }
    void SetName(std::string name) { _name = std::move(name); }

    // Rows from the top down. Whoever writes pixels keeps within Width() * Height().
    Pixel* Pixels() { return Drawn().data(); }
    const Pixel* Pixels() const { return Drawn().data(); }
    Pixel* Row(int y) { return Drawn().data() + size_t(y) * _width; }
    const Pixel* Row(int y) const { return Drawn().data() + size_t(y) * _width; }

    const std::shared_ptr<Drawing>& GetDrawing() const { return _drawing; }  // none for other pictures
    bool IsDrawn() const { return !_pixels.empty(); }

    // Blocks, from the top left; IndexError beyond the edges.
    std::vector<Pixel> GetBlock(int x, int y, int width, int height) const;
    void SetBlock(int x, int y, int width, int height, const std::vector<Pixel>& pixels);
    Color GetPixel(int x, int y) const;
    void SetPixel(int x, int y, Color color);
    void Fill(Color color);

    void SavePng(const std::string& path) const;  // DataError when it can't be written

  private:
    std::vector<Pixel>& Drawn() const {
        if (_pixels.empty()) [[unlikely]]
            DrawNow();
        return _pixels;
    }
    void DrawNow() const;
    void CheckBlock(int x, int y, int width, int height) const;

    int _width, _height;
    mutable std::vector<Pixel> _pixels;
    std::shared_ptr<Drawing> _drawing;
    std::string _name;
    bool _isPlaceholder = false;
};

}  // namespace engine
