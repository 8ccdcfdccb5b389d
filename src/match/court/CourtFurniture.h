// What stands beside a court: benches, the scorer's table, the referee's chair.
#pragma once
#include <vector>

#include "engine/Component.h"

namespace vyr {
using namespace engine;

class CourtFurniture : public Component {
  public:
    void SetEnd(int end);  // see CourtFloor

    void OnWake() override;

  private:
    std::vector<Ref<Object>> _people, _ends;  // _ends: seen from there alone
};

}  // namespace vyr
