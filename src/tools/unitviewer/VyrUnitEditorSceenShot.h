// Records an animation as pictures of the unit alone: at each step from ten directions and two heights.
//
//   co_await VyrUnitEditorSceenShot::Play(camera, unit, "101", "jumpserve");
//
// They lie in a folder "101_jumpserve", named after step, height and direction: "101_jumpserve_0_3_9.png".
#pragma once
#include <filesystem>
#include <string>

#include "engine/Ref.h"
#include "engine/Routine.h"

namespace engine {
class Camera;
}

namespace vyr {
using namespace engine;

class UnitAnimator;

class VyrUnitEditorSceenShot {
  public:
    static std::filesystem::path Folder() { return "build/SkillScreenShots"; }

    // What the unit plays now, with the lens of that camera. Without a name it has that of the animation.
    static Routine Play(Ref<Camera> view, Ref<UnitAnimator> unit, std::string fileName, std::string customName);
};

}  // namespace vyr
