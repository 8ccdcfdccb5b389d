/*
 * Keeps one argument slot for each scene type in an engine service; setting overwrites the slot,
 * and finding returns a reference into it.
 */
#include "client/scenes/ISceneArg.h"

#include <array>

#include "core/common/Log.h"
#include "engine/Engine.h"

namespace vyr {
using namespace engine;
namespace {

struct SceneArgStore : Service {
    // TestUnitList has to stay the last scene: at() throws for a greater value.
    std::array<ISceneArg, static_cast<size_t>(SceneType::TestUnitList) + 1> Args;
};

ISceneArg& Place(SceneType scene) { return Engine::Get<SceneArgStore>().Args.at(static_cast<size_t>(scene)); }

}  // namespace

void SetSceneArg(SceneType scene, ISceneArg arg) {
    // A mismatched argument becomes an empty one, which still clears what an earlier opening left.
    if (arg && arg.Scene() != scene) {
        Log::Warning("The argument of " + EnumName(arg.Scene()) + " can't open " + EnumName(scene));
        arg = {};
    }
    Place(scene) = std::move(arg);
}

const ISceneArg& FindSceneArg(SceneType scene) { return Place(scene); }

}  // namespace vyr
