// The two schools of the day. The player sides with one of them until the day ends.
#pragma once
#include <functional>

#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class Sprite;
class Timeline;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonUnitAnimator;
class LobbyGameDailyManager;
class LobbyGameDailySelectTeamObj;

class LobbyGameDailySelectTeam : public Component {
  public:
    void Init(LobbyGameDailyManager* manager);
    void Show();
    void Hide() { Off(); }

  private:
    Routine CoPlayEntrance();
    void SelectSchool(int32_t classId);
    void DailyDeckCheck(bool isChosen);
    void ChangeNextState();

    Ref<LobbyGameDailyManager> _manager;
    Ref<Timeline> _timeline;

    Children<LobbyGameDailySelectTeamObj> NAMED(schools, 2);
};

class LobbyGameDailySelectTeamObj : public Component {
  public:
    void Init(std::function<void(int32_t schoolClassId)> clickAction);
    void Set(int32_t schoolClassId);

  private:
    void ClickSelf();
    void ShowFigures();

    int32_t _schoolClassId = 0;
    std::function<void(int32_t)> _clickAction;

    Click NAMED(cardButton, &LobbyGameDailySelectTeamObj::ClickSelf);
    Child<Picture> NAMED(schoolTexture);
    Child<Label> NAMED(schoolLabel);
    Children<CommonUnitAnimator> NAMED(figures, 2);
    Child<Object> NAMED(selectSprite1);  // chosen
    Child<Object> NAMED(selectSprite2);  // points at it, as long as none is
};

}  // namespace vyr
