/*
 * Holds the requested paths in one manager object, which the first Play creates and the Stop that
 * empties the list destroys. Paths are told apart by ids that count up from 1 within a manager.
 */
#include "core/client/spare/QzTouchPathManager.h"

#include <algorithm>

#include "core/client/QzInputManager.h"
#include "core/common/Errors.h"
#include "engine/world/Camera.h"

COMPONENT(vyr::QzTouchPathManager)

namespace vyr {

Ref<QzTouchPathManager> QzTouchPathManager::_manager;

int QzTouchPathManager::Play(Camera* camera, std::function<void()> successAction,
                             std::function<void()> errorAction, std::vector<glm::vec2> pathPoints) {
    // Checked before the manager is made, so a refused call leaves no manager without paths.
    if (pathPoints.empty()) throw ArgumentError("a path needs points");
    if (!_manager) _manager = Object::Create("_QzTouchPathManager")->AddComponent<QzTouchPathManager>();
    int id = ++_manager->_tempId;
    _manager->_datas.push_back(
        {id, camera, std::move(successAction), std::move(errorAction), std::move(pathPoints)});
    return id;
}

void QzTouchPathManager::Stop(int id) {
    if (!_manager) return;
    std::vector<PathData>& datas = _manager->_datas;
    auto place =
        std::find_if(datas.begin(), datas.end(), [id](const PathData& data) { return data.Id == id; });
    if (place != datas.end()) datas.erase(place);
    if (datas.empty()) _manager->GetObject()->Destroy();
}

void QzTouchPathManager::OnStep() {
    // -1 means that there is no finger yet; once one is found, it is kept.
    if (_touchId == -1) _touchId = QzInputManager::GetTouchId();
}

}  // namespace vyr
