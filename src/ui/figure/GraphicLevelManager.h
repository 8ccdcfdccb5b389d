// How much the device has to draw, as the player chose it.
//
//   if (GraphicLevelManager::Version() != _graphicVersion) …     // read the level again
#pragma once
#include "data/enums/GraphicLevel.h"

namespace vyr {

class GraphicLevelManager {
  public:
    static GraphicLevel Level();
    static void SetLevel(GraphicLevel level);
    static int Version();  // another number after each change
    static bool CanUseGraphicContent(GraphicContentType type);
};

}  // namespace vyr
