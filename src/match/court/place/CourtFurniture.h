// What stands beside a court: benches, the scorer's table, the referee's chair.
#pragma once
#include <vector>

#include "engine/Component.h"

namespace vyr {
using namespace engine;

struct CourtPlace;

class CourtFurniture : public Component {
  public:
    void SetPlace(const CourtPlace& place);  // in place of what stood there
    void SetEnd(int end);                    // see CourtFloor

    void OnWake() override;

    enum class Seen { Always, Turned, FromEnd, FromSide };  // turned: it faces the viewer

  private:
    struct Placed {
        Ref<Object> Thing;
        Seen From;
    };
    std::vector<Placed> _things;
};

}  // namespace vyr
