// A scene that shows what the engine can do: every widget, tween, wait, input, camera and a figure on a
// court.
// ./play --scene engine
#pragma once

namespace engine {

void DefineWidgetScene();

}  // namespace engine
