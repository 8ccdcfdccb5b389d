// Cuts an effect off at the window of the panel that it stands in, as the panel does with its widgets.
#pragma once
#include <glm/vec4.hpp>

#include "engine/Component.h"

namespace engine {
class Panel;
}  // namespace engine

namespace vyr {
using namespace engine;

class QzEffectClip : public Component {
  public:
    // Left, lower, right and upper edge as parts of the picture; all of it without a panel that clips.
    static glm::vec4 GetPanelClipScreen(const Panel* panel);
    // Cuts off the model of a unit that is shown in a panel, where the panel stands now.
    static void SetBattleUnitInClipPanel(Object& unit, const Panel* panel);

    void OnWake() override;
    void OnDestroy() override;
};

}  // namespace vyr
