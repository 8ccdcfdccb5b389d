// The spectators behind a court, as long as the place has no picture of its own.
#pragma once
#include "engine/world/Renderer.h"

namespace vyr {
using namespace engine;

class CourtStands : public MeshRenderer {
  public:
    static constexpr float Distance = 9;  // from the middle of the court to their wall

    void OnWake() override;
};

}  // namespace vyr
