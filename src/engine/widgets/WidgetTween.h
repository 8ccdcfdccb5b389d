// Tweens of what widgets and panels have beside a place: see engine/Tween.h.
#pragma once
#include <glm/vec2.hpp>

#include "engine/Tween.h"
#include "engine/draw/Color.h"

namespace engine {

// Of the widget or panel on the object; nothing changes when there is none.
Tween TweenAlpha(Object* target, float to, float seconds);
Tween TweenColor(Object* target, Color to, float seconds);  // without the opacity
Tween TweenSize(Object* target, glm::vec2 to, float seconds);

}  // namespace engine
