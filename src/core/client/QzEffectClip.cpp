/*
 * Gives the renderers below an effect a copy of their material with a shader that cuts at a
 * rectangle, taken from the nearest panel above. OnWake asks ClipMaterials for these copies, and
 * effects with the same panel and source material share one. The rectangle is worked out when a
 * copy is made, and effects that get the copy later take it as it stands. SetBattleUnitInClipPanel
 * goes round the sharing and writes the rectangle into each renderer's own material.
 */
#include "core/client/QzEffectClip.h"

#include <vector>

#include "engine/Engine.h"
#include "engine/widgets/Panel.h"
#include "engine/world/Camera.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

COMPONENT(vyr::QzEffectClip)

namespace vyr {

namespace {

// Effects in one panel share their materials. They go with the panel, or with the last effect.
class ClipMaterials : public Service {
  public:
    void AddEffect() { _effects++; }
    void RemoveEffect() {
        if (--_effects == 0) _entries.clear();
    }

    std::shared_ptr<Material> Get(Panel* panel, const std::shared_ptr<Material>& source) {
        // Entries whose panel has been destroyed go first. HasPanel tells them from entries made
        // without a panel, whose Window is empty from the start and which must stay.
        std::erase_if(_entries, [](const Entry& entry) { return entry.HasPanel && !entry.Window; });
        for (const Entry& entry : _entries) {
            if (entry.Window.Get() == panel && entry.Source == source) return entry.Clip;
        }
        auto clip = std::make_shared<Material>(*source);
        clip->SetShader(Shader::Find("Custom/QzEffect 1"));
        clip->SetVector("_ClipScreen", QzEffectClip::GetPanelClipScreen(panel));
        _entries.push_back({panel, panel != nullptr, source, clip});
        return clip;
    }

  private:
    struct Entry {
        Ref<Panel> Window;
        bool HasPanel;
        std::shared_ptr<Material> Source, Clip;
    };
    std::vector<Entry> _entries;
    int _effects = 0;
};

}  // namespace

void QzEffectClip::OnWake() {
    ClipMaterials& materials = Engine::Get<ClipMaterials>();
    materials.AddEffect();
    // The search begins at the parent, so a panel on the effect's own object does not count.
    Object* parent = GetObject()->Parent();
    Panel* panel = parent ? parent->GetComponentInParents<Panel>() : nullptr;
    // Those of a place that is only being switched on are still off.
    for (Renderer* renderer : GetObject()->GetComponentsInChildren<Renderer>(true)) {
        if (renderer->SharedMaterial())
            renderer->SetSharedMaterial(materials.Get(panel, renderer->SharedMaterial()));
    }
}

void QzEffectClip::OnDestroy() { Engine::Get<ClipMaterials>().RemoveEffect(); }

glm::vec4 QzEffectClip::GetPanelClipScreen(const Panel* panel) {
    const Camera* camera =
        panel && panel->IsClipping() ? Camera::Drawing(panel->GetObject()->Layer()) : nullptr;
    if (!camera) return {0, 0, 1, 1};
    glm::vec4 region = panel->FinalClipRegion();
    // The region holds the middle and the size: (10, 0, 200, 100) has its corners at (-90, -50)
    // and (110, 50) in the panel's own space.
    glm::vec3 middle(region.x, region.y, 0), half(region.z / 2, region.w / 2, 0);
    glm::vec3 lower = camera->ToViewport(panel->GetObject()->ToWorld(middle - half));
    glm::vec3 upper = camera->ToViewport(panel->GetObject()->ToWorld(middle + half));
    return {lower.x, lower.y, upper.x, upper.y};
}

void QzEffectClip::SetBattleUnitInClipPanel(Object& unit, const Panel* panel) {
    for (Renderer* renderer : unit.GetComponentsInChildren<Renderer>(true)) {
        renderer->OwnMaterial().SetVector("_ClipScreen", GetPanelClipScreen(panel));
    }
}

}  // namespace vyr
