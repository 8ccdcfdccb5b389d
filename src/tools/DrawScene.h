// The show after a draw, without a draw: ./play --scene "draw player", "draw players", "draw iconic",
// "draw coach", "draw gear" or "draw skills". It begins again when it is over.
#pragma once

namespace vyr {

void DefineDrawScenes();

}  // namespace vyr
