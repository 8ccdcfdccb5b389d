// A skill that a recipe makes pieces of: what it does, against what, and which stats it adds.
#pragma once
#include "lobby/store/goodsmake/target/LobbyGoodMakeDetailType.h"

namespace vyr {

class SkillMatchUps;
class SkillStatList;

class LobbyGoodMakeDetailTypeSkill : public LobbyGoodMakeDetailTypeIcon {
  public:
    void SetDetail(const RewardGoodFixed& good) override;

  private:
    Child<Label> NAMED(textLabel);
    Child<SkillStatList> NAMED(statList);
    Child<SkillMatchUps> NAMED(matchUps);
};

}  // namespace vyr
