// Keeps effects and models just in front of a widget, or just behind it, wherever that widget is drawn.
#pragma once
#include <optional>
#include <vector>

#include "engine/Component.h"

namespace engine {
class Renderer;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class RenderQueueModifier : public Component {
  public:
    CLASS_ENUM(RenderType, int32_t, FRONT, BACK)

    // With materials of their own, other users of the same material stay where they are.
    void Set(Widget* target, RenderType type, bool isUseNewMaterial);
    void SetDepthGap(int depthGap) { _depthGap = depthGap; }

    void OnWake() override;
    void OnLateStep() override { UpdateRenderQueue(); }
    void OnCopy(const Component& original) override;

  private:
    void UpdateRenderQueue();

    Ref<Widget> m_target;
    RenderType m_type = RenderType::FRONT;
    bool m_isUseNewMaterial = false;
    int _depthGap = 1;
    std::optional<int> _lastQueue;
    std::vector<Ref<Renderer>> _renderers;  // of this object and below, found at the first need
};

}  // namespace vyr
