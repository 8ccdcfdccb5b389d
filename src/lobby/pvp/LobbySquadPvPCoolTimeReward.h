// The coins of matches against stored squads: those that the player has, and those that gather with time.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;

class LobbySquadPvPCoolTimeReward : public Component {
  public:
    void PlayTimeCheck();  // anew
    void OnWake() override;

  private:
    Routine CoPlayTimeCheck();
    void Refresh();
    void RefreshPvPCoin();
    void ShowGetBtn(bool isShown);
    void ClickGetBtn();

    RoutineHandle _coPlayTimeCheck;
    Ref<CommonEffect> _getEffect;

    Child<Label> NAMED(pvpCoinNameLabel);
    Child<Label> NAMED(pvpCoinLabel);
    Child<Label> NAMED(stackCountPlusLabel);
    Child<Label> NAMED(stackCountCurrentLabel);
    Child<ProgressBar> NAMED(stackProgress);
    Child<Object> NAMED(remainTimeObj);
    Child<Label> NAMED(remainTimeLabel, Inside(remainTimeObj));
    Click NAMED(getButton, &LobbySquadPvPCoolTimeReward::ClickGetBtn);
};

}  // namespace vyr
