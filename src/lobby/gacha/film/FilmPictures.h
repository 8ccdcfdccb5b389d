// The pictures that the clips are made of, by the names of their files.
#pragma once
#include <functional>
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Texture;
}

namespace vyr {
using namespace engine;

struct FilmPicture {
    std::shared_ptr<const Texture> Pixels;  // as fine as the screen
    glm::vec2 Size{0.0f};                   // in units of the interface
};

class FilmPictures {
  public:
    static const FilmPicture& Get(std::string_view name);
    static void Clear();
    // Those that the painting asks for and that are not read yet. Nothing is read or shown meanwhile.
    static std::vector<std::string> Missing(const std::function<void()>& paint);
    static bool IsOnlyAsking();
};

}  // namespace vyr
