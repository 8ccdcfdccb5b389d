/*
 * Builds a fan of triangles around a middle vertex. Init lays down the triangles and a unit
 * direction for each tip, and SetApex then moves one tip and its texture coordinate along that
 * direction; before Init there are no directions, so SetApex throws.
 */
#include "core/client/QzMeshGraph.h"

#include <cmath>

#include "core/common/Errors.h"
#include "core/common/Log.h"

namespace vyr {

void QzMeshGraph::Init(int apexCount, float baseLength) {
    if (apexCount <= 2) {
        Log::Warning("apexCount must be greater then 3");
        apexCount = 3;
    }
    _baseLength = baseLength;
    uint32_t count = static_cast<uint32_t>(apexCount);
    _mesh->Clear();
    _mesh->Places.resize(count + 1);  // the last one is the middle
    _mesh->Uvs.resize(count + 1);
    _mesh->Uvs[count] = {0.5f, 0.5f};
    _directions.clear();
    for (uint32_t i = 0; i < count; i++) {
        for (uint32_t corner : {i, (i + 1) % count, count}) _mesh->Triangles.push_back(corner);
        // Four tips point to (0, 1), (-1, 0), (0, -1) and (1, 0).
        float angle = 6.2831855f / static_cast<float>(count) * static_cast<float>(i);
        _directions.emplace_back(-std::sin(angle), std::cos(angle));
    }
}

void QzMeshGraph::SetApex(int apexIndex, float progress) {
    // A negative index becomes a huge unsigned number, so the one comparison below catches it too.
    size_t index = static_cast<size_t>(apexIndex);
    if (index >= _directions.size()) throw IndexError("SetApex apexIndex must be less then apexCount");
    _mesh->Places[index] = glm::vec3(_directions[index] * (_baseLength * progress), 0);
    _mesh->Uvs[index] = glm::vec2(0.5f) + _directions[index] * (0.5f * progress);
}

}  // namespace vyr
