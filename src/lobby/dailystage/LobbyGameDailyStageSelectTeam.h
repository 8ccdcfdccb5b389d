// Today's two schools with the teams that the player could lead, and how far he has come today.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class LobbyGameDailyStageManager;
class LobbyGameDailyStageSelectTeamObj;
class StepTrack;

class LobbyGameDailyStageSelectTeam : public Component {
  public:
    void Init(LobbyGameDailyStageManager* manager);
    void Show();
    void Hide() { Off(); }

    Children<LobbyGameDailyStageSelectTeamObj> NAMED(teams, 2);

  private:
    void ResetDetailBtn();
    void ClickUnit(uint64_t id);
    void ClickCoach(uint64_t id);
    void ShowRecommended();

    Ref<LobbyGameDailyStageManager> _manager;

    Child<Label> NAMED(recommendAtkLabel);
    Child<Label> NAMED(recommendDefLabel);
    Child<StepTrack> NAMED(steps);
};

}  // namespace vyr
