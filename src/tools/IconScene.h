// A scene that shows the icons, figures, stat lines and numbers of the game in all their states.
// ./play --scene icons
#pragma once

namespace vyr {

void DefineIconScene();

}  // namespace vyr
