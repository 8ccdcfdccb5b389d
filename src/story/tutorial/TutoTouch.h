// Touches that belong to the tutorial. It reads them itself, since the widgets below hear of none. While a
// message shows, something loads or the line is lost, they belong to others.
#pragma once
#include <glm/vec2.hpp>
#include <optional>

namespace engine {
class Object;
}

namespace vyr::TutoTouch {

// Of those that lie over every screen. One in which the target itself stands doesn't count.
bool IsMessageOpen(const engine::Object* target = nullptr);
bool IsPossible(const engine::Object* target = nullptr);
// Where a finger came down in this frame.
std::optional<glm::vec2> Began(const engine::Object* target = nullptr);

}  // namespace vyr::TutoTouch
