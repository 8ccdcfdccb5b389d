// The banner that slides in from one side: who scored, and how; or the player's coach.
#pragma once
#include <array>
#include <string>

#include "engine/Component.h"
#include "match/hud/BattleScoreData.h"

namespace engine {
class Label;
class Picture;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {

class BattleUnit;
class CommonCoachIcon;
class VyrBattleCoachArg;

class BattleScoreShow : public Component {
  public:
    void Init(int side, const std::array<int32_t, 2>& schools);  // 0: left, 1: right
    struct Point {
        bool IsWon;
        const BattleUnit& Shown;  // who made it, or lost it by a fault; or one of those whom others gave it
        std::string Name;         // below the title
        std::string AtFault;      // a team, or none
        BattleScoreType How;
        bool IsGreat;
    };
    void Show(const Point& point);
    void ShowCoach(const VyrBattleCoachArg& coach);
    void Leave();  // now, if it shows

  private:
    void SetColors(int team);
    void ShowBuffs();  // of the player's clan and rooms, as far as they count in matches
    Routine CoShow(float seconds);
    Routine CoLeave();

    Child<Sprite> NAMED(ground);
    Child<Picture> NAMED(figure);
    Child<Label> NAMED(titleLabel);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(textLabel);
    Child<Label> NAMED(coachTextLabel);
    Child<Object> NAMED(coachIconObj);
    Children<Picture> NAMED(buffPictures, 5);
    Ref<CommonCoachIcon> _coachIcon;
    float _shownX = 0, _hiddenX = 0;
    std::array<int32_t, 2> _schools{};
    RoutineHandle _coShow;
};

}  // namespace vyr
