// The tables of the game: the patched ones if there is a whole patch, else those that came with the program.
// A developer can choose those of a folder.
#pragma once

namespace vyr {

void LoadGameTables();  // nothing when they are there already
void ChooseTableSource();

}  // namespace vyr
