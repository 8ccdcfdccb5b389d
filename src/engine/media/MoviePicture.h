// What a video shows, as none was ever filmed: players who celebrate below the stars, each video in colours
// of its own.
#pragma once
#include <memory>
#include <string>

namespace engine {

class Texture;

void DrawMovie(const std::shared_ptr<Texture>& picture, const std::string& name, float seconds);

}  // namespace engine
