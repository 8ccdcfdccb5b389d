// Grounds of whole screens: the hall, its floor, its court, its guests.
#pragma once
#include "engine/draw/Color.h"

namespace engine {

struct Brush;

void DrawHall(const Brush& brush, Rect area);
void DrawGym(const Brush& brush, Rect area);
void DrawCourt(const Brush& brush, Rect area);
void DrawFloor(const Brush& brush, Rect area, float upper, float lower);
void DrawCrowd(const Brush& brush, Rect area);
void DrawRays(const Brush& brush, Rect area, bool hasGround);
void DrawStadium(const Brush& brush, Rect area);

}  // namespace engine
