// Who comes on and who goes off, on up to five boards.
#pragma once
#include <array>

#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleUnit;

class BattleUnitChangeBoard : public Component {
  public:
    void Init(std::array<int32_t, 2> schoolIds, bool useDeuce) {}
    void AddUnitChangeBoard(const BattleUnit* in, const BattleUnit* out) {}
    void ShowChangeBoard() {}
    void HideChangeBoard() {}
};

}  // namespace vyr
