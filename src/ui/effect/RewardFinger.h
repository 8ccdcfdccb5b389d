// The finger that points at a reward that can be taken.
//
//   Ref<CommonEffect> _finger;
//   PointFinger(_finger, markObject, {10, 100, 0});     // from that place in its units
#pragma once
#include <glm/vec3.hpp>

#include "engine/Ref.h"

namespace engine {
class Object;
}

namespace vyr {

class CommonEffect;

void PointFinger(engine::Ref<CommonEffect>& finger, engine::Object* target, glm::vec3 place);

}  // namespace vyr
