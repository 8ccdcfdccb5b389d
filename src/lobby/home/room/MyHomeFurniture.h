// A piece of furniture in the home's room.
#pragma once
#include <memory>
#include <span>

#include "engine/world/Renderer.h"

namespace engine {
class ParticleEffect;
}

namespace vyr {
using namespace engine;

class MyHomeFurniture : public MeshRenderer {
  public:
    void SetMesh(int32_t furnitureId);
    // All of them in one, drawn at once.
    static std::shared_ptr<engine::Mesh> Combine(std::span<const Ref<MyHomeFurniture>> furnitures);

  private:
    Ref<ParticleEffect> _effect;
};

}  // namespace vyr
