// The button that starts what the squad is formed for, with the checks before it. Whoever opens the screen
// hands over how the match starts, or else its panel; the training squad starts its training anew.
#pragma once
#include <functional>
#include <string>

#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbySquadManager;
struct Gains;
struct ResponseTrainingTakeReward;
enum class LanguageKey : int32_t;

class LobbySquadStart : public Component {
  public:
    void Init(LobbySquadManager* manager);
    void Set(LanguageKey label, std::function<void()> action);
    void AutoTrainingStartBtnDeckCheck();  // the squad has changed
    void NoteNewDay() { _isDailyReset = true; }

  private:
    void ClickGameStartBtn();
    void CheckGameStart();
    std::string WhoMayNotPlay() const;
    bool IsTooWeak() const;
    void GameStart();

    void ClickTrainingStart();
    void ResetTraining();
    void RequestTrainingTakeReward();
    void ChangeTrainingDeck();
    void RestartTraining();

    Ref<LobbySquadManager> _manager;
    std::function<void()> _action;  // none: there is nothing to start
    bool _isDailyReset = false;

    Click NAMED(startButton, &LobbySquadStart::ClickGameStartBtn);
    Child<Sprite> NAMED(lockSprite, Inside(startButton), StartsOff);
    Child<Label> NAMED(startLabel, Inside(startButton));
};

}  // namespace vyr
