/*
 * Merges the meshes of several renderers into one mesh with a shared material. Each object's name
 * picks a slot of the combined texture, and the texture coordinates of its corners are squeezed
 * into that slot. This rests on the merged corners lying in the order of the renderers, since each
 * renderer's range is found by adding up corner counts.
 */
#include "core/client/spare/QzMaterial.h"

#include <algorithm>

#include "core/client/spare/QzCombineTexture.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "engine/world/Renderer.h"

namespace vyr::QzMaterial {

namespace {

// Clamping keeps a corner from reaching into a neighbour's slot. In a slot with x 0.25 and width
// 0.25, a u of 0.5 becomes 0.375, and a u of 1.5 ends at the edge, 0.5.
void MoveInto(Rect slot, glm::vec2* uvs, size_t count) {
    for (size_t i = 0; i < count; i++) {
        glm::vec2 uv = glm::vec2(std::clamp(uvs[i].x, 0.0f, 1.0f), std::clamp(uvs[i].y, 0.0f, 1.0f));
        uvs[i] = {slot.x + slot.width * uv.x, slot.y + slot.height * uv.y};
    }
}

MeshRenderer* Merge(std::vector<MeshRenderer*>& renderers, std::vector<int>* counts,
                    QzCombineTexture& combineTexture) {
    std::vector<Mesh::Entry> entries;
    for (const MeshRenderer* renderer : renderers) {
        entries.push_back({renderer->Mesh.get(), renderer->GetObject()->WorldMatrix()});
    }
    auto mesh = std::make_shared<Mesh>(Mesh::Combine(entries));
    mesh->Uvs.resize(mesh->Places.size());

    size_t done = 0;
    for (const MeshRenderer* renderer : renderers) {
        size_t count = renderer->Mesh->Places.size();
        MoveInto(combineTexture.GetTextureUvRect(renderer->GetObject()->Name()), mesh->Uvs.data() + done,
                 count);
        done += count;
        // Running totals: meshes of 4 and 6 corners give 4 and 10.
        if (counts) counts->push_back(static_cast<int>(done));
    }
    // Only now, because the loops above still read the names and meshes, and an Error for a full
    // texture then leaves the originals in place.
    for (MeshRenderer* renderer : renderers) renderer->GetObject()->Destroy();
    renderers.clear();

    MeshRenderer* combined = Object::Create("CombineRenderer")->AddComponent<MeshRenderer>();
    combined->Mesh = std::move(mesh);
    return combined;
}

}  // namespace

MeshRenderer* Combine(std::vector<MeshRenderer*>& renderers, std::vector<int>* counts,
                      std::shared_ptr<Material> material, QzCombineTexture& combineTexture, int layer) {
    if (renderers.empty()) return nullptr;
    // All are checked before anything is changed, so a missing mesh leaves every renderer as it
    // was.
    for (const MeshRenderer* renderer : renderers) {
        if (!renderer->Mesh) throw DataError(renderer->Path() + " has no mesh");
    }
    MeshRenderer* result = renderers[0];
    if (renderers.size() > 1) {
        result = Merge(renderers, counts, combineTexture);
    } else {
        auto mesh = std::make_shared<Mesh>(*result->Mesh);  // others may share it
        mesh->Uvs.resize(mesh->Places.size());
        MoveInto(combineTexture.GetTextureUvRect(result->GetObject()->Name()), mesh->Uvs.data(),
                 mesh->Uvs.size());
        result->Mesh = std::move(mesh);
    }
    result->SetSharedMaterial(std::move(material));
    result->GetObject()->SetLayer(layer);
    return result;
}

}  // namespace vyr::QzMaterial
