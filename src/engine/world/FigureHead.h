// The head of a figure on its paper: hair of several cuts, ears, and a face that shows a mood.
#pragma once
#include "engine/world/FigurePaper.h"
#include "engine/world/FigureShape.h"

namespace engine {

// Which way something is turned, as the viewer shall see it: 0 is towards him, 90 degrees to his right. Who
// looks past the viewer is shown turned less, so that one sees his face and his number.
float ShownTurn(const FigurePaper& paper, const Joint& joint);

void DrawHead(FigurePaper& paper, const Joint& head, const FigureLook& look, const Material& material);

}  // namespace engine
