/*
 * Builds one mesh out of flat quads, four corners and two triangles for each footprint. Footprints
 * are only appended to the mesh; removing the oldest takes it from `_pointList` but merely makes
 * its corners transparent. Thus the mesh holds `_removeIndex` + 1 hidden footprints followed by
 * those of the list, until Clear empties both.
 */
#include "core/client/spare/QzPathRenderer.h"

#include <glm/geometric.hpp>

#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "engine/world/Renderer.h"

COMPONENT(vyr::QzPathRenderer)

namespace vyr {

namespace {

// Weak, so the material goes with the last path that uses it and is made anew for the next.
std::weak_ptr<Material> sharedMaterial;  // of all paths

std::shared_ptr<Material> GetMaterial() {
    std::shared_ptr<Material> material = sharedMaterial.lock();
    if (!material) sharedMaterial = material = std::make_shared<Material>(Shader::Find("Custom/ColorAlpha"));
    return material;
}

}  // namespace

QzPathRenderer* QzPathRenderer::MakeNew(float lineSize) {
    QzPathRenderer* path = Object::Create("_QzPathRenderer")->AddComponent<QzPathRenderer>();
    path->_lineSize = lineSize;
    path->_renderer->SetSharedMaterial(GetMaterial());
    path->_renderer->Mesh = std::make_shared<Mesh>();
    return path;
}

void QzPathRenderer::AddPoints(glm::vec3 position, glm::vec3 direction) {
    // A direction too short to normalize becomes zero. All four corners then fall on the position,
    // but the footprint still takes its place in the mesh.
    direction = glm::length(direction) > 0.00001f ? glm::normalize(direction) : glm::vec3(0);
    _pointList.push_back({position, direction});

    Mesh& mesh = *_renderer->Mesh;
    uint32_t first = static_cast<uint32_t>(mesh.Places.size());
    for (uint32_t corner : {0, 2, 1, 2, 3, 1}) mesh.Triangles.push_back(first + corner);
    glm::vec3 ahead = direction * _lineSize;
    // Quarter turns about the y axis. With direction (0, 0, 1) and size 1, left is (-1, 0, 0) and
    // right (1, 0, 0), so the quad reaches from -1 to 1 in x and z.
    glm::vec3 left(-ahead.z, ahead.y, ahead.x), right(ahead.z, ahead.y, -ahead.x);
    for (glm::vec3 corner : {left - ahead, right - ahead, left + ahead, right + ahead})
        mesh.Places.push_back(position + corner);
    for (glm::vec2 uv : {glm::vec2(0, 0), glm::vec2(1, 0), glm::vec2(0, 1), glm::vec2(1, 1)})
        mesh.Uvs.push_back(uv);
    mesh.Colors.resize(mesh.Places.size());
}

void QzPathRenderer::RemoveLastPoint() {
    if (_pointList.size() <= 1) return Clear();
    _removeIndex++;
    _pointList.pop_front();
    for (size_t corner = 0; corner < 4; corner++) {
        // The third footprint, index 2, owns the corners 8 to 11.
        _renderer->Mesh->Colors[static_cast<size_t>(_removeIndex) * 4 + corner] = {0, 0, 0, 0};
    }
}

void QzPathRenderer::Clear() {
    _pointList.clear();
    _renderer->Mesh->Clear();
    _removeIndex = -1;
}

}  // namespace vyr
