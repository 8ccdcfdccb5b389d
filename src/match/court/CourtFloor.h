// The floor of a court with its lines, and the hall around it, as long as the place has no picture of its
// own.
#pragma once
#include "engine/world/Renderer.h"

namespace vyr {
using namespace engine;

class CourtStands;

class CourtFloor : public MeshRenderer {
  public:
    static void DrawAsGround(Material& material);  // behind all that stands on the court

    void OnWake() override;

  private:
    Child<CourtStands> NAMED(_stands);
};

}  // namespace vyr
