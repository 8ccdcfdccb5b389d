// Bars and round gauges.
#pragma once
#include "engine/draw/Color.h"

namespace engine {

struct Brush;
enum class LookTint : int32_t;

// A bar that is filled up to a part; `filled` lies inside the area.
void DrawBar(const Brush& brush, Rect area, Rect filled, LookTint tint);
void FillBar(const Brush& brush, Rect area, Rect filled, LookTint tint);  // without its ground

// A round one: a ring that fills clockwise, or a disc that fills from below.
void DrawGauge(const Brush& brush, Rect area, float value, bool isRing, LookTint tint);

}  // namespace engine
