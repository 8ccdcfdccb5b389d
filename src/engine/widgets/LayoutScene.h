// The scene "layouts": the examples of Layout.h, to look at.
#pragma once

namespace engine {

void DefineLayoutScene();

}  // namespace engine
