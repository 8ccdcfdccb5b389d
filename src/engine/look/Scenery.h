// Grounds of whole screens: the hall, its floor, its court, its guests.
#pragma once
#include <cstdint>

#include "engine/draw/Color.h"

namespace engine {

struct Brush;
enum class LookTint : int32_t;

void DrawHall(const Brush& brush, Rect area);
void DrawGym(const Brush& brush, Rect area);
void DrawCourt(const Brush& brush, Rect area);
void DrawFloor(const Brush& brush, Rect area, float upper, float lower);
void DrawCrowd(const Brush& brush, Rect area);
void DrawRays(const Brush& brush, Rect area, LookTint ground);  // none: only the rays
void DrawStadium(const Brush& brush, Rect area);

}  // namespace engine
