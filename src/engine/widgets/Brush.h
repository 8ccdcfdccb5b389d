// What a widget needs to draw itself.
#pragma once
#include "engine/draw/Painter.h"

namespace engine {

struct Brush {
    Painter& To;
    Order DrawOrder;
    Plane On;
    Color Tint;  // the widget's colour with its final opacity
};

}  // namespace engine
