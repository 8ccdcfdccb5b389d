// The ring below the unit whose card is awaited: it shrinks with the time that is left.
#pragma once
#include "engine/world/Renderer.h"

namespace vyr {
using namespace engine;

class BattleUnit;

class BattleSkillTimer : public MeshRenderer {
  public:
    void Show(BattleUnit& unit);  // in the colour of its attribute
    void SetPart(float part);     // 1: all is left
    void Hide();

    void OnLateStep() override;

  private:
    Ref<BattleUnit> _unit;
    Color _color;
};

}  // namespace vyr
