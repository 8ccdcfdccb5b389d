// Footprints along a path, of which the oldest ones vanish one by one.
#pragma once
#include <deque>
#include <memory>

#include "engine/Component.h"

namespace engine {
class MeshRenderer;
}

namespace vyr {
using namespace engine;

class QzPathRenderer : public Component {
  public:
    struct FootPrint {
        glm::vec3 Position, Direction;
    };

    static QzPathRenderer* MakeNew(float lineSize);

    void AddPoints(glm::vec3 position, glm::vec3 direction);
    void RemoveLastPoint();  // hides the oldest one; the newest goes only together with all
    void Clear();
    // Those to be seen, the oldest first.
    const std::deque<FootPrint>& PointList() const {
        return _pointList;
    }

  private:
    Beside<MeshRenderer> NAMED(_renderer);
    std::deque<FootPrint> _pointList;
    float _lineSize = 1;
    int _removeIndex = -1;  // of the last one that was hidden
};

}  // namespace vyr
