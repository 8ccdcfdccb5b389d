// The clips of the draw show, moment by moment and grade by grade: ./play --scene film
// A tap shows the next clip.
#pragma once

namespace vyr {

void DefineFilmSheet();

}  // namespace vyr
