// An act on the map: its picture, what can be won, how far the player is, and whether it can be entered.
#pragma once
#include "engine/Component.h"
#include "lobby/game/WorldEntrance.h"

namespace engine {
class Grid;
class Label;
class Picture;
class ProgressBar;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyGameWorldActObj : public Component {
  public:
    using Action = std::function<void(LobbyGameWorldActObj&)>;

    // With the icons of what drops more often now.
    void Init(DropEventScheduleInstance::ModeType dropMode, Action clickAction);
    void Set(WorldAct act);
    const WorldAct& Act() const { return _act; }
    void SetSelect(bool isSelected);
    void RefreshNote();  // once a second

  private:
    void ShowFoot();
    void ClickSelf();
    void ClickHelp();

    WorldAct _act;
    Action _clickAction;

    Child<Widget> NAMED(grayColorContainer);
    Child<Picture> NAMED(thumbTexture, Inside(grayColorContainer));
    Child<Label> NAMED(actNumLabel, Inside(grayColorContainer));
    Child<Label> NAMED(difficultyLabel, Inside(grayColorContainer));
    Child<Label> NAMED(tryCountLabel, Inside(grayColorContainer));
    Child<Label> NAMED(actNameLabel, Inside(grayColorContainer));
    Child<Label> NAMED(noteLabel, Inside(grayColorContainer));
    Child<Sprite> NAMED(footSprite, Inside(grayColorContainer));  // where no reward stands
    Child<Object> NAMED(footSpaceObj, Inside(grayColorContainer));
    Child<Object> NAMED(rewardObj, Inside(grayColorContainer));
    Child<Picture> NAMED(rewardTexture, Inside(rewardObj));
    Child<Sprite> NAMED(progressStarSprite, Inside(grayColorContainer));
    Child<ProgressBar> NAMED(progress, Inside(grayColorContainer));
    Child<Label> NAMED(progressLabel, Inside(grayColorContainer));
    Click NAMED(cardButton, &LobbyGameWorldActObj::ClickSelf);
    Child<Grid> NAMED(dropEventIconGrid);
    Click NAMED(helpButton, &LobbyGameWorldActObj::ClickHelp);
    Child<Sprite> NAMED(lockSprite);
    Child<Sprite> NAMED(selectSprite, StartsOff);
};

}  // namespace vyr
