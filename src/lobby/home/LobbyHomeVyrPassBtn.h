// The button of the season pass: its level, the points of that level, and how long the season lasts.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyHomeVyrPassBtn : public Component {
  public:
    void Refresh();
    void RefreshTime();  // once a second

    void OnWake() override;

  private:
    void ClickSelf();

    Click NAMED(vyrPassButton, &LobbyHomeVyrPassBtn::ClickSelf);
    Child<Sprite> NAMED(vyrPassBtnSprite, Inside(vyrPassButton));
    Child<Label> NAMED(vyrPassBtnTitleLabel, Inside(vyrPassButton));
    Child<Label> NAMED(vyrPassLeftDateLabel, Inside(vyrPassButton));
    Child<ProgressBar> NAMED(vyrPassProgress, Inside(vyrPassButton));
    Child<Label> NAMED(currentVyrPassLevelLabel, Inside(vyrPassProgress));
    Child<Label> NAMED(vyrPassExpLabel, Inside(vyrPassProgress));
};

}  // namespace vyr
