// What a widget needs to draw itself.
#pragma once
#include <span>

#include "engine/draw/Painter.h"
#include "engine/look/GroundTone.h"

namespace engine {

struct Brush {
    struct Ground {
        Rect Place;  // pixels
        GroundTone Tone;
    };

    Painter& To;
    Order DrawOrder;
    Plane On;
    Color Tint;                         // the widget's colour with its final opacity
    bool IsPressed = false;             // a finger holds the button that it belongs to
    bool IsDisabled = false;            // that button takes no touches
    std::span<const Ground> Grounds{};  // drawn before it in its panel

    GroundTone ToneAt(glm::vec2 place) const;  // of the ground there, in the units of the widget
};

}  // namespace engine
