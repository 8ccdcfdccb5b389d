// Draws a two-legged figure like a picture that faces the viewer, around its bones.
#pragma once
#include <string>

#include "engine/draw/Color.h"
#include "engine/world/Pose.h"

namespace engine {

class Material;
class Painter;
struct Order;
struct View;

// What a face shows; the ids of eyes in the tables.
enum class Mood { Calm, Blinking, Glad, Shouting, Sad, Eager, Amazed, Tired, Count };

struct FigureLook {
    enum ClothKind { Uniform, LongTrousers, Jacket };  // a jacket goes with long trousers too

    Color Shirt{0.25f, 0.45f, 0.85f}, Trousers = Color::Hex(0x232B3D), Trim, Skin = Color::Hex(0xFFD3B8),
                                      Hair = Color::Hex(0x4A2F27);
    ClothKind Clothes = Uniform;
    int HairCut = 0, Brows = 0, Eyes = 0;  // any number has its form
    std::string Number;                    // on its shirt
    int Face = 0;                          // its mood; unknown ones are calm
    bool HasShadow = true;                 // on the ground

    // Any numbers have their colours, and the same ones always the same.
    static Color HairColor(int number);
    static Color SkinColor(int number);
    static FigureLook Somebody(int number);
};

struct FigurePlace {
    const Joints& Bones;  // in the world
    float Scale = 1;
    float Ground = 0;  // its height
};

// The material's "_OutLineColor" makes a rim of that colour, as wide as its "_OutLineSize": 5 is thin, 10
// usual. "_ShadowColor" colours the shadow, and "_MirrorDir" is where the sun casts it: x, z, and as w how many
// metres long. Without a length it lies below.
void DrawFigure(Painter& painter, const View& view, const Order& order, const FigurePlace& place,
                const FigureLook& look, const Material& material);

}  // namespace engine
