// The place that a match is played in: the floor with the court, and all that stands around it. It is the town hall
// unless another one is set.
#pragma once
#include "engine/world/Renderer.h"

namespace vyr {
using namespace engine;

class CourtBench;
class CourtFurniture;
class CourtStands;
struct CourtPlace;

class CourtFloor : public MeshRenderer {
  public:
    static void DrawAsGround(Material& material);  // behind all that stands on the court
    static void DrawOnGround(Material& material);  // the same for what stands beside it

    // In the order of drawing
    Child<CourtStands> NAMED(stands);
    Child<MeshRenderer> NAMED(back);
    Child<MeshRenderer> NAMED(court);
    Child<CourtFurniture> NAMED(furniture);
    Child<CourtBench> NAMED(bench);

    void SetPlace(const CourtPlace& place);
    // Turns people beside the court to who looks from an end of it: 1 from the left, -1 from the right, 0 from the
    // side.
    void SetEnd(int end);

    void OnWake() override;

  private:
    void Lay(const CourtPlace& place);
};

}  // namespace vyr
