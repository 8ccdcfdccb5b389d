// What stands behind the court in each of the places, from the back to the front.
#pragma once

namespace vyr {

class StandsSketch;

void PaintGym(StandsSketch& sketch);
void PaintHall(StandsSketch& sketch);
void PaintArena(StandsSketch& sketch);
void PaintBeach(StandsSketch& sketch);

}  // namespace vyr
