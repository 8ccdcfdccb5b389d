// Sounds and music made from notes, for those that have no file. Their entries in sounds.txt say how:
//
//     tierup = 1.2 bell C5 E5 G5 C6            one note after the other, evenly over the seconds
//     Lobby = 16
//         pluck 0.4: C4 E4 G4 E4               voices that play together, each with its loudness
//         bass 0.6: C2 - . -
//
// C4+E4 is a chord, "-" lets the note before it go on, "." is silence. Instruments: bell, pluck, horn, bass,
// thud (something hit), tick, swish (something through the air), whistle, crowd, voice (words without
// meaning, each pitch with its vowel).
#pragma once
#include <cstdint>
#include <vector>

namespace engine {

struct LengthEntry;

// One channel. Empty when nothing says how it sounds; what does not read is logged and left out.
std::vector<int16_t> MakeTones(const LengthEntry& entry, int rate);

}  // namespace engine
