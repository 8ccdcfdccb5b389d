// Draws what sprites and the parts of widgets look like.
#pragma once
#include <memory>
#include <string>

#include "engine/draw/BoxLook.h"
#include "engine/widgets/Looks.h"

namespace engine {

struct Brush;

// Fills the area with the ground of a look, and puts what stands on it in its middle.
void DrawLook(const Brush& brush, Rect area, const SpriteLook& look);

// A part of a widget, by the name of its look: "kit/field".
void DrawLook(const Brush& brush, Rect area, const char* name);

// The look of a name as a texture, for things of the world. A unit is a line of 1080 to a screen.
std::shared_ptr<Texture> PictureOf(const std::string& name, int width, int height, float pixelsPerUnit = 1);

}  // namespace engine
