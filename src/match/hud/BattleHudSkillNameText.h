// Rises above a unit's head and names what its skill is good against.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class BattleHudManager;
class BattleUnit;
class SkillInfo;
struct ShowDataHudNameText;

class BattleHudSkillNameText : public Component {
  public:
    void Play(BattleHudManager& huds, BattleUnit& unit, const SkillInfo& skill,
              const ShowDataHudNameText& data);

    void OnLateStep() override;

  private:
    Routine CoPlay(const ShowDataHudNameText* data);

    Child<Label> NAMED(nameLabel);
    Ref<BattleHudManager> _huds;
    Ref<Object> _head;
};

}  // namespace vyr
