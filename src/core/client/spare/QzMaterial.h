// Combines meshes that have the same look into one, so that they are drawn at once.
#pragma once
#include <memory>
#include <vector>

namespace engine {
class Material;
class MeshRenderer;
}  // namespace engine

namespace vyr {
using namespace engine;

class QzCombineTexture;

namespace QzMaterial {

// Makes one renderer out of many whose objects are named after their textures; those are destroyed, and the
// list is emptied. A single one is used as it is, and none gives none. `counts` receives the number of
// corners up to and with each renderer.
MeshRenderer* Combine(std::vector<MeshRenderer*>& renderers, std::vector<int>* counts,
                      std::shared_ptr<Material> material, QzCombineTexture& combineTexture, int layer);

}  // namespace QzMaterial
}  // namespace vyr
