// A picture from a vector file. It is drawn when it is first seen, at the very size at which it is shown, so it
// is sharp on every screen and no picture has to be made before the program starts.
//
// NAME.layers makes one picture of several, drawn over each other: a line with its width and height, then for
// each the name of a file beside it and how far its middle lies from the whole's, to the right and up:
//
//   2400 1080
//   squad_court
//   squad_net -236 337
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

    struct Layer {
        std::string Path;
        double Left = 0, Top = 0, Width = 0, Height = 0;
    };
    void ReadLayers();

    std::string _path;
    int _width = 0, _height = 0;
    std::vector<Layer> _layers;
    std::vector<Size> _sizes;
};

}  // namespace engine
