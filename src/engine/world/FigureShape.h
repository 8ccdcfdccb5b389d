// Draws a two-legged figure out of simple shapes that face the viewer, around its bones.
#pragma once
#include <string>

#include "engine/draw/Color.h"
#include "engine/world/Pose.h"

namespace engine {

class Material;
class Painter;
struct Order;
struct View;

struct FigureLook {
    Color Shirt{0.25f, 0.45f, 0.85f}, Trousers{0.16f, 0.18f, 0.26f}, Skin{0.98f, 0.83f, 0.7f},
        Hair{0.3f, 0.2f, 0.16f};
    std::string Number, Label;  // large and small on its shirt
    int Face = 0;               // the id of its eyes, written on the face; 0 is not
    bool HasShadow = true;      // on the ground
};

struct FigurePlace {
    const Joints& Bones;  // in the world
    float Scale = 1;
    float Ground = 0;  // its height
};

// The material's "_OutLineColor" makes a wide rim of that colour.
void DrawFigure(Painter& painter, const View& view, const Order& order, const FigurePlace& place,
                const FigureLook& look, const Material& material);

}  // namespace engine
