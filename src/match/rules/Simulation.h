// Matches of the league in a terminal: who wins, by how much, and how long it takes to watch.
#pragma once
#include <cstdint>
#include <functional>
#include <string>

namespace vyr {

// One line a match, after one that names the two schools. The same seed prints the same lines.
void SimulateMatches(int32_t count, int32_t seed, const std::function<void(const std::string& line)>& print);

}  // namespace vyr
