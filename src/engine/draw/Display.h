// Where the picture goes: into a window, or into memory when there is none.
//
// Without a window nothing is drawn until somebody asks for a picture or for the list of what it shows.
#pragma once
#include <algorithm>
#include <memory>
#include <vector>

#include "engine/Engine.h"
#include "engine/draw/Painter.h"

namespace engine {

class Texture;
class Window;

class Display : public Service {
  public:
    Display();
    ~Display() override;

    void OpenWindow();  // an Error that says what to do when there is no display

    void SetSize(int width, int height);
    // In a window of that size: it is never higher than 4:3.
    static int HeightFor(int width, int height) { return std::min(height, std::max(width * 3 / 4, 1)); }

    // What the program shows at this moment. The texture is drawn into again by the next call.
    const std::shared_ptr<Texture>& TakePicture();
    std::vector<DrawnPart> ListDrawn();  // in the order of drawing, the lowest first

    // Before each frame: waits until it is time for it, and tells the input what the window heard.
    void ReadDevices();
    void OnDraw() override;

  private:
    friend class Screen;
    void Draw(Painter& painter);

    int _width = 0, _height = 0;
    std::unique_ptr<Painter> _painter;
    std::unique_ptr<Window> _window;
};

}  // namespace engine
