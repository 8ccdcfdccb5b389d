// The coach whom a draw favours, and what he does for a squad.
#pragma once
#include "lobby/gacha/screen/LobbyGachaPickup.h"

namespace vyr {

class CoachInfo;
class CommonCoachIcon;
class CommonUnitAnimatorIcon;

class LobbyGachaCoachPickUp : public LobbyGachaPickup {
  protected:
    void InitDetail() override;
    bool RefreshDetail() override;

  private:
    const CoachInfo* ChooseCoach();
    void ClickDetailBtn();

    // Null until RefreshDetail finds a coach, and null again when a later one finds none.
    // ClickDetailBtn needs it set.
    const CoachInfo* _focusCoach = nullptr;
    // Made in InitDetail under iconObj, which therefore has to run before the first RefreshDetail
    // fills it.
    Ref<CommonCoachIcon> _coachIcon;

    Child<CommonUnitAnimatorIcon> NAMED(coachAnimator, Inside(contentObj));
    Child<Label> NAMED(nameLabel, Inside(contentObj));
    Child<Object> NAMED(iconObj, Inside(contentObj));
    Click NAMED(detailButton, &LobbyGachaCoachPickUp::ClickDetailBtn, Inside(contentObj));
    Child<Label> NAMED(buffLabel, Inside(contentObj));
};

}  // namespace vyr
