// How bright a ground is: letters on it must be read, whatever code puts there.
#pragma once
#include <cstdint>

#include "engine/draw/Color.h"

namespace engine {

struct SpriteLook;

enum class GroundTone : uint8_t { None, Dark, Lively, Light, Sun };  // Sun: of bars, which are full

GroundTone ToneOf(const SpriteLook& look);
// The colour of letters that were made for another ground.
Color InkOn(GroundTone tone, Color ink);

}  // namespace engine
