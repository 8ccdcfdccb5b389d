// A skill whose pieces a draw favours now, and somebody who has it.
#pragma once
#include <vector>

#include "lobby/gacha/screen/LobbyGachaPickup.h"

namespace vyr {

class CommonSkillIcon;
class CommonUnitAnimatorIcon;
class SkillInfo;

class LobbyGachaSkill : public LobbyGachaPickup {
  protected:
    void InitDetail() override;
    bool RefreshDetail() override;

  private:
    Child<CommonUnitAnimatorIcon> NAMED(unitAnimator, Inside(contentObj));
    Child<Object> NAMED(iconObj, Inside(contentObj));
    Child<Label> NAMED(nameLabel, Inside(contentObj));
    Child<Label> NAMED(textLabel, Inside(contentObj));
    Ref<CommonSkillIcon> _icon;
};

}  // namespace vyr
