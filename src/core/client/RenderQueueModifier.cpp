/*
 * Sets the queue of the materials below an object to the draw queue of a target widget, plus or
 * minus a gap. UpdateRenderQueue does the work and is reached from Set, from each late step and
 * from the Ordered signal of the panels, so most calls find nothing changed and return early.
 */
#include "core/client/RenderQueueModifier.h"

#include "engine/widgets/Panels.h"
#include "engine/widgets/Widget.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

COMPONENT(vyr::RenderQueueModifier)

namespace vyr {

void RenderQueueModifier::OnWake() {
    Engine::Get<Panels>().Ordered.Add(this, &RenderQueueModifier::UpdateRenderQueue);
}

void RenderQueueModifier::Set(Widget* target, RenderType type, bool isUseNewMaterial) {
    m_target = target;
    m_type = type;
    m_isUseNewMaterial = isUseNewMaterial;
    UpdateRenderQueue();
}

void RenderQueueModifier::UpdateRenderQueue() {
    // A widget at queue 3000 with a gap of 1 gives 3001 for FRONT and 2999 for BACK. Without a
    // target or a queue the materials keep what they have.
    std::optional<int> queue = m_target ? m_target->DrawQueue() : std::nullopt;
    if (!queue) return;
    *queue += m_type == RenderType::FRONT ? _depthGap : -_depthGap;
    // Destroyed renderers must leave before the list is used below. Once none is left, the search
    // runs again and the queue is written even if it is the same.
    std::erase_if(_renderers, [](const Ref<Renderer>& renderer) { return !renderer; });
    if (queue == _lastQueue && !_renderers.empty()) return;
    if (_renderers.empty()) {
        for (Renderer* renderer : GetObject()->GetComponentsInChildren<Renderer>())
            _renderers.push_back(renderer);
    }
    if (_renderers.empty()) return;
    _lastQueue = queue;
    for (const Ref<Renderer>& renderer : _renderers) {
        if (!renderer->SharedMaterial()) continue;
        Material& material = m_isUseNewMaterial ? renderer->OwnMaterial() : *renderer->SharedMaterial();
        material.Queue = *queue;
    }
}

// The renderers and the last queue are not taken over, because the copy has to find the renderers
// below itself.
void RenderQueueModifier::OnCopy(const Component& original) {
    const RenderQueueModifier& from = static_cast<const RenderQueueModifier&>(original);
    m_target = from.m_target;
    m_type = from.m_type;
    m_isUseNewMaterial = from.m_isUseNewMaterial;
    _depthGap = from._depthGap;
}

}  // namespace vyr
