// The substitutes, who sit on their bench and watch.
#pragma once
#include <array>
#include <span>
#include <vector>

#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleUnit;

class CourtBench : public Component {
  public:
    void Seat(int side, std::span<BattleUnit* const> units);  // 0: left. In place of those before
    void SetReverse(bool isReverse);                          // the teams have changed ends
    void SetEnd(int end);                                     // see CourtFloor

  private:
    void Place(int side);

    std::vector<Ref<Object>> _seats;
    std::array<std::vector<int32_t>, 2> _seated;  // by side: their classes
    bool _isReverse = false;
    int _end = 0;
};

}  // namespace vyr
