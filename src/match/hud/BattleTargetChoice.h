// A special that asks for its target: the court darkens, and the player touches one of the units that stand
// out, or plays another card.
#pragma once
#include <functional>
#include <vector>

#include "engine/Component.h"

namespace engine {
class Camera;
class Label;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleManager;
class BattleUnit;
class CommonEffect;
class InterfaceCamera;
class ScreenFill;
class SkillInfo;

class BattleTargetChoice : public Component {
  public:
    void Init(BattleManager& manager);
    void Start(BattleUnit& caster, const SkillInfo& skill, const std::vector<BattleUnit*>& units,
               std::function<void(BattleUnit&)> chosen);
    void Stop();  // also when nothing was chosen

    void OnLateStep() override;

  private:
    void ShowGlow(BattleUnit& unit, int32_t effectId);
    Routine CoWaitForTouch(std::function<void(BattleUnit&)> chosen);

    Child<Label> NAMED(titleLabel);
    Child<Label> NAMED(skillLabel);  // what it does
    Child<Label> NAMED(hintLabel);
    // Over the court, below the interface.
    Child<InterfaceCamera> NAMED(blindCamera);
    Child<ScreenFill> NAMED(blindSprite);
    Child<engine::Camera> NAMED(unitCamera);  // shows the units over the blind
    Children<Object> NAMED(dummyTargets, 2);  // where the camera looks, by half of the court
    Ref<BattleManager> _manager;
    std::vector<Ref<BattleUnit>> _units;
    Ref<BattleUnit> _caster;
    Ref<CommonEffect> _glow;
};

}  // namespace vyr
