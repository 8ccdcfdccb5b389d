// Draws what sprites and the parts of widgets look like.
#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/draw/BoxLook.h"
#include "engine/widgets/Looks.h"

namespace engine {

struct Brush;
enum class GroundTone : uint8_t;

// Fills the area with the ground of a look, and puts what stands on it in its middle.
void DrawLook(const Brush& brush, Rect area, const SpriteLook& look);

// A part of a widget, by the name of its look: "kit/field".
void DrawLook(const Brush& brush, Rect area, const char* name);

GroundTone ToneOf(const SpriteLook& look);
// The colour of letters that were made for another ground.
Color InkOn(GroundTone tone, Color ink);

// The look of a name as a texture, for things of the world. A unit is a line of 1080 to a screen.
std::shared_ptr<Texture> PictureOf(const std::string& name, int width, int height, float pixelsPerUnit = 1);

// A bar that is filled up to a part; `filled` lies inside the area.
void DrawBar(const Brush& brush, Rect area, Rect filled, LookTint tint);

// A round one: a ring that fills clockwise, or a disc that fills from below.
void DrawGauge(const Brush& brush, Rect area, float value, bool isRing, LookTint tint);

struct Lettering {
    int FontSize;  // at most
    Color Ink;
    Color Outline{0, 0, 0, 0};
    float OutlineWidth = 3;
    int Alignment = 0;  // -1 left, 0 middle, 1 right
    bool IsBold = true;
};
// One short text, smaller when it does not fit.
void DrawLetters(const Brush& brush, Rect area, std::string_view text, const Lettering& lettering);

}  // namespace engine
