// What a player would stumble over in the picture that the program shows now. For tests of screens, and for
// whoever writes a layout:
//
//   EXPECT_THAT(FindFaults(), IsEmpty());
//   ./play --go LobbyStore --faults
//
// - a text that has no room, breaks within a word, runs out of the screen or its panel, or is hidden by
//   something that does not open over others, as popups, hints and floating buttons do;
// - a tab cut at the rim of a row that scrolls sideways, before anybody has scrolled it;
// - letters over other letters, unless a ground between them hides or dims the lower ones;
// - a button whose middle no finger reaches, also once it is scrolled into view. Where something covers the
//   whole screen, only what lies over it counts.
#pragma once
#include <string>
#include <vector>

namespace engine {

std::vector<std::string> FindFaults();

// Paths with the numbers of rows and list members left out: what is alike in all of them is one fault.
std::string PathOfAll(std::string path);

}  // namespace engine
