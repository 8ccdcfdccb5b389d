// Both teams side by side: players, schools, coaches, and the units where they start; of a stage also its
// number and name. Left is team 1.
#pragma once
#include "match/play/BattleLoadingType.h"

namespace engine {
class Label;
class Picture;
class Sprite;
class Timeline;
class Widget;
}  // namespace engine

namespace vyr {

class BattleLoadingTypePvP : public BattleLoadingType {
  public:
    void Show() override;

  private:
    void InitDetail() override;
    void ShowStage();
    void ShowCoach(int side);
    void ShowPlayer(int side);
    void ShowUnits(int side);
    void ShowSides(int mySide);  // -1: the player only watches
    Routine CoPlayShow();

    Child<Sprite> NAMED(bgSprite);
    Children<Sprite> NAMED(bgFlowSprites, 2);
    Children<Widget> NAMED(teamWidgets, 2);
    Children<Sprite> NAMED(teamTypeSprites, 2, Inside(teamWidgets));
    Children<Picture> NAMED(schoolTextures, 2, Inside(teamWidgets));
    Children<Label> NAMED(schoolNameLabels, 2, Inside(teamWidgets));
    Children<Label> NAMED(playerNameLabels, 2, Inside(teamWidgets));
    Children<Widget> NAMED(coachIconWidgets, 2, Inside(teamWidgets));
    Children<Label> NAMED(coachTextLabels, 2, Inside(coachIconWidgets));
    Children<Widget> NAMED(unitObjs1, 6);  // by rotation position
    Children<Widget> NAMED(unitObjs2, 6);
    Child<Sprite> NAMED(myTeamSprite, StartsOff);
    Child<Widget> NAMED(stageInfoObj);
    Child<Label> NAMED(stageNumLabel, Inside(stageInfoObj));
    Child<Label> NAMED(stageNameLabel, Inside(stageInfoObj));
    Child<Widget> NAMED(pvpInfoObj, StartsOff);
    Ref<Timeline> _timeline;
};

}  // namespace vyr
