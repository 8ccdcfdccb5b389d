#include "story/tutorial/TutoObjectData.h"

#include <utility>

#include "engine/Object.h"

namespace vyr {

TutoObjectData::TutoObjectData(Object& lifted, int layer) { Lift(lifted, layer); }

void TutoObjectData::Lift(Object& part, int layer) {
    _parts.push_back({&part, part.Layer()});
    part.SetLayer(layer);
    for (Object* child : part.Children()) Lift(*child, layer);
}

// What was made below it meanwhile goes with it.
void TutoObjectData::RoleBack() {
    std::vector<Part> parts = std::exchange(_parts, {});
    if (parts.empty() || !parts[0].Obj) return;
    parts[0].Obj->SetLayerOfAll(parts[0].ExLayer);
    for (const Part& part : parts) {
        if (part.Obj) part.Obj->SetLayer(part.ExLayer);
    }
}

}  // namespace vyr
