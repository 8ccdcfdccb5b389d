// A dark ring around the ball, so that it stands out from everything behind it. It always faces the viewer.
#pragma once
#include "engine/world/Renderer.h"

namespace vyr {
using namespace engine;

class BallRim : public Renderer {
  public:
    float Radius = 1;  // of the ball
    float Alpha = 1;
    float Nearer = 0;  // as that of the ball's mesh

    void Draw(Painter& painter, const View& view) override;
};

}  // namespace vyr
