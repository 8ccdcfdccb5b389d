// The squad of the player, as it was saved last.
#pragma once
#include <vector>

#include "lobby/profile/PopupPlayerProfile.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {

class CommonCoachIcon;
class CommonUnitIcon;

class PopupPlayerProfileTeam : public PopupPlayerProfileTabBase {
  public:
    void InitDetail() override;
    void SetDetail() override;

  private:
    void ShowPower();
    void ShowCoach();
    void ShowMembers();

    std::vector<Ref<CommonUnitIcon>> _memberIcons;  // of the court, then of the bench
    Ref<CommonCoachIcon> _coachIcon;

    Children<Object> NAMED(regularMemberObj, 6);
    Children<Object> NAMED(benchMemberObj, 6);
    Child<Picture> NAMED(schoolTexture);
    Child<Label> NAMED(schoolName);
    Child<Label> NAMED(squadAtkLabel);
    Child<Label> NAMED(squadDefLabel);
    Child<Object> NAMED(coachObj);
    Child<Object> NAMED(coachIconObj, Inside(coachObj));
    Child<Label> NAMED(coachLabel, Inside(coachObj));
};

}  // namespace vyr
