// The fans won in this match, and how near their fever is.
#pragma once
#include "data/enums/GameEnums.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleFeverAlarm : public Component {
  public:
    void Init(BattleType battleType) {}
    void Show() {}
    void Hide() {}
    void SetPercent(int32_t percent) {}
    void Play() {}  // the fever
    void Stop() {}
    void AddFan(int32_t addFan) {}
    void HideRefresh(int32_t totalFan) {}  // without counting up
};

}  // namespace vyr
