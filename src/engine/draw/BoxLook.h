// A box with round corners, as nearly everything of the interface is made of: a gradient, an edge, a lip and
// a shadow below.
//
//   painter.RoundBox(order, plane, area, BoxLook{.Upper = sun, .Lower = orange, .Radius = 18, .Lip = 6},
//   tint);
//
// Its picture is made once for each look and height, with one column that stands for all in the middle, and
// kept.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/draw/Texture.h"

namespace engine {

// Lengths are units of the plane.
struct BoxLook {
    Color Upper, Lower;      // an even gradient
    float Radius = 0;        // half the shorter side at most
    Color Edge{0, 0, 0, 0};  // lies inside the area
    float EdgeWidth = 0;
    Color LipColor{0, 0, 0, 0};  // the same shape, so much further down
    float Lip = 0;
    float Shadow = 0;     // its strength: 1 is that of panels
    float Dash = 0;       // of an edge in pieces: their length
    int Bands = 0;        // so many even stripes in place of the gradient
    int IsOpenBelow = 0;  // square at its lower corners, without an edge there: it stands on something
};

// The finished pixels of a box: in the middle a single column, unless it is too narrow for that.
struct BoxPicture {
    int Left = 0, Above = 0, Below = 0;  // how far it reaches beyond the box; to the right as to the left
    int Side = 0;                        // columns before the middle one; 0: it has all its columns
    Texture Pixels;

    int Bottom() const { return Pixels.Height() - Above; }
    static const BoxPicture& Get(const BoxLook& look, float pixelsPerUnit, int width, int height);
};

}  // namespace engine
