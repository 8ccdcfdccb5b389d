// The panel that slides in from the left when the player gains experience.
#pragma once
#include <glm/vec3.hpp>

#include "engine/Component.h"

namespace engine {
class Label;
class ProgressBar;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyGetPropertyExp : public Component {
  public:
    void SlideIn();
    void SlideOutSoon();
    void Hide();

    void RefreshExp(int32_t totalExp);  // shows it
    int32_t Exp() const { return _exp; }
    void SetExp(int32_t totalExp) { _exp = totalExp; }  // before the next gain
    void ShowPlus(int32_t gained);
    void Flash();  // some of it has arrived

    void OnWake() override;

    Child<ProgressBar> NAMED(expProgress);

  private:
    Routine CoSlideOut();

    RoutineHandle _coSlideOut;
    int32_t _exp = 0;
    glm::vec3 _place{0};  // when it is in

    Child<Label> NAMED(levelLabel);
    Child<Label> NAMED(plusLabel);
    Child<Label> NAMED(progressLabel, Inside(expProgress));
    Child<Widget> NAMED(flashSprite, Inside(expProgress));
};

}  // namespace vyr
