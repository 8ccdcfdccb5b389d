// The board above the home's court: how the training match stands, how long the squad has trained, and the
// reward for it.
#pragma once
#include <array>
#include <functional>

#include "core/common/DateTime.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;
struct Gains;

class LobbyHomeTraining : public Component {
  public:
    using Action = std::function<void()>;

    void Init();
    // Makes sure that the squad trains. The action follows in any case.
    void StartCheck(Action end);
    void ShowScore(std::array<int, 2> points, std::array<int, 2> sets);

    void OnEnable() override;

  private:
    void StartTimeCheck();
    Routine CoTimeCheck();
    void ClickSelf();
    void TakeReward();
    void ResultTakeReward(const Gains& gains, TimeSpan time);

    RoutineHandle _coTimeCheck;
    Ref<CommonEffect> _rewardEffect;

    Click NAMED(boardButton, &LobbyHomeTraining::ClickSelf);
    Child<Label> NAMED(ATeamScoreLabel, Inside(boardButton));
    Child<Label> NAMED(BTeamScoreLabel, Inside(boardButton));
    Children<Sprite> NAMED(ATeamSetResultSprites, 3, Inside(boardButton));
    Children<Sprite> NAMED(BTeamSetResultSprites, 3, Inside(boardButton));
    Child<Label> NAMED(timeLabel, Inside(boardButton));
    Child<Sprite> NAMED(rewardSprite, Inside(boardButton), StartsOff);
};

}  // namespace vyr
