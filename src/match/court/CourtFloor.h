// The hall that a match is played in: the floor with the court, and all that stands around it.
#pragma once
#include "engine/world/Renderer.h"

namespace vyr {
using namespace engine;

class CourtBench;
class CourtFurniture;
class CourtStands;

class CourtFloor : public MeshRenderer {
  public:
    static void DrawAsGround(Material& material);  // behind all that stands on the court

    Child<CourtStands> NAMED(stands);
    Child<CourtBench> NAMED(bench);

    void OnWake() override;

  private:
    Child<MeshRenderer> NAMED(_back);
    Child<MeshRenderer> NAMED(_court);
    Child<CourtFurniture> NAMED(_furniture);
};

}  // namespace vyr
