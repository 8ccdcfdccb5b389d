// The program's window: shows pictures and hears mouse, fingers and keys.
#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/draw/Color.h"

struct SDL_Renderer;
struct SDL_Texture;
struct SDL_Window;
union SDL_Event;

namespace engine {

class Texture;

class Window {
  public:
    Window(const std::string& title, int width, int height);  // an Error when there is no display
    ~Window();
    Window(const Window&) = delete;

    bool IsSeen() const;  // neither minimised nor hidden
    void Show(const Texture& picture);
    void ReadDevices();

  private:
    void Handle(const SDL_Event& event);
    void ServeInputMethod();
    void Close();
    glm::vec2 ToPicture(float x, float y) const;  // parts of the window, from its upper left
    int FingerOf(int64_t device);                 // small numbers, from 1: 0 is the mouse

    SDL_Window* _window = nullptr;
    SDL_Renderer* _renderer = nullptr;
    SDL_Texture* _shown = nullptr;
    int _shownWidth = 0, _shownHeight = 0;
    std::vector<int64_t> _fingers;
    uint64_t _nextFrame = 0;  // milliseconds
    Rect _caret;              // where the input method was told that it stands
};

}  // namespace engine
