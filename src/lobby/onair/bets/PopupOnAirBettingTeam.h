// One school in the popups of the league: how it stands, how many cheer for it, and whether the player does.
#pragma once
#include <functional>

#include "lobby/onair/OnAirTeam.h"

namespace vyr {

class PopupOnAirBettingTeam : public OnAirTeam {
  public:
    void Init(uint8_t team, std::function<void(uint8_t)> clickAction);  // 1 or 2; the action may be none
    void SetChosen(bool isChosen);
    void SetRecord(const std::string& record);  // "#2 6W 2L"

  private:
    void ClickSelf();

    uint8_t _team = 0;
    std::function<void(uint8_t)> _clickAction;

    Click NAMED(teamButton, &PopupOnAirBettingTeam::ClickSelf);
    Child<Label> NAMED(recordLabel);
    Child<Object> NAMED(chosenObj, StartsOff);
};

}  // namespace vyr
