// The badge of the player: who leads the team, its level, and how far the next one is. It opens the rewards
// for levels.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class ProgressBar;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyPlayerProfile : public Component {
  public:
    void RefreshPlayerLevel();

    void OnWake() override;

  private:
    void RefreshLeader();
    void ClickLevelReward();

    Click NAMED(levelRewardButton, &LobbyPlayerProfile::ClickLevelReward);
    Child<Picture> NAMED(mainCharacterTexture, Inside(levelRewardButton));
    Child<Label> NAMED(teamLevelLabel, Inside(levelRewardButton));
    Child<Label> NAMED(levelLabel1, Inside(levelRewardButton));
    Child<ProgressBar> NAMED(expProgressBar, Inside(levelRewardButton));
};

}  // namespace vyr
