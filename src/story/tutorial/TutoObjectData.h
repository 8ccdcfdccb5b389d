// Lifts a control above the dark ground of the tutorial: another camera draws it, at its own place. With the
// end of this object it lies where it was.
#pragma once
#include <vector>

#include "engine/Ref.h"

namespace engine {
class Object;
}

namespace vyr {
using namespace engine;

class TutoObjectData {
  public:
    TutoObjectData(Object& lifted, int layer);
    ~TutoObjectData() { RoleBack(); }
    TutoObjectData(const TutoObjectData&) = delete;
    TutoObjectData& operator=(const TutoObjectData&) = delete;
    void RoleBack();

  private:
    struct Part {
        Ref<Object> Obj;
        int ExLayer;
    };
    void Lift(Object& part, int layer);

    std::vector<Part> _parts;  // itself first
};

}  // namespace vyr
