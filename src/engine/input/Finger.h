// Works the program as a finger does: by the paths of objects, through the hit test, frame by frame.
//
//   Tap("ScoreBoard/openButton");
//
// What can't be touched, because it is off, covered or outside of the screen, is an Error that says so.
#pragma once
#include <glm/vec2.hpp>
#include <string_view>

namespace engine {

class Object;
class TouchBox;

void Tap(std::string_view path);
void Tap(const TouchBox& box);
bool CanTap(std::string_view path);
// Holds it for some seconds of game time.
void Hold(std::string_view path, float seconds);
// Pulls it by so many pixels, in steps of one frame, and lets go.
void Drag(std::string_view path, glm::vec2 way, int frames = 6);

// Moves the list around it, if there is one, until its middle can be seen.
void ScrollTo(const TouchBox& box);

// A point of the screen where a finger reaches this box.
glm::vec2 PointOn(const TouchBox& box);

}  // namespace engine
