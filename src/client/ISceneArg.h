// What a scene is entered with: a plain struct for each scene that needs one.
#pragma once
#include <memory>

namespace vyr {

struct ISceneArg {
    virtual ~ISceneArg() = default;
};
using SceneArgPtr = std::shared_ptr<ISceneArg>;  // none where the scene needs nothing

}  // namespace vyr
