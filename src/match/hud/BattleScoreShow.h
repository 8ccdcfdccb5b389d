// The banner that slides in from one side: who scored, and how; or the player's coach.
#pragma once
#include <array>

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
    // Who made the point, or by a fault lost it, and how. At fault is the team of that name, or none.
    void Show(bool getScore, const BattleUnit& scorer, const std::string& atFault, BattleScoreType scoreType,
              bool isGreat);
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
