// What a widget needs to draw itself.
#pragma once
#include "engine/draw/Painter.h"

namespace engine {

struct Brush {
    Painter& To;
    Order DrawOrder;
    Plane On;
    Color Tint;               // the widget's colour with its final opacity
    bool IsPressed = false;   // a finger holds the button that it belongs to
    bool IsDisabled = false;  // that button takes no touches
};

}  // namespace engine
