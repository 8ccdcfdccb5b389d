// Rises above a unit's head and names what its skill is good against.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class BattleManager;
class BattleUnit;
class SkillInfo;
struct ShowDataHudNameText;

class BattleHudSkillNameText : public Component {
  public:
    void Play(BattleManager& manager, BattleUnit& unit, const SkillInfo& skill,
              const ShowDataHudNameText& data);

    void OnLateStep() override;

  private:
    Routine CoPlay(const ShowDataHudNameText* data);

    Child<Label> NAMED(nameLabel);
    Ref<BattleManager> _manager;
    Ref<Object> _head;
};

}  // namespace vyr
