// The mesh of a radar chart: one tip for each value, counter-clockwise from the top.
#pragma once
#include <memory>
#include <vector>

#include "engine/world/Mesh.h"

namespace vyr {
using namespace engine;

class QzMeshGraph {
  public:
    void Init(int apexCount, float baseLength);   // at least 3; all tips in the middle
    void SetApex(int apexIndex, float progress);  // 1 is the base length; an index too high is an IndexError
    const std::shared_ptr<Mesh>& GetMesh() const { return _mesh; }

  private:
    std::shared_ptr<Mesh> _mesh = std::make_shared<Mesh>();
    std::vector<glm::vec2> _directions;
    float _baseLength = 0;
};

}  // namespace vyr
