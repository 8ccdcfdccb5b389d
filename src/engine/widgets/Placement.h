// Gives a visible place to everything in an interface that has none.
//
// Most screens have no layout file: what they declare flows over the screen in the order of its declaration,
// line by line, each thing as large as its kind needs and with its name on it. A component with parts of its
// own makes a group. What the code or a layout places stays where it is. Things of the world (models,
// cameras) are not touched.
#pragma once
#include <glm/vec2.hpp>

#include "engine/Engine.h"

namespace engine {

class Placement : public Service {
  public:
    void OnBuilt(Object& top) override;
};

}  // namespace engine
