// The picture that the program shows: its size in pixels, and the part that no notch or home bar covers.
#pragma once
#include "engine/draw/Color.h"

namespace engine {

class Screen {
  public:
    static int Width();
    static int Height();
    static Rect SafeArea();  // from the lower left
};

}  // namespace engine
