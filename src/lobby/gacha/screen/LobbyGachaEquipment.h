// The best gear that a draw favours now: one piece of it, with what it adds.
#pragma once
#include "lobby/gacha/screen/LobbyGachaPickup.h"

namespace vyr {

class CommonItemIcon;

class LobbyGachaEquipment : public LobbyGachaPickup {
  protected:
    void InitDetail() override;
    bool RefreshDetail() override;

  private:
    void ShowStats(int32_t classId);

    Child<Sprite> NAMED(tierSprite, Inside(contentObj));
    Child<Label> NAMED(tierLabel, Inside(tierSprite));
    Child<Label> NAMED(nameLabel, Inside(contentObj));
    Child<Object> NAMED(iconObj, Inside(contentObj));
    Child<Object> NAMED(statObj, Inside(contentObj));
    Children<Label> NAMED(statLabels, 4, Inside(statObj));
    Ref<CommonItemIcon> _icon;
};

}  // namespace vyr
