// Still pictures of figures.
//
//   auto fine = std::make_shared<Texture>(width * 2, height * 2);
//   DrawStill(fine, {{look, PoseAt("c_SpikeHit", 0.1f, 20)}}, {0, 0.8f}, 2);
//   auto picture = Halved(*fine);
#pragma once
#include <memory>
#include <span>
#include <string_view>

#include "engine/world/FigureShape.h"

namespace engine {

class Texture;

struct StillFigure {
    FigureLook Look;
    Joints Bones;
    float Size = 1;
};

// As a clip has it at that time; towards the viewer, or so many degrees further.
Joints PoseAt(std::string_view clip, float seconds, float turn);
Joints Turned(Joints joints, float turn);  // the same of any pose
// Over what the picture shows already. Its middle lies there, in metres; so high is what it shows.
void DrawStill(const std::shared_ptr<Texture>& picture, std::span<const StillFigure> figures,
               glm::vec2 middle, float height);
// Each pixel from four finer ones.
std::shared_ptr<Texture> Halved(const Texture& fine);

}  // namespace engine
