// Keeps the paths that fingers are asked to follow. It lives while there is one.
#pragma once
#include <functional>
#include <glm/vec2.hpp>
#include <vector>

#include "engine/Component.h"

namespace engine {
class Camera;
}

namespace vyr {
using namespace engine;

class QzTouchPathManager : public Component {
  public:
    static int Play(Camera* camera, std::function<void()> successAction, std::function<void()> errorAction,
                    std::vector<glm::vec2> pathPoints);  // returns the id of the path
    static void Stop(int id);

    void OnStep() override;

  private:
    struct PathData {
        int Id;
        Ref<Camera> _camera;
        std::function<void()> _successAction, _errorAction;
        std::vector<glm::vec2> _pathPoints;
    };

    static Ref<QzTouchPathManager> _manager;
    int _tempId = 0;
    std::vector<PathData> _datas;
    int _touchId = -1;  // the finger that is followed
};

}  // namespace vyr
