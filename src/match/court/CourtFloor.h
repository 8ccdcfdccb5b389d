// The floor of a court with its lines, as long as the place has no picture of its own.
#pragma once
#include "engine/world/Renderer.h"

namespace vyr {
using namespace engine;

class CourtFloor : public MeshRenderer {
  public:
    void OnWake() override;
};

}  // namespace vyr
