// The banner that slides in from one side: who scored, and how; or the player's coach.
#pragma once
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
    void Init(int side, int32_t schoolId, bool isSameSchool);  // 0: left, 1: right
    // Who made the point, or by a fault lost it, and how.
    void Show(bool getScore, const BattleUnit& scorer, bool isFault, BattleScoreType scoreType);
    void ShowCoach(const VyrBattleCoachArg& coach);

  private:
    void SetColors(int32_t schoolId, bool isAway);
    void ShowBuffs();  // of the player's clan and rooms, as far as they count in matches
    Routine CoShow(float seconds);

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
    bool _isSameSchool = false;
    RoutineHandle _coShow;
};

}  // namespace vyr
