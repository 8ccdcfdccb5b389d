// A picture from a vector file. It is drawn when it is first seen, at the very size at which it is shown, so it
// is sharp on every screen and no picture has to be made before the program starts.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class Texture;

class Drawing {
  public:
    explicit Drawing(std::string path);  // DataError when it tells no size

    const std::string& Path() const { return _path; }
    // As an interface of 1080 lines shows it.
    int Width() const { return _width; }
    int Height() const { return _height; }

    // For things that are shown so many pixels large. While they grow or shrink they share a few sizes.
    std::shared_ptr<const Texture> At(int width, int height);
    void Draw(uint32_t* pixels, int width, int height) const;  // any thread may do it

  private:
    friend class Drawings;
    struct Size {
        int Width, Height;
        uint64_t FirstAsked, LastShown;  // frames
        std::shared_ptr<const Texture> Picture;
    };

    std::string _path;
    int _width = 0, _height = 0;
    std::vector<Size> _sizes;
};

}  // namespace engine
