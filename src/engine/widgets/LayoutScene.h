#pragma once

namespace engine {

void DefineLayoutScene();  // "layouts": the examples of Layout.h, to look at

}  // namespace engine
