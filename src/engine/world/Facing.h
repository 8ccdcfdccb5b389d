// For shapes that always face the viewer, such as limbs, bands and discs.
#pragma once
#include <glm/vec3.hpp>
#include <string_view>

#include "engine/draw/Color.h"

namespace engine {

class Painter;
struct Order;
struct View;

float DistanceTo(const View& view, glm::vec3 place);
glm::vec3 ToEye(const View& view, glm::vec3 place);  // the direction, of length 1
// The part of the way to the eye that so many metres are. What moves by it, all its corners too, keeps its
// look and lies before others.
float PartToEye(const View& view, glm::vec3 place, float metres);
// Across a band that runs there, of length 1
glm::vec3 SideOf(const View& view, glm::vec3 place, glm::vec3 along);

// A line around a place, upright, sharp, and as high as `height` there. Nothing when it would be too small to
// read. A narrow one is turned away.
void DrawLetters(Painter& painter, const View& view, const Order& order, std::string_view text,
                 glm::vec3 place, float height, Color color, bool hasRim = false, float narrow = 1);

}  // namespace engine
