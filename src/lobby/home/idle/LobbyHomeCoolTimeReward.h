// Those in the home's room who earn something while the player is away: each has an icon above it that tells
// how much waits, or how long it takes. One tap takes it all.
#pragma once
#include <vector>

#include "engine/Component.h"

namespace vyr {
using namespace engine;

class LobbyHomeCoolTimeRewardModelCoach;
class LobbyHomeCoolTimeRewardObj;
struct Gains;

class LobbyHomeCoolTimeReward : public Component {
  public:
    void Init(Object& modelParent);
    void TimerCheck();  // once a second

    Ref<LobbyHomeCoolTimeRewardModelCoach> CoachModel;  // also gives the signs of the match

    void OnLateStep() override;

  private:
    void ClickObj(int32_t coolTimeClassId);
    void ResultTake(const Gains& gains);

    std::vector<Ref<LobbyHomeCoolTimeRewardObj>> _objList;
};

}  // namespace vyr
