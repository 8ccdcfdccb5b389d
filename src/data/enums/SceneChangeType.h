// The covers that hide a change of scene. Type1: from screen to screen; Type2: into the show of a draw.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(SceneChangeType, int32_t, Type1, Type2)

}  // namespace vyr
