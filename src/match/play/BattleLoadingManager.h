// The screen between the lobby and a match: a tip with its picture, and how far the match's set-up is. It
// loads the match on top of itself and goes when that covers the screen.
#pragma once
#include "data/enums/DailyResetType.h"
#include "engine/Component.h"
#include "engine/draw/Color.h"

namespace engine {
class Label;
class Panel;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class FlowingStripes;
class InterfaceCamera;
class ScreenFill;

class BattleLoadingManager : public Component {
  public:
    void SetProgress(float progress);  // 0 to 1
    void OnWake() override;

  private:
    void ShowTip();
    void DialogueCheck(DailyResetType type);
    void StartBattleLoading();
    Routine CoBattleLoadingCheck();

    Child<InterfaceCamera> NAMED(uiCamera);
    Child<Panel> NAMED(rootPanel);
    Child<ScreenFill> NAMED(bgSprite, Inside(rootPanel));
    Child<FlowingStripes> NAMED(stripes, Inside(rootPanel));
    Child<Sprite> NAMED(tipIconSprite, Inside(rootPanel));
    Child<Label> NAMED(tipNameLabel, Inside(rootPanel));
    Child<Label> NAMED(tipTextLabel, Inside(rootPanel));
    Child<Picture> NAMED(tipTexture, Inside(rootPanel));
    Child<Label> NAMED(progressBackLabel, Inside(rootPanel));
    Child<Panel> NAMED(progressPanel, Inside(rootPanel));  // clips the copy in front
    Child<Label> NAMED(progressFrontLabel, Inside(progressPanel));
};

}  // namespace vyr
