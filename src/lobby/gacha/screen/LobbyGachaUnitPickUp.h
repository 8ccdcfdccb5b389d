// The player whom a draw favours, as strong as he can become.
#pragma once
#include "lobby/gacha/screen/LobbyGachaPickup.h"

namespace vyr {

class CommonUnitAnimatorIcon;
class CommonUnitIcon;

class LobbyGachaUnitPickUp : public LobbyGachaPickup {
  public:
    // Replaced at each RefreshDetail, and null again when that finds nobody. It comes from the
    // unit table and isn't owned here.
    const UnitInfo* FocusUnit = nullptr;  // none before the first look

  protected:
    void InitDetail() override;
    bool RefreshDetail() override;

  private:
    // Null for an empty list, for a good that is no unit, and for a class that the table lacks.
    const UnitInfo* ChooseUnit();
    void ClickDetailBtn();

    Child<CommonUnitAnimatorIcon> NAMED(unitAnimator, Inside(contentObj));
    Child<Label> NAMED(nameLabel, Inside(contentObj));
    Child<Label> NAMED(voiceActorLabel, Inside(contentObj));
    Child<Object> NAMED(iconObj, Inside(contentObj));
    Click NAMED(detailButton, &LobbyGachaUnitPickUp::ClickDetailBtn, Inside(contentObj));
    Child<Label> NAMED(atkLabel, Inside(contentObj));
    Child<Label> NAMED(defLabel, Inside(contentObj));
    Child<Object> NAMED(skillObj, Inside(contentObj));
    Child<Sprite> NAMED(skillSprite, Inside(skillObj));
    Child<Label> NAMED(skillLabel, Inside(skillObj));
    // Made once in InitDetail under iconObj; each look that finds a unit gives it a new record.
    Ref<CommonUnitIcon> _unitIcon;
};

}  // namespace vyr
