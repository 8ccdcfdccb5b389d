// The picture of the mileage store: one of those whom it sells, grown up. It is another one each time.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class GrownUnit;

class LobbyStoreSpecialModeObjGachaMileage : public Component {
  public:
    void Show();  // nothing without anybody for sale
    void Hide() { Off(); }

  private:
    Child<GrownUnit> NAMED(grownUnit);
};

}  // namespace vyr
