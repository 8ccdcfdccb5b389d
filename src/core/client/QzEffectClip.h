// Cuts an effect off at the window of the panel that it stands in, as the panel does with its widgets.
#pragma once
#include <glm/vec4.hpp>

#include "engine/Component.h"

namespace engine {
class Material;
class Panel;
}  // namespace engine

namespace vyr {
using namespace engine;

class QzEffectClip : public Component {
  public:
    // Left, lower, right and upper edge as parts of the picture; all of it without a panel that clips.
    static glm::vec4 GetPanelClipScreen(const Panel* panel);
    // The same for the model of a unit that is shown in a panel.
    static void SetBattleUnitInClipPanel(Material& unitMaterial, const Panel* panel);

    void OnWake() override;
    void OnDestroy() override;
};

}  // namespace vyr
