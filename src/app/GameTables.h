// The tables of the game: the patched ones if there is a whole patch, else those that came with the program.
#pragma once

namespace vyr {

void LoadGameTables();  // nothing when they are there already

}  // namespace vyr
